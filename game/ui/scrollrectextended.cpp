/*
 * Adds events to the drag phases of ScrollRect. In each phase the base class goes first, so
 * listeners find the list already updated; then comes the event with the pointer data and, at the
 * beginning and the end, the wired one without it.
 */
#include "game/ui/scrollrectextended.h"

#include "engine/core/fields.h"

namespace game {

using namespace engine;

void ScrollRectExtended::OnPotentialDrag(PointerEvent& event) {
    ScrollRect::OnPotentialDrag(event);
    OnPotentialDragAction(event);
}

void ScrollRectExtended::OnBeginDrag(PointerEvent& event) {
    ScrollRect::OnBeginDrag(event);
    OnDragStartAction(event);
    onBeginDrag();
}

void ScrollRectExtended::OnDrag(PointerEvent& event) {
    // Tested before the base class, so a blocked list neither moves nor reports the drag.
    // Beginning and end are still reported.
    if (BlockDragging) return;
    ScrollRect::OnDrag(event);
    OnDragAction(event);
}

void ScrollRectExtended::OnEndDrag(PointerEvent& event) {
    ScrollRect::OnEndDrag(event);
    if (IsDragging()) return;  // by another finger
    OnDragEndAction(event);
    onEndDrag();
}

void ScrollRectExtended::SubscribeToOnBeginDrag(Object* owner, std::function<void()> callback) {
    // Empties the whole event, not just what this owner added earlier.
    onBeginDrag.RemoveAll();
    onBeginDrag.Add(owner, std::move(callback));
}

void ScrollRectExtended::SubscribeToOnEndDrag(Object* owner, std::function<void()> callback) {
    onEndDrag.RemoveAll();
    onEndDrag.Add(owner, std::move(callback));
}

void ScrollRectExtended::Fields(FieldList& f) {
    ScrollRect::Fields(f);
    f("onBeginDrag", onBeginDrag);
    f("onEndDrag", onEndDrag);
}

}  // namespace game
