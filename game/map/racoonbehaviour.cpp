/*
 * Runs the raccoon's visit to the map as a chain of coroutines. Started tosses a coin between an
 * empty visit and a scene, and a scene awaits its walks, rises, rests and faces one after another
 * until JumpIn hands the raccoon to the trash can. A walk is shared between two places: WalkTo
 * starts it and waits on isWalking, while Update advances it through WalkStep, which clears the
 * flag on arrival. The nav agent serves for walking and the nav obstacle for standing, so they are
 * switched in turn. Update also copies the game's pause into isPaused, which the walks and rests
 * read.
 */
#include "game/map/racoonbehaviour.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/map/mapmanager.h"
#include "game/map/mappetbehaviour.h"
#include "game/map/trashcancontroller.h"
#include "game/pets/petmovement.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/walkboundsmanager.h"
#include "game/shell/customcolors.h"
#include "game/shell/facing.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

// A turn needs 0.1 units per second of sideways speed and 0.3 seconds since the last turn;
// STUCK_TIMER is the time between two looks at the progress made.
constexpr float FLIP_MIN_TIME = 0.3f, FLIP_THRESHOLD = 0.1f, STUCK_TIMER = 0.3f;
constexpr float AGENT_STOPPING_DISTANCE = 0.1f, DEFAULT_ACCELERATION = 7, kRadius = 0.5f;
constexpr float kRoomForRacoon = 1.7f;  // units
constexpr float kSideways = 0.6f;       // of the way in depth: steeper walks show its front or back
constexpr int kBodyTrack = 0, kOverlayTrack = 1;
constexpr std::array REACTION_ANIM_NAMES{"tongue1", "tongue2", "laugh1"};

// FaceWhereItWalks compares the container's y angle exactly with the left one, so turns must be
// set from these two values; another angle counts as looking right.
const Vec3 kLookingLeft = PictureEuler(Facing::Left), kLookingRight = PictureEuler(Facing::Right);

// The number is cast straight to the enum, so a new gait needs a wider range here as well as its
// own speed in BeginWalk.
RacoonBehaviour::WalkTypeEnum AnyWalk() {
    return static_cast<RacoonBehaviour::WalkTypeEnum>(Random::Range(0, 3));
}

}  // namespace

// --- life of the component -------------------------------------------------------------------------------------------

void RacoonBehaviour::Created() {
    // Until the dog room has been entered once, the raccoon is switched off before it can start a
    // scene.
    if (SavedStats::GetStat(saved::kDogRoomEntered) == 0) object().SetActive(false);
}

// The components are fetched first because the scenes use them from their first step.
void RacoonBehaviour::Started() {
    agent = Get<engine::NavAgent>();
    obstacle = Get<engine::NavObstacle>();
    MapManager::The().AssignWalkable(*this);
    if (Random::Chance(0.5f)) {
        ChooseScene();
        return;
    }
    Log::Message("Empty racoon sequence", kCyan);
    // No jump was played, yet IsInTrashcan() must answer as it does after one: in an empty visit
    // the raccoon counts as being in the can from the start.
    isInTrashcan = true;
    object().SetActive(false);
}

void RacoonBehaviour::Disabled() {
    // Instance() may give null, for instance when the map manager goes away before the raccoon,
    // and then there is no list to leave.
    if (auto* map = MapManager::Instance()) map->RemoveWalkable(*this);
}

void RacoonBehaviour::Update() {
    // The pause is taken over before the step, so no step is made in the frame in which the pause
    // begins.
    FollowPause();
    if (isWalking && !isPaused) WalkStep();
}

void RacoonBehaviour::FollowPause() {
    const bool shouldPause = GameManager::The().IsGamePaused();
    // Stores the new state and compares it with the old one, so what follows runs just on a
    // change: with false, true, true, false the animations are paused once and resumed once.
    if (std::exchange(isPaused, shouldPause) == shouldPause) return;
    // While the raccoon idles its agent is switched off, and a disabled agent is left alone.
    if (agent->IsEnabled()) agent->SetStopped(shouldPause);
    if (shouldPause) {
        animControl->PauseAnimations();
        trashcanController->PauseAnimations();
        engine::tween::Pause(visualTransform);
        SoundsController::The().PauseEffectsSources();
    } else {
        animControl->UnpauseAnimations();
        trashcanController->ResumeAnimations();
        engine::tween::Resume(visualTransform);
        SoundsController::The().UnPauseEffectsSources();
    }
}

