#pragma once
// Animations for objects that have no code of their own to play them.

#include <string>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game {

class AnimationsController;

// A numbered series, over and over: "wave1", "wave2", "wave3", "wave1" ...
class AnimationsLooper : public engine::Component {
public:
    void PlayNextAnimation();

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    std::string animationName;
    int track = 0;
    engine::Vec2 range{1, 1};  // the first and the last number
    engine::Ref<AnimationsController> animationsController;  // that of its object unless set
    int animationIndex = 0;
};

// A cradle rocks beneath whatever else it plays.
class CradleSpecialAnimationPlayer : public engine::Component {
public:
    void Started() override;
};

// One animation again and again, with pauses of chance.
class PeriodicAnimationPlayer : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void PlayAnimation();

    std::string animName;
    int trackIndex = 0;
    bool queueNewAnimAfterInterrupt = true;
    engine::Vec2 delayPeriodRange{3, 8};  // seconds, from x to y
    engine::Ref<AnimationsController> animControl;
};

}  // namespace game
