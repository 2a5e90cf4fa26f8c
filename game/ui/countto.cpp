#include "game/ui/countto.h"

#include <cstdlib>

#include "engine/ui/label.h"

namespace game {

engine::Tween CountTo(engine::tween::Owner owner, engine::Label& text, int number, float seconds) {
    const auto shown = static_cast<float>(std::atoi(text.Text().c_str()));
    return engine::tween::Value(owner, shown, static_cast<float>(number), seconds, [label = engine::Ref(&text)](float now) {
        label->SetNumber(static_cast<int>(now));
    });
}

}  // namespace game
