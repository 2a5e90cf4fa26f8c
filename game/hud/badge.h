#pragma once
// The mark on a button that something waits behind it. It stands on an object of its own, which is active while the
// mark is seen. What waits is told by the derived badges.

#include <string>

#include "engine/core/component.h"

namespace game {

class Pulsate;

class Badge : public engine::Component {
public:
    void Refresh();

    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual void Listen() = 0;  // to all that may change the answer
    virtual bool ShouldShow() const = 0;

private:
    void Show();
    void PulsateButton();
    void CloseWithAnimation();
    void Hide();

    engine::Ref<Pulsate> buttonPulsate;  // of the marked button, until the player has gone there; may be missing
    std::string enterTimesStat;          // how often he has
    bool isClosing = false;
};

}  // namespace game
