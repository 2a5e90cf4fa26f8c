// How a room pet comes into its room: authored values, its record, the time away; and the modes that borrow it.

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/giftitem.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/ballsmachinedata.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/interstitial.h"
#include "game/shell/petdata.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/timeaway.h"
#include "game/touch/objectdragcontroller.h"
#include "game/ui/particlelifetimeevents.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr int kMostNeedsPassed = 1'000'000;  // that a damaged record is believed

engine::AppStatic<std::vector<engine::Ref<RoomPetBehaviour>>> petsInRoom;
engine::AppStatic<bool> adBeingShown;  // an interstitial followed a minigame in this launch

}  // namespace

std::vector<engine::Ref<RoomPetBehaviour>>& RoomPetBehaviour::PetsInRoom() {
    return *petsInRoom;
}
PetHatching& RoomPetBehaviour::Hatching() const {
    return *hatching;
}
PetSleep& RoomPetBehaviour::Sleep() const {
    return *sleep;
}
PetGrowth& RoomPetBehaviour::Growth() const {
    return *growth;
}

// --- life of the component -------------------------------------------------------------------------------------------

void RoomPetBehaviour::Created() {
    PetBehaviour::Created();
    ballsMachineData = Get<BallsMachineData>();
}

void RoomPetBehaviour::Enabled() {
    auto& pets = PetsInRoom();
    if (std::find(pets.begin(), pets.end(), engine::Ref(this)) == pets.end()) pets.emplace_back(this);
    DataHandler::OnSave(SaveStep::Pets).Add(this, &RoomPetBehaviour::Save);
    TimeAway::OnCredit().Add(this, &RoomPetBehaviour::TakeTimeAway);
    StartScreenController::OnPause().Add(this, [this] { ResetActions(true, true); });
    GiftItem::OnUnboxed().Add(this, &RoomPetBehaviour::OpenNeedIfAllAreLocked);
    DecorController::OnEnterAction().Add(this, &RoomPetBehaviour::HideForDecor);
    DecorController::OnExitAction().Add(this, &RoomPetBehaviour::ReturnPetToScene);
    if (companion) companion->object().SetActive(true);
    if (!initialized) return;
    if (stage == Stage::Baby)
        EnableUiModule();
    else
        ReturnToAction(true);
}

void RoomPetBehaviour::Disabled() {
    std::erase(PetsInRoom(), engine::Ref(this));
    DataHandler::OnSave(SaveStep::Pets).Remove(this);
    TimeAway::OnCredit().Remove(this);
    StartScreenController::OnPause().Remove(this);
    GiftItem::OnUnboxed().Remove(this);
    DecorController::OnEnterAction().Remove(this);
    DecorController::OnExitAction().Remove(this);
    onDisabled.Raise();
    if (companion) companion->object().SetActive(false);
}

void RoomPetBehaviour::Started() {
    UpdateAnimationNames();
    const auto data = DataHandler::LoadPetData(breed);
    if (data) LoadRecord(*data);
    if (!data || hatching->IsPresent()) SetUpNewPet();
    initialized = true;
    PetBehaviour::Started();

    auto spread = [](float cooldown) { return Random::Range(0.f, 0.8f) * cooldown; };
    timeSinceLastIdleAction = spread(IDLE_ACTION_COOLDOWN);
    timeSinceLastWalking = spread(WALKING_COOLDOWN);
    timeSinceLastCloseUp = spread(CLOSE_UP_COOLDOWN);
    timeSinceLastSpecialAction = spread(SPECIAL_ACTION_COOLDOWN);
    if (heartParticles && !heartParticles->Get<ParticleLifetimeEvents>())
        heartParticles->object().Add<ParticleLifetimeEvents>();
    canSetEmotion = true;
    currentIdleAnimationWaitTime = Random::Range(0.f, idleAnimationsFrequencyRange.y);
    growth->LoadAdultTransition();

    hatching->Hatch();
    sleep->SetToSleepIfNeeded();
    SetToObstacle();
    if (!ReturnFromMiniGame() && currentState != PetState::Sleeping) SetRandomPosition();
    if (ActiveBranch::Is(Branch::Decor)) MovePetFromScene(DecorController::The().PetsHidingPlace());
    growth->UpdateAgeAlpha(false, true);
    if (IsAdult()) {
        SetNextNeedStats(-1);
        RandomizeUnlockedNeedValue();
    }
}

void RoomPetBehaviour::Update() {
    if (dressUpEnabled || currentState == PetState::Disabled) return;
    if (GameManager::The().IsGamePaused() && !ignoreGamePause) {
        engine::tween::Pause(object());
        return;
    }
    engine::tween::Resume(object());
    ClearRecentPickUp();
    if (currentState == PetState::Closeup) {
        SetEyesTarget();
        return;
    }
    if (stage == Stage::Baby) {
        hatching->Hatch();
        return;
    }
    timeSinceLastAction += engine::Time::Delta();
    growth->UpdateAgeAlpha(false, false);
    if (birthdayEnabled) return;
    SetFeeling();
    SetCurrentNeed();
    if (CanPerformActionAutonomously()) {
        performingNeedAutonomously = true;
        PerformNeedTagAction();
    }
    ShowCurrentNeed();
    if (currentState == PetState::Bathing) return;
    if (currentNeed) timeSinceLastNeed += engine::Time::Delta();
    if (currentState != PetState::Sleeping) {
        DecreaseNeedsValues();
        UpdateDirt();
    }
    SetEyesTarget();
    if (currentState == PetState::Dragged) {
        PerformDragging();
        return;
    }
    MovePetsThatAreTooClose();
    adultCol->SetActive(IsAdult());
    childCol->SetActive(stage == Stage::Child);
    sleep->UpdateStatesTimers();
    Walk();
    ChooseIdleAction();
}

