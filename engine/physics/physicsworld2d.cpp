/*
 * Keeps a Box2D world in step with the colliders and rigidbodies that are switched on. Each step
 * brings the places of the objects to the bodies, applies forces, lets the library move, and
 * writes the results back. A dynamic rigidbody has one body that carries the fixtures of its
 * colliders; a collider without such a carrier has a kinematic body of its own. Changes are noted
 * as flags and versions, from which the next step sees what to rebuild. The questions at the end
 * read the objects as they stand now, not the bodies.
 */
#include "engine/physics/physicsworld2d.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/appstatic.h"

namespace engine {

namespace {

constexpr float kJump2D = 1;  // units in one step: put there, not moved there
constexpr float kNoMove = 1e-5f;

// Where an object stands in the plane. A mirrored or turned-round one has a scale below 0 in x.
struct Pose2D {
    Vec2 position;
    float angle;  // radians
    Vec2 scale;
    b2Transform Place() const { return {ToBox(position), b2Rot(angle)}; }
};

// Takes the angle from the y axis: turned by 90 degrees it points to (-1, 0), and atan2(1, 0) is a
// quarter turn. The width is measured across that direction, so it keeps its sign: x = (-2, 0)
// with up = (0, 1) gives -2.
Pose2D Pose2DOf(const GameObject& object) {
    const Mat4& m = object.LocalToWorld();
    const Vec2 x(m[0]), y(m[1]);
    const float height = glm::length(y);
    // Written this way round so that NaN fails too. Scale 0 then stands for an object without a
    // usable size.
    if (!(height > 0 && height < INFINITY)) return {Vec2(m[3]), 0, {0, 0}};
    const Vec2 up = y / height;
    return {Vec2(m[3]), up.x == 0 && up.y > 0 ? 0 : std::atan2(-up.x, up.y), {x.x * up.y - x.y * up.x, height}};
}

bool SameScale(Vec2 a, Vec2 b) {  // turning an object changes the last digits
    // The limit is relative to a: for 2 it is 0.0002, while 0 matches only 0.
    return glm::all(glm::lessThanEqual(glm::abs(a - b), glm::abs(a) * 1e-4f));
}

// All solid parts of one density. The library ends the program for a body that would turn too easily, as small parts
// far from its middle do by rounding: it doesn't turn then.
b2MassData MassOf(const BodyState2D& state, float wanted) {
    b2MassData sum{0, b2Vec2_zero, 0};
    for (const ColliderState2D* part : state.parts)
        for (const b2Fixture* fixture : part->fixtures) {
            if (fixture->IsSensor()) continue;
            b2MassData own;
            // With density 1 the mass is the area. The inertia is about the origin of the body,
            // not the part's own centre, so the parts can simply be added.
            fixture->GetShape()->ComputeMass(&own, 1);
            sum.mass += own.mass;
            sum.center += own.mass * own.center;
            sum.I += own.I;
        }
    const float share = sum.mass > 0 ? 1 / sum.mass : 0;
    const float mass = std::max(Bounded(wanted), 0.001f);
    // Areas of 1 and 3 with a wanted mass of 8 give a share of 1/4, so the parts weigh 2 and 6.
    // Without solid parts the share is 0: the mass stays, but the inertia is 0.
    sum = {mass, share * sum.center, sum.I * share * mass};
    // SetMassData moves the inertia from the origin to the centre by this same subtraction; given
    // 0, it skips that and the body doesn't turn.
    if (!(sum.I - mass * b2Dot(sum.center, sum.center) > 0)) sum.I = 0;
    return sum;
}

}  // namespace

PhysicsWorld2D& World2D() {
    static AppStatic<std::unique_ptr<PhysicsWorld2D>> world([] { return std::make_unique<PhysicsWorld2D>(); });
    return **world;
}

PhysicsWorld2D::PhysicsWorld2D() {
    world.SetContactListener(this);
}

// Clears the pointers back into the world, so that a component still there holds no freed state
// and a Remove for it returns at once.
PhysicsWorld2D::~PhysicsWorld2D() {
    world.SetContactListener(nullptr);
    for (auto& state : colliders) state->collider->state = nullptr;
    for (auto& state : bodies) state->rigidbody->state = nullptr;
}

void PhysicsWorld2D::Add(Collider2D& collider) {
    if (collider.state) return;
    // Held by pointer, so the state keeps its address when the list grows: fixtures, carriers and
    // the collider point to it. Appending with a growing serial keeps the list sorted.
    auto& state = colliders.emplace_back(std::make_unique<ColliderState2D>());
    state->collider = &collider;
    state->serial = ++lastSerial;
    collider.state = state.get();
}

void PhysicsWorld2D::Remove(Collider2D& collider) {
    ColliderState2D* state = collider.state;
    if (!state) return;
    // The fixtures go first, while the state they point to still exists. The carrier is marked
    // because its mass and centre were worked out with this part.
    DropBody(*state);
    if (state->carrier) {
        std::erase(state->carrier->parts, state);
        state->carrier->changed = true;
    }
    collider.state = nullptr;
    std::erase_if(colliders, [&](const auto& entry) { return entry.get() == state; });
}

void PhysicsWorld2D::Add(Rigidbody2D& rigidbody) {
    if (rigidbody.state) return;
    auto& state = bodies.emplace_back(std::make_unique<BodyState2D>());
    state->rigidbody = &rigidbody;
    // Starts the shown place where the object is, so there is nothing to blend until a step has
    // moved it.
    state->shown.Begin(rigidbody.object());
    rigidbody.state = state.get();
}

void PhysicsWorld2D::Remove(Rigidbody2D& rigidbody) {
    BodyState2D* state = rigidbody.state;
    if (!state) return;
    DropBody(*state);
    rigidbody.state = nullptr;
    std::erase_if(bodies, [&](const auto& entry) { return entry.get() == state; });
}

// Its own body, or its part of another's.
void PhysicsWorld2D::DropBody(ColliderState2D& state) {
    // Only one of the two can hold fixtures. If the carrier has dropped its body, the library has
    // destroyed them with it and the list is empty.
    if (state.body)
        world.DestroyBody(state.body);
    else if (state.carrier && state.carrier->body)
        for (b2Fixture* fixture : state.fixtures) state.carrier->body->DestroyFixture(fixture);
    state.body = nullptr;
    state.fixtures.clear();
}

// Sets the parts free and marks them changed, so that FollowObjects builds them bodies of their
// own unless a carrier gathers them again.
void PhysicsWorld2D::DropBody(BodyState2D& state) {
    for (ColliderState2D* part : state.parts) {
        part->carrier = nullptr;
        part->changed = true;
        part->fixtures.clear();
    }
    state.parts.clear();
    if (state.body) world.DestroyBody(state.body);
    state.body = nullptr;
}

void PhysicsWorld2D::Step() {
    world.SetGravity(gravity);
    FollowObjects();
    for (auto& state : bodies)
        if (state->body) ApplyForces(*state);
    // 8 rounds for velocities and 3 for positions. FollowObjects has to run before this and before
    // ApplyForces, as it creates missing bodies; MoveObjects then reads what came out.
    world.Step(kPhysicsStep, 8, 3);
    MoveObjects();
    FindCovered();
    Report();
}

// --- objects to bodies ---------------------------------------------------------------------------------------------

void PhysicsWorld2D::FollowObjects() {
    // Rigidbodies come before colliders: they gather or release their parts here, and the loop
    // below serves just those left without a carrier.
    for (auto& state : bodies) {
        if (state->rigidbody->kinematic)
            MoveKinematic(*state);
        else
            FollowObject(*state);
        state->changed = false;
    }
    for (auto& state : colliders) {
        if (state->carrier) continue;
        const GameObject& object = state->collider->object();
        const Pose2D pose = Pose2DOf(object);
        if (state->changed || state->pose != object.PoseVersion()) {
            // A new place alone keeps the body; another scale needs new shapes.
            if (!state->body || state->changed || !SameScale(pose.scale, state->scale)) BuildBody(*state);
            state->pose = object.PoseVersion();
            const Vec2 way = pose.position - FromBox(state->body->GetPosition());
            if (glm::length(way) > kJump2D) state->body->SetTransform(ToBox(pose.position), pose.angle);
        }
        // Moved, not put there: so it carries what stands on it.
        const Vec2 way = pose.position - FromBox(state->body->GetPosition());
        // The shorter way round: from 170 to -170 degrees is a turn of 20, not of -340.
        const float turn = std::remainder(pose.angle - state->body->GetAngle(), 2 * b2_pi);
        const bool moves = glm::length(way) > kNoMove || std::abs(turn) > kNoMove;
        // The speed that arrives in exactly one step: 0.1 units in 0.02 s is 5 units per second.
        // It must be set back to 0, or the body would drift on. Leaving out tiny differences keeps
        // rounding from waking it.
        state->body->SetLinearVelocity(moves ? ToBox(way / kPhysicsStep) : b2Vec2_zero);
        state->body->SetAngularVelocity(moves ? turn / kPhysicsStep : 0);
    }
}

// Writes the target to the object before the colliders are followed, so they see the new place in
// this same step and get a velocity towards it. A target is used once.
void PhysicsWorld2D::MoveKinematic(BodyState2D& state) {
    if (state.body) DropBody(state);
    Rigidbody2D& rigidbody = *state.rigidbody;
    state.shown.Restore(rigidbody.object());
    if (!rigidbody.target) return;
    state.shown.Move(rigidbody.object(), Vec3(*rigidbody.target, rigidbody.object().Position().z));
    rigidbody.target.reset();
}

void PhysicsWorld2D::FollowObject(BodyState2D& state) {
    GameObject& object = state.rigidbody->object();
    // Has to come before the pose is read: Show may have left the object between two places.
    const bool moved = state.shown.Restore(object);
    const Pose2D pose = Pose2DOf(object);
    if (!state.body || state.changed || state.tree != object.TreeVersion() || !SameScale(pose.scale, state.scale))
        return GatherParts(state);
    // Compared with the angle read back from the object, not with the body's, so rounding on the
    // way through the object doesn't count as a turn.
    const bool turned = std::abs(pose.angle - state.angle) > kNoMove;
    if (!moved && !turned) return;
    state.angle = pose.angle;
    // If the object was only moved, the body keeps its own more exact angle.
    state.body->SetTransform(ToBox(pose.position), turned ? pose.angle : state.body->GetAngle());
    state.rigidbody->Wake();
}

void PhysicsWorld2D::GatherParts(BodyState2D& state) {
    const Rigidbody2D& rigidbody = *state.rigidbody;
    const Pose2D pose = Pose2DOf(rigidbody.object());
    // The old body goes first, which also frees its parts. Velocity isn't lost: the component
    // holds it, and ApplyForces writes it to the new body.
    DropBody(state);
    state.tree = rigidbody.object().TreeVersion();
    state.scale = pose.scale;
    state.angle = pose.angle;

    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = ToBox(pose.position);
    definition.angle = pose.angle;
    definition.linearDamping = std::max(Bounded(rigidbody.drag), 0.0f);
    definition.angularDamping = std::max(Bounded(rigidbody.angularDrag), 0.0f);
    definition.fixedRotation = rigidbody.freezeRotation;
    state.body = world.CreateBody(&definition);
    // The new body is awake. Were this still true, ApplyForces would take that for a wake-up by
    // the library and end the sleep of the component.
    state.asleep = false;
    for (auto& part : colliders) {
        const GameObject& object = part->collider->object();
        // A collider below this object may belong to another rigidbody, so Body() decides.
        if (!object.IsChildOf(rigidbody.object()) || part->collider->Body() != &rigidbody) continue;
        DropBody(*part);
        part->carrier = &state;
        part->changed = false;
        part->pose = object.PoseVersion();
        state.parts.push_back(part.get());
        const Pose2D at = Pose2DOf(object);
        // The place of the part as seen from the body: body at (10, 0) turned by 90 degrees, part
        // at (12, 1), gives (1, -2).
        AddFixtures(*part, *state.body, part->collider->MakeShapes(at.scale, b2MulT(pose.Place(), at.Place())));
    }
    // Set after all fixtures are in, as it sums over them. They have density 0, so creating them
    // doesn't work out a mass.
    const b2MassData mass = MassOf(state, rigidbody.mass);
    state.body->SetMassData(&mass);
}

void PhysicsWorld2D::BuildBody(ColliderState2D& state) {
    const Pose2D pose = Pose2DOf(state.collider->object());
    DropBody(state);
    state.changed = false;
    state.scale = pose.scale;
    b2BodyDef definition;
    // Kinematic even if it never moves: it can be given a velocity, and no dynamic body can push
    // it.
    definition.type = b2_kinematicBody;
    definition.position = ToBox(pose.position);
    definition.angle = pose.angle;
    state.body = world.CreateBody(&definition);
    AddFixtures(state, *state.body, state.collider->MakeShapes(pose.scale, {b2Vec2_zero, b2Rot(0)}));
}

void PhysicsWorld2D::AddFixtures(ColliderState2D& state, b2Body& body, const Shapes2D& shapes) {
    const Collider2D& collider = *state.collider;
    for (const auto& shape : shapes) {
        b2FixtureDef definition;
        // CreateFixture copies the shape, so the caller may pass a temporary list.
        definition.shape = shape.get();
        definition.friction = collider.material.friction;
        definition.restitution = collider.material.bounce;
        // Lets slow contacts bounce too.
        definition.restitutionThreshold = 0;
        definition.isSensor = collider.trigger;
        definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&state);
        state.fixtures.push_back(body.CreateFixture(&definition));
    }
}

