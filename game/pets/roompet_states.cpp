// What a room pet is about, and what each state begins with.

#include "engine/core/log.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petmood.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"

namespace game {

// Not while it needs something else.
bool RoomPetBehaviour::AgreesToWalkTo(ActionControllerBase& activity) {
    PetState goal = activity.GetActionType();
    // A pet that has no such need at all has nothing to refuse.
    if (!needs->GetNeed(goal)) return true;
    if (!CanPerformAction(goal, PetState::WalkingToAction)) {
        PlayRefuseAnimation();
        return false;
    }
    if (goal == PetState::Sleeping)
        needs->SetNextNeedStats(needs->GetNeedIndex(PetState::Sleeping));  // going to bed always answers it
    return true;
}

// --- states ----------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetState(PetState state) {
    // Setting the present state again does nothing, so its entry steps do not restart.
    if (state == currentState) return;
    if (stage == Stage::Baby) {
        engine::LogError(engine::Format("[{}] cannot SetState because stage is: {}", object().name, ToString(stage)));
        return;
    }
    if (currentState == PetState::Dragged && breed == Breed::glitterBunny && !IsAdult()) ResetSpecialActionController();
    // Runs while the old state is still known. A pet being disabled keeps its place, which GetData
    // saves for that state.
    if (currentState == PetState::Sleeping && state != PetState::Disabled) sleep->FreeBed();

    // The new state is in place before its entry steps run, as ExecuteState reads currentState.
    SetOnlyState(state);
    ExecuteState();
}

void RoomPetBehaviour::ExecuteState() {
    mood->AllowEmotion();
    // A step below may change the state again, DropMiniBall for one. The copy keeps the switch and
    // the companion's notice on the state that was entered.
    PetState state = currentState;
    switch (state) {
        case PetState::Dragged:
            petAnimationsController->Unsubscribe();
            petAnimationsController->SetAnimation(animNames.care.userInteraction, 0).SetLoop(true);
            // Being picked up ends the sleep timer along with the animation that was playing.
            sleep->StopTimer();
            break;
        case PetState::Idling:
            mood->LoopIdle();
            mood->SetEmotion(false);
            break;
        case PetState::Walking:
        case PetState::InteractingWithPets:
        case PetState::InteractingWithBall:
        case PetState::AnimatingMovement:
        case PetState::Teleport:
        case PetState::AfterActionAdjustingPos:
        case PetState::SnappingToAction:
        // The states in this group need no entry step here, but they are listed so that they do
        // not fall into the default branch and its error.
        case PetState::Disabled:
            break;
        case PetState::DropMiniBall:
            DropMiniBall(true);
            break;
        case PetState::WalkingToAction:
            if (auto* activity = GetCurrentActionController()) activity->AssignPetToAction(*this);
            break;
        default:
            // The state of the pet's own special power has no shared activity to look up, so its
            // need is increased directly.
            if (specialPower && specialPower->GetSpecialActionState() == state) {
                IncreaseNeed();
            } else if (!WasState({PetState::SnappingToAction, PetState::WalkingToAction}) &&
                       !IsState({PetState::FrisbeeChasing, PetState::FrisbeeCatch}) &&
                       !IsStateAfterWalking({state}) &&  // one of several, of which no other pet hears
                       !ActionControllerBase::GetSpecificAction(state)) {
                // Reached only if no exception above applies and no activity exists for the state.
                // It is logged and nothing more: the state stays set.
                engine::LogError(engine::Format("{} action not found", ToString(state)));
            }
    }
    // Both are told last, after the entry steps, and also for states that have none.
    if (specialPower) specialPower->OnPetStateChanged(*this);
    if (companion) companion->OnStateChangeHandle(state);
}

}  // namespace game
