#pragma once
// The inner side of the flat world, for the files of this folder.

#include <box2d/box2d.h>

#include <memory>
#include <vector>

#include "engine/physics/bounded.h"
#include "engine/physics/collider2d.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics2d.h"
#include "engine/physics/report.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/physics/shown.h"

namespace engine {

inline b2Vec2 ToBox(Vec2 v) {
    v = Bounded(v);
    return {v.x, v.y};
}

inline Vec2 FromBox(const b2Vec2& v) {
    return {v.x, v.y};
}

// A collider that is switched on. It has a body of its own unless it is a part of a dynamic one.
struct ColliderState2D {
    Collider2D* collider;
    std::uint32_t serial;  // grows; pairs are kept in this order
    BodyState2D* carrier = nullptr;
    b2Body* body = nullptr;
    std::vector<b2Fixture*> fixtures;
    Shapes2D shapes;  // for questions: in the space of the object, scaled
    Vec2 shapeScale{0};
    Vec2 scale{0};  // of the body
    std::uint32_t pose = 0;
    bool changed = true;
};

// A body that is switched on; a kinematic one has no body in the library: its colliders have their own.
struct BodyState2D {
    Rigidbody2D* rigidbody;
    b2Body* body = nullptr;
    std::vector<ColliderState2D*> parts;
    Vec2 scale{1};
    std::uint32_t tree = 0;
    ShownPlace shown;
    float angle = 0;      // as written to the object
    bool asleep = false;  // at the end of the last step
    bool changed = true;
};

struct Contact2D {
    std::uint32_t first, second;  // serials, first < second
    Ref<Collider2D> a, b;
    bool trigger;
    bool sameBody;         // never reported
    int touching = 0;      // pairs of fixtures
    bool covered = false;  // of two that are not dynamic, in this step
    bool reported = false;
    int count = 0;
    ContactPoint2D points[2];  // normals towards a
    Vec2 velocityA{0}, velocityB{0};
    bool operator<(const Contact2D& o) const { return first != o.first ? first < o.first : second < o.second; }
};

struct PhysicsWorld2D : private b2ContactListener {
    PhysicsWorld2D();
    ~PhysicsWorld2D() override;

    void Add(Collider2D& collider);
    void Remove(Collider2D& collider);
    void EndContactsOf(Collider2D& collider);
    void Add(Rigidbody2D& rigidbody);
    void Remove(Rigidbody2D& rigidbody);

    void Step();
    void Show(float share);
    const std::vector<std::unique_ptr<ColliderState2D>>& Colliders() const { return colliders; }
    // The shapes and place of a collider as its object stands now.
    static const Shapes2D& ShapesOf(ColliderState2D& state);
    static b2Transform PlaceOf(const Collider2D& collider);
    static bool Touch(ColliderState2D& a, ColliderState2D& b);

    b2Vec2 gravity{0, -9.81f};

private:
    void BeginContact(b2Contact* contact) override;
    void EndContact(b2Contact* contact) override;
    void PreSolve(b2Contact* contact, const b2Manifold* old) override;

    void GatherParts(BodyState2D& state);  // builds the body anew
    void BuildBody(ColliderState2D& state);
    void AddFixtures(ColliderState2D& state, b2Body& body, const Shapes2D& shapes);
    void DropBody(ColliderState2D& state);
    void DropBody(BodyState2D& state);
    void FollowObjects();
    void FollowObject(BodyState2D& state);
    void MoveKinematic(BodyState2D& state);
    void ApplyForces(BodyState2D& state);
    void MoveObjects();
    Contact2D& ContactOf(ColliderState2D& a, ColliderState2D& b);
    void FindCovered();
    void Report();
    void Tell(Contact2D& contact, ContactMoment moment);

    b2World world{gravity};
    std::vector<std::unique_ptr<ColliderState2D>> colliders;  // by serial
    std::vector<std::unique_ptr<BodyState2D>> bodies;
    std::vector<Contact2D> contacts;     // sorted
    std::vector<b2Contact*> letThrough;  // by one-way colliders
    std::uint32_t lastSerial = 0;
};
PhysicsWorld2D& World2D();  // of the running app

}  // namespace engine
