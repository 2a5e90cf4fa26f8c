#pragma once
// All living objects, the scenes they come from, and the moments at which their components are called.
//
// A request to load a scene is only noted; an unknown name fails there. The frame ends, and the scenes are exchanged
// before the next one: old objects disabled and destroyed (persistent ones stay), all new objects created and enabled,
// OnSceneLoaded raised, then Started, then the first frame.

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/gameobject.h"

namespace engine {

// A scene that is loaded behind the running one. Progress is 0 to 0.9 while it is held back and 1 when it is active.
class SceneLoad {
public:
    float Progress() const;
    bool IsDone() const { return Progress() >= 1; }
    void Activate();  // exchange the scenes at the end of this frame, or as soon as it is loaded

private:
    friend class World;
    int id = 0;
};

// Puts a scene together piece by piece, so that another one can run meanwhile.
class SceneSource {
public:
    virtual ~SceneSource() = default;
    // Works for about so long on the children of `parent`; answers the finished share, 1 at the end. Throws for a
    // damaged scene.
    virtual float Advance(GameObject& parent, double seconds) = 0;
};

struct WorldPlace {
    Vec3 position;
    Vec3 euler;
};

class World {
public:
    // --- scenes --------------------------------------------------------------------------------------------------
    static bool LoadScene(std::string_view name);  // false, and nothing changes, for an unknown name
    static SceneLoad LoadSceneHeld(std::string_view name);
    static bool HasScene(std::string_view name);
    static const std::string& ActiveScene();
    static inline AppEvent<const std::string&> OnSceneLoaded;  // (name), before anything new is started

    // --- finding -------------------------------------------------------------------------------------------------
    static const std::vector<GameObject*>& Roots();  // of the scene and the persistent ones
    static GameObject* Find(std::string_view path);  // "/Room/Bed", inactive ones included
    template <class T>
    static T* FindFirst(bool includeInactive = false);
    template <class T>
    static std::vector<T*> FindAll(bool includeInactive = false);

    // A scene change is due: the frame is over, nothing of the old scene runs any more. Every loop over callbacks ends.
    static bool IsLeaving();

    // --- the frame, called by the app in this order ----------------------------------------------------------------
    static void RunStarted();
    static void RunFixedUpdates();
    static void RunUpdates();
    static void RunRoutines();
    static void RunLateUpdates();
    static void RunEndOfFrame();  // routines that wait for it
    static void RunDestructions();
    static bool ExchangeScenes();  // when a load is due; true: RunStarted of the new scene comes next
    static void RunAppPaused(bool paused);
    static void RunAppQuit();
    static void Clear();  // everything goes, persistent objects too: the app ends

    // Where scenes come from; set by engine/data.
    using OpenScene = std::unique_ptr<SceneSource> (*)(std::string_view name);  // null for an unknown name
    static void SetSceneSource(OpenScene open, bool (*exists)(std::string_view name));

    // Objects are put together below this inactive one, out of sight, before they join the scene.
    static GameObject& Workshop();
    static void Join(GameObject& built, GameObject* parent, const std::optional<WorldPlace>& place = {});
};

template <class T>
T* World::FindFirst(bool includeInactive) {
    for (GameObject* root : Roots())
        if (T* found = root->GetInChildren<T>(includeInactive)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> World::FindAll(bool includeInactive) {
    std::vector<T*> all;
    for (GameObject* root : Roots())
        for (T* found : root->GetAllInChildren<T>(includeInactive)) all.push_back(found);
    return all;
}

}  // namespace engine