void RacoonBehaviour::SetPetAlpha(float alpha) {
    animControl->SetAlpha(alpha);
}
float RacoonBehaviour::GetPetAlpha() {
    return animControl->GetAlpha();
}

// --- the scenes ------------------------------------------------------------------------------------------------------

void RacoonBehaviour::ChooseScene() {
    // 0 to 2 pick the three walking scenes; the default puts the raccoon straight at the can and
    // jumps without a walk.
    switch (Random::Range(0, 4)) {
        case 0:
            Start(ComeFromBehindTheTree());
            break;
        case 1:
            Start(PeekFromTheTreeTop());
            break;
        case 2:
            Start(TourTheFront());
            break;
        default:
            object().SetPosition(trashcanController->GetWalkPosition());
            JumpIn();
    }
}

// The gait is drawn once and kept for the whole way to the can.
engine::Routine RacoonBehaviour::ComeFromBehindTheTree() {
    PlaceAt(behindTreePos);
    const WalkTypeEnum type = AnyWalk();
    co_await GoToTrashcan(type);
}

// PlaceAt moves the object while Rise and the scale change its visual child, so both must be
// undone before the walk: the second Rise takes back the 10 units and the tilt, and the saved size
// replaces the three-quarter one. Left out, the raccoon would walk on small or beside its own
// position.
engine::Routine RacoonBehaviour::PeekFromTheTreeTop() {
    SetToIdle();
    PlaceAt(treeTopPos);
    const Vec3 size = visualTransform->LocalScale();
    visualTransform->SetLocalScale(size * 0.75f);
    co_await Rise(10, 10, 1);
    co_await PullAFace();
    co_await Rise(-10, 0, 1);
    co_await Rest(2.3f);
    visualTransform->SetLocalScale(size);
    PlaceAt(behindTreePos);
    const Vec3 wall = rightHouseWallPos->Position();
    co_await WalkTo(wall, WalkTypeEnum::Crawl, true);
    co_await GoToTrashcan(WalkTypeEnum::Run);
}

// The legs to the right and to the left end without idling, so the next leg follows on in the
// walking pose. It idles in the middle, where it rises 3 units, pulls a face and comes down by the
// same 3.
engine::Routine RacoonBehaviour::TourTheFront() {
    PlaceAt(behindTreePos);
    SetToIdle();
    const WalkTypeEnum type = AnyWalk();
    const Vec3 right = rightFrontPos->Position(), middle = middleFrontPos->Position(), left = leftFrontPos->Position();
    co_await WalkTo(right, type, false);
    co_await WalkTo(middle, type, true);
    co_await Rise(3, 0, 0.5f);
    co_await PullAFace();
    co_await Rise(-3, 0, 0.2f);
    co_await WalkTo(left, type, false);
    co_await GoToTrashcan(type);
}

// The position of the can is read when this leg begins; JumpIn starts only after WalkTo has seen
// the arrival.
engine::Routine RacoonBehaviour::GoToTrashcan(WalkTypeEnum type) {
    const Vec3 can = trashcanController->GetWalkPosition();
    co_await WalkTo(can, type, true);
    JumpIn();
}

// The bone follower ties the raccoon to the can's "placeholder" bone during the jump, and the new
// parent puts it into the can's sorting group. Two animations run side by side from here: the
// can's end releases the follower, the raccoon's own end sets isInTrashcan. Neither callback may
// count on the other having run.
void RacoonBehaviour::JumpIn() {
    boneFollower->Bind(&trashcanController->GetSkeletonRenderer(), "placeholder");
    boneFollower->SetEnabled(true);
    visualContainerTransform->SetLocalEuler(kLookingLeft);  // towards the can
    object().SetParent(&trashcanController->GetSortingGroupTransform());
    trashcanController->PlayJumpInAnim([this] { boneFollower->SetEnabled(false); });
    animControl->SetAnimation("sideTrashcan", kBodyTrack).SetOnComplete(this, [this] { isInTrashcan = true; });
}

// The face replaces what plays on the body track, and the routine goes on once Played reports its
// end.
engine::Routine RacoonBehaviour::PullAFace() {
    animControl->SetAnimation(Random::Any(REACTION_ANIM_NAMES), kBodyTrack).PlaySound(false);
    co_await Played(animControl);
}

// The height is relative and the tilt absolute: from y = 2, Rise(3, 0, 0.5f) ends at y = 5 with no
// tilt, and Rise(-3, 0, 0.2f) brings it back to 2. Waiting for the move is enough, as the turn
// takes equally long. FollowPause halts both tweens through visualTransform.
engine::Routine RacoonBehaviour::Rise(float height, float tilt, float seconds) {
    engine::GameObject& visual = *visualTransform;
    engine::tween::RotateZ(visual, tilt, seconds);
    const engine::Tween rise = engine::tween::MoveLocalY(visual, visual.LocalPosition().y + height, seconds);
    while (rise.IsRunning()) co_await engine::NextFrame();
}

