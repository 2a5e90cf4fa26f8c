#pragma once
// The seven worlds through which the bunny climbs, from below the earth up. Platforms, hats and sounds bear their
// names.

#include "engine/core/enum.h"

namespace game::jumper {

ENGINE_ENUM(Environment, Dirt, Sand, Grass, Sanctuary, Snow, Rainbow, Space)

}  // namespace game::jumper
