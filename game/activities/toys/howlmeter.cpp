/*
 * Lets a dog howl at a meter that shows a random bar, then pays coins and has the dog react. Howl
 * draws the bar, waits for the meter's clip and frees the meter. The reaction runs in a routine of
 * its own, so another dog can start while the first is still reacting.
 */
#include "game/activities/toys/howlmeter.h"

#include <algorithm>

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {

constexpr const char* SILENT_ANIMATION = "idle";
constexpr int BAR_ANIMATIONS_COUNT = 5, kHowls = 4;  // the two highest bars share a howl

std::string Reaction(const PetBehaviour& pet, int score) {
    const ReactionAnimations& names = pet.Names().reactionAnimations;
    switch (score) {
        case 1:
            return names.reactionAngry;
        case 2:
            return names.reactionOops;
        case 3:
            return names.reactionConfident;
        // Reached with score 4, the highest that Howl passes on.
        default:
            return "adult00birthdayHappy3";
    }
}

}  // namespace

void HowlMeterController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Howl(&pet));
}

engine::Routine HowlMeterController::Howl(engine::Ref<PetBehaviour> dog) {
    // The upper bound is excluded, so bar is 1 to 5. Bar 3 gives score 3, while bar 5 plays "bar5"
    // with howl and score 4.
    const int bar = engine::Random::Range(1, BAR_ANIMATIONS_COUNT + 1), score = std::min(bar, kHowls);
    const std::string rising = "bar" + std::to_string(bar);
    Begin(*dog);
    dog->Animations()
        .SetAnimation(dog->Names().toys.dogs.howlMeter.howl + std::to_string(score), 0)
        .SetOnComplete(this, [dog] { dog->SetToIdle(false); });
    co_await Played(animationsController, rising);
    Rest();
    DropCoins(false);
    Start(React(dog, score));
    Forget(*dog);  // the meter is free for the next one
}

engine::Routine HowlMeterController::React(engine::Ref<PetBehaviour> dog, int score) {
    const std::string reaction = Reaction(*dog, score);
    const bool stays = co_await Played(dog, reaction);
    // Skipped if the reaction didn't play out, as the dog is then no longer this routine's to send
    // off.
    if (stays) dog->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

// A dog that is lifted while it reacts leaves the meter to the one that howls by now.
void HowlMeterController::ResetActionControllerMidAction(PetBehaviour& pet) {
    if (IsUsedBy(pet)) Toy::ResetActionControllerMidAction(pet);
}

// Shared by the normal end of a howl and by ResetObjectMidAction.
void HowlMeterController::Rest() {
    animationsController->SetAnimation(SILENT_ANIMATION, 0).SetLoop(true);
    Unlock();
}

void HowlMeterController::ResetObject() {
    animationsController->SetAnimation(SILENT_ANIMATION, 0, true).SetLoop(true);
    Unlock();
}

}  // namespace game
