/*
 * Runs a level as a coroutine that plays its stages in turn: things ride in, some are stolen, the
 * player finds them in the box, and all ride into the juicer. PlayStage waits on counters that
 * item routines and callbacks bring down, so each thing must be counted exactly once. Taps count
 * only while inputAllowed is set. Running out of lives doesn't end the coroutine; it keeps waiting
 * for the missing targets, which lets Continue resume the same search. The win is booked when the
 * last target is found, before the juicer sequence.
 */
#include "game/minigames/findmissingobjects/levelmanager.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "game/animation/animationscontroller.h"
#include "game/minigames/findmissingobjects/catcontroller.h"
#include "game/minigames/findmissingobjects/difficultycontroller.h"
#include "game/minigames/findmissingobjects/droppeditem.h"
#include "game/minigames/findmissingobjects/findmissingobjectsgame.h"
#include "game/minigames/findmissingobjects/initialitem.h"
#include "game/minigames/findmissingobjects/missingitemhint.h"
#include "game/minigames/findmissingobjects/racooncontroller.h"
#include "game/minigames/findmissingobjects/stage.h"
#include "game/minigames/findmissingobjects/transitioncontroller.h"
#include "game/minigames/stage/camerashake.h"
#include "game/records/savedstats.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::findmissingobjects {

using engine::Ease;
using engine::NextFrame;
using engine::Random;
using engine::Ref;
using engine::Seconds;
using engine::Vec2;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr const char* kConveyorSound = "SN-findMissing-conveyor";
constexpr float kTreadWidth = 0.7f;     // units that the belt moves in one cycle of its animation
constexpr float kFallShare = 0.3f;      // of the time in which a stage's things arrive
constexpr float kShortestStep = 0.25f;  // seconds between two of them
constexpr float kDropToJuicer = 0.5f;   // seconds
constexpr float kTurnInFall = 330;      // degrees
constexpr float kSizeInJuicer = 0.4f;
constexpr int kStillUnderWay = 3;  // things, when the cat goes to the juicer
constexpr float kHeartSwells = 1.27f, kHeartBreaks = 0.5f, kBrokenHeartAlpha = 0.5f;
constexpr float kHintDelay = 5;  // seconds
constexpr int kLeastReward = 10, kLossReward = 5;

void PlayFruitDrop() {
    SoundsController::The().PlayOneShot("SN-findMissing-fruit-drop-" + std::to_string(Random::Range(1, 4)));
}

}  // namespace

void LevelManager::Started() {
    MiniGameBaseManager::Started();
    kGame.CountPlay();
    kGame.ShowStartFilm();
    // Looks the manager up at the time of the call instead of capturing `this`, so the command
    // does nothing when no manager exists.
    MiniGame::AddLevelCommand([](int level) {
        if (LevelManager* manager = Instance()) manager->SpawnSpecificLevel(level);
    });
    // There are as many lives as heart pictures, and the number of lives left is also the index of
    // the heart lost last.
    currentLives = livesImages.size();
    // The number of levels won serves as the zero-based index of the next one, hence the + 1
    // wherever it is shown.
    currentLevel = kGame.LevelsWon();
    MiniGameStage::The().ShowLevel(currentLevel + 1);
    TransitionController::The().SetupCamSize(engine::Camera::The().Aspect());
    SetupLevel();
    Start(PlayLevel());
}

void LevelManager::Update() {
    playTime += engine::Time::Delta();
}

void LevelManager::AdjustDropPositionByAspect(float factor) {
    // Factor 0 gives dropPosY and 1 gives dropPosYMaxZoomOut. The height is read when a stage's
    // things are set up, so a later change applies from the next stage on.
    currentDropPosY = engine::Lerp(dropPosY, dropPosYMaxZoomOut, factor);
}

// --- a level ---------------------------------------------------------------------------------------------------------

engine::Routine LevelManager::PlayLevel() {
    while (currentStageIndex < currentStages.size()) co_await PlayStage();
    co_await TransitionController::The().StartJuicerSequence();
    co_await Seconds(afterWinDelay);
    // The reward was worked out in OnLevelComplete during the last stage; here it is only shown.
    MiniGameStage::The().ShowWin(reward);
}