// --- record ----------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::LoadRecord(const PetData& data) {
    auto away = static_cast<float>(PlayerController::SecondsSinceLastSave());
    for (const PetNeedData& saved : data.needs) {
        if (needs.empty()) break;
        PetNeed& need =
            needs[static_cast<std::size_t>(std::clamp(saved.typeIndex, 0, static_cast<int>(needs.size()) - 1))];
        need.SetValue(saved.value);
        need.SetNeedsFulfilledSinceSelected(std::clamp(saved.needsPassedSinceAssigned, 0, kMostNeedsPassed));
    }
    growth->SetAge(data.ageAlpha, data.age);
    SetNextNeedStats(std::max(data.currentNeedIndex, -1));
    hatching->SetHatchTime(data.hatchTime, away);
    hatching->SetTotalHatchTime(data.totalHatchTime);
    sleep->SetBedPositionIndex(data.bedPositionIndex);
    sleep->SetSleepTime(data.sleepTime, away);
    SetAttachments(data.attachments);
    SetAttachedCompanion(data.attachedCompanion);
}

void RoomPetBehaviour::SetUpNewPet() {
    hatching->SetUpNewEgg();
    ObjectDragController::ResetAllProperlyPlaced();
    if (auto* camera = CameraMovementController::Instance())
        camera->UpdateHorizontalPosition(object().Position().x, 0.6f);
    SetNextNeedStats(-1);
}

void RoomPetBehaviour::Save() {
    if (initialized) DataHandler::SavePetData(breed, GetData());
}

PetData RoomPetBehaviour::GetData() {
    PetData data;
    for (const PetNeed& need : needs)
        data.needs.push_back(
            {static_cast<int>(data.needs.size()), need.GetValue(), need.GetNeedsFulfilledSinceSelected()});
    data.hatchTime = hatching->GetHatchTime();
    data.sleepTime = sleep->GetSleepTime();
    data.currentNeedIndex = GetCurrentNeedIndex();
    data.bedPositionIndex =
        currentState == PetState::Sleeping ? sleep->GetReservedBedPlace() : sleep->GetBedPositionIndex();
    data.age = age;
    data.attachments = originAttachments;
    data.ageAlpha = growth->GetAgeAlpha(true);
    data.totalHatchTime = hatching->GetTotalHatchTime();
    data.attachedCompanion = companion ? companion->GetCompanionBreed() : CompanionBreed::None;
    return data;
}

void RoomPetBehaviour::RandomizeUnlockedNeedValue() {
    if (unlockedNeed) unlockedNeed->SetValue(Random::Range(0.2f, 1.f));
}

void RoomPetBehaviour::StayInEgg() {
    SetOnlyState(PetState::Hatching);
    kidAdultStageVisual->SetActive(false);
}

void RoomPetBehaviour::LeaveEgg() {
    petAudioSource->Stop();
    kidAdultStageVisual->SetActive(true);
    SetStage(Stage::Child);
    SetState(PetState::Idling);
    WearOwnSkin(GetSkinName());
    StartShining();
}

void RoomPetBehaviour::WearOwnSkin(const std::string& skin) {
    petAnimationsController->SetSkin(skin);
    defaultSkin = petAnimationsController->GetSkeletonAnimation().rig->FindSkin(skin);  // it may be dressed already
    ShowOriginAttachments();
}

// --- time ------------------------------------------------------------------------------------------------------------

// Pets in the wardrobe get all of their time when they return.
void RoomPetBehaviour::TakeTimeAway(float seconds) {
    if (!dressUpEnabled) AdvanceTimers(seconds);
}

void RoomPetBehaviour::AdvanceTimers(float seconds) {
    hatching->ReduceHatchTimeBy(seconds);
    if (stage == Stage::Baby) return;
    growth->IncreaseAgeAlpha(std::min(seconds, 0.1f));
    if (sleep->GetSleepTime() > 0) sleep->ReduceSleepTimeBy(seconds);
}

// --- minigames -------------------------------------------------------------------------------------------------------

bool RoomPetBehaviour::CameBackFromMiniGame() const {
    return ScenesManagement::The().WasLastScene(kMiniGames);
}

