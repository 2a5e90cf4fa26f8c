/*
 * Blinks a graphic by a timer that flips it between seen and unseen, each with its own waiting
 * time. While the hand is not activated or a panel is open, it is faded out and the timer stands
 * still.
 */
#include "game/ui/hinthand.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/tween/tween.h"
#include "engine/ui/graphic.h"
#include "game/shell/panelscontroller.h"

namespace game {

using namespace engine;

void HintHand::Started() {
    graphic = Get<Graphic>();
    graphic->color.a = 0;
    if (startFromAppeared) currentWaitTime = timeSinceStateChanged = disappearedTime;
}

void HintHand::Update() {
    if (!activated || PanelsController::IsAnyPanelOpen()) {
        if (visible) FadeTo(0);
        // Cleared so that the fade out starts once and not again in every frame.
        visible = false;
        return;
    }
    timeSinceStateChanged += Time::Delta();
    if (timeSinceStateChanged < currentWaitTime) return;
    timeSinceStateChanged = 0;
    visible = !visible;
    // The wait belongs to the state just entered and includes its fade: 2 seconds seen, with a
    // fade of 0.3, leave 1.7 at full opacity.
    currentWaitTime = visible ? appearedTime : disappearedTime;
    FadeTo(visible ? 1 : 0);
}

void HintHand::FadeTo(float alpha) {
    tween::Cancel(this);
    tween::Fade(*graphic, alpha, appearSpeed);
}

void HintHand::Fields(FieldList& f) {
    Component::Fields(f);
    f("appearedTime", appearedTime);
    f("disappearedTime", disappearedTime);
    f("appearSpeed", appearSpeed);
    f("startFromAppeared", startFromAppeared);
}

void HintHand::Operations(OperationList& o) {
    Component::Operations(o);
    o("Activate", &HintHand::Activate);
    o("Deactivate", &HintHand::Deactivate);
}

}  // namespace game
