/*
 * Leads into the decor mode and out of it again. Each way has two halves: the first checks that
 * the change is possible, blocks clicks and starts the fade, and the second is handed to
 * FadeInScreen as a callback, changes the scene and fades out. The Decor branch is held from
 * EnterDecor until PerformExitActions, and the items found at creation are told of both changes.
 */
#include "game/decor/decorcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/layers.h"
#include "engine/core/operations.h"
#include "engine/core/world.h"
#include "engine/render/sprite.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decoritem.h"
#include "game/decor/decoruicontroller.h"
#include "game/records/savedkeys.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/interstitial.h"
#include "game/shell/log.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/timeaway.h"

namespace game {

void DecorController::Created() {
    MonoSingleton::Created();
    clicksBlockGO->SetActive(false);
    // Gathered once, so an item that is created later is not told when the mode begins or ends.
    for (DecorItem* item : engine::World::FindAll<DecorItem>(true)) decorItems.emplace_back(item);
}

bool DecorController::HasNewNotifications() const {
    return std::ranges::any_of(decorItems, [](const auto& item) { return item->ItemData().AnyThemeHasNotification(); });
}

// --- the way in ------------------------------------------------------------------------------------------------------

void DecorController::EnterDecor() {
    if (ActiveBranch::IsAnyBranchActive()) return Log::Message("Cannot enter decor, since other branch is active!");
    ScenesManagement& scenes = ScenesManagement::The();
    if (scenes.IsMaskMoving()) return;  // the cover could not come
    Log::Message("Entering Decor branch");
    // Taken before the fade starts, so that a second call during the fade is turned away by the
    // check above.
    ActiveBranch::Begin(Branch::Decor, *this);
    ScenesManagement::SendEnterTimesEvent("Decor", saved::kDecorEntered);
    clicksBlockGO->SetActive(true);
    GameManager::PlaceAllObjects();
    // Touches go to this layer until ExitDecor sets the default layers again.
    CameraMovementController::The().ChangeRaycasterLayers(engine::LayerMask("DecorPointers"));
    scenes.FadeInScreen(fadeSprite, false, [this] { PerformEnterActions(); });
}

void DecorController::PerformEnterActions() {
    ScenesManagement::The().FadeOut();
    // HiddenObjects keeps what it hid, so that Restore can bring it back in PerformExitActions.
    hiddenObjects.Hide(objectsToDisable);
    clicksBlockGO->SetActive(false);
    for (const auto& item : decorItems) item->OnEnterDecor();
    TimeAway::Begin(*this);
    OnEnterAction().Raise();
}

// --- the way out -----------------------------------------------------------------------------------------------------

bool DecorController::ExitDecor() {
    ScenesManagement& scenes = ScenesManagement::The();
    // Nothing has been changed yet when this refuses. The branch alone would not be enough to ask
    // for: it is Decor already while the screen still fades on the way in.
    if (!ActiveBranch::Is(Branch::Decor) || scenes.IsMaskMoving()) return false;
    clicksBlockGO->SetActive(true);
    CameraMovementController::The().ChangeRaycasterLayersToDefault();
    return scenes.FadeInScreen(fadeSprite, false, [this] { PerformExitActions(); });
}

void DecorController::PerformExitActions() {
    // The branch ends before the events are raised, so that their listeners no longer find the
    // decor mode active.
    ActiveBranch::End(Branch::Decor);
    ShowInterstitial(services::AdLocation::KEYWORD_BRANCH_START_END, "after_decor");
    OnExitAction().Raise();
    ScenesManagement::The().FadeOut();
    hiddenObjects.Restore();
    // Raised after Restore, so that listeners find the hidden objects back in the room.
    ActiveBranch::OnRoomFree().Raise();
    clicksBlockGO->SetActive(false);
    DecorUIController::The().OnExitDecor();
    // Each item goes back to its saved theme here, which drops one that was merely tried on.
    for (const auto& item : decorItems) item->OnExitDecor();
    TimeAway::End(*this);
}

// --- authored values -------------------------------------------------------------------------------------------------

void DecorEffects::Fields(engine::FieldList& f) {
    f("selectionEffectDuration", selectionEffectDuration);
    f("selectionEffectColor", selectionEffectColor);
    f("selectedEffectDuration", selectedEffectDuration);
    f("selectedEffectColor", selectedEffectColor);
    f("bounceScaleMult", bounceScaleMult);
    f("lockedItemEffectColor", lockedItemEffectColor);
}

void DecorController::Fields(engine::FieldList& f) {
    // The decor items are not listed below, since Created finds them in the scene.
    MonoSingleton::Fields(f);
    f("effects", effects);
    f("fadeSprite", fadeSprite);
    f("clicksBlockGO", clicksBlockGO);
    f("petsHidePosition", petsHidePosition);
    f("objectsToDisable", objectsToDisable);
}

void DecorController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("EnterDecor", &DecorController::EnterDecor);
    o("ExitDecor", &DecorController::ExitDecor);
}

}  // namespace game
