#pragma once
// The raccoon that now and then runs through a room, looks in at its window, pulls a face and drops out of sight. It
// waits longer after each visit. Toys that use the window send it away meanwhile.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Renderer;
}

namespace game {

class AnimationsController;

class RacoonRoomController : public engine::Component {
public:
    void HideRaccoon();
    void UnhideRaccoon() { canPlayAppearSequence = true; }

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine Visits();
    engine::Routine Walk();
    engine::Routine LookThroughWindow();
    engine::Routine LeaveWindow();
    engine::Routine LeaveAndGoOn();
    void MoveTo(const engine::GameObject& target, bool flipRight);
    void ShowAt(engine::Vec3 place, float size, const char* layer, int order);

    float defaultSize = 1, nearWindowSize = 1;  // scale in the room, and behind the window
    float walkDuration = 3;                     // seconds of a run
    engine::Vec2 sequenceDelayRange{20, 40};    // seconds, from x to y
    engine::Ref<engine::GameObject> nearWindowLeftPos, nearWindowRightPos;
    engine::Ref<engine::GameObject> leftSidePos1, leftSidePos2, rightSidePos1, rightSidePos2;
    engine::Ref<engine::GameObject> visualTransform;
    engine::Ref<engine::Renderer> rend;
    engine::Ref<AnimationsController> animControl;

    bool canPlayAppearSequence = true;
    bool isAtWindow = false;
    int sequencesPlayed = 0;
    engine::RoutineSlot visits;  // one at a time
};

}  // namespace game
