#pragma once
// Life for an object with a skeleton: it idles, does something else now and then, and answers taps.
//
// An animation's name is a stem and a number drawn from a range, whose end is excluded: ("tablet", {1, 4}) plays
// tablet1, tablet2 or tablet3. A range that begins with 0 stands for no number.

#include <string>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"

namespace game {

class ActionControllerBase;
class AnimationsController;

class ObjectClickHandler : public engine::Component, public engine::PointerClickHandler {
public:
    void PlayIdleAnimation(const std::string& number);

    void OnPointerClick(engine::PointerEvent& event) override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void PlayInterIdle();
    void GiveWay();
    void Answer();
    void EndAnswer();

    engine::Ref<AnimationsController> animationsController;
    bool playIdleAnimation = true;
    bool useUpdateToChangeIdles = true;
    bool restartSameAnimOnClick = false;
    bool waitForAnimationToFinish = false;  // taps do nothing until then
    bool answersWhilePaused = false;        // at a birthday the room stands still
    bool clearClickTrackAfterAnimation = true;
    std::string idleAnimationName, interIdleAnimationName, clickAnimationName;
    int idleTrack = 0, clickTrack = 0;
    engine::Vec2 idleAnimationsIndices{0}, interIdleAnimationsIndices{0}, clickAnimationsIndices{0};
    float interIdleFrequency = 0;                        // seconds; none if 0
    engine::Ref<ActionControllerBase> actionController;  // taps play nothing while a pet uses it; may be missing
    engine::WiredEvent onClick;

    float timeSinceLastInterIdle = 0;
    bool isPlayingAnim = false;  // the answer to a tap
    engine::Tween givesWay;
};

}  // namespace game
