#pragma once
// A hand that shows where to touch next. While one is seen nothing else asks for attention. It comes and goes softly,
// whoever switches its object on and off: one that is switched off leaves a picture behind that fades away.

#include "engine/core/component.h"

namespace game {

class GuidingHand : public engine::Component {
public:
    static bool IsAnySeen();

    void Enabled() override;
    void Disabled() override;
};

}  // namespace game
