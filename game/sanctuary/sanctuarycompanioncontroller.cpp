/*
 * Lets a hatched companion live by itself: it takes on the look of its best tier or hides, then
 * strolls to random points in a box. Update counts two clocks, one for strolls and one for idle
 * actions, and only while the companion idles. Dragging and music interrupt this; lastAction
 * carries what it was doing over the time in the player's hand, so that a dance goes on after it
 * is put down.
 */
#include "game/sanctuary/sanctuarycompanioncontroller.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/companionmovement.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/sanctuary/companiondragcontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr float MOVING_COOLDOWN = 5, IDLE_COOLDOWN = 60;  // seconds
constexpr int kTiers = 3;

void LogWrongQuestion() {
    engine::LogError("Something went wrong. Sanctuary companion shouldn't need to reach this part of code!");
}

}  // namespace

bool SanctuaryCompanionController::IsPetWalking() {
    LogWrongQuestion();
    return false;
}
Facing SanctuaryCompanionController::GetPetRotation() {
    LogWrongQuestion();
    return Facing::None;
}
CompanionDragController* SanctuaryCompanionController::GetDragController() const {
    return companionDragController.Get();
}

void SanctuaryCompanionController::Initialize() {
    if (!ShowHighestUnlockedTier()) {
        object().SetActive(false);
        return;
    }
    SetRandomPosition();
    TeleportToPet(true);
    // Both clocks start at a random point in their first half, so that companions which appear
    // together do not all move at the same moment.
    timeSinceLastIdle = Random::Range(0.f, IDLE_COOLDOWN / 2);
    timeSinceLastMoving = Random::Range(0.f, MOVING_COOLDOWN / 2);
}

bool SanctuaryCompanionController::ShowHighestUnlockedTier() {
    const SanctuaryDataController& record = SanctuaryDataController::The();
    // Breeds count from 1 in groups of three: for a kind of 5, (5 - 1) / 3 * 3 + 1 = 4, so the
    // tiers are 4, 5 and 6. The loop tries 6 first. A new breed must keep this grouping.
    int first = (static_cast<int>(kind) - 1) / kTiers * kTiers + 1;  // tiers of a kind follow each other
    for (int tier = kTiers - 1; tier >= 0; --tier) {
        auto candidate = static_cast<CompanionBreed>(first + tier);
        if (!record.IsCompanionUnlocked(candidate)) continue;
        SetBreedAndSkin(candidate);
        return true;
    }
    return false;
}

// --- strolling -------------------------------------------------------------------------------------------------------

void SanctuaryCompanionController::Update() {
    if (currentState != PetState::Idling) return;
    // The idle action goes before a stroll if both are due. In a frame where one of them starts,
    // neither clock moves on.
    if (timeSinceLastIdle >= IDLE_COOLDOWN) {
        OnTargetReached();
        timeSinceLastIdle = 0;
    } else if (timeSinceLastMoving >= MOVING_COOLDOWN) {
        SetRandomPosition();
        timeSinceLastMoving = 0;
    } else {
        timeSinceLastIdle += engine::Time::Delta();
        timeSinceLastMoving += engine::Time::Delta();
    }
}

void SanctuaryCompanionController::SetRandomPosition() {
    Vec3 from = moveBoundBoxStart->Position(), to = moveBoundBoxEnd->Position();
    Vec3 target(Random::Range(from.x, to.x), 0, Random::Range(from.z, to.z));
    // Walkers need a point on the mesh, as the random one may lie inside an obstacle; the others
    // take any height within the box.
    if (IsWalker())
        target = NavMeshController::NearestWalkable(target, 2);
    else
        target.y = Random::Range(from.y, to.y);
    SetWalkToPos(target);
}

void SanctuaryCompanionController::StopMoving() {
    if (currentState == PetState::Walking) moveController->CancelMoving();
}

void SanctuaryCompanionController::ResetCompanionMovement() {
    // Noted first, since OnCompanionPlace sets the state to idle and starts a dance again only if
    // lastAction says so.
    lastAction = currentState;
    OnCompanionPlace();
    SetRandomPosition();
}

// --- in the player's hand --------------------------------------------------------------------------------------------

void SanctuaryCompanionController::OnCompanionPickup() {
    // Must be read before the actions are cancelled and the state becomes Dragged.
    lastAction = currentState;
    CancelAllActions();
    moveController->SetObstacleState(false);
    currentState = PetState::Dragged;
    Say("happy");
    animControl->SetEmptyAnimation(4);
    animControl->SetAnimation("00drag", 0).SetLoop(true);
}

void SanctuaryCompanionController::OnCompanionPlace() {
    timeSinceLastMoving = 0;
    SetToIdle();
    moveController->PlaceToAvailableSpot();
    moveController->SetObstacleState(true);
    SetWalkToPos(companionDragController->object().Position());
    // The exchange clears lastAction, so a dance is taken up once and not again at a later
    // placing. Other states are not restored.
    if (std::exchange(lastAction, PetState::None) == PetState::Dancing) StartDancing();
}

void SanctuaryCompanionController::FollowMusic(bool plays) {
    // In the hand only the plan changes: the dance begins, or is dropped, when the companion is
    // put down.
    if (currentState == PetState::Dragged)
        lastAction = plays ? PetState::Dancing : PetState::None;
    else if (plays)
        StartDancing();
    else if (currentState == PetState::Dancing)  // who has hatched since the music began strolls
        EndDancing();
}

void SanctuaryCompanionController::Fields(engine::FieldList& f) {
    CompanionControllerBase::Fields(f);
    f("kind", kind);
    f("moveBoundBoxStart", moveBoundBoxStart);
    f("moveBoundBoxEnd", moveBoundBoxEnd);
    f("companionDragController", companionDragController);
}

}  // namespace game
