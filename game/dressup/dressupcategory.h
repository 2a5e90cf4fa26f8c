#pragma once
// A tab of the wardrobe.

#include "game/wallet/categorybase.h"

namespace game {

class DressupCategory : public CategoryBase {};

}  // namespace game
