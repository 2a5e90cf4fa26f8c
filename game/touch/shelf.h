#pragma once
// The room's shelf. A toy that is carried over it jumps to the free place nearest to the finger and shrinks to fit;
// carried away it falls back to the floor. What stands on it stays there, also for the next launch.

#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "game/records/roomrecords.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Collider;
}

namespace game {

class ObjectDragController;

struct ToyOfShelf : ShelfItem {
    engine::Ref<ObjectDragController> toy;
};

class Shelf : public MonoSingleton<Shelf> {
public:
    void SetShelfItem(const ToyOfShelf& item);       // in place of the one of that name
    ShelfItem* GetShelfItem(std::string_view name);  // null if there is none; valid until the next SetShelfItem
    void PlaceToShelf(ObjectDragController& object, int index, bool playSound);
    void RemoveFromShelf(ObjectDragController& object);
    // The nearest free place; none on a full shelf.
    std::optional<int> FindShelfIndex(engine::Vec3 point, const ObjectDragController& object) const;

    void OnObjectSelection(ObjectDragController& object);  // it is carried from now on
    void OnObjectDeselect();
    void SetState(bool enabled) { isEnabled = enabled; }
    bool ShelfEnabled() const { return isEnabled; }  // else what stands on it stays there

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    bool IsPositionTaken(int index, const ObjectDragController& object) const;
    void SetObjectPosition(ObjectDragController& object, int index);
    void UpdatePositionsInShelf();

    std::vector<engine::Ref<engine::GameObject>> placePoints;
    float zOffset = -0.25f;  // of things before the board
    engine::Ref<engine::Collider> area;
    std::vector<ToyOfShelf> shelfItems;
    engine::Ref<ObjectDragController> activeObject;
    bool isEnabled = true;
    std::uint32_t placesSeen = 0;  // their version; a theme moves them
};

}  // namespace game
