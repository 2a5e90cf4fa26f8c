// How a room pet comes into its room: authored values, its record, the time away; and the modes that borrow it.

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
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
#include "game/pets/petmood.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/records/petdata.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/timeaway.h"
#include "game/touch/objectdragcontroller.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

// Places a room pet, restores it from its record or sets it up as a new egg, runs its frame and
// lends it to other modes. Enabled puts the pet into this shared list and subscribes it; Started
// then loads the record and sets initialized, before which Save writes nothing. RemoveFromAction
// takes the pet out of play and ReturnToAction puts it back, while posBeforeBranchChange keeps its
// old place. Time that passed elsewhere reaches hatching, age and sleep through AdvanceTimers, for
// a pet in the wardrobe only when it returns.
engine::AppStatic<std::vector<engine::Ref<RoomPetBehaviour>>> petsInRoom;
constexpr float kTooClose = 2;  // units

}  // namespace

// Hands out the live list, which Enabled and Disabled change. A loop whose body may enable or
// disable pets has to run over a copy, as ForEachPet does.
std::vector<engine::Ref<RoomPetBehaviour>>& RoomPetBehaviour::PetsInRoom() {
    return *petsInRoom;
}
PetHatching& RoomPetBehaviour::Hatching() const {
    return *hatching;
}
PetMood& RoomPetBehaviour::Mood() const {
    return *mood;
}
PetNeeds& RoomPetBehaviour::Needs() const {
    return *needs;
}
PetSleep& RoomPetBehaviour::Sleep() const {
    return *sleep;
}
PetGrowth& RoomPetBehaviour::Growth() const {
    return *growth;
}

// --- the others ------------------------------------------------------------------------------------------------------

bool RoomPetBehaviour::IsTutorialPet(Breed breed) {
    return breed == Breed::retriever || breed == Breed::orangeCat || breed == Breed::greyBunny;
}

// Takes the first match in list order, which is the order of enabling: of two free pets waiting
// for the same need, the one enabled earlier is returned.
RoomPetBehaviour* RoomPetBehaviour::GetPetWithNeed(PetState state) {
    for (auto& ref : PetsInRoom()) {
        RoomPetBehaviour* pet = ref.Get();
        // A pet can be without a current need, so the null test has to stay ahead of the
        // dereference below.
        if (!pet || pet->IsBusy() || !pet->needs->GetCurrentNeed()) continue;
        PetNeed& need = *pet->needs->GetCurrentNeed();
        if (need.GetNeedType() == state && need.CanPerform()) return pet;
    }
    return nullptr;
}

// Only a pet on its way clears its path. An idle pet 1.5 units off gets a new walk target, one at
// exactly 2 units stays where it is, and birthday guests are left alone.
void RoomPetBehaviour::MovePetsThatAreTooClose() {
    if (!movement->IsOnItsWay()) return;
    for (auto& ref : std::vector(PetsInRoom())) {
        RoomPetBehaviour* pet = ref.Get();
        if (!pet || pet == this || pet->currentState != PetState::Idling || pet->birthdayEnabled) continue;
        if (engine::Distance(pet->object().Position(), object().Position()) < kTooClose)
            pet->Movement().RandomizeWalkTarget();
    }
}

// Returns the first free pet inside the radius, not the nearest: with radius 4 and pets listed at
// 3 and 1 units, it is the one at 3.
PetBehaviour* RoomPetBehaviour::FindPetToPlayWith(float radius) {
    for (auto& pet : PetsInRoom())
        if (pet && pet != this && pet->object().IsActiveInHierarchy() && !pet->IsBusy() &&
            engine::Distance(pet->object().Position(), object().Position()) < radius)
            return pet.Get();
    return nullptr;
}

// Distance plays no part here. The cooldown is checked on the other pet only, so the caller has to
// watch its own.
PetBehaviour* RoomPetBehaviour::FindPetToInteractWith() {
    for (auto& pet : PetsInRoom())
        if (pet && pet != this && pet->object().IsActiveInHierarchy() && pet->IsAdult() && !pet->IsBusy() &&
            pet->timeSinceLastInteractionWithPets >= INTERACTION_WITH_PETS_COOLDOWN)
            return pet.Get();
    return nullptr;
}

// --- life of the component -------------------------------------------------------------------------------------------

void RoomPetBehaviour::Created() {
    PetBehaviour::Created();
    ballsMachineData = Get<BallsMachineData>();
}

