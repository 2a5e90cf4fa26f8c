/*
 * Runs a pet's round on the map: a countdown expires, a weighted draw picks a state, and SetState
 * enters it, then tells the special power and the companion. A ride leads from GoForARide to
 * WalkTargetReached and HandleAction, or through FinishSnapping when the pet is dropped there by
 * hand. Idle clips hold the countdown by idleAnimFinishedPlaying, which their completion and
 * interruption handlers release. That flag, currentState and the ride cooldown are shared between
 * these steps, so the order in which they change matters. Started needs the pet's record and a pet
 * that is awake before the round begins.
 */
#include "game/map/mappetbehaviour.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/decor/decorcontroller.h"
#include "game/map/mapmanager.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/specialpowercontroller.h"
#include "game/records/savedkeys.h"
#include "game/records/scenes.h"
#include "game/room/walkboundsmanager.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr int kBody = 0, kOverlay = 1;  // tracks
constexpr float kRideTolerance = 1;     // units from a ride's start
constexpr float kRoomOnTheWay = 2;      // units
constexpr int kIdles = 6;

Scenes RoomOf(Species species) {
    switch (species) {
        case Species::cat:
            return Scenes::CatRoom;
        case Species::bunny:
            return Scenes::BunnyRoom;
        default:
            return Scenes::DogRoom;
    }
}

// What a pet may do next; what stands there twice comes twice as often.
std::vector<PetState> Choices(Breed breed, bool mayRide) {
    using enum PetState;
    // No list is empty, which the random pick relies on. Without a ride its share goes to
    // something else: multiBunny draws Multiplied in 2 of 4 cases while it may ride and in 3 of 4
    // while it may not.
    switch (breed) {
        case Breed::glitterBunny:
            return {InvisibilityTransition, mayRide ? WalkingToAction : Roaming};
        case Breed::multiBunny:
            if (mayRide) return {Multiplied, Multiplied, Idling, WalkingToAction};
            return {Multiplied, Multiplied, Multiplied, Roaming};
        case Breed::easterBunny:
            if (mayRide) return {ChocEggSniffingOut, WalkingToAction, Idling};
            return {ChocEggSniffingOut, Roaming, Idling, Idling};
        default:
            if (mayRide) return {Idling, Roaming, WalkingToAction};
            return {Idling, Roaming};
    }
}

}  // namespace

// --- life of the component -------------------------------------------------------------------------------------------

void MapPetBehaviour::Enabled() {
    MapManager::The().AssignPet(*this);
}

void MapPetBehaviour::Disabled() {
    // The map may be gone before its pets, so the instance is tested here, unlike in Enabled.
    if (auto* map = MapManager::Instance()) map->RemovePet(*this);
}

void MapPetBehaviour::Started() {
    PetBehaviour::Started();
    if (!SetPetData()) {
        engine::LogError("Pet should have PetData: " + object().name + ". Disabling GameObject...");
        object().SetActive(false);
        return;
    }
    if (SleepsInItsRoom()) {
        CancelCurrentActionController();
        object().SetActive(false);
        if (specialPower) specialPower->object().SetActive(false);
        return;
    }
    ShowAge();
    Initialize();
    StartShining();
    ShowOriginAttachments();
    // Comes after Initialize, which may still change the stage, because the companion copies the
    // scale of the pet's visual.
    SetAttachedCompanion(petData->attachedCompanion);

    timerToNextState = Random::Range(stateChangeTimerRange.x, stateChangeTimerRange.y);
    movement->SetRandomPosition();
    ExecuteRandomState();
    // Last, because hiding the pet cancels the action that was just chosen and takes it from its
    // random place.
    if (ActiveBranch::Is(Branch::Decor)) MovePetFromScene(DecorController::The().PetsHidingPlace());
}

void MapPetBehaviour::Update() {
    if (!petData || currentState == PetState::Disabled) return;
    // While the pet is held, its countdown and cooldown stand still and it does not walk.
    if (currentState == PetState::Dragged) return;
    adultCol->SetActive(stage == Stage::Adult);
    childCol->SetActive(stage == Stage::Child);
    ChooseNextState();
    if (currentActionCooldown > 0) currentActionCooldown -= engine::Time::Delta();
    MakeRoomOnTheWay();
    movement->Walk();
    timeSinceLastInteractionWithPets += engine::Time::Delta();
    HearOnlyWhenSeen();
}

void MapPetBehaviour::HearOnlyWhenSeen() {
    petAudioSource->volume = engine::Camera::The().Sees(object().Position()) ? 1 : 0;
}

// --- who it is -------------------------------------------------------------------------------------------------------

