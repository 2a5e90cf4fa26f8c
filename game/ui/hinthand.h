#pragma once
// A hand that blinks at a button to say "press here": fades in and out by itself while it is activated and no panel is
// open. Sits on the hand's picture or skeleton on a canvas.

#include "engine/core/component.h"

namespace engine {
class Graphic;
}

namespace game {

class HintHand : public engine::Component {
public:
    void Activate() { activated = true; }
    void Deactivate() { activated = false; }

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void FadeTo(float alpha);

    float appearedTime = 2, disappearedTime = 1;  // seconds it stays seen, and unseen
    float appearSpeed = 0.3f;                     // seconds of a fade
    bool startFromAppeared = false;

    engine::Ref<engine::Graphic> graphic;
    bool activated = false, visible = false;
    float currentWaitTime = 0, timeSinceStateChanged = 0;
};

}  // namespace game