void RoomPetBehaviour::Enabled() {
    auto& pets = PetsInRoom();
    // A pet listed twice would be handled twice by each loop over the room.
    if (std::find(pets.begin(), pets.end(), engine::Ref(this)) == pets.end()) pets.emplace_back(this);
    DataHandler::OnSave(SaveStep::Pets).Add(this, &RoomPetBehaviour::Save);
    TimeAway::OnCredit().Add(this, &RoomPetBehaviour::TakeTimeAway);
    StartScreenController::OnPause().Add(this, [this] {
        if (!ActiveBranch::IsAnyBranchActive()) ResetActions(true, true);  // else the mode has placed it
    });
    GiftItem::OnUnboxed().Add(this, [this] { needs->OpenOneIfAllAreLocked(); });
    DecorController::OnEnterAction().Add(this, [this] { MovePetFromScene(DecorController::The().PetsHidingPlace()); });
    DecorController::OnExitAction().Add(this, &RoomPetBehaviour::ReturnPetToScene);
    if (companion) companion->object().SetActive(true);
    // On the first enabling no record is loaded yet, and Started does the placing. Only later
    // enablings go on from here.
    if (!initialized) return;
    // An egg just needs its UI back; ReturnToAction would also give it a random position and set
    // it to idle.
    if (stage == Stage::Baby)
        EnableUiModule();
    else
        ReturnToAction(true);
}

// Mirrors Enabled: each event subscribed there is removed here by its owner, the lambdas too. A
// new subscription there needs its Remove here, or a disabled pet would go on reacting.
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
    // A record whose egg is still present passes through the set-up as well, after its values have
    // been loaded.
    if (!data || hatching->IsPresent()) SetUpNewPet();
    // Save works from here on. Any earlier, it could write default values over a record that had
    // not been read yet.
    initialized = true;
    PetBehaviour::Started();

    growth->LoadAdultTransition();

    hatching->EnterRoom();
    // Going to bed comes before the random position, so that the state tested below is final and a
    // sleeping pet is not moved out of its bed.
    sleep->SetToSleepIfNeeded();
    movement->SetToObstacle();
    if (currentState != PetState::Sleeping) movement->SetRandomPosition();
    posBeforeBranchChange = object().Position();  // a mode that it came into puts it back, too
    OnCameIn().Raise(*this);
    // With the decor branch already active the pet goes into hiding at once, without waiting for
    // OnEnterAction.
    if (ActiveBranch::Is(Branch::Decor)) MovePetFromScene(DecorController::The().PetsHidingPlace());
    growth->UpdateAgeAlpha(false, true);
    if (IsAdult()) {
        // For an adult this follows the call in LoadRecord, so the saved need index is not the
        // last one set.
        needs->SetNextNeedStats(-1);
        needs->RandomizeUnlockedNeedValue();
    }
}

// Each early return cuts off all steps below it, so the place of a step decides in which states it
// runs. At a birthday the pet still ages, but its needs, mood and walking rest; while bathing it
// still chooses and shows a need, but loses no need values and gathers no dirt.
void RoomPetBehaviour::Update() {
    if (dressUpEnabled || currentState == PetState::Disabled) return;
    // The pet's tweens are held along with it and resumed in the first frame that gets past this
    // test. With ignoreGamePause set, the pet carries on through the pause.
    if (GameManager::The().IsGamePaused() && !ignoreGamePause) {
        engine::tween::Pause(object());
        return;
    }
    engine::tween::Resume(object());
    if (currentState == PetState::Closeup) {
        mood->SetEyesTarget();
        return;
    }
    // For an egg the frame ends here: no ageing, needs or walking before it has hatched.
    if (stage == Stage::Baby) {
        hatching->Hatch();
        return;
    }
    timeSinceLastAction += engine::Time::Delta();
    growth->UpdateAgeAlpha(false, false);
    if (birthdayEnabled) return;
    mood->UpdateFeeling();
    needs->SetCurrentNeed();
    needs->AnswerAutonomously();
    needs->ShowCurrentNeed();
    if (currentState == PetState::Bathing) return;
    if (needs->GetCurrentNeed()) mood->GrowImpatient();
    // Sleep spares the pet: need values do not fall and no dirt is added until it wakes.
    if (currentState != PetState::Sleeping) {
        needs->DecreaseNeedsValues();
        mood->UpdateDirt();
    }
    mood->SetEyesTarget();
    // A pet in the player's hand stops here, so the state timers, walking and idle actions below
    // do not run until it is let go.
    if (currentState == PetState::Dragged) {
        needs->LeaveItToThePlayer();
        mood->SetEmotion(true);
        return;
    }
    MovePetsThatAreTooClose();
    adultCol->SetActive(IsAdult());
    childCol->SetActive(stage == Stage::Child);
    sleep->UpdateStatesTimers();
    movement->Walk();
    mood->ChooseIdleAction();
}

