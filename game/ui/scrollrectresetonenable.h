#pragma once
// Lets a list start at its beginning whenever it is shown again.

#include "engine/core/component.h"

namespace game {

class ScrollRectResetOnEnable : public engine::Component {
public:
    void SetToScrollStartPos();  // the top, and the right end

    void Started() override { SetToScrollStartPos(); }
    void Disabled() override { SetToScrollStartPos(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool resetVertically = true, resetHorizontally = true;
};

}  // namespace game
