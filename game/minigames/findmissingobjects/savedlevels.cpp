/*
 * Ties the members of each saved record to the names used in the level data, from the list of
 * levels down to single things; a member not listed here is not carried over.
 */
#include "game/minigames/findmissingobjects/savedlevels.h"

#include "engine/core/fields.h"

namespace game::findmissingobjects {

void Item::Fields(engine::FieldList& f) {
    f("spIndx", spIndx);
    f("target", target);
}

void SavedStage::Fields(engine::FieldList& f) {
    f("enum1", enum1);
    f("enum2", enum2);
    f("initial", initial);
    f("dropped", dropped);
}

void SavedLevel::Fields(engine::FieldList& f) {
    f("stages", stages);
}

void SavedLevels::Fields(engine::FieldList& f) {
    f("levels", levels);
}

}  // namespace game::findmissingobjects