// --- record ----------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::LoadRecord(const PetData& data) {
    // Seconds since the last save. Hatching and sleep get them together with their saved times, so
    // both account for the time the game was closed.
    auto away = static_cast<float>(PlayerController::SecondsSinceLastSave());
    needs->Restore(data.needs);
    growth->SetAge(data.ageAlpha, data.age);
    // Anything below -1 is raised to -1, so a saved -3 becomes -1 while 2 stays 2.
    needs->SetNextNeedStats(std::max(data.currentNeedIndex, -1));
    hatching->SetHatchTime(data.hatchTime, away);
    hatching->SetTotalHatchTime(data.totalHatchTime);
    // The bed place is restored before the sleep time, so that a sleep found to be over has a
    // place to give up.
    sleep->SetBedPositionIndex(data.bedPositionIndex);
    sleep->SetSleepTime(data.sleepTime, away);
    SetAttachments(data.attachments);
    SetAttachedCompanion(data.attachedCompanion);
}

void RoomPetBehaviour::SetUpNewPet() {
    hatching->SetUpNewEgg();
    ObjectDragController::ResetAllProperlyPlaced();
    CameraMovementController::The().UpdateHorizontalPosition(object().Position().x, 0.6f);
    needs->SetNextNeedStats(-1);
}

void RoomPetBehaviour::Save() {
    if (initialized) DataHandler::SavePetData(breed, GetData());
}

PetData RoomPetBehaviour::GetData() {
    PetData data;
    data.needs = needs->Saved();
    data.hatchTime = hatching->GetHatchTime();
    data.sleepTime = sleep->GetSleepTime();
    data.currentNeedIndex = needs->GetCurrentNeedIndex();
    const bool isPutBack = IsState({PetState::DressUp, PetState::Disabled});  // into its bed, when the mode ends
    // In these two modes the state no longer says that the pet was asleep, so the reserved place
    // is saved instead. A game closed during the mode then still knows the bed.
    data.bedPositionIndex = isPutBack || currentState == PetState::Sleeping ? sleep->GetReservedBedPlace()
                                                                            : sleep->GetBedPositionIndex();
    data.age = age;
    data.attachments = originAttachments;
    data.ageAlpha = growth->GetAgeAlpha(true);
    data.totalHatchTime = hatching->GetTotalHatchTime();
    data.attachedCompanion = companion ? companion->GetCompanionBreed() : CompanionBreed::None;
    return data;
}

void RoomPetBehaviour::StayInEgg() {
    // SetState refuses any change at stage Baby and logs an error, so the state is set directly.
    SetOnlyState(PetState::Hatching);
    kidAdultStageVisual->SetActive(false);
}

void RoomPetBehaviour::LeaveEgg() {
    petAudioSource->Stop();
    kidAdultStageVisual->SetActive(true);
    // The stage has to change first, because SetState turns away a pet that is still a Baby.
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
    // ReturnFromDressUp credits the whole span since branchEnterTime; taking part of it here as
    // well would count that time twice.
    if (!dressUpEnabled) AdvanceTimers(seconds);
}

// The egg's time is reduced first, and at stage Baby nothing else advances. Sleep is shortened
// only while some of it is left.
void RoomPetBehaviour::AdvanceTimers(float seconds) {
    hatching->ReduceHatchTimeBy(seconds);
    if (stage == Stage::Baby) return;
    // The step is capped, so time away hardly ages a pet: 0.05 seconds add 0.05, but an hour adds
    // no more than 0.1.
    growth->IncreaseAgeAlpha(std::min(seconds, 0.1f));
    if (sleep->GetSleepTime() > 0) sleep->ReduceSleepTimeBy(seconds);
}

// --- modes that borrow the pet ---------------------------------------------------------------------------------------

