#pragma once
// A picture's shape that others are shown only inside or outside of. Its opaque pixels (alpha of at least a half)
// count.
//
// A mask works on everything of its own sorting group, or on the whole view when it is in none. With a range it works
// only on sorting layers and orders from `back` to `front`.

#include "engine/render/renderer.h"

namespace engine {

class Sprite;

class SpriteMask : public Renderer {
public:
    Ref<Sprite> sprite;
    bool hasRange = false;
    SortingLayer backLayer, frontLayer;
    int backOrder = 0, frontOrder = 0;

    void Draw(DrawList&) override {}
    bool WorldBounds(Bounds& bounds) const override;
    void Fields(FieldList& f) override;

private:
    friend class RenderLoop;
    bool Covers(std::uint32_t place) const;  // see SortingLayer
    void Switch(DrawList& list, bool on);
    bool marked = false;
};

}  // namespace engine
