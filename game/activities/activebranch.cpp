/*
 * Answers whether an exclusive room mode is running by asking the controller of each one. A
 * controller without an instance counts as inactive, so the questions may be asked in any scene.
 */
#include "game/activities/activebranch.h"

#include "game/decor/decorcontroller.h"
#include "game/dressup/dressupcontroller.h"
#include "game/market/marketcontroller.h"
#include "game/party/birthdaysequencecontroller.h"

namespace game {

bool ActiveBranch::IsDressupBranchActive() {
    auto* dressup = DressupController::Instance();
    return dressup && dressup->IsDressUpActive();
}

bool ActiveBranch::IsDecorBranchActive() {
    auto* decor = DecorController::Instance();
    return decor && decor->IsActive();
}

bool ActiveBranch::IsBirthdaySequenceActive() {
    auto* birthday = BirthdaySequenceController::Instance();
    return birthday && birthday->IsBirthdayActive();
}

// The market has no question of its own and is checked only here.
bool ActiveBranch::IsAnyBranchActive() {
    auto* market = MarketController::Instance();
    return IsDressupBranchActive() || IsDecorBranchActive() || IsBirthdaySequenceActive() ||
           (market && market->IsMarketActive());
}

}  // namespace game
