#pragma once
#include "engine/core/wiredevent.h"
#include "engine/ui/selectable.h"

namespace engine {

class Button final : public Selectable, public PointerClickHandler {
public:
    WiredEvent onClick;

    void Click();  // as if it had been tapped; does nothing while it cannot be used

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void OnPointerClick(PointerEvent& event) override;
};

}  // namespace engine
