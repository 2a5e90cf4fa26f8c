#pragma once
// The coins in the corner of the screen, with or without the button that offers more.

#include "engine/core/enum.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Button;
}

namespace game {

class MoneyPanel : public MonoSingleton<MoneyPanel> {
public:
    ENGINE_NESTED_ENUM(MoneyPanelType, Default, NoButtons);

    void SetupMoneyPanel(MoneyPanelType type);

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> moneyPanel, moneyPanelNoAds;
    engine::Ref<engine::Button> addCoinsButton;
    engine::Ref<engine::GameObject> getCoinsPanel;
};

}  // namespace game
