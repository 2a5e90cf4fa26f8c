/*
 * Gives the balloon a sound object of its own and plays the pop through it. Started creates the
 * source and enters it with SoundsController, PlayBallonExplosionSound uses it, and Destroyed
 * takes it out again.
 */
#include "game/props/balloncontroller.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game {

void BallonController::Started() {
    engine::GameObject& sound = engine::GameObject::Create("Ballon Audio Source");
    // Set once at the start; the sound object does not follow the balloon from here on.
    sound.SetPosition(object().Position());
    audioSource = &sound.Add<engine::AudioSource>();
    audioSource->spatial = 1;
    // The field counts only when the override is switched on, else the limit is 27.64.
    audioSource->maxDistance = overrideMaxDistance ? maxDistance : AUDIO_SOURCE_MAX_DISTANCE;
    audioSource->rollOff = {{0.2794667f, 0.9959564f, -4.767429f, -4.767429f}, {0.5002594f, 0.004058838f, 0, 0}};
    SoundsController::The().AddEffectAudioSource(*audioSource);
}

void BallonController::Destroyed() {
    // Empty when the balloon goes before Started has run.
    if (!audioSource) return;
    // Taken off the controller's list first, so that no destroyed source stays on it.
    SoundsController::The().RemoveEffectAudioSource(*audioSource);
    audioSource->object().Destroy();
}

void BallonController::PlayBallonExplosionSound() {
    // Muting also drops the vibration, which comes after this return.
    if (SoundsController::GetSoundsMuted()) return;
    // Drawn anew for each pop, so that several balloons do not sound alike.
    const float volume = engine::Random::Range(0.65f, 1.f), pitch = engine::Random::Range(0.6f, 1.7f);
    HapticFeedbackController::The().VibrateOnce(HapticDuration::Light);
    const std::string pop = "SN-balloon-pop-0" + std::to_string(engine::Random::Range(1, 4));
    SoundsController::The().PlayOneShot(pop, audioSource.Get(), volume, pitch);
}

void BallonController::Fields(engine::FieldList& f) {
    f("overrideMaxDistance", overrideMaxDistance);
    f("maxDistance", maxDistance);
}

void BallonController::Operations(engine::OperationList& o) {
    o("PlayBallonExplosionSound", &BallonController::PlayBallonExplosionSound);
}

}  // namespace game
