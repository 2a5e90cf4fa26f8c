#pragma once
// A hand that shows where to touch next. While one is seen nothing else asks for attention. It comes and goes softly,
// whoever switches its object on and off: one that is switched off leaves a picture behind that fades away. One in the
// world hides behind panels: who followed it there would only close them.

#include "engine/core/component.h"

namespace game {

class GuidingHand : public engine::Component {
public:
    static bool IsAnySeen();

    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    bool covered = false;
};

}  // namespace game
