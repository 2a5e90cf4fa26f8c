// The contacts of the 3D world: found after each step, told to the components on both sides.

#include <algorithm>

#include "engine/physics/physicsworld.h"

namespace engine {

namespace {

// Tells one side of the contact: the components on the collider's own object and on its body's.
// The colliders come as Refs because a callback may destroy either of them, which is why they are
// tested again inside the calls.
void TellOne(const Ref<Collider>& own, const Ref<Collider>& other, const Contact& contact, Vec3 normal,
             Vec3 relativeVelocity, ContactMoment moment) {
    if (!own || !other || World::IsLeaving()) return;
    if (contact.trigger) {
        TellSide(*own, own->Body(), kTrigger, "a trigger contact", [&](Component& component) {
            if (!other) return;
            if (moment == ContactMoment::Enter)
                component.TriggerEnter(*other);
            else if (moment == ContactMoment::Stay)
                component.TriggerStay(*other);
            else
                component.TriggerExit(*other);
        });
        return;
    }
    TellSide(*own, own->Body(), kCollision, "a collision", [&](Component& component) {
        // Collision holds plain references, so both must still exist before it is built.
        if (!own || !other) return;
        const Collision collision{*own, *other, contact.point, normal, relativeVelocity};
        if (moment == ContactMoment::Enter)
            component.CollisionEnter(collision);
        else if (moment == ContactMoment::Stay)
            component.CollisionStay(collision);
        else
            component.CollisionExit(collision);
    });
}

}  // namespace

void PhysicsWorld::CollectContacts() {
    // The last step's list becomes `before`. It is still sorted, which the searches in AddContact
    // need.
    std::swap(contacts, before);
    contacts.clear();
    // Finds the collider behind one side of a contact point. An object with a carrier has one
    // owner for each child shape, and the child number picks it; a number below 0 counts as child
    // 0. Other objects carry the serial of their collider.
    auto partOf = [&](const btCollisionObject* object, int child) -> ColliderState* {
        if (auto* carrier = static_cast<BodyState*>(object->getUserPointer())) {
            const auto index = static_cast<std::size_t>(std::max(child, 0));
            return index < carrier->owners.size() ? carrier->owners[index] : nullptr;
        }
        const auto serial = static_cast<std::uint32_t>(object->getUserIndex());
        // This search relies on `colliders` being in ascending order of serial. A serial that is
        // not found gives null, and the contact is skipped.
        auto found = std::lower_bound(colliders.begin(), colliders.end(), serial,
                                      [](const auto& state, std::uint32_t s) { return state->serial < s; });
        return found != colliders.end() && (*found)->serial == serial ? found->get() : nullptr;
    };
    for (int m = 0; m < dispatcher.getNumManifolds(); ++m) {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(m);
        const btManifoldPoint* deepest = nullptr;  // of the points between the same two parts
        auto add = [&] {
            if (!deepest) return;
            ColliderState* a = partOf(manifold.getBody0(), deepest->m_index0);
            ColliderState* b = partOf(manifold.getBody1(), deepest->m_index1);
            if (a && b) AddContact(*a, *b, *deepest, a->serial > b->serial);
        };
        for (int p = 0; p < manifold.getNumContacts(); ++p) {
            const btManifoldPoint& point = manifold.getContactPoint(p);
            // A manifold can hold points of several pairs of parts. When the pair changes, the
            // deepest point so far is handed on and the search starts afresh; a pair that turns up
            // twice is reduced to one entry below.
            if (deepest && (deepest->m_index0 != point.m_index0 || deepest->m_index1 != point.m_index1)) {
                add();
                deepest = nullptr;
            }
            // The distance is below 0 where the shapes overlap, so the smallest is the deepest.
            if (!deepest || point.getDistance() < deepest->getDistance()) deepest = &point;
        }
        add();
    }
    // One entry for each pair: the deepest. A solid contact lasts until no point is left, a trigger's while they
    // overlap.
    std::sort(contacts.begin(), contacts.end(),
              [](const Contact& a, const Contact& b) { return a.SamePair(b) ? a.depth < b.depth : a < b; });
    // Within a pair the sort puts the smallest depth first, and unique keeps the first: of -0.02
    // and -0.01, the entry with -0.02 stays.
    contacts.erase(
        std::unique(contacts.begin(), contacts.end(), [](const Contact& a, const Contact& b) { return a.SamePair(b); }),
        contacts.end());
}

void PhysicsWorld::AddContact(ColliderState& a, ColliderState& b, const btManifoldPoint& point, bool swapped) {
    if (!a.collider->HasStarted() || !b.collider->HasStarted()) return;
    const bool trigger = a.collider->trigger || b.collider->trigger;
    // The lower serial always comes first, so that a pair compares equal from step to step
    // whichever way round Bullet lists it.
    ColliderState &first = swapped ? b : a, &second = swapped ? a : b;
    // Bullet's normal points from its second object to its first. When the sides are swapped it is
    // turned round, so that it points towards `first` in either case.
    Contact contact{first.serial,
                    second.serial,
                    first.collider,
                    second.collider,
                    trigger,
                    false,
                    point.getDistance(),
                    FromBullet(point.getPositionWorldOnB()),
                    FromBullet(point.m_normalWorldOnB) * (swapped ? -1.0f : 1.0f),
                    Vec3(0)};
    if (trigger && contact.depth > 0) return;
    const auto old = std::lower_bound(before.begin(), before.end(), contact);
    const bool lasts = old != before.end() && old->SamePair(contact);
    // Bullet also lists points where the shapes are near but still apart. A new solid contact with
    // a gap of 0.01 and no impulse is dropped, while one that was there in the last step stays, so
    // small gaps don't cause an exit and another enter.
    if (!trigger && !lasts && contact.depth > 0 && point.getAppliedImpulse() <= 0) return;
    if (!lasts) {
        // Tested for new pairs only, as a lasting one passed this when it began.
        const Rigidbody* body = first.collider->Body();
        if (body && body == second.collider->Body()) return;  // parts of one thing
    }
    // After the step a body's velocity already contains the impact, so for a carrier the speed
    // noted before it is used.
    auto speed = [&](const ColliderState& state) {
        return state.carrier ? state.carrier->speedBefore : FromBullet(state.body->getLinearVelocity());
    };
    contact.relativeVelocity = speed(second) - speed(first);
    // Carried over so that a lasting contact is entered once. It stays false for a pair that has
    // not been told yet, for example because one side was disabled.
    contact.reported = lasts && old->reported;
    contacts.push_back(contact);
}

// Exits of contacts that are gone come first, then enters and stays. Only contacts that were
// reported get an exit.
void PhysicsWorld::Report() {
    for (Contact& old : before)
        if (old.reported && !std::binary_search(contacts.begin(), contacts.end(), old)) Tell(old, ContactMoment::Exit);
    for (Contact& contact : contacts) {
        const Collider *a = contact.a.Get(), *b = contact.b.Get();
        // A callback earlier in this loop may have destroyed or disabled one of the two.
        if (!a || !b || !a->IsActiveAndEnabled() || !b->IsActiveAndEnabled()) continue;
        const Callback stay = contact.trigger ? kTriggerStay : kCollisionStay;
        // A stay that nobody listens to is skipped. An enter goes to Tell regardless, because that
        // sets `reported`, on which the later exit depends.
        if (contact.reported && !HasListener(*a, stay) && !HasListener(*b, stay)) continue;
        Tell(contact, contact.reported ? ContactMoment::Stay : ContactMoment::Enter);
    }
}

// Tell clears `reported`, so a contact ended here gets no second exit from the next Report.
void PhysicsWorld::EndContactsOf(Collider& collider) {
    for (Contact& contact : contacts)
        if (contact.reported && (contact.a == &collider || contact.b == &collider)) Tell(contact, ContactMoment::Exit);
}

void PhysicsWorld::Tell(Contact& contact, ContactMoment moment) {
    // Set before the callbacks run: if one of them ends this contact, EndContactsOf finds it
    // reported and sends the exit, and the flag it clears is not set again afterwards.
    contact.reported = moment != ContactMoment::Exit;
    // Both sides are told from a copy, so that what the first side's callbacks change in the entry
    // does not reach the second.
    const Contact c = contact;
    TellOne(c.a, c.b, c, c.normal, c.relativeVelocity, moment);
    // The second side sees the same contact mirrored, so normal and velocity change sign.
    TellOne(c.b, c.a, c, -c.normal, -c.relativeVelocity, moment);
}

}  // namespace engine
