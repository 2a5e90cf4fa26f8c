/*
 * Drives an attempt at invisibility and the state that follows. The attempt only plays animations
 * and listens to their events; it is the events invisibilityOn and invisibilityOff that switch the
 * state. While it lasts, Update counts the time down and keeps the second skeleton's age and skin
 * in line with the pet's. A later change of the pet's state, or a reset, brings the pet back into
 * view.
 */
#include "game/pets/powers/invisibilitycontroller.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petbehaviour.h"
#include "game/shell/scenesmanagement.h"

namespace game {

namespace {
constexpr int kBody = 0, kMood = 2, kPattern = 8, kInvisibility = 9;
constexpr const char* kGlitterIdle = "adult00idleSpecialGlitterBunny";
}  // namespace

void InvisibilityController::Created() {
    animControlDuplicate->SetAlpha(duplicateAlpha);
    animControlDuplicate->object().SetActive(false);
}

// A baby gets neither pattern nor countdown. The pattern is started once, on the first frame past
// that stage, and then loops on its own track. The time left may fall below zero;
// OnPetStateChanged reads it.
void InvisibilityController::Update() {
    if (petBehaviour->GetStage() == Stage::Baby) return;
    if (!std::exchange(patternEnabled, true)) animControl->SetAnimation("08pattern", kPattern).SetLoop(true);
    if (!isInvisible) return;
    invisibilityTimeLeft -= engine::Time::Delta();
    SyncInvisibleSkeletonParams();
}

// The pet sets its age and its skin on its own skeleton alone.
void InvisibilityController::SyncInvisibleSkeletonParams() {
    engine::AnimationState& glass = animControlDuplicate->GetSkeletonAnimation().State();
    // Growth is passed on only when the alpha differs from the last one sent, which starts at -1.
    if (float alpha = petBehaviour->GetAgeAnimationAlpha(); alpha != ageAlpha) {
        ShowGrowth(glass, alpha);
        ageAlpha = alpha;
    }
    if (!petBehaviour->IsAdult()) return;
    // Done once, on the first synced frame as an adult. The skin below has a flag of its own
    // because it also waits for the main map; until then it is tried again on each synced frame.
    if (!std::exchange(adultTransitionMade, true)) TakeBabyThingsOff(glass);
    if (!changedSyncedSkeletonSkinToAdult && ScenesManagement::IsActiveScene(Scenes::MainMap)) {
        animControlDuplicate->SetSkin("glitterBunnyAdult");
        changedSyncedSkeletonSkinToAdult = true;
    }
}

// --- the attempt -----------------------------------------------------------------------------------------------------

void InvisibilityController::ExecuteSequence(PetBehaviour& pet) {
    pet.SetToIdle(false);
    if (isInvisible) {
        pet.SetToIdle(true);
        return;
    }
    AnimationsController& animations = pet.Animations();
    animations.SetEmptyAnimation(kMood);
    // Listening starts before the animation is set, so that none of its events are missed.
    ListenToSkeleton();
    bool succeeds = pet.IsAdult();
    (succeeds ? particles : failedParticles)->Play();
    // An adult plays the real attempt and a child the glitter idle; neither makes the pet
    // invisible by itself. The callback stops listening before the closing animation, so events in
    // that one have no effect.
    animations.SetAnimation(succeeds ? "adult00invisibility" : kGlitterIdle, kBody)
        .SetOnComplete(this, [this, succeeds] {
            StopListening();
            PlayThenIdle(succeeds ? "adult00idleSpecialBlackBunny" : "child00refuseAction");
        });
}

// Plays the failed particles for adults too, as this idle is not an attempt. Listening lasts until
// the animation completes.
bool InvisibilityController::TryExecuteSpecialIdle(PetBehaviour& pet) {
    pet.SetToIdle(false);
    pet.Animations().SetEmptyAnimation(kMood);
    ListenToSkeleton();
    failedParticles->Play();
    PlayThenIdle(kGlitterIdle);
    return true;
}

void InvisibilityController::PlayThenIdle(const std::string& animation) {
    petBehaviour->Animations().SetAnimation(animation, kBody).SetOnComplete(this, [this] {
        StopListening();
        petBehaviour->SetToIdle(true);
    });
}

// Removes the old callback first, so that repeated calls leave only one and an event is not
// handled twice.
void InvisibilityController::ListenToSkeleton() {
    StopListening();
    petBehaviour->Animations().AddEventHandleCallback(this, [this](const std::string& event) { HandleEvent(event); });
}

void InvisibilityController::StopListening() {
    petBehaviour->Animations().RemoveEventHandleCallback(this);
}

void InvisibilityController::HandleEvent(const std::string& event) {
    if (event == "invisibilityOn") EnableInvisibility();
    if (event == "invisibilityOff") DisableInvisibility();
}

// --- being invisible -------------------------------------------------------------------------------------------------

void InvisibilityController::EnableInvisibility() {
    // Draws a duration between the two ends of the range, 6.5 to 25 seconds by default. The name
    // of the current animation is read before the fading one is set.
    isInvisible = true;
    invisibilityTimeLeft = engine::Random::Range(invisibilityDurationRange.x, invisibilityDurationRange.y);
    std::string playing = animControl->GetCurrentAnimationName();
    animControl->SetAnimationWithPlaceholder("09invisibility", kInvisibility);

    animControlDuplicate->object().SetActive(true);
    engine::SkeletonAnimation& glass = animControlDuplicate->GetSkeletonAnimation();
    // Puts the second skeleton in step with the first: the old body track and pose are cleared,
    // then the same animation starts with the same looping and at the same time. If the pet is 1.2
    // seconds into its walk, the copy starts at 1.2 as well. Step(0) applies the pose without
    // moving time on.
    glass.State().Clear(kBody);
    glass.GetSkeleton().SetToSetup();
    if (engine::EntryRef own = animControl->GetSkeletonAnimation().State().Current(kBody))
        glass.State().Set(kBody, playing, own->IsLooping())->SetTrackTime(own->AnimationTime());
    glass.Step(0);
    walkParticles->Play();
}

void InvisibilityController::DisableInvisibility() {
    isInvisible = false;
    animControl->SetEmptyAnimation(kInvisibility);
    animControlDuplicate->object().SetActive(false);
    walkParticles->Stop();
}

// The time alone ends nothing: the bunny shows itself when it next does something else.
void InvisibilityController::OnPetStateChanged(PetBehaviour& pet) {
    if (!isInvisible) return;
    // Some states show the pet at once, even with 10 seconds left: dressing up, and those whose
    // action has showsPet in its rules. Other states do so only when the time has run out. A state
    // may have no action, hence the null test.
    const ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(pet.GetCurrentState());
    bool isSeen = pet.GetCurrentState() == PetState::DressUp || (activity && activity->GetRules().showsPet);
    if (isSeen || invisibilityTimeLeft <= 0) DisableInvisibility();
}

// While the pet is visible, the callback is removed only if the glitter idle is playing or the pet
// is in this power's own state.
void InvisibilityController::ResetSpecialActionController(PetBehaviour& pet) {
    if (isInvisible) {
        DisableInvisibility();
        StopListening();
    } else if (pet.Animations().GetCurrentAnimationName() == kGlitterIdle ||
               pet.GetCurrentState() == GetSpecialActionState()) {
        StopListening();
    }
}

// Only the set-up is listed; the countdown and the flags for the second skeleton start afresh with
// each object.
void InvisibilityController::Fields(engine::FieldList& f) {
    SpecialPowerController::Fields(f);
    f("petBehaviour", petBehaviour);
    f("animControl", animControl);
    f("animControlDuplicate", animControlDuplicate);
    f("particles", particles);
    f("failedParticles", failedParticles);
    f("walkParticles", walkParticles);
    f("invisibilityDurationRange", invisibilityDurationRange);
    f("duplicateAlpha", duplicateAlpha);
}

}  // namespace game
