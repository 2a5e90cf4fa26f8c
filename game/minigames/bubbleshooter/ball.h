#pragma once
// A ball of wool: waits in the cat's paw, flies, and is gone below the screen. For a while it may be a big one.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/physics/collider2d.h"
#include "engine/tween/tween.h"

namespace engine {
class Rigidbody2D;
class Sprite;
class SpriteRenderer;
class TrailRenderer;
}  // namespace engine

namespace game {
class TweenAnimator;
}

namespace game::bubbleshooter {

class Ball : public engine::Component {
public:
    void SetForce(engine::Vec2 force) { throwForce = force; }  // of the coming throw
    void Throw();
    void IncreaseCombo() { ++combo; }

    void Created() override;
    void Started() override;
    void FixedUpdate() override;
    void Update() override;
    void CollisionEnter2D(const engine::Collision2D& collision) override;
    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;

private:
    struct Wool {
        engine::Ref<engine::Sprite> sprite;
        engine::Color thread;
        void Fields(engine::FieldList& f);
    };

    void Touch();
    void TakePowerUp(engine::GameObject& powerUp);
    void SetBig(bool big);
    void Leave();

    std::vector<Wool> wools;  // one of them
    engine::Ref<engine::SpriteRenderer> picture;
    engine::Ref<engine::TrailRenderer> thread;
    engine::Ref<TweenAnimator> visualAnimator;  // squashed by every contact
    float bigBallScaleModifier = 1.8f, bigBallDuration = 4;
    engine::Material2D ballMaterial, bigBallMaterial;
    float maxVelocity = 18;

    engine::Ref<engine::Rigidbody2D> rb;
    engine::Ref<engine::Collider2D> coll;
    engine::Vec3 initialScale{1};
    float initialGravityScale = 1;
    engine::Vec2 throwForce{0};
    bool thrown = false, isBigBall = false;
    engine::Tween bigBallEnd;
    int combo = 0;         // fruits hit
    float timeAtRest = 0;  // seconds
};

}  // namespace game::bubbleshooter
