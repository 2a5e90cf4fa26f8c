/*
 * Keeps the magician and his companion at fixed places of the screen and plays their animations.
 * Idles follow each other through their end callbacks until PlayAnimation sets doNotIdle; the end
 * of an action that does not loop clears it and the idles go on. Started has to fetch the
 * animations and the camera before the first idle and the first scaling. The hat is apart from
 * this: it plays its own tweens and hands out places to the bunnies.
 */
#include "game/minigames/findbunnies/magicianbunnycontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/camera.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/shell/log.h"
#include "game/ui/aspectratiolistener.h"
#include "game/ui/tweenanimator.h"

namespace game::findbunnies {

namespace {

constexpr int kBodyTrack = 0, kEmotionTrack = 3;  // tracks
constexpr int kIdleAnimations = 3;
constexpr float kNarrowScreen = 4 / 3.f;  // width / height; the places are made for wider ones

}  // namespace

void MagicianBunnyController::Started() {
    animationsController = &Need<AnimationsController>();
    LoopIdleAnimations();
    cam = engine::Camera::Main();
    AdjustScaleToAspect(cam->Aspect());
    AspectRatioListener::AddAspectChangeCallback(this, [this](float aspect) { AdjustScaleToAspect(aspect); });
}

// After the camera has moved.
void MagicianBunnyController::LateUpdate() {
    PutAt(viewportPos, object());
    if (companion) PutAt(companionPos, companion->object());
}

void MagicianBunnyController::PutAt(engine::Vec3 place, engine::GameObject& guest) const {
    guest.SetPosition(cam->ViewportToWorld({place.x * spread, place.y, place.z}));
}

void MagicianBunnyController::AdjustScaleToAspect(float aspect) {
    // At an aspect of 1 he has baseScale and spread is sqrt(4 / 3), about 1.15, so a place at x
    // 0.2 moves to 0.23. At 16:9 he shrinks to 0.75 of baseScale, and spread stays at 1.
    object().SetLocalScale(engine::Vec3(baseScale / std::sqrt(aspect)));
    spread = std::max(1.f, std::sqrt(kNarrowScreen / aspect));  // as much as he grows
}

// --- the show --------------------------------------------------------------------------------------------------------

void MagicianBunnyController::LoopIdleAnimations() {
    // An idle may end after an action was asked for; it must not take the body track back.
    if (doNotIdle) return;
    // Draws until the number differs from the last, so no idle follows itself. The 0 at the start
    // is never drawn, so the first draw counts.
    int index = previousIndex;
    while (index == previousIndex) index = engine::Random::Range(1, kIdleAnimations + 1);
    previousIndex = index;
    animationsController->SetAnimation(kAnimationsPrefix + ("Idle" + std::to_string(index)), kBodyTrack)
        .SetOnComplete(this, [this] { LoopIdleAnimations(); });
}

void MagicianBunnyController::PlayAnimation(const std::string& name, bool loop) {
    doNotIdle = true;
    animationsController->SetAnimation(kAnimationsPrefix + name, kBodyTrack)
        .SetLoop(loop)
        .SetOnComplete(this, [this, loop] {
            // A looping action leaves doNotIdle set: "Hint" goes on until another call of
            // PlayAnimation, and idles return only after one that does not loop.
            if (!loop) OnActionEnded();
        });
    if (companion && name.find("Magic") != name.npos) LetCompanionTalk();
}

void MagicianBunnyController::OnActionEnded() {
    // Must be cleared first, or LoopIdleAnimations returns at once and he stands still.
    doNotIdle = false;
    LoopIdleAnimations();
    if (companion) companion->Animations().SetEmptyAnimation(kEmotionTrack);
}

void MagicianBunnyController::SetCompanion(MinigameCompanionController& newCompanion) {
    companion = &newCompanion;
    companion->Animations().SetAnimation("00idle", kBodyTrack).SetLoop(true);
}

void MagicianBunnyController::LetCompanionTalk() {
    companion->Animations().SetAnimation("00talk3", kBodyTrack).SetOnComplete(this, [this] {
        companion->Animations().SetAnimation("00idle", kBodyTrack).SetLoop(true);
    });
}

// --- the hat ---------------------------------------------------------------------------------------------------------

void MagicianBunnyController::PerformHatAnimation(HatStep step) {
    hatAnimator->object().SetLocalScale(engine::Vec3(1));  // it swings back to where it began, maybe amid another swing
    hatAnimator->PerformTween(static_cast<int>(step));
}

engine::GameObject& MagicianBunnyController::GetBunnyHatPosTransform() {
    // Gives out places in the order of the list and never frees one here, so the list should hold
    // one for each bunny of a level. When none is free the first is shared; an empty list makes
    // at(0) throw.
    const auto free = std::ranges::find(hatPositions, false, &HatPosition::taken);
    if (free == hatPositions.end()) {
        Log::Error("All hat positions taken!");
        return *hatPositions.at(0).transform;
    }
    free->taken = true;
    return *free->transform;
}

// --- authored values -------------------------------------------------------------------------------------------------

void MagicianBunnyController::HatPosition::Fields(engine::FieldList& f) {
    f("transform", transform);
}

void MagicianBunnyController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("baseScale", baseScale);
    f("viewportPos", viewportPos);
    f("companionPos", companionPos);
    f("hatAnimator", hatAnimator);
    f("hatPositions", hatPositions);
}

}  // namespace game::findbunnies
