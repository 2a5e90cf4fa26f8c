#pragma once
// A present with coins on the floor of a room: a tap opens it.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class Label;
}

namespace game {

class GiftBoxVisual;
struct CoinGiftBox;

class CoinGiftBoxEntity : public engine::Component,
                          public engine::PointerDownHandler,
                          public engine::PointerUpHandler,
                          public engine::PointerClickHandler {
public:
    void Show(const CoinGiftBox& box);
    GiftBoxVisual& Visual() const;
    engine::Vec3 GetPosition() const { return position; }

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    void Unbox();
    void GiveCoins();

    engine::Ref<GiftBoxVisual> giftBoxVisual;
    engine::Ref<engine::Label> coinGainText;
    engine::Vec3 position{0};  // where it belongs, also while it falls
    int spawnIndex = 0, coinAmount = 0;
    bool unboxed = false;
};

}  // namespace game
