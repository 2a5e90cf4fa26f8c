/*
 * Plays a jack-in-the-box scene with a crank on one track and the figure on another. Play lets the
 * bunny wait for a random time while crank and sound loop, then starts the figure's clip together
 * with the bunny's surprise. Since the loops don't end by themselves, both Play and ResetObject
 * stop them.
 */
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
    visit.Start(*this, Play(&pet));
}

engine::Routine JackInTheBoxController::Play(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.bunnies.jackInTheBox;
    // One draw decides both clips: if true, the instant surprise goes with "jackInTheBoxFirst",
    // otherwise the delayed one with "jackInTheBoxSecond". Drawing twice could pair them wrongly.
    const bool atOnce = engine::Random::Chance(0.5f);
    const std::string surprised = (atOnce ? names.jackInTheBoxInstant : names.jackInTheBoxDelayed) + "1";
    // With the default bounds the crank turns for 2 to 5 seconds.
    const float wait = engine::Random::Range(jumpOutDelayBounds.x, jumpOutDelayBounds.y);
    Begin(*pet);
    StayClosed();
    co_await Played(pet, names.jackInTheBoxWaitStart);
    SoundsController::The().PlayOnce(CRANK_SOUND_NAME, true, jackInTheBoxAudioSource.Get());
    animationsController->SetAnimation("crank", kCrankTrack).SetLoop(true);
    pet->Animations().SetAnimation(names.jackInTheBoxWait, 0).SetLoop(true);
    co_await engine::Seconds(wait);
    StopCrankSound();
    animationsController->SetAnimation(atOnce ? "jackInTheBoxFirst" : "jackInTheBoxSecond", kFigureTrack);
    co_await Played(pet, surprised);
    // The sound stopped before the figure came out, but the crank's loop goes on until the
    // surprise is over.
    animationsController->SetEmptyAnimation(kCrankTrack);
    // Not awaited: Finish runs while the lid is still closing, and the callback brings back the
    // closed loop.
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
    // A reset can come at any step of Play, so sound, crank and figure are all put back, whichever
    // of them had started.
    StopCrankSound();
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
