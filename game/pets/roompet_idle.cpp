// What a pet does by itself: idle animations, walks, its power, toys, moods, dirt, and looking at things.

#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/bonefollower.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/ballsmachinedata.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/powers/flyingcontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using engine::Random;

namespace {
// Picks what an idle pet does next and layers its mood and dirt over the body animation.
// ChooseIdleAction tries its options in a fixed order and stops at the first that applies; the
// idle timers advance only when it gets to its end. SetFeeling decides between happy and sad, and
// SetEmotion and ShowSleepiness put the result on the emotion track. Body animations use track 0,
// while the tracks named here carry emotion, mood and dirt, so one can be cleared without stopping
// the others. canSetEmotion is the shared switch that keeps the sad face away while a sad body
// animation plays.
constexpr int kEmotionTrack = 1, kMoodTrack = 2, kDirtyTrack = 3, kDirtTrack = 4;
constexpr float kNear = 2;  // units
// Compared with a squared length, so it stands for about 11.4 units.
constexpr float kFarFromCameraSquared = 130;

void LetFly(bool on) {
    auto* flying = FlyingController::Instance();
    if (flying) on ? flying->StartFlyingEffects() : flying->StopFlyingEffects();
}
}  // namespace

// --- something to do -------------------------------------------------------------------------------------------------

void RoomPetBehaviour::ChooseIdleAction() {
    // In another state the wait for an idle animation starts over, so a pet that returns to Idling
    // does not play one at once.
    if (currentState != PetState::Idling) {
        timeSinceLastIdleAnimation = 0;
        return;
    }
    if (WantsToDropMiniBall()) {
        SetState(PetState::DropMiniBall);
        return;
    }
    bool isSad = currentFeeling == Feeling::Sad;
    // A sad pet skips this branch and uses its own timer below, so the two kinds of idle animation
    // do not mix.
    if (!isSad && timeSinceLastIdleAnimation >= currentIdleAnimationWaitTime) {
        PlayIdleAnimation();
        return;
    }
    if (isSad && timeSinceLastSadIdleAnimation >= sadIdleAnimationCurrentWaitTime) {
        PlaySadIdleAnimation();
        return;
    }
    ActionControllerBase* closeUp = ActionControllerBase::GetSpecificAction(PetState::Closeup);
    // A close-up also restarts the activity timer, so that an ordinary activity does not follow
    // right after it. An open need rules it out.
    if (timeSinceLastCloseUp >= CLOSE_UP_COOLDOWN && closeUp && closeUp->CanPetBeAssigned() && !currentNeed) {
        timeSinceLastCloseUp = timeSinceLastIdleAction = 0;
        SetWalkToAction(*closeUp);
        return;
    }
    // A power can force its way past the cooldown but still needs a sequence to run.
    // StartSpecialActionSequence comes last because it changes the state; if it declines, the
    // choice goes on below.
    if (specialPower &&
        (timeSinceLastSpecialAction >= SPECIAL_ACTION_COOLDOWN || specialPower->ShouldForceStartExecuteSequence()) &&
        specialPower->HasExecuteSequence() && StartSpecialActionSequence()) {
        Log::Message(
            Log::FormatString("Action {0} was chosen for {1}!", {specialPower->GetSpecialActionState(), breed}), kRed);
        return;
    }
    if (timeSinceLastIdleAction >= IDLE_ACTION_COOLDOWN && !currentNeed) {
        ChooseActivity();
        return;
    }
    // Starting a walk does not return, so the timers still advance in that frame; the branches
    // above leave them as they are.
    if (timeSinceLastWalking >= WALKING_COOLDOWN) StartWalkingSequence();
    AdvanceIdleTimers();
}

