#pragma once
// Plays dance music when it is tapped. The companions dance to it, and a second boombox dances along and can be tapped
// as well. The scene's own music gives way near it.

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class AudioSource;
}

namespace game {

class AnimationsController;

class Boombox : public engine::Component, public engine::PointerClickHandler {
public:
    void PlayMusic();
    void StopMusic();
    void PlayBoomBoxAnim(int song);
    void StopBoomBoxAnim();

    void OnPointerClick(engine::PointerEvent& event) override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void SetDancing(bool on);
    void UpdateMainAudioSourceState();

    engine::Ref<Boombox> secondaryBoombox;  // may be missing; the two share their audio source
    engine::Ref<AnimationsController> animController;
    engine::Ref<engine::GameObject> hintHand;  // until the player first taps a boombox
    engine::Ref<engine::AudioSource> boomBoxAudioSource, soundtrackAudioSource;
    float audioRollOffDist = 5;  // units at the edge of its range in which the scene's music comes back
    bool isPlayingMusic = false;
};

}  // namespace game
