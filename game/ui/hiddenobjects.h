#pragma once
// Parts of a scene that are hidden for a while: only what was shown before comes back. Buttons that do take no touch at
// first: who presses on where the way back was doesn't mean what lies there now.

#include <vector>

#include "engine/core/object.h"

namespace engine {
class Component;
class GameObject;
}  // namespace engine

namespace game {

class HiddenObjects {
public:
    void Hide(const std::vector<engine::Ref<engine::GameObject>>& parts);
    void Restore(engine::Component& owner);

private:
    std::vector<engine::Ref<engine::GameObject>> hidden;
};

}  // namespace game
