/*
 * Writes the saved number plus one on the label each time the component is enabled: 4 shows as 5.
 */
#include "game/hud/levelplate.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"
#include "game/records/savedstats.h"

namespace game {

void LevelPlate::Enabled() {
    text->SetNumber(SavedStats::GetStat(stat) + 1);
}

void LevelPlate::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("stat", stat);
    f("text", text);
}

}  // namespace game
