#pragma once
// The trash can in which the map's raccoon lives. It rattles when it is tapped, and sometimes somebody laughs in there.

#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class AudioSource;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class AnimationsController;
class RacoonBehaviour;

class TrashcanController : public engine::Component, public engine::PointerClickHandler {
public:
    void PlayClickAnim();
    void PlayJumpInAnim(std::function<void()> onComplete);  // the can's part of it
    void PauseAnimations();
    void ResumeAnimations();

    engine::Vec3 GetWalkPosition() const;  // from where the raccoon jumps in
    engine::SkeletonAnimation& GetSkeletonRenderer() const;
    engine::GameObject& GetSortingGroupTransform() const { return *sortingGroupTransform; }

    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> walkPosition, sortingGroupTransform;  // the latter: parent of what is drawn with it
    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::SkeletonAnimation> skeletonRenderer;
    std::vector<engine::Ref<engine::AudioSource>> audioSources;  // of the rattle, of the laugh
    engine::Ref<RacoonBehaviour> racoon;
    bool jumpSequenceIsPlaying = false;
};

}  // namespace game
