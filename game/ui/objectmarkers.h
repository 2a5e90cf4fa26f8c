#pragma once
// Components that switch their object off or tell when it is switched.

#include "engine/core/component.h"

namespace engine {
class Button;
}

namespace game {

class DisableOnAwake : public engine::Component {
public:
    void Created() override;
};

class LogMsgOnEnable : public engine::Component {
public:
    void Enabled() override;
};

class LogMsgOnDisable : public engine::Component {
public:
    void Disabled() override;
};

// The button that hides the interface for pictures of the game; the debug tools wire it.
class UiHider : public engine::Component {
public:
    engine::Ref<engine::Button> hideButton;
    void Fields(engine::FieldList& f) override;
};

}  // namespace game
