#pragma once
// What the player looks at in a scrolling list: new things that were wholly in view count as seen when the list is
// left. While others are out of view, the side on which they are is marked: left also stands for above.

#include <vector>

#include "engine/core/component.h"

namespace engine {
class RectTransform;
}

namespace game {

class NewItemsInView : public engine::Component {
public:
    void Enabled() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    struct Item {
        engine::Ref<engine::Component> thing;  // a NewItem
        bool wasInView = false;
    };

    engine::Ref<engine::RectTransform> window;            // the visible part
    engine::Ref<engine::GameObject> leftHint, rightHint;  // may be missing
    std::vector<Item> newItems;
};

}  // namespace game