// The sad and sleepy timers are missing here because SetFeeling advances them, whether or not the
// pet is idle.
void RoomPetBehaviour::AdvanceIdleTimers() {
    float delta = engine::Time::Delta();
    for (float* timer : {&timeSinceLastIdleAnimation, &timeSinceLastIdleAction, &timeSinceLastWalking,
                         &timeSinceLastCloseUp, &timeSinceLastInteractionWithPets, &timeSinceLastHappyEmotion})
        *timer += delta;
    if (specialPower) timeSinceLastSpecialAction += delta;
}

void RoomPetBehaviour::ChooseActivity() {
    // Reset before the search, so a full cooldown also passes when nothing is available and the
    // pet just walks.
    timeSinceLastIdleAction = 0;
    std::vector<ActionControllerBase*> available = ActionControllerBase::GetAllAvailableActions(IsAdult());
    if (available.empty()) {
        Log::Message("No actions were available, defaulting to walking!", kRed, LogArea::PetActions);
        StartWalkingSequence();
        return;
    }
    ActionControllerBase& chosen = *Random::Any(available);
    Log::Message(Log::FormatString("Action {0} was chosen for {1}!", {chosen.GetActionType(), breed}), kRed);
    SetWalkToAction(chosen);
}

void RoomPetBehaviour::StartWalkingSequence() {
    if (currentFeeling == Feeling::Sad) {  // a sad pet stays where the player sees it
        engine::Vec3 way = object().Position() - mainCam->object().Position();
        // A sad pet offset from the camera by (6, 0, 9) has 117 and stays; at (6, 0, 10) it has
        // 136 and may walk. The walking timer is not reset on this return, so the next idle frame
        // tries again.
        if (glm::dot(way, way) <= kFarFromCameraSquared) return;
    }
    RandomizeWalkTarget();
    timeSinceLastWalking = 0;
}

// Returns false before it has changed anything when there is no power, the pet is busy or a need
// is open. The cooldown starts again only on success.
bool RoomPetBehaviour::StartSpecialActionSequence() {
    if (!specialPower || IsBusy() || currentNeed) return false;
    Log::Message(
        Log::FormatString("{0} is starting {1} sequence!", {object().name, specialPower->GetSpecialActionState()}));
    StopWalking(false);
    SetState(specialPower->GetSpecialActionState());
    timeSinceLastSpecialAction = 0;
    return true;
}

// --- idle animations -------------------------------------------------------------------------------------------------

void RoomPetBehaviour::LoopIdle() {
    // The one-shot idle animations come back to this loop when they complete; without that the
    // track would have nothing to go on with.
    petAnimationsController->SetAnimation(animNames.idle.idle1, 0).SetLoop(true);
}

void RoomPetBehaviour::PlayIdleAnimation() {
    timeSinceLastIdleAnimation = 0;
    // A new wait is drawn from the range each time, so the pauses between animations vary.
    currentIdleAnimationWaitTime = Random::Range(idleAnimationsFrequencyRange.x, idleAnimationsFrequencyRange.y);
    // Only adults get here, and only when the draw is 0; the usual idle animation is then left
    // out.
    if (IsAdult() && Random::Range(0, 3) == 0) {
        if (breed == Breed::portoDog && HasMiniBall())
            SetState(PetState::DropMiniBall);
        else
            PlaySpecialIdleAnimation();
        return;
    }
    // The draw starts at 2, so the lowest index asked for is 1; the adult range reaches one
    // further than the child's.
    int number = Random::Range(2, IsAdult() ? 7 : 6);
    petAnimationsController->SetAnimation(animNames.idle.GetByIndex(number - 1), 0).SetOnComplete(this, [this] {
        LoopIdle();
    });
}

