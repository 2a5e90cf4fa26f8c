#pragma once
// What drifts about behind the platforms: balloons, clouds, fish and ships, snow and bubbles. Places are those of their
// layer, which moves with the camera.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"

namespace engine {
class ParticleSystem;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game::jumper {

class BackgroundObject : public engine::Component {
public:
    float JoinRow();  // as a part of a column of equal ones; how much higher the next one stands

    void Created() override;
    void Fields(engine::FieldList& f) override;

protected:
    float DrawSpeed() const;
    float HalfWidth() const;

    engine::Ref<engine::SpriteRenderer> spriteRenderer;

private:
    std::vector<engine::Ref<engine::Sprite>> sprites;  // one of them
    engine::Vec2 sizeRange{1};
    engine::Vec2 speedRange{1};  // units per second
    float rowHeight = 0;         // 0: that of the picture
};

// Sways about its place.
class AirBalloon : public BackgroundObject {
public:
    void Started() override;
    void Disabled() override { movement.Cancel(); }
    void Fields(engine::FieldList& f) override;

private:
    void Drift();

    float amplitude = 1, frequency = 1;
    engine::Vec3 initial{0};
    engine::Tween movement;
};

// Crosses the screen, and comes back from the other side.
class Cloud : public BackgroundObject {
public:
    void Started() override;
    void Update() override;

private:
    float targetX = 0, speed = 0, leftXPoint = 0, rightXPoint = 0;
};

// Swims to and fro, up and down a little.
class Fish : public BackgroundObject {
public:
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void SwimTo(float x);

    float noiseAmplitude = 1, noiseFrequency = 1;
    float targetX = 0, speed = 0, initialY = 0;
};

// Flies across the screen, each time a little higher or lower.
class FlyingObject : public BackgroundObject {
public:
    void Started() override;
    void Disabled() override { flight.Cancel(); }
    void Fields(engine::FieldList& f) override;

private:
    void Fly();

    float amplitude = 1;
    float leftXPoint = 0, rightXPoint = 0, speed = 0, initialY = 0;
    engine::Tween flight;
};

// Many small things all over the layer.
class ParticleBackgroundObject : public engine::Component {
public:
    void Initialize(float left, float top, float bottom, int amount);
    void Fields(engine::FieldList& f) override;

private:
    bool spawnInCenter = true;  // else at the layer's left edge
    engine::Ref<engine::ParticleSystem> particles;
};

// Stays within the screen, however narrow it is.
class ScreenBorder : public engine::Component {
public:
    void Started() override;
};

}  // namespace game::jumper
