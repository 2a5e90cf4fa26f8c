/*
 * Takes a basket through the life of its egg: filling, counting down, cracking, hatching and
 * sending the companion off. Started brings back a saved egg and Incubate takes a new one, after
 * SetRecipeInfo; both end in CheckIfReady, which stores the time left and turns the egg ready.
 * From then on taps go to TryHatching and at last to the Hatch routine, whose final step, Finish,
 * empties the basket. The hatching flag is shared by all baskets and blocks their taps meanwhile.
 */
#include "game/sanctuary/basket.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/tween/ease.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/animation/played.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/companionhatching.h"
#include "game/sanctuary/egg.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/newitem.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/guidinghand.h"
#include "game/ui/pulse.h"
#include "game/ui/rewardedoffer.h"
#include "game/ui/secondtap.h"
#include "game/ui/skiptimepopup.h"
#include "game/ui/slideuppanel.h"
#include "game/ui/timerdisplay.h"
#include "game/wallet/playercontroller.h"

namespace game {

using namespace engine;

namespace {

constexpr int MAX_CRACK_CLICKS = 4;
constexpr const char *EGG_EXCITED_ANIMATION_NAME = "01excited", *EGG_ACCESSORY_ANIMATION_NAME = "02accessory",
                     *EGG_OPEN_ANIMATION_NAME = "00open", *EGG_IDLE_ANIMATION_NAME_PREFIX = "01idle",
                     *EGG_CRACK_ANIMATION_NAME_PREFIX = "00crack";
constexpr const char *ANIMATE_FLY_SOUND_START = "SN-findMissing-fruit-fly",
                     *ANIMATE_FLY_SOUND_END = "SN-findMissing-click-item-correct";
// Each track holds its own animation, so the shell can crack while the body idles and the
// accessory loops.
constexpr int kShell = 0, kBody = 1, kAccessory = 2;  // tracks of an egg
constexpr float kCameraMove = 0.3f, kFlightDelay = 0.2f, kFlight = 1, kShrink = 0.15f, kBump = 0.25f, kNextEgg = 0.5f,
                kFall = 0.2f;         // seconds
constexpr float kShrinkFrom = 0.93f;  // of the flight

AppStatic<bool> isHatching;

GameObject& Spawn(const char* effect, Vec3 position) {
    const Ref<Prefab> prefab = Assets::Load<Prefab>(effect);
    GameObject& spawned = prefab->Instantiate();
    spawned.SetPosition(position);
    return spawned;
}

void ShowEgg(AnimationsControllerUI& picture, CompanionBreed breed, bool cracked) {
    picture.SetSkin(ToLowerFirst(ToString(breed)));
    // The cracked picture shows the last stage, "00crack4". Otherwise the shell track is emptied,
    // because the same picture may still carry cracks from an earlier call.
    if (cracked)
        picture.SetAnimation(std::string(EGG_CRACK_ANIMATION_NAME_PREFIX) + std::to_string(MAX_CRACK_CLICKS), kShell);
    else
        picture.SetEmptyAnimation(kShell);
    picture.SetAnimation(std::string(EGG_IDLE_ANIMATION_NAME_PREFIX) + "1", kBody).SetLoop(true);
    picture.SetAnimation(EGG_ACCESSORY_ANIMATION_NAME, kAccessory).SetLoop(true);
}

}  // namespace

bool Basket::IsHatching() {
    return *isHatching;
}

// --- the egg ---------------------------------------------------------------------------------------------------------

void Basket::Created() {
    *isHatching = false;
}

void Basket::Started() {
    const BasketData data = SanctuaryDataController::The().GetUnlockedBasketInfo(id);
    recipeInfoSO = CompanionHatching::The().GetRecipeInfoSO(data.companion);
    // No recipe means that there is no egg to bring back, and the basket stays empty.
    if (recipeInfoSO) Resume(data);
    CompanionHatching::The().UpdateRecipePanelButtonInteractable();
}

void Basket::Resume(const BasketData& data) {
    spawnedEgg = &CompanionHatching::The().SpawnEgg(*eggPlace, recipeInfoSO->Breed);
    // Started before CheckIfReady, which stops it again if the egg turns out to be ready.
    eggIdle.Start(*this, EggIdle());
    const bool tutorial = !SanctuaryManager::IsTutorialFinished();
    // The time away counts as incubation: with 600 seconds left and 900 passed, the result is
    // -300, which is as ready as 0. In the tutorial there is no wait at all.
    timeLeft = tutorial ? 0 : data.timeLeft - static_cast<float>(PlayerController::GetPassedTimeSinceLastSave());
    timerCanvas->object().SetActive(timeLeft > 0);
    CheckIfReady();
    if (SanctuaryManager::GetTutorialProgress() == SanctuaryTutorial::HatchEgg)
        RoomModules::The().Show(object(), kCameraMove);
}

// SetRecipeInfo must come first: the incubation time and the timers are read from the recipe.
void Basket::Incubate(Egg& egg) {
    spawnedEgg = &egg;
    egg.object().SetParent(&*eggPlace);
    // The egg is a child of eggPlace by now, so a local position of 0 is the place itself.
    tween::MoveLocal(egg.object(), Vec3(0), kFall).Ease(Ease::InQuad);
    eggIdle.Start(*this, EggIdle());
    const bool tutorial = !SanctuaryManager::IsTutorialFinished();
    timeLeft = tutorial ? 0 : static_cast<float>(recipeInfoSO->IncubateTime);
    // In the tutorial the time is already 0, and CheckIfReady below hides the timer again.
    timerCanvas->object().SetActive(true);
    if (tutorial) RoomModules::The().Show(object(), kCameraMove);
    CheckIfReady();
}

Routine Basket::EggIdle() {
    Ref<AnimationsController> egg = &spawnedEgg->Animations();
    egg->SetAnimation(EGG_ACCESSORY_ANIMATION_NAME, kAccessory).SetLoop(true);
    while (egg) {
        const std::string idle = EGG_IDLE_ANIMATION_NAME_PREFIX + std::to_string(Random::Range(1, 4));
        // Waits for this idle before drawing the next number. The loop has no end of its own while
        // the egg exists; CheckIfReady stops it through the slot.
        co_await Played(egg, idle, kBody);
    }
}

void Basket::ShowOccupied() {
    if (spawnedEgg) Pulse(spawnedEgg->object(), 1.2f, kBump);
}

// --- incubating ------------------------------------------------------------------------------------------------------

void Basket::Update() {
    // A ready egg must not get past this line, or CheckIfReady would restart the hint and raise
    // the event every frame.
    if (!HasEgg() || timeLeft <= 0) return;
    timeLeft -= Time::Delta();
    CheckIfReady();
}

// Each change of timeLeft has to be followed by this call, as it stores the new time and refreshes
// the timers. Once the time is up it also carries out the switch to ready.
void Basket::CheckIfReady() {
    SanctuaryDataController::The().UpdateIncubateTime(id, timeLeft);
    ShowTimers();
    if (timeLeft > 0) return;
    // The idle routine plays on the body track too, so its next animation would replace the
    // excited one if it went on running.
    eggIdle.Stop();
    spawnedEgg->Animations().SetAnimation(EGG_EXCITED_ANIMATION_NAME, kBody).SetLoop(true);
    timerCanvas->object().SetActive(false);
    skipTimePopup->CloseFor(*this);
    hint.Start(*this, ShowHint());
    OnReadyChanged().Raise();
}

void Basket::ShowTimers() {
    const auto total = static_cast<float>(recipeInfoSO->IncubateTime);
    timerCanvas->Show(timeLeft, total);
    // The second time is what an ad would leave: 30000 seconds left become 1200 with the default
    // of 28800. It may be negative.
    skipTimePopup->Show(*this, timeLeft, timeLeft - timeReduceForAd, total);
}

// Only for a basket with an egg, since CheckIfReady uses the recipe and the egg without asking for
// them.
void Basket::ReduceGrowTime(float seconds) {
    timeLeft -= seconds;
    CheckIfReady();
}

void Basket::TryToSkipTime() {
    // timeLeft is 0 or less in an empty basket as well, so past this line there is a recipe to
    // read.
    if (timeLeft <= 0 || IsHatching() || IsSecondTap()) return;
    skipTimePopup->Open(*this, [this] { ReduceGrowTimeForAd(); });
    ShowTimers();
    ShowEgg(skipTimePopup->Before(), recipeInfoSO->Breed, false);
    // The second picture is cracked only if the ad would end the wait, that is with
    // timeReduceForAd or less left.
    ShowEgg(skipTimePopup->After(), recipeInfoSO->Breed, timeLeft <= timeReduceForAd);
}

void Basket::ReduceGrowTimeForAd() {
    OfferFilm(services::AdLocation::KEYWORD_TIMED_GIFT, *this,
              [this](bool completed, float seconds) { ReduceGrowTimeAfterAd(completed, seconds); });
}

// Game time stands still under a film: the egg incubated meanwhile.
void Basket::ReduceGrowTimeAfterAd(bool completed, float secondsOfAd) {
    // The length of the ad counts in both cases: 30 seconds watched to the end take off 28830 with
    // the default, while a film broken off after 30 takes off just those 30.
    ReduceGrowTime(completed ? secondsOfAd + timeReduceForAd : secondsOfAd);
    if (!completed) return;
    // The reduction can also be had for coins, and the two ways are reported as different events.
    if (GameManager::ShowRewarded())
        VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded", "reduce_egg_hatch_time");
    else
        VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Reduce Time For Coins",
                                             "reduce_egg_hatch_time_for_coins");
}

