#include "game/animation/animationplayers.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"

namespace game {

using namespace engine;

namespace {
void UseOwn(const Component& player, Ref<AnimationsController>& controller) {
    if (!controller) controller = player.Get<AnimationsController>();
}
}  // namespace

void AnimationsLooper::Started() {
    UseOwn(*this, animationsController);
    animationIndex = static_cast<int>(range.x) - 1;
    PlayNextAnimation();
}

void AnimationsLooper::PlayNextAnimation() {
    ++animationIndex;
    if (static_cast<float>(animationIndex) > range.y) animationIndex = static_cast<int>(range.x);
    animationsController->SetAnimation(animationName + std::to_string(animationIndex), track)
        .SetOnComplete(this, [this] { PlayNextAnimation(); });
}

void AnimationsLooper::Fields(FieldList& f) {
    Component::Fields(f);
    f("animationName", animationName);
    f("track", track);
    f("range", range);
    f("animationsController", animationsController);
}

void CradleSpecialAnimationPlayer::Started() { Need<SkeletonAnimation>().State().Set(1, "01special", true); }

void PeriodicAnimationPlayer::Started() {
    UseOwn(*this, animControl);
    PlayAnimation();
}

void PeriodicAnimationPlayer::PlayAnimation() {
    tween::Call(this, Random::Range(delayPeriodRange.x, delayPeriodRange.y), [this] {
        animControl->SetAnimation(animName, trackIndex)
            .SetOnComplete(this, [this] { PlayAnimation(); })
            .SetOnInterrupt(this, [this] {
                if (queueNewAnimAfterInterrupt) PlayAnimation();
            });
    });
}

void PeriodicAnimationPlayer::Fields(FieldList& f) {
    Component::Fields(f);
    f("animName", animName);
    f("trackIndex", trackIndex);
    f("queueNewAnimAfterInterrupt", queueNewAnimAfterInterrupt);
    f("delayPeriodRange", delayPeriodRange);
    f("animControl", animControl);
}

}  // namespace game
