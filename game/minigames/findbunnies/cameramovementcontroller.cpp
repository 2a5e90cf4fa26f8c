/*
 * Moves the view over the picture and keeps it inside the level. On entering a later level a
 * routine zooms out, moves the mask and zooms in; after that Update fits the size, works out the
 * limits and lets arrows, finger and inertia shift the view. While blockInput is set, Update
 * leaves the camera to the routine or the glide. Steps by the player end in ClampPosition, which
 * relies on UpdateLimits having set minX and maxX before.
 */
#include "game/minigames/findbunnies/cameramovementcontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/minigames/findbunnies/bunny.h"
#include "game/minigames/findbunnies/levelmanager.h"

namespace game::findbunnies {

using engine::Ease;
using engine::Seconds;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr float kSmallestSize = 4.8f;                                  // half the height of the picture
constexpr float kInertiaBeginThreshold = 0.01f;                        // units
constexpr float kOrthoOffset = 4.5f;                                   // units that the way to a level shows more
constexpr float kIntroDelay = 0.3f, kMaskTime = 2, kGlideTime = 1.5f;  // seconds

}  // namespace

// --- from level to level ---------------------------------------------------------------------------------------------

void CameraMovementController::Started() {
    cam = Get<engine::Camera>();
    middle = LevelManager::The().GetCameraPosX();
    cam->orthographicSize = GetAdjustedOrthographicSize(0);
    const Vec3 position = object().Position();
    object().SetPosition({middle, position.y, position.z});
    if (LevelManager::The().GetCurrentLevelIndex() > 0) Start(LeadToLevel());
}

engine::Routine CameraMovementController::LeadToLevel() {
    const bool farAway = LevelManager::The().GetCurrentLevelIndex() > 1;
    // With level index 1 there is nothing to zoom: the offset is 0 and each zoom lasts 0.01
    // seconds. From index 2 on, the way takes 0.3 + 1 + 2 + 1 = 4.3 seconds.
    const float zoomTime = farAway ? 1 : 0.01f;
    const float offset = farAway ? kOrthoOffset : 0;
    blockInput = true;
    LevelManager::The().SetHintButtonInteractable(false);
    co_await Seconds(kIntroDelay);
    engine::Tween step = ZoomTo(offset, zoomTime);
    while (step) co_await engine::NextFrame();
    step = MoveMask();
    while (step) co_await engine::NextFrame();
    step = ZoomTo(0, zoomTime);
    while (step) co_await engine::NextFrame();
    // The camera has followed GetCameraPosX while the mask moved. With the old middle,
    // UpdateLimits would pull it back as soon as blockInput is off.
    middle = LevelManager::The().GetCameraPosX();
    blockInput = false;
    LevelManager::The().SetHintButtonInteractable(true);
}

engine::Tween CameraMovementController::ZoomTo(float offset, float seconds) {
    return tween::Value(this, cam->orthographicSize, GetAdjustedOrthographicSize(offset), seconds,
                        [this](float size) { cam->orthographicSize = size; })
        .Ease(Ease::OutQuad);
}

engine::Tween CameraMovementController::MoveMask() {
    const Level& level = LevelManager::The().GetCurrentLevel();
    engine::GameObject& mask = LevelManager::The().GetMaskBackground();
    tween::Scale(mask, level.maskScale, kMaskTime).Ease(Ease::OutQuad);
    return tween::Move(mask, level.maskPos, kMaskTime).Ease(Ease::OutQuad).OnUpdate([this](float) {
        const Vec3 position = object().Position();
        object().SetPosition({LevelManager::The().GetCameraPosX(), position.y, position.z});
    });
}

void CameraMovementController::MoveCameraToBunny(const Bunny& bunny) {
    blockInput = true;
    const Vec3 position = object().Position();
    const float x = bunny.object().Position().x;
    // Update does not clamp while input is blocked, so the target is limited here, on the side it
    // moves to: with maxX at 9, a bunny at 12 gives 9.
    const float target = x > position.x ? std::min(maxX, x) : std::max(minX, x);
    tween::Move(object(), {target, position.y, position.z}, kGlideTime).Ease(Ease::OutQuad).OnComplete([this] {
        blockInput = false;
    });
}

// --- what it sees ----------------------------------------------------------------------------------------------------

float CameraMovementController::GetAdjustedOrthographicSize(float offset) const {
    // The size is half a height, so half a width divided by the aspect gives it: 4 units at aspect
    // 0.5 need 8; at aspect 2 they need 2, and the smallest size, 4.8, wins.
    return std::max(kSmallestSize, (screenViewWidth + offset) / cam->Aspect());
}

float CameraMovementController::GetCamOffset() const {
    return cam->orthographicSize * cam->Aspect();
}