// --- cracking --------------------------------------------------------------------------------------------------------

void Basket::OnPointerClick(PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked() || IsHatching()) return;
    // A tap on a ready egg goes straight to cracking, without the click sound of the other taps.
    if (HasEgg() && timeLeft <= 0) return TryHatching();
    PlaySound("Click");
    if (HasEgg())
        TryToSkipTime();
    else
        CompanionHatching::The().SelectBasket(*this);
}

// One hand serves all baskets.
Routine Basket::ShowHint() {
    // Hidden at once, so that a restart after a crack takes the hand away until the delay has
    // passed again. In the tutorial there is no delay.
    hatchHintHand->SetActive(false);
    if (SanctuaryManager::IsTutorialFinished()) co_await Seconds(hatchHintDelay);
    // Waits its turn first, looking every half second whether a basket is hatching or a hand is
    // already found under the common parent. Then it shows the hand until a hatching begins, hides
    // it and queues again.
    for (;;) {
        while (IsHatching() || object().Parent()->GetInChildren<GuidingHand>()) co_await Seconds(kNextEgg);
        hatchHintHand->SetActive(true);
        while (!IsHatching()) co_await NextFrame();
        hatchHintHand->SetActive(false);  // the egg has to wait
    }
}

void Basket::TryHatching() {
    // Taps 1 to 4 choose "00crack1" to "00crack4" and return below. The fifth makes this 5 and
    // falls through to the hatching; Finish sets it back to 0.
    ++crackIndex;
    if (crackIndex <= MAX_CRACK_CLICKS) {
        const std::string crack = EGG_CRACK_ANIMATION_NAME_PREFIX + std::to_string(crackIndex);
        spawnedEgg->Animations().SetAnimation(crack, kShell);
        Vibrate(HapticDuration::Light);
        Spawn("sanctuary/EggCracked", spawnedEgg->object().Position());
        hint.Start(*this, ShowHint());
        return;
    }
    VantelEventsManager::SendCustomEvent("Player Behavior", "Sanctuary", "Companions Hatched",
                                         ToString(recipeInfoSO->Breed) + "_hatched");
    hint.Stop();
    // The stopped routine no longer gets to hide the hand itself.
    hatchHintHand->SetActive(false);
    // Recorded before the show starts, so that it doesn't depend on the animation running to its
    // end.
    SanctuaryDataController::The().HatchedEgg(id);
    if (recipeInfoSO->Breed == SanctuaryManager::kTutorialCompanion)
        SanctuaryManager::The().IncreaseTutorialProgress(SanctuaryTutorial::HatchEgg, false);
    Vibrate(HapticDuration::Heavy);
    Start(Hatch());
}

