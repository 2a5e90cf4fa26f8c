/*
 * Each frame Update works out how far the camera may go, drops fingers that no longer hold
 * anything, and then starts, continues or ends a pan. Pans, the glide after them and moves ordered
 * by others all end in MoveTo, which applies the limits. Whether panning is allowed is static
 * state shared by the whole process, while speed, limits and the panning finger belong to the
 * instance.
 */
#include "game/room/cameramovementcontroller.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/pointerraycaster.h"
#include "engine/ui/pointers.h"
#include "game/shell/activebranch.h"
#include "game/shell/extendedstandaloneinputmodule.h"
#include "game/shell/gamemanager.h"
#include "game/shell/panelscontroller.h"

namespace game {

using namespace engine;

namespace {

constexpr float kTimeForLongTouch = 0.4f;        // seconds after which a smaller move is enough for a pan
constexpr float kInertiaBeginThreshold = 0.01f;  // units of the pan's last step
constexpr float kReferenceHeight = 720;          // pixels; the screen for which the sensitivity is authored

struct Panning {
    bool canMove = true;
    bool blockCanMoveChanges = false;
    bool listening = false;    // a finger moves the view
    std::vector<int> holding;  // fingers that rub something
};
AppStatic<Panning> panning;

bool IsOnScreen(int finger) {
    return std::ranges::find(Input::Touches(), finger, &Touch::id) != Input::Touches().end();
}

}  // namespace

bool CameraMovementController::CanMove() {
    // Two separate locks: a finger that holds something stops panning even when canMove is true,
    // and releasing it does not undo ChangeCanMoveState(false).
    return panning->canMove && panning->holding.empty();
}
bool CameraMovementController::CameraListening() {
    const auto hasLeft = [](const Touch& finger) { return Pointer(finger.id).hasLeft; };
    return panning->listening && std::ranges::any_of(Input::Touches(), hasLeft);
}
void CameraMovementController::SetBlockCanMoveChanges(bool value) {
    panning->blockCanMoveChanges = value;
}

void CameraMovementController::ChangeCanMoveState(bool value) {
    // A request made while changes are blocked is dropped, not kept for later.
    if (!panning->blockCanMoveChanges) panning->canMove = value;
}

void CameraMovementController::HoldFor(int finger) {
    panning->holding.push_back(finger);
}

void CameraMovementController::Created() {
    MonoSingleton::Created();
    // This state outlives a scene, so without the reset a lock left behind by the old scene would
    // still stop panning in the new one.
    World::OnSceneLoaded().Add(this, [](const std::string&) { *panning = {}; });
    minX = initMinX;
    maxX = initMaxX;
    currentBeginThreshold = movementBeginThreshold;
    cam = Get<Camera>();
    pointerRaycaster = Get<PointerRaycaster>();
    if (pointerRaycaster)
        defaultRaycasterLayers = pointerRaycaster->layerMask;
    else
        LogError(object().Path() + ": the camera has no PointerRaycaster, so nothing in the room can be touched");
}

void CameraMovementController::Update() {
    // Bounds are for the view's edges, limits for the camera's middle: bounds of -10 and 10 with a
    // half width of 4 let the camera go from -6 to 6. This is redone each frame because bounds and
    // view width can change.
    const float halfWidth = VisibleHalfWidth();
    minX = initMinX + halfWidth;
    maxX = initMaxX - halfWidth;

    // Has to come before the gate, since CanMove() is false as long as a finger is in this list.
    std::erase_if(panning->holding, [](int finger) { return !Pointer(finger).isDown; });
    if (IsInputGated()) {
        // A pan that is cut off here does not pass through EndPan, so no glide follows it.
        panning->listening = false;
        return;
    }
    if (panning->listening && !IsOnScreen(wipingFinger))
        EndPan();
    else if (const Touch* finger = FindWipingFinger())
        Pan(*finger);
    else
        panning->listening = false;
    // Sends the camera through the limits even when nobody pans, which brings it back inside after
    // the bounds have shrunk.
    UpdatePosition(object().Position());
}

bool CameraMovementController::IsInputGated() const {
    if (!CanMove() || PanelsController::IsAnyPanelOpen()) return true;
    // Outside a room the pause of the game does not matter; in a room without a GameManager the
    // game counts as not paused.
    if (!usedInRoom) return false;
    const GameManager* manager = GameManager::Instance();
    return manager && manager->IsGamePaused();
}

// The one that moves most; others may rest on the screen, and in a room also on a button. One that has just let go of
// something begins no wipe.
const Touch* CameraMovementController::FindWipingFinger() const {
    const Touch* wiping = nullptr;
    for (const Touch& finger : Input::Touches()) {
        if (usedInRoom && ExtendedStandaloneInputModule::IsOnUI(Pointer(finger.id))) continue;
        if (finger.phase == TouchPhase::Ended && !panning->listening) continue;
        // A finger at rest can be chosen too, if no other moves more; Pan then stops at its
        // threshold.
        if (!wiping || glm::length(finger.delta) > glm::length(wiping->delta)) wiping = &finger;
    }
    return wiping;
}

void CameraMovementController::Pan(const Touch& finger) {
    timeSinceTouchDown += Time::Delta();
    // Starts afresh from the authored value, or the division below would add up frame by frame.
    // With 5, a long touch needs more than 1 pixel.
    currentBeginThreshold = movementBeginThreshold;
    if (timeSinceTouchDown >= kTimeForLongTouch) currentBeginThreshold /= 5;

    // On a screen 1440 pixels high the factor is 0.5, so 20 pixels of the finger count as 10.
    const float pixelSize = kReferenceHeight / static_cast<float>(Screen::Height());
    const Vec2 moved = finger.delta * pixelSize;
    // Either axis is enough, so an upright wipe also counts as a pan, although only x moves the
    // camera.
    if (std::abs(moved.x) <= currentBeginThreshold && std::abs(moved.y) <= currentBeginThreshold) return;
    panning->listening = true;
    wipingFinger = finger.id;
    // A glide left from an earlier swipe would go on pushing the camera while the finger moves it.
    StopAllRoutines();
    // The minus lets the view follow the finger: 20 pixels to the right at a sensitivity of 0.01
    // move the camera by -0.2.
    const Vec2 step = -moved * cameraSensitivity;
    // Makes the step independent of the frame rate: 0.4 in a frame that lasts two 60ths of a
    // second is kept as 0.2.
    latestDelta = step / Time::Frames();
    UpdateHorizontalPosition(object().Position().x + step.x);
}

void CameraMovementController::EndPan() {
    panning->listening = false;
    timeSinceTouchDown = 0;
    if (std::abs(latestDelta.x) > kInertiaBeginThreshold || std::abs(latestDelta.y) > kInertiaBeginThreshold)
        inertiaCoroutine.Start(*this, Glide());
    latestDelta = Vec2(0);
}

Routine CameraMovementController::Glide() {
    float speed = latestDelta.x * inertiaForce;
    // A last step of 0.2 with a force of 40 starts at 8 units per second; divided by 1.1 in each
    // 60th of a second, it falls below 0.05 after 54 of them, about 0.9 s. The divisor must be
    // above 1, or the loop would not end.
    while (std::abs(speed) > inertiaBeginThresh) {
        speed /= std::pow(speedDecreaseSpeed, Time::Frames());
        UpdateHorizontalPosition(object().Position().x + speed * Time::Delta());
        co_await EndOfFrame();
    }
}

void CameraMovementController::StopInertiaCoroutine() {
    inertiaCoroutine.Stop();
}

void CameraMovementController::StopCameraScroll() {
    tween::Cancel(object());
    StopAllRoutines();
}

void CameraMovementController::UpdatePosition(Vec3 position) {
    // Decor is the one active branch that leaves the camera to this method.
    // UpdateHorizontalPosition does not ask this and meets only the dress-up test in MoveTo.
    const bool belongsToOthers = ActiveBranch::IsAnyBranchActive() && !ActiveBranch::Is(Branch::Decor);
    if (!belongsToOthers) MoveTo(position);
}

void CameraMovementController::UpdateHorizontalPosition(float x) {
    const Vec3 now = object().Position();
    MoveTo({x, now.y, now.z});
}

void CameraMovementController::MoveTo(Vec3 position) {
    if (ActiveBranch::Is(Branch::Dressup)) return;
    // A scene narrower than the view has minX > maxX: then the right limit counts, except for what lies left of minX.
    position.x = position.x < minX ? minX : std::min(position.x, maxX);
    object().SetPosition(position);
}

void CameraMovementController::UpdateHorizontalPosition(float x, float duration, Ease ease, bool disableMovement) {
    // Two moves at once would pull the camera to and fro, so a new one replaces the last.
    way.Cancel();
    // The target itself is not limited, only each step towards it: sent from 0 to 10 in 2 s with
    // maxX at 5, a linear move reaches the edge after 1 s and stays there.
    way = tween::Value(this, object().Position().x, x, duration, [this](float now) { UpdateHorizontalPosition(now); });
    way.Ease(ease);
    if (!disableMovement) return;
    ChangeCanMoveState(false);
    tween::Call(this, duration, [] { ChangeCanMoveState(true); });  // also when it is sent elsewhere meanwhile
}

void CameraMovementController::ScrollToTheLeftSideIn(float duration, Ease ease) {
    // The limit is read once, at the call; if it changes during the move, the target stays the
    // same.
    UpdateHorizontalPosition(minX, duration, ease);
}

void CameraMovementController::ScrollToTheRightSideIn(float duration, Ease ease) {
    UpdateHorizontalPosition(maxX, duration, ease);
}

void CameraMovementController::SetCameraToLeftSide() {
    UpdateHorizontalPosition(minX);
}

float CameraMovementController::VisibleHalfWidth() const {
    // World distance from the middle of the view to its left edge, measured minZ in front of the
    // camera.
    return std::abs(cam->ViewportToWorld({0.5f, 0.5f, minZ}).x - cam->ViewportToWorld({0, 0.5f, minZ}).x);
}

float CameraMovementController::GetMaxMovementSize() const {
    // Worked out from initMaxX and not read from maxX, so it is right even before Update has taken
    // in a new bound.
    return initMaxX - VisibleHalfWidth();
}

Vec3 CameraMovementController::GetCurrentPosition() const {
    return object().Position();
}

std::pair<float, float> CameraMovementController::GetCameraXOutsideBounds() const {
    // A fifth of the view's width beyond each edge, at distance 10.
    return {cam->ViewportToWorld({-0.2f, 0.5f, 10}).x, cam->ViewportToWorld({1.2f, 0.5f, 10}).x};
}

float CameraMovementController::XToSee(Vec3 place, float viewportX) const {
    // The projection gives the height and depth of the place in the view; the world x at viewportX
    // is then taken at that same depth. With the camera at 2, the place at 9 and that point at 5,
    // the answer is 2 + 9 - 5 = 6. It is not held to the limits.
    const Vec3 seen = cam->WorldToViewport(place);
    return object().Position().x + place.x - cam->ViewportToWorld({viewportX, seen.y, seen.z}).x;
}

void CameraMovementController::SetTutorialClamp() {
    // Update takes the half width off again, so the camera can at least reach tutorialX: with
    // tutorialX 3, half width 6 and tutorialMaxX 7, the bound becomes 9 and maxX 3.
    if (usedInRoom) initMaxX = std::max(tutorialMaxX, tutorialX + VisibleHalfWidth());
}

void CameraMovementController::IncreaseXClamps() {
    // Scales about world x 0, so -10 and 20 become -13 and 26. Calls add up: two of them give a
    // factor of 1.69, and each needs its own DecreaseXClamps.
    initMinX *= 1.3f;
    initMaxX *= 1.3f;
}

void CameraMovementController::DecreaseXClamps() {
    initMinX /= 1.3f;
    initMaxX /= 1.3f;
}

void CameraMovementController::ChangeRaycasterLayers(std::uint32_t mask) {
    pointerRaycaster->layerMask = mask;
}

void CameraMovementController::ChangeRaycasterLayersToDefault() {
    ChangeRaycasterLayers(defaultRaycasterLayers);
}

void CameraMovementController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("usedInRoom", usedInRoom);
    f("initMinX", initMinX);
    f("initMaxX", initMaxX);
    f("tutorialMaxX", tutorialMaxX);
    f("tutorialX", tutorialX);
    f("defaultMaxX", defaultMaxX);
    f("minZ", minZ);
    f("inertiaBeginThresh", inertiaBeginThresh);
    f("inertiaForce", inertiaForce);
    f("speedDecreaseSpeed", speedDecreaseSpeed);
    f("cameraSensitivity", cameraSensitivity);
    f("movementBeginThreshold", movementBeginThreshold);
}

void CameraMovementController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    using Scroll = void (CameraMovementController::*)(float);
    // The name is overloaded, so the cast picks the form that takes only a duration.
    o("ScrollToTheLeftSideIn", static_cast<Scroll>(&CameraMovementController::ScrollToTheLeftSideIn));
    o("ScrollToTheRightSideIn", static_cast<Scroll>(&CameraMovementController::ScrollToTheRightSideIn));
    o("SetCameraToLeftSide", &CameraMovementController::SetCameraToLeftSide);
    o("StopCameraScroll", &CameraMovementController::StopCameraScroll);
    o("SetMaxClamp", &CameraMovementController::SetMaxClamp);
    o("IncreaseXClamps", &CameraMovementController::IncreaseXClamps);
    o("DecreaseXClamps", &CameraMovementController::DecreaseXClamps);
}

}  // namespace game
