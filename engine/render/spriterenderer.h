#pragma once
// Shows a picture in the scene.

#include "engine/render/renderer.h"

namespace engine {

class Sprite;

class SpriteRenderer : public Renderer {
public:
    Ref<Sprite> sprite;
    Color color;
    bool flipX = false, flipY = false;
    Vec2 size{0, 0};                     // above 0: stretched to this size in units, borders kept
    bool tiled = false;                  // the picture is repeated over `size` instead
    float gray = 0, flat = 0, glow = 0;  // see DrawState
    Color outlineColor;
    float outlineWidth = 0;  // in units
    MaskInteraction mask = MaskInteraction::None;

    Vec2 Size() const;  // in units, before the object's scale

    void Draw(DrawList& list) override;
    bool WorldBounds(Bounds& bounds) const override;
    void Fields(FieldList& f) override;
};

}  // namespace engine
