#pragma once
// A panel that slides up from the lower edge and down again, when touches go through to the buttons that it uncovers.
// The room waits until it is down, and stands still while its list is being dragged.

#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace engine {
class RectTransform;
struct PointerEvent;
}  // namespace engine

namespace game {

class ScrollRectExtended;

class SlideUpPanel : public engine::Component {
public:
    void Show();
    void Hide();           // deactivates the object once it is down
    bool IsShown() const;  // or on its way up
    void DisableCameraMovement(engine::PointerEvent& event);

    void Created() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void SlideTo(float y);
    void EnableCameraMovement();

    engine::Ref<ScrollRectExtended> scrollRect;
    engine::Ref<engine::RectTransform> rectTransform;
    float duration = 0.35f;  // seconds
    float moveYPos = 0;
    engine::Tween slide;
    bool isUsingScrollRect = false;
};

}  // namespace game
