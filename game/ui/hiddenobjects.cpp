/*
 * Switches off a set of objects and remembers which ones it switched, so that Restore brings back
 * just those.
 */
#include "game/ui/hiddenobjects.h"

#include <utility>

#include "engine/core/gameobject.h"
#include "game/ui/straytaps.h"

namespace game {

void HiddenObjects::Hide(const std::vector<engine::Ref<engine::GameObject>>& parts) {
    for (const auto& part : parts) {
        // A part that is already off is not recorded, so one that is listed twice is stored once.
        if (!part || !part->IsActive()) continue;
        part->SetActive(false);
        hidden.push_back(part);
    }
}

void HiddenObjects::Restore() {
    // The list is emptied before anything is switched on, so a second Restore has no parts left to
    // show.
    for (const auto& part : std::exchange(hidden, {}))
        if (part) part->SetActive(true);
    StrayTaps::Catch();
}

}  // namespace game
