#pragma once
// A present on the floor of a room: a tap opens it. What is in it, its kinds say.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"
#include "game/economy/giftboxprogresshandler.h"

namespace engine {
class Label;
}

namespace game {

class DynamicGiftBoxEntity : public engine::Component,
                             public engine::PointerDownHandler,
                             public engine::PointerUpHandler,
                             public engine::PointerClickHandler {
public:
    virtual void Show(const DynamicGiftBox& box);
    GiftBoxVisual& Visual() const { return *giftBoxVisual; }
    engine::Vec3 GetPosition() const { return giftBox.pos; }  // where it belongs, also while it falls

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual void Unbox();
    void GiveCoins(int coinAmount);

private:
    engine::Ref<GiftBoxVisual> giftBoxVisual;
    engine::Ref<engine::Label> coinGainText;
    engine::Ref<engine::GameObject> coinGainedTextTargetPos;
    DynamicGiftBox giftBox;
    bool unboxed = false;
};

}  // namespace game
