/*
 * Picks price and unlock time by the game's balance version, and lists the authored fields of each
 * kind of purchase. Both getters share one lookup, so the same fallbacks hold for them.
 */
#include "game/shell/purchasableinfo.h"

#include "engine/render/sprite.h"
#include "game/shell/gamemanager.h"

namespace game {

namespace {
int ByBalanceVersion(const std::vector<int>& values) {
    if (values.empty()) return 0;
    const auto version = static_cast<std::size_t>(GameManager::GetBalanceVersion());
    // As an unsigned size a negative version is huge, so it also takes the first entry: with
    // prices 100 and 80, version 1 gives 80, versions 2 and -1 give 100.
    return values[version < values.size() ? version : 0];
}
}  // namespace

int PurchasableInfoSO::GetPrice() const {
    return ByBalanceVersion(prices);
}
float PurchasableInfoSO::GetUnlockTime() const {
    return static_cast<float>(ByBalanceVersion(unlockTimes));
}

void PurchasableInfoSO::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("prices", prices);
    f("unlockTimes", unlockTimes);
}

void PetPurchasableInfoSO::Fields(engine::FieldList& f) {
    PurchasableInfoSO::Fields(f);
    f("breed", breed);
    f("room", room);
}

void MapObjectPurchasableInfoSO::Fields(engine::FieldList& f) {
    PurchasableInfoSO::Fields(f);
    f("mapObject", mapObject);
    f("petsNeededToUnlock", petsNeededToUnlock);
}

void ConfettiPurchasableInfoSO::Fields(engine::FieldList& f) {
    PurchasableInfoSO::Fields(f);
    f("isLockedByAd", isLockedByAd);
    f("confettiType", confettiType);
    f("thumbnail", thumbnail);
}

}  // namespace game
