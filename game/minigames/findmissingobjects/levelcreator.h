#pragma once
// What the file of levels refers to: pictures by their number, and the places on the table and in the bread box.

#include "engine/core/math.h"
#include "game/minigames/findmissingobjects/savedlevels.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
class Sprite;
}  // namespace engine

namespace game::findmissingobjects {

class LevelCreator : public MonoSingleton<LevelCreator> {
public:
    using Places = std::vector<engine::Vec2>;

    static SavedLevels LoadData();

    // First the things to eat, then the tools. An offset shows others in their place, each out of its own group, so
    // that a level played again looks new; 0 shows them as they are written.
    engine::Ref<engine::Sprite> GetSpriteByIndex(int index, int offset = 0) const;
    int CountItemSprites() const { return static_cast<int>(itemSprites.size()); }

    Places GetInitialPositions(InitialPosEnum count) const;
    Places GetDroppedPositions(DroppedPosEnum count) const;

    engine::Ref<engine::Prefab> initialItemPrefab, droppedItemPrefab;
    float multS = 1.5f, multV = 1.5f;  // juice is as much more colourful and brighter than its fruits

    void Fields(engine::FieldList& f) override;

private:
    template <class Count>
    struct Placement {
        Count posEnum{};
        Places positions;
        void Fields(engine::FieldList& f);
    };

    std::vector<Placement<InitialPosEnum>> initialItemPlacements;
    std::vector<Placement<DroppedPosEnum>> droppedItemPlacements;
    std::vector<engine::Ref<engine::Sprite>> itemSprites, fillerSprites;
};

// Which picture stands in for another: places in the list of all, the items first.
int ShiftPicture(int index, int offset, int items, int fillers);

}  // namespace game::findmissingobjects
