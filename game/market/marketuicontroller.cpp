/*
 * Scrolls the market's list to a given item with a tween, and shows the scroll bar only while a
 * fair part of the list is out of view.
 */
#include "game/market/marketuicontroller.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/render/camera.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollbar.h"
#include "game/market/marketcontroller.h"

namespace game {

using engine::Vec2;

void MarketUIController::ScrollToSpecificItem(const engine::GameObject& item) {
    if (isAutoScrollDisabled) return;
    // Items below the content's origin have a negative y, so the sign is turned: one at -300 gives
    // 300.
    const float distance = -itemsRectTransform->object().ToLocal(item.Position()).y;
    if (std::abs(distance) < scrollToItemDistanceThreshold) return;
    constexpr float kUsualAspect = -16 / 9.f;
    const float height = item.Need<engine::RectTransform>().Size().y;
    const Vec2 start = itemsRectTransform->AnchoredPosition();
    // kUsualAspect is negative, so the height is subtracted. With distance 300 and height 100 the
    // target is 200 at 16:9, and about 167 at 4:3, where the quotient is -0.75.
    const Vec2 target{start.x, distance + height / (engine::Camera::The().Aspect() / kUsualAspect)};
    // Longer lists get more time: 20 items take 0.75 seconds.
    const float duration = static_cast<float>(MarketController::The().GetMarketItemsCount()) * 0.03f + 0.15f;
    scrollToPanelTween.Cancel();
    scrollToPanelTween = engine::tween::Value(this, start, target, duration, [this](Vec2 place) {
                             itemsRectTransform->SetAnchoredPosition(place);
                         }).Ease(engine::Ease::OutCubic);
}

void MarketUIController::LateUpdate() {
    constexpr float kNearlyAll = 0.95f;
    scrollBar->object().SetActive(scrollBar->Size() < kNearlyAll);
}

void MarketUIController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("itemsRectTransform", itemsRectTransform);
    f("scrollBar", scrollBar);
    f("scrollToItemDistanceThreshold", scrollToItemDistanceThreshold);
    f("isAutoScrollDisabled", isAutoScrollDisabled);
}

}  // namespace game
