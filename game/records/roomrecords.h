#pragma once
// What is saved of things that lie about in a scene: litter, chocolate eggs, and objects that the player moved.

#include <string>
#include <vector>

#include "engine/core/math.h"

namespace engine {
class FieldList;
}

namespace game {

// An entry of a record that its owner finds again: copies of an entry count as the same one.
struct RecordEntry {
    int entry = NextEntry();  // not saved
    static int NextEntry();
};

struct TrashData : RecordEntry {
    int spriteIndex = 0;
    engine::Vec3 position{0};
    void Fields(engine::FieldList& f);
};

// The litter of one room, under "<Scene>_trash_data".
class TrashDataManager {
public:
    static constexpr const char* kRecord = "TrashDataManager";
    void AddTrashData(const TrashData& piece) { trashData.push_back(piece); }
    void RemoveTrashData(const TrashData& piece);
    const std::vector<TrashData>& GetAllTrashData() const { return trashData; }
    void Fields(engine::FieldList& f);

private:
    std::vector<TrashData> trashData;
};

struct ChocEgg : RecordEntry {
    std::string color;
    engine::Vec3 position{0};
    void Fields(engine::FieldList& f);
};

// The chocolate eggs of one room, under "<Scene>_choc_egg_data".
class ChocEggData {
public:
    static constexpr const char* kRecord = "ChocEggData";
    void AddChocData(const ChocEgg& egg) { chocEggs.push_back(egg); }
    void RemoveChocData(const ChocEgg& egg);
    void SetPosition(const ChocEgg& egg, engine::Vec3 position);
    const std::vector<ChocEgg>& GetAllChocData() const { return chocEggs; }
    void Fields(engine::FieldList& f);

private:
    std::vector<ChocEgg> chocEggs;
};

// Where an object was put last, under "<Scene>_<name>_data".
struct MapItem {
    static constexpr const char* kRecord = "MapItem";
    std::string name;
    engine::Vec3 lastPos{0};
    void Fields(engine::FieldList& f);
};

// Where a toy of a room with a shelf was put last, under "<Scene>_<name>".
struct ShelfItem {
    static constexpr const char* kRecord = "ShelfItem";
    std::string name;
    engine::Vec3 pos{0};
    bool isInShelf = false;
    int shelfIndex = 0;
    void Fields(engine::FieldList& f);
};

}  // namespace game
