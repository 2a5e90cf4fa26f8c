#pragma once
// Turns the touches of a frame into pointer events (see pointerevent.h). The app calls StepPointers once per frame.

#include "engine/ui/pointerevent.h"

namespace engine {

void StepPointers();

// The state of a pointer, also between touches: then it tells where the last one ended.
const PointerEvent& Pointer(int id);
// The mouse or the first finger. `PrimaryPointer().hit.camera` is the camera through which it saw what it is over.
const PointerEvent& PrimaryPointer();

// What a touch at this place would hit now.
PointerHit HitTest(Vec2 screenPosition);

// Calls `call` on every enabled Handler of the nearest ancestor that has one; null if there is none.
template <class Handler>
GameObject* SendPointerEvent(GameObject* from, void (Handler::*call)(PointerEvent&), PointerEvent& event);

}  // namespace engine
