#pragma once
// The wallet. Every scene that shows or changes coins has one, created before the scene's pets and activities: it
// empties the lists into which they enter themselves.

#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/tween/tween.h"
#include "game/records/player.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Label;
}

namespace game {

class Purchasable;

class PlayerController : public MonoSingleton<PlayerController> {
public:
    static Player* GetPlayer();                          // null until a scene has loaded it
    static inline engine::AppEvent<int> OnMoneyChanged;  // the coins now: badges of what can be afforded
    static inline engine::AppEvent<> OnCanBuyMayChange;  // the shop looks anew at what can be bought

    // --- coins -------------------------------------------------------------------------------------------------------
    void IncreaseMoney(int coins, bool updateUI) { IncreaseMoney(coins, 1, updateUI); }
    void IncreaseMoney(int coins, float increaseTime, bool updateUI);  // the text follows after 0.5 s
    void PerformMoneyAddition(int coins);                              // the text follows at once
    void UpdateMoneyAfterPurchase(int price);
    void AddCoinsForAd();
    void DisplayNotEnoughMoney();

    // --- buying ------------------------------------------------------------------------------------------------------
    bool PerformPurchase(int price);  // pays, and records no name
    bool PerformPurchase(Purchasable& item, bool skipIsItemPurchasedCheck);
    bool CanPerformPurchase(const Purchasable& item, bool skipIsItemPurchasedCheck) const;
    bool CanPurchase(const Purchasable& item) const;
    static bool ItemPurchased(const Purchasable& item);
    static bool ItemPurchased(const std::string& itemName);
    void UnlockPurchasable(const Purchasable& item);  // without payment

    // --- time since the last save, in whole seconds, never negative --------------------------------------------------
    static int SecondsSinceLastSave();        // of this room, when it was entered; 0 without a wallet
    static int GetPassedTimeSinceLastSave();  // now
    static int GetPassedTimeSinceLastSaveByScene(Scenes scene);
    static int GetPassedTimeSinceLastMapSave();
    static void SetMapSaveDate();

    static bool IsMapObjectBuilt(MapObjectEnum object);
    static bool IsRoomBuilt(RoomType room);
    static bool IsNewPlayer();

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static void Save();
    void AddCoins();
    void MoneyChanged();
    void ShowMoney(float seconds);

    engine::Ref<engine::Label> playerMoneyTextField;
    engine::Ref<engine::GameObject> moneyTextAnimator;  // jumps when coins are missing
    engine::Ref<engine::GameObject> getCoinsPanel;
    engine::Tween counting;
    int secondsSinceLastSave = 0;
};

}  // namespace game
