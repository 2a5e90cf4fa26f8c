#pragma once
// The player's pet as a magician in the corner of the screen, its companion beside it, and the hat into which the found
// bunnies fly.

#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {
class AnimationsController;
class MinigameCompanionController;
class TweenAnimator;
}  // namespace game

namespace game::findbunnies {

class MagicianBunnyController : public MonoSingleton<MagicianBunnyController> {
public:
    enum class HatStep { Catch = 0, Open = 2 };  // steps of the hat's TweenAnimator

    struct HatPosition {
        engine::Ref<engine::GameObject> transform;
        bool taken = false;
        void Fields(engine::FieldList& f);
    };

    void PlayAnimation(const std::string& name, bool loop);  // "Magic", "Hint" ... until it ends or another one comes
    void PerformHatAnimation(HatStep step);
    engine::GameObject& GetBunnyHatPosTransform();  // takes a free place
    void SetCompanion(MinigameCompanionController& newCompanion);

    void Started() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr const char* kAnimationsPrefix = "adult00minigameFinder";

    void LoopIdleAnimations();
    void AdjustScaleToAspect(float aspect);
    void PutAt(engine::Vec3 place, engine::GameObject& guest) const;
    void OnActionEnded();
    void LetCompanionTalk();

    float baseScale = 1;                           // on a square screen
    engine::Vec3 viewportPos{0}, companionPos{0};  // on the screen, 0..1, and their depth
    engine::Ref<TweenAnimator> hatAnimator;
    std::vector<HatPosition> hatPositions;

    float spread = 1;  // of the places, from the left edge on
    engine::Ref<engine::Camera> cam;
    engine::Ref<AnimationsController> animationsController;
    engine::Ref<MinigameCompanionController> companion;  // may be missing
    int previousIndex = 0;                               // of the idle animations
    bool doNotIdle = false;
};

}  // namespace game::findbunnies
