#pragma once
// The player's pet as a chef, at the table and inside the bread box, each time with its companion.

#include <string>

#include "engine/core/component.h"
#include "game/shell/monosingleton.h"

namespace game {
class AnimationsController;
class AnimationsControllerUI;
class MinigameCompanionController;
}  // namespace game

namespace game::findmissingobjects {

class CatController : public MonoSingleton<CatController> {
public:
    // --- at the table
    void ReactToStolenItems();
    void PlayJuicerAnimation();
    void PlayGameWonAnimation();
    void SetCompanion(MinigameCompanionController& newCompanion);

    // --- inside the box
    void ShowInsideBox();
    void HideFromBox(float duration);
    void ReactToCorrectClick();
    void ReactToWrongClick();
    void SetBoxCompanion(MinigameCompanionController& newCompanion);

    // Behind the panel of the pause nobody is seen. In real time: the game's stands still.
    void Pause();
    void Resume();

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void Enter();
    void Leave(float duration);
    void Fade(bool in);
    void React(const std::string& motion, const std::string& companionMotion);
    void SendBoxCompanion(engine::Ref<engine::GameObject> place, float duration, bool leaves);
    void ResetGameAreaPetParams();
    std::string OwnAnimation(const std::string& motion) const;  // of its age
    void PlayIdle();
    void PlayIdleInBox();

    engine::Ref<AnimationsController> animControl;
    engine::Ref<AnimationsControllerUI> animControlUI;
    engine::Ref<engine::GameObject> catUI, initialBoxPos, targetBoxPos;
    engine::Ref<engine::GameObject> companionUI, initialCompanionPos, targetCompanionPos;
    float moveSpeedInBox = 0.5f;  // seconds

    engine::Ref<MinigameCompanionController> companion, boxCompanion;  // may be missing
    bool reactingToSteal = false;
    bool isInsideBox = false;  // also while a pause hides it
};

}  // namespace game::findmissingobjects
