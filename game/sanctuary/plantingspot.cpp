/*
 * Takes one tub from empty through four steps with tools, three growing stages and the harvest,
 * and back to empty. PrepareAction enters a step: a tool is brought and waits for a drag or a tap,
 * while a step without one is performed at once. PerformAction saves the step and runs UseTool,
 * which leads on to the next step, or Grow, after which CheckGrowth picks the moment for the next
 * stage from timeLeft. isPerformingAction holds back taps and stage changes while an action plays,
 * and seedInfoSO must stay set as long as the plant's name or times are read.
 */
#include "game/sanctuary/plantingspot.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/ease.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/animation/played.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/gathering.h"
#include "game/sanctuary/plantingdragobject.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/sanctuary/vegetabledisplaycontroller.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/log.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/guidinghand.h"
#include "game/ui/rewardedoffer.h"
#include "game/ui/secondtap.h"
#include "game/ui/skiptimepopup.h"
#include "game/ui/timerdisplay.h"
#include "game/wallet/playercontroller.h"

namespace game {

using namespace engine;

namespace {

// The digits are the track: 0 earth and plant, 1 shovel, 2 bag of seeds, 3 watering can, 4 flag.
constexpr const char *HARVEST_ANIMATION = "00harvest", *FLAG_PLANT_ANIMATION = "04flagPlant",
                     *FLAG_REMOVE_ANIMATION = "04flagRemove";
constexpr int kPlant = 0, kShovel = 1, kFlag = 4;
constexpr float HINT_DELAY = 5, kNextHand = 0.5f, kShortestSkip = 10, kCameraToSpot = 0.3f, kHintMove = 1;  // seconds

// Growing1 gives "00stage1". The number is the distance from Growing1, so the growing steps have
// to stay consecutive in the enum.
std::string StageAnimation(PlantingSequence step) {
    const int stage = static_cast<int>(step) - static_cast<int>(PlantingSequence::Growing1) + 1;
    return "00stage" + std::to_string(stage);
}

// A preview of the plant: it grows into the stage and stays there.
void ShowStage(AnimationsControllerUI& picture, const std::string& skin, PlantingSequence step) {
    const std::string stage = StageAnimation(step);
    picture.SetSkin(skin);
    // The callback runs after this function has returned: it keeps its own copy of the name, but
    // only a reference to the picture, which has to live until then.
    picture.SetAnimation(stage, kPlant).SetOnComplete(&picture, [&picture, stage] {
        picture.SetAnimation(stage + "idle", kPlant).SetLoop(true);
    });
}

}  // namespace

// Each row holds the animations and tracks of a step and the step that follows, which chains
// Digging, Planting, Burying, Watering and Growing1. Digging and Burying share the shovel and
// differ in the stroke and the successor. Null sends PrepareAction and PerformAction down the way
// without a tool.
const PlantingSpot::ToolStep* PlantingSpot::ToolOf(PlantingSequence step) {
    using enum PlantingSequence;
    static constexpr const char *kDigAppear = "01digAppear", *kDigIdle = "01digIdle", *kDigEnd = "01digDisappear";
    static const ToolStep digging{kDigAppear, kDigIdle, kDigEnd, 1, "00dig", 0, &PlantingSpot::shovel, Planting};
    static const ToolStep planting{"02seedsAppear",      "02seedsIdle", "02seedsDisappear", 2, "00seeds", 0,
                                   &PlantingSpot::seeds, Burying};
    static const ToolStep burying{kDigAppear, kDigIdle, kDigEnd, 1, "00digBury", 0, &PlantingSpot::shovel, Watering};
    static const ToolStep watering{
        "03wateringAppear",         "03wateringIdle", "03wateringDisappear", 3, "03watering", 3,
        &PlantingSpot::wateringCan, Growing1};
    switch (step) {
        case Digging:
            return &digging;
        case Planting:
            return &planting;
        case Burying:
            return &burying;
        case Watering:
            return &watering;
        default:
            return nullptr;
    }
}

// --- on entry --------------------------------------------------------------------------------------------------------

void PlantingSpot::Started() {
    initialDragHintPos = dragHintHand->object().LocalPosition();
    const PlantingSpotData data = SanctuaryDataController::The().GetPlantingSpotInfo(id);
    // The seed decides whether the tub has a plant, so it is looked up before HasPlant is asked.
    // If nobody sells the stored plant, the tub starts empty.
    seedInfoSO = Gathering::The().GetSeedPurchasableInfoSO(data.seedName);
    if (HasPlant()) Resume(data);
    Gathering::The().UpdateSeedButtonInteractable();
}

void PlantingSpot::Resume(const PlantingSpotData& data) {
    // What was left between digging and watering counts as watered.
    curPlantingSequence = std::clamp(data.lastPlantingSequence, PlantingSequence::Growing1, PlantingSequence::Growing3);
    ShowPlant();
    PerformAction();
    // Moves the stage animation forward by its whole length, so that a plant from an earlier
    // session stands there at once instead of sprouting again. PerformAction has to set that
    // animation first.
    animController->UpdateSkeleton(animController->GetAnimationDuration(StageAnimation(curPlantingSequence)));
    // Takes off the time spent away. With 3600 seconds stored and 4000 passed, timeLeft is -400; a
    // plant in Growing1 still goes through Growing2 before it is ripe.
    SetTimeLeft(static_cast<float>(PlayerController::GetPassedTimeSinceLastSave()));
    if (SanctuaryManager::GetTutorialProgress() == SanctuaryTutorial::GatherPlant)
        RoomModules::The().Show(object(), kCameraToSpot);
}

void PlantingSpot::ShowPlant() {
    animController->SetSkin(ToLowerFirst(seedInfoSO->GetName()));
    animController->SetAnimation(FLAG_PLANT_ANIMATION, kFlag);
}

void PlantingSpot::ShowSign() {
    plantHere->SetActive(!HasPlant() && SanctuaryManager::IsTutorialStep(SanctuaryTutorial::BuySeeds));
}

// --- from step to step -----------------------------------------------------------------------------------------------

bool PlantingSpot::IsGrowingStage() const {
    return curPlantingSequence == PlantingSequence::Growing1 || curPlantingSequence == PlantingSequence::Growing2;
}

void PlantingSpot::Plant(const SeedPurchasableInfoSO& seed) {
    if (HasPlant()) {
        Log::Error("Something went wrong. Plant function reached, when the selected plant spot already has a plant!");
        return;
    }
    // An owner of a finished tutorial is moved only if the tub is out of sight; during the
    // tutorial the view goes there in any case.
    if (!Camera::The().Sees(object().Position()) || !SanctuaryManager::IsTutorialFinished())
        RoomModules::The().Show(object(), kCameraToSpot);
    seedInfoSO = &seed;
    // With no time to wait in the tutorial, the stages follow each other as soon as their
    // animations have played.
    const float growTime = SanctuaryManager::IsTutorialFinished() ? seed.GetUnlockTime() : 0;
    SanctuaryDataController::The().Planted(id, seed.PlantName, growTime);
    ShowPlant();
    PrepareAction(PlantingSequence::Digging);
}

void PlantingSpot::PrepareAction(PlantingSequence step) {
    curPlantingSequence = step;
    if (const ToolStep* tool = ToolOf(step))
        work.Start(*this, BringTool(tool));
    else
        PerformAction();
}

// Reached from a dragged tool, from a tap, from PrepareAction and from Resume. It works on
// curPlantingSequence, which must be set before the call.
void PlantingSpot::PerformAction() {
    SanctuaryDataController::The().UpdatePlantingSequence(id, curPlantingSequence);
    // For a step with a tool this stays true through the stroke and the arrival of the next tool,
    // so a tap in between cannot perform a step twice or skip one.
    isPerformingAction = true;
    if (const ToolStep* tool = ToolOf(curPlantingSequence)) {
        work.Start(*this, UseTool(tool));
        return;
    }
    work.Start(*this, Grow());
    // Only the first stage fetches the time from the stored data; the later ones go on with the
    // running countdown. As isPerformingAction is already true, the check inside cannot start
    // Growing2 over the animation just begun.
    if (curPlantingSequence == PlantingSequence::Growing1) SetTimeLeft(0);
}

Routine PlantingSpot::BringTool(const ToolStep* step) {
    co_await Played(animController, step->appear, step->toolTrack);
    animController->SetAnimation(step->idle, step->toolTrack).SetLoop(true);
    (this->*step->tool)->Offer();
    // False chooses the drag hint; it does not turn hints off, which is what DisableHints does.
    SetHintState(false);
    isPerformingAction = false;
}

Routine PlantingSpot::UseTool(const ToolStep* step) {
    DisableHints();
    co_await Played(animController, step->stroke, step->strokeTrack);
    co_await Played(animController, step->disappear, step->toolTrack);
    // Comes last, because it puts the next routine into the same slot this one runs in.
    PrepareAction(step->next);
}

Routine PlantingSpot::Grow() {
    const std::string stage = StageAnimation(curPlantingSequence);
    co_await Played(animController, stage, kPlant);
    animController->SetAnimation(stage + "idle", kPlant).SetLoop(true);
    // From here CheckGrowth may begin the next stage. Only a ripe plant goes on below, to get its
    // collider and the harvest hint.
    isPerformingAction = false;
    if (curPlantingSequence != PlantingSequence::Growing3) co_return;
    plantCollider->SetActive(true);
    SetHintState(true);
}

void PlantingSpot::OnPointerClick(PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked()) return;
    if (!HasPlant()) {
        PlaySound("Click");
        Gathering::The().SelectPlantingSpot(*this);
        return;
    }
    if (isPerformingAction) return;
    // A tap replaces the drag. Switching the tool off makes it let go and return to its place
    // without performing anything, so the step is performed once, by the call below.
    if (const ToolStep* step = ToolOf(curPlantingSequence)) {
        (this->*step->tool)->object().SetActive(false);
        PerformAction();
    } else if (IsGrowingStage()) {
        PlaySound("Click");
        TryToSkipTime();
    } else if (curPlantingSequence == PlantingSequence::Growing3) {
        work.Start(*this, Harvest());
    }
}

