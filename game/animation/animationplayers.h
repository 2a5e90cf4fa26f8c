#pragma once
// Animations for objects that have no code of their own to play them.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace game {

class AnimationsController;

// One animation, from the start.
class AnimationPlayerOnStart : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    std::string animName;
    int trackIndex = 0;
    bool loop = false;
    engine::Ref<AnimationsController> animControl;  // that of its object unless set; so in the others
};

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
    engine::Ref<AnimationsController> animationsController;
    int animationIndex = 0;
};

// What happens when the object is tapped.
class ClickAnimationPlayer : public engine::Component, public engine::PointerClickHandler {
public:
    struct ClickAnim {
        std::string animName = "click";
        int trackIndex = 1;
        bool waitToFinish = false;  // instead of starting anew with every tap
        void Fields(engine::FieldList& f);
    };

    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    void Play(const ClickAnim& anim);

    std::vector<ClickAnim> clickAnims{ClickAnim{}};
    engine::Ref<AnimationsController> animControl;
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
