#pragma once
// Shapes in the 3D world: what pointers hit, what bodies rest on, and volumes that notice who is inside.
//
// A collider is in the world while its object is active and it is enabled. Without a dynamic Rigidbody on its object or
// an ancestor it stands wherever its object is put; moving the object moves it. Solid colliders below a dynamic
// Rigidbody together form that body's shape.
//
// Contacts are found in each physics step and reported after it, to the components on the collider's own object and to
// those on its body's object; a disabled component gets them too, an inactive object does not.
//   TriggerEnter, TriggerStay, TriggerExit        one of the two is a trigger
//   CollisionEnter, CollisionStay, CollisionExit  both are solid and one belongs to a dynamic body
// Switching a collider off or destroying it ends its contacts: the other side gets its exit.

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

class btCollisionShape;

namespace engine {

class Rigidbody;

// What a solid contact was like, seen by the side that is told.
struct Collision {
    Collider& own;
    Collider& other;
    Vec3 point;             // on the surface, in the world; of the deepest contact
    Vec3 normal;            // points from the other towards this side
    Vec3 relativeVelocity;  // of the other as seen from this side, before the impact
};

class Collider : public Component {
public:
    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool value);
    Vec3 Center() const { return center; }  // local
    void SetCenter(Vec3 local);

    virtual Bounds WorldBounds() const = 0;  // from the object's place now
    Rigidbody* Body() const;                 // the nearest on its object or an ancestor, or null

    struct Hit {
        float distance;
        Vec3 normal;
    };
    // Where the ray (of length 1) enters the shape as it stands now.
    virtual std::optional<Hit> Cast(const Ray& ray) const = 0;

    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;
    void Fields(FieldList& f) override;

protected:
    friend struct PhysicsWorld;
    void ShapeChanged();
    // Round the collider's centre, for an object of that scale.
    virtual std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const = 0;

    Vec3 center{0};
    bool trigger = false;
    struct ColliderState* state = nullptr;  // while it is in the world
};

class BoxCollider : public Collider {
public:
    Vec3 Size() const { return size; }  // local, full
    void SetSize(Vec3 local);
    Bounds WorldBounds() const override;
    std::optional<Hit> Cast(const Ray& ray) const override;
    void Fields(FieldList& f) override;

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    Vec3 size{1};
};

class SphereCollider : public Collider {
public:
    float Radius() const { return radius; }  // grows with the largest scale of the object
    void SetRadius(float local);
    Bounds WorldBounds() const override;
    std::optional<Hit> Cast(const Ray& ray) const override;
    void Fields(FieldList& f) override;

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    float radius = 0.5f;
};

// A flat shape of any outline in the object's own x-y plane, for pictures that are not boxes.
class MeshCollider : public Collider {
public:
    const std::vector<Vec2>& Outline() const { return outline; }
    void SetOutline(std::vector<Vec2> points);  // either way round; it must not cross itself
    Bounds WorldBounds() const override;
    std::optional<Hit> Cast(const Ray& ray) const override;
    void Fields(FieldList& f) override;

private:
    std::unique_ptr<btCollisionShape> MakeShape(Vec3 scale) const override;
    std::vector<Vec2> outline;
    float thickness = 0.1f;
};

}  // namespace engine
