#pragma once
// The bookkeeping behind objects, components and scenes: which component is created, enabled, started, stepped or gone.
// Only engine/core uses it.

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/gameobject.h"
#include "engine/core/steplist.h"

namespace engine {

struct Lifecycle {
    // --- the tree ---
    // As the last child; no callbacks. Below what is gone already nothing can live: the object goes, too.
    static void Link(GameObject& object, GameObject* parent);
    static void Unlink(GameObject& object);
    static std::vector<GameObject*>& SiblingsOf(const GameObject& object);
    // By names joined with "/", the first one among the siblings.
    static GameObject* Find(const std::vector<GameObject*>& siblings, std::string_view path);
    static GameObject* NewDetached(std::string name);

    // --- callbacks ---
    // After a change of activity, parent or destruction mark: brings everything below the object in line with it.
    static void Refresh(GameObject& object);
    // Creates, enables or disables one component as its state asks for.
    static void Settle(Component& component);
    static void Sort(std::vector<Component*>& components);  // into the order of all phases
    static void CallLoaded(GameObject& object);
    static void CollectComponents(GameObject& object, std::vector<Component*>& found);
    static void Start(Component& component);
    // After its parents were linked without callbacks: all below that is active now.
    static void CollectActive(GameObject& object, std::vector<Component*>& found);
    static std::vector<Component*> ActiveWith(Callback callback);  // in the order of all phases

    // --- the end ---
    static void Mark(GameObject& object);
    static void Mark(Component& component);
    static void Destroy(const std::vector<GameObject*>& objects);                     // now
    static bool IsGone(const Object& object) { return !Ref<const Object>(&object); }  // only waits to be freed
    static void RunMarked();
    static void Clear();

private:
    static void Spread(GameObject& object, std::vector<Component*>& touched);
    static void Relist(Component& component);
    static void Disable(Component& component);
    static void End(std::vector<Component*> components);
    static void Bury(GameObject& object);
    static void FreeBuried();
};

struct LifecycleState {
    std::vector<GameObject*> roots;
    GameObject* workshop = nullptr;
    std::uint32_t nextAge = 1;
    bool leavingOldScene = false;  // only Disabled and Destroyed run

    StepList<Component> starting, fixedUpdates, updates, lateUpdates;

    std::vector<GameObject*> marked;
    std::vector<Component*> markedComponents;
    // Destroyed ones whose code may still be running further up the stack.
    std::vector<GameObject*> buriedObjects;
    std::vector<Component*> buriedComponents;  // those removed from their object
};
LifecycleState& State();

}  // namespace engine
