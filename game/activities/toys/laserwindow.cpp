/*
 * Stages a raccoon with a laser pointer and a cat that hunts the dot. The sequence slot holds the
 * raccoon's side, Visit and then CloseWindow, while the visit slot holds the cat's Hunt. They
 * share isLaserInitialized, which Hunt waits for, and sequenceCounter, which the hunt raises and
 * Visit checks each frame. The dot moves to a new goal when the cat's Watch asks for it, so the
 * hunt sets the pace. LateUpdate keeps beam, pointer and the cat's gaze on the dot while the laser
 * is on.
 */
#include "game/activities/toys/laserwindow.h"

#include <cmath>
#include <limits>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/linerenderer.h"
#include "game/activities/nearestpet.h"
#include "game/activities/toys/lasermovement.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/activebranch.h"

namespace game {

using engine::Ref;
using engine::Vec3;

namespace {

constexpr int SEQUENCE_LIMIT = 4, IDLE_ANIMATIONS_COUNT = 4;
constexpr float RACCOON_WALK_ANIMATION_DURATION = 2;  // seconds
constexpr float RACCOON_SCALEDOWN_COEF = 0.5f;        // far from the window
constexpr float IDLE_TIME_WITHOUT_PET_LIMIT = 15;     // seconds
constexpr float kFastMove = 0.2f;                     // share of the dot's moves
constexpr int kFaceTrack = 2;

std::string RandomWait(const PetBehaviour& cat) {
    return cat.Names().toys.cats.laserAnimations.laserWait +
           std::to_string(engine::Random::Range(1, IDLE_ANIMATIONS_COUNT + 1));
}

}  // namespace

void LaserWindowController::Created() {
    RaccoonWindow::Created();
    // Read before a visit shrinks the raccoon, since later visits scale from this value and return
    // to it.
    initialRaccoonScale = racoonAnimControl->object().LocalScale();
    ResetLaser();
}

// --- the raccoon comes and goes --------------------------------------------------------------------------------------

void LaserWindowController::OpenWindow() {
    Open();
    sequenceCounter = 0;
    laserPointerAnimationController->SetSkin(windowAnimationsController->GetSkinName());
    windowAnimationsController->SetAnimation("open", 0).SetOnComplete(this, [this] {
        if (ActiveBranch::Is(Branch::Decor))
            ResetObject();
        else
            ShowOpened();
    });
    // Starts along with the opening clip, so the raccoon walks up while the window opens.
    sequence.Start(*this, Visit());
}

engine::Routine LaserWindowController::Visit() {
    const Ref<AnimationsController> raccoon = racoonAnimControl;
    raccoon->SetAnimation("sideWalk", 0).SetLoop(true);
    // Growing from half size to full size during the walk makes the raccoon seem to come from
    // afar.
    raccoon->object().SetLocalScale(initialRaccoonScale * RACCOON_SCALEDOWN_COEF);
    engine::tween::Scale(raccoon->object(), initialRaccoonScale, RACCOON_WALK_ANIMATION_DURATION);
    engine::tween::Move(raccoon->object(), targetPos->Position(), RACCOON_WALK_ANIMATION_DURATION);
    co_await engine::Seconds(RACCOON_WALK_ANIMATION_DURATION);
    co_await Played(raccoon, "laserJumpUp");

    raccoon->SetAnimation("laserIdle", 0).SetLoop(true);
    SetUpLaser();
    float alone = 0;
    // Three things end the show: the fourth catch, more than 15 seconds in a row without a cat, or
    // any branch becoming active. The time alone starts again from 0 whenever a cat is there.
    while (sequenceCounter < SEQUENCE_LIMIT && alone <= IDLE_TIME_WITHOUT_PET_LIMIT &&
           !ActiveBranch::IsAnyBranchActive()) {
        if (!assignedPet) DrawPetIn();
        alone = assignedPet ? 0 : alone + engine::Time::Delta();
        co_await engine::NextFrame();
    }

    ResetLaser();
    if (assignedPet) {
        // A copy of its own, because the callback below needs the cat after ReleasePet has let it
        // go.
        const Ref<PetBehaviour> cat = assignedPet;
        // On a separate track, so the laugh can go on while the body already does something else.
        cat->Animations().SetAnimation(cat->Names().happyEmotions.laughEmotion, kFaceTrack).SetOnComplete(&*cat, [cat] {
            cat->Animations().SetEmptyAnimation(kFaceTrack);
        });
        ReleasePet();
    }
    co_await Played(raccoon, "laserJumpDown");
    raccoon->SetAnimation("sideWalk", 0).SetLoop(true);
    engine::tween::Scale(raccoon->object(), raccoon->object().LocalScale() * RACCOON_SCALEDOWN_COEF,
                         RACCOON_WALK_ANIMATION_DURATION);
    // Replaces this very routine in its slot, so it has to stay the last step.
    sequence.Start(*this, CloseWindow());
}

engine::Routine LaserWindowController::CloseWindow() {
    const Ref<AnimationsController> window = windowAnimationsController;
    // Cleared before the clip is awaited. A ResetObject during the closing then doesn't start it a
    // second time.
    windowOpened = false;
    co_await Played(window, "close");
    ShowClosed(false);
    racoonAnimControl->object().SetLocalScale(initialRaccoonScale);
}

// Ends everything at once, without the closing clip that ResetObject would play.
void LaserWindowController::CancelSequence() {
    ReleasePet();
    ResetLaser();
    sequence.Stop();
    ShowClosed(true);
    racoonAnimControl->object().SetLocalScale(initialRaccoonScale);
}

void LaserWindowController::ResetObject() {
    ReleasePet();
    ResetLaser();
    if (windowOpened) sequence.Start(*this, CloseWindow());
}

// --- the laser -------------------------------------------------------------------------------------------------------

void LaserWindowController::SetUpLaser() {
    isLaserInitialized = true;
    laserTargetPoint->SetActive(true);
    laserBeam->object().SetActive(true);
    laserPointerAnimationController->SetAnimation("shine", 0).SetLoop(true);
    laserMovementController->StartLaserSequence();
}

void LaserWindowController::ResetLaser() {
    // Stops LateUpdate from drawing the beam and makes a newly started Hunt wait for the next
    // show.
    isLaserInitialized = false;
    laserTargetPoint->SetActive(false);
    laserBeam->object().SetActive(false);
    laserPointerAnimationController->SetAnimation("idle", 0).SetLoop(true);
    laserMovementController->TerminateSequence();
}

void LaserWindowController::LateUpdate() {
    if (!isLaserInitialized) return;
    const Vec3 tip = laserOriginPoint->Position(), dot = laserTargetPoint->Position();
    laserBeam->SetPoint(0, tip);
    laserBeam->SetPoint(1, dot);
    const engine::Camera& camera = engine::Camera::The();
    // The pointer turns in the picture plane, so its angle is taken between screen positions: a
    // dot 100 pixels right and 100 up gives 45°. The tilt about x comes from the parent.
    const Vec3 way = camera.WorldToScreen(dot) - camera.WorldToScreen(laserTransform->Position());
    const Vec3 lean = engine::Existing(laserTransform->Parent()).Euler();
    laserTransform->SetEuler({lean.x, 0, glm::degrees(std::atan2(way.y, way.x))});
    if (assignedPet) assignedPet->SetRotationToLookAt(dot);
}

// --- the cat ---------------------------------------------------------------------------------------------------------

void LaserWindowController::AssignPetToAction(PetBehaviour& pet) {
    pet.SetState(PetState::LaserWindow);
    ExecuteActionSequence(pet);
}

Vec3 LaserWindowController::GetActionStartPosition(PetBehaviour& pet) {
    if (pet.GetCurrentState() == PetState::SnappingToAction) return RaccoonWindow::GetActionStartPosition(pet);
    // Gives a place on the line from the dot to the pet, at the distance for its age. With the dot
    // at the origin, the pet at (3, 0, 4) and a distance of 1, that is (0.6, 0, 0.8). A pet right
    // on the dot has no direction, and the check avoids dividing by 0.
    const Vec3 dot = laserMovementController->GetLaserPointPosition(), way = pet.object().Position() - dot;
    const float length = glm::length(way);
    return length > 0 ? dot + way * (minDistanceToTargetReachedByAge.At(static_cast<float>(pet.GetAge())) / length)
                      : dot;
}

void LaserWindowController::ExecuteActionSequence(PetBehaviour& pet) {
    OnClick();
    // A new cat starts from 0, so the show lasts until one cat has made four catches itself.
    sequenceCounter = 0;
    pet.SetToIdle(false);
    visit.Start(*this, Hunt(&pet));
}

void LaserWindowController::DrawPetIn() {
    const auto hasTime = [](const RoomPetBehaviour& cat) { return !cat.IsBusy() && !cat.Needs().HasActiveNeed(); };
    RoomPetBehaviour* cat = FindNearestPet(object().Position(), hasTime);
    if (!cat) return;
    cat->ChangeActionSequence(*this);
    AssignPetToAction(*cat);
}

void LaserWindowController::ReleasePet() {
    const Ref<PetBehaviour> cat = assignedPet;
    // Cancelled before the check for a cat, so that no leap goes on moving one that has already
    // left.
    petLeap.Cancel();
    if (!cat) return;
    cat->Movement().StopWalking(true);
    cat->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

// --- the hunt --------------------------------------------------------------------------------------------------------

engine::Routine LaserWindowController::Hunt(Ref<PetBehaviour> cat) {
    // The cat can be assigned before the raccoon has switched the laser on, and it idles until
    // then. Afterwards the hunt has no end of its own and must be stopped from outside.
    if (!isLaserInitialized) cat->Animations().SetAnimation(cat->Names().idle.idle4, 0).SetLoop(true);
    while (!isLaserInitialized) co_await engine::NextFrame();
    canPetRun = false;
    co_await WalkToDot(cat);
    while (true) co_await FollowDot(cat);
}

engine::Routine LaserWindowController::FollowDot(Ref<PetBehaviour> cat) {
    const Vec3 dot = laserMovementController->GetLaserPointPosition();
    const float left = engine::Distance(dot, laserMovementController->GetLaserMoveTargetPosition());
    const float away = engine::Distance(dot, cat->object().Position());
    // By default a dot more than 0.8 from its goal counts as running, and a cat within 3.5 pounces
    // while one farther off walks. Below 0.6 it counts as caught. A dot that ends its waves 0.4
    // beside the goal and circles 0.35 wide can be 0.75 away, which falls between the two limits.
    if (left > minLaserDistanceToTargetToStopChase) {
        if (away <= maxPetJumpDistance.At(static_cast<float>(cat->GetAge())))
            co_await Pounce(cat);
        else
            co_await WalkToDot(cat);
    } else if (left < petJumpDistance) {
        // Counts whether the cat smacks the dot or just watches it. Both branches end in Watch,
        // which sets a new goal, so one stop of the dot isn't counted over and over.
        ++sequenceCounter;
        const int waits = RandomWaits();
        if (away < laserDotSmackDistance)
            co_await Smack(cat);
        else
            co_await Watch(cat, waits);
    } else {
        // Hunt calls this in an endless loop, so this branch must give up the frame or the game
        // would hang.
        co_await engine::NextFrame();
    }
}

engine::Routine LaserWindowController::WalkToDot(Ref<PetBehaviour> cat) {
    const float reached = minDistanceToTargetReachedByAge.At(static_cast<float>(cat->GetAge()));
    const auto distance = [this, cat] {
        return engine::Distance(cat->object().Position(), laserMovementController->GetLaserPointPosition());
    };
    cat->Movement().WalkToTarget(laserMovementController->GetLaserPointPosition());
    while (distance() >= reached) {
        // The dot moves while the cat walks, so the destination is renewed each frame.
        cat->Movement().UpdateAgentDestination(laserMovementController->GetLaserPointPosition());
        co_await engine::NextFrame();
    }
    const int waits = RandomWaits();
    // Reaching the dot on foot also sends it on, but doesn't add to sequenceCounter.
    co_await Watch(cat, waits);
}

engine::Routine LaserWindowController::Watch(Ref<PetBehaviour> cat, int times) {
    cat->SetToIdle(false);
    for (; times > 0; --times) {
        const std::string wait = RandomWait(*cat);
        co_await Played(cat, wait);
    }
    // Loops so that the cat has something to play after the counted waits, until the next step of
    // the hunt sets another clip.
    cat->Animations().SetAnimation(RandomWait(*cat), 0).SetLoop(true);
    canPetRun = false;
    const bool fast = engine::Random::Chance(kFastMove);
    laserMovementController->ChangeToNextTarget(fast);
    // Four times out of five the hunt goes straight back to FollowDot. After a fast move the cat
    // is surprised and walks, and WalkToDot ends in Watch again, so such rounds can follow one
    // another.
    if (!fast) co_return;
    co_await Played(cat, cat->Names().toys.cats.laserAnimations.laserSurprised);
    co_await WalkToDot(cat);
}

engine::Routine LaserWindowController::Pounce(Ref<PetBehaviour> cat) {
    const auto& names = cat->Names().toys.cats.laserAnimations;
    cat->SetToIdle(false);
    // A run needs a jump before it and then clears the flag, so two runs never follow each other.
    // After a jump the next pounce is a run half the time.
    if (canPetRun && engine::Random::Chance(0.5f)) {
        canPetRun = false;
        const std::string run = names.laserRun + "1";
        LeapToDot(*cat, cat->Animations().GetAnimationDuration(run));
        co_await Played(cat, run);
    } else {
        canPetRun = true;
        co_await Played(cat, names.laserJumpStart);
        // Only the middle clip carries the cat forward, and the tween takes its length, so the cat
        // arrives as the clip ends.
        LeapToDot(*cat, cat->Animations().GetAnimationDuration(names.laserJump));
        co_await Played(cat, names.laserJump);
        co_await Played(cat, names.laserJumpEnd);
    }
    cat->Animations().SetAnimation(RandomWait(*cat), 0).SetLoop(true);
}

void LaserWindowController::LeapToDot(PetBehaviour& cat, float seconds) {
    // The goal is fixed here. A dot that runs on leaves the cat to land where it was, at floor
    // height 0.
    const Vec3 dot = laserMovementController->GetLaserPointPosition();
    petLeap = engine::tween::Move(cat.object(), {dot.x, 0, dot.z}, seconds);
}

engine::Routine LaserWindowController::Smack(Ref<PetBehaviour> cat) {
    cat->SetToIdle(false);
    co_await Played(cat, cat->Names().toys.cats.laserAnimations.laserSmack);
    // One wait is enough after a smack, and Watch then moves the dot on.
    co_await Watch(cat, 1);
}

int LaserWindowController::RandomWaits() const {
    // With the default limit of 3 this gives 1 or 2. The limit has to stay above 1, or the range
    // is empty.
    return engine::Random::Range(1, idleAnimationsInSequenceLimit);
}

void LaserWindowController::Fields(engine::FieldList& f) {
    RaccoonWindow::Fields(f);
    f("minDistanceToTargetReachedByAge", minDistanceToTargetReachedByAge);
    f("maxPetJumpDistance", maxPetJumpDistance);
    f("petJumpDistance", petJumpDistance);
    f("minLaserDistanceToTargetToStopChase", minLaserDistanceToTargetToStopChase);
    f("laserDotSmackDistance", laserDotSmackDistance);
    f("idleAnimationsInSequenceLimit", idleAnimationsInSequenceLimit);
    f("laserBeam", laserBeam);
    f("laserOriginPoint", laserOriginPoint);
    f("laserTargetPoint", laserTargetPoint);
    f("laserTransform", laserTransform);
    f("laserMovementController", laserMovementController);
    f("laserPointerAnimationController", laserPointerAnimationController);
}

void LaserWindowController::Operations(engine::OperationList& o) {
    o("OnClick", &LaserWindowController::OnClick);
    o("CancelSequence", &LaserWindowController::CancelSequence);
}

}  // namespace game
