#pragma once
// On a camera: pointers find the 3D and 2D colliders that this camera sees. The nearest one is hit; of 3D colliders in
// sorting groups, and of 2D colliders at the same depth, the one that is drawn in front.

#include "engine/core/component.h"
#include "engine/core/layers.h"
#include "engine/ui/pointerevent.h"

namespace engine {

class PointerRaycaster final : public Component {
public:
    // Layers that can be touched, one bit each; colliders on layers that the camera does not draw are never hit.
    std::uint32_t layerMask = kAllLayers;
    std::uint32_t openLayers = 0;  // of things that hide little: what stands behind them is hit through them

    static PointerHit Find(Vec2 pixels);  // through all of them, the front camera first

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Disabled() override;

private:
    PointerHit Cast(Vec2 pixels) const;
};

}  // namespace engine
