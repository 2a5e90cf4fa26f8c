#pragma once
// The base of everything that is seen: pictures, skeletons, canvases, particles, lines.
//
// Order of drawing, back to front: sorting layer, sorting order, distance (depth of the object's pivot along the
// camera's axis, farthest first), age. Below a SortingGroup the same order holds within the group, and to the outside
// the group counts as one thing at its own place.
//
// A renderer in the world is drawn by every camera whose mask has the object's layer. One in screen space is drawn
// once, after all cameras, in pixels: (0, 0) is the lower left corner of the screen.

#include <cstdint>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/render/sortinglayer.h"

namespace engine {

class DrawList;
enum class Stencil : std::uint8_t;

// How a picture is shown where sprite masks are (spritemask.h).
ENGINE_ENUM(MaskInteraction, None, VisibleInsideMask, VisibleOutsideMask)
Stencil StencilFor(MaskInteraction interaction);

class Renderer : public Component {
public:
    SortingLayer sortingLayer;
    int sortingOrder = 0;  // -32768..32767
    bool screenSpace = false;

    // Adds what is to be seen, back to front. Called for each camera that sees the object; must not change the scene.
    virtual void Draw(DrawList& list) = 0;

    // Around all that Draw adds, in the world: what is out of view is skipped. Without an answer (false) the renderer
    // counts as in view.
    virtual bool WorldBounds(Bounds&) const { return false; }

    bool IsVisible() const;  // some camera had it in view in the last frame

    void Enabled() override;  // overrides call these two
    void Disabled() override;
    void Fields(FieldList& f) override;

protected:
    bool standsInGroups = true;  // else it is sorted as if no SortingGroup stood above it

private:
    friend class RenderLoop;
    std::int64_t seenInFrame = -1;
};

}  // namespace engine
