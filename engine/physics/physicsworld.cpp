/*
 * Keeps a Bullet world in step with the game objects and writes back what the simulation did.
 * Colliders without a Rigidbody, and triggers, get kinematic bodies of their own; the others
 * become parts of one compound body, held by their Rigidbody's BodyState. Step fixes the order:
 * changes to objects go into the bodies, which are rebuilt where parts, shape or scale differ,
 * then come speeds and forces; Bullet runs once, the results return to the objects, and contacts
 * are told last. Add and Remove build no bodies but leave that to the next Step.
 */
#include "engine/physics/physicsworld.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/core/appstatic.h"

namespace engine {

namespace {

// Two bodies meet only if each one's mask holds the other's group. Standing colliders leave out
// kStanding, so two of them never pair, while a volume pairs with all three groups.
enum Group { kMoving = 1, kStanding = 2, kVolume = 4 };

constexpr float kJump = 1;           // units in one step: put there, not moved there
constexpr float kSleepAfter = 0.5f;  // seconds

btVector3 ToBullet(Vec3 v) {
    v = Bounded(v);
    return {v.x, v.y, v.z};
}
btQuaternion ToBullet(const Quat& q) {
    // The libraries order the parts differently: Bullet's constructor takes w last, glm's takes it
    // first.
    return {q.x, q.y, q.z, q.w};
}
Quat FromBullet(const btQuaternion& q) {
    return {q.w(), q.x(), q.y(), q.z()};
}

// Bullet knows no scale and no mirroring: the first goes into the shape, the second too, as a negative scale of x.
struct Pose {
    Vec3 position;
    Quat rotation;
    Vec3 scale;
};

Pose PoseOf(const GameObject& object) {
    const Mat4& m = object.LocalToWorld();
    glm::mat3 axes(m);
    Vec3 scale(glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2]));
    // Lengths lose the sign, so a mirrored object is given a negative x. A scale of (2, -1, 1)
    // becomes (-2, 1, 1) with half a turn about z, which makes the same matrix.
    if (glm::determinant(axes) < 0) scale.x = -scale.x;
    for (int i = 0; i < 3; ++i) {
        // Catches NaN as well. Such an axis cannot be divided by its length, so the object's own
        // rotation is taken.
        if (!(std::abs(scale[i]) > 0 && std::abs(scale[i]) < INFINITY)) return {Vec3(m[3]), object.Rotation(), scale};
        axes[i] /= scale[i];
    }
    return {Vec3(m[3]), glm::normalize(glm::quat_cast(axes)), scale};
}

bool SameScale(Vec3 a, Vec3 b) {  // turning an object changes the last digits
    return glm::all(glm::lessThanEqual(glm::abs(a - b), glm::abs(a) * 1e-4f));
}

btTransform TransformOf(const Pose& pose, Vec3 localCenter) {
    return btTransform(ToBullet(pose.rotation), ToBullet(pose.position + pose.rotation * (localCenter * pose.scale)));
}

// A shape of several pieces is added piece by piece, as Bullet names only the innermost child of a contact.
void AddPart(BodyState& state, ColliderState& part, const btTransform& place) {
    auto* pieces = dynamic_cast<btCompoundShape*>(part.shape.get());
    for (int i = 0; i < (pieces ? pieces->getNumChildShapes() : 1); ++i) {
        state.shape->addChildShape(place, pieces ? pieces->getChildShape(i) : part.shape.get());
        // One entry for each child added, so a child's index in the compound also finds its
        // collider here.
        state.owners.push_back(&part);
    }
}

void SetMaterial(btRigidBody& body, float friction, float bounce) {
    body.setFriction(friction);
    body.setRestitution(bounce);
}

}  // namespace

PhysicsWorld& World3D() {
    static AppStatic<std::unique_ptr<PhysicsWorld>> world([] { return std::make_unique<PhysicsWorld>(); });
    return **world;
}

PhysicsWorld::PhysicsWorld() {
    gDeactivationTime = kSleepAfter;
    broadphase.m_cupdates = 100;  // with fewer, ended overlaps stay in the list when several pairs part at once
    world.setForceUpdateAllAabbs(false);
}

