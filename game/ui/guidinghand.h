#pragma once
// A hand that shows where to touch next. While one is seen nothing else asks for attention.

#include "engine/core/component.h"

namespace game {

class GuidingHand : public engine::Component {
public:
    static bool IsAnySeen();
};

}  // namespace game
