// The contacts of the flat world: kept from their beginning to their end, told to the components on both sides after
// each step.

#include <algorithm>

#include "engine/physics/physicsworld2d.h"

namespace engine {

namespace {

// Turns what Box2D says about single fixtures into one contact for each pair of colliders, and
// that into Enter, Stay and Exit calls on components. BeginContact and EndContact count the
// touching fixtures of a pair in the sorted list `contacts`; FindCovered marks the overlaps of
// triggers for which Box2D makes no contact. Report compares both with what was told before and
// hands each change to Tell, so FindCovered has to run ahead of it. For one-way colliders
// BeginContact chooses which contacts to let through, and PreSolve switches those off.
ColliderState2D& StateOf(b2Fixture* fixture) {
    return *reinterpret_cast<ColliderState2D*>(fixture->GetUserData().pointer);
}

void TellOne(const Contact2D& contact, bool first, ContactMoment moment) {
    const Ref<Collider2D> own = first ? contact.a : contact.b, other = first ? contact.b : contact.a;
    if (!own || !other || World::IsLeaving()) return;
    if (contact.trigger) {
        TellSide(*own, own->Body(), kTrigger2D, "a trigger contact", [&](Component& component) {
            // Tested again for each component, because the callback of an earlier one may have
            // done away with the other collider.
            if (!other) return;
            if (moment == ContactMoment::Enter)
                component.TriggerEnter2D(*other);
            else if (moment == ContactMoment::Stay)
                component.TriggerStay2D(*other);
            else
                component.TriggerExit2D(*other);
        });
        return;
    }
    ContactPoint2D points[2];
    // Normals are stored towards the first collider, so the second side gets them turned round:
    // (0, 1) becomes (0, -1).
    for (int i = 0; i < contact.count; ++i)
        points[i] = {contact.points[i].point, contact.points[i].normal * (first ? 1.0f : -1.0f)};
    const std::size_t count = moment == ContactMoment::Exit ? 0 : static_cast<std::size_t>(contact.count);
    const Vec2 velocity = first ? contact.velocityA : contact.velocityB;
    const Vec2 others = first ? contact.velocityB : contact.velocityA;
    TellSide(*own, own->Body(), kCollision2D, "a collision", [&](Component& component) {
        if (!own || !other) return;
        const Collision2D collision{*own, *other, {points, count}, velocity, others - velocity};
        if (moment == ContactMoment::Enter)
            component.CollisionEnter2D(collision);
        else if (moment == ContactMoment::Stay)
            component.CollisionStay2D(collision);
        else
            component.CollisionExit2D(collision);
    });
}

}  // namespace

Contact2D& PhysicsWorld2D::ContactOf(ColliderState2D& a, ColliderState2D& b) {
    // The lower serial comes first whatever the caller's order, so 7 with 3 and 3 with 7 find the
    // same entry.
    ColliderState2D &first = a.serial < b.serial ? a : b, &second = a.serial < b.serial ? b : a;
    Contact2D contact{first.serial,
                      second.serial,
                      first.collider,
                      second.collider,
                      first.collider->trigger || second.collider->trigger,
                      false};
    // Keeps the list sorted. An insertion moves later entries, so a returned reference holds only
    // until the next call.
    const auto place = std::lower_bound(contacts.begin(), contacts.end(), contact);
    if (place != contacts.end() && place->first == contact.first && place->second == contact.second) return *place;
    const Rigidbody2D* body = first.collider->Body();
    contact.sameBody = body && body == second.collider->Body();
    return *contacts.insert(place, contact);
}

void PhysicsWorld2D::BeginContact(b2Contact* contact) {
    ColliderState2D &a = StateOf(contact->GetFixtureA()), &b = StateOf(contact->GetFixtureB());
    const Vec2 velocityA = FromBox(contact->GetFixtureA()->GetBody()->GetLinearVelocity());
    const Vec2 velocityB = FromBox(contact->GetFixtureB()->GetBody()->GetLinearVelocity());
    b2WorldManifold manifold;
    contact->GetWorldManifold(&manifold);
    const Vec2 towardsB = FromBox(manifold.normal);

    Contact2D& pair = ContactOf(a, b);
    // Colliders of several fixtures begin once for each touching pair of fixtures; only the first
    // sets points and velocities, put in the order of the serials. Box2D's normal runs from A to
    // B, so it is reversed when A is the pair's first.
    if (++pair.touching == 1) {
        const bool inOrder = pair.first == a.serial;
        pair.count = contact->GetManifold()->pointCount;
        for (int i = 0; i < pair.count; ++i)
            pair.points[i] = {FromBox(manifold.points[i]), inOrder ? -towardsB : towardsB};
        pair.velocityA = inOrder ? velocityA : velocityB;
        pair.velocityB = inOrder ? velocityB : velocityA;
    }

    if (pair.trigger || a.collider->oneWay == b.collider->oneWay) return;
    // Both values are seen from the one-way side. With a normal of (0, 1), a body falling at 3
    // gives up 1 and rising -3 and is held; one jumping at 3 gives rising 3 and passes.
    const float up = a.collider->oneWay ? towardsB.y : -towardsB.y;
    const float rising = a.collider->oneWay ? velocityB.y - velocityA.y : velocityA.y - velocityB.y;
    if (up < 0.5f || rising > 0.001f) letThrough.push_back(contact);
}

void PhysicsWorld2D::PreSolve(b2Contact* contact, const b2Manifold*) {
    // Box2D enables a contact anew on every update, so it is switched off again each time. The
    // choice made in BeginContact stands until EndContact, even if the body slows down halfway.
    if (std::find(letThrough.begin(), letThrough.end(), contact) != letThrough.end()) contact->SetEnabled(false);
}

void PhysicsWorld2D::EndContact(b2Contact* contact) {
    // Box2D may give a later contact the same address, which would then be let through too.
    std::erase(letThrough, contact);
    --ContactOf(StateOf(contact->GetFixtureA()), StateOf(contact->GetFixtureB())).touching;
}

// Box2D has no contacts between bodies of which none moves by forces.
void PhysicsWorld2D::FindCovered() {
    struct Query : b2QueryCallback {
        PhysicsWorld2D& world;
        ColliderState2D& own;
        b2Fixture& fixture;
        Query(PhysicsWorld2D& w, ColliderState2D& o, b2Fixture& f) : world(w), own(o), fixture(f) {}
        bool ReportFixture(b2Fixture* found) override {
            ColliderState2D& other = StateOf(found);
            // Carried colliders have a body that moves by forces, so Box2D reports them itself. Of
            // two triggers only the one with the lower serial tests the pair.
            if (other.carrier || &other == &own || (other.collider->trigger && other.serial < own.serial)) return true;
            if (b2TestOverlap(fixture.GetShape(), 0, found->GetShape(), 0, fixture.GetBody()->GetTransform(),
                              found->GetBody()->GetTransform()))
                world.ContactOf(own, other).covered = true;
            return true;
        }
    };
    for (Contact2D& contact : contacts) contact.covered = false;
    for (auto& state : colliders) {
        if (state->carrier || !state->collider->trigger) continue;
        for (b2Fixture* fixture : state->fixtures) {
            Query query(*this, *state, *fixture);
            world.QueryAABB(&query, fixture->GetAABB(0));
        }
    }
}

void PhysicsWorld2D::Report() {
    // Ends go out before beginnings. Both loops go by index and read the size anew, as callbacks
    // may change the list.
    for (std::size_t i = 0; i < contacts.size(); ++i)
        if (contacts[i].reported && !contacts[i].touching && !contacts[i].covered)
            Tell(contacts[i], ContactMoment::Exit);
    for (std::size_t i = 0; i < contacts.size(); ++i) {
        Contact2D& contact = contacts[i];
        if (contact.sameBody || (!contact.touching && !contact.covered)) continue;
        const Collider2D *a = contact.a.Get(), *b = contact.b.Get();
        if (!a || !b || !a->HasStarted() || !b->HasStarted() || !a->IsActiveAndEnabled() || !b->IsActiveAndEnabled())
            continue;
        const Callback stay = contact.trigger ? kTriggerStay2D : kCollisionStay2D;
        if (contact.reported && !HasListener(*a, stay) && !HasListener(*b, stay)) continue;
        Tell(contact, contact.reported ? ContactMoment::Stay : ContactMoment::Enter);
    }
    std::erase_if(contacts,
                  [](const Contact2D& contact) { return !contact.reported && !contact.touching && !contact.covered; });
}

void PhysicsWorld2D::EndContactsOf(Collider2D& collider) {
    for (std::size_t i = 0; i < contacts.size(); ++i)
        if (contacts[i].reported && (contacts[i].a == &collider || contacts[i].b == &collider))
            Tell(contacts[i], ContactMoment::Exit);
}

void PhysicsWorld2D::Tell(Contact2D& contact, ContactMoment moment) {
    // Set before the callbacks, so that an EndContactsOf called from one of them ends a contact
    // just begun and ends none twice. They work on a copy, as the list may move beneath the
    // reference.
    contact.reported = moment != ContactMoment::Exit;
    const Contact2D c = contact;
    TellOne(c, true, moment);
    TellOne(c, false, moment);
}

}  // namespace engine
