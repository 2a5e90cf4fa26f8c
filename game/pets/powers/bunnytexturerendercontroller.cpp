/*
 * Keeps an authored reference to an animations controller and hands it out as a plain pointer to
 * whoever asks.
 */
#include "game/pets/powers/bunnytexturerendercontroller.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"

namespace game {

AnimationsController* BunnyTextureRenderController::GetAnimationsController() const {
    return animControl.Get();
}

void BunnyTextureRenderController::Fields(engine::FieldList& f) {
    f("animControl", animControl);
}

}  // namespace game
