#pragma once
// The Christmas tree of a room: its lights change by themselves, it shakes when it is touched, and a tap opens the
// reward calendar.

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace game {

class AnimationsController;

class ChristmasTreeController : public engine::Component,
                                public engine::PointerDownHandler,
                                public engine::PointerClickHandler {
public:
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerClick(engine::PointerEvent& event) override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr int MIN_TUTORIAL_PROGRESS_FOR_ADVENT = 4;

    void PlayRandomLights();

    engine::Ref<AnimationsController> animationsController;
};

}  // namespace game