void RoomPetBehaviour::PlaySpecialIdleAnimation() {
    // The power may supply its own special idle; if it reports that it did, nothing below may play
    // over it.
    if (specialPower && specialPower->TryExecuteSpecialIdle(*this)) return;
    bool flies = breed == Breed::galaxyCat;
    if (breed == Breed::portoDog)
        petAnimationsController->SetAnimation(animNames.special.portal.spawnTreatPreparation, 0, true);
    // The effects start here and must be stopped on both ways out, completion and interruption, or
    // they would outlast the animation.
    if (flies) LetFly(true);
    petAnimationsController->SetAnimation(animNames.idle.idleSpecial, 0)
        .SetOnComplete(this,
                       [this, flies] {
                           if (flies) LetFly(false);
                           LoopIdle();
                       })
        .SetOnInterrupt(this, [this, flies] {
            if (flies) LetFly(false);
            // When the power's own action caused the interruption, currentState already holds that
            // action's state, and a reset would undo what has just begun.
            if (!specialPower || specialPower->GetSpecialActionState() != currentState) ResetSpecialActionController();
        });
}

void RoomPetBehaviour::PlaySadIdleAnimation() {
    timeSinceLastSadIdleAnimation = 0;
    sadIdleAnimationCurrentWaitTime = Random::Range(sadIdleAnimationFrequencyRange.x, sadIdleAnimationFrequencyRange.y);
    ResetSpecialActionController();
    if (currentNeed && currentNeed->GetNeedType() == PetState::Sleeping) {
        // A child that needs sleep plays nothing here, though its timer has been restarted and its
        // special action reset.
        if (IsAdult())
            petAnimationsController->SetAnimation(animNames.sadEmotions.sleepyCondition, 0).SetOnComplete(this, [this] {
                LoopIdle();
            });
        return;
    }
    // SetFeeling keeps calling SetEmotion(false), which would put the sad face back over this
    // animation. Both callbacks below lift the block again, so an interrupted animation does not
    // leave it set.
    canSetEmotion = false;
    petAnimationsController->SetEmptyAnimation(kEmotionTrack);
    petAnimationsController->SetAnimation(animNames.sadEmotions.unhappyCondition, 0)
        .SetOnInterrupt(this, [this] { SetEmotion(true); })
        .SetOnComplete(this, [this] {
            LoopIdle();
            SetEmotion(true);
        });
}

// --- moods -----------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetFeeling() {
    // Advanced on every call, before any return, so these two waits also run while the pet is
    // happy or busy.
    timeSinceLastSadIdleAnimation += engine::Time::Delta();
    timeSinceLastSleepyAnimation += engine::Time::Delta();
    // Being dragged does not count as occupied, so a pet can turn sad in the player's hand.
    bool isOccupied = IsBusy() && currentState != PetState::Dragged;
    // NeedShouldBeActivated is true when the need is absent or not due. An occupied pet is
    // therefore happy unless it is due for sleep.
    if (timeSinceLastNeed < TIME_FOR_UNHAPPY_STATE || (isOccupied && NeedShouldBeActivated(PetState::Sleeping))) {
        currentFeeling = Feeling::Happy;
        if (companion) companion->OnEmotionChange(CompanionEmotion::Happy);
        return;
    }
    // An occupied pet that is due for sleep gets past the return above but keeps the feeling it
    // had.
    if (IsTutorialFinished() && !isOccupied) {
        currentFeeling = Feeling::Sad;
        SetEmotion(false);
    }
    ShowSleepiness();
}

void RoomPetBehaviour::ShowSleepiness() {
    if (currentState != PetState::Idling || timeSinceLastSleepyAnimation < SLEEPY_ANIMATION_FREQUENCY) return;
    if (!currentNeed || currentNeed->GetNeedType() != PetState::Sleeping) return;
    std::string playing = petAnimationsController->GetCurrentAnimationName();
    std::string idle = (IsAdult() ? "adult" : "child") + std::string("00idle");
    // The sleepy face may only join an idle loop or the sleepy pose. Any name that begins with,
    // for example, "adult00idle" passes.
    if (!playing.starts_with(idle) && playing != animNames.sadEmotions.sleepyCondition) return;
    // Reset only after all checks have passed, so a refused attempt is repeated on the next call
    // instead of waiting a full period.
    timeSinceLastSleepyAnimation = 0;
    if (IsAdult())
        petAnimationsController->SetAnimation(animNames.sadEmotions.sleepyYawning, kEmotionTrack)
            .SetOnComplete(this, [this] {
                petAnimationsController->SetAnimation(animNames.sadEmotions.sleepyEyes, kEmotionTrack).SetLoop(true);
            });
    else
        petAnimationsController->SetAnimation("adult01sleepyEyes", kEmotionTrack).SetLoop(true);
    if (companion) companion->OnEmotionChange(CompanionEmotion::Sleepy);
}

