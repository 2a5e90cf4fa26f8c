#pragma once
// Buttons for testers over each place: coins, pets, needs, buildings, another date; in the small games their levels.
// Each group of them opens from its own button.

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/time.h"

namespace engine {
class Dropdown;
class Label;
class TextField;
}  // namespace engine

namespace game {

class TestCanvas : public engine::Component {
public:
    void Created() override;
    void UpdateUnlockAllPetRoom();          // grown pets, opened presents, no tutorial
    static std::string RoomUnlockedStat();  // 1 when that was done here

private:
    engine::GameObject& AddGroup(const char* name);
    void ToggleGroup(engine::GameObject& group);
    void AddButton(engine::GameObject& group, const char* name, std::function<void()> cheat);
    void AddGeneralCheats(engine::GameObject& group);
    void AddRoomCheats(engine::GameObject& group);
    void AddMapCheats(engine::GameObject& group);
    void AddSanctuaryCheats(engine::GameObject& group);
    void AddLevelCheats(engine::GameObject& group);
    static void AddParallax(engine::GameObject& group, const char* name, float value,
                            std::function<void(float)> change);
    void AddDate(engine::GameObject& group);
    void SetDate();
    void UnlockAllPurchasable();
    static void SkipTutorial();

    engine::Ref<engine::GameObject> groupButtons;
    std::vector<engine::Ref<engine::GameObject>> groups;
    engine::Ref<engine::Dropdown> day, month, year, needs;
    engine::Ref<engine::TextField> level;
    engine::Ref<engine::Label> refusal;  // of a date that doesn't exist
};

}  // namespace game