// --- hatching --------------------------------------------------------------------------------------------------------

Routine Basket::Hatch() {
    *isHatching = true;
    // The callback keeps its own reference, because Finish clears spawnedEgg and the callback must
    // not rely on that member.
    Ref<Egg> egg = spawnedEgg;
    egg->Animations().SetAnimation(EGG_OPEN_ANIMATION_NAME, kShell).SetOnComplete(this, [egg] {
        egg->object().Destroy();
    });
    CompanionHatching::The().SetHatched(*recipeInfoSO);
    Spawn("sanctuary/EggHatched", egg->object().Position());
    Ref<MinigameCompanionController> companion = SpawnCompanion();
    collectedFruitsPanel->Hide();
    const RoomModules::Way swoop{.seconds = zoomDuration, .sway = curve, .swayIntensity = curveIntensity};
    RoomModules::The().ZoomIn(*zoomPos, swoop);
    co_await Seconds(zoomDuration);
    // Without a companion the camera still goes in and out and Finish still runs; otherwise the
    // shared flag would stay set and block every basket.
    if (companion) co_await Seconds(companionShowTime);
    RoomModules::The().ZoomOut(swoop);
    // The zoom out is not awaited, so the companion sets off while the camera moves back. Waiting
    // for the flight keeps the hatching flag set until it has arrived.
    if (companion) co_await FlyToWardrobe(companion);
    Finish();
}

