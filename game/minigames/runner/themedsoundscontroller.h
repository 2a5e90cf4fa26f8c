#pragma once
// Birds, waves, streets or wind: the sounds of the place that the dog rides through. They fade into each other.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class AudioSource;
class ReverbZone;
}  // namespace engine

namespace game::runner {

class ThemedSoundsController : public engine::Component {
public:
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    struct ThemedSound {
        std::string folder;  // of its themes
        std::vector<engine::Ref<engine::AudioSource>> sources;
        bool enableReverb = false;
        void Fields(engine::FieldList& f);
    };

    static void Fade(const ThemedSound& sound, float volume, float seconds);

    std::vector<ThemedSound> sounds;
    engine::Ref<engine::ReverbZone> reverbZone;
    float transitionDuration = 2;  // seconds
    const ThemedSound* current = nullptr;
};

}  // namespace game::runner
