#pragma once
// The page for the game as a whole: its speed, where buttons can be touched, its icon, and which build it is.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class Button;
class Dropdown;
class Label;
class TextField;
}  // namespace engine

namespace services {

class ContentGeneral final : public engine::Component {
public:
    void Init(engine::GameObject& owner);
    void Update() override;

private:
    void EnablePopUp();
    void SwitchPopUp();
    void ChangeGameSpeed(std::string text);
    void IncreaseGameSpeed(float delta);
    void TryShowAllButtonsClickArea();
    void RemoveAllHitboxes();
    void SetAlternateIcon();
    void CopyInfo();
    engine::Routine ShowCopied();

    engine::Ref<engine::GameObject> console, popUp;
    engine::Ref<engine::Button> popUpButton;
    engine::Ref<engine::TextField> gameSpeedInput;
    engine::Ref<engine::Dropdown> alternativeIconsDropdown;
    engine::Ref<engine::Label> buildInfoText, copyInfoText;
    std::vector<engine::Ref<engine::GameObject>> hitboxes;
    engine::RoutineSlot copied;
};

}  // namespace services
