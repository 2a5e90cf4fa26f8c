#pragma once
// One of the three pet houses on the map. A tap on the finished house opens its door and takes the player inside.

#include <string>

#include "engine/tween/curve.h"
#include "engine/ui/pointerevent.h"
#include "game/map/mapobjecthandler.h"
#include "game/records/scenes.h"

namespace game {

class RoomHandler : public MapObjectHandler, public engine::PointerClickHandler {
public:
    void OnPointerClick(engine::PointerEvent& event) override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void TrySettingTimer() override;
    void ShowMapObject(bool useTransition) override;

private:
    void EnterRoom();
    void PlayClickThenIdle();
    void OpenHouse();
    void DisableSparkleParticles();

    engine::Ref<engine::GameObject> roomGO;  // the finished house with its tap target
    Scenes sceneToEnter = Scenes::DogRoom;
    std::string idleAnimName = "idle";
    engine::Vec3 camZoomPos{0};
    engine::Curve curve;  // the flight's way to the side, over 0..1
    float curveIntensity = 1;
    bool isSelected = false;  // its door has been opened
};

}  // namespace game
