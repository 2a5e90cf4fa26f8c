/*
 * Changes the player's coins and purchases and tells the rest of the game. A change of coins goes
 * to the one Player record first, then raises OnMoneyChanged and asks DataHandler for a save,
 * which comes back through Save; the purse label only follows the record. Created loads that
 * record, and whatever uses Record needs it loaded, while the queries built on GetPlayer also work
 * without a player.
 */
#include "game/wallet/playercontroller.h"

#include <algorithm>
#include <optional>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/ui/label.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/houses.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/countto.h"
#include "game/ui/newcontentpanel.h"
#include "game/ui/rewardedoffer.h"
#include "game/wallet/coincontroller.h"
#include "game/wallet/purchasable.h"

namespace game {

namespace {

constexpr const char* kMapSaveDate = "map_last_save_date";

// Throws std::bad_optional_access when no player is loaded; GetPlayer gives null instead.
Player& Record() {
    return Player::Current().value();
}

// Every hundred coins that were ever gained are reported once.
void Gain(int coins) {
    constexpr int kMilestone = 100, kLastReported = 9999;
    Record().IncreaseMoneyBy(coins);
    const int gained = SavedStats::Increase("gold_gained", coins);
    if (gained > kLastReported) return;
    // One gain can pass several hundreds, so all up to the total are tried: going from 180 to 310
    // tries 100, 200 and 300, and MarkFirst holds back the 100 sent earlier.
    for (int amount = kMilestone; amount <= gained; amount += kMilestone) {
        const std::string stat = std::to_string(amount) + "_gold_gained";
        if (SavedStats::MarkFirst(stat))
            VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Gold Gained", stat);
    }
}

void PlayFeedback(const char* sound, HapticDuration strength) {
    PlaySound(sound);
    Vibrate(strength);
}

}  // namespace

Player* PlayerController::GetPlayer() {
    std::optional<Player>& player = Player::Current();
    return player ? &*player : nullptr;
}
// Also in scenes without a wallet. Coins on their way belong to the player already.
void PlayerController::Save() {
    Record().SetSaveDate(ScenesManagement::GetCurrentScene());
    if (ScenesManagement::IsActiveScene(Scenes::MainMap)) SetMapSaveDate();
    Player saved = Record();
    // Only the copy gets the coins on their way, as the record receives them when they arrive. A
    // negative decrease adds: with 50 in the record and 4 due, 54 is written.
    if (const CoinController* coins = CoinController::Instance()) saved.DecreaseMoneyBy(-coins->GetAmountDue());
    DataHandler::SavePlayerData(saved);
}

void PlayerController::Created() {
    MonoSingleton::Created();
    if (!IsInstance()) return;
    // Tested before the record is loaded below: once a player is there, later scenes do not add
    // the static Save again.
    if (!Player::Current()) DataHandler::OnSave(SaveStep::Player).Add(&PlayerController::Save);
    Player::Current() = DataHandler::LoadPlayerData();
    Record().TryTransferringData();
    if (NewContentPanel* news = engine::World::FindFirst<NewContentPanel>(true)) {
        const bool knowsTheGame = SavedStats::GetStat(saved::kTutorialFinished) != 0;
        Record().SetNewPlayer(!knowsTheGame);
        if (knowsTheGame)
            news->Show();
        else
            news->Disable();
    }
    // Taken now, because Save puts a new date on the current scene, and a later question would
    // only get the time since that.
    secondsSinceLastSave = GetPassedTimeSinceLastSave();
    if (playerMoneyTextField) playerMoneyTextField->SetNumber(Record().GetMoney());
}

void PlayerController::Started() {
    // Raised here and not in Created, where listeners such as MoneyText add themselves.
    OnMoneyChanged().Raise(Record().GetMoney());
}

// --- coins -----------------------------------------------------------------------------------------------------------

void PlayerController::IncreaseMoney(int coins, float increaseTime, bool updateUI) {
    Gain(coins);
    OnMoneyChanged().Raise(Record().GetMoney());
    DataHandler::SaveSoon();
    // The record is right at once, only the label waits half a second. ShowMoney reads the record
    // when it runs, so gains made in between are shown with it.
    if (updateUI) engine::tween::Call(this, 0.5f, [this, increaseTime] { ShowMoney(increaseTime); });
}

void PlayerController::PerformMoneyAddition(int coins) {
    Gain(coins);
    MoneyChanged();
}

void PlayerController::UpdateMoneyAfterPurchase(int price) {
    Record().DecreaseMoneyBy(price);
    MoneyChanged();
    PlayFeedback("SN-ui-purchase", HapticDuration::Medium);
}

void PlayerController::MoneyChanged() {
    OnMoneyChanged().Raise(Record().GetMoney());
    ShowMoney(1);
    OnCanBuyMayChange().Raise();
    DataHandler::SaveSoon();
}

void PlayerController::ShowMoney(float seconds) {
    if (!playerMoneyTextField) return;
    // Two counts at once would write different numbers into the same label, so the earlier one
    // stops.
    counting.Cancel();
    counting = CountTo(this, *playerMoneyTextField, Record().GetMoney(), seconds);
}

void PlayerController::DisplayNotEnoughMoney() {
    PlayFeedback("SN-ui-not-enough-money", HapticDuration::Heavy);
    if (moneyTextAnimator) {
        // A call during the last pulse would otherwise start from an enlarged scale; cancelled and
        // set back to 1, each pulse has the same size.
        engine::tween::Cancel(moneyTextAnimator);
        moneyTextAnimator->SetLocalScale(engine::Vec3(1));
        engine::tween::Scale(*moneyTextAnimator, 1.2f, 0.12f).Ease(engine::Ease::InOutSine).PingPong(4).Unscaled();
    }
    if (getCoinsPanel) getCoinsPanel->SetActive(true);
}

void PlayerController::AddCoinsForAd() {
    OfferFilm(services::AdLocation::KEYWORD_REWARD_COINS, *this, [this](bool completed, float) {
        if (completed) AddCoins();
    });
}

void PlayerController::AddCoins() {
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded", "add_coins", VantelEventsManager::kNoValue);
    PerformMoneyAddition(GameManager::The().GetCurrentGameSettings().GetCoinsForAdAmount());
    PlaySound("SN-coins-collected");
}

// --- buying ----------------------------------------------------------------------------------------------------------

bool PlayerController::PerformPurchase(int price) {
    // The exact price is enough: 100 coins pay a price of 100 and leave 0.
    const bool paid = Record().GetMoney() >= price;
    if (paid)
        UpdateMoneyAfterPurchase(price);
    else
        DisplayNotEnoughMoney();
    return paid;
}

bool PlayerController::PerformPurchase(Purchasable& item, bool skipIsItemPurchasedCheck) {
    // An owned item also gives false, but without the sound and the panel that too little money
    // brings.
    if (!skipIsItemPurchasedCheck && ItemPurchased(item)) return false;
    if (Record().GetMoney() < item.GetPrice()) {
        DisplayNotEnoughMoney();
        return false;
    }
    // Entered before the money changes, so listeners of OnCanBuyMayChange already find the item
    // owned.
    Record().AddPurchasedItem(item.GetName());
    UpdateMoneyAfterPurchase(item.GetPrice());
    return true;
}

bool PlayerController::CanPerformPurchase(const Purchasable& item, bool skipIsItemPurchasedCheck) const {
    return (skipIsItemPurchasedCheck || !ItemPurchased(item)) && Record().GetMoney() >= item.GetPrice();
}

bool PlayerController::CanPurchase(const Purchasable& item) const {
    if (ItemPurchased(item)) return false;
    // Items with another price type pass here without a look at the coins, unlike in
    // CanPerformPurchase.
    return item.GetPriceType() != Purchasable::PriceType::Coins || Record().GetMoney() >= item.GetPrice();
}

bool PlayerController::ItemPurchased(const Purchasable& item) {
    return ItemPurchased(item.GetName());
}

// Older versions saved names with a capital.
bool PlayerController::ItemPurchased(const std::string& itemName) {
    const Player* player = GetPlayer();
    if (!player) return false;
    const std::string capital = ToUpperFirst(itemName);
    return std::ranges::any_of(player->GetPurchasedItems(),
                               [&](const std::string& owned) { return owned == itemName || owned == capital; });
}

void PlayerController::UnlockPurchasable(const Purchasable& item) {
    // Gives the item for nothing: no coins are taken, and neither OnMoneyChanged nor
    // OnCanBuyMayChange is raised.
    Record().AddPurchasedItem(item.GetName());
    DataHandler::SaveSoon();
}

// --- time and places -------------------------------------------------------------------------------------------------

int PlayerController::SecondsSinceLastSave() {
    // The pause as it was measured in Created, which does not grow during play; 0 while there is
    // no controller.
    return Instance() ? Instance()->secondsSinceLastSave : 0;
}
int PlayerController::GetPassedTimeSinceLastSave() {
    return GetPassedTimeSinceLastSaveByScene(ScenesManagement::GetCurrentScene());
}

int PlayerController::GetPassedTimeSinceLastSaveByScene(Scenes scene) {
    return SecondsSinceSaved(Record().GetSaveDateByScene(scene));
}

int PlayerController::GetPassedTimeSinceLastMapSave() {
    return SecondsSinceSaved(SavedStats::GetStringStat(kMapSaveDate, ""));
}

void PlayerController::SetMapSaveDate() {
    // The map's date is kept in SavedStats, apart from the dates by scene in the player record.
    SavedStats::SetStringStat(kMapSaveDate, ToSavedText(engine::Time::Local()));
}

bool PlayerController::IsMapObjectBuilt(MapObjectEnum object) {
    const Player* player = GetPlayer();
    return player && player->IsMapObjectBuilt(object);
}

bool PlayerController::IsRoomBuilt(RoomType room) {
    // These two count as built even with no player loaded; other rooms are looked up by the
    // building of the house that holds them.
    const bool fromTheStart = room == RoomType::MainMap || room == RoomType::DogsRoom;
    return fromTheStart || IsMapObjectBuilt(HouseWith(&House::room, room).building);
}

bool PlayerController::IsNewPlayer() {
    return Record().IsNewPlayer();
}

void PlayerController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("playerMoneyTextField", playerMoneyTextField);
    f("moneyTextAnimator", moneyTextAnimator);
    f("getCoinsPanel", getCoinsPanel);
}

void PlayerController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("AddCoinsForAd", &PlayerController::AddCoinsForAd);
}

}  // namespace game
