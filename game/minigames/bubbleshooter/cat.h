#pragma once
// How the cat on its stand plays: it aims with the ball in its paw, throws, and watches when there is nothing to throw.

#include <string>

#include "engine/core/component.h"
#include "engine/skeleton/trackentry.h"

namespace game {
class AnimationsController;
class MinigameCompanionController;
}  // namespace game

namespace game::bubbleshooter {

class Cat : public engine::Component {
public:
    void SetAiming(bool value);   // false: it has nothing to throw
    void RaiseArm(float height);  // 0 lowest, 1 highest
    void Throw();
    void GetReady();  // at once, whatever it does
    bool IsReady() const { return aiming && !busy; }
    void Cheer();  // its companion too
    void SetCompanion(MinigameCompanionController& value);

    void Loaded() override;

private:
    AnimationsController& Play(const std::string& motion, int track);  // of a child or an adult
    void PlayThenWait(const std::string& motion);
    void Wait();

    engine::Ref<AnimationsController> animations;
    engine::Ref<MinigameCompanionController> companion;
    engine::EntryRef arm;
    bool aiming = true, busy = false;
};

}  // namespace game::bubbleshooter
