#pragma once
// What the cards of the reward calendars hold, day by day.

#include <vector>

#include "engine/core/enum.h"
#include "engine/data/dataasset.h"
#include "game/records/confetti.h"
#include "game/records/holidaytype.h"
#include "game/records/identities.h"
#include "game/records/scenes.h"

namespace game {

class SkeletonSlotAttachment;

ENGINE_ENUM(RewardType, Coins, Clothes, Confetti, Decor, Pet)

struct PassReward {
    RewardType rewardType = RewardType::Coins;
    engine::Ref<SkeletonSlotAttachment> clothesAttachment;
    ConfettiType type = ConfettiType::Love;
    int amount = 0;  // of coins or confetti
    Breed pet = Breed::retriever;
    Scenes petRoom = Scenes::DogRoom;
    void Fields(engine::FieldList& f);
};

struct RewardDay {
    std::vector<PassReward> defaultRewards;
    void Fields(engine::FieldList& f);
};

class HolidayPassRewardsSO : public engine::DataAsset {
public:
    // Of the card at that place, the first day being 0; nothing for other holidays and days.
    const std::vector<PassReward>& TryGetCardReward(HolidayType type, int day) const;
    static bool IsPetRewardAvailable(Breed pet);  // the player does not have it yet

    void Fields(engine::FieldList& f) override;

private:
    std::vector<RewardDay> adventRewards, easterRewards;
};

}  // namespace game
