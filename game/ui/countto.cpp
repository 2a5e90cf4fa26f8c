/*
 * Runs a label's number to a new value, starting from what its text shows.
 */
#include "game/ui/countto.h"

#include <cmath>
#include <cstdlib>

#include "engine/ui/label.h"

namespace game {

engine::Tween CountTo(engine::tween::Owner owner, engine::Label& text, int number, float seconds) {
    // Text that does not begin with a number counts as 0.
    const auto shown = static_cast<float>(std::atoi(text.Text().c_str()));
    const auto wanted = static_cast<float>(number);
    return engine::tween::Value(
        owner, shown, wanted, seconds, [label = engine::Ref(&text), up = wanted > shown](float now) {
            // From 5 to 6, a value of 5.1 already shows 6; from 6 to 5, 5.9 already shows 5.
            label->SetNumber(static_cast<int>(up ? std::ceil(now) : now));  // a single coin is seen at once
        });
}

}  // namespace game
