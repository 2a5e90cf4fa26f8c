#pragma once
// A single particle on a canvas: pops in, spins, and fades away after a while of its own.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class CustomParticle : public engine::Component {
public:
    void DestroyParticle();  // fades it out first

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    float scaleInTime = 0.2f, fadeOutDuration = 0.3f;  // seconds
    engine::Ref<engine::Image> img;
    engine::Vec2 rotationIntensityRange{0};  // degrees per second, from x to y; so the others
    engine::Vec2 sizeRange{1};
    engine::Vec2 lifetimeRange{1};
    std::vector<engine::Ref<engine::Sprite>> sprites;
    int randomRotationDir = 1;
    float rotationIntensity = 0;
};

}  // namespace game
