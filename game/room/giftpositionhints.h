#pragma once
// An arrow at the edge of the screen towards the nearest gift box that is out of sight.

#include <optional>
#include <vector>

#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace game {

class GiftPositionHints : public MonoSingleton<GiftPositionHints> {
public:
    void AssignToArrowHint(engine::Vec3 position);
    void RemoveFromArrowHint(engine::Vec3 position);  // the first that is equal
    void SetDressupState(bool active);
    void MoveCameraToTarget();  // does nothing while every gift is in sight

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool IsWithinProximity(engine::Vec3 target, float cameraX) const;
    std::optional<engine::Vec3> NearestOutsideProximity(float cameraX) const;
    void HideArrows();

    engine::Ref<engine::GameObject> leftArrow, rightArrow;
    float cameraMoveDuration = 0.8f;
    float proximityArea = 6;
    std::vector<engine::Vec3> targetPositions;
    bool hintEnabled = false, dressupActive = false;
    engine::Tween enableHintsTween;
};

}  // namespace game
