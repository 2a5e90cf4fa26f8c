#pragma once
// One day of a holiday's reward calendar.

#include "engine/core/component.h"

namespace game {

class HolidayPassCardBase : public engine::Component {};

}  // namespace game
