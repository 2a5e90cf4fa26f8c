#pragma once
// The way into the decor mode and out of it: the exit button shows while the mode is on.

#include "engine/core/component.h"

namespace game {

class DecorNavigationButton : public engine::Component {
public:
    void OnEnterButtonClicked();
    void OnExitButtonClicked();

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> exitButton;
};

}  // namespace game