// --- harvest ---------------------------------------------------------------------------------------------------------

Routine PlantingSpot::Harvest() {
    isPerformingAction = true;
    // This step is not saved. Until PullOut reports the harvest the stored step is still Growing3,
    // so a player who leaves before that finds the plant ripe again.
    curPlantingSequence = PlantingSequence::Harvesting;
    DisableHints();
    plantCollider->SetActive(false);
    Vibrate(HapticDuration::Light);
    // The harvest counts from the "disappear" event inside the animation, not from its end.
    // PullOut needs the seed, which Empty clears only after the flag has been removed.
    animController->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "disappear") PullOut();
    });
    co_await Played(animController, HARVEST_ANIMATION, kPlant);
    animController->SetAnimation("01digDisappear", kShovel);
    co_await Played(animController, FLAG_REMOVE_ANIMATION, kFlag);
    Empty();
}

// The vegetable has left the earth: from now on it is the player's.
void PlantingSpot::PullOut() {
    // Removed first, so that a repeated event cannot hand out the same vegetable twice.
    animController->RemoveEventHandleCallback(this);
    SanctuaryDataController::The().Harvested(id, *seedInfoSO);
    if (seedInfoSO->PlantName == SanctuaryManager::kTutorialPlant)
        SanctuaryManager::The().IncreaseTutorialProgress(SanctuaryTutorial::GatherPlant, false);
    SkeletonAnimation& skeleton = animController->GetSkeletonAnimation();
    // The bone is read at the moment of the event, so the spawned vegetable starts where the drawn
    // one is just then.
    VegetableDisplayController::The().SpawnVegetable(skeleton.BonePosition(skeleton.FindBone("crop")),
                                                     seedInfoSO->PlantName);
    animController->SetAnimation("01digAppear", kShovel);
}

