/*
 * Names shared colours as constants with channels from 0 to 1; those written out of 255 are
 * divided, so 165 becomes about 0.647.
 */
#pragma once
// Colours of log lines.

#include "engine/core/math.h"

namespace game {

inline constexpr engine::Color kRed{1, 0, 0}, kGreen{0, 1, 0}, kCyan{0, 1, 1};
inline constexpr engine::Color kYellow{1, 235 / 255.f, 4 / 255.f};
inline constexpr engine::Color kOrange{1, 165 / 255.f, 0}, kLightOrange{1, 203 / 255.f, 121 / 255.f};
inline constexpr engine::Color kPurple{128 / 255.f, 0, 128 / 255.f}, kLightPurple{175 / 255.f, 94 / 255.f, 1};

}  // namespace game