bool MapPetBehaviour::SetPetData() {
    if (petData) return true;
    petData = DataHandler::LoadPetData(breed);
    if (!petData) return false;
    age = petData->age;
    return true;
}

bool MapPetBehaviour::IsHatchedStage() {
    // Loads the record if needed, so it does not depend on Started. A missing record makes both
    // this and IsCradleStage false, so one is not simply the opposite of the other.
    return SetPetData() && GetStatByBreed(saved::kPreviouslyHatched) == 1;
}
bool MapPetBehaviour::IsCradleStage() {
    return SetPetData() && GetStatByBreed(saved::kPreviouslyHatched) == 0;
}

bool MapPetBehaviour::SleepsInItsRoom() const {
    const int away = PlayerController::GetPassedTimeSinceLastSaveByScene(RoomOf(species));
    // The pet sleeps while sleepTime exceeds the time since its room was last saved: 600 against
    // 200 still sleeps, 600 against 600 is awake. petData is dereferenced untested, so SetPetData
    // must have succeeded.
    return petData->sleepTime > static_cast<float>(away);
}

void MapPetBehaviour::ShowAge() {
    ShowGrowth(Animations().GetSkeletonAnimation().State(), GetAgeAnimationAlpha());
}

void MapPetBehaviour::Initialize() {
    if (GetStatByBreed(saved::kGrownUp) == 0) {
        SetStage(Stage::Child);
        adultCol->SetActive(false);
        childCol->SetActive(true);
        Animations().SetSkin(GetSkinName());
    }
    // Read after the child's skin is put on, so that a young pet remembers that one as its
    // default.
    defaultSkin = Animations().GetSkeletonAnimation().GetSkeleton().WornSkin();
    SetAttachments(petData->attachments);
}

void MapPetBehaviour::SetAttachedCompanion(CompanionBreed companionBreed) {
    PetBehaviour::SetAttachedCompanion(companionBreed);
    if (companion) companion->MovementContainer().SetLocalScale(kidAdultStageVisual->LocalScale());
}

void MapPetBehaviour::SetPetAlpha(float alpha) {
    Animations().SetAlpha(alpha);
}
float MapPetBehaviour::GetPetAlpha() {
    return Animations().GetAlpha();
}

// --- what it does next -----------------------------------------------------------------------------------------------

void MapPetBehaviour::ChooseNextState() {
    if (timerToNextState > 0) {
        // Time counts only while no idle clip holds it: with 5 s on the timer and a clip of 3 s
        // just begun, the next choice comes after about 8 s.
        if (idleAnimFinishedPlaying) timerToNextState -= engine::Time::Delta();
        return;
    }
    // Restarted before the draw, so a busy pet, for which nothing is drawn, waits a full span
    // again instead of asking every frame.
    timerToNextState = Random::Range(stateChangeTimerRange.x, stateChangeTimerRange.y);
    ExecuteRandomState();
}

void MapPetBehaviour::ExecuteRandomState() {
    if (IsBusy()) return;
    auto choices = Choices(breed, currentActionCooldown <= 0);
    const PetState next = Random::Any(choices);
    if (next == PetState::WalkingToAction)
        GoForARide();
    else
        SetState(next);
}

void MapPetBehaviour::GoForARide() {
    std::vector<ActionControllerBase*> rides = ActionControllerBase::GetAllAvailableActions(IsAdult());
    // With no ride free the pet strolls. This path does not start the cooldown itself, so the next
    // draw may offer a ride again.
    if (rides.empty())
        movement->RandomizeWalkTarget();
    else
        SetWalkToAction(*Random::Any(rides));
}

void MapPetBehaviour::SetState(PetState state) {
    // The new state is in place before EnterState runs. SetToSpecificIdle relies on it, as it
    // would call SetState again for a pet not yet Idling.
    SetOnlyState(state);
    EnterState(state);
    if (specialPower) specialPower->OnPetStateChanged(*this);
    if (companion) companion->OnStateChangeHandle(state);
}

