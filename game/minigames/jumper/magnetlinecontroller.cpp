/*
 * Picks a line's picture from the clock, not from a counter, so a line that was hidden comes back
 * with the picture that is due.
 */
#include "game/minigames/jumper/magnetlinecontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/linerenderer.h"
#include "engine/render/sprite.h"

namespace game::jumper {

void MagnetLineController::LateUpdate() {
    // At 1 second and 0.08 a picture this is step 12; with 5 pictures, index 2.
    const auto steps = static_cast<std::size_t>(engine::Time::Now() / durationForTextureChange);
    lineRend->sprite = lineTextures.at(steps % std::max<std::size_t>(lineTextures.size(), 1));
}

void MagnetLineController::Fields(engine::FieldList& f) {
    f("lineRend", lineRend);
    f("durationForTextureChange", durationForTextureChange);
    f("lineTextures", lineTextures);
}

}  // namespace game::jumper
