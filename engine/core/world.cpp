/*
 * Keeps the scene loads in one list, swaps the running scene for a loaded one, and passes the
 * moments of a frame on to the components. A request appends a Load; ExchangeScenes gives held
 * loads a slice of time per frame, completes the one that is due, destroys the old scene and moves
 * the built objects up to the roots. The field next links the parts: while it is set, IsLeaving
 * answers true and the loops that ask it stop.
 */
#include "engine/core/world.h"

#include <algorithm>
#include <deque>
#include <limits>

#include "engine/core/lifecycle.h"
#include "engine/core/log.h"
#include "engine/core/routines.h"
#include "engine/core/time.h"

namespace engine {

namespace {

constexpr double kHeldLoadShare = 0.004;  // seconds of each frame for building the next scene
constexpr double kNoLimit = std::numeric_limits<double>::infinity();

struct Load {
    std::string name;
    std::unique_ptr<SceneSource> source;
    GameObject* objects = nullptr;  // holds them until the exchange
    float built = 0;
    bool held = false;
    bool active = false;
};

struct Scenes {
    World::OpenScene open = nullptr;
    bool (*exists)(std::string_view) = nullptr;

    std::string activeScene;
    // Entries are appended and not erased one by one, so an id stays valid until Clear. A deque
    // keeps references to its elements when it grows at the end, so the Load& held by Build
    // survives another request.
    std::deque<Load> loads;  // SceneLoad::id is the place here + 1; more may be asked for while one is built
    int next = 0;            // the load that the scenes are exchanged for; 0: none
};

Scenes& AllScenes() {
    static Scenes& scenes = *new Scenes;
    return scenes;
}

Load& LoadOf(int id) {
    return AllScenes().loads[static_cast<std::size_t>(id) - 1];
}

// A load that is not held becomes next at once: IsLeaving is true from here on, and a later such
// request wins over an earlier one. A held load is only listed.
int Request(std::string_view name, bool held) {
    Scenes& scenes = AllScenes();
    if (!World::HasScene(name)) {
        LogError(Format("there is no scene named \"{}\": the running one stays", name));
        return 0;
    }
    scenes.loads.push_back({.name = std::string(name), .held = held});
    const int id = static_cast<int>(scenes.loads.size());
    if (!held) scenes.next = id;
    return id;
}

// Builds the scene out of sight; false when it is damaged.
bool Build(Load& load, double seconds) {
    if (load.built >= 1) return true;
    try {
        if (!load.source) load.source = AllScenes().open(load.name);
        if (!load.objects) load.objects = &GameObject::Create(load.name, &World::Workshop());
        // With a limit there is one step per call, and the next frame goes on from load.source;
        // without one the steps repeat until the share is 1.
        do load.built = load.source->Advance(*load.objects, seconds);
        while (load.built < 1 && seconds == kNoLimit);
    } catch (...) {
        LogException(Format("scene \"{}\" cannot be loaded, the running one stays", load.name));
        if (load.objects) load.objects->DestroyNow();
        // Built at 1 without objects marks a load as given up: ExchangeScenes passes over it and
        // Activate cannot make it next.
        load = Load{.name = load.name, .built = 1};
        return false;
    }
    if (load.built >= 1) load.source.reset();
    return true;
}

void DestroyOldScene() {
    LifecycleState& state = State();
    state.leavingOldScene = true;
    while (true) {  // last callbacks may leave new objects behind
        // A copy without the persistent roots. The loop ends when only those are left, so what the
        // callbacks of one round make is destroyed in the next.
        std::vector<GameObject*> old = state.roots;
        std::erase_if(old, [](const GameObject* root) { return root->IsPersistent(); });
        if (old.empty()) break;
        Lifecycle::Destroy(old);
    }
    Lifecycle::RunMarked();
    state.leavingOldScene = false;
}

}  // namespace

// --- scenes ----------------------------------------------------------------------------------------------------------

void World::SetSceneSource(OpenScene open, bool (*exists)(std::string_view name)) {
    AllScenes().open = open;
    AllScenes().exists = exists;
}

bool World::HasScene(std::string_view name) {
    return AllScenes().exists && AllScenes().exists(name);
}

bool World::LoadScene(std::string_view name) {
    return Request(name, false) != 0;
}

SceneLoad World::LoadSceneHeld(std::string_view name) {
    SceneLoad load;
    load.id = Request(name, true);
    return load;
}

float SceneLoad::Progress() const {
    if (!id) return 0;
    const Load& load = LoadOf(id);
    // Half built gives 0.9 * 0.5 = 0.45; fully built stays at 0.9 until ExchangeScenes sets
    // active.
    return load.active ? 1 : 0.9f * load.built;
}

// A finished load becomes next right away, so the frame's loops end early; an unfinished one only
// loses its hold, and ExchangeScenes takes it once it is built.
void SceneLoad::Activate() {
    if (!id || LoadOf(id).active) return;
    LoadOf(id).held = false;
    if (LoadOf(id).objects && LoadOf(id).built >= 1) AllScenes().next = id;
}

const std::string& World::ActiveScene() {
    return AllScenes().activeScene;
}

bool World::IsLeaving() {
    return AllScenes().next != 0;
}

bool World::ExchangeScenes() {
    Scenes& scenes = AllScenes();
    // Held loads get their slices in the order they were asked for, so two unfinished ones take
    // about 0.008 seconds of a frame. Once a load is due, the others wait.
    for (std::size_t i = 0; i < scenes.loads.size() && !scenes.next; ++i) {
        Load& load = scenes.loads[i];
        if (load.active || (load.built >= 1 && !load.objects)) continue;
        // Simulated time must not depend on how fast the machine is.
        if (Build(load, Time::IsSimulated() ? kNoLimit : kHeldLoadShare) && load.built >= 1 && !load.held)
            scenes.next = static_cast<int>(i) + 1;
    }
    if (!scenes.next) return false;

    const int id = scenes.next;
    // Whatever is still missing is built here without a limit, before anything old is destroyed,
    // so a damaged scene leaves the running one in place.
    if (!Build(LoadOf(id), kNoLimit)) {
        scenes.next = 0;
        return false;
    }
    // Taken out of its entry and marked active, so that the loop below leaves it alone even when a
    // last callback has made another load next.
    GameObject& built = *std::exchange(LoadOf(id).objects, nullptr);
    LoadOf(id).active = true;
    scenes.activeScene = LoadOf(id).name;
    const std::size_t asked = scenes.loads.size();
    DestroyOldScene();
    // What else was being loaded belongs to the past, but not what the last callbacks asked for.
    for (std::size_t i = 0; i < asked; ++i) {
        if (static_cast<int>(i) + 1 == scenes.next) continue;
        Load& other = scenes.loads[i];
        if (other.objects) other.objects->DestroyNow();
        if (!other.active) other = Load{.name = other.name, .built = 1};
    }
    // Until here next kept IsLeaving true for the last callbacks. If one of them chose another
    // load, next stays set: the new components are not settled, no event is raised, and the
    // following call exchanges again.
    if (scenes.next == id) scenes.next = 0;

    // A copy, since unlinking changes the list of children. They have to be out before their
    // holder is destroyed.
    const std::vector<GameObject*> roots = built.Children();
    for (GameObject* root : roots) {
        Lifecycle::Unlink(*root);
        Lifecycle::Link(*root, nullptr);
    }
    built.DestroyNow();
    for (GameObject* root : roots) Lifecycle::CallLoaded(*root);
    std::vector<Component*> components;
    // Roots() holds the persistent objects too, so their active components are settled with the
    // new ones, sorted together across all roots.
    for (GameObject* root : std::vector<GameObject*>(Roots())) Lifecycle::CollectActive(*root, components);
    Lifecycle::Sort(components);
    for (std::size_t i = 0; i < components.size() && !IsLeaving(); ++i) Lifecycle::Settle(*components[i]);
    if (!IsLeaving()) OnSceneLoaded().Raise(scenes.activeScene);
    return true;
}

// --- objects ---------------------------------------------------------------------------------------------------------

const std::vector<GameObject*>& World::Roots() {
    return State().roots;
}

GameObject* World::Find(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    return Lifecycle::Find(Roots(), path);
}

GameObject& World::Workshop() {
    GameObject*& workshop = State().workshop;
    if (!workshop) {
        workshop = Lifecycle::NewDetached("workshop");
        workshop->SetActive(false);
    }
    return *workshop;
}

void World::Join(GameObject& built, GameObject* parent, const std::optional<WorldPlace>& place) {
    Lifecycle::Unlink(built);
    Lifecycle::Link(built, parent);
    // Placed after it is linked and before CallLoaded, so that call already finds the object where
    // it belongs.
    if (place) {
        built.SetPosition(place->position);
        built.SetEuler(place->euler);
    }
    Lifecycle::CallLoaded(built);
    Lifecycle::Refresh(built);
}

// --- the frame -------------------------------------------------------------------------------------------------------

void World::RunStarted() {
    StepList<Component>& starting = State().starting;
    // Each round takes in components that Started calls of the round before have added. A scene
    // change ends the loop even when some are left.
    while (!starting.IsEmpty() && !IsLeaving())  // some make others
        starting.ForEach("Started", [](Component& component) { Lifecycle::Start(component); });
}

void World::RunFixedUpdates() {
    State().fixedUpdates.ForEach("FixedUpdate", [](Component& component) { component.FixedUpdate(); });
}

void World::RunUpdates() {
    State().updates.ForEach("Update", [](Component& component) { component.Update(); });
}

void World::RunRoutines() {
    Routines::RunDue();
}

void World::RunLateUpdates() {
    State().lateUpdates.ForEach("LateUpdate", [](Component& component) { component.LateUpdate(); });
}

void World::RunEndOfFrame() {
    Routines::RunEndOfFrame();
}

void World::RunDestructions() {
    Lifecycle::RunMarked();
}

void World::RunAppPaused(bool paused) {
    // A callback may destroy a component that comes later in this list, hence the check before
    // each call.
    for (Component* component : Lifecycle::ActiveWith(kAppPaused))
        if (!component->IsDestroyed()) Guard(*component, "AppPaused", [&] { component->AppPaused(paused); });
}

void World::RunAppQuit() {
    for (Component* component : Lifecycle::ActiveWith(kAppQuit))
        if (!component->IsDestroyed()) Guard(*component, "AppQuit", [&] { component->AppQuit(); });
}

// Forgets the scene functions as well, so SetSceneSource is needed before another scene can load.
// A SceneLoad from before must not be used again, as its entry is gone.
void World::Clear() {
    Lifecycle::Clear();
    AllScenes() = Scenes();
}

}  // namespace engine
