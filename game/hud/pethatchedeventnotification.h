#pragma once
// The badge of the button to another room: an egg there has hatched, or waits to be hatched, and the player has not
// seen it yet.

#include <vector>

#include "game/hud/badge.h"
#include "game/records/buildings.h"
#include "game/records/identities.h"
#include "game/records/scenes.h"

namespace game {

class PetHatchedEventNotification : public Badge {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Listen() override {}  // time that passes elsewhere is looked at when a scene opens
    bool ShouldShow() const override;

private:
    bool IsUnseen(Breed breed) const;

    RoomType roomNeeded = RoomType::DogsRoom;
    Scenes scene = Scenes::DogRoom;
    std::vector<Breed> breeds;  // that live there
};

}  // namespace game