PhysicsWorld::~PhysicsWorld() {
    for (auto& state : colliders) {
        // Bodies must leave the world before they are freed, and a cleared state makes a later
        // Remove return at once.
        DropBody(state->body);
        state->collider->state = nullptr;
    }
    for (auto& state : bodies) {
        DropBody(state->body);
        state->rigidbody->state = nullptr;
    }
}

void PhysicsWorld::Add(Collider& collider) {
    if (collider.state) return;
    // Held by pointer, as colliders, parts and owners keep the address of a state while the list
    // grows. Serials rise, so appending keeps the list in their order.
    auto& state = colliders.emplace_back(std::make_unique<ColliderState>());
    state->collider = &collider;
    state->serial = ++lastSerial;
    collider.state = state.get();
}

void PhysicsWorld::Remove(Collider& collider) {
    if (!collider.state) return;
    ColliderState* state = collider.state;
    if (state->carrier) {
        // GatherParts goes through the old parts later and would otherwise reach a freed state.
        std::erase(state->carrier->parts, state);
        state->carrier->changed = true;
    }
    for (const Contact& contact : contacts) {  // what rested on it falls
        if (contact.trigger || (contact.first != state->serial && contact.second != state->serial)) continue;
        Collider* other = (contact.first == state->serial ? contact.b : contact.a).Get();
        if (other && other->state && other->state->carrier) other->state->carrier->rigidbody->Wake();
    }
    DropBody(state->body);
    collider.state = nullptr;
    std::erase_if(colliders, [&](const auto& entry) { return entry.get() == state; });
}

void PhysicsWorld::Add(Rigidbody& rigidbody) {
    if (rigidbody.state) return;
    auto& state = bodies.emplace_back(std::make_unique<BodyState>());
    state->rigidbody = &rigidbody;
    state->shown.Begin(rigidbody.object());
    rigidbody.state = state.get();
}

void PhysicsWorld::Remove(Rigidbody& rigidbody) {
    if (!rigidbody.state) return;
    BodyState* state = rigidbody.state;
    // Without a carrier and marked as changed, a part gets a body of its own in the next
    // FollowObjects.
    for (ColliderState* part : state->parts) part->carrier = nullptr, part->changed = true;
    DropBody(state->body);
    rigidbody.state = nullptr;
    std::erase_if(bodies, [&](const auto& entry) { return entry.get() == state; });
}

// Takes the body out of the world before freeing it. ApplyIgnored enters a pair on both bodies, so
// this body's own list names those that hold its address. Null is allowed, as a collider may have
// no body.
void PhysicsWorld::DropBody(std::unique_ptr<btRigidBody>& body) {
    if (!body) return;
    // Those that ignore it know only its place in memory, which another body may take.
    for (int i = 0; i < body->getNumObjectsWithoutCollision(); ++i)
        const_cast<btCollisionObject*>(body->getObjectWithoutCollision(i))->setIgnoreCollisionCheck(body.get(), false);
    world.removeRigidBody(body.get());
    body.reset();
}

void PhysicsWorld::Step() {
    FollowObjects();
    for (auto& state : bodies) ApplyForces(*state);
    // With 0 substeps Bullet makes one step of just this length and interpolates nothing.
    world.stepSimulation(kPhysicsStep, 0);
    MoveObjects();
    CollectContacts();
    Report();
}

// --- objects to bodies ---------------------------------------------------------------------------------------------

