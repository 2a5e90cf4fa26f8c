#pragma once
// A component gives its object one ability. The engine calls it at the moments below; every call is guarded: an
// exception is logged with the object's path and everything else goes on.
//
//   Loaded             after all fields of a scene, prefab or copy were read and the tree is whole: parents before
//                      children, inactive objects too, before any Created
//   Created, Enabled   when the object is active in the hierarchy for the first time, inside the call that does it
//   Started            once, before the first frame call
//   FixedUpdate        before each physics step of 0.02 s
//   Update, LateUpdate every frame while the object is active and the component enabled
//   Disabled, Destroyed with siblings and children still reachable
//   AppPaused, AppQuit the app was sent to the background or comes back; the app is about to end
//
// A callback costs nothing for types that do not override it. Overrides are public.

#include "engine/core/object.h"
#include "engine/core/routine.h"

namespace engine {

class Collider;
class Collider2D;
class ComponentType;
class FieldList;
class GameObject;
class OperationList;
struct Collision;
struct Collision2D;

class Component : public Object {
public:
    ~Component() override;

    // The component's owner; valid until the end of the frame in which it is destroyed.
    GameObject& object() const { return *owner; }
    const ComponentType& Type() const { return *type; }

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    bool IsActiveAndEnabled() const;
    bool HasStarted() const { return started; }  // false: no frame, physics or contact calls yet
    bool IsDestroyed() const;                    // it, its object or an ancestor is marked to go

    template <class T>
    T* Get() const;  // on the same object, null if there is none
    template <class T>
    T& Need() const;  // the same; throws MissingReference if there is none
    template <class T>
    T* GetInChildren(bool includeInactive = false) const;
    template <class T>
    T* GetInParents(bool includeInactive = false) const;

    // Runs the routine at once up to its first wait. On an inactive object nothing runs and the handle is empty.
    RoutineHandle Start(Routine routine);
    void Stop(RoutineHandle routine);  // harmless for one that has ended
    void StopAllRoutines();

    virtual void Loaded() {}
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}
    virtual void AppPaused(bool) {}
    virtual void AppQuit() {}

    virtual void TriggerEnter(Collider&) {}
    virtual void TriggerStay(Collider&) {}
    virtual void TriggerExit(Collider&) {}
    virtual void CollisionEnter(const Collision&) {}
    virtual void CollisionStay(const Collision&) {}
    virtual void CollisionExit(const Collision&) {}
    virtual void TriggerEnter2D(Collider2D&) {}
    virtual void TriggerStay2D(Collider2D&) {}
    virtual void TriggerExit2D(Collider2D&) {}
    virtual void CollisionEnter2D(const Collision2D&) {}
    virtual void CollisionStay2D(const Collision2D&) {}
    virtual void CollisionExit2D(const Collision2D&) {}

    virtual void Fields(FieldList&) {}       // what scene files author; call the base's first
    static void Operations(OperationList&);  // what a button may be wired to; call the base's first

    // Sorts by the type's order, then by age: the order of all calls within one phase.
    std::int64_t StepKey() const;

private:
    friend struct Lifecycle;
    friend class GameObject;
    friend class Routines;
    enum class Calls : std::uint8_t { None, Started, EveryFrame };  // what it waits for or gets

    GameObject* owner = nullptr;
    const ComponentType* type = nullptr;
    std::uint32_t age = 0;       // position in the order of creation
    std::uint32_t routines = 0;  // running ones
    Calls calls = Calls::None;
    bool enabled = true;
    bool created = false, enabledCalled = false, started = false, markedDestroyed = false, destroyed = false;
};

}  // namespace engine

#include "engine/core/gameobject.h"  // the templates above need it
