#pragma once
// Keeps asking for a small panel ad until there is one, and takes it away with itself.

#include "engine/core/component.h"

namespace services {

class PanelAdController : public engine::Component {
public:
    void Show();
    void Hide();

    void Started() override;
    void Update() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    enum class State { Disabled, Waiting, Showing };

    bool animationOnClose = false, autoShow = true, autoClose = true;
    bool printLogs = false;
    State state = State::Disabled;
};

}  // namespace services
