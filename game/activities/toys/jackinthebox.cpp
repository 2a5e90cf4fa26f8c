#include "game/activities/toys/jackinthebox.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/shell/soundscontroller.h"

namespace game {

namespace {

constexpr int kCrankTrack = 0, kFigureTrack = 1;
constexpr const char* CRANK_SOUND_NAME = "SN-bunny-jack-crank-loop";

}  // namespace

void JackInTheBoxController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> bunny = &pet;
    Begin(pet);
    StayClosed();
    pet.Animations()
        .SetAnimation(pet.Names().toys.bunnies.jackInTheBox.jackInTheBoxWaitStart, 0)
        .SetOnComplete(this, [this, bunny] { TurnCrank(bunny); });
}

void JackInTheBoxController::TurnCrank(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    SoundsController::The().PlayOnce(CRANK_SOUND_NAME, true, jackInTheBoxAudioSource.Get());
    jumpOutDelay = engine::tween::Call(this, engine::Random::Range(jumpOutDelayBounds.x, jumpOutDelayBounds.y),
                                       [this, pet] { Surprise(pet); });
    animationsController->SetAnimation("crank", kCrankTrack).SetLoop(true);
    pet->Animations().SetAnimation(pet->Names().toys.bunnies.jackInTheBox.jackInTheBoxWait, 0).SetLoop(true);
}

void JackInTheBoxController::Surprise(engine::Ref<PetBehaviour> pet) {
    if (!pet || !IsUsedBy(*pet)) return;
    const auto& names = pet->Names().toys.bunnies.jackInTheBox;
    const bool atOnce = engine::Random::Value() > 0.5f;
    StopCrankSound();
    animationsController->SetAnimation(atOnce ? "jackInTheBoxFirst" : "jackInTheBoxSecond", kFigureTrack);
    pet->Animations()
        .SetAnimation((atOnce ? names.jackInTheBoxInstant : names.jackInTheBoxDelayed) + "1", 0)
        .SetOnComplete(this, [this, pet] { Close(pet); });
}

void JackInTheBoxController::Close(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    animationsController->SetEmptyAnimation(kCrankTrack);
    animationsController->SetAnimation("close", kFigureTrack).SetOnComplete(this, [this] { StayClosed(); });
    Finish(pet);
}

void JackInTheBoxController::StayClosed() {
    animationsController->SetAnimation("closed", kFigureTrack).SetLoop(true);
}

void JackInTheBoxController::StopCrankSound() const {
    SoundsController::The().StopPlaying(CRANK_SOUND_NAME, jackInTheBoxAudioSource.Get());
}

void JackInTheBoxController::ResetObject() {
    StopCrankSound();
    jumpOutDelay.Cancel();
    animationsController->SetEmptyAnimation(kCrankTrack);
    StayClosed();
    Unlock();
}

void JackInTheBoxController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("jumpOutDelayBounds", jumpOutDelayBounds);
    f("jackInTheBoxAudioSource", jackInTheBoxAudioSource);
}

}  // namespace game
