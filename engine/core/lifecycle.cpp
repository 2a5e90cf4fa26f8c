/*
 * Keeps the object tree and takes components through their callbacks, from Created to Destroyed. A
 * change of activity or parent goes through Refresh: Spread updates the flags down the tree,
 * Settle runs the callbacks that are due, and Relist keeps the step lists in line. Destruction
 * comes in stages: Mark queues, RunMarked ends and unlinks, Bury turns references to none, and
 * FreeBuried releases the memory last. Callbacks may change the tree at any point, so flags are
 * set before a callback runs and tested again after it.
 */
#include "engine/core/lifecycle.h"

#include <algorithm>

#include "engine/core/routines.h"

namespace engine {

LifecycleState& State() {
    static LifecycleState& state = *new LifecycleState;  // objects may outlive every static
    return state;
}

void Lifecycle::Sort(std::vector<Component*>& components) {
    // StepKey alone decides; components with equal keys come out in no fixed order.
    std::sort(components.begin(), components.end(),
              [](const Component* a, const Component* b) { return a->StepKey() < b->StepKey(); });
}

// --- the tree --------------------------------------------------------------------------------------------------------

std::vector<GameObject*>& Lifecycle::SiblingsOf(const GameObject& object) {
    // Objects without a parent are siblings in the list of roots. The answer follows
    // object.parent, so Link sets the parent before it asks, and Unlink clears it afterwards.
    return object.parent ? object.parent->children : State().roots;
}

GameObject* Lifecycle::Find(const std::vector<GameObject*>& siblings, std::string_view path) {
    // For "A/B" this compares "A" here and looks for "B" among its children. If the first "A" has
    // no "B", the next sibling named "A" is tried.
    const std::size_t end = path.find('/');
    for (GameObject* object : siblings) {
        if (object->name != path.substr(0, end)) continue;
        if (end == path.npos) return object;
        if (GameObject* found = Find(object->children, path.substr(end + 1))) return found;
    }
    return nullptr;
}

GameObject* Lifecycle::NewDetached(std::string name) {
    return new GameObject(std::move(name));
}

void Lifecycle::Link(GameObject& object, GameObject* parent) {
    if (parent && IsGone(*parent)) {
        // The object becomes a root instead, so that it still stands in a list where Unlink finds
        // it.
        parent = nullptr;
        object.Destroy();
    }
    object.parent = parent;
    SiblingsOf(object).push_back(&object);
    object.PoseChanged();
    object.TreeChanged();
}

void Lifecycle::Unlink(GameObject& object) {
    object.TreeChanged();
    std::vector<GameObject*>& siblings = SiblingsOf(object);
    // Searches from the back, where Destroy, which works in reverse, tends to find its objects.
    // For B in A, B, C the base of place is C, and that of the next step is B itself. A detached
    // object is in no list, and nothing is erased.
    auto place = std::find(siblings.rbegin(), siblings.rend(), &object);
    if (place != siblings.rend()) siblings.erase(std::next(place).base());
    object.parent = nullptr;
}

// --- callbacks -------------------------------------------------------------------------------------------------------

void Lifecycle::Spread(GameObject& object, std::vector<Component*>& touched) {
    const GameObject* parent = object.parent;
    const bool activeInHierarchy = object.active && (!parent || parent->activeInHierarchy);
    const bool dying = object.markedDestroyed || (parent && parent->dying);
    // A child's flags depend on its own marks and these two flags of its parent, so when neither
    // changes, the branch below needs no visit.
    if (activeInHierarchy == object.activeInHierarchy && dying == object.dying) return;
    object.activeInHierarchy = activeInHierarchy;
    object.dying = dying;
    touched.insert(touched.end(), object.components.begin(), object.components.end());
    for (GameObject* child : object.children) Spread(*child, touched);
}

void Lifecycle::Refresh(GameObject& object) {
    // The flags of the whole branch are up to date before the first callback runs, and the
    // callbacks follow the step order instead of the tree's.
    std::vector<Component*> touched;
    Spread(object, touched);
    Sort(touched);
    for (Component* component : touched) Settle(*component);
}

void Lifecycle::Settle(Component& c) {
    if (c.destroyed) return;
    const GameObject& object = *c.owner;
    if (!object.activeInHierarchy) c.StopAllRoutines();
    if (c.enabledCalled && !c.IsActiveAndEnabled()) {
        // Cleared before the call, so that a Settle from within Disabled does not call it a second
        // time.
        c.enabledCalled = false;
        Relist(c);
        Guard(c, "Disabled", [&] { c.Disabled(); });
    }
    // Asked anew before each step, because Disabled or Created may have switched the object off or
    // destroyed the component.
    auto mayBegin = [&] { return object.activeInHierarchy && !c.IsDestroyed() && !State().leavingOldScene; };
    if (!c.created && mayBegin()) {
        c.created = true;
        Guard(c, "Created", [&] { c.Created(); });
    }
    if (c.created && c.enabled && !c.enabledCalled && mayBegin()) {
        c.enabledCalled = true;
        Relist(c);
        Guard(c, "Enabled", [&] { c.Enabled(); });
    }
    Relist(c);
}

void Lifecycle::Relist(Component& c) {
    using Calls = Component::Calls;
    // An enabled component waits in the starting list until Start has run, then moves to the lists
    // of the update callbacks its type has. c.calls remembers where it stands, so that it leaves
    // exactly the lists it entered.
    Calls wanted = c.started ? Calls::EveryFrame : Calls::Started;
    if (!c.enabledCalled || c.IsDestroyed()) wanted = Calls::None;
    if (wanted == c.calls) return;

    LifecycleState& state = State();
    auto forEachList = [&](auto call) {
        if (c.type->Has(kFixedUpdate)) call(state.fixedUpdates);
        if (c.type->Has(kUpdate)) call(state.updates);
        if (c.type->Has(kLateUpdate)) call(state.lateUpdates);
    };
    if (c.calls == Calls::Started) state.starting.Remove(c);
    if (c.calls == Calls::EveryFrame) forEachList([&](auto& list) { list.Remove(c); });
    c.calls = wanted;
    if (wanted == Calls::Started) state.starting.Add(c);
    if (wanted == Calls::EveryFrame) forEachList([&](auto& list) { list.Add(c); });
}

void Lifecycle::CallLoaded(GameObject& object) {
    // By index, with the size read each time: Loaded may add components or children, which would
    // invalidate iterators. Those added at the end get their call too.
    for (std::size_t i = 0; i < object.components.size(); ++i) {
        Component& component = *object.components[i];
        if (!component.IsDestroyed()) Guard(component, "Loaded", [&] { component.Loaded(); });
    }
    for (std::size_t i = 0; i < object.children.size(); ++i) CallLoaded(*object.children[i]);
}

void Lifecycle::CollectComponents(GameObject& object, std::vector<Component*>& found) {
    found.insert(found.end(), object.components.begin(), object.components.end());
    for (GameObject* child : object.children) CollectComponents(*child, found);
}

void Lifecycle::Start(Component& component) {
    // Set first, so that the component has left the starting list even if Started throws; there is
    // no Guard here, and the exception reaches the caller.
    component.started = true;
    Relist(component);
    component.Started();
}

void Lifecycle::CollectActive(GameObject& object, std::vector<Component*>& found) {
    std::vector<Component*> touched;
    // Just the flags matter here; the touched components are dropped and no callback runs.
    Spread(object, touched);
    if (object.activeInHierarchy) CollectComponents(object, found);
}

std::vector<Component*> Lifecycle::ActiveWith(Callback callback) {
    std::vector<Component*> found;
    for (GameObject* root : State().roots) CollectComponents(*root, found);
    std::erase_if(found, [&](const Component* component) {
        return !component->type->Has(callback) || !component->created || !component->owner->activeInHierarchy;
    });
    Sort(found);
    return found;
}

// --- the end ---------------------------------------------------------------------------------------------------------

void Lifecycle::Mark(GameObject& object) {
    if (object.markedDestroyed) return;
    object.markedDestroyed = true;
    State().marked.push_back(&object);
    std::vector<Component*> touched;
    Spread(object, touched);
    // Takes them off the step lists at once, while Disabled and Destroyed wait for RunMarked.
    for (Component* component : touched) Relist(*component);
}

void Lifecycle::Mark(Component& component) {
    if (component.markedDestroyed) return;
    component.markedDestroyed = true;
    State().markedComponents.push_back(&component);
    Relist(component);
}

void Lifecycle::Disable(Component& component) {
    if (!component.enabledCalled) return;
    component.enabledCalled = false;
    Relist(component);
    Guard(component, "Disabled", [&] { component.Disabled(); });
}

// Any of them may be saved by a new parent meanwhile, and be given up again.
void Lifecycle::End(std::vector<Component*> components) {
    Sort(components);
    // A pass of its own, so that the whole group is disabled before the first Destroyed runs.
    for (Component* component : components)
        if (component->IsDestroyed()) Disable(*component);
    for (Component* component : components) {
        if (component->destroyed || !component->IsDestroyed()) continue;
        // Does nothing after the first pass, unless a callback has enabled the component again in
        // between.
        Disable(*component);
        component->destroyed = true;
        component->StopAllRoutines();
        // What was never created gets no Destroyed either.
        if (component->created) Guard(*component, "Destroyed", [&] { component->Destroyed(); });
    }
}

void Lifecycle::Destroy(const std::vector<GameObject*>& objects) {
    std::vector<GameObject*> ending;
    for (GameObject* object : objects) {
        // Skips an object that is listed twice or is already being destroyed further up the stack.
        if (object->destroyed) continue;
        object->destroyed = true;
        object->markedDestroyed = true;
        object->active = false;
        std::vector<Component*> touched;
        Spread(*object, touched);
        ending.push_back(object);
    }
    while (true) {  // their last callbacks may move others below them
        std::vector<Component*> components;
        for (GameObject* object : ending)
            if (!IsGone(*object)) CollectComponents(*object, components);
        // Leaves those not ended yet. Each round marks what it ends as destroyed, so the loop
        // stops once the callbacks bring in nothing new.
        std::erase_if(components, [](const Component* c) { return c->destroyed || !c->IsDestroyed(); });
        if (components.empty()) break;
        End(std::move(components));
    }
    for (auto object = ending.rbegin(); object != ending.rend(); ++object) {
        // An ancestor in the same list may have taken it along already.
        if (IsGone(**object)) continue;
        Unlink(**object);
        Bury(**object);
    }
}

void Lifecycle::Bury(GameObject& object) {
    for (Component* component : object.components) {
        component->destroyed = true;  // also those added by the last callbacks
        component->Invalidate();
    }
    // The children stay in their lists; each is buried as an entry of its own, so freeing needs no
    // walk down the tree.
    for (GameObject* child : object.children) Bury(*child);
    object.destroyed = true;
    object.Invalidate();
    State().buriedObjects.push_back(&object);
}

void Lifecycle::RunMarked() {
    LifecycleState& state = State();
    // The callbacks may mark more, which lands in the emptied lists and is handled in the next
    // round.
    while (!state.marked.empty() || !state.markedComponents.empty()) {
        std::vector<Component*> components = std::exchange(state.markedComponents, {});
        std::erase_if(components, [](const Component* component) { return component->destroyed; });
        End(components);
        for (Component* component : components) {
            if (IsGone(*component)) continue;  // with its object
            // Off its owner's list, since FreeBuried deletes what is still there as well as
            // buriedComponents.
            std::erase(component->owner->components, component);
            component->owner->TreeChanged();
            component->Invalidate();
            state.buriedComponents.push_back(component);
        }
        Destroy(std::exchange(state.marked, {}));
    }
    FreeBuried();
}

void Lifecycle::FreeBuried() {
    LifecycleState& state = State();
    for (Component* component : std::exchange(state.buriedComponents, {})) delete component;
    // Components go before the objects, so that no owner is freed while one of its components
    // still exists.
    const std::vector<GameObject*> objects = std::exchange(state.buriedObjects, {});
    for (GameObject* object : objects)
        for (Component* component : object->components) delete component;
    for (GameObject* object : objects) delete object;
}

void Lifecycle::Clear() {
    LifecycleState& state = State();
    // Keeps Settle from creating or enabling anything while the callbacks run. They may still add
    // roots, hence the repeated passes, each over a copy because Unlink changes the list. The
    // fresh state at the end lifts the ban again.
    state.leavingOldScene = true;
    while (!state.roots.empty()) Destroy(std::vector<GameObject*>(state.roots));
    if (state.workshop) Destroy({state.workshop});
    RunMarked();
    state = LifecycleState();
}

}  // namespace engine