void RoomPetBehaviour::ReturnToAction(bool randomizePos) {
    // Cleared first, because EnableUiModule reads this flag and would keep the UI hidden.
    dressUpEnabled = false;
    petDragController->SetEnabled(true);
    EnableUiModule();
    movement->ComeToGround();
    // A pet that belongs in bed is done here. The random position and the idle state below would
    // take it out again.
    if (sleep->SetToSleepIfNeeded()) return;
    if (randomizePos) movement->SetRandomPosition();
    SetToIdle(true);
    if (companion) companion->ReturnToArea();
}

void RoomPetBehaviour::RemoveFromAction(bool allowToSetSleep) {
    // The drag is finished before the actions are reset and the drag controller is switched off.
    if (currentState == PetState::Dragged) petDragController->PerformPlacement(false);  // picked up at the last moment
    hatching->StartOver();
    ResetActions(false, allowToSetSleep);
    petDragController->SetEnabled(false);
    DisableUiModule();
    petAudioSource->Stop();
}

bool RoomPetBehaviour::IsAvailableForDressup() {
    return object().IsActiveInHierarchy() && stage != Stage::Baby;
}

void RoomPetBehaviour::PrepareForDressUp(Vec3 startPosition, Facing rotation) {
    // Time and position are noted before anything below moves the pet; ReturnFromDressUp works
    // from both.
    branchEnterTime = TimeAway::Now();
    posBeforeBranchChange = object().Position();
    DisableBoneFollower();
    dressUpEnabled = true;
    RemoveFromAction(false);
    SetOnlyState(PetState::DressUp);
    movement->SetPosition(startPosition);
    SetRotation(rotation);
    if (companion) companion->PrepareForDressup();
}

void RoomPetBehaviour::ReturnFromDressUp() {
    SetAlpha(1);
    DisableBoneFollower();
    // Entered at 1000 and left at 1300, the pet is credited 300 seconds. This comes before
    // ReturnToAction, so that the choice between bed and floor is made with the sleep time already
    // reduced.
    AdvanceTimers(static_cast<float>(TimeAway::Now() - branchEnterTime));
    engine::tween::Cancel(object());
    movement->SetPosition(posBeforeBranchChange);
    ReturnToAction(true);
}

void RoomPetBehaviour::MovePetFromScene(Vec3 position) {
    RemoveFromAction(false);
    // The general way is for hatched pets. An egg gets its state directly and stores its own
    // position, which must happen before it is moved.
    if (stage != Stage::Baby) return PetBehaviour::MovePetFromScene(position);
    SetOnlyState(PetState::Disabled);
    posBeforeBranchChange = object().Position();
    object().SetPosition(position);
}

void RoomPetBehaviour::ReturnPetToScene() {
    PetBehaviour::ReturnPetToScene();
    // An egg goes back to Hatching, never to a random position or to idle, and gets its dragging
    // and UI back by hand.
    if (stage != Stage::Baby) return ReturnToAction(true);
    SetOnlyState(PetState::Hatching);
    petDragController->SetEnabled(true);
    EnableUiModule();
}

// Can also hide the module: during a birthday or in the wardrobe the call switches it off.
void RoomPetBehaviour::EnableUiModule() {
    petUiModule->object().SetActive(!birthdayEnabled && !dressUpEnabled);
}

void RoomPetBehaviour::ResetParent() {
    ReturnToContainer();
    EnableSortingGroup();
    ResetSortingOrder();
}

bool RoomPetBehaviour::HasNeed() {
    return std::ranges::any_of(needs->All(), &PetNeed::ShouldBeActivated);
}

bool RoomPetBehaviour::NeedShouldBeActivated(PetState state) {
    PetNeed* need = needs->GetNeed(state);
    return !need || !need->ShouldBeActivated();
}

bool RoomPetBehaviour::CanPerformAction(PetState state, PetState beforeAction) {
    return needs->CanPerformAction(state, beforeAction);
}

bool RoomPetBehaviour::IsSad() const {
    return mood->IsSad();
}

void RoomPetBehaviour::HandleDirtActiveStateEvents(const std::string& event) {
    mood->HandleDirtEvent(event);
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
    f("mood", mood);
    f("sleep", sleep);
    f("growth", growth);
}

void RoomPetBehaviour::Operations(engine::OperationList& o) {
    PetBehaviour::Operations(o);
    o("FinishNeedIncrease", &RoomPetBehaviour::FinishNeedIncrease);
    o("SetActionCompletedStat", &RoomPetBehaviour::SetActionCompletedStat);
    o("SetXpIfFirstAction", &RoomPetBehaviour::SetXpIfFirstAction);
}

}  // namespace game
