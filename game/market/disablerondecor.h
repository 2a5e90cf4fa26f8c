#pragma once
// Hides its object while the decor mode or the market is open.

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
