/*
 * Collects the new things of a list when it is enabled, follows each frame which of them have been
 * in view, and marks those as seen when it is disabled. The hints on both sides are worked out in
 * the same pass from the things that have not been in view yet.
 */
#include "game/hud/newitemsinview.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/ui/recttransform.h"
#include "game/shell/newitem.h"

namespace game {

using namespace engine;

namespace {

constexpr float kRounding = 0.01f;  // of the item's width, that may be cut off

struct Box {
    explicit Box(const RectTransform& rect) : low(rect.WorldCorners()[0]), high(rect.WorldCorners()[2]) {}
    Vec3 low, high;
};

}  // namespace

void NewItemsInView::Enabled() {
    // Taken once: what turns new while the list is open is not watched until the next time.
    newItems.clear();
    for (Component* component : object().GetAllInChildren<Component>(true))
        if (auto* item = dynamic_cast<NewItem*>(component); item && item->IsNew()) newItems.push_back({component});
}

void NewItemsInView::Update() {
    const Box visible(*window);
    bool before = false, after = false;
    for (Item& item : newItems) {
        if (!item.thing || !item.thing->IsActiveAndEnabled()) continue;
        const Box place(*RectOf(item.thing->object()));
        // For a thing 200 wide, 2 may stick out on any side; the width gives the measure for the
        // height too.
        const float rounding = kRounding * (place.high.x - place.low.x);
        const bool isBefore = place.low.x < visible.low.x - rounding || place.high.y > visible.high.y + rounding;
        const bool isAfter = place.high.x > visible.high.x + rounding || place.low.y < visible.low.y - rounding;
        // This is never taken back, so a thing that was in view once gives no hint when it is
        // scrolled away again.
        item.wasInView |= !isBefore && !isAfter;
        if (item.wasInView) continue;
        before |= isBefore;
        after |= isAfter;
    }
    if (leftHint) leftHint->SetActive(before);
    if (rightHint) rightHint->SetActive(after);
}

void NewItemsInView::Disabled() {
    // The thing is tested because it may be gone by now.
    for (const Item& item : newItems)
        if (item.wasInView && item.thing) dynamic_cast<NewItem&>(*item.thing).SetSeen();
    newItems.clear();
}

void NewItemsInView::Fields(FieldList& f) {
    f("window", window);
    f("leftHint", leftHint);
    f("rightHint", rightHint);
}

}  // namespace game
