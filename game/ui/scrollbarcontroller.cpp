/*
 * Translates the list's normalised position into whole items and tweens from one to another.
 * Arrows come in through ScrollTo and the end of a drag through UpdateScrollRectPosition; both
 * settle spotIndex and then call Scroll, which replaces any running tween. A new drag cancels the
 * tween, so the finger does not have to fight it.
 */
#include "game/ui/scrollbarcontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/recttransform.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/scrollrectextended.h"

namespace game {

using namespace engine;

void ScrollbarController::Started() {
    scrollRect->SubscribeToOnEndDrag(this, [this] { UpdateScrollRectPosition(); });
    scrollRect->SubscribeToOnBeginDrag(this, [this] { scrollTween.Cancel(); });
}

// Some come and go with the seasons.
int ScrollbarController::ItemCount() const {
    return static_cast<int>(std::ranges::count_if(scrollRect->content->object().Children(),
                                                  [](const GameObject* item) { return item->IsActive(); }));
}

float ScrollbarController::Step() const {
    const int hidden = ItemCount() - buttonsShowAmount;
    // With 10 active items and 4 seen at once, 6 are hidden: the step is 1/6 and the list can
    // stand at items 0 to 6.
    return hidden > 0 ? 1 / static_cast<float>(hidden) : 0;
}

int ScrollbarController::NearestItem() const {
    const int last = std::max(0, ItemCount() - buttonsShowAmount);
    const float place = scrollRect->HorizontalNormalizedPosition() * static_cast<float>(last);
    // With 6 as the last item, a position of 0.4 gives 2.4 and so item 2. The clamp covers a list
    // pulled past either end.
    return std::clamp(static_cast<int>(std::lround(place)), 0, last);
}

int ScrollbarController::CurrentItem() const {
    // Counting from the target while under way lets two quick taps on an arrow move two items,
    // however far the first has come.
    return scrollTween ? spotIndex : NearestItem();
}

void ScrollbarController::ScrollLeft() {
    PlaySound("SN-ui-click-main");
    ScrollTo(CurrentItem() - 1);
}

void ScrollbarController::ScrollRight() {
    PlaySound("SN-ui-click-main");
    ScrollTo(CurrentItem() + 1);
}

void ScrollbarController::ScrollTo(int item) {
    // A target past either end is dropped before spotIndex changes, so a tween already running
    // goes on undisturbed.
    if (Step() == 0 || item < 0 || item > ItemCount() - buttonsShowAmount) return;
    spotIndex = item;
    Scroll();
}

void ScrollbarController::Scroll() {
    scrollTween.Cancel();
    ScrollToSpecificSpot(Step() * static_cast<float>(spotIndex));
}

void ScrollbarController::ScrollToSpecificSpot(float normalizedPosition) {
    const float step = Step();
    if (step == 0) return;
    // Speed left over from a drag would move the list against the tween.
    scrollRect->StopMovement();
    const float from = scrollRect->HorizontalNormalizedPosition();
    // From 0 to 0.5 with a step of 1/6 is 3 steps; the duration is chosen by their number against
    // the item count.
    const float steps = std::abs(normalizedPosition - from) / step;
    const float seconds = Remap(steps, 0, static_cast<float>(ItemCount()), time.x, time.y);
    scrollTween = tween::Value(this, from, normalizedPosition, seconds, [this](float now) {
                      scrollRect->SetHorizontalNormalizedPosition(now);
                  }).Ease(easeType);
}

void ScrollbarController::UpdateScrollRectPosition() {
    if (scrollRect->HorizontalNormalizedPosition() < 0) return;  // springs back by itself
    FindClosestNormalizedSnapPosition();                         // makes its item the current one
    Scroll();
}

float ScrollbarController::FindClosestNormalizedSnapPosition() {
    const float position = scrollRect->HorizontalNormalizedPosition();
    const float speed = scrollRect->velocity.x;  // above 0: the content moves right, the position falls
    const float step = Step();
    // Picks the neighbour in the direction of movement. With a step of 1/6 and a position of 0.4,
    // a positive speed settles on item 2 at 0.333 and a negative one on item 3 at 0.5. As i rises,
    // the first match above the position is also the nearest.
    for (int i = 0; i < ItemCount(); ++i) {
        const float spot = step * static_cast<float>(i);
        spotIndex = i;
        if (speed > 0 && spot < position && position < spot + step) return spot;
        // Within one step of the end, the last stop is the only one ahead.
        if (speed < 0 && position >= 1 - step) {
            spotIndex = ItemCount() - buttonsShowAmount;
            return 1;
        }
        if (speed < 0 && spot - 2 * step < position && position < spot) return spot;
    }
    // The loop has overwritten spotIndex on each pass, so without a match, as with a list that has
    // no speed, it must be set afresh. The position returned is then not snapped; the snapping
    // goes by spotIndex.
    spotIndex = NearestItem();
    return position;
}

void ScrollbarController::ScrollToVegetable(int minIndex, int maxIndex) {
    if (CurrentItem() < minIndex || CurrentItem() > maxIndex) ScrollTo(minIndex);
}

void ScrollbarController::Fields(FieldList& f) {
    Component::Fields(f);
    f("scrollRect", scrollRect);
    f("buttonsShowAmount", buttonsShowAmount);
    f("time", time);
    f("easeType", easeType);
}

void ScrollbarController::Operations(OperationList& o) {
    Component::Operations(o);
    o("ScrollLeft", &ScrollbarController::ScrollLeft);
    o("ScrollRight", &ScrollbarController::ScrollRight);
}

}  // namespace game
