/*
 * Turns the component's calls into calls to the mixer and keeps little more than the number of the
 * clip's voice. The mixer drops voices that have ended, so a number it no longer finds means that
 * the clip isn't playing. Only then does startTime count: it is the place for the next Play, which
 * uses it up.
 */
#include "engine/audio/audiosource.h"

#include "engine/audio/mixer.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"

namespace engine {

void AudioSource::Play() {
    if (!clip || !IsActiveAndEnabled()) return;
    TheMixer().Stop(voice);
    // Without a free source this is 0, which Find never matches, as the numbers begin at 1.
    voice = TheMixer().Play(*this, clip, startTime, loop, false, 1);
    startTime = 0;
}

void AudioSource::Stop() {
    // One-shots leave no number here, so they are found by their owner.
    TheMixer().StopAllOf(*this);
    voice = 0;
    startTime = 0;
}

void AudioSource::Pause() {
    TheMixer().Pause(*this, true);
}
void AudioSource::Resume() {
    TheMixer().Pause(*this, false);
}

bool AudioSource::IsPlaying() const {
    const Voice* playing = TheMixer().Find(voice);
    return playing && Mixer::IsHeard(*playing);
}

float AudioSource::Time() const {
    const Voice* playing = TheMixer().Find(voice);
    return playing ? Mixer::TimeOf(*playing) : startTime;
}

void AudioSource::SetTime(float seconds) {
    // SetTime(3) on a silent source makes Time() 3 and lets the next Play begin there; a playing
    // or paused voice is moved itself.
    if (Voice* playing = TheMixer().Find(voice))
        TheMixer().Seek(*playing, seconds);
    else
        startTime = seconds;
}

void AudioSource::PlayOneShot(Ref<AudioClip> sound, float volumeScale) {
    if (!sound || !IsActiveAndEnabled() || TheMixer().BeganNow(sound)) return;
    TheMixer().Play(*this, sound, 0, false, true, volumeScale);
}

void AudioSource::Enabled() {
    if (playOnEnable) Play();
}

void AudioSource::Disabled() {
    Stop();
}

void AudioSource::Fields(FieldList& f) {
    Component::Fields(f);
    f("clip", clip);
    f("loop", loop);
    f("mute", mute);
    f("volume", volume);
    f("pitch", pitch);
    f("playOnEnable", playOnEnable);
    f("spatial", spatial);
    f("maxDistance", maxDistance);
    f("rollOff", rollOff);
}

void AudioSource::Operations(OperationList& o) {
    Component::Operations(o);
    o("Play", &AudioSource::Play);
    o("Stop", &AudioSource::Stop);
    o("Pause", &AudioSource::Pause);
    o("Resume", &AudioSource::Resume);
}

}  // namespace engine
