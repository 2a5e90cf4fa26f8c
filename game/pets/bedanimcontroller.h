#pragma once
// The bed's own movement: it gives way under a jump and wobbles when tapped.

#include "engine/ui/pointerevent.h"
#include "game/shell/monosingleton.h"

namespace game {

class AnimationsController;

class BedAnimController : public MonoSingleton<BedAnimController>,
                          public engine::PointerDownHandler,
                          public engine::PointerUpHandler {
public:
    void PlayJumpAnimation();
    void ResetJumpAnimation();

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<AnimationsController> animControl;
    double clickTime = 0;
};

}  // namespace game
