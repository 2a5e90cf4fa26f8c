#include "game/activities/toys/dancemat.h"

#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Ref;

namespace {

constexpr const char* DDR_MUSIC_NAME = "SN-bunny-ddr-music";
constexpr const char* HAPPY_PET_ANIMATION = "adult00birthdayHappy3";
constexpr int BUTTONS_COUNT = 4, DANCE_ANIMATIONS_COUNT = 3, MISS_LIMIT = 5;
constexpr float DANCE_START_DELAY = 2;  // seconds until the first symbol
constexpr float kPlayerSpeed = 0.5f;
// The robot's tracks: buttons 1 to 4, its body, three scores, its screen, symbols 10 to 13.
constexpr int kBodyTrack = 5, kScoreTracks = 6, kScreenTrack = 9, kSymbolTracks = 9;
constexpr int kPetDanceTrack = 1;

}  // namespace

void DDRController::Started() {
    robotAnimationsController->SetAnimation("screenIdle", kScreenTrack).SetLoop(true);
}

void DDRController::Disabled() {
    if (!isInMiniGameMode) return;
    visit.Stop();
    ResetDDR();
}

// --- a bunny ---------------------------------------------------------------------------------------------------------

engine::Vec3 DDRController::GetActionStartPosition(PetBehaviour& pet) {
    if (pet.GetCurrentState() == PetState::SnappingToAction) return startPos->Position();
    return ActionWithObject::GetActionStartPosition(pet);
}

void DDRController::ExecuteActionSequence(PetBehaviour& pet) {
    clickCollider->SetEnabled(false);
    pet.DisableUiModule();
    visit.Start(*this, Visit(&pet, pet.GetPrevState() == PetState::SnappingToAction));
}

engine::Routine DDRController::Visit(Ref<PetBehaviour> pet, bool wasDropped) {
    pet->SetRotation(Facing::Left);
    if (!wasDropped) co_await Hop(pet, startPos->Position());
    pet->SetRotation(Facing::Left);
    pet->SetToIdle(false);
    pet->Animations().SetAnimation(pet->Names().toys.bunnies.ddrMat.ddrMatDance, kPetDanceTrack).SetLoop(true);
    pet->Animations().SetAnimation(HAPPY_PET_ANIMATION, 0).SetLoop(true);
    PrepareForDanceSequence(animationSpeed);
    co_await StartDanceSequence();
    ResetDDR();
    pet->Animations().SetEmptyAnimation(kPetDanceTrack);
    co_await Played(pet, pet->Names().dressUp.happy1);
    co_await Hop(pet, jumpOffPos->Position());
    ResetObject();
}

engine::Routine DDRController::Hop(Ref<PetBehaviour> pet, engine::Vec3 to) {
    const SleepAnimations& names = pet->Names().sleep;
    pet->SetRotationToLookAt(to);
    co_await Played(pet, names.jumpStart);
    jump = engine::tween::Move(pet->object(), to, pet->Animations().GetAnimationDuration(names.jump));
    co_await Played(pet, names.jump);
    co_await Played(pet, names.jumpEnd);
}

void DDRController::SetPetButtonPressAnimation(PetBehaviour& pet) {
    if (buttonSequence.size() % 2 == 1) ShowScore(static_cast<DDRScore>(engine::Random::Range(0, 3)));
    const std::string button = std::to_string(currentSymbolIndex);
    const Ref<PetBehaviour> dancer = &pet;
    pet.Animations()
        .SetAnimation(
            pet.Names().toys.bunnies.ddrMat.ddrMatButton + button + std::to_string(engine::Random::Range(1, 3)), 0)
        .SetOnComplete(this, [dancer] { dancer->SetToIdle(false); });
    matAnimationsController->SetAnimation("button" + button, 0);
}

// --- the player ------------------------------------------------------------------------------------------------------

void DDRController::OnClick() {
    userPressed = isInMiniGameMode;
    if (!enableOnClickTesting || !CanPetBeSnappedOn()) return;  // also while one flies onto it
    CancelPetGoingToAction(nullptr);
    isInMiniGameMode = true;
    missCounter = 0;
    visit.Start(*this, PlayerDance());
}

engine::Routine DDRController::PlayerDance() {
    PrepareForDanceSequence(kPlayerSpeed);
    co_await StartDanceSequence();
    ResetDDR();
}

void DDRController::HandleUserInput() {
    const bool hit = std::exchange(userPressed, false);
    ShowScore(hit ? DDRScore::Excellent : DDRScore::X);
    if (hit) matAnimationsController->SetAnimation("button" + std::to_string(currentSymbolIndex), 0);
    if (hit || ++missCounter <= MISS_LIMIT) return;
    visit.Stop();
    ResetDDR();
}

