/*
 * Gives colliders what the physics world needs of them: bounds in world space, a ray test and a
 * Bullet shape. The ray tests work on the collider's own numbers, without Bullet; box and mesh
 * take the ray into the object's local space, where distances along it stay valid because the
 * direction is not brought back to length 1. Bullet shapes are built with the scale that is passed
 * in, but without the center. Setters change a field and then call ShapeChanged, which marks the
 * shape as out of date and builds nothing itself.
 */
#include "engine/physics/collider.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btConvexHullShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

#include "engine/core/fields.h"
#include "engine/physics/outline.h"
#include "engine/physics/physicsworld.h"

namespace engine {

namespace {

constexpr float kThinnest = 0.001f;  // shapes of no thickness upset the solver

// A compound that owns its pieces.
class PiecesShape : public btCompoundShape {
public:
    // Bullet's compound keeps only a plain pointer to its child, so the piece is held here as long
    // as the compound.
    void Add(std::unique_ptr<btCollisionShape> piece) {
        addChildShape(btTransform::getIdentity(), piece.get());
        pieces.push_back(std::move(piece));
    }

private:
    std::vector<std::unique_ptr<btCollisionShape>> pieces;
};

Bounds BoundsOfBox(const Mat4& toWorld, Vec3 center, Vec3 size) {
    const Vec3 middle(toWorld * Vec4(center, 1));
    Vec3 half(0);
    // Each axis of the box adds its share: turned by 90 degrees about z, halves of 1 and 2 reach 2
    // along x and 1 along y.
    for (int axis = 0; axis < 3; ++axis) half += glm::abs(Vec3(toWorld[axis])) * (std::abs(size[axis]) / 2);
    return {middle - half, middle + half};
}

}  // namespace

void Collider::SetTrigger(bool value) {
    trigger = value;
    ShapeChanged();
}

void Collider::SetCenter(Vec3 local) {
    center = local;
    ShapeChanged();
}

// Every contact asks in every step: comparing types is quicker than casting.
Rigidbody* Collider::Body() const {
    static const ComponentType& type = TypeOf<Rigidbody>();
    for (const GameObject* carrier = &object(); carrier; carrier = carrier->Parent())
        for (Component* component : carrier->Components())
            if (&component->Type() == &type) return static_cast<Rigidbody*>(component);
    return nullptr;
}

void Collider::Enabled() {
    World3D().Add(*this);
}
void Collider::Disabled() {
    World3D().Remove(*this);
}
void Collider::Destroyed() {
    World3D().EndContactsOf(*this);  // while it can still be named
}

void Collider::Fields(FieldList& f) {
    Component::Fields(f);
    f("trigger", trigger);
    f("center", center);
}

void Collider::ShapeChanged() {
    if (!state) return;
    state->changed = true;
    if (state->carrier) state->carrier->changed = true;
}

void BoxCollider::SetSize(Vec3 local) {
    size = local;
    ShapeChanged();
}

Bounds BoxCollider::WorldBounds() const {
    return BoundsOfBox(object().LocalToWorld(), center, size);
}

std::optional<Collider::Hit> BoxCollider::Cast(const Ray& ray) const {
    const Mat4& toWorld = object().LocalToWorld();
    const Mat4 toLocal = glm::inverse(toWorld);
    const Vec3 from = Vec3(toLocal * Vec4(ray.origin, 1)) - center;
    const Vec3 along = Vec3(toLocal * Vec4(ray.direction, 0));
    const Vec3 half = glm::abs(size) / 2.0f;
    // The ray is inside the box between the last entry and the first exit of the three axes.
    // Starting at 0 leaves out what lies behind the origin.
    float enter = 0, leave = INFINITY;
    Vec3 normal = -along;
    for (int axis = 0; axis < 3; ++axis) {
        if (along[axis] == 0) {
            if (std::abs(from[axis]) > half[axis]) return std::nullopt;
            continue;
        }
        const float side = along[axis] > 0 ? 1.0f : -1.0f;
        // With a half of 1, a start at -3 and a direction of 1, it enters at 2 and leaves at 4.
        const float in = (-side * half[axis] - from[axis]) / along[axis];
        const float out = (side * half[axis] - from[axis]) / along[axis];
        if (in > enter) {
            enter = in;
            normal = Vec3(0);
            normal[axis] = -side;
        }
        leave = std::min(leave, out);
    }
    if (!(enter <= leave)) return std::nullopt;
    // Normals need the inverse transposed to stay upright on the face under uneven scale; toLocal
    // is the inverse already.
    return Hit{enter, glm::normalize(glm::transpose(glm::mat3(toLocal)) * normal)};
}

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape(Vec3 scale) const {
    const Vec3 half = glm::max(glm::abs(Bounded(size * scale)) / 2.0f, Vec3(kThinnest));
    auto shape = std::make_unique<btBoxShape>(btVector3(half.x, half.y, half.z));
    // The margin lies within the box, so it may not be larger than the thinnest half.
    shape->setMargin(std::min({0.01f, half.x, half.y, half.z}));
    return shape;
}

void BoxCollider::Fields(FieldList& f) {
    Collider::Fields(f);
    f("size", size);
}

void SphereCollider::SetRadius(float local) {
    radius = local;
    ShapeChanged();
}

// A sphere stays round under uneven scale: the largest axis counts, so 0.5 at a scale of (1, 3, 2)
// gives 1.5.
static float WorldRadius(const GameObject& object, float radius) {
    const Vec3 scale = glm::abs(object.WorldScale());
    return radius * std::max({scale.x, scale.y, scale.z});
}

Bounds SphereCollider::WorldBounds() const {
    const Vec3 middle = object().ToWorld(center), half(WorldRadius(object(), radius));
    return {middle - half, middle + half};
}

std::optional<Collider::Hit> SphereCollider::Cast(const Ray& ray) const {
    const float r = WorldRadius(object(), radius);
    const Vec3 from = ray.origin - object().ToWorld(center);
    const float inside = glm::dot(from, from) - r * r;
    if (inside <= 0) return Hit{0, -ray.direction};
    // Holds for a direction of length 1. From 5 away, straight at a radius of 1: inside is 24,
    // nearest 5, under 1, and the hit is at 4.
    const float nearest = -glm::dot(from, ray.direction);
    const float under = nearest * nearest - inside;
    if (nearest < 0 || !(under >= 0)) return std::nullopt;
    const float distance = nearest - std::sqrt(under);
    return Hit{distance, (from + ray.direction * distance) / r};
}

std::unique_ptr<btCollisionShape> SphereCollider::MakeShape(Vec3 scale) const {
    const Vec3 size = glm::abs(scale);
    return std::make_unique<btSphereShape>(std::max(Bounded(radius * std::max({size.x, size.y, size.z})), kThinnest));
}

void SphereCollider::Fields(FieldList& f) {
    Collider::Fields(f);
    f("radius", radius);
}

void MeshCollider::SetOutline(std::vector<Vec2> points) {
    outline = std::move(points);
    ShapeChanged();
}

Bounds MeshCollider::WorldBounds() const {
    if (outline.empty()) return {object().ToWorld(center), object().ToWorld(center)};
    Vec2 low = outline.front(), high = low;
    for (Vec2 corner : outline) low = glm::min(low, corner), high = glm::max(high, corner);
    // The outline need not lie around its origin: corners from (0, 0) to (4, 2) give a middle of
    // (2, 1) and a size of 4 by 2.
    return BoundsOfBox(object().LocalToWorld(), center + Vec3((low + high) / 2.0f, 0), Vec3(high - low, thickness));
}

std::optional<Collider::Hit> MeshCollider::Cast(const Ray& ray) const {
    const Mat4 toLocal = glm::inverse(object().LocalToWorld());
    const Vec3 from = Vec3(toLocal * Vec4(ray.origin, 1)) - center;
    const Vec3 along = Vec3(toLocal * Vec4(ray.direction, 0));
    // The outline is met as a flat sheet at local z 0. A ray along the sheet divides by zero, and
    // the next line refuses the infinity or NaN.
    const float distance = -from.z / along.z;
    if (!(distance >= 0 && distance < INFINITY)) return std::nullopt;
    if (!IsInside(outline, Vec2(from + along * distance))) return std::nullopt;
    return Hit{distance, glm::normalize(glm::transpose(glm::mat3(toLocal)) * Vec3(0, 0, along.z > 0 ? -1 : 1))};
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(Vec3 scale) const {
    auto shape = std::make_unique<PiecesShape>();
    const float half = std::max(std::abs(Bounded(thickness * scale.z)) / 2, kThinnest);
    for (const std::vector<Vec2>& piece : ConvexPieces(outline, 16)) {
        auto hull = std::make_unique<btConvexHullShape>();
        for (Vec2 corner : piece) {
            const Vec2 at = Bounded(corner * Vec2(scale));
            // Each corner gives a point in front and one behind; the bounds are left for one
            // reckoning after the last point.
            for (float z : {-half, half}) hull->addPoint({at.x, at.y, z}, false);
        }
        hull->recalcLocalAabb();
        hull->setMargin(kThinnest);
        shape->Add(std::move(hull));
    }
    return shape;
}

void MeshCollider::Fields(FieldList& f) {
    Collider::Fields(f);
    f("outline", outline);
    f("thickness", thickness);
}

}  // namespace engine