void PhysicsWorld::FollowObjects() {
    // Bodies go first: GatherParts settles which colliders are carried, and the loop below skips
    // those and builds the rest.
    for (auto& state : bodies) FollowObject(*state);
    for (auto& state : colliders) {
        if (state->carrier) continue;
        const GameObject& object = state->collider->object();
        if (!state->changed && state->pose == object.PoseVersion()) {
            if (state->body && state->body->isActive()) {
                // Bullet works out the speed of a kinematic body from its movement only while it
                // is awake. Put to sleep with its last speed, it would go on dragging what touches
                // it.
                state->body->setLinearVelocity({0, 0, 0});
                state->body->setAngularVelocity({0, 0, 0});
                state->body->forceActivationState(ISLAND_SLEEPING);  // saves work, and what rests on it may sleep too
            }
            continue;
        }
        const Pose pose = PoseOf(object);
        if (state->changed || !SameScale(pose.scale, state->scale)) {
            state->scale = pose.scale;
            BuildBody(*state);
        }
        state->pose = object.PoseVersion();
        if (!state->body) continue;
        const btTransform place = TransformOf(pose, state->collider->center);
        // Bullet takes the speed from the way between the interpolation transform and the new
        // place. A move of 0.1 units pushes what is in the way; a move of 5 sets both equal and
        // gives no speed.
        if (place.getOrigin().distance(state->body->getWorldTransform().getOrigin()) > kJump)
            state->body->setInterpolationWorldTransform(place);  // no speed that would throw others about
        state->body->setWorldTransform(place);
        state->body->forceActivationState(DISABLE_DEACTIVATION);
    }
}

void PhysicsWorld::FollowObject(BodyState& state) {
    GameObject& object = state.rigidbody->object();
    const bool moved = state.shown.Restore(object), turned = object.Rotation() != state.rotation;
    state.rotation = object.Rotation();
    if (state.tree != object.TreeVersion() || state.changed) GatherParts(state);
    const Pose pose = PoseOf(object);
    if (state.changed || !SameScale(pose.scale, state.scale)) {
        state.rigidbody->Wake();  // or nobody would notice what it touches now
        // `changed` begins as true, so a body exists whenever the lines below are reached.
        return BuildBody(state);
    }
    if (!moved && !turned) return;
    btTransform place = state.body->getWorldTransform();
    if (turned) place.setRotation(ToBullet(pose.rotation));
    // Bullet's origin is the centre of mass, not the object's place: with massCenter (0, 1, 0), an
    // unturned object at (0, 5, 0) has its body at (0, 6, 0). MoveObjects takes the same offset
    // off again.
    place.setOrigin(ToBullet(pose.position + FromBullet(place.getRotation()) * state.massCenter));
    state.body->setWorldTransform(place);
    state.body->setInterpolationWorldTransform(place);
    if (moved) state.rigidbody->Wake();
}

void PhysicsWorld::GatherParts(BodyState& state) {
    state.tree = state.rigidbody->object().TreeVersion();
    std::vector<ColliderState*> parts;
    for (auto& part : colliders) {
        Collider& collider = *part->collider;
        if (collider.trigger || !collider.object().IsChildOf(state.rigidbody->object())) continue;
        if (collider.Body() == state.rigidbody) parts.push_back(part.get());
    }
    // The tree may change without touching this body's parts, and then nothing is rebuilt.
    // Comparing the lists works because `colliders` keeps its order.
    if (parts == state.parts && !state.changed) return;
    // Old parts are let go before the new ones are taken, so one found in both lists ends with its
    // carrier set.
    for (ColliderState* part : state.parts) part->carrier = nullptr, part->changed = true;
    for (ColliderState* part : parts) {
        part->carrier = &state;
        DropBody(part->body);
    }
    state.parts = std::move(parts);
    state.changed = true;
}