void PhysicsWorld2D::ApplyForces(BodyState2D& state) {
    Rigidbody2D& rigidbody = *state.rigidbody;
    b2Body& body = *state.body;
    if (rigidbody.sleeping && state.asleep && body.IsAwake()) rigidbody.sleeping = false;  // what it stood on has gone
    // The library sets its own velocity to 0 here. The component keeps its copy, which is written
    // back once it wakes.
    if (rigidbody.sleeping) return body.SetAwake(false);
    body.SetAwake(true);
    body.SetGravityScale(rigidbody.gravityScale);
    // The component's velocity is the true one, so what was set between steps takes effect here.
    // Angles are degrees there and radians in the library.
    body.SetLinearVelocity(ToBox(rigidbody.velocity));
    body.SetAngularVelocity(glm::radians(rigidbody.angularVelocity));
    body.ApplyForceToCenter(ToBox(rigidbody.force), false);
    // Used up: with mass 2, a force of 5 adds 0.05 units per second in this one step.
    rigidbody.force = Vec2(0);
}

// --- bodies to objects ---------------------------------------------------------------------------------------------

void PhysicsWorld2D::MoveObjects() {
    for (auto& state : bodies) {
        if (!state->body) continue;
        Rigidbody2D& rigidbody = *state->rigidbody;
        state->asleep = !state->body->IsAwake();
        if (state->asleep && rigidbody.sleeping) continue;  // keeps its velocity
        // A body touched during the step is awake again, so this also ends a sleep asked for by
        // Sleep().
        rigidbody.sleeping = state->asleep;
        rigidbody.velocity = FromBox(state->body->GetLinearVelocity());
        rigidbody.angularVelocity = glm::degrees(state->body->GetAngularVelocity());
        GameObject& object = rigidbody.object();
        const Vec2 position = FromBox(state->body->GetPosition());
        const float angle = state->body->GetAngle();
        if (std::abs(angle - state->angle) > kNoMove) {
            const Vec3 euler = object.Euler();
            object.SetEuler({euler.x, euler.y, glm::degrees(angle)});
        }
        // Read back, because the object may hold a slightly different angle after the conversion
        // to degrees.
        state->angle = Pose2DOf(object).angle;
        state->shown.Move(object, Vec3(position, object.Position().z));
    }
}