void MapPetBehaviour::EnterState(PetState state) {
    if (state == PetState::Idling) {
        // Leaves before the flag below is set, because SetToSpecificIdle holds it at false for as
        // long as its clip runs.
        SetToRandomIdle();
        return;
    }
    idleAnimFinishedPlaying = true;
    if (state == PetState::WalkingToAction || state == PetState::SnappingToAction)
        currentActionCooldown = actionCooldown;
    switch (state) {
        case PetState::Dragged:
            Animations().SetAnimation(animNames.care.userInteraction, kBody).SetLoop(true);
            break;
        case PetState::SnappingToAction:
            Animations().SetAnimation(animNames.idle.idle1, kBody).SetLoop(true);
            break;
        case PetState::Roaming:
            movement->RandomizeWalkTarget();
            break;
        case PetState::Zoomies:
            StartZoomies();
            break;
        case PetState::WalkingToAction:
            if (ActionControllerBase* activity = GetCurrentActionController())
                activity->AssignPetToAction(*this);
            else
                SetToIdle(true);
            break;
        case PetState::Walking:
        case PetState::AnimatingMovement:
        case PetState::Teleport:
        case PetState::AfterActionAdjustingPos:
        case PetState::None:
        case PetState::Disabled:
        case PetState::Confetti:
            break;
        default:
            // Left are the states of special powers and of rides. A power runs its sequence from
            // here, while a ride's sequence is started by HandleAction or FinishSnapping; a state
            // that belongs to neither is logged.
            if (specialPower && specialPower->GetSpecialActionState() == state) {
                movement->StopWalking(true);  // or its walk would be seen instead
                specialPower->ExecuteSequence(*this);
            } else if (!ActionControllerBase::GetSpecificAction(state)) {
                engine::LogError(ToString(state) + " is not implemented in SetState() switch!");
            }
    }
}

// A run far enough to be one.
void MapPetBehaviour::StartZoomies() {
    const Vec3 position = object().Position();
    Vec3 target = WalkBoundsManager::The().GetRandomWalkTarget(object());
    const float missing = movement->GetMinDistanceToRun() - engine::Distance(position, target);
    if (missing > 0) {
        target.x += position.x >= target.x ? missing : -missing;
        target.z += position.z >= target.z ? missing : -missing;
    }
    movement->WalkToTarget(target);
}

void MapPetBehaviour::StartWalk(Vec3 from, Vec3 to) {
    movement->WalkToTarget(WalkBoundsManager::RandomBetween(from, to, object()));
}

void MapPetBehaviour::StartWalk(Vec3) {
    // The ride is given up before the new state is entered, and the target passed in is not used:
    // Roaming picks one of its own.
    CancelCurrentActionController();
    SetState(PetState::Roaming);
}

// Those who stand about step aside for a pet that is on its way to a ride.
void MapPetBehaviour::MakeRoomOnTheWay() {
    if (!movement->IsOnItsWay()) return;
    // Only idle pets give way, and just those nearer than 2 units: one at 1.5 moves off, one at
    // exactly 2 stays.
    for (MapPetBehaviour* pet : MapManager::The().GetActivePetsList())
        if (pet != this && pet->currentState == PetState::Idling &&
            engine::Distance(pet->object().Position(), object().Position()) < kRoomOnTheWay)
            pet->Movement().RandomizeWalkTarget();
}

// --- idling ----------------------------------------------------------------------------------------------------------

// Entering the state begins with an idle animation of its own: nothing is played over it.
void MapPetBehaviour::SetToIdle(bool resetState) {
    if (resetState)
        SetState(PetState::Idling);
    else
        PetBehaviour::SetToIdle(false);
}

void MapPetBehaviour::SetToRandomIdle() {
    movement->StopWalking(true);
    if (!IsAdult()) {
        SetToSpecificIdle(animNames.idle.GetRandom());
    } else if (Random::Range(0, 3) > 0) {
        SetToSpecificIdle(DrawIdle());
    } else if (!specialPower || !specialPower->TryExecuteSpecialIdle(*this)) {
        SetToSpecificIdle(animNames.idle.idleSpecial);
    }
}

std::string MapPetBehaviour::DrawIdle() {
    int index = Random::Range(0, kIdles);
    // A drawn 1 is spread around its neighbours: with a second draw of 2 it becomes 3 or -1, and
    // the clamp turns -1 into 0.
    if (index == 1) index = 1 + (Random::Chance(0.5f) ? 1 : -1) * Random::Range(0, 4);
    // The clamp also fits shorter lists: with 4 idles a 5 becomes 3. At least one idle is
    // required, since the upper bound must not fall below 0.
    index = std::clamp(index, 0, std::min(kIdles, animNames.idle.GetListCount()) - 1);
    return animNames.idle.GetByIndex(index);
}

void MapPetBehaviour::SetToSpecificIdle(const std::string& animation) {
    movement->StopWalking(true);
    if (currentState != PetState::Idling) SetState(PetState::Idling);
    const bool flies = breed == Breed::galaxyCat && animation == animNames.idle.idleSpecial;
    const auto letFly = [this, flies](bool on) {
        if (flies) movement->SetFlying(on);
    };
    // Starting the clip interrupts the idle before it, whose handler ends the flight and sets the
    // flag to true. Both are therefore set after this call; in the other order a flying pet would
    // come down and the countdown would run during the clip.
    AnimationsController& animations = Animations().SetAnimation(animation, kBody);
    letFly(true);
    idleAnimFinishedPlaying = false;  // only now: the idle before this one has been interrupted
    animations
        .SetOnComplete(this,
                       [this, letFly] {
                           // The flag is already true if the end of this clip has been handled, so
                           // a repeated completion does nothing.
                           if (std::exchange(idleAnimFinishedPlaying, true)) return;
                           letFly(false);
                           SetToIdle(false);
                       })
        .SetOnInterrupt(this, [this, letFly] {
            idleAnimFinishedPlaying = true;  // or it would never choose again what to do
            letFly(false);
            ResetSpecialActionController();
        });
}

