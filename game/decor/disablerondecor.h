#pragma once
// Hides its object while the decor mode is on.

#include "engine/core/component.h"

namespace game {

class DisablerOnDecor : public engine::Component {
public:
    void Started() override;

private:
    void Hide();
    void Restore();

    bool wasActive = false;
};

}  // namespace game
