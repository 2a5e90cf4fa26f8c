#pragma once
// A room object that is delivered in a gift box: the box stands in the room until it is opened, then the object is
// there. Tapping the box opens it, and so does a pet that is held over it, needs the object or uses it.
//
// The box stands where its thing will stand. Its object's name is saved: it is unique in its room.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/records/petstate.h"

namespace game {

class GiftBoxVisual;

class GiftItem : public engine::Component,
                 public engine::PointerDownHandler,
                 public engine::PointerUpHandler,
                 public engine::PointerClickHandler {
public:
    static inline engine::AppEvent<> OnUnboxed;  // any of them
    static float TimeUntilBurst();  // seconds in which the box that was opened last still opens; pets wait for it

    void Unbox(bool playSound);           // only once
    void Unhide(bool wasAlreadyUnboxed);  // shows the thing inside, at once when it was unwrapped on another day
    void ShowGiftBox();                   // by the gift box controller, which keeps the records
    void DisableGiftbox();                // away with it, and with what is still inside
    void EnableHintHand(float duration, bool doNotTurnOff = false);
    void DisableHints();
    engine::GameObject* GetItem() const { return item.Get(); }
    const std::vector<engine::Ref<GiftItem>>& GetConnectedGifts() const { return connectedGifts; }
    GiftBoxVisual* GetGiftBoxVisual() const;
    PetState GetStateType() const { return state; }  // whose object is in the box
    bool WasUnboxed() const { return unboxed; }
    bool WasGiftSpawned() const;

    engine::WiredEvent onGiftBoxAppear, onGiftBoxUnboxed;

    void Loaded() override;
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ScaleItemIn();
    void OpenConnectedGifts();

    engine::Ref<engine::GameObject> item;              // inside the box
    engine::Ref<engine::GameObject> naveMeshObstacle;  // while the box stands
    engine::Ref<GiftBoxVisual> giftBoxVisual;
    std::vector<engine::Ref<GiftItem>> connectedGifts;  // open together with this one
    engine::Ref<engine::GameObject> hintHand;
    bool scaleItemOnAllAxis = false;  // or only to the sides and upwards, out of the box
    bool hideTutorialArrowHintGiftIcon = false;
    PetState state = PetState::None;
    bool unboxed = false;  // also of things that stood there from the start

    engine::Vec3 itemScale{1};
    engine::Tween hintHandTween;
    bool doNotTurnOff = false;
};

}  // namespace game
