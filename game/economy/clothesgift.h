#pragma once
// The picture of a piece of clothing that was won, on its way to the wardrobe's button.

#include "engine/core/component.h"

namespace engine {
class ParticleSystem;
class Sprite;
class SpriteRenderer;
class TrailRenderer;
}  // namespace engine

namespace game {

class ClothesGift : public engine::Component {
public:
    void Initialize(engine::Ref<engine::Sprite> sprite, float scale);
    void EnableEffects();

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::SpriteRenderer> sp;
    engine::Ref<engine::GameObject> visualTransform;
    engine::Ref<engine::TrailRenderer> trailRenderer;
    engine::Ref<engine::ParticleSystem> particles;
};

}  // namespace game
