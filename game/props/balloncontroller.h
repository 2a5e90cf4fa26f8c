#pragma once
// The pop of a balloon, heard from where it hangs.

#include "engine/core/component.h"

namespace engine {
class AudioSource;
}

namespace game {

class BallonController : public engine::Component {
public:
    void PlayBallonExplosionSound();

    void Started() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float AUDIO_SOURCE_MAX_DISTANCE = 27.64f;

    bool overrideMaxDistance = false;
    float maxDistance = 0;
    engine::Ref<engine::AudioSource> audioSource;  // outlives the balloon's own object for the length of the pop
};

}  // namespace game
