#pragma once
// What the dog picks up on its way.

#include <vector>

#include "engine/core/component.h"

namespace engine {
class Prefab;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game::runner {

class Collectable : public engine::Component {
public:
    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual bool CanBeCollected() const;  // powers are of no use once the run is over
    virtual void Collect() = 0;
    static void Sound(const char* name, float volume = 1);

private:
    void Vanish();

    engine::Ref<engine::Prefab> effect;  // where it was
    bool collected = false;
};

class BoostCollectable : public Collectable {
protected:
    void Collect() override;
};

class ShieldBoost : public Collectable {
protected:
    void Collect() override;
};

class LifeCollectable : public Collectable {
protected:
    void Collect() override;
};

// A bone: the money of this run.
class CoinsCollectable : public Collectable {
public:
    void Fields(engine::FieldList& f) override;

protected:
    bool CanBeCollected() const override { return true; }
    void Collect() override;

private:
    int amount = 1;
    bool isExtra = false;  // a golden one
};

// Spins a bone through its pictures.
class CoinRotation : public engine::Component {
public:
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    std::vector<engine::Ref<engine::Sprite>> coins;
    float spriteChangeFrequency = 0.1f;  // seconds for each
    float timeSinceSpriteChange = 0;
    std::size_t currentIndex = 0;
};

}  // namespace game::runner
