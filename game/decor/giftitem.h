#pragma once
// A room object that is delivered in a gift box: the box stands in the room until it is opened, then the object is
// there.

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace game {

class GiftItem : public engine::Component {
public:
    static double LastGiftOpenTime();  // game time of the latest opening; pets wait until the box has burst

    void Unbox(bool playSound);  // only once
    bool WasUnboxed() const { return unboxed; }
    bool WasGiftSpawned() const { return spawned; }

    engine::Event<> onUnboxed;

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool unboxed = false, spawned = false;
};

}  // namespace game
