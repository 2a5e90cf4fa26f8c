/*
 * Passes play calls from scene objects on to the scene's SoundsController, and plays random clips
 * of a group on a timer. The two players with named clips share a base that looks the controller
 * up once and keeps it; without one, their calls do nothing. The spatial player also enters its
 * own source among the effect sources on start and takes it out again when destroyed.
 */
#include "game/shell/soundsplayers.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/core/world.h"

namespace game {

// The flag is set before the search, so a failed search is not repeated: whoever asks before a
// controller can be found gets null from then on.
SoundsController* SoundsPlayerBase::GetSoundsController() {
    if (!initialized) {
        initialized = true;
        soundsController = SoundsController::Instance();
        if (!soundsController) soundsController = engine::World::FindFirst<SoundsController>(true);
    }
    return soundsController.Get();
}

void SoundsPlayer::PlayOnce(std::string clipName) {
    if (SoundsController* sounds = GetSoundsController()) sounds->PlayOnce(clipName);
}

void SoundsPlayer::PlayOneShot(std::string clipName) {
    if (SoundsController* sounds = GetSoundsController()) sounds->PlayOneShot(clipName);
}

void SoundsPlayer::Operations(engine::OperationList& o) {
    SoundsPlayerBase::Operations(o);
    o("PlayOnce", &SoundsPlayer::PlayOnce);
    o("PlayOneShot", &SoundsPlayer::PlayOneShot);
}

void SoundsPlayerSpatial::PlayOnce(std::string clipName) {
    if (SoundsController* sounds = GetSoundsController()) sounds->PlayOnce(clipName, false, audioSource.Get());
}

void SoundsPlayerSpatial::PlayOneShot(std::string clipName) {
    if (SoundsController* sounds = GetSoundsController()) sounds->PlayOneShot(clipName, audioSource.Get(), 1);
}

void SoundsPlayerSpatial::SetAudioSource(engine::AudioSource& source) {
    audioSource = &source;
}

void SoundsPlayerSpatial::Started() {
    // Kept apart from audioSource, so that Destroyed removes the source that was added here even
    // if SetAudioSource has named another since.
    registeredSource = audioSource;
    if (SoundsController* sounds = GetSoundsController()) sounds->AddEffectAudioSource(*registeredSource);
}

void SoundsPlayerSpatial::Destroyed() {
    SoundsController* sounds = GetSoundsController();
    if (sounds && registeredSource) sounds->RemoveEffectAudioSource(*registeredSource);
}

void SoundsPlayerSpatial::Fields(engine::FieldList& f) {
    SoundsPlayerBase::Fields(f);
    f("audioSource", audioSource);
}

void SoundsPlayerSpatial::Operations(engine::OperationList& o) {
    SoundsPlayerBase::Operations(o);
    o("PlayOnce", &SoundsPlayerSpatial::PlayOnce);
    o("PlayOneShot", &SoundsPlayerSpatial::PlayOneShot);
}

float RandomSoundsPlayer::NextInterval() const {
    return engine::Random::Range(frequencyRange.x, frequencyRange.y);
}

void RandomSoundsPlayer::Started() {
    currWaitTime = NextInterval();
}

void RandomSoundsPlayer::Update() {
    passedTime += engine::Time::Delta();
    if (passedTime < currWaitTime) return;
    SoundsController::The().PlayRandom(soundName, false, source.Get(), 1, false);
    // Starts from zero instead of keeping the excess, so a late frame lengthens the pause. With a
    // wait of 12 s and a frame that ends at 12.3 s, the next wait still counts in full from there.
    passedTime = 0;
    currWaitTime = NextInterval();
}

void RandomSoundsPlayer::Fields(engine::FieldList& f) {
    f("source", source);
    f("soundName", soundName);
    f("frequencyRange", frequencyRange);
}

}  // namespace game
