#pragma once
// A plain sheet with a hole in the shape of another image: closing the hole's scale to 0 covers the screen.
// Switch off the component of the image that gives the shape, or it is drawn too. It may be moved and scaled, not
// turned.

#include "engine/ui/graphic.h"

namespace engine {

class Image;

class Cover final : public Graphic {
public:
    Ref<Image> hole;

    void Fields(FieldList& f) override;
    void Draw(DrawList& list, const DrawState& state) override;
};

}  // namespace engine
