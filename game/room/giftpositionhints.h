#pragma once
// An arrow at the edge of the screen towards the nearest gift box that is out of sight.

#include <optional>
#include <vector>

#include "game/room/edgearrows.h"
#include "game/shell/monosingleton.h"

namespace game {

class GiftPositionHints : public MonoSingleton<GiftPositionHints> {
public:
    void AssignToArrowHint(engine::Vec3 position) { targetPositions.push_back(position); }
    void RemoveFromArrowHint(engine::Vec3 position);  // the first that is equal
    void SetDressupState(bool active);
    void MoveCameraToTarget();  // does nothing while every gift is in sight

    void Started() override { arrows.Hide(); }
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    std::optional<engine::Vec3> NearestOutOfView() const;

    EdgeArrows arrows;
    std::vector<engine::Vec3> targetPositions;
    bool dressupActive = false;
};

}  // namespace game
