#pragma once
// The raccoon's market in a room. While it is open the room and its camera belong to it.

#include <vector>

#include "engine/core/event.h"
#include "game/shell/monosingleton.h"

namespace game {

class DecorDataContainerSO;
class DecorItemPurchasable;
class GiftItem;

class MarketController : public MonoSingleton<MarketController> {
public:
    static engine::Event<>& OnEnterAction();  // things that hide while it is open listen
    static engine::Event<>& OnExitAction();

    void PrepareMarket();  // opens it
    void CloseMarket();
    bool IsMarketActive() const { return isMarketActive; }

    void OnSuccessfulPurchase(const DecorDataContainerSO& itemData);  // the raccoon hands it over
    void SetLastPurchasedItem(const engine::Ref<GiftItem>& item) { lastPurchasedItem = item; }
    const engine::Ref<GiftItem>& GetLastPurchasedItem() const { return lastPurchasedItem; }  // of this visit

    // For the tutorial.
    DecorItemPurchasable* GetCheapestAvailableItem() const;
    void DisableAllItems();
    void EnableAllItems();

    // For the toys that use the raccoon's window.
    void HideRaccoonIdleAnimation();
    void UnhideRaccoon();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    std::vector<engine::Ref<DecorItemPurchasable>> allPurchasableItems;
    engine::Ref<GiftItem> lastPurchasedItem;
    bool isMarketActive = false;
};

}  // namespace game
