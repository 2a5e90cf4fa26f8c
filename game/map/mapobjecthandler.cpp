/*
 * Takes a building of the map from sale through timed construction to completion, with the
 * player's record as lasting state and the sign button's visibility as the mark that the time is
 * up. Started shows a finished building or restores the time left. Frames and watched films both
 * subtract through PassTime, which stores the remainder, checks for the end and redraws the
 * timers. Taps are sorted by state into buying, shortening the wait or Finish, which marks the
 * record before it animates. SetBuildTime has to run before Started, because the timer takes its
 * full length from there.
 */
#include "game/map/mapobjecthandler.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/decor/decoratableskin.h"
#include "game/economy/roompurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/map/mapmanager.h"
#include "game/shell/datahandler.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/log.h"
#include "game/shell/purchasableinfo.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"
#include "game/ui/secondtap.h"
#include "game/ui/skiptimepopup.h"
#include "game/ui/timerdisplay.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
constexpr float kShrinkTime = 0.5f;  // seconds, of the build button
constexpr const char* kBuildingSound = "SN-map-building";

Player& Record() {
    return engine::Existing(PlayerController::GetPlayer());
}
}  // namespace

// --- at the start ----------------------------------------------------------------------------------------------------

void MapObjectHandler::Created() {
    if (builtByDefault) return;
    timerCanvas->SetActive(false);
    // IsBuilding reads this button's visibility as the end of the wait, so it has to be hidden
    // before Started can bring it up for a time already over.
    mapObjectBuildingButton->SetActive(false);
    buildingButtonScale = mapObjectBuildingButton->LocalScale();
    mapObjectPurchasable->SetPrice(mapObjectPurchasable->GetPrice());
}

void MapObjectHandler::Started() {
    if (IsMapObjectBuilt())
        ShowMapObject(false);
    else
        TrySettingTimer();
    if (!unlockHintHand || builtByDefault) return;
    ShowHintHand();
    PlayerController::OnMoneyChanged().Add(this, [this](int) { ShowHintHand(); });
}

bool MapObjectHandler::CanBeBought() const {
    // builtByDefault is tested first because such a building has no purchasable to dereference.
    return !builtByDefault && PlayerController::The().CanPurchase(*mapObjectPurchasable) &&
           !mapObjectPurchasable->IsLocked();
}

bool MapObjectHandler::IsWaiting() const {
    return CanBeBought() || (IsBought() && !IsMapObjectBuilt() && SavedTimeLeft() <= 0);
}

void MapObjectHandler::ShowHintHand() {
    unlockHintHand->SetActive(CanBeBought());
}

void MapObjectHandler::SetBuildTime(const Infos& infos) {
    // The list is walked to its end, so the last matching entry wins; without a match buildTime
    // stays as it was.
    for (const auto& info : infos)
        if (info->mapObject == mapObject) buildTime = info->GetUnlockTime();
}

void MapObjectHandler::TrySettingTimer() {
    constructionGO->SetActive(true);
    // An unsold plot keeps the full time, ready for the purchase. A bought one gets the remainder
    // from the record, and if that has run out the check puts up the sign at once.
    buildTimeLeft = buildTime;
    if (!IsBought()) return;
    buildTimeLeft = SavedTimeLeft();
    CheckIfFinishedBuilding();
}

// Time that passed since the last save is taken off here: 600 s in the record and 900 s passed
// give -300, which counts as finished.
float MapObjectHandler::SavedTimeLeft() const {
    return Record().GetBuildTime(mapObject) - static_cast<float>(PlayerController::GetPassedTimeSinceLastMapSave());
}

bool MapObjectHandler::IsMapObjectBuilt() const {
    return builtByDefault || PlayerController::IsMapObjectBuilt(mapObject);
}

bool MapObjectHandler::IsBought() const {
    return Record().WasMapObjectUnlocked(mapObject);
}

// From the end of its time on a sign stands there.
bool MapObjectHandler::IsBuilding() const {
    // Once the sign is up this turns false, so Update stops counting and no longer writes the
    // record each frame. After Finish the built state keeps it false although the button is hidden
    // again.
    return IsBought() && !IsMapObjectBuilt() && !mapObjectBuildingButton->IsActive();
}

