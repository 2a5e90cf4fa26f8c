#pragma once
// The inner side of the 3D world, for the files of this folder.

#include <BulletCollision/BroadphaseCollision/btDbvtBroadphase.h>
#include <BulletCollision/CollisionDispatch/btCollisionDispatcher.h>
#include <BulletCollision/CollisionDispatch/btDefaultCollisionConfiguration.h>
#include <BulletCollision/CollisionShapes/btCompoundShape.h>
#include <BulletDynamics/ConstraintSolver/btSequentialImpulseConstraintSolver.h>
#include <BulletDynamics/Dynamics/btDiscreteDynamicsWorld.h>
#include <BulletDynamics/Dynamics/btRigidBody.h>

#include <memory>
#include <vector>

#include "engine/physics/bounded.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/report.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/shown.h"

namespace engine {

inline Vec3 FromBullet(const btVector3& v) {
    return {v.x(), v.y(), v.z()};
}

// A collider that is switched on. It has a body of its own unless it is a part of a dynamic one.
struct ColliderState {
    Collider* collider;
    std::uint32_t serial;  // grows; pairs are kept in this order
    BodyState* carrier = nullptr;
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btRigidBody> body;
    Vec3 scale{0};
    std::uint32_t pose = 0;
    bool changed = true;
};

// A dynamic body.
struct BodyState {
    Rigidbody* rigidbody;
    std::unique_ptr<btCompoundShape> shape;
    std::unique_ptr<btRigidBody> body;
    std::vector<ColliderState*> parts;
    std::vector<ColliderState*> owners;  // of the compound's children
    Vec3 massCenter{0};                  // from the object's place, turned with it
    Vec3 scale{1};
    Vec3 speedBefore{0};
    std::uint32_t tree = 0;
    ShownPlace shown;
    Quat rotation{1, 0, 0, 0};  // as written to the object
    bool changed = true;
};

struct Contact {
    std::uint32_t first, second;  // serials, first < second
    Ref<Collider> a, b;
    bool trigger;
    bool reported;
    float depth;            // below 0: they overlap
    Vec3 point, normal;     // towards a
    Vec3 relativeVelocity;  // of b, seen from a
    bool operator<(const Contact& o) const { return first != o.first ? first < o.first : second < o.second; }
    bool SamePair(const Contact& o) const { return first == o.first && second == o.second; }
};

struct PhysicsWorld {
    PhysicsWorld();
    ~PhysicsWorld();
    PhysicsWorld(const PhysicsWorld&) = delete;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void EndContactsOf(Collider& collider);
    void Add(Rigidbody& rigidbody);
    void Remove(Rigidbody& rigidbody);
    void Ignore(Collider& a, Collider& b, bool ignore);

    void Step();
    void Show(float share);
    const std::vector<std::unique_ptr<ColliderState>>& Colliders() const { return colliders; }

    Vec3 gravity{0, -9.81f, 0};

private:
    void GatherParts(BodyState& state);
    void BuildBody(BodyState& state);
    void BuildBody(ColliderState& state);
    void DropBody(std::unique_ptr<btRigidBody>& body);
    void ApplyIgnored(const ColliderState& state);
    btRigidBody* BodyOf(const ColliderState& state) const;
    void FollowObjects();
    void FollowObject(BodyState& state);
    void ApplyForces(BodyState& state);
    void MoveObjects();
    void CollectContacts();
    void AddContact(ColliderState& a, ColliderState& b, const btManifoldPoint& point, bool swapped);
    void Report();
    void Tell(Contact& contact, ContactMoment moment);

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};

    std::vector<std::unique_ptr<ColliderState>> colliders;  // by serial
    std::vector<std::unique_ptr<BodyState>> bodies;
    std::vector<Contact> contacts, before;  // sorted
    std::vector<std::pair<Ref<Collider>, Ref<Collider>>> ignored;
    std::uint32_t lastSerial = 0;
};

PhysicsWorld& World3D();  // of the running app

}  // namespace engine