void PhysicsWorld::BuildBody(BodyState& state) {
    const Rigidbody& rigidbody = *state.rigidbody;
    // Bullet takes a mass of 0 for a body that never moves.
    const float mass = std::max(Bounded(rigidbody.mass), 0.001f);
    const Pose pose = PoseOf(rigidbody.object());
    DropBody(state.body);
    state.changed = false;
    state.scale = pose.scale;
    state.owners.clear();
    state.shape = std::make_unique<btCompoundShape>();
    state.massCenter = Vec3(0);
    if (state.parts.empty()) {  // falls, but touches nothing
        state.body = std::make_unique<btRigidBody>(mass, nullptr, state.shape.get());
    } else {
        const Quat toBody = glm::conjugate(pose.rotation);
        std::vector<btTransform> places;
        for (ColliderState* part : state.parts) {
            const Pose at = PoseOf(part->collider->object());
            part->scale = at.scale;
            part->changed = false;
            part->shape = part->collider->MakeShape(at.scale);
            const btTransform place = TransformOf(at, part->collider->center);
            const Vec3 local = toBody * (FromBullet(place.getOrigin()) - pose.position);
            // Equal rotations give an exact identity, not one with rounding errors, as the test
            // for a single shape below compares exactly.
            const bool turned = part->collider->object().Rotation() != rigidbody.object().Rotation();
            places.emplace_back(turned ? ToBullet(toBody * at.rotation) : btQuaternion::getIdentity(), ToBullet(local));
            // The plain mean of the parts' places, whatever their size: parts at x 0 and 2 give 1,
            // and then lie at -1 and 1. A single part lands on exactly 0.
            state.massCenter += local / static_cast<float>(state.parts.size());
        }
        for (std::size_t i = 0; i < places.size(); ++i) {
            places[i].getOrigin() -= ToBullet(state.massCenter);
            AddPart(state, *state.parts[i], places[i]);
        }
        // Bullet sweeps fast bodies only when they are one convex shape.
        const bool single = state.owners.size() == 1 && state.shape->getChildTransform(0) == btTransform::getIdentity();
        btCollisionShape* shape = single ? state.shape->getChildShape(0) : state.shape.get();
        btVector3 inertia;
        shape->calculateLocalInertia(mass, inertia);
        state.body = std::make_unique<btRigidBody>(mass, nullptr, shape, inertia);
        btVector3 low, high;
        state.shape->getAabb(btTransform::getIdentity(), low, high);
        const btVector3 half = (high - low) / 2;
        // Half the thinnest side. Half sizes of 0.5, 0.1 and 2 give 0.1, so a move of more than
        // 0.1 in one step is swept, with a sphere of radius 0.08.
        const float thickness = std::min({half.x(), half.y(), half.z()});
        state.body->setCcdMotionThreshold(thickness);
        state.body->setCcdSweptSphereRadius(thickness * 0.8f);
    }
    btRigidBody& body = *state.body;
    body.setWorldTransform(
        btTransform(ToBullet(pose.rotation), ToBullet(pose.position + pose.rotation * state.massCenter)));
    body.setInterpolationWorldTransform(body.getWorldTransform());
    body.setUserPointer(&state);
    // Bullet keeps a share of 1 - damping of the speed per second, which makes exp(-drag) here: a
    // drag of 1 leaves about 37% after one second.
    body.setDamping(1 - std::exp(-rigidbody.drag), 1 - std::exp(-rigidbody.angularDrag));
    body.setSleepingThresholds(0.05f, 0.2f);
    SetMaterial(body, rigidbody.friction, rigidbody.bounce);
    body.setRollingFriction(rigidbody.rollingFriction);
    if (rigidbody.freezeRotation) body.setAngularFactor(0.0f);
    // Has to be set before the body is added, or Bullet gives it the world's gravity; ApplyForces
    // sets the body's own before a step.
    body.setFlags(BT_DISABLE_WORLD_GRAVITY);
    world.addRigidBody(&body, kMoving, kMoving | kStanding | kVolume);
    for (ColliderState* part : state.parts) ApplyIgnored(*part);
}

