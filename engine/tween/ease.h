#pragma once
// How a value runs from its start (0) to its end (1). Some eases overshoot; nobody clamps what they give.
//
//   Shake trembles about the start and comes back to it; Punch is one hard knock towards the end that rings out at the
//   start; Hold stays at the start and jumps to the end.

#include "engine/core/enum.h"

namespace engine {

ENGINE_ENUM(Ease, Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
            InQuint, OutQuint, InOutQuint, InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
            InOutCirc, InBounce, OutBounce, InOutBounce, InBack, OutBack, InOutBack, InElastic, OutElastic,
            InOutElastic, Spring, Shake, Punch, Hold)

float Apply(Ease ease, float t);  // t within 0..1

}  // namespace engine
