#pragma once
#include "engine/ui/pointerevent.h"

namespace engine {

struct CanvasHits {
    // The front graphic that takes touches at this place of the screen; no object if there is none.
    static PointerHit Find(Vec2 pixels);
};

}  // namespace engine
