#pragma once
// A reward that flies across the screen, with a trail while it is fast. Can say how much it is.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
class Sprite;
class TrailRenderer;
}  // namespace engine

namespace game {

class GiftVisualUI : public engine::Component {
public:
    void Initialize(engine::Ref<engine::Sprite> sprite, float scale);
    void ShowRewardAmount(float amount, char prefix);

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Image> image;
    engine::Ref<engine::GameObject> visualTransform;
    engine::Ref<engine::TrailRenderer> trailRenderer;
    float minTrailVelocity = 2;  // units per second
    engine::Ref<engine::ParticleSystem> trailParticles;
    engine::Ref<engine::Label> rewardAmount;
    engine::Vec3 previousPos{0};
};

}  // namespace game