// Counts just the frames without a pause, so a rest of 2.3 seconds with a pause of 5 in it takes
// 7.3. A time of zero or less returns at once.
engine::Routine RacoonBehaviour::Rest(float seconds) {
    while (seconds > 0) {
        co_await engine::NextFrame();
        if (!isPaused) seconds -= engine::Time::Delta();
    }
}

void RacoonBehaviour::PlaceAt(const engine::Ref<engine::GameObject>& place) {
    object().SetPosition(place->Position());
}

// --- walking ---------------------------------------------------------------------------------------------------------

void RacoonBehaviour::StartWalk(Vec3 from, Vec3 to) {
    Start(WalkTo(WalkBoundsManager::RandomBetween(from, to, object()), WalkTypeEnum::Walk, true));
}

// Finishes when the walk is over, so scenes can await one leg after another. The type is stored
// first because BeginWalk takes the speed from it and UpdateWalkAnimation the name.
engine::Routine RacoonBehaviour::WalkTo(Vec3 target, WalkTypeEnum type, bool idleAfterwards) {
    currentWalkType = type;
    // The wait is repeated for as long as the game is paused, so a walk can't begin during a
    // pause; the obstacle is switched off again in each round in case it came back on.
    do {
        obstacle->SetEnabled(false);
        co_await engine::Seconds(0.1f);  // the obstacle leaves the mesh before the agent comes
    } while (obstacle->IsEnabled() || isPaused);
    BeginWalk(target);
    while (isWalking) co_await engine::NextFrame();
    // Without idling, the agent stays enabled but stopped, ready for the next leg.
    if (idleAfterwards) SetToIdle();
}

// Clears what the last walk left behind, then enables the agent before it is given orders.
// Stopping distance, avoidance and acceleration aren't set here: ResetAgent restores them when a
// walk stops.
void RacoonBehaviour::BeginWalk(Vec3 target) {
    petAudioSource->Stop();
    isStuck = false;
    stuckCount = 0;
    currentStuckTime = 0;
    // Infinitely far away, so the first look of CheckIfStuck can't mistake the start for standing
    // still.
    lastPos = Vec3(std::numeric_limits<float>::infinity());
    // As if the last turn were long enough ago, so the raccoon may turn in its first step.
    timeSinceLastFlip = FLIP_MIN_TIME;
    isWalking = true;
    agent->SetEnabled(true);
    agent->radius = kRadius;
    agent->speed = currentWalkType == WalkTypeEnum::Crawl  ? crawlSpeed
                   : currentWalkType == WalkTypeEnum::Walk ? walkingSpeed
                                                           : runningSpeed;
    agent->SetStopped(false);
    Log::MessageFormat(LogArea::Movement, "[{0}] Walk to: {1}", {object().name, target});
    agent->SetDestination(target);
}

void RacoonBehaviour::WalkStep() {
    FaceWhereItWalks();
    CheckIfStuck();
    UpdateWalkAnimation();
    PushPetsAside();
    // The arrival is tested last; StopWalking then clears isWalking, which lets the waiting WalkTo
    // go on.
    if (!agent->IsEnabled() || agent->RemainingDistance() > agent->stoppingDistance) return;
    Log::MessageFormat(LogArea::Movement, "Target reached! [{0}]", {object().name});
    StopWalking();
}

// Slow sideways drift keeps the present side, which stops flickering on steep paths: looking left,
// a speed of 0.05 changes nothing and 0.2 turns it right, if the last turn is at least 0.3 seconds
// old.
void RacoonBehaviour::FaceWhereItWalks() {
    const float speed = agent->Velocity().x;
    const bool looksLeft = visualContainerTransform->LocalEuler().y == kLookingLeft.y;
    const bool shouldTurn = looksLeft ? speed > FLIP_THRESHOLD : speed < -FLIP_THRESHOLD;
    if (shouldTurn && timeSinceLastFlip >= FLIP_MIN_TIME) {
        visualContainerTransform->SetLocalEuler(looksLeft ? kLookingRight : kLookingLeft);
        timeSinceLastFlip = 0;
    }
    timeSinceLastFlip += engine::Time::Delta();
}

