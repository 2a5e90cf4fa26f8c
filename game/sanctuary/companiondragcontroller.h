#pragma once
// Lets the player pick a companion of the sanctuary up, carry it through the garden and drop it.

#include "engine/core/wiredevent.h"
#include "game/touch/dragcontroller.h"

namespace game {

class SanctuaryCompanionController;

class CompanionDragController : public DragController {
public:
    void UpdateXClamps();  // the sides count from the middle of its module, which may have moved
    void PerformPlacement();
    bool CanOffset(bool finishedAction) const;
    void SetOffset(engine::Vec3 offset);

    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    bool CanPickUp(const engine::PointerEvent&) override;
    void PickedUp() override;
    void Tapped(engine::PointerEvent&) override;
    void LetGo() override;
    std::pair<float, float> SideLimits(engine::Vec3 position) const override;
    std::pair<float, float> DepthLimits(engine::Vec3 position) const override;
    float Eagerness() const override;

private:
    engine::Ref<SanctuaryCompanionController> companionController;
    engine::WiredEvent onClickEvent;
    bool offsetGranted = false;
    float initX = 0;
};

}  // namespace game
