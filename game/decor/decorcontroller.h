#pragma once
// The mode in which the player redecorates a room. The pets wait out of sight meanwhile.

#include <vector>

#include "engine/core/event.h"
#include "game/shell/monosingleton.h"

namespace game {

class DecorItem;
class RoomPetBehaviour;

class DecorController : public MonoSingleton<DecorController> {
public:
    static engine::Event<>& OnEnterAction();  // things that must not be decorated hide, toys come to rest
    static engine::Event<>& OnExitAction();

    void EnterDecor();
    void ExitDecor();
    bool HasNewNotifications() const;  // an item has a theme that the player has not seen
    bool IsActive() const { return isActive; }
    void MovePetFromScene(RoomPetBehaviour& pet);

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool isActive = false;
    std::vector<engine::Ref<DecorItem>> decorItems;  // all of the scene
    engine::Ref<engine::GameObject> petsHidePosition;
};

}  // namespace game