void PlantingSpot::Empty() {
    // Dropping the seed is what makes the tub empty. It has to happen before the seed button is
    // updated, or this tub would still count as taken.
    seedInfoSO = nullptr;
    curPlantingSequence = PlantingSequence::None;
    isPerformingAction = false;
    Gathering::The().UpdateSeedButtonInteractable();
    // PullOut may already have advanced the tutorial; the setup of the egg step waits until here,
    // when the tub is clear.
    if (SanctuaryManager::GetTutorialProgress() == SanctuaryTutorial::ChooseEgg)
        SanctuaryManager::The().SetupTutorialStep();
}

// --- growing ---------------------------------------------------------------------------------------------------------

void PlantingSpot::Update() {
    if (!IsGrowingStage()) return;
    timeLeft -= Time::Delta();
    CheckGrowth();
}

void PlantingSpot::SetTimeLeft(float seconds) {
    // The argument is taken off the stored time, it is not the new time: 3600 stored and 600 given
    // leave 3000. CheckGrowth stores the result, so passing the same absence twice would deduct it
    // twice.
    timeLeft = SanctuaryDataController::The().GetPlantingSpotInfo(id).timeLeft - seconds;
    timerCanvas->object().SetActive(true);
    CheckGrowth();
}

float PlantingSpot::HalfTime() const {
    // Fractions are cut off twice, before and after halving: an unlock time of 45 seconds gives
    // 22.
    return static_cast<float>(static_cast<int>(seedInfoSO->GetUnlockTime()) / 2);
}

