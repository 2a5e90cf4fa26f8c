#pragma once
// Plays one clip, and any number of one-shots over it, all with the source's volume, pitch and mute.
//
// A muted source goes on in silence and is where it would have been when it is unmuted. Switching the source or its
// object off stops it. Sounds run in real time, whatever the game's time scale.

#include <vector>

#include "engine/audio/audioclip.h"
#include "engine/core/component.h"
#include "engine/tween/curve.h"

namespace engine {

class AudioSource : public Component {
public:
    Ref<AudioClip> clip;  // a new one is heard from the next Play
    bool loop = false;
    bool mute = false;
    float volume = 1;  // 0..1
    float pitch = 1;   // 2 is an octave higher and twice as fast
    bool playOnEnable = false;
    // 1: comes from the object's place, quieter with the distance from the listener; 0: is the same everywhere.
    float spatial = 0;
    float maxDistance = 20;
    Curve rollOff;  // volume over distance / maxDistance; without keys it falls evenly to 0

    void Play();  // from Time(), or from the beginning if it is playing
    void Stop();  // one-shots too; Time() is 0 again
    void Pause();
    void Resume();                // only what Pause stopped
    bool IsPlaying() const;       // the clip, muted or not; not while paused. One-shots don't count
    float Time() const;           // seconds into the clip
    void SetTime(float seconds);  // while it plays, or for the next Play
    // The same clip is heard once in a frame, however many ask for it: together they would only be a bang.
    void PlayOneShot(Ref<AudioClip> sound, float volumeScale = 1);

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);

private:
    friend struct Mixer;
    float startTime = 0;
    std::uint32_t voice = 0;  // of the clip; 0: none
};

}  // namespace engine
