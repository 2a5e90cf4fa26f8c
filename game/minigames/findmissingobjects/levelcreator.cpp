/*
 * Loads the saved levels and turns their numbers into pictures and places. Pictures share one
 * numbering, items first and fillers after them, and an offset rotates each group within itself. A
 * count without authored places yields an empty list.
 */
#include "game/minigames/findmissingobjects/levelcreator.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/prefab.h"
#include "engine/data/record.h"
#include "engine/render/sprite.h"

namespace game::findmissingobjects {

namespace {

constexpr const char* kLevelsFile = "find_missing_objects_level_data";

template <class List, class Count>
LevelCreator::Places PlacesFor(const List& placements, Count count) {
    // Searches from the back, so if a count is listed twice the later entry wins.
    const auto found = std::find_if(placements.rbegin(), placements.rend(),
                                    [count](const auto& placement) { return placement.posEnum == count; });
    return found == placements.rend() ? LevelCreator::Places() : found->positions;
}

}  // namespace

SavedLevels LevelCreator::LoadData() {
    const std::string file = std::string("text/") + kLevelsFile + ".txt";
    SavedLevels saved;
    std::string problem;
    // An unreadable file is parsed as empty text. Problems are only logged, and the caller gets
    // whatever `saved` holds by then.
    engine::FromJson(engine::ReadFile(engine::ShippedFolder() / file).value_or(""), saved, &problem);
    if (!problem.empty()) engine::LogError(file + ": " + problem);
    return saved;
}

// With 30 items, 10 fillers and offset 7, item 28 becomes (28 + 7) % 30 = 5. For filler 33 the
// offset is scaled down to 7 / 3, rounded to 2, which gives 30 + (3 + 2) % 10 = 35. Shifting a
// filler needs both groups to be filled.
int ShiftPicture(int index, int offset, int items, int fillers) {
    if (offset == 0) return index;
    if (index < items) return (index + offset) % items;
    const float ratio = static_cast<float>(items) / static_cast<float>(fillers);
    // The upper limit prevents a full turn: offset 29 of 30 items rounds to 10 of 10 fillers,
    // which would show every filler unchanged, so it becomes 9.
    const int shift = std::clamp(static_cast<int>(std::nearbyint(static_cast<float>(offset) / ratio)), 0, fillers - 1);
    return items + (index - items + shift) % fillers;
}

engine::Ref<engine::Sprite> LevelCreator::GetSpriteByIndex(int index, int offset) const {
    const int items = CountItemSprites(), fillers = static_cast<int>(fillerSprites.size());
    const int shown = ShiftPicture(index, offset, items, fillers);
    // Indices aren't checked before this; at() throws for one outside its list.
    return shown < items ? itemSprites.at(static_cast<std::size_t>(shown))
                         : fillerSprites.at(static_cast<std::size_t>(shown - items));
}

LevelCreator::Places LevelCreator::GetInitialPositions(InitialPosEnum count) const {
    return PlacesFor(initialItemPlacements, count);
}
LevelCreator::Places LevelCreator::GetDroppedPositions(DroppedPosEnum count) const {
    return PlacesFor(droppedItemPlacements, count);
}

template <class Count>
void LevelCreator::Placement<Count>::Fields(engine::FieldList& f) {
    f("posEnum", posEnum);
    f("positions", positions);
}

void LevelCreator::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("initialItemPrefab", initialItemPrefab);
    f("droppedItemPrefab", droppedItemPrefab);
    f("initialItemPlacements", initialItemPlacements);
    f("droppedItemPlacements", droppedItemPlacements);
    f("itemSprites", itemSprites);
    f("fillerSprites", fillerSprites);
    f("multS", multS);
    f("multV", multV);
}

}  // namespace game::findmissingobjects
