#pragma once
// The way to the garden's wardrobe and back: the pets already wait on its podium. The screen with the clothes lies over
// the garden, whose own buttons hide meanwhile.

#include <vector>

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {

class Module;

class SanctuaryWardrobe : public MonoSingleton<SanctuaryWardrobe> {
public:
    void Open();
    void Close();
    engine::Vec3 PlaceInRoom() const;  // of the camera, in front of the podium

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<Module> module;
    engine::Ref<engine::Camera> mainCam;
    engine::Ref<engine::GameObject> cameraPlace;  // before the podium
    engine::Ref<engine::GameObject> dressUpUi;
    std::vector<engine::Ref<engine::GameObject>> disableDuringDressUp;
    std::vector<engine::Ref<engine::GameObject>> hidden;  // of these
    engine::Vec3 roomCamPos{0};                           // its height and depth count
};

}  // namespace game
