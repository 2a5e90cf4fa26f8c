/*
 * Drives the object's scale through a single tween member that holds first the delay and then the
 * spring, so one cancel reaches whichever is running. ScaleUp and ScaleDown both end in
 * AnimateScale, whose completion tells the listeners. The size read in Created is what ScaleUp
 * grows to, so it has to be read before anything sets the scale to zero.
 */
#include "game/ui/popup.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/ui/buttononclick.h"

namespace game {

using namespace engine;

void Popup::Created() {
    initialScale = object().LocalScale();
    // Handed over while the object still has its full size; a reading taken later could find zero.
    if (auto* button = Get<ButtonOnClick>()) button->InitializeScale(initialScale);
}

void Popup::Started() {
    if (setZeroScaleOnce) object().SetLocalScale(Vec3(0));
}

void Popup::Enabled() {
    if (autoStart) ScaleUp();
}

void Popup::Disabled() {
    CancelScale();
    setZeroScaleOnce = false;
}

void Popup::ScaleUp() {
    // With the flag set, the zero from Started serves the first opening. Disabled clears the flag,
    // so later openings start from zero here.
    if (!setZeroScaleOnce) object().SetLocalScale(Vec3(0));
    tween = tween::Call(this, delay, [this] { AnimateScale(initialScale); }).Unscaled();
}

void Popup::ScaleDown() {
    tween = tween::Call(this, delay, [this] { AnimateScale(Vec3(0)); }).Unscaled();
}

void Popup::AnimateScale(Vec3 target) {
    tween = tween::Scale(object(), target, scaleDuration).Ease(Ease::Spring).Unscaled().OnComplete([this] {
        onFinishScale();
    });
}

void Popup::CancelScale() {
    tween.Cancel();
}

void Popup::AddOnCompleteListener(Object* owner, std::function<void()> callback) {
    onFinishScale.Add(owner, std::move(callback));
}

void Popup::Fields(FieldList& f) {
    Component::Fields(f);
    f("scaleDuration", scaleDuration);
    f("delay", delay);
    f("autoStart", autoStart);
    f("setZeroScaleOnce", setZeroScaleOnce);
    f("onFinishScale", onFinishScale);
}

void Popup::Operations(OperationList& o) {
    Component::Operations(o);
    o("ScaleUp", &Popup::ScaleUp);
    o("ScaleDown", &Popup::ScaleDown);
    o("CancelScale", &Popup::CancelScale);
    o("SetDelay", &Popup::SetDelay);
    o("SetScaleDuration", &Popup::SetScaleDuration);
}

}  // namespace game
