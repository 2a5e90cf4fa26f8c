/*
 * Turns wipes into an aim value and taps into throws, and decides when a hand shows the player
 * what to do. The aim is the shared state: the hand's rotation and the height of the cat's arm
 * both follow from it. LevelManager says whether input counts and carries out the throw, while
 * SavedStats keeps what the player has learnt for later visits.
 */
#include "game/minigames/bubbleshooter/aimcontroller.h"

#include <algorithm>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "game/minigames/bubbleshooter/cat.h"
#include "game/minigames/bubbleshooter/levelmanager.h"
#include "game/records/savedstats.h"
#include "game/shell/extensionmethods.h"

namespace game::bubbleshooter {

namespace {

constexpr const char *kAimLearnt = "hint_hand_brush_shown", *kThrowLearnt = "hint_hand_tap_shown";
constexpr float kTimeToHelp = 7;  // seconds in which a player who knows the game does nothing

}  // namespace

void AimController::Started() {
    aimLearnt = SavedStats::GetStat(kAimLearnt) == 1;
    throwLearnt = SavedStats::GetStat(kThrowLearnt) == 1;
    SetEulerAngles();
}

void AimController::Update() {
    // The height runs against the aim: with the range 0 to 3.5, aim 0 raises the arm to 1 and aim
    // 3.5 lowers it to 0.
    cat->RaiseArm((aimRange.y - aim) / (aimRange.y - aimRange.x));
    if (LevelManager::The().IsPlaying())
        TakeInput();
    else
        fingers.Ignore();
    // Runs during a pause too, because that is when the hints have to be switched off.
    ShowHints();
}

void AimController::TakeInput() {
    fingers.Follow();
    timeSinceInput += engine::Time::Delta();
    if (fingers.IsWiping()) OnAim();
    if (fingers.HasTapped() && LevelManager::The().CanThrow()) Throw();
}

void AimController::OnAim() {
    // Dividing by the interface's scale makes a wipe count the same on screens of different
    // resolution. 100 interface pixels at 0.008 move the aim by 0.8.
    const float way = fingers.WipedBy().x / InterfaceScale();
    aim = std::clamp(aim + way * sensitivityAndroid, aimRange.x, aimRange.y);
    SetEulerAngles();
    cat->GetReady();
    timeSinceInput = 0;
    threwWithoutAim = false;
    aimed = aimLearnt = true;
    SavedStats::SetStat(kAimLearnt, 1);
}

void AimController::Throw() {
    LevelManager::The().Throw();
    timeSinceInput = 0;
    // Reads and clears the mark in one step: the next ball starts unaimed, and a throw without a
    // wipe since the last one brings the brush hint back.
    threwWithoutAim = !std::exchange(aimed, false);
    throwLearnt = true;
    SavedStats::SetStat(kThrowLearnt, 1);
}

void AimController::SetEulerAngles() {
    // Aim 0.875 of 0 to 3.5 is a share of 0.25, which turns the hand to -85 + 0.25 * 105 = -58.75
    // degrees.
    const float share = (aim - aimRange.x) / (aimRange.y - aimRange.x);
    hand->SetLocalEuler({0, 0, rotationRange.x + share * (rotationRange.y - rotationRange.x)});
}

// First aim, then throw.
void AimController::ShowHints() {
    const LevelManager& level = LevelManager::The();
    const bool canHelp = level.IsPlaying() && level.IsAiming() && !fingers.IsWiping();
    const bool hesitates = timeSinceInput > kTimeToHelp;
    // The two hints exclude each other through aimed, so at most one hand is shown.
    hintHandBrush->SetActive(canHelp && !aimed && (!aimLearnt || threwWithoutAim || hesitates));
    hintHandTap->SetActive(canHelp && aimed && (!throwLearnt || hesitates));
}

void AimController::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("aim", aim);
    f("aimRange", aimRange);
    f("rotationRange", rotationRange);
    f("sensitivityAndroid", sensitivityAndroid);
    f("hand", hand);
    f("hintHandBrush", hintHandBrush);
    f("hintHandTap", hintHandTap);
    f("cat", cat);
}

}  // namespace game::bubbleshooter
