#pragma once
// The garden goes round in a ring: its rooms lie side by side, and the last one behind the camera is put in front of
// it. Who wants the camera somewhere says so here: a new way ends the one before, and the player pans only between
// them.

#include <vector>

#include "engine/core/event.h"
#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {

class Module;

class RoomModules : public MonoSingleton<RoomModules> {
public:
    struct Way {
        float seconds = 0;
        engine::Ease ease = engine::Ease::Linear;
        engine::Curve sway = {};  // to the side, over the way
        float swayIntensity = 1;
    };

    void MoveToModule(engine::Ref<Module> module);
    void ChangeToRelativeModule(int steps);  // below 0: to the left
    void Show(const engine::GameObject& thing, float seconds);
    void ZoomIn(const engine::GameObject& place, const Way& way);  // nothing else leads away until ZoomOut
    void ZoomOut(const Way& way);                                  // back to where it was in this room

    int StepsTo(engine::Ref<Module> module) const;  // the shorter way; below 0: to the left
    engine::Event<>& OnModuleChanged() { return onModuleChanged; }

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    int IndexOf(engine::Ref<Module> module) const;
    int RoomOf(const engine::GameObject& thing) const;
    void TryMoveModule(float cameraX);
    void Shift(Module& module, float distance);
    void CheckCurrentModule();
    void ChangeModule(int index);
    void SendCamera(engine::Vec3 to, const Way& way);

    std::vector<engine::Ref<Module>> modules;  // from left to right; at least four
    engine::Ref<engine::Camera> cam;
    float moduleXSize = 16;
    float roomChangeDuration = 0.5f;  // seconds

    float distToCamera = 0;    // from which on a room is put to the other end
    float moduleMoveDist = 0;  // once round
    int currentModuleIndex = 0;
    engine::Event<> onModuleChanged;
    engine::Tween cameraWay;
    bool zoomedIn = false;
    engine::Vec3 placeInRoom{0};  // of the camera; where it was before it zoomed in
};

}  // namespace game
