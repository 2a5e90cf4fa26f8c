/*
 * Runs the opening of a card as a chain of routines. StartUnboxingSequence brings the present to
 * the middle and puts up a button; the tap on it starts OpenGift or OpenCradle, and both end in
 * Claim. Claim first has the rewards given and saved, then plays their flight to the buttons, and
 * at last hands the present back and marks the card Claimed. The card, the former place of its
 * present and the picture of the pet are kept in members between these steps, so one opening has
 * to end before the next begins.
 */
#include "game/calendar/holidayunboxing.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/uitweens.h"
#include "game/animation/animationscontrollerui.h"
#include "game/animation/animationsounds.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/calendar/giftvisualui.h"
#include "game/calendar/holidaypasscardbase.h"
#include "game/calendar/holidaypasscontroller.h"
#include "game/calendar/holidaypassrewards.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettipurchasable.h"
#include "game/records/petdata.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/giftstatus.h"
#include "game/shell/houses.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/wallet/moneytext.h"
#include "game/wallet/playercontroller.h"

namespace game {

using namespace engine;

namespace {

constexpr float kGiftTime = 0.35f, kOverlayTime = 0.3f, kSunrayTime = 0.4f, kOverlayAlpha = 0.85f;
constexpr float kPetTime = 2, kPopTime = 0.65f, kPopDelay = 0.1f;
// kShrinkFrom is a share of the flight: the pictures begin to shrink 0.3 * 0.65 = 0.195 seconds
// after they take off.
constexpr float kFlyDelay = 2.5f, kFlyTime = 0.65f, kShrinkFrom = 0.3f;
constexpr float kButtonScale = 1.12f, kButtonTime = 0.1f, kButtonStays = 1.5f;
constexpr float kCoinsScale = 1.4f, kClothesScale = 1.9f, kDecorScale = 2.5f, kConfettiScale = 0.9f;

}  // namespace

// --- the present -----------------------------------------------------------------------------------------------------

void HolidayUnboxing::StartUnboxingSequence(HolidayPassCardBase& opened) {
    card = &opened;
    // Claim switches the object off when it is done, so an opening begins by switching it on.
    object().SetActive(true);
    Start(BringGift());
}

Routine HolidayUnboxing::BringGift() {
    giftButton->SetActive(false);
    cradleButton->SetActive(false);
    tween::Fade(*overlay, kOverlayAlpha, kOverlayTime);
    tween::Fade(*sunrays, 1, kSunrayTime);
    const auto& rewards = HolidayPassController::The().GetPassReward(*card);
    // The first reward alone decides between cradle and present. A pet the player already has
    // comes in an ordinary present, and Give turns it into coins.
    const bool isPet = !rewards.empty() && IsNewPet(rewards.front());
    if (isPet) cradle->GetSkeleton().SetSkin(ToString(rewards.front().pet));
    MoveGift();
    // The button waits until the present has arrived, so that no tap can start the opening while
    // it is still moving.
    co_await Seconds(kGiftTime);
    (isPet ? cradleButton : giftButton)->SetActive(true);
    // The present made the way too, but from here on the cradle is seen in its place.
    if (isPet) card->Gift().object().SetActive(false);
}

void HolidayUnboxing::MoveGift() {
    GameObject& gift = card->Gift().object();
    // Parent, index, position and scale are noted before SetParent changes them; ReturnGift needs
    // all four to put the present back on its card.
    giftParent = gift.Parent();
    giftIndex = gift.SiblingIndex();
    giftPosition = gift.LocalPosition();
    giftScale = gift.LocalScale();
    gift.SetParent(unboxingPosition.Get());
    card->Gift().SetAnimation("open", 0).SetLoop(true);
    tween::MoveAnchored(*RectOf(gift), Vec3(giftBoxPlace, 0), kGiftTime);
    tween::Scale(gift, giftBoxSkeletonScale, kGiftTime);
}

void HolidayUnboxing::ReturnGift() {
    GameObject& gift = card->Gift().object();
    // The parent comes first, as the index and the local values that follow were measured under
    // it.
    gift.SetParent(giftParent.Get(), false);
    gift.SetSiblingIndex(giftIndex);
    gift.SetLocalPosition(giftPosition);
    gift.SetLocalScale(giftScale);
    // Ends the item animation that OpenGift put on track 1, so the present does not keep it on its
    // card.
    card->Gift().StopAnimationOnTrack(1);
}

void HolidayUnboxing::PlayUnboxSequence() {
    Start(OpenGift());
}

void HolidayUnboxing::PlayPetUnboxSequence() {
    Start(OpenCradle());
}

Routine HolidayUnboxing::OpenGift() {
    giftButton->SetActive(false);
    tween::Fade(*sunrays, 0, kSunrayTime);
    AnimationsControllerUI& gift = card->Gift();
    gift.SetAnimation("00activeOpening", 0);
    PlaySound("SN-present-unwrap");
    // The rewards must not pop out before the present is open, so the wait is as long as the
    // opening animation itself.
    co_await Seconds(gift.GetAnimationDuration("00activeOpening"));
    collectParticles->Play();
    const std::size_t rewards = HolidayPassController::The().GetPassReward(*card).size();
    // The animation is chosen by the number of rewards: a day with two plays "01item2". It runs on
    // track 1, beside the opening on track 0.
    card->Gift().SetAnimation("01item" + std::to_string(rewards), 1);
    co_await Claim();
}

Routine HolidayUnboxing::OpenCradle() {
    const std::string skin = ToString(HolidayPassController::The().GetPassReward(*card).front().pet) + "Child";
    cradleButton->SetActive(false);
    // The reward names a breed but not its species, so a picture of each species is made and asked
    // for the skin. Those without it are destroyed at once; the one that has it stays.
    for (const auto& species : petPictures) {
        GameObject& picture = species->Instantiate(unboxingPosition.Get());
        auto& animations = engine::Existing(picture.GetInChildren<AnimationsControllerUI>(true));
        if (!animations.HasSkin(skin)) {
            picture.Destroy();
            continue;
        }
        animations.SetSkin(skin);
        animations.SetAnimation("adult00birthdayHappy1", 0).SetLoop(true);
        engine::Existing(RectOf(picture)).SetAnchoredPosition(giftBoxPlace);
        picture.SetLocalScale(Vec3(giftBoxSkeletonScale));
        PlaySound(AnimationSounds::VoiceOf(animations.GetSkeletonGraphic()) + "-happy");
        // Kept for MakePicture, which lets this picture fly instead of making a new one.
        pet = &picture;
    }
    PlaySound("SN-sanctuary-egg-open");
    transitionParticles->Play();
    tween::Fade(*sunrays, 0, kSunrayTime);
    // Leaves the pet two seconds of its happy animation before the claim sends it off.
    co_await Seconds(kPetTime);
    co_await Claim();
}

// --- what is given ---------------------------------------------------------------------------------------------------

bool HolidayUnboxing::IsNewPet(const PassReward& reward) const {
    // Asked by BringGift for the look and by Give for the reward, so that a cradle goes with a
    // real pet and not with coins.
    return reward.rewardType == RewardType::Pet && HolidayPassRewardsSO::IsPetRewardAvailable(reward.pet);
}

std::vector<HolidayUnboxing::Shown> HolidayUnboxing::GiveRewards() {
    HolidayPassController& calendar = HolidayPassController::The();
    // Counted before BookClaim takes this card out of the number, and once for the whole day, so
    // that its rewards are reckoned alike.
    const int waitingCards = calendar.GetWaitingCardsCount();  // with this one
    std::vector<Shown> given;
    for (const PassReward& reward : calendar.GetPassReward(*card)) given.push_back(Give(reward, waitingCards));
    // The card is booked after its rewards are given and before the save, so the save holds both.
    // If the app is closed during the show, nothing is lost and the card does not wait again.
    calendar.BookClaim(*card);
    DataHandler::SaveAllData();
    return given;
}

// Gives one reward and returns what the show needs to present it. A case that has nothing to give
// breaks out of the switch and ends at GiveCoins: clothes that are not found or cannot be
// purchased, no locked decor left, a pet the player has already. A case that succeeds must
// therefore return by itself.
HolidayUnboxing::Shown HolidayUnboxing::Give(const PassReward& reward, int waitingCards) {
    ShopController& shop = ShopController::The();
    switch (reward.rewardType) {
        case RewardType::Clothes: {
            ClothesPurchasable* clothes = shop.GetClothesPurchasable(*reward.clothesAttachment);
            if (!clothes || !PlayerController::The().CanPurchase(*clothes)) break;
            shop.SetRewardedClothesTo(*clothes);
            shop.UnlockRewardedClothes();
            // The map has no wardrobe of its own, so there the clothes point to the houses; in
            // other scenes they point to the dress-up button.
            const bool onMap = ScenesManagement::IsActiveScene(Scenes::MainMap);
            return {shop.GetRewardedClothesSprite(), kClothesScale, 0, onMap ? Houses() : Buttons{dressUpButton}};
        }
        case RewardType::Confetti: {
            ConfettiController& confetti = ConfettiController::The();
            confetti.GiveConfetti(reward.amount, reward.type);
            const ConfettiPurchasable* entry = confetti.GetPurchasableByType(reward.type);
            return {entry ? entry->Info().thumbnail : nullptr, kConfettiScale, reward.amount, {confettiButton}};
        }
        case RewardType::Decor: {
            DecorDataHandler& decor = DecorDataHandler::The();
            // The reward does not say which item it is; one is drawn from those still locked, and
            // null means there are none.
            const DecorDataContainerSO* item = decor.GetRandomLockedDecor();
            if (!item) break;
            decor.UnlockTheme(*item, Theme::Cash1);
            // In the item's own room the picture flies to the decor button, elsewhere to the
            // button of that room.
            const bool isHere = ScenesManagement::IsActiveScene(item->Room());
            return {item->GetItemThemeChangeData(Theme::Cash1).buttonImage,
                    kDecorScale,
                    0,
                    {isHere ? decorButton : roomButtons.at(static_cast<std::size_t>(item->Room()))}};
        }
        case RewardType::Pet: {
            if (!IsNewPet(reward)) break;
            SavedStats::SetStat(saved::OfPet(ToString(reward.pet), saved::kHatchConfirmed), 1);
            DataHandler::SavePetData(reward.pet, {});  // garden and map know it before it has been in its room
            if (PetPurchasable* entry = shop.GetPetPurchasable(reward.pet)) {  // a present: nothing is paid
                shop.UnlockPurchasable(*entry);
                entry->OnSuccessfulPurchase(true);
            }
            const bool isHere = ScenesManagement::IsActiveScene(reward.petRoom);
            // The reward names a scene, but roomButtons is ordered by RoomType, so the house is
            // looked up by its scene to get the room.
            const RoomType room = HouseWith(&House::scene, reward.petRoom).room;
            return {nullptr, 1, 0, {isHere ? petsButton : roomButtons.at(static_cast<std::size_t>(room))}};
        }
        case RewardType::Coins:
            break;
    }
    return GiveCoins(reward, waitingCards);
}

// Each has a wardrobe. The one in the middle is there already.
HolidayUnboxing::Buttons HolidayUnboxing::Houses() const {
    const auto button = [this](RoomType room) { return roomButtons.at(static_cast<std::size_t>(room)); };
    Buttons houses{button(RoomType::BunniesRoom), button(RoomType::CatsRoom), button(RoomType::DogsRoom)};
    // Fly aims at index 3 / 2 = 1. Without the cats' house the dogs' house moves to that place, so
    // that the picture does not head for a house that is not built.
    if (!PlayerController::IsRoomBuilt(RoomType::CatsRoom)) std::swap(houses[1], houses[2]);
    return houses;
}

// Who comes back to many cards gets less for each.
HolidayUnboxing::Shown HolidayUnboxing::GiveCoins(const PassReward& reward, int waitingCards) {
    int coins = reward.rewardType == RewardType::Pet ? COINS_INSTEAD_OF_PET : COINS_INSTEAD_OF_CLOTHES_OR_DECOR;
    // From ten waiting cards on, the sum is a fifth of the amount in whole coins, but at least 5:
    // 100 gives 20, 27 gives 5, and so does 24.
    if (waitingCards >= WAITING_GIFT_COUNT) coins = reward.amount < 25 ? 5 : reward.amount / 5;
    PlayerController::The().PerformMoneyAddition(coins);
    return {coinSprite, kCoinsScale, coins, {money}};
}

// --- the show --------------------------------------------------------------------------------------------------------

Routine HolidayUnboxing::Claim() {
    // Stands before the first wait, so that all is given and saved before anything of the show can
    // be cut short.
    const std::vector<Shown> given = GiveRewards();
    VantelEventsManager::SendCustomEvent(
        "Advent Calendar", "Year " + std::to_string(Time::Local().date.year), "Default",
        "day_" + std::to_string(HolidayPassController::The().GetCardIndex(*card) + 1) + "_card_collected");
    std::vector<Ref<GameObject>> pictures;
    // The size before the insertion is the place of the new picture: 0, 1, 2. So pictures[i]
    // belongs to given[i], which the flight relies on.
    for (const Shown& reward : given) pictures.emplace_back(&MakePicture(reward, pictures.size()));
    PlaySound("SN-ui-gift-received");
    co_await Seconds(kFlyDelay);
    for (std::size_t i = 0; i < given.size(); ++i) Fly(*pictures[i], given[i]);
    PlaySound("SN-findMissing-fruit-fly");
    co_await Seconds(kFlyTime * kShrinkFrom);
    // The shrinking starts during the flight and takes as long as the flight does, so a picture
    // lands while still in sight and is gone 0.195 seconds later. The next wait covers that rest.
    for (const auto& picture : pictures) tween::Scale(*picture, 0, kFlyTime);
    for (const Shown& reward : given) Arrive(reward);
    co_await Seconds(kFlyTime);
    for (const Shown& reward : given)
        PlaySound(reward.targets.front() == money ? "SN-coins-collected" : "SN-findMissing-click-item-correct");
    co_await Seconds(kButtonStays);
    // For a pet this is the picture that OpenCradle made.
    for (const auto& picture : pictures) picture->Destroy();
    for (const Shown& reward : given)
        for (const auto& target : reward.targets) target->SetActive(false);

    // The present goes back under its card before the card changes to Claimed. Collecting is
    // allowed again only when the overlay has faded, so that no second opening can overwrite the
    // members of this one.
    ReturnGift();
    HolidayPassController::The().ChangeCardState(*card, CardState::Claimed);
    tween::Fade(*overlay, 0, kOverlayTime);
    co_await Seconds(kOverlayTime);
    HolidayPassController::The().SetCanCollect(true);
    object().SetActive(false);
}

GameObject& HolidayUnboxing::MakePicture(const Shown& reward, std::size_t place) {
    // No sprite means that the pet flies itself. It is on the screen already, so it is handed back
    // as it is, without popping up.
    if (!reward.picture && pet) return *pet;
    // With three places, a fourth reward shares the last one. The list needs at least one entry,
    // for size() - 1 would wrap around on an empty one.
    GameObject& picture =
        rewardPicture->Instantiate(placeholderBones[std::min(place, placeholderBones.size() - 1)].Get());
    auto& visual = picture.Need<GiftVisualUI>();
    visual.Initialize(reward.picture, 1);
    if (reward.amount > 0) visual.ShowRewardAmount(static_cast<float>(reward.amount), 'x');
    picture.SetLocalScale(Vec3(0));
    tween::Scale(picture, reward.scale, kPopTime).Delay(kPopDelay).Ease(Ease::OutBack);
    return picture;
}

void HolidayUnboxing::Fly(GameObject& picture, const Shown& reward) {
    // One target gives index 0, three give index 1.
    const Ref<GameObject> target = reward.targets[reward.targets.size() / 2];
    const Ref<GameObject> flyer(&picture);
    // The start is read once, but the target's position at every step, so the picture still meets
    // a button that moves.
    tween::Value(flyer, 0, 1, kFlyTime, [flyer, target, start = flyer->Position()](float share) {
        flyer->SetPosition(Lerp(start, target->Position(), share));
    }).Ease(Ease::InOutQuad);
}

void HolidayUnboxing::Arrive(const Shown& reward) {
    // The buttons appear at once but pulse when the pictures have shrunk away, one after the
    // other: for three houses after 0.65, 0.85 and 1.05 seconds.
    float delay = kFlyTime;
    for (const auto& target : reward.targets) {
        ShowButton(*target, delay);
        delay += 2 * kButtonTime;
    }
    // The coins were added in GiveCoins; what counts up here is the copy of the purse.
    if (reward.targets.front() == money) money->GetInChildren<MoneyText>()->CountUpBy(reward.amount);
}

void HolidayUnboxing::ShowButton(GameObject& button, float delay) {
    button.SetActive(true);
    tween::Scale(button, kButtonScale, kButtonTime).Delay(delay).PingPong(2);
    // The place in roomButtons is the RoomType, which gives the room for its locks and for the
    // gift signal. The other buttons have neither and leave here.
    const auto found = std::ranges::find(roomButtons, &button, &Ref<GameObject>::Get);
    if (found == roomButtons.end()) return;
    const auto room = static_cast<RoomType>(found - roomButtons.begin());
    // Every child of a room button is taken for a lock, so nothing else may be put directly under
    // one.
    for (GameObject* lock : button.Children()) lock->SetActive(!PlayerController::IsRoomBuilt(room));
    GiftStatus::OnGiftWaits().Raise(room);
}

void HolidayUnboxing::Fields(FieldList& f) {
    f("overlay", overlay);
    f("sunrays", sunrays);
    f("unboxingPosition", unboxingPosition);
    f("giftButton", giftButton);
    f("cradleButton", cradleButton);
    f("cradle", cradle);
    f("collectParticles", collectParticles);
    f("transitionParticles", transitionParticles);
    f("placeholderBones", placeholderBones);
    f("rewardPicture", rewardPicture);
    f("petPictures", petPictures);
    f("coinSprite", coinSprite);
    f("money", money);
    f("dressUpButton", dressUpButton);
    f("decorButton", decorButton);
    f("confettiButton", confettiButton);
    f("petsButton", petsButton);
    f("roomButtons", roomButtons);
    f("giftBoxSkeletonScale", giftBoxSkeletonScale);
    f("giftBoxPlace", giftBoxPlace);
}

void HolidayUnboxing::Operations(OperationList& o) {
    // The names by which the taps on present and cradle reach their routines.
    o("PlayUnboxSequence", &HolidayUnboxing::PlayUnboxSequence);
    o("PlayPetUnboxSequence", &HolidayUnboxing::PlayPetUnboxSequence);
}

}  // namespace game