engine::Routine LevelManager::PlayStage() {
    StartStage();
    co_await PlaceItemsOnConveyor();
    SetupHints();
    co_await RacoonController::The().StealItems();
    co_await Seconds(camDelayAfterThrows * 1.5f);

    co_await TransitionController::The().TransitionToBox();
    // Set only when the transition is over. The last correct tap or the loss of the last life
    // clears it again.
    inputAllowed = true;
    if (currentLevel == 0) lesson.Start(*this, ShowBeginner());
    while (targetsLeft > 0) co_await NextFrame();
    // currentStageIndex still points at the running stage here; OnStageComplete advances it later.
    // Booking the win now means that the return flights and the juice can't delay it.
    if (currentStageIndex + 1 == currentStages.size()) OnLevelComplete();
    lesson.Stop();
    // The lesson may have been stopped while its hand was showing, before it could hide it itself.
    hintHand->SetActive(false);
    co_await TransitionController::The().TransitionOutOfBox();

    ReturnItemsToTable();
    while (itemsLeftToPlace > 0) co_await NextFrame();
    // Has to be read before OnStageComplete, which starts the rides that bring this counter down.
    const int all = itemsLeftToPlaceInJuicer;
    OnStageComplete();
    // The index has just been advanced, so being equal to the size means that no stage is left.
    const bool isLast = currentStageIndex == currentStages.size();
    // After the last stage the juicer sequence may begin while things are still riding. With 5
    // things min(3, 4) = 3, so it waits for two to drop; with 2 things min(3, 1) = 1, so at least
    // one has dropped. Earlier stages wait for all of them, as the next one sets the counter anew.
    const int mayBeLeft = isLast ? std::min(kStillUnderWay, all - 1) : 0;
    while (itemsLeftToPlaceInJuicer > mayBeLeft) co_await NextFrame();
}

void LevelManager::StartStage() {
    // Stages lie ready together in the scene, so all but the current one are switched off.
    for (std::size_t i = 0; i < currentStages.size(); ++i) currentStages[i]->object().SetActive(i == currentStageIndex);
    clickedDroppedItems.clear();
    finalItemsOnTable.clear();
    RacoonController::The().BeginStealingSequence();
}

// --- things arrive on the table --------------------------------------------------------------------------------------

engine::Routine LevelManager::PlaceItemsOnConveyor() {
    const std::vector<InitialItem*> items = currentStages.at(currentStageIndex)->GetInitialItems();
    const int count = static_cast<int>(items.size());
    itemsLeftToPlaceInJuicer = itemsLeftToMoveInStartPos = count;
    // The row is moved as a whole until its last thing is at dropPosX. With places -2, 0 and 2 and
    // a drop at -4, wayBack is 6 and they start at -8, -6 and -4. The stage must have at least one
    // thing.
    const float wayBack = items.back()->object().Position().x - dropPosX;
    const float fallTime = dropSetupDuration * kFallShare;
    // With 4 seconds in all, 1.2 go to the fall and 7 things follow each other every 2.8 / 7 = 0.4
    // seconds. For 14 things that would be 0.2, so the minimum of 0.25 applies and the arrival
    // takes longer than dropSetupDuration.
    const float step = std::max((dropSetupDuration - fallTime) / static_cast<float>(count), kShortestStep);
    float slideTime = 0;
    // Goes backwards because the last thing already is at the drop point: its slide time is 0 and
    // it falls first.
    for (auto item = items.rbegin(); item != items.rend(); ++item, slideTime += step) {
        // The authored place is kept before the thing is moved away, since it is where the ride
        // has to end.
        const Vec2 place((*item)->object().Position());
        (*item)->object().SetPosition({place.x - wayBack, currentDropPosY, 0});
        (*item)->SetShadowActive(false);
        Start(DropOnConveyor(*item, place, slideTime, fallTime));
    }
    RunConveyor(true);
    while (itemsLeftToMoveInStartPos > 0) co_await NextFrame();
    RunConveyor(false);
}

engine::Routine LevelManager::DropOnConveyor(Ref<InitialItem> item, Vec2 place, float slideTime, float fallTime) {
    engine::GameObject& thing = item->object();
    // Slides unseen by the belt's logic to the drop point, at the height of the drop. The loops
    // after each tween wait on the thing itself, so another tween on it would hold up the next
    // step.
    tween::MoveX(thing, dropPosX, slideTime);
    while (tween::IsTweening(thing)) co_await NextFrame();
    tween::MoveY(thing, place.y, fallTime).Ease(Ease::InQuad);
    while (tween::IsTweening(thing)) co_await NextFrame();
    PlayFruitDrop();
    item->SetShadowActive(true);
    item->Land();
    co_await MoveItemInConveyor(item, place.x);
    // Counted only when the thing is at its final place, as PlaceItemsOnConveyor stops the belt
    // when the counter reaches 0.
    --itemsLeftToMoveInStartPos;
}

