#pragma once
// The garden goes round in a ring: its rooms lie side by side, and the last one behind the camera is put in front of
// it. Also sends the camera from room to room.

#include <vector>

#include "engine/core/event.h"
#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {

class Module;

class RoomModules : public MonoSingleton<RoomModules> {
public:
    void MoveToModule(engine::Ref<Module> module);
    void ChangeToRelativeModule(int steps);         // below 0: to the left
    int StepsTo(engine::Ref<Module> module) const;  // the shorter way; below 0: to the left
    engine::Event<>& OnModuleChanged() { return onModuleChanged; }

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    int IndexOf(engine::Ref<Module> module) const;
    void TryMoveModule(float cameraX);
    void Shift(Module& module, float distance);
    void CheckCurrentModule();
    void ChangeModule(int index, bool adjustCamera);

    std::vector<engine::Ref<Module>> modules;  // from left to right; at least four
    engine::Ref<engine::Camera> cam;
    float moduleXSize = 16;
    float roomChangeDuration = 0.5f;  // seconds

    float distToCamera = 0;    // from which on a room is put to the other end
    float moduleMoveDist = 0;  // once round
    int currentModuleIndex = 0;
    engine::Event<> onModuleChanged;
    engine::Tween rearrangement;
};

}  // namespace game
