#pragma once
// Checks the looks of a room or the map: puts a theme on everything at once, outlines what can change, and clears the
// view. Nothing is saved but what is unlocked.

#include <vector>

#include "engine/core/component.h"
#include "game/ui/hiddenobjects.h"

namespace engine {
class SkeletonRenderer;
}

namespace game {

class DecorItem;
enum class Theme : int;

class DecorTestController : public engine::Component {
public:
    void AddControls(engine::GameObject& group);

    void Created() override;

private:
    void AddToggle(engine::GameObject& group, const char* name, bool& isOn, void (DecorTestController::*show)());
    void ShowPets();
    void ShowThings();  // all but walls and floors
    void ShowOutlines();
    void UnlockAllItems();
    void ChangeTo(Theme theme);

    std::vector<engine::Ref<engine::SkeletonRenderer>> decorSkeletons;
    std::vector<engine::Ref<DecorItem>> decorItems;
    std::vector<engine::Ref<engine::GameObject>> pets;  // gathered when they are hidden first
    HiddenObjects hiddenThings;
    bool petToggle = true, thingToggle = true, outlineToggle = false;
};

}  // namespace game
