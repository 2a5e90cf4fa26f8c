#pragma once
// A sideways list that moves by whole items: by arrow buttons, and to the nearest item after a drag.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"

namespace game {

class ScrollRectExtended;

class ScrollbarController : public engine::Component {
public:
    void ScrollLeft();
    void ScrollRight();
    void Scroll();  // to the current item
    void ScrollToSpecificSpot(float normalizedPosition);
    void UpdateScrollRectPosition();
    float FindClosestNormalizedSnapPosition();           // also makes its item the current one
    void ScrollToVegetable(int minIndex, int maxIndex);  // unless the current item lies between the two

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    int ItemCount() const;
    float Step() const;       // normalised width of an item; 0 when all of them are seen
    int NearestItem() const;  // to where the list stands
    int CurrentItem() const;  // that one, or the one to which the list is on its way
    void ScrollTo(int item);

    engine::Ref<ScrollRectExtended> scrollRect;
    int buttonsShowAmount = 4;      // items seen at once
    engine::Vec2 time{0.2f, 0.6f};  // seconds for the shortest and the longest way
    engine::Ease easeType = engine::Ease::OutQuad;
    int spotIndex = 0;  // the item to which the list was sent
    engine::Tween scrollTween;
};

}  // namespace game