// Passing true lifts the block set by PlaySadIdleAnimation; passing false only refreshes the face
// and respects the block.
void RoomPetBehaviour::SetEmotion(bool enableSettingEmotion) {
    if (enableSettingEmotion) canSetEmotion = true;
    if (currentFeeling != Feeling::Sad) {
        // Emptied only if something is on the track, since SetFeeling and state changes may call
        // this again and again.
        if (!petAnimationsController->GetCurrentAnimationName(kEmotionTrack).empty())
            petAnimationsController->SetEmptyAnimation(kEmotionTrack);
        return;
    }
    // When sleep is due the unhappy face stays away and leaves the track to ShowSleepiness.
    if (!canSetEmotion || !NeedShouldBeActivated(PetState::Sleeping)) return;
    petAnimationsController->SetAnimation(animNames.sadEmotions.unhappyEmotion, kEmotionTrack);
    if (companion) companion->OnEmotionChange(CompanionEmotion::Sad);
}

// Unlike the overload above, this plays once on the mood track and clears it afterwards, so the
// sad or sleepy face is not touched.
void RoomPetBehaviour::SetEmotion(const std::string& animation) {
    petAnimationsController->SetAnimation(animation, kMoodTrack).SetOnComplete(this, [this] {
        petAnimationsController->SetEmptyAnimation(kMoodTrack);
    });
}

void RoomPetBehaviour::SetRandomHappyEmotion(bool resetTimer) {
    ShowMood(animNames.happyEmotions.GetRandom());
    // Without a reset the running wait for the next happy emotion stays as it was.
    if (!resetTimer) return;
    timeSinceLastHappyEmotion = 0;
    happyEmotionCurrentWaitTime = Random::Range(happyEmotionFrequencyRange.x, happyEmotionFrequencyRange.y);
}

void RoomPetBehaviour::ShowMood(const std::string& animation) {
    petAnimationsController->SetAnimationWithPlaceholder(animation, kMoodTrack).SetOnComplete(this, [this] {
        petAnimationsController->ResetTrack(kMoodTrack);
    });
}

// --- the others ------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetEyesTarget() {
    if (!eyeConstraint) return;
    ObjectDragController* held = ObjectDragController::ClickedObject();
    engine::Ref<engine::GameObject> target = cameraEyesTarget;
    // An idle pet looks at a held object at 1.5 units but not at exactly 2. In the other cases a
    // moving pet looks ahead, and the camera is the fallback.
    if (held && currentState == PetState::Idling &&
        engine::Distance(held->object().Position(), object().Position()) < kNear)
        target = &held->object();
    else if ((IsPetWalkingOrFlying() && currentState != PetState::Closeup) ||
             IsStateAfterWalking({PetState::InteractingWithPets}))
        target = eyesTargetInFront;
    eyeConstraint->target = target;
}

void RoomPetBehaviour::MovePetsThatAreTooClose() {
    // Only a pet on its way to an action clears its path; WalkingToAction counts only while it is
    // really walking.
    if (currentState != PetState::SnappingToAction && !(isWalking && currentState == PetState::WalkingToAction)) return;
    // A copy of the list keeps the loop valid whatever the calls do to the room.
    for (auto& ref : std::vector(PetsInRoom())) {
        RoomPetBehaviour* pet = ref.Get();
        if (!pet || pet == this || pet->currentState != PetState::Idling || pet->birthdayEnabled) continue;
        if (engine::Distance(pet->object().Position(), object().Position()) < kNear) pet->RandomizeWalkTarget();
    }
}

