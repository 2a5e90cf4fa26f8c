/*
 * Switches off the collider in col when the dog enters the trigger; nothing here restores it.
 */
#include "game/minigames/runner/platform.h"

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"

namespace game::runner {

void Platform::TriggerEnter2D(engine::Collider2D& other) {
    if (other.object().tag == "Dog") col->SetEnabled(false);
}

void Platform::Fields(engine::FieldList& f) {
    f("col", col);
}

}  // namespace game::runner
