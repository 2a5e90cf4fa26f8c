#pragma once
// Carries contacts to the components that want to know of them.

#include "engine/core/gameobject.h"
#include "engine/core/guard.h"
#include "engine/core/world.h"

namespace engine {

enum class ContactMoment { Enter, Stay, Exit };

// Whether a component on the object or above it may want to know. Most things that rest on others tell nobody.
inline bool HasListener(const Component& collider, Callback kind) {
    for (const GameObject* object = &collider.object(); object; object = object->Parent())
        for (const Component* component : object->Components())
            if (component->Type().Has(kind)) return true;
    return false;
}

template <class Call>
void TellObject(GameObject& object, Callback kind, const char* name, Call& call) {
    const Ref<GameObject> alive = &object;
    for (std::size_t i = 0; alive && i < object.Components().size(); ++i) {
        if (!object.IsActiveInHierarchy() || World::IsLeaving()) return;
        Component& component = *object.Components()[i];
        if (component.Type().Has(kind) && component.HasStarted() && !component.IsDestroyed())
            Guard(component, name, [&] { call(component); });
    }
}

// The components beside the collider, then those beside its body.
template <class Body, class Call>
void TellSide(const Component& collider, const Body* body, Callback kind, const char* name, Call call) {
    const Ref<GameObject> own = &collider.object();
    const Ref<GameObject> carrier = body ? &body->object() : nullptr;
    TellObject(*own, kind, name, call);
    if (carrier && carrier != own) TellObject(*carrier, kind, name, call);
}

}  // namespace engine
