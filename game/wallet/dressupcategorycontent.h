#pragma once
// The scrolling list of one tab of a catalogue.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace engine {
class ScrollRect;
}

namespace game {

class PrepareableContentElement;

class DressupCategoryContent : public engine::Component {
public:
    engine::Event<> OnContentOpen;

    void OpenCategoryContent();
    void CloseCategoryContent();
    bool HasActiveElements() const;
    void PrepareContent();  // lets every element draw itself; the list is scrolled back when it opens next
    void ResetScrollRects();
    const engine::Ref<engine::ScrollRect>& GetScrollRect() const { return scrollRect; }

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::ScrollRect> scrollRect;
    engine::Ref<engine::GameObject> contentTransform;  // above the elements
    std::vector<engine::Ref<PrepareableContentElement>> contentElements;
    bool scrollsBack = false;
};

}  // namespace game
