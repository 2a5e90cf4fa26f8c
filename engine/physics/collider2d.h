#pragma once
// Shapes in the flat world of the minigames. They live in the x-y plane; z and turns other than about z are ignored.
//
// Contacts are found in each physics step and reported after it, to the components on the collider's own object and to
// those on its body's object, also between two that do not move by forces when one of them is a trigger.
// Switching a collider off or destroying it ends its contacts; switching it on where it overlaps begins them anew.

#include <memory>
#include <span>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

class b2Shape;
struct b2Transform;

namespace engine {

class Rigidbody2D;
using Shapes2D = std::vector<std::unique_ptr<b2Shape>>;

struct ContactPoint2D {
    Vec2 point;
    Vec2 normal;  // points from the other towards this side; its y is exactly 0 for the side of a box
};

struct Collision2D {
    Collider2D& own;
    Collider2D& other;
    std::span<const ContactPoint2D> points;  // none when the contact has ended
    Vec2 velocity;                           // of this side's body, before the impact changed it
    Vec2 relativeVelocity;                   // of the other as seen from this side, before the impact
};

// How a surface answers to a hit. May be changed while the game runs.
struct Material2D {
    float friction = 0.4f;
    float bounce = 0;  // 0..1
    bool operator==(const Material2D&) const = default;
    void Fields(FieldList& f);
};

class Collider2D : public Component {
public:
    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool value);
    void SetOffset(Vec2 local);
    void SetMaterial(const Material2D& value);

    // Bodies come through from below and stand on top. The contact is reported while they pass all the same.
    void SetOneWay(bool value);

    virtual Rect WorldBounds() const = 0;  // from the object's place now
    Rigidbody2D* Body() const;             // the nearest on its object or an ancestor, or null
    bool Contains(Vec2 worldPoint) const;
    bool IsTouching(const Collider2D& other) const;  // as both stand now

    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;
    void Fields(FieldList& f) override;

protected:
    friend struct PhysicsWorld2D;
    void ShapeChanged();
    // For an object of that scale (a mirrored one is below 0 in x), set off by `place` from the object.
    virtual Shapes2D MakeShapes(Vec2 scale, const b2Transform& place) const = 0;
    Rect BoundsOf(std::span<const Vec2> corners) const;  // local ones

    Vec2 offset{0};
    Material2D material;
    bool trigger = false;
    bool oneWay = false;
    struct ColliderState2D* state = nullptr;  // while it is in the world
};

class BoxCollider2D : public Collider2D {
public:
    Vec2 Size() const { return size; }  // local, full
    void SetSize(Vec2 local);
    Rect WorldBounds() const override;
    void Fields(FieldList& f) override;

private:
    Shapes2D MakeShapes(Vec2 scale, const b2Transform& place) const override;
    Vec2 size{1};
};

class CircleCollider2D : public Collider2D {
public:
    float Radius() const { return radius; }
    void SetRadius(float local);
    Rect WorldBounds() const override;
    void Fields(FieldList& f) override;

private:
    Shapes2D MakeShapes(Vec2 scale, const b2Transform& place) const override;
    float radius = 0.5f;
};

class PolygonCollider2D : public Collider2D {
public:
    const std::vector<Vec2>& Outline() const { return outline; }
    void SetOutline(std::vector<Vec2> points);  // either way round; it must not cross itself
    Rect WorldBounds() const override;
    void Fields(FieldList& f) override;

private:
    Shapes2D MakeShapes(Vec2 scale, const b2Transform& place) const override;
    std::vector<Vec2> outline;
};

}  // namespace engine
