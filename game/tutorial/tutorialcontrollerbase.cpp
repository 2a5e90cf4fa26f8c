/*
 * Runs one state machine for the derived tutorial and moves the pointing hands at the request of
 * its steps. The machine is made from a prefab under this controller, starts with the first step,
 * and counts as running until it is destroyed. Hands are looked up by type in a list filled
 * through Fields, and a type without a hand is passed over silently.
 */
#include "game/tutorial/tutorialcontrollerbase.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/data/prefab.h"
#include "engine/ui/recttransform.h"
#include "game/shell/activebranch.h"
#include "game/shell/panelscontroller.h"
#include "game/ui/statemachine.h"

namespace game {

// --- the steps -------------------------------------------------------------------------------------------------------

bool TutorialControllerBase::IsTutorialInProgress() const {
    // Both tests count: the reference is empty before the first start, and may still be set after
    // the machine was destroyed.
    return tutorialStateMachine && !tutorialStateMachine->IsDestroyed();
}

StateMachine& TutorialControllerBase::StartStateMachine(IState& first) {
    // Replaces the reference without ending an earlier machine, so call TerminateStateMachine
    // first if one is running.
    tutorialStateMachine = tutorialStateMachinePrefab->Instantiate(&object()).Get<StateMachine>();
    tutorialStateMachine->Initialize(first);
    return *tutorialStateMachine;
}

void TutorialControllerBase::TransitionTo(IState& next) {
    // Unguarded: there must be a running machine.
    tutorialStateMachine->TransitionTo(next);
}

void TutorialControllerBase::TerminateStateMachine() {
    if (IsTutorialInProgress()) tutorialStateMachine->DestroyStateMachine();
}

// --- the hands -------------------------------------------------------------------------------------------------------

engine::GameObject* TutorialControllerBase::FindHand(TutorialHandType type) const {
    // With two entries of one type the first wins. Null means either no entry or an entry with an
    // empty reference.
    const auto found = std::ranges::find(hands, type, &Hand::type);
    return found == hands.end() ? nullptr : found->hand.Get();
}

void TutorialControllerBase::ShowTutorialHand(TutorialHandType type, engine::Vec3 position) {
    engine::GameObject* hand = FindHand(type);
    if (!hand) return;
    hand->SetPosition(position);
    // It would tap what a panel covers, or what can't be opened while a party has the room.
    hand->SetActive(!PanelsController::IsAnyPanelOpen() && !ActiveBranch::IsAnyBranchActive());
}

void TutorialControllerBase::ShowTutorialUIHand(TutorialHandType type, engine::GameObject* parent) {
    engine::GameObject* hand = FindHand(type);
    if (!hand) return;
    if (parent) {
        // Scale and anchored position are set after the change of parent, so that the hand sits
        // unscaled on its new anchor.
        hand->SetParent(parent, false);
        hand->SetLocalScale(engine::Vec3(1));
        engine::Existing(engine::RectOf(*hand)).SetAnchoredPosition(engine::Vec2(0));
    }
    // Open panels don't matter here, unlike in ShowTutorialHand: this hand may point at something
    // on a panel.
    hand->SetActive(true);
}

void TutorialControllerBase::HideTutorialHands() {
    for (const Hand& entry : hands)
        if (entry.hand) entry.hand->SetActive(false);
}

void TutorialControllerBase::Hand::Fields(engine::FieldList& f) {
    f("type", type);
    f("hand", hand);
}

void TutorialControllerBase::Fields(engine::FieldList& f) {
    f("hands", hands);
    f("tutorialStateMachinePrefab", tutorialStateMachinePrefab);
    f("stateDurationUntilHintIsShown", stateDurationUntilHintIsShown);
}

}  // namespace game
