/*
 * Decides what an idle pet does next and shows how it feels, where it looks and how dirty it is.
 * ChooseIdleAction makes at most one choice a frame, in a fixed order of priority and driven by
 * cooldown timers. UpdateFeeling turns a long wait for a need into sadness, and UpdateDirt turns a
 * falling bathing need into layers of dirt. They meet on the animation tracks: the body plays on
 * 0, with feelings and dirt on tracks of their own above it. The flag canSetEmotion keeps the sad
 * face away while a sad idle animation plays.
 */
#include "game/pets/petmood.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/bonefollower.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/powers/flyingcontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"
#include "game/touch/objectdragcontroller.h"
#include "game/ui/particlelifetimeevents.h"

namespace game {

using engine::Random;

namespace {

// Separate tracks let a lasting emotion, a short mood and the dirt show at the same time.
// SetEmotion and ShowSleepiness share the first, so whichever sets it later wins.
constexpr int kEmotionTrack = 1, kMoodTrack = 2, kDirtyTrack = 3, kDirtTrack = 4;
constexpr float kNear = 2;  // units
// Compared with a squared length, which saves the root: the limit is about 11.4 units.
constexpr float kFarFromCameraSquared = 130;

bool IsSleepy(RoomPetBehaviour& pet) {
    // The current need may be null, and then the pet isn't sleepy.
    const PetNeed* need = pet.Needs().GetCurrentNeed();
    return need && need->GetNeedType() == PetState::Sleeping;
}

}  // namespace

void PetMood::Started() {
    // Random head starts keep the pets of a room from acting in step. With a cooldown of 10
    // seconds a timer begins somewhere from 0 to 8, so at least about 2 seconds remain.
    auto spread = [](float cooldown) { return Random::Range(0.f, 0.8f) * cooldown; };
    timeSinceLastIdleAction = spread(IDLE_ACTION_COOLDOWN);
    timeSinceLastWalking = spread(WALKING_COOLDOWN);
    timeSinceLastCloseUp = spread(CLOSE_UP_COOLDOWN);
    timeSinceLastSpecialAction = spread(SPECIAL_ACTION_COOLDOWN);
    // The first wait may be shorter than the range's lower end; PlayIdleAnimation draws the later
    // ones from the full range.
    currentIdleAnimationWaitTime = Random::Range(0.f, idleAnimationsFrequencyRange.y);
    // Added once, and left alone if the particles already have it.
    if (heartParticles && !heartParticles->Get<ParticleLifetimeEvents>())
        heartParticles->object().Add<ParticleLifetimeEvents>();
}

// --- something to do -------------------------------------------------------------------------------------------------

void PetMood::ChooseIdleAction() {
    RoomPetBehaviour& pet = *petBehaviour;
    // The cooldown timers stand still while the pet is doing something else, as AdvanceTimers
    // isn't reached. The wait for an idle animation even starts again from 0.
    if (pet.GetCurrentState() != PetState::Idling) {
        timeSinceLastIdleAnimation = 0;
        return;
    }
    // The order from here down is the priority. Each choice that is made ends the frame, so the
    // timers don't advance in it.
    if (pet.WantsToDropMiniBall()) {
        pet.SetState(PetState::DropMiniBall);
        return;
    }
    if (!IsSad() && timeSinceLastIdleAnimation >= currentIdleAnimationWaitTime) {
        PlayIdleAnimation();
        return;
    }
    // This timer runs in UpdateFeeling and not in AdvanceTimers, so it also counts time in which
    // the pet isn't idle.
    if (IsSad() && timeSinceLastSadIdleAnimation >= sadIdleAnimationCurrentWaitTime) {
        PlaySadIdleAnimation();
        return;
    }
    ActionControllerBase* closeUp = ActionControllerBase::GetSpecificAction(PetState::Closeup);
    if (timeSinceLastCloseUp >= CLOSE_UP_COOLDOWN && closeUp && closeUp->CanPetBeAssigned() &&
        !pet.Needs().GetCurrentNeed()) {
        // Both are reset, or an activity could be due as soon as the pet is back from its
        // close-up.
        timeSinceLastCloseUp = timeSinceLastIdleAction = 0;
        pet.SetWalkToAction(*closeUp);
        return;
    }
    if (StartSpecialActionSequence()) return;
    if (timeSinceLastIdleAction >= IDLE_ACTION_COOLDOWN && !pet.Needs().GetCurrentNeed()) {
        ChooseActivity();
        return;
    }
    // Walking doesn't end the frame: the timers go on, including the one it may just have reset.
    if (timeSinceLastWalking >= WALKING_COOLDOWN) StartWalkingSequence();
    AdvanceTimers();
}

void PetMood::AdvanceTimers() {
    const float delta = engine::Time::Delta();
    // The last of these belongs to the pet itself, but its time is counted here with the others.
    for (float* timer : {&timeSinceLastIdleAnimation, &timeSinceLastIdleAction, &timeSinceLastWalking,
                         &timeSinceLastCloseUp, &petBehaviour->timeSinceLastInteractionWithPets})
        *timer += delta;
    // Without a power there is nothing to wait for, so this timer keeps its starting value.
    if (petBehaviour->GetSpecialPowerController()) timeSinceLastSpecialAction += delta;
}

void PetMood::ChooseActivity() {
    RoomPetBehaviour& pet = *petBehaviour;
    // Reset before the search. If nothing is available, the next try comes after a full cooldown
    // and not in the next frame.
    timeSinceLastIdleAction = 0;
    std::vector<ActionControllerBase*> available = ActionControllerBase::GetAllAvailableActions(pet.IsAdult());
    if (available.empty()) {
        Log::Message("No actions were available, defaulting to walking!", kRed, LogArea::PetActions);
        StartWalkingSequence();
        return;
    }
    ActionControllerBase& chosen = *Random::Any(available);
    Log::Message(Log::FormatString("Action {0} was chosen for {1}!", {chosen.GetActionType(), pet.GetBreed()}), kRed);
    pet.SetWalkToAction(chosen);
}

void PetMood::StartWalkingSequence() {
    if (IsSad()) {  // it stays where the player sees it
        const engine::Vec3 way = object().Position() - engine::Camera::The().object().Position();
        // At 11 units (121) a sad pet stays, at 12 (144) it walks. When it stays, the walking
        // timer isn't reset, so the question comes up again each frame and the pet sets off once
        // the camera is far enough away.
        if (glm::dot(way, way) <= kFarFromCameraSquared) return;
    }
    petBehaviour->Movement().RandomizeWalkTarget();
    timeSinceLastWalking = 0;
}

bool PetMood::StartSpecialActionSequence() {
    RoomPetBehaviour& pet = *petBehaviour;
    SpecialPowerController* power = pet.GetSpecialPowerController();
    // A power without a sequence, another occupation or a current need rules it out, even if the
    // power wants to force its start.
    if (!power || !power->HasExecuteSequence() || pet.IsBusy() || pet.Needs().GetCurrentNeed()) return false;
    // Forcing overrides the cooldown and nothing else.
    if (timeSinceLastSpecialAction < SPECIAL_ACTION_COOLDOWN && !power->ShouldForceStartExecuteSequence()) return false;
    Log::Message(Log::FormatString("{0} is starting {1} sequence!", {object().name, power->GetSpecialActionState()}));
    // The walk ends before the new state begins, so the two don't run together.
    pet.Movement().StopWalking(false);
    pet.SetState(power->GetSpecialActionState());
    timeSinceLastSpecialAction = 0;
    Log::Message(Log::FormatString("Action {0} was chosen for {1}!", {power->GetSpecialActionState(), pet.GetBreed()}),
                 kRed);
    return true;
}

// --- idle animations -------------------------------------------------------------------------------------------------

void PetMood::LoopIdle() {
    // The resting loop on the body track. The idle animations of this file come back to it when
    // they complete.
    petBehaviour->Animations().SetAnimation(petBehaviour->Names().idle.idle1, 0).SetLoop(true);
}

void PetMood::PlayIdleAnimation() {
    RoomPetBehaviour& pet = *petBehaviour;
    timeSinceLastIdleAnimation = 0;
    // A new wait is drawn each time, so the animations don't fall into a rhythm.
    currentIdleAnimationWaitTime = Random::Range(idleAnimationsFrequencyRange.x, idleAnimationsFrequencyRange.y);
    // Grown pets sometimes do something special instead: it happens when 0 is drawn.
    if (pet.IsAdult() && Random::Range(0, 3) == 0) {
        if (pet.GetBreed() == Breed::portoDog && pet.HasMiniBall())
            pet.SetState(PetState::DropMiniBall);
        else
            PlaySpecialIdleAnimation();
        return;
    }
    // Numbers count from one and the index from zero, so number 2 asks for index 1. The range for
    // adults reaches one further.
    const int number = Random::Range(2, pet.IsAdult() ? 7 : 6);
    pet.Animations().SetAnimation(pet.Names().idle.GetByIndex(number - 1), 0).SetOnComplete(this, [this] {
        LoopIdle();
    });
}

void PetMood::PlaySpecialIdleAnimation() {
    RoomPetBehaviour& pet = *petBehaviour;
    SpecialPowerController* power = pet.GetSpecialPowerController();
    // The power may play something of its own; then nothing below is started.
    if (power && power->TryExecuteSpecialIdle(pet)) return;
    const bool flies = pet.GetBreed() == Breed::galaxyCat;
    if (pet.GetBreed() == Breed::portoDog)
        pet.Animations().SetAnimation(pet.Names().special.portal.spawnTreatPreparation, 0, true);
    // Each start needs a stop. The animation can end by completing or by being interrupted, so
    // both callbacks below stop the effects.
    if (flies) FlyingController::The().StartFlyingEffects();
    pet.Animations()
        .SetAnimation(pet.Names().idle.idleSpecial, 0)
        .SetOnComplete(this,
                       [this, flies] {
                           if (flies) FlyingController::The().StopFlyingEffects();
                           LoopIdle();
                       })
        .SetOnInterrupt(this, [&pet, flies] {
            if (flies) FlyingController::The().StopFlyingEffects();
            SpecialPowerController* power = pet.GetSpecialPowerController();
            // If the pet has meanwhile entered the state of its own power, the controller is in
            // use and must not be reset. In other states, or without a power, what the special
            // idle left behind is cleared.
            if (!power || power->GetSpecialActionState() != pet.GetCurrentState()) pet.ResetSpecialActionController();
        });
}

void PetMood::PlaySadIdleAnimation() {
    RoomPetBehaviour& pet = *petBehaviour;
    // Reset even when a sleepy child plays nothing below, so it too waits for the next turn.
    timeSinceLastSadIdleAnimation = 0;
    sadIdleAnimationCurrentWaitTime = Random::Range(sadIdleAnimationFrequencyRange.x, sadIdleAnimationFrequencyRange.y);
    pet.ResetSpecialActionController();
    const SadEmotionAnimations& names = pet.Names().sadEmotions;
    // A tired pet doesn't play the unhappy animation. Adults show a sleepy one, the others keep
    // what is playing.
    if (IsSleepy(pet)) {
        if (pet.IsAdult())
            pet.Animations().SetAnimation(names.sleepyCondition, 0).SetOnComplete(this, [this] { LoopIdle(); });
        return;
    }
    // Blocks SetEmotion(false), which UpdateFeeling calls again and again, from laying the sad
    // face over this animation. Both ways out call SetEmotion(true); without that the face would
    // stay blocked.
    canSetEmotion = false;
    pet.Animations().SetEmptyAnimation(kEmotionTrack);
    pet.Animations()
        .SetAnimation(names.unhappyCondition, 0)
        .SetOnInterrupt(this, [this] { SetEmotion(true); })
        .SetOnComplete(this, [this] {
            LoopIdle();
            SetEmotion(true);
        });
}

// --- feelings --------------------------------------------------------------------------------------------------------

void PetMood::UpdateFeeling() {
    const RoomPetBehaviour& pet = *petBehaviour;
    // Both timers run whatever the pet is doing, as they come before the early return.
    timeSinceLastSadIdleAnimation += engine::Time::Delta();
    timeSinceLastSleepyAnimation += engine::Time::Delta();
    // Being carried doesn't count as an occupation, so a pet can turn sad in the player's hand.
    const bool isOccupied = pet.IsBusy() && pet.GetCurrentState() != PetState::Dragged;
    if (timeSinceLastNeed < TIME_FOR_UNHAPPY_STATE ||
        (isOccupied && petBehaviour->NeedShouldBeActivated(PetState::Sleeping))) {
        feeling = Feeling::Happy;
        if (auto* companion = petBehaviour->GetAttachedCompanion()) companion->OnEmotionChange(CompanionEmotion::Happy);
        return;
    }
    // Before the tutorial is finished, or while the pet is occupied, the feeling stays as it was.
    if (pet.IsTutorialFinished() && !isOccupied) {
        feeling = Feeling::Sad;
        SetEmotion(false);
    }
    // Comes last, so that sleepy eyes replace a sad face that was set on the same track just
    // before.
    ShowSleepiness();
}

void PetMood::GrowImpatient() {
    // The wait that UpdateFeeling compares with TIME_FOR_UNHAPPY_STATE. It has its own method, so
    // that waiting for a need can be counted apart from showing the feeling.
    timeSinceLastNeed += engine::Time::Delta();
}

void PetMood::CheerUp() {
    // The feeling changes first, because SetEmotion asks IsSad to decide between clearing the face
    // and setting it.
    feeling = Feeling::Happy;
    SetEmotion(true);
}

void PetMood::ShowSleepiness() {
    RoomPetBehaviour& pet = *petBehaviour;
    if (pet.GetCurrentState() != PetState::Idling || timeSinceLastSleepyAnimation < SLEEPY_ANIMATION_FREQUENCY) return;
    if (!IsSleepy(pet)) return;
    AnimationsController& animations = pet.Animations();
    const SadEmotionAnimations& names = pet.Names().sadEmotions;
    const std::string playing = animations.GetCurrentAnimationName();
    const std::string idle = (pet.IsAdult() ? "adult" : "child") + std::string("00idle");
    // Sleepy eyes go over a resting body such as "child00idle1", or over the sleepy animation
    // itself. During other animations this returns before the timer is reset, so it tries again
    // next frame.
    if (!playing.starts_with(idle) && playing != names.sleepyCondition) return;
    timeSinceLastSleepyAnimation = 0;
    // Adults yawn once and then keep their sleepy eyes; the others get the eyes at once.
    if (pet.IsAdult())
        animations.SetAnimation(names.sleepyYawning, kEmotionTrack).SetOnComplete(this, [&animations, &names] {
            animations.SetAnimation(names.sleepyEyes, kEmotionTrack).SetLoop(true);
        });
    else
        animations.SetAnimation("adult01sleepyEyes", kEmotionTrack).SetLoop(true);
    if (auto* companion = pet.GetAttachedCompanion()) companion->OnEmotionChange(CompanionEmotion::Sleepy);
}

void PetMood::SetEmotion(bool enableSettingEmotion) {
    RoomPetBehaviour& pet = *petBehaviour;
    // True lifts the block that PlaySadIdleAnimation has set; false respects it.
    if (enableSettingEmotion) canSetEmotion = true;
    if (!IsSad()) {
        // Clears the track when something is on it, so repeated calls for a happy pet don't start
        // the same fade again.
        if (!pet.Animations().GetCurrentAnimationName(kEmotionTrack).empty())
            pet.Animations().SetEmptyAnimation(kEmotionTrack);
        return;
    }
    if (!canSetEmotion || !pet.NeedShouldBeActivated(PetState::Sleeping)) return;
    pet.Animations().SetAnimation(pet.Names().sadEmotions.unhappyEmotion, kEmotionTrack);
    if (auto* companion = pet.GetAttachedCompanion()) companion->OnEmotionChange(CompanionEmotion::Sad);
}

void PetMood::PlayEmotion(const std::string& animation) {
    AnimationsController& animations = petBehaviour->Animations();
    // A short mood has its own track, which is freed at the end. What SetEmotion holds on the
    // emotion track stays in place.
    animations.SetAnimationWithPlaceholder(animation, kMoodTrack).SetOnComplete(this, [&animations] {
        animations.ResetTrack(kMoodTrack);
    });
}

void PetMood::SetRandomHappyEmotion() {
    PlayEmotion(petBehaviour->Names().happyEmotions.GetRandom());
}
void PetMood::SetRandomSadEmotion() {
    PlayEmotion(petBehaviour->Names().sadEmotions.GetRandom());
}

engine::ParticleSystem* PetMood::GetHeartParticles() const {
    return heartParticles.Get();
}

void PetMood::SetEyesTarget() {
    if (!eyeConstraint) return;
    const RoomPetBehaviour& pet = *petBehaviour;
    const bool isIdling = pet.GetCurrentState() == PetState::Idling;
    ObjectDragController* held = ObjectDragController::ClickedObject();
    // The camera is the default; the cases below replace it, with a held object before the way
    // ahead.
    engine::Ref<engine::GameObject> target = cameraEyesTarget;
    // An idle pet follows what the player holds nearer than 2 units: at 1.5 it looks, at exactly 2
    // it doesn't.
    if (held && isIdling && engine::Distance(held->object().Position(), object().Position()) < kNear)
        target = &held->object();
    else if ((pet.Movement().IsPetWalkingOrFlying() && pet.GetCurrentState() != PetState::Closeup) ||
             pet.IsStateAfterWalking({PetState::InteractingWithPets}))
        target = eyesTargetInFront;
    eyeConstraint->target = target;
}

// --- dirt ------------------------------------------------------------------------------------------------------------

// Each layer comes once, until all are washed off.
void PetMood::UpdateDirt() {
    RoomPetBehaviour& pet = *petBehaviour;
    const PetNeed* need = pet.Needs().GetOpenNeed();
    // Comes before the test for sleep, so dirt can vanish while the pet sleeps, but no new layer
    // appears.
    if (!need || need->GetNeedType() != PetState::Bathing) return RemoveDirt();  // it was bathed, if only half
    if (pet.GetCurrentState() == PetState::Sleeping) return;
    const float cleanness = need->GetValue();
    if (cleanness >= 0.8f) return RemoveDirt();
    // A value of 0.6 shows layer 1, 0.3 layer 2 and 0.01 layer 3. A fast drop may skip a layer:
    // from 0.9 to 0.3 goes straight to the second.
    const int seen = cleanness >= 0.4f ? 1 : cleanness >= 0.05f ? 2 : 3;
    // Layers go up but not down. If washing lifts the value from 0.3 to 0.6, layer 2 stays until
    // 0.8 is reached.
    if (seen <= dirt) return;
    dirt = seen;
    const DirtAnimations& names = pet.Names().dirt;
    // The worst layer adds a looping animation on a second track, beside the layer itself.
    if (dirt == 3) pet.Animations().SetAnimation(names.dirty, kDirtyTrack).SetLoop(true);
    pet.Animations().SetAnimation(dirt == 1 ? names.dirt1 : dirt == 2 ? names.dirt2 : names.dirt3, kDirtTrack);
}

void PetMood::RemoveDirt() {
    // Called every frame for a clean pet. The exchange makes the tracks be emptied just once, when
    // there was dirt to remove.
    if (std::exchange(dirt, 0) != 0) HandleDirtEvent("disableDirt");
}

void PetMood::HandleDirtEvent(const std::string& event) {
    if (event == "disableDirt") {
        // Hides the dirt without touching the count. While the event has it hidden, UpdateDirt
        // therefore doesn't bring the same layer back.
        petBehaviour->Animations().SetEmptyAnimation(kDirtTrack);
        petBehaviour->Animations().SetEmptyAnimation(kDirtyTrack);
    } else if (event == "enableDirt") {
        // Forgetting the count makes UpdateDirt set the layer anew: at 0.3 it sees 2, which is
        // more than 0, and shows it again.
        dirt = 0;
        UpdateDirt();
    }
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetMood::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
    f("eyeConstraint", eyeConstraint);
    f("cameraEyesTarget", cameraEyesTarget);
    f("eyesTargetInFront", eyesTargetInFront);
    f("heartParticles", heartParticles);
    f("idleAnimationsFrequencyRange", idleAnimationsFrequencyRange);
    f("sadIdleAnimationFrequencyRange", sadIdleAnimationFrequencyRange);
}

void PetMood::Operations(engine::OperationList& o) {
    // The published name leads to PlayEmotion, the short mood, and not to the method called
    // SetEmotion.
    o("SetEmotion", &PetMood::PlayEmotion);
    o("SetRandomHappyEmotion", &PetMood::SetRandomHappyEmotion);
    o("SetRandomSadEmotion", &PetMood::SetRandomSadEmotion);
}

}  // namespace game
