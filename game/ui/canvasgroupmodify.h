#pragma once
// Lets wired events fade a canvas group and switch it on and off; can put it back when it is disabled.

#include "engine/core/component.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class CanvasGroupModify : public engine::Component {
public:
    void ChangeInteractible(bool value);
    void ChangeAlpha(float value);
    void Initialize();

    void Created() override { Initialize(); }
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool resetValuesOnDisable = false;
    engine::Ref<engine::CanvasGroup> canvas;
    float initialAlpha = 1;
    bool initialInteractible = true;
};

}  // namespace game
