#pragma once
// Announces what is new in the game, once, to a player who knows it already.

#include <string>

#include "game/shell/monosingleton.h"

namespace game {

class NewContentPanel : public MonoSingleton<NewContentPanel> {
public:
    void Show();
    void Disable();  // for good

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    std::string ShownStat() const { return updateName + "_update_panel_shown"; }

    engine::Ref<engine::GameObject> content;
    std::string updateName;
};

}  // namespace game
