#pragma once
// Turns the touches of a frame into pointer events (see pointerevent.h). The app calls StepPointers once per frame.

#include "engine/ui/pointerevent.h"

namespace engine {

class RectTransform;

void StepPointers();

// The state of a pointer; between touches it tells where the last one ended.
const PointerEvent& Pointer(int id);
// The mouse or the first finger that came down. Its `hit.camera` is the camera through which it saw what it is over.
const PointerEvent& PrimaryPointer();

struct PointerPress {
    Vec2 place{0};
    double time = 0;  // unscaled
};
PointerPress LastPress();  // of the pointer that came down or was lifted last: whoever hears a tap gets that one

// Where the pointer is on the plane of a rectangle, in the coordinates of its object; also when it is beside it.
Vec2 PointerIn(const RectTransform& rect, const PointerEvent& event);

// What a touch at this place would hit now.
PointerHit HitTest(Vec2 screenPosition);

}  // namespace engine
