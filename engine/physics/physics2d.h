#pragma once
// The flat physics world of the minigames as a whole. Bodies and shapes: rigidbody2d.h, collider2d.h.

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/core/layers.h"
#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {

class Collider2D;

struct RaycastHit2D {
    Ref<Collider2D> collider;
    Vec2 point{0};
    Vec2 normal{0};
    float distance = 0;
};

class Physics2D {
public:
    // The nearest collider on the layers of the mask (bit n: layer n). A ray that starts inside one hits it at 0.
    static std::optional<RaycastHit2D> Raycast(Vec2 origin, Vec2 direction, float maxDistance,
                                               std::uint32_t layers = kAllLayers);
    // Everything that covers the point; for pointers, which sort by the objects' depth.
    static std::vector<Ref<Collider2D>> OverlapPoint(Vec2 point, std::uint32_t layers = kAllLayers);
    // Everything that touches the collider where it is now, whether or not either of them moves by forces.
    static std::vector<Ref<Collider2D>> Touching(const Collider2D& collider, std::uint32_t layers = kAllLayers);

    static Vec2 Gravity();  // units per second squared
    static void SetGravity(Vec2 value);

    // Called by the main loop for each step of 0.02 s: moves the bodies, then runs the contact callbacks.
    static void Step();
    // Called once a frame after its steps: shows moving objects between their last two places, so that they glide
    // whatever the frame rate. `share` is the part of a step that is left over, 0..1.
    static void Show(float share);
};

}  // namespace engine