void Basket::Finish() {
    *isHatching = false;
    // Cleared before the event below, so that a listener asking HasEgg or IsReady finds the basket
    // empty.
    recipeInfoSO = nullptr;
    spawnedEgg = nullptr;
    crackIndex = 0;
    collectedFruitsPanel->Show();
    CompanionHatching::The().UpdateRecipePanelButtonInteractable();
    OnReadyChanged().Raise();
    if (SanctuaryManager::GetTutorialProgress() == SanctuaryTutorial::ChooseCompanion)
        SanctuaryManager::The().SetupTutorialStep();
}

MinigameCompanionController* Basket::SpawnCompanion() {
    const std::string prefab = "sanctuary/hatched/" + KindOf(recipeInfoSO->Breed);
    // A breed without a prefab is logged and gives null, which Hatch takes as a hatching with
    // nothing to show.
    if (!Assets::Exists<Prefab>(prefab)) {
        LogError(Format("Couldn't find {} breed prefab in CompanionHatching", ToString(recipeInfoSO->Breed)));
        return nullptr;
    }
    GameObject& spawned = Assets::Load<Prefab>(prefab)->Instantiate(&object());
    spawned.SetPosition(object().Position() + companionSpawnOffset);
    // Multiplies the scale the prefab came with instead of replacing it, so differences in size
    // between prefabs remain.
    spawned.SetLocalScale(spawned.LocalScale() * companionScaleMultiply);
    auto& companion = spawned.Need<MinigameCompanionController>();
    companion.SetBreedAndSkin(recipeInfoSO->Breed);
    companion.SetSortingOrder(companionOrder);
    companion.Animations().SetAnimation("02accessory", 2).SetLoop(true);
    companion.Animations().SetAnimation("04specialIdle", 4).SetLoop(true);
    companion.Say("happy");
    return &companion;
}

