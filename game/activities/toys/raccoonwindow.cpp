/*
 * Keeps the state that windows with a raccoon have in common, while subclasses supply OpenWindow
 * and CancelSequence. Open and ShowClosed are a pair: each sets windowOpened, raises the event and
 * hides or brings back the room's visitor. While windowOpened is true, taps and new pets are
 * refused.
 */
#include "game/activities/toys/raccoonwindow.h"

#include "engine/core/fields.h"
#include "engine/core/world.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/props/racoonroomcontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"

namespace game {

void RaccoonWindow::Started() {
    ShowClosed(true);
}

// A party hides the toys, and what the raccoon was doing ends there.
void RaccoonWindow::Disabled() {
    // Before Started there is no sequence to cancel, and when the world is being left the window
    // need not be shut.
    if (HasStarted() && !engine::World::IsLeaving()) CancelSequence();
}

void RaccoonWindow::OnClick() {
    if (!windowOpened) OpenWindow();
}

void RaccoonWindow::Open() {
    windowOpened = true;
    OnRaccoonIsHere().Raise(true);
    if (raccoonRoomController) raccoonRoomController->HideRaccoon();
    // Placed before it is switched on, so that it does not show up where it last stood.
    racoonAnimControl->object().SetPosition(startPos->Position());
    racoonAnimControl->object().SetActive(true);
}

// Without a mix, in which the mirrored shutters would swing through and back.
void RaccoonWindow::ShowOpened() {
    windowAnimationsController->SetAnimation("opened", 0, true).SetLoop(true);
}

void RaccoonWindow::ShowClosed(bool cancelled) {
    windowOpened = false;
    OnRaccoonIsHere().Raise(false);
    if (raccoonRoomController) raccoonRoomController->UnhideRaccoon();
    windowAnimationsController->SetAnimation("closed", 0, cancelled);
    // A movement still under way must not go on with a raccoon that is put away.
    engine::tween::Cancel(racoonAnimControl);
    racoonAnimControl->StopAnimationOnTrack(0);
    racoonAnimControl->object().SetActive(false);
}

void RaccoonWindow::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("windowAnimationsController", windowAnimationsController);
    f("racoonAnimControl", racoonAnimControl);
    f("startPos", startPos);
    f("targetPos", targetPos);
    f("raccoonRoomController", raccoonRoomController);
}

}  // namespace game
