#pragma once
// Small components of the intro scene.

#include "engine/core/component.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace game {

class Loader;

// Sends the player back to the room seen last.
class SceneSelector : public engine::Component {
public:
    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<Loader> loader;
};

// Makes the intro's figure fit a screen that is higher than wide.
class OrientationFix : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> figure;
};

// Plays a clip when the scene starts, for scenes without an animation that does.
class IntroSoundController : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::AudioSource> audioPlayer;
    engine::Ref<engine::AudioClip> intro;
};

}  // namespace game
