#pragma once
// A room object that is delivered in a gift box: the box stands in the room until it is opened, then the object is
// there.

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/pets/identities.h"

namespace game {

class GiftBoxVisual;

class GiftItem : public engine::Component {
public:
    static double LastGiftOpenTime();  // game time of the latest opening; pets wait until the box has burst

    void Unbox(bool playSound);  // only once
    void Unhide(bool wasAlreadyUnboxed);  // shows the thing inside, at once when it was unwrapped on another day
    void EnableHintHand(float duration, bool doNotTurnOff = false);
    void DisableHints();
    engine::GameObject* GetItem() const { return item.Get(); }
    GiftBoxVisual* GetGiftBoxVisual() const;
    PetState GetStateType() const { return state; }  // whose object is in the box
    bool WasUnboxed() const { return unboxed; }
    bool WasGiftSpawned() const { return spawned; }

    engine::Event<> onUnboxed;

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> item;  // inside the box
    engine::Ref<GiftBoxVisual> giftBoxVisual;
    PetState state = PetState::None;
    bool unboxed = false, spawned = false;
};

}  // namespace game
