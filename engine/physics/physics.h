#pragma once
// The 3D physics world as a whole. Bodies and shapes: rigidbody.h, collider.h.

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/core/layers.h"
#include "engine/core/math.h"
#include "engine/core/object.h"
#include "engine/core/time.h"

namespace engine {

class Collider;

inline constexpr float kPhysicsStep = Time::FixedDelta();  // seconds

struct RaycastHit {
    Ref<Collider> collider;
    Vec3 point{0};
    Vec3 normal{0};
    float distance = 0;
};

class Physics {
public:
    // The nearest solid collider on the layers of the mask (bit n: layer n), where its object stands now. Triggers let
    // rays through: they may be larger than what can be touched in them.
    static std::optional<RaycastHit> Raycast(const Ray& ray, std::uint32_t layers = kAllLayers,
                                             float maxDistance = 1e4f);
    static std::vector<RaycastHit> RaycastAll(const Ray& ray, std::uint32_t layers = kAllLayers,
                                              float maxDistance = 1e4f);  // nearest first

    // The two pass through each other and report nothing, until it is taken back or one of them is destroyed.
    static void IgnoreCollision(Collider& a, Collider& b, bool ignore = true);

    static Vec3 Gravity();  // units per second squared
    static void SetGravity(Vec3 value);

    // Called by the main loop for each step of 0.02 s: moves the bodies, then runs the contact callbacks.
    static void Step();
    // Called once a frame after its steps: shows moving objects between their last two places, so that they glide
    // whatever the frame rate. `share` is the part of a step that is left over, 0..1.
    static void Show(float share);
};

}  // namespace engine
