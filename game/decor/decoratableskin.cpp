/*
 * Shows a theme as a skeleton skin whose name is put together from the identifier and the theme.
 * Tints are multiplied onto the skeleton's own colour, which is kept aside while a tint lasts. The
 * look of a locked item also pauses the animations, and leaving the decor mode lets them run
 * again.
 */
#include "game/decor/decoratableskin.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/skeletonvisuals.h"

namespace game {

std::string DecoratableSkin::GetCurrentSkinName() const {
    return "preset" + skinIdentifier + engine::ToString(CurrentTheme());
}

// The argument is ignored: the name comes from CurrentTheme(), so the new theme must be stored
// there before this is called.
void DecoratableSkin::ChangeTheme(Theme) {
    const std::string skin = GetCurrentSkinName();
    animControl->SetSkin(skin);
    if (!animControl->GetSkeletonDataAsset()->FindSkin(skin))
        engine::LogOnce(engine::LogLevel::Error,
                        engine::Format("{}: there is no skin \"{}\"", animControl->object().Path(), skin));
    animControl->SetToSetupPose();
}

// On top of its own colour: lights may be out.
void DecoratableSkin::SetColor(engine::Color tint) {
    // Read at the first tint only, or tints would pile up: with an own value of 0.5, tints of 0.9
    // and then 0.8 give 0.45 and 0.4, not 0.36.
    if (!ownColor) ownColor = animControl->GetSkeletonAnimation().GetColor();
    animControl->SetColor(*ownColor * tint);
    // The default colour ends the tint, and the next one reads the skeleton's colour afresh.
    if (tint == engine::Color()) ownColor.reset();
}
engine::GameObject& DecoratableSkin::Shown() {
    return animControl->object();
}

void DecoratableSkin::EnableLockedItemEffect() {
    animControl->PauseAnimations();
    if (auto* tint = animControl->Get<SkeletonRenderTextureColorChange>())
        tint->RenderToTexture(DecorController::The().Effects().lockedItemEffectColor);
    else
        Decoratable::EnableLockedItemEffect();
}

void DecoratableSkin::OnExitDecor() {
    Decoratable::OnExitDecor();
    // Items that were never locked come through here too, so this undoes the locked look without
    // asking whether it was on.
    if (auto* tint = animControl->Get<SkeletonRenderTextureColorChange>()) tint->DisableRenderQuad();
    animControl->UnpauseAnimations();
}

void DecoratableSkin::Fields(engine::FieldList& f) {
    Decoratable::Fields(f);
    f("animControl", animControl);
    f("skinIdentifier", skinIdentifier);
}

}  // namespace game
