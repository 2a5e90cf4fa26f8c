#pragma once
// The output of all sounds. Without a sound card, in simulated time and in tests nothing is heard, but everything keeps
// its time: the sounds advance with the frames.

#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine {

class AudioClip;
class AudioSource;

class Audio {
public:
    // Before the first sound. Real: through the sound card if there is one. Otherwise stepped by the frame.
    static void Open(bool real);

    static void SetVolume(float value);  // of everything, 0..1
    static void SetPaused(bool value);   // everything: the app is in the background

    // Called by the main loop once a frame, after the late updates.
    static void Step(float seconds);

    struct Playing {
        Ref<AudioSource> source;
        Ref<AudioClip> clip;
        float time;      // seconds into the clip
        float loudness;  // as it reaches the listener; 0 when muted
        bool oneShot;
    };
    static std::vector<Playing> AllPlaying();
};

}  // namespace engine