// --- arriving --------------------------------------------------------------------------------------------------------

void MapPetBehaviour::WalkTargetReached() {
    if (currentState != PetState::WalkingToAction) {
        SetToIdle(true);
        return;
    }
    // These three need the pet within 1 unit of the ride's start; other actions begin wherever it
    // arrives.
    const bool isRide = IsStateAfterWalking({PetState::TreeSlide, PetState::Seesaw, PetState::FerrisWheel});
    if (!isRide || EnsureTargetReachedIsCorrect(kRideTolerance)) HandleAction();
}

void MapPetBehaviour::HandleAction() {
    if (ActionControllerBase* activity = GetCurrentActionController()) {
        SetToIdle(false);
        SetState(activity->GetActionType());
        activity->ExecuteActionSequence(*this);
    }
    if (companion) companion->OnHandleAction(currentState);
}

void MapPetBehaviour::FinishSnapping(ActionControllerBase& activity) {
    ResetSortingOrder();  // no longer in the hand
    EnableUiModule();
    SetState(activity.GetActionType());
    activity.ExecuteActionSequence(*this);
}

PetBehaviour* MapPetBehaviour::FindPetToInteractWith() {
    // The first match in the map's list is taken, not the nearest; null when there is no other pet
    // that is active, adult and free.
    for (MapPetBehaviour* pet : MapManager::The().GetActivePetsList())
        if (pet != this && pet->object().IsActiveInHierarchy() && pet->IsAdult() && !pet->IsBusy()) return pet;
    return nullptr;
}

// --- taken away and brought back -------------------------------------------------------------------------------------

// Who rides goes beside it, where it can be seen.
void MapPetBehaviour::LeaveRide() {
    ActionControllerBase* activity = GetCurrentActionController();
    // A pet still walking to the ride is not in the ride's state and stays where it is.
    if (!activity || currentState != activity->GetActionType()) return;
    const Vec3 beside = activity->GetActionStartPosition(*this);
    if (HasStartPosition(beside)) movement->SetPosition(beside);
}

void MapPetBehaviour::ResetActions(bool resetState) {
    if (stage == Stage::Baby) return;
    // Has to come before the cancelling, as it asks for the current ride.
    LeaveRide();
    CancelAllActions(false);
    Animations().StopAnimationOnTrack(kBody);
    Animations().StopAnimationOnTrack(kOverlay);
    Animations().SetToSetupPose();
    // Without resetState no new spot or state is chosen, which suits a caller that moves the pet
    // itself.
    if (resetState) {
        movement->ComeToGround();
        movement->PlacePetToAvailableSpot();
        SetState(PetState::Idling);
    }
    if (!companion) return;
    companion->TeleportToPet(false);
    companion->SetState(PetState::Idling);
    companion->useTeleport = false;
}

void MapPetBehaviour::ResetMapPetActions() {
    for (MapPetBehaviour* pet : MapManager::The().GetActivePetsList()) pet->ResetActions(true);
}

void MapPetBehaviour::MovePetFromScene(Vec3 newPosition) {
    // Resets before the move, because LeaveRide may put a rider beside its ride and would undo the
    // new position.
    ResetActions(false);
    PetBehaviour::MovePetFromScene(newPosition);
}

void MapPetBehaviour::ReturnPetToScene() {
    PetBehaviour::ReturnPetToScene();
    // The other way round here: the pet is brought back first, and then gets an available spot and
    // an idle.
    ResetActions(true);
}

void MapPetBehaviour::ResetParent() {
    // The container comes first, since the zero position and rotation below are relative to the
    // parent.
    ReturnToContainer();
    ResetSortingOrder();
    kidAdultStageVisual->SetLocalPosition(Vec3(0));
    object().SetLocalEuler(Vec3(0));
}

// --- authored values -------------------------------------------------------------------------------------------------

void MapPetBehaviour::Fields(engine::FieldList& f) {
    PetBehaviour::Fields(f);
    f("stateChangeTimerRange", stateChangeTimerRange);
    f("actionCooldown", actionCooldown);
}

}  // namespace game
