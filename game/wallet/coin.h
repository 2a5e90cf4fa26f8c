#pragma once
// One coin on the floor: thrown out, it lands, bobs, and waits to be tapped or to be collected by itself.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class Rigidbody;
class SpriteRenderer;
class TrailRenderer;
}  // namespace engine

namespace game {

class CustomShadow;

class Coin : public engine::Component, public engine::PointerDownHandler {
public:
    void CollectCoin(bool isAutoCollected);
    void IncreaseAutoCollectTimer(float seconds) { autoCollectTimer += seconds; }
    void SetRewardAmount(int reward) { rewardAmount = reward; }
    int GetRewardAmount() const { return rewardAmount; }
    int due = 0;  // with the coin controller, until it is paid
    void OverrideForceRanges(engine::Vec2 x, engine::Vec2 y, engine::Vec2 z, bool excludeZ, engine::Vec2 excludedZ);

    void OnPointerDown(engine::PointerEvent& event) override;
    void CollisionEnter(const engine::Collision& collision) override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void AddForce();
    void Land();
    void Float();

    float autoCollectTimer = 8;  // seconds
    engine::Vec2 forceRangeX{-1, 1}, forceRangeY{3, 4}, forceRangeZ{-1, 1};
    float floatAmplitude = 0.15f, floatDuration = 0.6f;
    bool collectOnClick = true;
    engine::Ref<engine::Rigidbody> rb;
    engine::Ref<engine::SpriteRenderer> visualSp;
    engine::Ref<CustomShadow> customShadow;
    engine::Ref<engine::TrailRenderer> trailRenderer;
    bool isCollected = false;
    float currentY = 0;  // of the bob, local
    int rewardAmount = 1;
    bool shouldExcludeZRange = false;
    engine::Vec2 excludeRangeZ{0};
};

}  // namespace game