// A stage begins when the one before has been seen, however much time has passed.
void PlantingSpot::CheckGrowth() {
    SanctuaryDataController::The().UpdateGrowingTime(id, timeLeft);
    ShowTimers();
    if (timeLeft <= 0) {
        timerCanvas->object().SetActive(false);
        skipTimePopup->CloseFor(*this);
    }
    // The time is stored and shown even during an animation, but the stage waits. At most one
    // stage begins per call: with an unlock time of 3600, Growing2 comes at 1800 or less, and
    // Growing3 at 0 or less once Growing2 has played.
    if (isPerformingAction) return;
    if (curPlantingSequence == PlantingSequence::Growing1 && timeLeft <= HalfTime())
        PrepareAction(PlantingSequence::Growing2);
    else if (curPlantingSequence == PlantingSequence::Growing2 && timeLeft <= 0)
        PrepareAction(PlantingSequence::Growing3);
}

void PlantingSpot::ShowTimers() {
    const float total = seedInfoSO->GetUnlockTime();
    timerCanvas->Show(timeLeft, total);
    skipTimePopup->Show(*this, timeLeft, timeLeft - timeReduceForAd, total);
}

void PlantingSpot::ReduceGrowTime(float seconds) {
    if (timeLeft <= 0) return;
    timeLeft -= seconds;
    CheckGrowth();
}

void PlantingSpot::ReduceGrowTimeTo(float seconds) {
    // Outside the first two stages there is no countdown to change. Unlike ReduceGrowTime, this
    // sets the time outright.
    if (!HasPlant() || !IsGrowingStage()) return;
    timeLeft = seconds;
    timerCanvas->object().SetActive(seconds > 0);
    CheckGrowth();
    skipTimePopup->CloseFor(*this);
}

void PlantingSpot::TryToSkipTime() {
    // With 10 seconds or less to go the popup does not open.
    if (timeLeft <= kShortestSkip || IsSecondTap()) return;
    skipTimePopup->Open(*this, [this] { ReduceGrowTimeForAd(); });
    ShowTimers();
    const std::string skin = ToLowerFirst(seedInfoSO->GetName());
    skipTimePopup->Before().SetSkin(skin);
    // The picture of the present state copies whatever animation the plant in the tub is playing
    // on its track.
    skipTimePopup->Before().SetAnimation(animController->GetCurrentAnimationName(kPlant), kPlant).SetLoop(true);

    const float after = timeLeft - timeReduceForAd;
    using enum PlantingSequence;
    // With an unlock time of 100000 and the default reduction of 72000, 90000 left becomes 18000,
    // below the half of 50000, and shows Growing2; 60000 left becomes -12000 and shows Growing3.
    ShowStage(skipTimePopup->After(), skin, after < 0 ? Growing3 : after < HalfTime() ? Growing2 : Growing1);
}

