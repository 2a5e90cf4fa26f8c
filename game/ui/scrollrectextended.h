#pragma once
// A list that tells others about the phases of a drag and can refuse drags.

#include <functional>

#include "engine/core/event.h"
#include "engine/core/wiredevent.h"
#include "engine/ui/scrollrect.h"

namespace game {

class ScrollRectExtended : public engine::ScrollRect {
public:
    engine::WiredEvent onBeginDrag, onEndDrag;
    engine::Event<engine::PointerEvent&> OnPotentialDragAction, OnDragStartAction, OnDragEndAction, OnDragAction;
    bool BlockDragging = false;

    // Each takes the place of whoever listened before. Ends with its owner.
    void SubscribeToOnBeginDrag(engine::Object* owner, std::function<void()> callback);
    void SubscribeToOnEndDrag(engine::Object* owner, std::function<void()> callback);

    void OnPotentialDrag(engine::PointerEvent& event) override;
    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;
};

}  // namespace game
