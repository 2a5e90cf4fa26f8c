#include "game/activities/toys/howlmeter.h"

#include <algorithm>

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {

constexpr const char* IDLE_ANIMATION = "idle";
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
        default:
            return "adult00birthdayHappy3";
    }
}

}  // namespace

void HowlMeterController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> howler = &pet;
    const int bar = engine::Random::Range(1, BAR_ANIMATIONS_COUNT + 1);
    const int howl = std::min(bar, kHowls);
    Begin(pet);
    pet.Animations()
        .SetAnimation(pet.Names().toys.dogs.howlMeter.howl + std::to_string(howl), 0)
        .SetOnComplete(this, [howler] { howler->SetToIdle(false); });
    animationsController->SetAnimation("bar" + std::to_string(bar), 0).SetOnComplete(this, [this, howler, howl] {
        FinishAction(howler, howl);
    });
}

// The meter is free for the next dog while this one still reacts.
void HowlMeterController::FinishAction(engine::Ref<PetBehaviour> pet, int score) {
    Rest();
    if (!pet || !IsUsedBy(*pet)) return;
    Forget(*pet);
    DropCoins(false);
    pet->Animations().SetAnimation(Reaction(*pet, score), 0).SetOnComplete(this, [this, pet] {
        if (pet->GetCurrentActionController() == this) pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    });
}

void HowlMeterController::Rest() {
    animationsController->SetAnimation(IDLE_ANIMATION, 0).SetLoop(true);
    Unlock();
}

void HowlMeterController::ResetObject() {
    animationsController->SetAnimation(IDLE_ANIMATION, 0, true).SetLoop(true);
    Unlock();
}

}  // namespace game
