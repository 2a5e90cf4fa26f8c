#pragma once
// The button that opens the decor mode.

#include "game/shell/monosingleton.h"

namespace game {

class ButtonIntroductionPanel;

class DecorUIController : public MonoSingleton<DecorUIController> {
public:
    // Shows the button once the tutorial is over and a second pet has hatched; the first time with an introduction.
    void TryToEnableDecorButton();

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> decorButton;
    engine::Ref<ButtonIntroductionPanel> decorIntroductionPanel;  // may be missing in a room
};

}  // namespace game
