#pragma once
// Draws the skeleton of its object (SkeletonAnimation) in a canvas: a unit of the rig is 100 canvas units, so that it
// has the size in which its pictures were drawn.

#include "engine/ui/graphic.h"

namespace engine {

class SkeletonAnimation;

class SkeletonGraphic final : public Graphic {
public:
    SkeletonAnimation& Source() const;

    void Draw(DrawList& list, const DrawState& state) override;
};

}  // namespace engine