int MapObjectHandler::GetPetsNeededToUnlock() const {
    return mapObjectPurchasable->Info().petsNeededToUnlock;
}

// --- the timer -------------------------------------------------------------------------------------------------------

void MapObjectHandler::Update() {
    if (IsBuilding()) PassTime(engine::Time::Delta());
}

void MapObjectHandler::ReduceBuildTime(float seconds) {
    if (IsBuilding()) PassTime(seconds);
}

void MapObjectHandler::PassTime(float seconds) {
    buildTimeLeft -= seconds;
    // The check comes first, so that at the end the pop-up is told to close before UpdateTimers
    // offers it the new time.
    CheckIfFinishedBuilding();
    UpdateTimers();
}

void MapObjectHandler::CheckIfFinishedBuilding() {
    Record().SetBuildTime(mapObject, buildTimeLeft);
    if (buildTimeLeft > 0) return;
    EnableBuildingButton();
    skipTimePopup->CloseFor(*this);  // there is nothing left to skip
}

void MapObjectHandler::EnableBuildingButton() {
    timerCanvas->SetActive(false);
    mapObjectBuildingButton->SetActive(true);
}

void MapObjectHandler::UpdateTimers() {
    timer->Show(buildTimeLeft, buildTime);
    const float leftAfter = buildTimeLeft - timeReduceForAd;
    if (!skipTimePopup->Show(*this, buildTimeLeft, leftAfter, buildTime)) return;
    // One of the two pictures shows what a film would lead to: with 28800 s off, 30000 s leave
    // 1200 and the site stays, while 20000 s give -8800 and the finished building appears.
    skipSiteAfter->SetActive(leftAfter > 0);
    skipPictureAfter->object().SetActive(leftAfter <= 0);
    skipPictureAfter->SetSprite(picture->GetSprite());
}

// --- buying ----------------------------------------------------------------------------------------------------------

// Sites, houses and the pop-ups over them come and go under a finger that taps twice.
void MapObjectHandler::LockedMapObjectButtonClicked() {
    if (IsSecondTap()) return;
    if (!IsBought()) {
        buyPopup->SetActive(true);
    } else if (buildTimeLeft > 0) {
        OfferToSkipTime();
    } else {
        Finish();
    }
}

void MapObjectHandler::TryToPurchaseMapObject() {
    if (IsSecondTap()) return;
    // The lock is looked at here because the pop-up opens for any unbought plot, with or without
    // enough pets.
    if (mapObjectPurchasable->IsLocked()) {
        Log::Message("Not enough pets are unlocked to purchase the room");
        return;
    }
    ShopController::The().Purchase(mapObjectPurchasable);
}

void MapObjectHandler::OnSuccessfulBuy() {
    if (IsMapObjectBuilt()) return;
    Record().UnlockObject(mapObject, buildTime);
    const bool isFinished = mapObjectBuildingButton->IsActive();  // while the player was away
    timerCanvas->SetActive(!isFinished);
    StartConstruction(constructionAnimControllers);
}

// Several building sites are out of step with each other.
template <class Site>
void MapObjectHandler::StartConstruction(const std::vector<engine::Ref<Site>>& sites) {
    if (sites.empty()) return;
    // The offset spreads the sites evenly over one round of the clip: 3 sites and a clip of 6 s
    // start at 0, 2 and 4 s. An empty list is turned away above because front() needs an element.
    const float apart = sites.front()->GetAnimationDuration("building") / static_cast<float>(sites.size());
    float start = 0;
    for (const auto& site : sites) {
        site->object().SetActive(true);
        // start is captured by value, so each site keeps its own offset until its opening clip is
        // over.
        site->SetAnimation("buildingStart", 0).SetOnComplete(this, [site, start] {
            site->SetAnimation("building", 0, start).SetLoop(true).PlaySound(true, kBuildingSound);
        });
        start += apart;
    }
}

void MapObjectHandler::DebugBuildMapObject() {
    PlayerController::The().UnlockPurchasable(*mapObjectPurchasable);
    mapObjectPurchasable->OnSuccessfulPurchase(false);
    if (unlockHintHand) unlockHintHand->SetActive(false);
}

