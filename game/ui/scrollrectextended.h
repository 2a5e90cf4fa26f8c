#pragma once
// A list that tells others when a drag begins and ends.

#include <functional>

#include "engine/core/event.h"
#include "engine/core/wiredevent.h"
#include "engine/ui/scrollrect.h"

namespace game {

class ScrollRectExtended : public engine::ScrollRect {
public:
    engine::WiredEvent onBeginDrag, onEndDrag;
    engine::Event<engine::PointerEvent&> OnDragStartAction;

    // Each takes the place of whoever listened before. Ends with its owner.
    void SubscribeToOnBeginDrag(engine::Object* owner, std::function<void()> callback);
    void SubscribeToOnEndDrag(engine::Object* owner, std::function<void()> callback);

    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;
};

}  // namespace game
