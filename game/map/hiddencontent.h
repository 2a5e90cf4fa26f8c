#pragma once
// Things that show only once the player has built one or several houses: a path, a sign, the bunting between two roofs.

#include <vector>

#include "engine/core/component.h"
#include "game/records/buildings.h"

namespace game {

class HiddenContentBase : public engine::Component {
public:
    void UnlockIfAvailable();  // shows or hides the object
    virtual bool IsAvailable() const = 0;

    void Enabled() override { UnlockIfAvailable(); }
};

class HiddenContentByRoom : public HiddenContentBase {
public:
    bool IsAvailable() const override;
    void Fields(engine::FieldList& f) override;

private:
    MapObjectEnum roomNeeded = MapObjectEnum::DogsRoom;
};

class HiddenContentByMultipleRooms : public HiddenContentBase {
public:
    bool IsAvailable() const override;  // all of them
    void Fields(engine::FieldList& f) override;

private:
    std::vector<MapObjectEnum> roomsNeeded;
};

}  // namespace game
