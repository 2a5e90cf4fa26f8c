#pragma once
// For things that are shown once.

#include "engine/core/component.h"

namespace game {

class DestroyOnDisable : public engine::Component {
public:
    void Disabled() override { object().Destroy(); }
};

}  // namespace game
