#pragma once
// The catalogue of what has a price outside the shop, and the amounts that depend on the balance version.

#include <vector>

#include "game/shell/purchasableinfo.h"

namespace game {

class GameSettings : public engine::DataAsset {
public:
    std::vector<engine::Ref<PetPurchasableInfoSO>> pets;
    std::vector<engine::Ref<MapObjectPurchasableInfoSO>> rooms;
    std::vector<engine::Ref<MapObjectPurchasableInfoSO>> activityObjects;  // houses and rides: price and build time

    // Factors for the coins of a won level.
    float GetRunnerRewardModifier() const;
    float GetMatch2RewardModifier() const;
    float GetBubbleShooterRewardModifier() const;
    float GetTrashPandaRewardModifier() const;
    float GetFindBunniesRewardModifier() const;
    float GetJumperRewardModifier() const;
    int GetCoinsForAdAmount() const;

    void Fields(engine::FieldList& f) override;
};

}  // namespace game