bool RoomPetBehaviour::ReturnFromMiniGame() {
    if (!CameBackFromMiniGame() || ScenesManagement::The().GetMiniGamePetName() != object().name) return false;
    if (stage == Stage::Baby) return false;  // its record was reset meanwhile
    if (IsTutorialFinished() && !*adBeingShown)
        *adBeingShown = ShowInterstitial(services::AdLocation::KEYWORD_BETWEEN_SCENES, "after_mini_games");
    if (currentState == PetState::Sleeping) return true;
    if (auto* camera = CameraMovementController::Instance()) {
        Vec3 position = camera->GetCurrentPosition();
        camera->UpdatePosition({arcadeCameraX, position.y, position.z});
    }
    if (auto* arcade = ActionControllerBase::GetSpecificAction(PetState::Arcade))
        SetPosition(arcade->GetActionStartPosition(*this));
    PlacePetToAvailableSpot();
    CompleteArcadeAction();
    return true;
}

void RoomPetBehaviour::CompleteArcadeAction() {
    SetState(PetState::Idling);
    if (IsTutorialFinished()) RandomizeWalkTarget();
    ResetCurrentActionController();
}

std::string RoomPetBehaviour::GetMiniGameSkinName() const {
    return ToString(breed) + (growth->HadAdultTransition() ? "Adult" : "Child");
}

// --- modes that borrow the pet ---------------------------------------------------------------------------------------

void RoomPetBehaviour::ReturnToAction(bool randomizePos) {
    dressUpEnabled = decorEnabled = false;
    petDragController->SetEnabled(true);
    EnableUiModule();
    ComeToGround();
    if (sleep->SetToSleepIfNeeded()) return;
    if (randomizePos) SetRandomPosition();
    SetState(PetState::Idling);
    if (companion) companion->ReturnToArea();
}

void RoomPetBehaviour::RemoveFromAction(bool allowToSetSleep) {
    ResetActions(false, allowToSetSleep);
    petDragController->SetEnabled(false);
    DisableUiModule();
    petAudioSource->Stop();
}

bool RoomPetBehaviour::IsAvailableForDressup() {
    return object().IsActiveInHierarchy() && stage != Stage::Baby;
}

void RoomPetBehaviour::PrepareForDressUp(Vec3 startPosition, Facing rotation) {
    branchEnterTime = TimeAway::Now();
    posBeforeBranchChange = object().Position();
    DisableBoneFollower();
    dressUpEnabled = true;
    RemoveFromAction(false);
    SetOnlyState(PetState::DressUp);
    SetPosition(startPosition);
    SetRotation(rotation);
    if (companion) companion->PrepareForDressup();
}

void RoomPetBehaviour::ReturnFromDressUp() {
    SetAlpha(1);
    DisableBoneFollower();
    AdvanceTimers(static_cast<float>(TimeAway::Now() - branchEnterTime));
    engine::tween::Cancel(object());
    SetPosition(posBeforeBranchChange);
    ReturnToAction(true);
}

void RoomPetBehaviour::HideForDecor() {
    PrepareForDecor();
    MovePetFromScene(DecorController::The().PetsHidingPlace());
}

void RoomPetBehaviour::MovePetFromScene(Vec3 position) {
    RemoveFromAction(false);
    if (stage != Stage::Baby) return PetBehaviour::MovePetFromScene(position);
    SetOnlyState(PetState::Disabled);
    posBeforeBranchChange = object().Position();
    object().SetPosition(position);
}

void RoomPetBehaviour::ReturnPetToScene() {
    PetBehaviour::ReturnPetToScene();
    if (stage != Stage::Baby) return ReturnToAction(true);
    SetOnlyState(PetState::Hatching);
    decorEnabled = false;
    petDragController->SetEnabled(true);
    EnableUiModule();
}

void RoomPetBehaviour::EnableUiModule() {
    petUiModule->object().SetActive(!birthdayEnabled && !dressUpEnabled);
}

void RoomPetBehaviour::ResetParent() {
    if (!IsDefaultParent()) SetParent(*petsContainer);
    EnableSortingGroup();
    ResetSortingOrder();
}

bool RoomPetBehaviour::IsDefaultParent() const {
    return object().Parent()->Parent() == petsContainer.Get();
}

void RoomPetBehaviour::SetAlpha(float alpha) {
    petAnimationsController->SetAlpha(alpha);
    if (specialPower) specialPower->SetAlpha(alpha);
}

// --- authored values -------------------------------------------------------------------------------------------------

void RoomPetBehaviour::Fields(engine::FieldList& f) {
    PetBehaviour::Fields(f);
    f("needs", needs);
    f("hatching", hatching);
    f("sleep", sleep);
    f("growth", growth);
    f("eyeConstraint", eyeConstraint);
    f("cameraEyesTarget", cameraEyesTarget);
    f("eyesTargetInFront", eyesTargetInFront);
    f("heartParticles", heartParticles);
    f("idleAnimationsFrequencyRange", idleAnimationsFrequencyRange);
    f("happyEmotionFrequencyRange", happyEmotionFrequencyRange);
    f("sadIdleAnimationFrequencyRange", sadIdleAnimationFrequencyRange);
    f("arcadeCameraX", arcadeCameraX);
}

void RoomPetBehaviour::Operations(engine::OperationList& o) {
    PetBehaviour::Operations(o);
    o("FinishNeedIncrease", &RoomPetBehaviour::FinishNeedIncrease);
}

}  // namespace game
