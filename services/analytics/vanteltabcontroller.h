#pragma once
// The page of the testers' console for analytics: who this player is to the service, how many devices send their
// events, and which events the service wants.

#include "engine/core/component.h"

namespace engine {
class Button;
class ScrollRect;
class TextField;
}  // namespace engine

namespace services {

class VantelTabController final : public engine::Component {
public:
    void Init();

    void Enabled() override;
    void Disabled() override;

private:
    void OnInitialized();
    void OnClickUserId();
    engine::Routine ShowCopied();
    void SetCurrentValue(std::string text);
    void ShowPercentage();

    engine::Ref<engine::Button> userId;
    engine::Ref<engine::TextField> percentageInputField;
    engine::Ref<engine::ScrollRect> events;
    bool eventsAdded = false;
    engine::RoutineSlot copied;
};

}  // namespace services
