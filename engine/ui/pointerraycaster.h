#pragma once
// On a camera: pointers find the 3D and 2D colliders that this camera sees. The nearest one is hit.

#include "engine/core/component.h"

namespace engine {

class PointerRaycaster final : public Component {
public:
    // Layers that can be touched, one bit each; colliders on layers that the camera does not draw are never hit.
    std::uint32_t layerMask = ~0u;

    void Fields(FieldList& f) override;
};

}  // namespace engine
