/*
 * Shows the badge while something in the list can be bought for coins, provided the tutorial has
 * got far enough and the needed room is built. Each change of the money makes it look again.
 * Closing puts the names of what is available now into a set that all badges of this class share,
 * and those that are not persistent leave these names out from then on.
 */
#include "game/hud/notification.h"

#include <algorithm>
#include <set>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/tutorialprogress.h"
#include "game/wallet/playercontroller.h"
#include "game/wallet/purchasable.h"

namespace game {

namespace {
constexpr int kMinTutorialProgress = 5;
engine::AppStatic<std::set<std::string>> closedNotifications;  // names of things
}  // namespace

void Notification::Listen() {
    PlayerController::OnMoneyChanged().Add(this, [this](int) { Refresh(); });
}

bool Notification::ShouldShow() const {
    return (TutorialProgress::IsFinished() || SavedStats::GetStat(saved::kTutorialProgress) >= kMinTutorialProgress) &&
           PlayerController::IsRoomBuilt(roomNeeded) &&
           std::ranges::any_of(list->GetAllInChildren<Purchasable>(true),
                               [this](const Purchasable* item) { return IsAvailable(*item); });
}

bool Notification::IsAvailable(const Purchasable& item) const {
    // A price equal to the coins suffices: with 100 coins a thing for 100 counts and one for 101
    // does not.
    return item.GetPriceType() == Purchasable::PriceType::Coins && !item.IsLocked() &&
           item.GetPrice() <= engine::Existing(PlayerController::GetPlayer()).GetMoney() &&
           !PlayerController::ItemPurchased(item) && (isPersistent || !closedNotifications->contains(item.GetName()));
}

void Notification::CloseNonPersistentNotification() {
    if (isPersistent) return;
    // Only what is available now is closed, so a thing that is still too dear can raise the badge
    // later, when the coins suffice.
    for (const Purchasable* item : list->GetAllInChildren<Purchasable>(true))
        if (IsAvailable(*item)) closedNotifications->insert(item->GetName());
    Refresh();
}

void Notification::Fields(engine::FieldList& f) {
    Badge::Fields(f);
    f("list", list);
    f("roomNeeded", roomNeeded);
    f("isPersistent", isPersistent);
}

void Notification::Operations(engine::OperationList& o) {
    o("CloseNonPersistentNotification", &Notification::CloseNonPersistentNotification);
}

}  // namespace game
