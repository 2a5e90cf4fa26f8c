#pragma once
// One of the three rides of the map. Pets can use it from the moment it is built.

#include "game/map/mapobjecthandler.h"

namespace game {

class ActionControllerBase;

class ActivityObjectHandler : public MapObjectHandler {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    void TrySettingTimer() override;
    void ShowMapObject(bool useTransition) override;

private:
    engine::Ref<ActionControllerBase> actionController;
    engine::Ref<engine::GameObject> actionCollider;  // the ride itself, with the place where pets can be dropped
};

}  // namespace game
