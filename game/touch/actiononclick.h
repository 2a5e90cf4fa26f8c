#pragma once
// Something in the room that answers taps with one of its reactions after another.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/wiredevent.h"
#include "engine/ui/pointerevent.h"

namespace game {

class ActionOnClick : public engine::Component, public engine::PointerClickHandler {
public:
    void AddAction(std::function<void()> listener);
    void ClearActions();

    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    std::vector<engine::WiredEvent> actions;
    std::size_t currentAction = 0;  // the next one
};

}  // namespace game
