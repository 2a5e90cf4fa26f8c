#pragma once
// Sorts out who gets the finger on an upright list that lies over a room: up and down moves the list, sideways the
// room.

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace game {

class ScrollRectExtended;

class ScrollRectScreenLockController : public engine::Component,
                                       public engine::PointerDownHandler,
                                       public engine::PointerUpHandler {
public:
    void DragStarted();
    void DragFinished();
    void TryToDisableScreenLock();  // once the list has come to rest
    void DisableScreenLock();

    void Started() override;
    void Disabled() override;  // a list that is closed while it moves lets the room go
    void OnPointerDown(engine::PointerEvent&) override;
    void OnPointerUp(engine::PointerEvent&) override;
    void Fields(engine::FieldList& f) override;

private:
    void OnListDragged(engine::PointerEvent& event);

    bool useScreenLock = true;
    engine::Ref<ScrollRectExtended> scrollRect;
    bool dragging = false, holdsCamera = false;
    bool blockHorizontalScroll = false;  // this gesture belongs to the list
};

}  // namespace game
