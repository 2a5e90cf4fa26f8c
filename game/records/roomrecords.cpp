/*
 * Litter and eggs are edited by identity: a wanted entry is matched by its number, which its
 * copies share, and not by its contents. The Fields functions give each saved value its name and
 * leave that number out, so numbers mean something only within one run.
 */
#include "game/records/roomrecords.h"

#include <algorithm>

#include "engine/core/fields.h"

namespace game {

namespace {
template <class Entry>
auto FindEntry(std::vector<Entry>& entries, const Entry& wanted) {
    return std::ranges::find(entries, wanted.entry, &Entry::entry);
}
}  // namespace

int RecordEntry::NextEntry() {
    static int last = 0;
    // The first entry made gets 1, the next 2. A copy takes its number over without a call here.
    return ++last;
}

void TrashData::Fields(engine::FieldList& f) {
    f("spriteIndex", spriteIndex);
    f("position", position);
}

void TrashDataManager::RemoveTrashData(const TrashData& piece) {
    // A piece that is not in the list is passed over.
    if (auto found = FindEntry(trashData, piece); found != trashData.end()) trashData.erase(found);
}

void TrashDataManager::Fields(engine::FieldList& f) {
    f("trashData", trashData);
}

void ChocEgg::Fields(engine::FieldList& f) {
    f("color", color);
    f("position", position);
}

void ChocEggData::RemoveChocData(const ChocEgg& egg) {
    if (auto found = FindEntry(chocEggs, egg); found != chocEggs.end()) chocEggs.erase(found);
}

void ChocEggData::SetPosition(const ChocEgg& egg, engine::Vec3 position) {
    if (auto found = FindEntry(chocEggs, egg); found != chocEggs.end()) found->position = position;
}

void ChocEggData::Fields(engine::FieldList& f) {
    f("chocEggs", chocEggs);
}

void MapItem::Fields(engine::FieldList& f) {
    f("name", name);
    f("lastPos", lastPos);
}

void ShelfItem::Fields(engine::FieldList& f) {
    f("name", name);
    f("pos", pos);
    f("isInShelf", isInShelf);
    f("shelfIndex", shelfIndex);
}

}  // namespace game
