#pragma once
// The sounds that animations ask for by their events, shared by both animation controllers.
//
// An event "SN-bounce" plays a clip of the group "SN-bounce" on the first audio source. One whose name ends with a
// decor theme ("SN-bounce-special1") is heard only while the skeleton wears a skin of that theme ("presetSpecial1").

#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine {
class AudioSource;
class Component;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class AnimationSounds {
public:
    using Sources = std::vector<engine::Ref<engine::AudioSource>>;

    static void HandleSoundEvent(const engine::Component& controller, engine::SkeletonAnimation& skeleton,
                                 const Sources& sources, const std::string& event);
    // The clip of that name; without one the source falls silent.
    static void Play(const engine::Component& controller, const std::string& clip, bool loop,
                     engine::AudioSource& source, float startTime = 0);
    // The decor theme at the end of a sound event's name, as skins write it; "General" without one.
    static std::string GetEventSkinId(const std::string& event);
    // What the names of a pet's sounds begin with: "SN-dog".
    static std::string VoiceOf(const engine::SkeletonAnimation& pet);
};

}  // namespace game