void PlantingSpot::ReduceGrowTimeForAd() {
    OfferFilm(services::AdLocation::KEYWORD_TIMED_GIFT, *this,
              [this](bool completed, float seconds) { ReduceGrowTimeAfterAd(completed, seconds); });
}

// Game time stands still under a film: the plant grew meanwhile.
void PlantingSpot::ReduceGrowTimeAfterAd(bool completed, float secondsOfAd) {
    timeLeft -= secondsOfAd;
    // The length of the film counts even if it was broken off; the next Update then acts on it. A
    // completed one of 30 seconds turns 80000 into 79970 and, with the default reduction, into
    // 7970.
    if (!completed) return;
    ReduceGrowTime(timeReduceForAd);
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded", "reduce_plant_grow_time");
}

// --- hints -----------------------------------------------------------------------------------------------------------

void PlantingSpot::SetHintState(bool harvestHint) {
    hints.Start(*this, harvestHint ? ShowHarvestHint() : ShowDragHint());
}

void PlantingSpot::DisableHints() {
    // Stopped before the hands are hidden, so that the routine cannot show one again. The sound
    // depends on a hand being visible, so a second call in a row stays silent.
    hints.Stop();
    GameObject& hand = dragHintHand->object();
    if (harvestHintHand->IsActive() || hand.IsActive()) SoundsController::The().PlayOnce("SN-ui-click-main");
    harvestHintHand->SetActive(false);
    hand.SetActive(false);
}

// Each tub waits until no other has the hand: many of them would cover what they point at.
Routine PlantingSpot::WaitForHand() {
    // After the tutorial a hint comes only when the player has been idle at this step for a while;
    // during it the delay is left out.
    if (SanctuaryManager::IsTutorialFinished()) co_await Seconds(HINT_DELAY);
    while (Gathering::The().GetInChildren<GuidingHand>()) co_await Seconds(kNextHand);
}

Routine PlantingSpot::ShowHarvestHint() {
    co_await WaitForHand();
    harvestHintHand->SetActive(true);
}

Routine PlantingSpot::ShowDragHint() {
    GameObject& hand = dragHintHand->object();
    // Repeats until DisableHints stops it or another hint takes the slot. The hand is hidden after
    // each round and has to be waited for again, which gives other tubs a turn.
    for (;;) {
        co_await WaitForHand();
        // The round before left the hand at its target, so it goes back to the start.
        hand.SetLocalPosition(initialDragHintPos);
        hand.SetActive(true);
        co_await Played(dragHintHand, "Tap", 0);
        dragHintHand->SetAnimation("Idle", 0).SetLoop(true);
        const Vec3 from = hand.Position();
        for (float time = 0; time < kHintMove; time += Time::Delta()) {
            // The hand starts fast and slows down: after half of the time it has covered about 94
            // percent of the way. The alpha curve is read at this share, not at the elapsed time.
            const float share = Apply(Ease::OutQuart, time / kHintMove);
            hand.SetPosition(Lerp(from, dragHintHandToPos->Position(), share));
            dragHintHand->SetAlpha(std::min(dragHintHand->GetAlpha(), dragHintAlpha.At(share)));  // a list may hide it
            co_await NextFrame();
        }
        hand.SetActive(false);
    }
}

// --- authored values -------------------------------------------------------------------------------------------------

void PlantingSpot::Fields(FieldList& f) {
    // The key under which the seed, step and remaining time are stored, so two tubs must not have
    // the same one.
    f("id", id);
    f("animController", animController);
    f("plantHere", plantHere);
    f("plantCollider", plantCollider);
    f("harvestHintHand", harvestHintHand);
    f("dragHintHand", dragHintHand);
    f("dragHintAlpha", dragHintAlpha);
    f("dragHintHandToPos", dragHintHandToPos);
    f("shovel", shovel);
    f("seeds", seeds);
    f("wateringCan", wateringCan);
    f("timerCanvas", timerCanvas);
    f("skipTimePopup", skipTimePopup);
    f("timeReduceForAd", timeReduceForAd);
}

void PlantingSpot::Operations(OperationList& o) {
    o("TryToSkipTime", &PlantingSpot::TryToSkipTime);
}

}  // namespace game
