#pragma once
// One round of a level: the things that come onto the table, and those in the bread box. Its first child holds the
// former, its second one the latter.

#include "engine/core/component.h"
#include "game/minigames/findmissingobjects/savedlevels.h"

namespace game::findmissingobjects {

class DroppedItem;
class IItem;
class InitialItem;

class Stage : public engine::Component {
public:
    static Stage& Create(engine::GameObject& level);  // without things

    // Puts the things of a level from the file into their places.
    void Fill(const SavedStage& saved, int spriteOffset);
    // Each stolen thing in the box learns the place on the table from which one like it was taken.
    void SyncPlaces() const;

    std::vector<InitialItem*> GetInitialItems() const;  // that are still there
    std::vector<DroppedItem*> GetDroppedItems() const;

private:
    template <class T>
    std::vector<T*> ItemsBelow(std::size_t child) const;
};

}  // namespace game::findmissingobjects
