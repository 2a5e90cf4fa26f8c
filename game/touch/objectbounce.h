#pragma once
// A thing without a skeleton answers a tap: on the floor it squashes and stretches from its foot, on the wall it swings
// from its nail.

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"

namespace game {

class ObjectBounce : public engine::Component, public engine::PointerClickHandler {
public:
    ENGINE_NESTED_ENUM(BounceAnimType, BottomPivot, BottomPivotSmall, TopPivot)

    void OnPointerClick(engine::PointerEvent& event) override;
    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    void Pose(float share);  // of the bounce, 0 to 1
    void Finish();

    BounceAnimType bounceType = BounceAnimType::BottomPivot;
    float pivotHeight = 0;                   // of the nail above the object's place
    engine::Ref<engine::GameObject> shadow;  // shown during the bounce; may be missing
    engine::WiredEvent bounceStartEvent, bounceFinishEvent;

    engine::Tween bounce;
    engine::Vec3 position{0}, euler{0}, scale{1};  // at rest
};

}  // namespace game
