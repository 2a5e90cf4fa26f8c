/*
 * Runs a dialog's opening when its object is enabled and its clean-up when it is disabled.
 * Enabling hides the inner groups and starts the scale spring and the dimmer together; the end of
 * the spring fires onOpenEvent and only then lets the inner groups fade in. Dialogs agree on the
 * dimmer through PanelsController: while another sharing dialog is open, neither opening nor
 * closing touches it.
 */
#include "game/ui/popuppanel.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvasgroup.h"
#include "game/shell/gamemanager.h"
#include "game/shell/panelscontroller.h"
#include "game/ui/straytaps.h"

namespace game {

using namespace engine;

void PopupPanel::Created() {
    initialScale = object().LocalScale();
}

void PopupPanel::Enabled() {
    PrepareCanvasGroups();
    AnimateScale();
    if (fade) AnimateFadeIn();
    if (opensByItself) strayTaps = &StrayTaps::CatchAll();
    GameManager::PlaceAllObjects();
    onStartOpenEvent();
}

void PopupPanel::Disabled() {
    tween::Cancel(this);
    if (fade && removeFadeOnDisable) RemoveFade();
    if (strayTaps) strayTaps->object().Destroy();  // who taps on there means the game again
    onCloseEvent();
}

void PopupPanel::PrepareCanvasGroups() {
    for (Ref<CanvasGroup> group : fadeInCanvasGroups) {
        group->alpha = 0;
        // With the flag off, the groups can be pressed while they are still invisible.
        group->interactable = !disableInteractibleBeforeFade;
    }
}

void PopupPanel::AnimateScale() {
    object().SetLocalScale(Vec3(0));
    tween::Scale(object(), initialScale, scaleDuration).Ease(Ease::Spring).Unscaled().OnComplete([this] {
        onOpenEvent();
        FadeInCanvasGroups();
    });
}

void PopupPanel::FadeInCanvasGroups() {
    for (Ref<CanvasGroup> group : fadeInCanvasGroups) {
        group->interactable = true;
        // A fade left from an earlier opening would otherwise pull at the same alpha.
        tween::Cancel(group);
        tween::Fade(*group, 1, fadeInCanvasGroupDuration).Unscaled();
    }
}

bool PopupPanel::IsOtherDialogOpen() const {
    // Another panel counts only if it has a dimmer, shares it and is active along with its
    // parents. The list may hold empty references, hence the test before Get.
    return std::ranges::any_of(PanelsController::The().Panels(), [this](Ref<GameObject> panel) {
        const PopupPanel* popup = panel ? panel->Get<PopupPanel>() : nullptr;
        return popup && popup != this && popup->fade && !popup->persistentFade && panel->IsActiveInHierarchy();
    });
}

void PopupPanel::AnimateFadeIn() {
    PanelsController* panels = PanelsController::Instance();
    if (panels && !persistentFade) {
        if (IsOtherDialogOpen()) return;  // its dimmer covers the screen already
        // Recorded so that whichever dialog closes last can find the dimmer that was really shown.
        panels->SetActiveFade(fade);
    }
    fade->blocksTouches = true;
    tween::Fade(*fade, 1, bgFadeDuration).Ease(Ease::InOutQuad).Unscaled();
}

void PopupPanel::RemoveFade() {
    Ref<CanvasGroup> shown = fade;
    PanelsController* panels = PanelsController::Instance();
    if (panels && !persistentFade) {
        if (IsOtherDialogOpen()) return;
        // The dimmer on screen may belong to another dialog. If A opens first, B opens over it and
        // A closes, A leaves the dimmer alone; B, closing last, has to clear A's and not its own.
        if (panels->GetActiveFade()) shown = panels->GetActiveFade();
    }
    if (!shown) return;
    // A fade-in still on its way would raise the alpha again after it is set to zero.
    tween::Cancel(shown);
    shown->alpha = 0;
    shown->blocksTouches = false;
}

void PopupPanel::CloseWithScale() {
    tween::Scale(object(), 0, 0.2f).OnComplete([this] {
        // Deactivating leads to Disabled, so onCloseEvent comes after the shrinking, not at its
        // start.
        object().SetActive(false);
        object().SetLocalScale(Vec3(1));
    });
}

void PopupPanel::Fields(FieldList& f) {
    Component::Fields(f);
    f("fade", fade);
    f("removeFadeOnDisable", removeFadeOnDisable);
    f("persistentFade", persistentFade);
    f("scaleDuration", scaleDuration);
    f("bgFadeDuration", bgFadeDuration);
    f("onStartOpenEvent", onStartOpenEvent);
    f("onOpenEvent", onOpenEvent);
    f("onCloseEvent", onCloseEvent);
    f("fadeInCanvasGroupDuration", fadeInCanvasGroupDuration);
    f("opensByItself", opensByItself);
    f("disableInteractibleBeforeFade", disableInteractibleBeforeFade);
    f("fadeInCanvasGroups", fadeInCanvasGroups);
}

void PopupPanel::Operations(OperationList& o) {
    Component::Operations(o);
    o("CloseWithScale", &PopupPanel::CloseWithScale);
    o("RemoveFade", &PopupPanel::RemoveFade);
}

}  // namespace game