engine::Routine LevelManager::MoveItemInConveyor(Ref<IItem> item, float x) {
    // Ends only when x is met exactly, so it relies on MoveTowards returning the target itself in
    // its last step and on a conveyorSpeed above 0. The height stays as it was at the start.
    for (Vec3 place = item->object().Position(); place.x != x;) {
        place = {engine::MoveTowards(place.x, x, conveyorSpeed * engine::Time::Delta()), place.y, 0};
        item->object().SetPosition(place);
        co_await NextFrame();
    }
}

void LevelManager::RunConveyor(bool run) {
    if (run) {
        // Keeps the tread in step with the things on it: at a speed of 2 units per second a cycle
        // lasts 0.7 / 2 = 0.35 seconds.
        conveyor->SetAnimation("run", 0).SetLoop(true).SetDuration(kTreadWidth / conveyorSpeed);
        SoundsController::The().PlayOnce(kConveyorSound, true, conveyorAudioSource.Get());
    } else {
        conveyor->SetAnimation("idle", 0).SetLoop(true);
        SoundsController::The().StopPlaying(kConveyorSound, conveyorAudioSource.Get());
    }
}

// --- they are stolen and looked for ----------------------------------------------------------------------------------

void LevelManager::SetupHints() {
    // Parts the stage's things into those that will be stolen and those that stay. The latter go
    // straight into the list for the juicer; the stolen ones are added to it by their counterparts
    // from the box when these have flown back.
    std::vector<Ref<InitialItem>> targets;
    for (InitialItem* item : currentStages.at(currentStageIndex)->GetInitialItems())
        if (item->IsTarget())
            targets.push_back(item);
        else
            finalItemsOnTable.push_back(item);
    // Both start at the same number but fall at different times: targetsLeft with each correct
    // tap, itemsLeftToPlace with each landing on the table.
    targetsLeft = itemsLeftToPlace = static_cast<int>(targets.size());
    for (std::size_t i = 0; i < itemHintsUI.size(); ++i) {
        itemHintsUI[i]->object().SetActive(i < targets.size());
        itemHintsUI[i]->ResetHint();
    }
    RacoonController::The().OnItemsReadyForSteal(std::move(targets));
}

// After a mistake at once, else when nothing was found for a while.
engine::Routine LevelManager::ShowBeginner() {
    // Never returns by itself; PlayStage stops it. Each round passes through at least one
    // NextFrame, since the lives were copied just before the wait, so the `continue` below can't
    // spin within a frame.
    for (;;) {
        const int left = targetsLeft;
        const std::size_t lives = currentLives;
        for (float waited = 0; waited < kHintDelay && currentLives == lives; waited += engine::Time::Delta())
            co_await NextFrame();
        const DroppedItem* stolen = NextStolen();
        // A find during the wait starts it over, so the five seconds count from the last success.
        if (!stolen || !inputAllowed || targetsLeft != left) continue;
        hintHand->SetPosition(stolen->object().Position() + Vec3(hintHandOffset, 0));
        hintHand->SetActive(true);
        while (inputAllowed && targetsLeft == left) co_await NextFrame();
        hintHand->SetActive(false);
    }
}

// Returns the first target in the stage's order that hasn't been tapped correctly yet, or null
// when all are found.
const DroppedItem* LevelManager::NextStolen() const {
    for (const DroppedItem* item : currentStages.at(currentStageIndex)->GetDroppedItems())
        if (item->IsTarget() &&
            std::ranges::find(clickedDroppedItems, item, &Ref<DroppedItem>::Get) == clickedDroppedItems.end())
            return item;
    return nullptr;
}

void LevelManager::ItemDropComplete() {
    CameraShake::The().Shake();
}

void LevelManager::OnCorrectItemClicked(DroppedItem& item) {
    --targetsLeft;
    clickedDroppedItems.push_back(&item);
    SoundsController::The().PlayOneShot("SN-findMissing-click-item-correct");
    Vibrate(HapticDuration::Medium);
    RacoonController::The().ReactToCorrectClick();
    CatController::The().ReactToCorrectClick();
    RevealHint(item.GetSprite());
    // PlayStage notices the zero only when it next runs. Blocking input at once keeps a tap in
    // between from costing a life.
    if (targetsLeft == 0) inputAllowed = false;
}

void LevelManager::RevealHint(Ref<engine::Sprite> picture) {
    // Takes the first hint still free, so the hints fill up in the order of finding, not of
    // stealing.
    for (const auto& hint : itemHintsUI)
        if (hint->CanBeRevealed()) {
            itemRevealParticles->Instantiate(&hint->object());
            return hint->RevealItem(picture);
        }
}

