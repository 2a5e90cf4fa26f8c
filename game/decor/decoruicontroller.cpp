/*
 * Keeps the picked DecorItem and shows the row of theme buttons for it. TryToSelectItem releases
 * the item before and lets each button set itself up from the new one; DeselectItem undoes this,
 * also when the mode is left. ChangeTheme uses selectedItem unchecked, so an item must be picked
 * first. PointAtPrice and ChangeTheme share priceShownAt: the first notes when the price was
 * pointed at, the second clears it for the next look.
 */
#include "game/decor/decoruicontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/recttransform.h"
#include "game/decor/decoritem.h"
#include "game/decor/themechangebutton.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/log.h"
#include "game/shell/scenesmanagement.h"
#include "game/ui/buttonintroductionpanel.h"
#include "game/ui/pulse.h"
#include "game/ui/secondtap.h"

namespace game {

namespace {
constexpr double kLookAtPrice = 0.5;  // seconds in which a second tap doesn't leave yet
}

void DecorUIController::Started() {
    buttonsPanelGO->SetActive(false);
    if (ScenesManagement::IsActiveScene(Scenes::MainMap)) ShowDecorButton(SavedStats::GetStat(saved::kDecorShown) == 1);
}

// --- the button that opens the mode ----------------------------------------------------------------------------------

void DecorUIController::ShowDecorButton(bool shown) {
    decorButton->SetActive(shown);
}

ButtonIntroductionPanel* DecorUIController::Introduction() const {
    return decorIntroductionPanel.Get();
}

void DecorUIController::DecorButtonSetInteractable(bool value) {
    decorButton->Need<engine::Button>().SetInteractable(value);
}

// --- the themes ------------------------------------------------------------------------------------------------------

bool DecorUIController::TryToSelectItem(DecorItem& item) {
    if (selectedItem.Get() == &item) {
        Log::Message(">Item is already selected!");
        return false;
    }
    // Listeners hear of the new item while selectedItem still holds the old one, and before the
    // old one is told that it was deselected.
    OnSelectionChanged().Raise(&item);
    if (selectedItem) {
        ResetButtons(true);
        selectedItem->OnDeselectItem();
    }
    selectedItem = &item;
    ShowButtons();
    return true;
}

void DecorUIController::ShowButtons() {
    buttonsPanelGO->SetActive(true);
    for (const auto& button : buttons) {
        button->object().SetActive(true);
        button->OnItemSelected(*selectedItem);
    }
}

// The themes cover the front of the room: what stands there comes out to their left, or to their right where the room
// ends too soon for that, in a wide window.
void DecorUIController::ShowBesideThemes(const engine::Bounds& thing) {
    constexpr float kWayOut = 0.4f, kMayBeHidden = 1 / 3.0f;  // seconds; of its height or width
    const engine::RectTransform& themes = *engine::RectOf(*buttonsPanelGO);
    // A panel as wide as 0.6 of its parent gives an edge of 0.2, so it covers the view from 0.2 to
    // 0.8. The point looked at lies a third up the thing, which lets the lowest third stay hidden.
    const engine::Vec2 covered = themes.Size() / themes.ParentRect()->Size();  // of the view, in the middle below
    const float edge = 0.5f - covered.x / 2, y = engine::Lerp(thing.min.y, thing.max.y, kMayBeHidden);
    const engine::Vec3 left(thing.min.x, y, thing.Center().z), right(thing.max.x, y, thing.Center().z);
    const engine::Camera& cam = engine::Camera::The();
    const engine::Vec3 seen = cam.WorldToViewport(right);
    // The camera stays where it is when that point is above the panel or the thing ends left of it
    // or begins right of it.
    if (seen.y > covered.y || seen.x <= edge || cam.WorldToViewport(left).x >= 1 - edge) return;
    CameraMovementController& mover = CameraMovementController::The();
    float place = mover.XToSee(right, edge);
    // With a furthest position of 10 and a thing 3 wide, a place up to 11 is still taken. Beyond
    // that the thing's left side is brought to the panel's right edge instead.
    if (place > mover.GetMaxMovementSize() + thing.Size().x * kMayBeHidden) place = mover.XToSee(left, 1 - edge);
    mover.UpdateHorizontalPosition(place, kWayOut);
}

void DecorUIController::ResetButtons(bool disable) {
    for (const auto& button : buttons) {
        if (disable) button->object().SetActive(false);
        button->ResetButton();
    }
}

void DecorUIController::ChangeTheme(Theme theme) {
    Log::Message("Change theme to: " + engine::ToString(theme));
    selectedItem->ChangeTheme(theme, true);
    ResetButtons(false);
    priceShownAt.reset();
}

bool DecorUIController::PointAtPrice() {
    const auto price =
        std::ranges::find_if(buyButtons, [](const auto& button) { return button->IsActiveInHierarchy(); });
    if (price == buyButtons.end()) return false;
    const double now = engine::Time::UnscaledNow();
    // After a first call at 10.0 seconds, one at 10.3 still returns true and holds the player
    // back, while one at 10.6 returns false and lets the exit go on. Unscaled time keeps this
    // running when the game's time is slowed or stopped.
    if (priceShownAt) return now - *priceShownAt < kLookAtPrice;
    priceShownAt = now;
    Pulse(**price, 1.35f, 0.15f);
    return true;
}

void DecorUIController::PutThemesAway() {
    if (!IsSecondTap()) DeselectItem();
}

void DecorUIController::DeselectItem() {
    if (selectedItem) {
        selectedItem->OnDeselectItem();
        // Cleared before the event, so a listener that picks or deselects in turn doesn't meet the
        // old item again.
        selectedItem = nullptr;
        OnSelectionChanged().Raise(nullptr);
    }
    buttonsPanelGO->SetActive(false);
    ResetButtons(true);
}

void DecorUIController::OnExitDecor() {
    Log::Message("Exiting Decor branch");
    DeselectItem();
}

void DecorUIController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("buttonsPanelGO", buttonsPanelGO);
    f("decorButton", decorButton);
    f("decorIntroductionPanel", decorIntroductionPanel);
    f("buttons", buttons);
    f("buyButtons", buyButtons);
}

void DecorUIController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("PutThemesAway", &DecorUIController::PutThemesAway);
}

}  // namespace game
