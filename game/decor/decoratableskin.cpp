#include "game/decor/decoratableskin.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"

namespace game {

void DecoratableSkin::ChangeItemTheme(Theme theme) {
    currentTheme = theme;
    animControl->SetSkin(GetCurrentSkinName());
    animControl->SetToSetupPose();
}

std::string DecoratableSkin::GetCurrentSkinName() const {
    return "preset" + skinIdentifier + engine::ToString(currentTheme);
}

void DecoratableSkin::Fields(engine::FieldList& f) {
    f("animControl", animControl);
    f("skinIdentifier", skinIdentifier);
}

}  // namespace game
