/*
 * Turns each authored step into up to six tweens, kept in one list that belongs to the latest
 * step. PerformTween checks whether the step may run, clears the list, saves the object's starting
 * values once, and then lets Move, Rotate, Scale, ChangeColor and ChangeAlpha add their tweens
 * through Run. Values that have already reached their target get no tween. Disabling cancels or
 * pauses the list, and enabling resets and starts again or resumes, depending on pauseOnDisable.
 */
#include "game/ui/tweenanimator.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/render/spriterenderer.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/graphic.h"
#include "engine/ui/recttransform.h"

namespace game {

using namespace engine;

namespace {

constexpr float kTolerance = 0.001f;  // of opacities

bool IsSame(Vec4 a, Vec4 b) {
    // Compares the squared distance, so values count as the same when they lie less than 0.00001
    // apart.
    return glm::dot(a - b, a - b) < 1e-10f;
}
bool IsSame(Vec3 a, Vec3 b) {
    return IsSame(Vec4(a, 0), Vec4(b, 0));
}
bool IsSame(Color a, Color b) {
    return IsSame(Vec4(a.r, a.g, a.b, a.a), Vec4(b.r, b.g, b.b, b.a));
}
bool IsSame(float a, float b) {
    return std::abs(a - b) <= kTolerance;
}

}  // namespace

void TweenAnimator::PerformTween(int step) {
    if (step < 0 || step >= static_cast<int>(data.size())) {
        LogError(Format("{} has no tween step {}", object().Path(), step));
        return;
    }
    const TweenData now = data[step];
    // Refused without a message: an inactive object, or a running step that this one may not
    // interrupt.
    if (!object().IsActiveInHierarchy() || (IsObjectTweening() && !now.doNotWaitForComplete)) return;
    currentTweenIndex = step;
    // Also clears tweens that have ended, so that front() below and the positions in
    // IsTweeningInProgress refer to this step alone.
    CancelTween();
    // Must come before the begin event and the first tween, which may change the object; later
    // steps keep the values saved here.
    if (!initialValuesCollected) CollectInitialValues();
    if (now.performBeginEvent) RaiseEvent(customBeginEvents, step);

    if (now.move) Move(now);
    if (now.rotate) Rotate(now);
    if (now.changeScale) Scale(now);
    if (now.changeColor) ChangeColor(now);
    if (now.changeAlpha) ChangeAlpha(now);
    // The first tween is the earliest started in the order above. A step that finds all its values
    // reached starts none, and raises no complete event.
    if (!tweens.empty() && now.performCompleteEvent)
        tweens.front().OnComplete([this, step] { RaiseEvent(customCompleteEvents, step); });
}

void TweenAnimator::RaiseEvent(const std::vector<WiredEvent>& events, int step) const {
    // The event lists may be shorter than data; steps beyond their end have no event. PerformTween
    // has already ruled out negative numbers.
    if (step < static_cast<int>(events.size())) events[step]();
}

void TweenAnimator::Run(Tween tween, const TweenData& step) {
    // All tweens of a step share easing, delay and loop count, and their place in the list is the
    // order of these calls.
    tweens.push_back(tween.Ease(step.easeType).Delay(step.delay).Loop(step.loopCount));
}

void TweenAnimator::Move(const TweenData& step) {
    if (!rectTransform) {
        // Without a RectTransform the full local position is used; with one, only x and y of the
        // anchored position are moved.
        if (!IsSame(object().LocalPosition(), step.position))
            Run(tween::MoveLocal(object(), step.position, step.duration), step);
        return;
    }
    const Vec2 from = rectTransform->AnchoredPosition();
    if (IsSame(Vec3(from, 0), step.position)) return;
    Run(tween::Value(this, from, Vec2(step.position), step.duration,
                     [this](Vec2 now) { rectTransform->SetAnchoredPosition(now); }),
        step);
}

void TweenAnimator::Rotate(const TweenData& step) {
    if (!IsSame(object().LocalEuler(), step.rotation))
        Run(tween::RotateLocal(object(), step.rotation, step.duration), step);
}

void TweenAnimator::Scale(const TweenData& step) {
    if (!IsSame(object().LocalScale(), step.scale)) Run(tween::Scale(object(), step.scale, step.duration), step);
}

void TweenAnimator::ChangeColor(const TweenData& step) {
    // A graphic goes before a sprite renderer: where both exist, only the graphic is tinted.
    if (graphic) {
        if (!IsSame(graphic->color, step.color)) Run(tween::Tint(*graphic, step.color, step.duration), step);
    } else if (spriteRenderer) {
        if (!IsSame(spriteRenderer->color, step.color))
            Run(tween::Tint(*spriteRenderer, step.color, step.duration), step);
    } else {
        LogError(object().Path() + ": No components found!");
    }
}

void TweenAnimator::ChangeAlpha(const TweenData& step) {
    // The group's fade doesn't replace that of the graphic or sprite: an object with both gets two
    // tweens, and their opacities change together. An error is logged only if there is nothing at
    // all to fade.
    if (canvasGroup && !IsSame(canvasGroup->alpha, step.alpha))
        Run(tween::Fade(*canvasGroup, step.alpha, step.duration), step);
    if (graphic) {
        if (!IsSame(graphic->color.a, step.alpha)) Run(tween::Fade(*graphic, step.alpha, step.duration), step);
    } else if (spriteRenderer) {
        if (!IsSame(spriteRenderer->color.a, step.alpha))
            Run(tween::Fade(*spriteRenderer, step.alpha, step.duration), step);
    } else if (!canvasGroup) {
        LogError(object().Path() + ": No components found!");
    }
}

void TweenAnimator::CancelTween() {
    for (Tween& tween : tweens) tween.Cancel();
    tweens.clear();
}

bool TweenAnimator::IsObjectTweening() const {
    for (const Tween& tween : tweens)
        if (tween.IsRunning()) return true;
    return false;
}

bool TweenAnimator::IsTweeningInProgress(int position) const {
    // Positions count tweens started, not flags set: if a step moves and scales but is already in
    // place, the scaling is at 0.
    return position >= 0 && position < static_cast<int>(tweens.size()) && tweens[position].IsRunning();
}

void TweenAnimator::Created() {
    rectTransform = Get<RectTransform>();
    spriteRenderer = Get<SpriteRenderer>();
    canvasGroup = Get<CanvasGroup>();
    graphic = Get<Graphic>();
}

void TweenAnimator::CollectInitialValues() {
    initialValuesCollected = true;
    initialPos = object().LocalPosition();
    initialRotation = object().LocalEuler();
    initialScale = object().LocalScale();
    if (spriteRenderer) initialColor = spriteRenderer->color;
    if (graphic) initialColor = graphic->color;
    // Without a canvas group the opacity is part of initialColor, and ResetToInitialValues
    // restores it with the colour.
    initialAlpha = canvasGroup ? canvasGroup->alpha : initialColor.a;
}

// Needs CollectInitialValues to have run; before that the fields hold their defaults, and the
// object would go to the local origin at scale 1.
void TweenAnimator::ResetToInitialValues() {
    object().SetLocalPosition(initialPos);
    object().SetLocalEuler(initialRotation);
    object().SetLocalScale(initialScale);
    if (spriteRenderer) spriteRenderer->color = initialColor;
    if (graphic) graphic->color = initialColor;
    if (canvasGroup) canvasGroup->alpha = initialAlpha;
}

void TweenAnimator::Enabled() {
    if (pauseOnDisable) {
        // Resuming is all that happens here: steps marked performOnEnable aren't started in this
        // mode.
        for (Tween& tween : tweens) tween.Resume();
        return;
    }
    // An index of 0 or more means that PerformTween has got as far as saving the initial values,
    // so there is something to go back to.
    if (currentTweenIndex >= 0) ResetToInitialValues();
    // Several marked steps are tried in order. While the first still runs, a later one is refused,
    // or cancels it if doNotWaitForComplete is set.
    for (std::size_t i = 0; i < data.size(); ++i)
        if (data[i].performOnEnable) PerformTween(static_cast<int>(i));
}

void TweenAnimator::Disabled() {
    if (!pauseOnDisable) return CancelTween();
    for (Tween& tween : tweens) tween.Pause();
}

void TweenData::Fields(FieldList& f) {
    f("performBeginEvent", performBeginEvent);
    f("performCompleteEvent", performCompleteEvent);
    f("move", move);
    f("rotate", rotate);
    f("changeScale", changeScale);
    f("changeColor", changeColor);
    f("changeAlpha", changeAlpha);
    f("performOnEnable", performOnEnable);
    f("doNotWaitForComplete", doNotWaitForComplete);
    f("position", position);
    f("rotation", rotation);
    f("scale", scale);
    f("color", color);
    f("alpha", alpha);
    f("duration", duration);
    f("delay", delay);
    f("loopCount", loopCount);
    f("easeType", easeType);
}

void TweenAnimator::Fields(FieldList& f) {
    Component::Fields(f);
    f("pauseOnDisable", pauseOnDisable);
    f("data", data);
    f("customBeginEvents", customBeginEvents);
    f("customCompleteEvents", customCompleteEvents);
}

void TweenAnimator::Operations(OperationList& o) {
    Component::Operations(o);
    o("PerformTween", &TweenAnimator::PerformTween);
    o("CancelTween", &TweenAnimator::CancelTween);
}

}  // namespace game