Routine Basket::FlyToWardrobe(Ref<MinigameCompanionController> companion) {
    GameObject& flying = companion->object();
    flying.SetParent(nullptr);  // it passes in front of the other baskets
    companion->SetSortingLayer("Foreground");
    companion->SetSortingOrder(companionOrderWhenFlying);
    // Down to half size in 0.35 seconds, of which the first 0.2 pass before the flight begins.
    tween::Scale(flying, 0.5f, 0.35f);
    co_await Seconds(kFlightDelay);
    PlaySound(ANIMATE_FLY_SOUND_START);

    const Vec3 start = flying.Position();
    bool shrinking = false;
    // The scale ends the loop, not the time: the flight is over when the shrinking started below
    // has reached 0.
    for (float time = 0; flying.LocalScale().x > 0; time += Time::Delta()) {
        const float share = Apply(Ease::OutCubic, time / kFlight);
        // The button is seen by the UI camera and the companion by the main one, so the target
        // goes through screen pixels to a world point at flyZAxis. It is worked out anew each
        // frame because the main camera may still be moving back.
        const Vec3 pixels = UICamera->WorldToScreen(dressupUIBtn->Position());
        const Vec3 target = mainCamera->ScreenToWorld(Vec3(pixels.x, pixels.y, flyZAxis));
        // The curve shifts x on top of the straight path, so it has to be near 0 towards the end
        // for the companion to meet the button.
        flying.SetPosition(Lerp(start, target, share) + Vec3(companionFlyCurve.At(share), 0, 0));
        // The share is eased: OutCubic reaches 0.93 after about 0.59 of the time, so with a flight
        // of 1 second the shrinking runs from about 0.59 to 0.74 seconds. The flag keeps the tween
        // from being started again on each later frame.
        if (!shrinking && share >= kShrinkFrom) {
            shrinking = true;
            tween::Scale(flying, 0, kShrink);
        }
        co_await NextFrame();
    }
    companion->RemoveAudioSource();
    flying.Destroy();
    ReachWardrobe();
}

void Basket::ReachWardrobe() {
    PlaySound(ANIMATE_FLY_SOUND_END);
    Pulse(*dressupUIBtn, 1.3f, 0.2f);
    NewItem::OnChanged().Raise();  // the companion wears its badge in the wardrobe
    Assets::Load<Prefab>("sanctuary/CompanionGained")->Instantiate(&*dressupUIBtn);
}

// --- authored values -------------------------------------------------------------------------------------------------

void Basket::Fields(FieldList& f) {
    // The recipe, egg and time left are not listed, as Started restores them from the saved
    // basket. The cracks are not restored: a half-cracked egg begins again at 0 taps.
    f("id", id);
    f("mainCamera", mainCamera);
    f("UICamera", UICamera);
    f("eggPlace", eggPlace);
    f("zoomPos", zoomPos);
    f("curve", curve);
    f("curveIntensity", curveIntensity);
    f("zoomDuration", zoomDuration);
    f("collectedFruitsPanel", collectedFruitsPanel);
    f("companionShowTime", companionShowTime);
    f("companionScaleMultiply", companionScaleMultiply);
    f("companionOrder", companionOrder);
    f("companionOrderWhenFlying", companionOrderWhenFlying);
    f("companionSpawnOffset", companionSpawnOffset);
    f("dressupUIBtn", dressupUIBtn);
    f("flyZAxis", flyZAxis);
    f("companionFlyCurve", companionFlyCurve);
    f("hatchHintHand", hatchHintHand);
    f("hatchHintDelay", hatchHintDelay);
    f("timerCanvas", timerCanvas);
    f("skipTimePopup", skipTimePopup);
    f("timeReduceForAd", timeReduceForAd);
}

void Basket::Operations(OperationList& o) {
    // OnPointerClick calls this method too, so its checks at the top have to hold for both ways
    // in.
    o("TryToSkipTime", &Basket::TryToSkipTime);
}

}  // namespace game
