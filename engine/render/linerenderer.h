#pragma once
// A ribbon through points that always faces the camera.

#include <vector>

#include "engine/render/renderer.h"
#include "engine/render/ribbon.h"

namespace engine {

class Sprite;

class LineRenderer : public Renderer {
public:
    std::vector<Vec3> points;
    bool worldSpace = true;                    // else the points are relative to the object
    float startWidth = 0.1f, endWidth = 0.1f;  // in world units
    Color startColor, endColor;
    Ref<Sprite> sprite;  // its left end at the first point; none: plain colour
    float glow = 0;

    void SetPoint(std::size_t index, Vec3 point);  // grows the line when needed
    void Draw(DrawList& list) override;
    void Fields(FieldList& f) override;

private:
    Ribbon ribbon;
};

}  // namespace engine
