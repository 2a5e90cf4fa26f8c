#pragma once
// The market's list: its scroll bar shows only where there is something to scroll, and the tutorial can send it to one
// of its entries.

#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class RectTransform;
class Scrollbar;
}  // namespace engine

namespace game {

class MarketUIController : public MonoSingleton<MarketUIController> {
public:
    void ScrollToSpecificItem(const engine::GameObject& item);

    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::RectTransform> itemsRectTransform;  // the list's content
    engine::Ref<engine::Scrollbar> scrollBar;
    float scrollToItemDistanceThreshold = 10;  // canvas units
    bool isAutoScrollDisabled = false;
    engine::Tween scrollToPanelTween;
};

}  // namespace game
