#pragma once
// A present that wants to be opened: it rocks now and then, and rests after a while.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game {

class GiftBoxAnimation : public engine::Component {
public:
    void StartAnimation();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Routine ShakeAndRest();
    void Shake();

    engine::Vec2 shakeTimeRange{3, 5};  // seconds between two shakes
    engine::RoutineSlot shaking;
};

}  // namespace game