void PhysicsWorld::BuildBody(ColliderState& state) {
    DropBody(state.body);
    state.changed = false;
    state.shape = state.collider->MakeShape(state.scale);
    if (auto* pieces = dynamic_cast<btCompoundShape*>(state.shape.get()); pieces && !pieces->getNumChildShapes())
        return;
    state.body = std::make_unique<btRigidBody>(0.0f, nullptr, state.shape.get());
    btRigidBody& body = *state.body;
    const bool trigger = state.collider->trigger;
    const btTransform place = TransformOf(PoseOf(state.collider->object()), state.collider->center);
    body.setWorldTransform(place);
    body.setInterpolationWorldTransform(place);
    body.setUserPointer(nullptr);
    body.setUserIndex(static_cast<int>(state.serial));
    body.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT |
                           (trigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
    body.forceActivationState(DISABLE_DEACTIVATION);
    // Bullet multiplies the values of both sides: 0.4 against 1 stays 0.4.
    SetMaterial(body, 1, 1);  // the moving body's own values count
    world.addRigidBody(&body, trigger ? kVolume : kStanding, kMoving | kVolume | (trigger ? kStanding : 0));
    ApplyIgnored(state);
}

void PhysicsWorld::ApplyForces(BodyState& state) {
    Rigidbody& rigidbody = *state.rigidbody;
    btRigidBody& body = *state.body;
    if (rigidbody.sleeping) {
        if (body.isActive()) body.forceActivationState(ISLAND_SLEEPING);
        state.speedBefore = Vec3(0);
        return;
    }
    if (!body.isActive()) {
        body.forceActivationState(ACTIVE_TAG);
        // With the old time left standing, a body that is still slow would soon be put back to
        // sleep.
        body.setDeactivationTime(0);
    }
    body.setGravity(ToBullet(rigidbody.useGravity ? gravity : Vec3(0)));
    body.setLinearVelocity(ToBullet(rigidbody.velocity));
    body.setAngularVelocity(ToBullet(glm::radians(rigidbody.angularVelocity)));
    body.applyCentralForce(ToBullet(rigidbody.force));
    rigidbody.force = Vec3(0);
    // MoveObjects overwrites the velocity with the one after the impact, so the one before is kept
    // here.
    state.speedBefore = rigidbody.velocity;
}

// --- bodies to objects ---------------------------------------------------------------------------------------------

void PhysicsWorld::MoveObjects() {
    for (auto& state : bodies) {
        Rigidbody& rigidbody = *state->rigidbody;
        const btRigidBody& body = *state->body;
        const bool slept = rigidbody.sleeping;
        rigidbody.sleeping = !body.isActive();
        if (rigidbody.sleeping) rigidbody.velocity = rigidbody.angularVelocity = Vec3(0);
        // The step in which a body falls asleep still writes its last place; only later ones are
        // skipped.
        if (slept && rigidbody.sleeping) continue;
        if (!rigidbody.sleeping) {
            rigidbody.velocity = FromBullet(body.getLinearVelocity());
            rigidbody.angularVelocity = glm::degrees(FromBullet(body.getAngularVelocity()));
        }
        const btTransform& place = body.getWorldTransform();
        const Quat rotation = FromBullet(place.getRotation());
        GameObject& object = rigidbody.object();
        if (!rigidbody.freezeRotation) object.SetRotation(rotation);
        // Read back from the object, which with freezeRotation still has its old value; noting the
        // body's rotation instead could make FollowObject see a turn that nobody made.
        state->rotation = object.Rotation();
        state->shown.Move(object, FromBullet(place.getOrigin()) - rotation * state->massCenter);
    }
}

void PhysicsWorld::Show(float share) {
    for (auto& state : bodies) state->shown.Show(state->rigidbody->object(), share);
}

// --- what passes through what --------------------------------------------------------------------------------------

btRigidBody* PhysicsWorld::BodyOf(const ColliderState& state) const {
    return state.carrier ? state.carrier->body.get() : state.body.get();
}

void PhysicsWorld::Ignore(Collider& a, Collider& b, bool ignore) {
    const auto isPair = [&](const auto& pair) {
        return (pair.first == &a && pair.second == &b) || (pair.first == &b && pair.second == &a);
    };
    if (std::ranges::any_of(ignored, isPair) == ignore) return;
    std::erase_if(ignored, [&](const auto& pair) { return !pair.first || !pair.second || isPair(pair); });
    if (ignore) ignored.emplace_back(&a, &b);
    a.ShapeChanged(), b.ShapeChanged();  // their bodies are made anew
}

void PhysicsWorld::ApplyIgnored(const ColliderState& state) {
    for (auto& [a, b] : ignored) {
        const Collider* other = a == state.collider ? b.Get() : b == state.collider ? a.Get() : nullptr;
        if (!other || !other->state) continue;
        btRigidBody *own = BodyOf(state), *others = BodyOf(*other->state);
        // Not built yet: its own BuildBody comes here later and enters the pair on both bodies.
        if (!others) continue;
        own->setIgnoreCollisionCheck(others, true);
        others->setIgnoreCollisionCheck(own, true);
    }
}

}  // namespace engine
