#pragma once
// Moves the camera of a room, the map or the sanctuary, along x only. A finger pans it sideways, it glides on after a
// swipe, and others may send it somewhere; it never shows what lies beyond the scene's bounds.
//
// Who starts a gesture that must not pan the room calls HoldFor(its finger), or ChangeCanMoveState(false) and
// afterwards ChangeCanMoveState(true). Click handlers of things in the room return at once while CameraListening():
// that touch is a pan, not a click. It is still true in the frame in which the finger lifts.

#include <cstdint>
#include <utility>

#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
class PointerRaycaster;
struct Touch;
}  // namespace engine

namespace game {

class CameraMovementController : public MonoSingleton<CameraMovementController> {
public:
    static bool CanMove();
    static void ChangeCanMoveState(bool value);  // ignored while changes are blocked
    static void HoldFor(int finger);             // until it is lifted, also when what it rubs has gone
    static void SetBlockCanMoveChanges(bool value);
    static bool CameraListening();  // to a finger that wipes the view, and so taps nothing

    void UpdatePosition(engine::Vec3 position);  // ignored in dress-up, the market and a birthday
    void UpdateHorizontalPosition(float x);      // ignored in dress-up
    void UpdateHorizontalPosition(float x, float duration, engine::Ease ease = engine::Ease::Linear,
                                  bool disableMovement = false);
    void ScrollToTheLeftSideIn(float duration) { ScrollToTheLeftSideIn(duration, engine::Ease::Linear); }
    void ScrollToTheLeftSideIn(float duration, engine::Ease ease);
    void ScrollToTheRightSideIn(float duration) { ScrollToTheRightSideIn(duration, engine::Ease::Linear); }
    void ScrollToTheRightSideIn(float duration, engine::Ease ease);
    void SetCameraToLeftSide();
    void StopCameraScroll();  // ends sent moves and the glide
    void StopInertiaCoroutine();

    float GetMinMaxDistance() const { return maxX - minX; }
    float GetMaxMovementSize() const;  // the largest x that the camera may take
    engine::Vec3 GetCurrentPosition() const;
    std::pair<float, float> GetCameraXOutsideBounds() const;  // world x just outside the view, left and right
    float XToSee(engine::Vec3 place, float viewportX) const;  // for the camera, to see it there

    void SetMaxClamp(float value) { initMaxX = value; }
    void SetTutorialClamp();
    void SetDefaultClamp() { initMaxX = defaultMaxX; }
    void IncreaseXClamps();
    void DecreaseXClamps();

    void ChangeRaycasterLayers(std::uint32_t mask);  // only these layers get pointer events
    void ChangeRaycasterLayersToDefault();

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

    float inertiaBeginThresh = 0.05f;  // units per second at which the glide ends
    float inertiaForce = 40;           // from the last step of a pan to the speed of the glide
    float speedDecreaseSpeed = 1.1f;   // the glide's speed is divided by it in each 1/60 s
    float cameraSensitivity = 0.01f;   // world units per pixel of the finger's way, on a screen 720 pixels high

private:
    bool IsInputGated() const;
    float VisibleHalfWidth() const;
    void MoveTo(engine::Vec3 position);
    const engine::Touch* FindWipingFinger() const;  // null: none wipes the room
    void Pan(const engine::Touch& finger);
    void EndPan();
    engine::Routine Glide();

    bool usedInRoom = true;
    float initMinX = 0, initMaxX = 0;  // what the view's edges may show, in world x
    float tutorialMaxX = 0, defaultMaxX = 0;
    float tutorialX = 0;               // the first steps can stand in the middle of a view of any width
    float minZ = 10;                   // distance from the camera at which the view's width is measured
    float movementBeginThreshold = 5;  // pixels in one frame

    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::PointerRaycaster> pointerRaycaster;
    std::uint32_t defaultRaycasterLayers = 0;
    engine::Vec2 latestDelta{0};  // last step of the pan, in world units per 1/60 s
    float currentBeginThreshold = 5;
    int wipingFinger = 0;
    float timeSinceTouchDown = 0;
    float minX = 0, maxX = 0;  // for the camera's own x
    engine::RoutineSlot inertiaCoroutine;
    engine::Tween way;  // to where it was sent last
};

}  // namespace game
