#include "game/shell/newitem.h"

#include "game/records/savedstats.h"

namespace game {

bool NewItem::IsNew() const {
    return CanBeNew() && SavedStats::GetStat(GetWasSeenStatKey()) != 1;
}

void NewItem::SetSeen() const {
    if (!IsNew()) return;  // what is not owned yet is new when it comes
    SavedStats::SetStat(GetWasSeenStatKey(), 1);
    OnChanged().Raise();
}

}  // namespace game