// --- finished --------------------------------------------------------------------------------------------------------

void MapObjectHandler::OnBuildMapObjectButtonClicked() {
    if (!IsSecondTap()) Finish();
}

void MapObjectHandler::Finish() {
    // Sign and plot both lead here, and the sign stays visible while it shrinks, so a later tap
    // must find the building already built and do nothing.
    if (IsMapObjectBuilt()) return;
    // The record is changed first: IsBuilding turns false with it, and the save and the map's
    // refresh that follow come after the change.
    Record().SetMapObjectToBuilt(mapObject);
    DataHandler::SaveSoon();
    MapManager::The().ShowUnlockedContent();
    engine::tween::Scale(*mapObjectBuildingButton, 0, kShrinkTime).OnComplete([this] {
        mapObjectBuildingButton->SetActive(false);
        // Restored only once the button is hidden, or it would be seen jumping back to full size.
        mapObjectBuildingButton->SetLocalScale(buildingButtonScale);
    });
    transitionParticles->Play();
    sparkleParticles->SetActive(true);
    ShowMapObject(true);

    Vibrate(HapticDuration::Heavy);
    SoundsController::The().PlayOnce("SN-map-building-finished");
}

// The flag is not used at this level; overrides can tell a fresh completion from a building shown
// at the start.
void MapObjectHandler::ShowMapObject(bool) {
    if (decoratableSkin) objectAnimController->SetSkin(decoratableSkin->GetCurrentSkinName());
    for (const auto& site : constructionAnimControllers) site->object().SetActive(false);
    if (constructionGO) constructionGO->SetActive(false);
}

// --- shortening the wait ---------------------------------------------------------------------------------------------

void MapObjectHandler::OfferToSkipTime() {
    skipTimePopup->Open(*this, [this] { ReduceBuildTimeForAd(); });
    StartConstruction(panelConstructionAnimControllers);
    for (const auto& site : panelConstructionAnimControllers) site->PlaySound(false);
    UpdateTimers();
}

// The time spent in the film itself is the resuming app's to credit, or the frames' if they ran on.
void MapObjectHandler::ReduceBuildTimeForAd() {
    OfferFilm(services::AdLocation::KEYWORD_TIMED_GIFT, *this, [this](bool completed, float) {
        if (!completed) return;
        // Goes through IsBuilding, so nothing is subtracted if the wait ended during the film.
        ReduceBuildTime(timeReduceForAd);
        VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded",
                                             "reduce_" + ToString(mapObject) + "_build_time");
    });
}

// --- authored values -------------------------------------------------------------------------------------------------

void MapObjectHandler::Fields(engine::FieldList& f) {
    // buildTime is not among these values, as SetBuildTime takes it from the infos.
    f("mapObjectPurchasable", mapObjectPurchasable);
    f("unlockHintHand", unlockHintHand);
    f("builtByDefault", builtByDefault);
    f("constructionAnimControllers", constructionAnimControllers);
    f("panelConstructionAnimControllers", panelConstructionAnimControllers);
    f("constructionGO", constructionGO);
    f("buyPopup", buyPopup);
    f("timerCanvas", timerCanvas);
    f("mapObjectBuildingButton", mapObjectBuildingButton);
    f("transitionParticles", transitionParticles);
    f("sparkleParticles", sparkleParticles);
    f("timer", timer);
    f("skipSiteAfter", skipSiteAfter);
    f("skipPictureAfter", skipPictureAfter);
    f("picture", picture);
    f("skipTimePopup", skipTimePopup);
    f("timeReduceForAd", timeReduceForAd);
    f("mapObject", mapObject);
    f("objectAnimController", objectAnimController);
    f("decoratableSkin", decoratableSkin);
}

void MapObjectHandler::Operations(engine::OperationList& o) {
    o("LockedMapObjectButtonClicked", &MapObjectHandler::LockedMapObjectButtonClicked);
    o("TryToPurchaseMapObject", &MapObjectHandler::TryToPurchaseMapObject);
    o("OnSuccessfulBuy", &MapObjectHandler::OnSuccessfulBuy);
    o("OnBuildMapObjectButtonClicked", &MapObjectHandler::OnBuildMapObjectButtonClicked);
}

}  // namespace game
