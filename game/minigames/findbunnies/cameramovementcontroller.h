#pragma once
// Looks at a part of the wide picture. The player drags it, flicks it or holds an arrow; it never leaves the mask. Each
// level begins with the way from the part before.

#include "engine/core/math.h"
#include "engine/core/routine.h"
#include "engine/tween/tween.h"
#include "game/minigames/stage/fingers.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game::findbunnies {

class Bunny;

class CameraMovementController : public MonoSingleton<CameraMovementController> {
public:
    void MoveCameraToBunny(const Bunny& bunny);
    bool GetBlockInput() const { return blockInput; }  // it moves by itself: the picture takes no taps

    void StopMoving() { inertia.Stop(); }  // after a flick

    // While an arrow is held.
    void ScrollToTheLeft(bool value) { scrollToTheLeft = value; }
    void ScrollToTheRight(bool value) { scrollToTheRight = value; }

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Routine LeadToLevel();
    engine::Tween ZoomTo(float offset, float seconds);
    engine::Tween MoveMask();

    float GetAdjustedOrthographicSize(float offset) const;
    float GetCamOffset() const;  // half of what it sees, in units
    bool DoesWholeLevelFitInTheScreen() const;
    void UpdateLimits();
    void PrepareArrows();
    void HideArrows();
    void ScrollByArrows();
    void FollowFinger();
    void EndDrag();
    engine::Routine ContinueToMove();
    void MoveBy(float x);
    void ClampPosition(engine::Vec3 position);

    float screenViewWidth = 8.5f;         // half of what it should show, in units
    float backgroundWidthPadding = 0.5f;  // how far it looks past the mask
    float inertiaBeginThresh = 0.05f, inertiaForce = 30, speedDecreaseSpeed = 1.1f;
    float scrollSpeed = 8;  // units per second
    engine::Ref<engine::GameObject> leftArrow, rightArrow;

    engine::Ref<engine::Camera> cam;
    float middle = 0, minX = 0, maxX = 0;
    bool blockInput = false, scrollToTheLeft = false, scrollToTheRight = false;
    Fingers fingers;
    bool cameraListening = false;  // a drag is in progress
    float latestDelta = 0;         // the last step of a drag, in units per 1/60 s
    engine::RoutineSlot inertia;
};

}  // namespace game::findbunnies
