#pragma once
// The mode in which the player redecorates a room. The pets wait out of sight meanwhile.

#include "game/shell/monosingleton.h"

namespace game {

class RoomPetBehaviour;

class DecorController : public MonoSingleton<DecorController> {
public:
    bool IsActive() const { return isActive; }
    void MovePetFromScene(RoomPetBehaviour& pet);

    void Fields(engine::FieldList& f) override;

private:
    bool isActive = false;
    engine::Ref<engine::GameObject> petsHidePosition;
};

}  // namespace game
