#pragma once
// The levels as they are written in content/text/find_missing_objects_level_data.txt. A level has one or more stages;
// in each, things ride onto the table, some of them are stolen, and are looked for among others in the bread box.

#include <vector>

#include "engine/core/enum.h"

namespace engine {
class FieldList;
}

namespace game::findmissingobjects {

ENGINE_ENUM(InitialPosEnum, Count1 = 1, Count2, Count3, Count4, Count5)  // things on the table
ENGINE_ENUM(DroppedPosEnum, Count5 = 5, Count6, Count7, Count8)          // things in the bread box

struct Item {
    int spIndx = 0;       // its picture, see LevelCreator
    bool target = false;  // is stolen; in the box: is one of the stolen things
    void Fields(engine::FieldList& f);
};

struct SavedStage {
    InitialPosEnum enum1 = InitialPosEnum::Count1;
    DroppedPosEnum enum2 = DroppedPosEnum::Count5;
    std::vector<Item> initial, dropped;
    void Fields(engine::FieldList& f);
};

struct SavedLevel {
    std::vector<SavedStage> stages;
    void Fields(engine::FieldList& f);
};

struct SavedLevels {
    std::vector<SavedLevel> levels;
    void Fields(engine::FieldList& f);
};

}  // namespace game::findmissingobjects
