/*
 * Builds one stage as a small tree of objects, fills it from saved data and reads the items back
 * out of that tree. The two holders are told apart by their position among the children, so
 * creation has to add the table first and the box second, and filling has to come after both
 * exist. The item lists are gathered anew at each call and hold what is active at that moment,
 * which the matching of stolen items relies on.
 */
#include "game/minigames/findmissingobjects/stage.h"

#include <algorithm>

#include "engine/data/prefab.h"
#include "engine/render/sprite.h"
#include "game/minigames/findmissingobjects/droppeditem.h"
#include "game/minigames/findmissingobjects/initialitem.h"
#include "game/minigames/findmissingobjects/levelcreator.h"

namespace game::findmissingobjects {

namespace {

constexpr std::size_t kOnTable = 0, kInBox = 1;  // children
constexpr const char *kStageName = "-Stage- ", *kInitialItems = "[Items] : initial",
                     *kDroppedItems = "[Items] : dropped";

// Makes one object for each place, not for each item: too few items throw at items.at(i), surplus
// ones are ignored.
void CreateItems(const engine::Prefab& prefab, const LevelCreator::Places& places, const std::vector<Item>& items,
                 int spriteOffset, engine::GameObject& parent) {
    for (std::size_t i = 0; i < places.size(); ++i) {
        engine::GameObject& thing = prefab.Instantiate(&parent);
        thing.name += " " + std::to_string(i);
        thing.SetPosition(engine::Vec3(places[i], 0));
        auto& item = thing.Need<IItem>();
        item.SetSprite(LevelCreator::The().GetSpriteByIndex(items.at(i).spIndx, spriteOffset));
        item.SetTarget(items[i].target);
    }
}

}  // namespace

Stage& Stage::Create(engine::GameObject& level) {
    // Counted before the new stage is attached, so a level with two children gets "-Stage- (3)".
    const std::string number = std::to_string(level.Children().size() + 1);
    engine::GameObject& stage = engine::GameObject::Create(kStageName + ("(" + number + ")"), &level);
    engine::GameObject::Create(kInitialItems, &stage);
    engine::GameObject::Create(kDroppedItems, &stage);
    return stage.Add<Stage>();
}

void Stage::Fill(const SavedStage& saved, int spriteOffset) {
    const LevelCreator& creator = LevelCreator::The();
    const auto& parents = object().Children();
    CreateItems(*creator.initialItemPrefab, creator.GetInitialPositions(saved.enum1), saved.initial, spriteOffset,
                *parents[kOnTable]);
    CreateItems(*creator.droppedItemPrefab, creator.GetDroppedPositions(saved.enum2), saved.dropped, spriteOffset,
                *parents[kInBox]);
}

void Stage::SyncPlaces() const {
    // A working list that shrinks with each match, so that two stolen items with the same sprite
    // hand out two different places.
    std::vector<InitialItem*> stolen = GetInitialItems();
    std::erase_if(stolen, [](const InitialItem* item) { return !item->IsTarget(); });
    for (DroppedItem* item : GetDroppedItems()) {
        const auto same = std::ranges::find(stolen, item->GetSprite(), &IItem::GetSprite);
        // An item that is no target, or finds no partner left, keeps its syncedPos.
        if (!item->IsTarget() || same == stolen.end()) continue;
        item->syncedPos = engine::Vec2((*same)->object().Position());
        stolen.erase(same);
    }
}

template <class T>
std::vector<T*> Stage::ItemsBelow(std::size_t child) const {
    std::vector<T*> items;
    // Children that are switched off are left out.
    for (engine::GameObject* thing : object().Children().at(child)->Children())
        if (thing->IsActive()) items.push_back(&thing->Need<T>());
    return items;
}

std::vector<InitialItem*> Stage::GetInitialItems() const {
    return ItemsBelow<InitialItem>(kOnTable);
}
std::vector<DroppedItem*> Stage::GetDroppedItems() const {
    return ItemsBelow<DroppedItem>(kInBox);
}

}  // namespace game::findmissingobjects
