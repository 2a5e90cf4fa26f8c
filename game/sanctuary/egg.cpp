/*
 * Shows an egg in the look of its breed by choosing a skin on its animation controller.
 */
#include "game/sanctuary/egg.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/shell/extensionmethods.h"

namespace game {

AnimationsController& Egg::Animations() const {
    return *animController;
}

void Egg::SetBreed(CompanionBreed breed) {
    // Skins are named like breeds, but with a small first letter.
    animController->SetSkin(ToLowerFirst(engine::ToString(breed)));
}

void Egg::Fields(engine::FieldList& f) {
    f("animController", animController);
}

}  // namespace game
