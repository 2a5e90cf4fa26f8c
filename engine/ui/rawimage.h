#pragma once
// Shows a texture: written by code, or what a camera saw.

#include "engine/ui/graphic.h"

namespace engine {

class Texture;

class RawImage final : public Graphic {
public:
    Ref<Texture> texture;
    Rect uv{0, 0, 1, 1};  // the part that is shown, from the lower left corner; outside of 0..1 it repeats the border

    void Fields(FieldList& f) override;
    void Draw(DrawList& list, const DrawState& state) override;
};

}  // namespace engine