void LevelManager::OnWrongItemClicked() {
    SoundsController::The().PlayOneShot("SN-findMissing-click-item-wrong");
    Vibrate(HapticDuration::Heavy);
    RacoonController::The().ReactToWrongClick();
    CatController::The().ReactToWrongClick();
    --currentLives;
    // Needs the count already lowered: going from 3 lives to 2 breaks the heart at index 2.
    HideLivesImage();
    if (currentLives == 0) RunOutOfLives();
}

void LevelManager::HideLivesImage() {
    engine::Image& heart = *livesImages.at(currentLives);
    heart.SetOverrideSprite(brokenHeartImage);
    const Vec3 size = heart.object().LocalScale();
    // Swells at once and then shrinks to the size read before, so the heart ends as large as it
    // was.
    heart.object().SetLocalScale(size * kHeartSwells);
    tween::Scale(heart.object(), size, kHeartBreaks).Ease(Ease::OutQuad);
    tween::Fade(heart, kBrokenHeartAlpha, kHeartBreaks);
}

// --- and ride into the juicer ----------------------------------------------------------------------------------------

void LevelManager::ReturnItemsToTable() const {
    SoundsController::The().PlayOnce("SN-findMissing-fruit-fly", false, audioSource.Get());
    for (const auto& item : clickedDroppedItems) item->FlyBackToTable();
}

void LevelManager::ItemPlacedBackToTable(DroppedItem& item) {
    // Joins the things that were never stolen, so that the list ends up as long as
    // itemsLeftToPlaceInJuicer, provided that as many targets stand in the box as were taken from
    // the table.
    finalItemsOnTable.push_back(&item);
    --itemsLeftToPlace;
    SoundsController::The().PlayRandom("SN-match2-tile-pop");
    itemPlacedParticles->Instantiate().SetPosition(item.object().Position());
}

void LevelManager::OnStageComplete() {
    // Uses the index of the stage just finished, so it must come before the increment. Each circle
    // needs at least three children.
    stagesUICircles.at(currentStageIndex)->Children().at(2)->SetActive(true);
    ++currentStageIndex;
    RunConveyor(true);
    for (const auto& item : finalItemsOnTable) Start(DropItemToJuicer(item));
}

// Takes one thing to the belt's edge and lets it leap into the juicer, turning and shrinking. All
// of them run at once, and their distances from the edge spread out the falls.
engine::Routine LevelManager::DropItemToJuicer(Ref<IItem> item) {
    co_await MoveItemInConveyor(item, conveyorEdgePosX);
    engine::GameObject& thing = item->object();
    item->SetShadowActive(false);
    // The spring of a landing may still be running and would work against the new scaling.
    tween::Cancel(thing);
    tween::RotateZ(thing, kTurnInFall, kDropToJuicer);
    tween::Scale(thing, thing.LocalScale() * kSizeInJuicer, kDropToJuicer);
    engine::Tween fall = item->LeapTo(juicerInsidePos, dropToJuicerCurve, kDropToJuicer);
    // The sound comes halfway through the fall, after 0.25 seconds.
    co_await Seconds(kDropToJuicer / 2);
    PlayFruitDrop();
    while (fall.IsRunning()) co_await NextFrame();
    thing.SetActive(false);
    Vibrate(HapticDuration::Medium);
    // The last thing stops the belt. In the final stage PlayStage has usually gone on by then, so
    // this can't be left to it.
    if (--itemsLeftToPlaceInJuicer == 0) RunConveyor(false);
}

// --- won -------------------------------------------------------------------------------------------------------------

int RewardFor(Difficulty difficulty, std::size_t lives, float luck, float factor) {
    // Indexed by the value of Difficulty, so its order and number of values must match. With base
    // 35, 3 lives, luck 1.2 and factor 1.5, the coins are 38.6, rounded up to 39, and 58.5 is cut
    // to 58. The least reward applies before the factor.
    constexpr std::array kByDifficulty{27.f, 35.f, 44.f};
    const float base = kByDifficulty[static_cast<std::size_t>(difficulty)];
    const float coins = std::ceil(base + luck * static_cast<float>(lives));
    return static_cast<int>(factor * std::max(coins, static_cast<float>(kLeastReward)));
}

int LevelManager::CalculateRewards(bool won) const {
    const float factor = GameManager::The().GetCurrentGameSettings().GetTrashPandaRewardModifier();
    // The cast cuts off fractions: a factor of 1.5 gives 7.
    if (!won) return static_cast<int>(factor * kLossReward);
    const Difficulty difficulty = DifficultyController::The().GetLevelDifficulty(actualLevelIndex);
    return RewardFor(difficulty, currentLives, Random::Range(1.f, 1.5f), factor);
}

