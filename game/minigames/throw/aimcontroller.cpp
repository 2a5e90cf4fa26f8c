/*
 * Turns sideways finger movement into an aim value and that value into the angle of the hand. Each
 * frame the arm is raised to match the aim; then, while the level is being played, a moving finger
 * shifts the aim, which OnAim clamps and shows. LevelManager is told that the aim is unfinished on
 * each shift and finished when the first finger lifts.
 */
#include "game/minigames/throw/aimcontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "game/minigames/throw/cat.h"
#include "game/minigames/throw/levelmanager.h"
#include "game/shell/savedstats.h"

namespace game::throwing {

namespace {

constexpr const char* kLearntStat = "hint_hand_brush_shown";
constexpr float kAngleAtRest = 3;  // degrees

// Scales movement to a screen 720 high: at a height of 1440 this is 0.5, so 100 pixels add 100 *
// 0.5 * 0.008 = 0.4 to the aim.
float PixelSize() {
    return 720.f / static_cast<float>(engine::Screen::Height());
}

}  // namespace

void AimController::Started() {
    hintHandBrushShown = SavedStats::GetStat(kLearntStat) == 1;
    SetEulerAngles();
}

void AimController::Update() {
    LevelManager& level = LevelManager::The();
    hintHandBrush->SetActive(!aimLearnt && !hintHandBrushShown);
    cat->RaiseArm((aimRange.y - aim) / (aimRange.y - aimRange.x));
    const auto touches = engine::Input::Touches();
    if (touches.empty()) return;
    if (level.IsPlaying() && IsMoving(touches.front())) {
        aim += touches.back().delta.x * PixelSize() * sensitivityAndroid;
        OnAim();
    }
    // Comes after OnAim, so that a finger that moves and lifts in one frame still leaves the aim
    // done.
    if (touches.front().phase == engine::TouchPhase::Ended) level.SetAimDone(true);
}

bool AimController::IsMoving(const engine::Touch& finger) const {
    const float threshold = MOVEMENT_BEGIN_THRESHOLD / PixelSize();
    return std::abs(finger.delta.x) > threshold || (std::abs(finger.delta.y) > threshold && !StopEulerChangeY());
}

bool AimController::StopEulerChangeY() const {
    const float angle = hand->LocalEuler().z;
    return angle < kAngleAtRest || angle > 360 - kAngleAtRest;
}

void AimController::OnAim() {
    aim = std::clamp(aim, aimRange.x, aimRange.y);
    LevelManager::The().SetAimDone(false);
    SetEulerAngles();
    aimLearnt = true;
    SavedStats::SetStat(kLearntStat, 1);
}

void AimController::SetEulerAngles() {
    const float share = (aim - aimRange.x) / (aimRange.y - aimRange.x);
    hand->SetLocalEuler({0, 0, rotationRange.x + share * (rotationRange.y - rotationRange.x)});
}

void AimController::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("aim", aim);
    f("aimRange", aimRange);
    f("rotationRange", rotationRange);
    f("sensitivityAndroid", sensitivityAndroid);
    f("hand", hand);
    f("hintHandBrush", hintHandBrush);
    f("cat", cat);
}

}  // namespace game::throwing
