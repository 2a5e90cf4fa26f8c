/*
 * Fades a single evening picture in for the end of a run and out again for play.
 */
#include "game/minigames/runner/background.h"

#include "engine/core/fields.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"

namespace game::runner {

namespace {
constexpr float kFadeTime = 0.8f;  // seconds
}

void Background::SetGameBg() {
    Fade(0);
}
void Background::SetGameOverBg() {
    Fade(1);
}

void Background::Fade(float alpha) {
    // Ends the earlier fade first, so that two tweens do not pull at the same alpha.
    engine::tween::Cancel(evening);
    engine::tween::Fade(*evening, alpha, kFadeTime);
}

void Background::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("evening", evening);
}

}  // namespace game::runner
