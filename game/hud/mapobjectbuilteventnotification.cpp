/*
 * Decides the badge from saved data: before the first visit to the map by the tutorial alone,
 * afterwards by going through the map objects until one is ready.
 */
#include "game/hud/mapobjectbuilteventnotification.h"

#include "game/records/player.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/tutorialprogress.h"
#include "game/wallet/playercontroller.h"

namespace game {

bool MapObjectBuiltEventNotification::ShouldShow() const {
    if (SavedStats::GetStat(saved::kMapEntered) == 0) return TutorialProgress::KnowsTheGame();
    const Player& player = engine::Existing(PlayerController::GetPlayer());
    const auto away = static_cast<float>(PlayerController::GetPassedTimeSinceLastMapSave());
    for (int i = 0; i < engine::Count<MapObjectEnum>(); ++i) {
        const auto object = static_cast<MapObjectEnum>(i);
        // An object that needs 300 is not ready after 299, but is after exactly 300.
        if (player.WasMapObjectUnlocked(object) && !player.IsMapObjectBuilt(object) &&
            player.GetBuildTime(object) <= away)
            return true;
    }
    return false;
}

}  // namespace game