// The juice is only its celebration.
void LevelManager::OnLevelComplete() {
    // Both stats describe attempts at the level just won, so they are cleared before the next one.
    SavedStats::SetStat(kSpriteOffsetStat, 0);
    SavedStats::SetStat(kWasLostStat, 0);
    reward = CalculateRewards(true);
    // The increment happens here, so this may run only once per level. Win receives the number of
    // levels won including this one.
    kGame.Win(++currentLevel, reward, playTime);
}

// --- lost ------------------------------------------------------------------------------------------------------------

void LevelManager::RunOutOfLives() {
    // targetsLeft and the list of finds stay as they are, so the search can be taken up again by
    // Continue.
    inputAllowed = false;
    MiniGameStage::The().AnnounceLoss();
    RacoonController::The().HideFromBox(afterLoseDelay);
    CatController::The().HideFromBox(afterLoseDelay);
    // The offer waits as long as the cat and the raccoon take to leave the box.
    tween::Call(this, afterLoseDelay, [] { MiniGameStage::The().OfferContinue(); });
}

void LevelManager::OnWatchAdClicked() {
    kGame.OfferContinue(currentLevel + 1, [] { LevelManager::The().Continue(); });
}

// The search goes on where it stopped, with one life.
void LevelManager::Continue() {
    currentLives = 1;
    engine::Image& heart = *livesImages.at(0);
    // The fade that broke the heart has to stop before the colour is reset, or it could dim the
    // heart again.
    tween::Cancel(heart);
    heart.SetOverrideSprite({});
    heart.SetColor({});
    // Read before the scale is set to 0, as it is the size to grow back to.
    const Vec3 size = heart.object().LocalScale();
    heart.object().SetLocalScale(Vec3(0));
    tween::Scale(heart.object(), size, kHeartBreaks).Ease(Ease::OutBack);
    RacoonController::The().ShowInsideBox();
    CatController::The().ShowInsideBox();
    inputAllowed = true;
}

void LevelManager::OnLost() {
    MiniGameStage::The().Lose(CalculateRewards(false));
    // Stays set until a win clears it in OnLevelComplete.
    SavedStats::SetStat(kWasLostStat, 1);
    kGame.Report("session_time_lost", static_cast<int>(playTime));
}

// Has to be paired with OnResume: until then the cat stays faded out and away from the box.
void LevelManager::OnPause() {
    CatController::The().Pause();
}
void LevelManager::OnResume() {
    CatController::The().Resume();
}

// --- authored values -------------------------------------------------------------------------------------------------

void LevelManager::Fields(engine::FieldList& f) {
    MiniGameBaseManager::Fields(f);
    f("useLevelsFromFile", useLevelsFromFile);
    f("levels", levels);
    f("stagesUIPrefab", stagesUIPrefab);
    f("stagesUIContainer", stagesUIContainer);
    f("dropPosX", dropPosX);
    f("dropPosY", dropPosY);
    f("dropPosYMaxZoomOut", dropPosYMaxZoomOut);
    f("dropSetupDuration", dropSetupDuration);
    f("conveyorSpeed", conveyorSpeed);
    f("conveyorEdgePosX", conveyorEdgePosX);
    f("conveyor", conveyor);
    f("conveyorAudioSource", conveyorAudioSource);
    f("juicerInsidePos", juicerInsidePos);
    f("dropToJuicerCurve", dropToJuicerCurve);
    f("itemFlyUpDuration", itemFlyUpDuration);
    f("afterWinDelay", afterWinDelay);
    f("afterLoseDelay", afterLoseDelay);
    f("camDelayAfterThrows", camDelayAfterThrows);
    f("itemPlacedParticles", itemPlacedParticles);
    f("itemRevealParticles", itemRevealParticles);
    f("livesImages", livesImages);
    f("brokenHeartImage", brokenHeartImage);
    f("itemHintsUI", itemHintsUI);
    f("hintHand", hintHand);
    f("hintHandOffset", hintHandOffset);
    f("audioSource", audioSource);
}

void LevelManager::Operations(engine::OperationList& o) {
    MiniGameBaseManager::Operations(o);
    o("OnPause", &LevelManager::OnPause);
    o("OnResume", &LevelManager::OnResume);
    o("OnWatchAdClicked", &LevelManager::OnWatchAdClicked);
}

}  // namespace game::findmissingobjects
