/*
 * Looks up what the card of a given holiday and day holds, and names the fields of the reward
 * tables for the engine.
 */
#include "game/calendar/holidaypassrewards.h"

#include "game/animation/skeletonslotattachment.h"
#include "game/economy/shopcontroller.h"

namespace game {

const std::vector<PassReward>& HolidayPassRewardsSO::TryGetCardReward(HolidayType type, int day) const {
    // The result is a reference, so the empty list has to outlive the call.
    static const std::vector<PassReward> none;
    const std::vector<RewardDay>& days = type == HolidayType::EasterEvent ? easterRewards : adventRewards;
    const bool hasCalendar = type == HolidayType::EasterEvent || type == HolidayType::AdventEvent;
    // Any type but Easter picks adventRewards above, so it is hasCalendar that turns other
    // holidays away. With 24 days in the list, day 23 is the last to pass.
    if (!hasCalendar || day < 0 || day >= static_cast<int>(days.size())) return none;
    return days[static_cast<std::size_t>(day)].defaultRewards;
}

bool HolidayPassRewardsSO::IsPetRewardAvailable(Breed pet) {
    return !ShopController::The().IsPetBought(pet);
}

void PassReward::Fields(engine::FieldList& f) {
    f("rewardType", rewardType);
    f("clothesAttachment", clothesAttachment);
    f("type", type);
    f("amount", amount);
    f("pet", pet);
    f("petRoom", petRoom);
}

void RewardDay::Fields(engine::FieldList& f) {
    f("defaultRewards", defaultRewards);
}

void HolidayPassRewardsSO::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("adventRewards", adventRewards);
    f("easterRewards", easterRewards);
}

}  // namespace game
