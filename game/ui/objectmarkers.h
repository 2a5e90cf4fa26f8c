#pragma once
// Components that switch their object off or tell when it is switched.

#include "engine/core/component.h"

namespace game {

class DisableOnAwake : public engine::Component {
public:
    void Created() override { object().SetActive(false); }
};

class LogMsgOnEnable : public engine::Component {
public:
    void Enabled() override;
};

class LogMsgOnDisable : public engine::Component {
public:
    void Disabled() override;
};

}  // namespace game