// --- the dance -------------------------------------------------------------------------------------------------------

void DDRController::PrepareForDanceSequence(float speed) {
    SoundsController::The().PlayOnce(DDR_MUSIC_NAME, true, ddrSoundtrack.Get());
    GenerateRandomDanceSequence();
    AnimationsController& robot = *robotAnimationsController;
    robot.SetTimeScale(speed);
    robot.SetAnimation("screenSymbols", kScreenTrack);
    robot.RemoveEventHandleCallback(this);
    robot.AddEventHandleCallback(this, [this](const std::string& event) {
        if (event.find("button") != event.npos) HandleButton();
    });
    robotDance.Start(*this, PlayRobotDanceSequence());
}

void DDRController::GenerateRandomDanceSequence() {
    const float count = std::ceil(engine::Random::Range(sequenceLength.x, sequenceLength.y));
    buttonSequence.assign(1, engine::Random::Range(1, BUTTONS_COUNT + 1));
    while (static_cast<float>(buttonSequence.size()) < count) {
        const int other = engine::Random::Range(1, BUTTONS_COUNT);  // of the three that are left
        buttonSequence.push_back(other < buttonSequence.back() ? other : other + 1);
    }
}

engine::Routine DDRController::PlayRobotDanceSequence() {
    const Ref<AnimationsController> robot = robotAnimationsController;
    co_await Played(robot, "danceStart", kBodyTrack);
    while (!buttonSequence.empty()) {
        const std::string dance = "dance" + std::to_string(engine::Random::Range(1, DANCE_ANIMATIONS_COUNT + 1));
        co_await Played(robot, dance, kBodyTrack);
    }
}

engine::Routine DDRController::StartDanceSequence() {
    const Ref<AnimationsController> robot = robotAnimationsController;
    co_await engine::Seconds(DANCE_START_DELAY);
    while (!buttonSequence.empty() && !ActiveBranch::IsAnyBranchActive() && !GameManager::The().IsGamePaused()) {
        currentSymbolIndex = buttonSequence.front();
        buttonSequence.erase(buttonSequence.begin());
        const std::string number = std::to_string(currentSymbolIndex);
        PlayRobot("button" + number, currentSymbolIndex);
        const std::string symbol = "symbol" + number;
        co_await Played(robot, symbol, kSymbolTracks + currentSymbolIndex);
        robot->SetEmptyAnimation(kSymbolTracks + currentSymbolIndex);
    }
}

void DDRController::HandleButton() {
    if (isInMiniGameMode)
        HandleUserInput();
    else if (assignedPet)
        SetPetButtonPressAnimation(*assignedPet);
}

void DDRController::ShowScore(DDRScore score) {
    PlayRobot("score" + ToString(score), kScoreTracks + static_cast<int>(score));
}

void DDRController::PlayRobot(const std::string& animation, int track) {
    robotAnimationsController->SetAnimation(animation, track).SetOnComplete(this, [this, track] {
        robotAnimationsController->SetEmptyAnimation(track);
    });
}

// --- the end ---------------------------------------------------------------------------------------------------------

void DDRController::ResetDDR() {
    isInMiniGameMode = userPressed = false;
    buttonSequence.clear();
    robotDance.Stop();
    SoundsController::The().StopPlaying(DDR_MUSIC_NAME, ddrSoundtrack.Get());
    AnimationsController& robot = *robotAnimationsController;
    robot.RemoveEventHandleCallback(this);
    robot.SetTimeScale(1);
    for (int track = 0; track <= kSymbolTracks + BUTTONS_COUNT; ++track) robot.SetEmptyAnimation(track);
    robot.SetAnimation("screenIdle", kScreenTrack).SetLoop(true);
    matAnimationsController->SetEmptyAnimation(0);
}

void DDRController::ResetObject() {
    const Ref<PetBehaviour> pet = assignedPet;
    visit.Stop();
    jump.Cancel();
    ResetDDR();
    clickCollider->SetEnabled(true);
    if (!pet) return;
    pet->Animations().SetEmptyAnimation(kPetDanceTrack);
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void DDRController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("clickCollider", clickCollider);
    f("robotAnimationsController", robotAnimationsController);
    f("matAnimationsController", matAnimationsController);
    f("startPos", startPos);
    f("jumpOffPos", jumpOffPos);
    f("sequenceLength", sequenceLength);
    f("animationSpeed", animationSpeed);
    f("enableOnClickTesting", enableOnClickTesting);
    f("ddrSoundtrack", ddrSoundtrack);
}

void DDRController::Operations(engine::OperationList& o) {
    o("OnClick", &DDRController::OnClick);
}

}  // namespace game
