#pragma once
// An arrow at the edge of the screen towards something that the player should look at; tapping it takes the camera
// there.

#include <vector>

#include "game/room/edgearrows.h"
#include "game/shell/monosingleton.h"

namespace game {

class CameraPositionHints : public MonoSingleton<CameraPositionHints> {
public:
    void ShowArrowHint(engine::Vec3 target, bool showGiftIcon);
    void MoveCameraToTarget();
    void MoveCameraToTarget(engine::Vec3 target);
    void EnableHints() { isHintEnabled = true; }
    void DisableHints();
    void HideHints();  // the target is kept
    void UnhideHints() { isHintHidden = false; }
    void ShowGiftIcons();
    void HideGiftIcons();

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    EdgeArrows arrows;
    std::vector<engine::Ref<engine::GameObject>> giftIcons;
    engine::Vec3 targetPos{0};
    bool isHintEnabled = false, isHintHidden = false;
};

}  // namespace game
