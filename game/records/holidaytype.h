#pragma once
// The holidays that bring decorations or a calendar. Names are parts of record keys: don't change them.

#include "engine/core/enum.h"

namespace game {

ENGINE_ENUM(HolidayType, ChristmasDecorations, AdventEvent, WinterDecorations, EasterEvent)

}  // namespace game
