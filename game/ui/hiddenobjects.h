#pragma once
// Parts of a scene that are hidden for a while: only what was shown before comes back.

#include <vector>

#include "engine/core/object.h"

namespace engine {
class GameObject;
}

namespace game {

class HiddenObjects {
public:
    void Hide(const std::vector<engine::Ref<engine::GameObject>>& parts);
    void Restore();

private:
    std::vector<engine::Ref<engine::GameObject>> hidden;
};

}  // namespace game
