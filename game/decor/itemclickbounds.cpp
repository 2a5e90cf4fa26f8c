/*
 * Turns a tap on a collider into a click on the decor item above it, and keeps the pointer, lock,
 * badge and particles in step with that item. Created finds the item, Started subscribes to the
 * events of the decor mode, the selection and the item, and EnterDecor and ExitDecor then switch
 * the area on and off. A tap does not change the pointer itself: that happens in SetPicked, when
 * the selection event arrives.
 */
#include "game/decor/itemclickbounds.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/physics/collider.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoritem.h"
#include "game/decor/decoruicontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/log.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/secondtap.h"

namespace game {

using namespace engine;

void ItemClickBounds::Created() {
    // There must be a DecorItem at or above this object, since the later methods use it without a
    // check.
    item = GetInParents<DecorItem>(true);
    SetLockedEffect(false);
    if (autoSetShapeScale) specialThemeParticles->shapeSize = boundsCollider->Size();
}

void ItemClickBounds::Started() {
    DecorController::OnEnterAction().Add(this, &ItemClickBounds::EnterDecor);
    DecorController::OnExitAction().Add(this, &ItemClickBounds::ExitDecor);
    DecorUIController::OnSelectionChanged().Add(this, [this](DecorItem* picked) { SetPicked(picked == item.Get()); });
    DecorDataHandler::OnNotificationStateChanged().Add(this, [this] { newBadge->SetActive(HasNewNotification()); });
    item->OnThemeChanged.Add(this, &ItemClickBounds::ThemeChanged);
    item->OnThemePurchased.Add(this, [this](Theme) { SetLockedEffect(false); });
    // The area starts out hidden. The subscriptions come first and outlast this, so that
    // EnterDecor can switch the object on again.
    ExitDecor();
}

bool ItemClickBounds::HasNewNotification() const {
    return item->ItemData().AnyThemeHasNotification();
}

void ItemClickBounds::EnterDecor() {
    if (item->ItemLockedByProgress()) return;  // a finger on what is still to come finds what stands behind it
    object().SetActive(true);
    pointerCanvas->SetActive(true);
    newBadge->SetActive(HasNewNotification());
}

void ItemClickBounds::ExitDecor() {
    SetPicked(false);
    pointerCanvas->SetActive(false);
    object().SetActive(false);
}

void ItemClickBounds::OnPointerClick(PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked())
        return Log::Message("Ignore click (cameraListening || intputBlocked)");
    // The order matters: on a second tap the item is not asked at all. A click that the item
    // refuses ends here too, without sound or vibration.
    if (IsSecondTap() || !item->TryToClick()) return;
    if (item->GetThing()) DecorUIController::The().ShowBesideThemes(boundsCollider->WorldBounds());
    PlaySound("Click");
    Vibrate(HapticDuration::Light);
}

void ItemClickBounds::ThemeChanged(Theme theme) {
    if (!ActiveBranch::Is(Branch::Decor)) return;
    // Special themes are known by their name alone, so renaming a theme can switch its particles
    // on or off.
    if (ToString(theme).find("Special") != std::string::npos) {
        specialThemeParticles->Play();
    } else {
        specialThemeParticles->Stop();
        // Stop only ends the emission; Clear also removes the particles that are still in the air.
        specialThemeParticles->Clear();
    }
    // Tints the pointer while a theme that is not unlocked is shown; buying a theme or dropping
    // the selection takes the tint off.
    SetLockedEffect(!item->ItemThemeUnlocked(theme));
}

void ItemClickBounds::SetPicked(bool picked) {
    pointerImage->SetSprite(picked ? pointerSelectedSprite : pointerSprite);
    // Picking leaves the lock alone, because ThemeChanged may have set it; only losing the
    // selection clears it.
    if (!picked) SetLockedEffect(false);
}

void ItemClickBounds::SetLockedEffect(bool locked) {
    pointerImage->SetColor(locked ? lockedColor : Color());
    lockImage->object().SetActive(locked);
}

void ItemClickBounds::Fields(FieldList& f) {
    f("pointerCanvas", pointerCanvas);
    f("pointerImage", pointerImage);
    f("lockImage", lockImage);
    f("pointerSprite", pointerSprite);
    f("pointerSelectedSprite", pointerSelectedSprite);
    f("lockedColor", lockedColor);
    f("newBadge", newBadge);
    f("boundsCollider", boundsCollider);
    f("autoSetShapeScale", autoSetShapeScale);
    f("specialThemeParticles", specialThemeParticles);
}

}  // namespace game
