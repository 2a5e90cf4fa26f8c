#pragma once
// The button that hides the interface for pictures of the game; the debug tools wire it.

#include "engine/core/component.h"

namespace engine {
class Button;
}

namespace game {

class UiHider : public engine::Component {
public:
    engine::Ref<engine::Button> hideButton;

    void Fields(engine::FieldList& f) override;
};

}  // namespace game
