#pragma once
// Something to land on. It swings from side to side until the bunny touches it, and vanishes when the bunny leaves it.
// The bunny comes through from below.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/minigames/jumper/environment.h"

namespace engine {
class Collider2D;
class Prefab;
}  // namespace engine

namespace game {
class AnimationsController;
}

namespace game::jumper {

class Collectable;

class PlatformBase : public engine::Component {
public:
    void Initialize(bool base, Environment newEnvironment);  // a base stands still: the bunny begins on it
    virtual void OnPlatformTouched();                        // also from below
    virtual void OnPlatformJumped(engine::Vec2 jumpPoint);   // the bunny stands on it, there
    virtual void DestroySelf();                              // hidden; the place stays known
    virtual float GetWidth() const { return width; }
    virtual void SetSpeedMultiplier(float value) { speedMult = value; }

    void SpawnCoin();  // not beside a magnet
    void SpawnMagnetPowerup();
    void SetMoveState(bool state) { shouldMove = state; }
    void StartShake();

    bool IsBase() const { return isBase; }
    bool WasTouched() const { return wasTouched; }
    bool WasJumped() const { return wasJumped; }
    bool IsVisible() const;
    Environment GetEnvironment() const { return environment; }
    engine::Ref<Collectable> GetCollectable() const { return collectable; }  // none without a coin

    void Created() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual void SetFirstMoveTarget();
    virtual void Move();
    virtual void ShowLanding();
    virtual const char* SkinSuffix() const { return ""; }
    bool MoveTowards(float x, float speed);  // true: arrived

    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::Collider2D> col;
    bool shouldMove = false, wasTouched = false, wasJumped = false;
    float speedMult = 1;
    float currentMoveTargetX = 0;

private:
    void Shake(float side);

    engine::Ref<engine::GameObject> particleGO;  // stars for a landing in the middle
    engine::Ref<engine::GameObject> collectableSpawnPoint;
    engine::Ref<engine::Prefab> coinCollectable, magnetPowerup;

    bool isBase = false, isShaking = false, powerupSpawned = false;
    float width = 0;
    engine::Ref<Collectable> collectable;
    Environment environment = Environment::Dirt;
};

class BasicPlatform : public PlatformBase {};

}  // namespace game::jumper