// It grows thinner where it gets nowhere, and in the end walks through what is in its way.
void RacoonBehaviour::CheckIfStuck() {
    if (isStuck) {
        // Shrinks by 0.004 a step, so from 0.5 down to 0.02 takes 120 steps. isStuck stays set for
        // the rest of the walk, even when the raccoon gets moving again.
        agent->radius = std::max(agent->radius - 0.004f, 0.02f);
        if (stuckCount > 3) agent->avoidance = false;
    }
    currentStuckTime += engine::Time::Delta();
    if (currentStuckTime < STUCK_TIMER) return;
    currentStuckTime = 0;
    // If it can't move from the start, the look at 0.3 seconds compares with infinity, those at
    // about 0.6, 0.9, 1.2 and 1.5 count 1 to 4, and with 4 the avoidance goes off. Progress in
    // between doesn't lower the count.
    if (engine::Distance(lastPos, object().Position()) < 0.01f) {
        isStuck = true;
        ++stuckCount;
    }
    lastPos = object().Position();
}

void RacoonBehaviour::UpdateWalkAnimation() {
    const Vec3 velocity = agent->Velocity();
    WalkDirection direction = WalkDirection::side;
    // With a depth speed of 1, a sideways speed of 0.5 shows the back and 0.7 the side. The test
    // for zero keeps a standing raccoon, where 0 <= 0 holds, in its side view.
    if (std::abs(velocity.x) <= kSideways * std::abs(velocity.z) && velocity.z != 0)
        direction = velocity.z > 0 ? WalkDirection::back : WalkDirection::front;
    if (std::exchange(currentWalkSide, direction) != direction)
        Log::Message(direction == WalkDirection::side   ? "SIDE <> "
                     : direction == WalkDirection::back ? "BACK  /\\ "
                                                        : "FRONT \\/ ",
                     LogArea::Movement);
    // The two enum names are joined into the animation's name, such as "sideRun", so renaming an
    // enumerator breaks the lookup.
    animControl->SetAnimation(ToString(direction) + ToString(currentWalkType), kBodyTrack).SetLoop(true);
}

void RacoonBehaviour::PushPetsAside() {
    for (MapPetBehaviour* pet : MapManager::The().GetActivePetsList()) {
        // Pets that walk or do something else are left alone; an idling one closer than 1.7 units
        // gets a new random target.
        if (pet->GetCurrentState() != PetState::Idling ||
            engine::Distance(pet->object().Position(), object().Position()) >= kRoomForRacoon)
            continue;
        Log::MessageFormat(LogArea::Movement, "MOVE [{0}] because it's too close to [{1}]",
                           {pet->object().name, object().name});
        pet->Movement().RandomizeWalkTarget();
    }
}

// Clearing isWalking releases WalkTo, and ResetAgent takes back the thin radius and the missing
// avoidance of a stuck walk.
void RacoonBehaviour::StopWalking() {
    isWalking = false;
    if (agent->IsEnabled()) agent->SetStopped(true);
    ResetAgent();
    animControl->SetEmptyAnimation(kOverlayTrack);
    animControl->SetTimeScale(1);
}

void RacoonBehaviour::ResetAgent() {
    agent->stoppingDistance = AGENT_STOPPING_DISTANCE;
    agent->avoidance = true;
    agent->radius = kRadius;
    agent->acceleration = DEFAULT_ACCELERATION;
}

// A walk still under way is stopped first, as its clean-up needs the agent. The agent goes off
// before the obstacle comes on, the reverse of WalkTo.
void RacoonBehaviour::SetToIdle() {
    if (isWalking) StopWalking();
    agent->SetEnabled(false);
    obstacle->SetEnabled(true);
    animControl->SetAnimation("idle1", kBodyTrack).SetLoop(true);
}

// The names tie the authored values to the members; agent and obstacle are missing because Started
// finds them on the object.
void RacoonBehaviour::Fields(engine::FieldList& f) {
    f("behindTreePos", behindTreePos);
    f("treeTopPos", treeTopPos);
    f("rightHouseWallPos", rightHouseWallPos);
    f("rightFrontPos", rightFrontPos);
    f("middleFrontPos", middleFrontPos);
    f("leftFrontPos", leftFrontPos);
    f("trashcanController", trashcanController);
    f("visualContainerTransform", visualContainerTransform);
    f("visualTransform", visualTransform);
    f("boneFollower", boneFollower);
    f("animControl", animControl);
    f("petAudioSource", petAudioSource);
    f("crawlSpeed", crawlSpeed);
    f("walkingSpeed", walkingSpeed);
    f("runningSpeed", runningSpeed);
}

}  // namespace game
