#include "game/sanctuary/sanctuarymanager.h"

#include "game/shell/savedstats.h"

namespace game {

bool SanctuaryManager::IsTutorialFinished() {
    return SavedStats::GetStat("sanctuary_tutorial_progress", 5) == 5;
}

}  // namespace game
