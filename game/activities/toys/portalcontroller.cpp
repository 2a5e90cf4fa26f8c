/*
 * Drives a portal from two sides: a routine that has the dog pull out a treat or a ball, and
 * events in the dog's animations that open or close the portal at other times. Both ways go
 * through OpenPortal and ClosePortal, so they share the flag that alternates treats and balls. A
 * ball is either the room's own, moved here, or a fresh mini ball. The map's controller has the
 * events only, with no routine, flag or sound.
 */
#include "game/activities/toys/portalcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/skeleton/bonefollower.h"
#include "game/activities/toys/ballcontroller.h"
#include "game/activities/toys/miniball.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/room/walkboundsmanager.h"
#include "game/shell/log.h"

namespace game {

using engine::Vec3;

namespace {

constexpr const char *CLOSED_ANIM = "closed", *OPENED_ANIM = "opened";
constexpr const char *OPEN_PORTAL_EVENT_NAME = "portalOpen", *CLOSE_PORTAL_EVENT_NAME = "portalClose";
constexpr const char* ACTIVE_PORTAL_SOUND = "SN-dog-adult-SpecialPortoDog-portal-active";

// The portal appears where the dog's bone is, and stays there from the end of its first turn on.
void Open(engine::Ref<engine::BoneFollower> follower, AnimationsController& portal) {
    follower->SetEnabled(true);
    follower->Follow();
    portal.SetAnimation(OPENED_ANIM, 0).SetLoop(true).SetOnComplete(follower.Get(), [follower] {
        follower->SetEnabled(false);
    });
}

// A template lets it serve either controller, as both have the two methods. An event with another
// name does nothing.
template <class Portal>
void Obey(Portal& portal, const std::string& event) {
    if (event == OPEN_PORTAL_EVENT_NAME) portal.OpenPortal();
    if (event == CLOSE_PORTAL_EVENT_NAME) portal.ClosePortal(false);
}

}  // namespace

// The handler holds a bare this and is registered under it, so Disabled must take it off again.
void PortalController::Enabled() {
    pet->Animations().AddEventHandleCallback(this, [this](const std::string& event) { Obey(*this, event); });
}
void PortalController::Disabled() {
    pet->Animations().RemoveEventHandleCallback(this);
}

// The toss settles only which kind the first opening shows; from then on OpenPortal alternates.
void PortalController::Started() {
    shouldPlayTreatSequence = engine::Random::Chance(0.5f);
    ClosePortal(false);
}

void PortalController::OpenPortal() {
    Open(portalBoneFollower, *animControl);
    animControl->PlaySound(true, ACTIVE_PORTAL_SOUND);
    // The place is chosen before the flag turns. For a grown dog with the flag true, the container
    // goes to the treat position and the flag becomes false, so the next opening is for a ball.
    visualContainer->SetLocalPosition(ShouldPlayTreatSequence() ? treatSequenceContainerPos : ballSequenceContainerPos);
    shouldPlayTreatSequence = !shouldPlayTreatSequence;
}

void PortalController::ClosePortal(bool dontBlend) {
    // Ends the sound that OpenPortal started.
    animControl->StopSounds();
    animControl->SetAnimation(CLOSED_ANIM, 0, dontBlend).SetLoop(true);
}

// For a child the flag is overruled but not changed, and OpenPortal goes on turning it.
bool PortalController::ShouldPlayTreatSequence() const {
    return pet->GetStage() != Stage::Child && shouldPlayTreatSequence;
}

// --- the sequence ----------------------------------------------------------------------------------------------------

void PortalController::ExecuteSequence(PetBehaviour&) {
    Log::Message("Execute portal sequence!");
    Start(PullSomethingOut());
}

// Each wait must answer true for the routine to go on, so a ball comes out only after both the
// preparation and the opening have been played.
engine::Routine PortalController::PullSomethingOut() {
    const auto names = pet->Names().special.portal;
    // Kept for the whole routine, because OpenPortal turns the flag: asked again after it, a grown
    // dog would get the opposite answer, and the portal would not match the animation.
    const bool treat = ShouldPlayTreatSequence();
    pet->SetToIdle(false);
    ClosePortal(true);  // it may have been showing off with it
    EnsureCorrectPetRotation();
    pet->Animations().SetAnimation(treat ? names.spawnTreatPreparation : names.spawnBallPreparation, 0, true);
    bool goesOn = co_await Played(pet, names.spawnStart);
    if (!goesOn) co_return;
    OpenPortal();
    pet->Animations().SetAnimation(treat ? names.GetRandom() : names.spawnOpen, 0, true);
    goesOn = co_await Played(pet);
    if (!goesOn) co_return;
    if (!treat) SpawnObject();
    ClosePortal(false);
    // After a ball the dog is not set to idle here: SpawnBall has just sent it walking to the
    // ball, and SpawnMiniBall has handed it to the mini ball.
    if (treat) pet->SetToIdle(true);
}

// What comes out must land in the room.
void PortalController::EnsureCorrectPetRotation() {
    // With a range from -5 to 5, a spawn point at -6 turns the dog right and one at 6 turns it
    // left. Between the limits it keeps its facing.
    const float x = spawnPosition->Position().x;
    const engine::Vec2 range = WalkBoundsManager::The().GetXClamp();
    if (x < range.x) pet->SetRotation(Facing::Right);
    if (x > range.y) pet->SetRotation(Facing::Left);
}

void PortalController::SpawnObject() {
    // The room's ball needs both the toss and CanSpawnBall, so it comes at most half the time;
    // without one it is a mini ball each time.
    if (engine::Random::Chance(0.5f) && CanSpawnBall())
        SpawnBall();
    else
        SpawnMiniBall();
}

bool PortalController::CanSpawnBall() const {
    // The null test must come first, as the other two go through the ball.
    return ballController && ballController->object().IsActiveInHierarchy() &&
           ballController->CanBeMovedWithPortal(*pet, spawnPosition->Position());
}

void PortalController::SpawnBall() {
    ballController->AppearAt(spawnPosition->Position(), 0.35f);
    pet->SetWalkToAction(*ballController);
}

void PortalController::SpawnMiniBall() {
    engine::GameObject& ball = miniballPrefab->Instantiate(spawnPosition->Position(), Vec3(0));
    ball.SetLocalScale(Vec3(miniBallScale));
    Existing(ball.GetInChildren<MiniBall>(true)).InitializeForPortal(*pet);
}

// The portal is shut in either case, but the dog's action is finished, and the ball's scale reset,
// only if the dog is still in the special action. A dog that is busy with something else is left
// to it.
void PortalController::ResetSpecialActionController(PetBehaviour& dog) {
    portalBoneFollower->SetEnabled(false);
    ClosePortal(true);
    if (dog.GetCurrentState() != GetSpecialActionState()) return;
    dog.OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    if (ballController) ballController->ResetScale();
}

// The flag for treats is not among the fields, since Started draws it anew.
void PortalController::Fields(engine::FieldList& f) {
    SpecialPowerController::Fields(f);
    f("portalBoneFollower", portalBoneFollower);
    f("animControl", animControl);
    f("visualContainer", visualContainer);
    f("treatSequenceContainerPos", treatSequenceContainerPos);
    f("ballSequenceContainerPos", ballSequenceContainerPos);
    f("spawnPosition", spawnPosition);
    f("miniballPrefab", miniballPrefab);
    f("miniBallScale", miniBallScale);
    f("ballController", ballController);
    f("pet", pet);
}

// --- on the map ------------------------------------------------------------------------------------------------------

void MapPortalController::Enabled() {
    petAnimControl->AddEventHandleCallback(this, [this](const std::string& event) { Obey(*this, event); });
}
void MapPortalController::Disabled() {
    petAnimControl->RemoveEventHandleCallback(this);
}

// The container has a single place here, so opening neither reads nor changes a turn.
void MapPortalController::OpenPortal() {
    Open(portalBoneFollower, *animControl);
    visualContainer->SetLocalPosition(treatSequenceContainerPos);
}

// There is no sound to stop, as opening starts none.
void MapPortalController::ClosePortal(bool dontBlend) {
    animControl->SetAnimation(CLOSED_ANIM, 0, dontBlend).SetLoop(true);
}

void MapPortalController::Fields(engine::FieldList& f) {
    SpecialPowerController::Fields(f);
    f("portalBoneFollower", portalBoneFollower);
    f("animControl", animControl);
    f("petAnimControl", petAnimControl);
    f("visualContainer", visualContainer);
    f("treatSequenceContainerPos", treatSequenceContainerPos);
}

}  // namespace game