void PhysicsWorld2D::Show(float share) {
    for (auto& state : bodies) state->shown.Show(state->rigidbody->object(), share);
}

// --- questions -----------------------------------------------------------------------------------------------------

b2Transform PhysicsWorld2D::PlaceOf(const Collider2D& collider) {
    return Pose2DOf(collider.object()).Place();
}

// The shapes don't contain place or angle, so a moving object keeps them until its scale changes.
// The reference is good until they are made again.
const Shapes2D& PhysicsWorld2D::ShapesOf(ColliderState2D& state) {
    const Vec2 scale = Pose2DOf(state.collider->object()).scale;
    if (state.shapes.empty() || !SameScale(scale, state.shapeScale)) {
        state.shapes = state.collider->MakeShapes(scale, {b2Vec2_zero, b2Rot(0)});
        state.shapeScale = scale;
    }
    return state.shapes;
}

bool PhysicsWorld2D::Touch(ColliderState2D& a, ColliderState2D& b) {
    // A cheap test first. Bounds that share just an edge go on to the exact one.
    const Rect boundsA = a.collider->WorldBounds(), boundsB = b.collider->WorldBounds();
    if (boundsA.x > boundsB.x + boundsB.width || boundsB.x > boundsA.x + boundsA.width ||
        boundsA.y > boundsB.y + boundsB.height || boundsB.y > boundsA.y + boundsA.height)
        return false;
    const b2Transform placeA = PlaceOf(*a.collider), placeB = PlaceOf(*b.collider);
    for (const auto& shapeA : ShapesOf(a))
        for (const auto& shapeB : ShapesOf(b))
            if (b2TestOverlap(shapeA.get(), 0, shapeB.get(), 0, placeA, placeB)) return true;
    return false;
}

}  // namespace engine
