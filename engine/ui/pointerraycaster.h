#pragma once
// On a camera: pointers find the 3D and 2D colliders that this camera sees. The nearest one is hit; of 2D colliders at
// the same depth the one whose picture is drawn in front.

#include "engine/core/component.h"
#include "engine/core/layers.h"
#include "engine/ui/pointerevent.h"

namespace engine {

class PointerRaycaster final : public Component {
public:
    // Layers that can be touched, one bit each; colliders on layers that the camera does not draw are never hit.
    std::uint32_t layerMask = kAllLayers;
    // What is drawn over things that stand before it is hit through them: coins behind a toy.
    std::uint32_t frontLayers = 0, coveredLayers = 0;

    static PointerHit Find(Vec2 pixels);  // through all of them, the front camera first

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Disabled() override;

private:
    PointerHit Cast(Vec2 pixels) const;
};

}  // namespace engine