bool CameraMovementController::DoesWholeLevelFitInTheScreen() const {
    const float x = object().Position().x;
    // The reverse of both tests in PrepareArrows: true when neither arrow would show.
    return x <= minX + backgroundWidthPadding && x >= maxX - backgroundWidthPadding;
}

// A view that is wider than the level stays in its middle.
void CameraMovementController::UpdateLimits() {
    // Widths count from the middle here. With 10 for the level, 1 for the padding and 4 for half
    // the view, 7 units are free on each side. A negative rest becomes 0, so minX never exceeds
    // maxX, which std::clamp needs.
    const float free = LevelManager::The().GetBackgroundWidth() + backgroundWidthPadding - GetCamOffset();
    minX = middle - std::max(free, 0.f);
    maxX = middle + std::max(free, 0.f);
}

void CameraMovementController::ClampPosition(Vec3 position) {
    object().SetPosition({std::clamp(position.x, minX, maxX), position.y, position.z});
}

void CameraMovementController::MoveBy(float x) {
    ClampPosition(object().Position() + Vec3(x, 0, 0));
}

// --- the player looks around -----------------------------------------------------------------------------------------

void CameraMovementController::Update() {
    fingers.Follow();
    if (LevelManager::The().IsGamePaused() || blockInput) return HideArrows();
    // Done in each free frame, so that a changed window shape takes effect, but only behind the
    // return above: it would overwrite a running zoom.
    cam->orthographicSize = GetAdjustedOrthographicSize(0);
    UpdateLimits();
    if (GetCamOffset() >= LevelManager::The().GetBackgroundWidth() && DoesWholeLevelFitInTheScreen())
        return HideArrows();
    PrepareArrows();
    ScrollByArrows();
    if (fingers.IsWiping())
        FollowFinger();
    else if (cameraListening)
        EndDrag();
    ClampPosition(object().Position());
}

void CameraMovementController::PrepareArrows() {
    const float x = object().Position().x;
    const bool left = x > minX + backgroundWidthPadding, right = x < maxX - backgroundWidthPadding;
    leftArrow->SetActive(left);
    rightArrow->SetActive(right);
    scrollToTheLeft &= left;
    scrollToTheRight &= right;
}

// Nobody tells a hidden arrow that the finger has left it.
void CameraMovementController::HideArrows() {
    leftArrow->SetActive(false);
    rightArrow->SetActive(false);
    scrollToTheLeft = scrollToTheRight = false;
}

void CameraMovementController::ScrollByArrows() {
    const float speed = scrollToTheLeft ? -scrollSpeed : scrollToTheRight ? scrollSpeed : 0;
    MoveBy(speed * engine::Time::Delta());
}

void CameraMovementController::FollowFinger() {
    cameraListening = true;
    StopMoving();
    const float unitsPerPixel = 2 * GetCamOffset() / static_cast<float>(engine::Screen::Width());
    // Minus, so that the picture goes with the finger: with 10 units across 1000 pixels, a wipe of
    // 50 to the right moves the camera 0.5 to the left.
    const float step = -fingers.WipedBy().x * unitsPerPixel;
    // A frame without movement keeps the last value; otherwise one still frame before the finger
    // lifts would prevent the slide.
    if (step != 0) latestDelta = step / engine::Time::Frames();
    MoveBy(step);
}

void CameraMovementController::EndDrag() {
    cameraListening = false;
    if (std::abs(latestDelta) > kInertiaBeginThreshold) inertia.Start(*this, ContinueToMove());
    // Only after the start, since ContinueToMove takes its speed from latestDelta.
    latestDelta = 0;
}

engine::Routine CameraMovementController::ContinueToMove() {
    float speed = latestDelta * inertiaForce;  // units per second
    while (std::abs(speed) > inertiaBeginThresh) {
        // The power ties the loss to time, not to calls: with 1.1, two single frames and one
        // double frame both divide by 1.21.
        speed /= std::pow(speedDecreaseSpeed, engine::Time::Frames());
        MoveBy(speed * engine::Time::Delta());
        co_await engine::EndOfFrame();
    }
}

// --- authored values -------------------------------------------------------------------------------------------------

void CameraMovementController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("screenViewWidth", screenViewWidth);
    f("backgroundWidthPadding", backgroundWidthPadding);
    f("inertiaBeginThresh", inertiaBeginThresh);
    f("inertiaForce", inertiaForce);
    // Must be above 1, or the slide in ContinueToMove would not slow down to its end.
    f("speedDecreaseSpeed", speedDecreaseSpeed);
    f("scrollSpeed", scrollSpeed);
    f("leftArrow", leftArrow);
    f("rightArrow", rightArrow);
}

void CameraMovementController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("ScrollToTheLeft", &CameraMovementController::ScrollToTheLeft);
    o("ScrollToTheRight", &CameraMovementController::ScrollToTheRight);
}

}  // namespace game::findbunnies
