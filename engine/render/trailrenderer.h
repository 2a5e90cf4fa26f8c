#pragma once
// A fading streak behind a moving object.

#include <vector>

#include "engine/render/renderer.h"
#include "engine/render/ribbon.h"

namespace engine {

class Sprite;

class TrailRenderer : public Renderer {
public:
    float time = 0.5f;                      // seconds after which a part of the streak is gone
    float minDistance = 0.05f;              // between its points, in units
    float startWidth = 0.2f, endWidth = 0;  // at the object and at the far end, in world units
    Color startColor, endColor{1, 1, 1, 0};
    Ref<Sprite> sprite;  // its left end at the object
    float glow = 0;
    bool emitting = true;  // off: the streak only fades

    void Clear() { points.clear(); }
    void Enabled() override;
    void LateUpdate() override;
    void Draw(DrawList& list) override;
    void Fields(FieldList& f) override;

private:
    struct Point {
        Vec3 position;
        float age;
    };
    std::vector<Point> points;  // the oldest first
    Ribbon ribbon;
};

}  // namespace engine