// Returns the first match in room order, which need not be the nearest, or null if nobody is free
// within the radius.
PetBehaviour* RoomPetBehaviour::FindPetToPlayWith(float radius) {
    for (auto& pet : PetsInRoom())
        if (pet && pet != this && pet->object().IsActiveInHierarchy() && !pet->IsBusy() &&
            engine::Distance(pet->object().Position(), object().Position()) < radius)
            return pet.Get();
    return nullptr;
}

// Distance does not matter here, but the other pet must be an adult whose own cooldown has passed.
PetBehaviour* RoomPetBehaviour::FindPetToInteractWith() {
    for (auto& pet : PetsInRoom())
        if (pet && pet != this && pet->object().IsActiveInHierarchy() && pet->IsAdult() && !pet->IsBusy() &&
            pet->timeSinceLastInteractionWithPets >= INTERACTION_WITH_PETS_COOLDOWN)
            return pet.Get();
    return nullptr;
}

engine::ParticleSystem* RoomPetBehaviour::GetHeartParticles() const {
    return heartParticles.Get();
}

bool RoomPetBehaviour::HasMiniBall() const {
    return ballsMachineData && ballsMachineData->hasMiniBall;
}
bool RoomPetBehaviour::WantsToDropMiniBall() const {
    return ballsMachineData && ballsMachineData->wantsToDropMiniBall;
}

void RoomPetBehaviour::PerformDragging() {
    performingNeedAutonomously = false;
    SetEmotion(true);
}

// --- dirt ------------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::UpdateDirt() {
    // Dirt follows the bathing need only while that need is the unlocked one, and it stands still
    // during sleep.
    if (!unlockedNeed || unlockedNeed->GetNeedType() != PetState::Bathing || currentState == PetState::Sleeping) return;
    float cleanness = unlockedNeed->GetValue();
    // The value falls from clean to dirty: 0.5 shows dirt1, 0.3 shows dirt2, and 0.02 shows dirt3
    // together with the looping dirty animation.
    if (cleanness >= 0.8f) {
        RemoveDirt();
    } else if (cleanness >= 0.4f) {
        // The exchange sets the flag and returns its old value, so a level's animation starts once
        // and is not restarted by later updates.
        if (!std::exchange(dirt1Set, true)) petAnimationsController->SetAnimation(animNames.dirt.dirt1, kDirtTrack);
    } else if (cleanness >= 0.05f) {
        if (!std::exchange(dirt2Set, true)) petAnimationsController->SetAnimation(animNames.dirt.dirt2, kDirtTrack);
    } else if (!std::exchange(dirt3Set, true)) {
        petAnimationsController->SetAnimation(animNames.dirt.dirty, kDirtyTrack).SetLoop(true);
        petAnimationsController->SetAnimation(animNames.dirt.dirt3, kDirtTrack);
    }
}

void RoomPetBehaviour::RemoveDirt() {
    if (!dirt1Set && !dirt2Set && !dirt3Set) return;
    petAnimationsController->SetEmptyAnimation(kDirtTrack);
    petAnimationsController->SetEmptyAnimation(kDirtyTrack);
    // Clearing the flags lets each level show again the next time the value falls.
    dirt1Set = dirt2Set = dirt3Set = false;
}

void RoomPetBehaviour::HandleDirtActiveStateEvents(const std::string& event) {
    if (event == "disableDirt") {
        // The flags stay set, so UpdateDirt does not bring the same level back while the dirt is
        // hidden. "enableDirt" clears them and redraws from the present value.
        petAnimationsController->SetEmptyAnimation(kDirtTrack);
        petAnimationsController->SetEmptyAnimation(kDirtyTrack);
    } else if (event == "enableDirt") {
        dirt1Set = dirt2Set = dirt3Set = false;
        UpdateDirt();
    }
}

}  // namespace game
