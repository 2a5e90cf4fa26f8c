/*
 * Gives a button its press effect and, if wanted, a scene to load. Created settles the target, its
 * initial and reduced scale and the area that takes the touches; PointerDown and PointerUp then
 * animate between the two scales. The touch area is scaled against the button, so that it keeps
 * its size on screen.
 */
#include "game/ui/buttononclick.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/recttransform.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulsate.h"

namespace game {

using namespace engine;

namespace {
constexpr float kScaleDuration = 0.25f;  // seconds
}

void ButtonOnClick::Created() {
    btn = Get<Button>();
    SetLoadScene(loadScene);
    pulsate = Get<Pulsate>();
    // The target must be known before its scale is read, and the initial scale before the reduced
    // one is worked out from it.
    if (!overrideScaleTarget || !scaleTarget) scaleTarget = &object();
    InitializeScale(scaleTarget->LocalScale());
    CreateClickBounds();
    SetReducedScaleSize();
}

// Listens only then, so that a button without any action can be told from others.
void ButtonOnClick::SetLoadScene(bool value) {
    loadScene = value;
    Button& button = Need<Button>();
    // Removed before it is added, so that repeated calls don't load the scene twice on one click.
    button.onClick.Remove(this);
    if (loadScene) button.onClick.Add(this, &ButtonOnClick::OnClick);
}

void ButtonOnClick::InitializeScale(Vec3 scale) {
    // The first caller wins: a scale given before Created is not replaced by the one found there.
    if (initializedScale) return;
    initializedScale = true;
    initialScale = scale;
}

void ButtonOnClick::SetReducedScaleSize() {
    const float percent = overrideScaleDownPercent ? scaleDownPercent : GetDefaultScalePercent();
    // A percentage to take off: 20 turns a scale of 1 into 0.8.
    reducedScale = initialScale * (1 - percent / 100);
}

void ButtonOnClick::CreateClickBounds() {
    // Both the switch and the object are needed; otherwise an area is generated as a child, in the
    // custom size or that of the button.
    if (useCustomClickBounds && customClickBounds) {
        clickBounds = customClickBounds;
        return;
    }
    GameObject& bounds = GameObject::Create("Generated Click Bounds", &object());
    bounds.SetAsFirstSibling();
    auto& rectangle = bounds.Add<RectTransform>();
    rectangle.SetSize(useCustomClickBoundsSize ? customClickBoundsSize : Need<RectTransform>().Size());
    bounds.Add<HitArea>();
    clickBounds = &bounds;
}

void ButtonOnClick::PointerDown() {
    if (!btn->IsEnabled()) return;
    PlaySound("Click");
    AnimateScale(reducedScale, false);
}

void ButtonOnClick::PointerUp() {
    if (btn->IsEnabled()) AnimateScale(initialScale, true);
}

void ButtonOnClick::OnClick() {
    if (ScenesManagement* scenes = ScenesManagement::Instance()) {
        scenes->LoadScene(scene, true);
        return;
    }
    LogError(Format("Cannot load new scene ({}), as {} instance is not found in current active scene", ToString(scene),
                    "ScenesManagement"));
}

void ButtonOnClick::AnimateScale(Vec3 target, bool pulsateAfterwards) {
    if (!animateScale) return;
    // A quick release would otherwise leave two tweens pulling at the same scale.
    tween.Cancel();
    // The larger of the present and the initial width, so a press in the middle of a pulse doesn't
    // make the touch area smaller than it was.
    const float boundsSize = std::max(scaleTarget->LocalScale().x, initialScale.x);
    if (!pulsateAfterwards && pulsate) pulsate->PausePulsate();

    // Runs on unscaled time, so the button still answers while game time is slowed or stopped.
    tween = tween::Scale(*scaleTarget, target, kScaleDuration).Ease(Ease::Spring).Unscaled();
    tween.OnUpdate([this, boundsSize](float) {
        const float scale = scaleTarget->LocalScale().x;
        // Cancels the parent's shrinking: at scale 0.8 and size 1 the area gets 1.25, and 0.8
        // times 1.25 is 1 again. A finger at the rim thus stays on the button. Scales near 0 are
        // left out because of the division.
        if (std::abs(scale) > 0.001f) clickBounds->SetLocalScale(Vec3(boundsSize / scale));
    });
    // Pulsing resumes only once the scale is back, or both would change it at the same time.
    if (pulsateAfterwards && pulsate) tween.OnComplete([this] { pulsate->UnpausePulsate(); });
}

void ButtonOnClick::Disabled() {
    // A button switched off in mid-press must not come back shrunken. The tween that would have
    // resumed the pulsing is cancelled, so that is done here too.
    tween.Cancel();
    scaleTarget->SetLocalScale(initialScale);
    clickBounds->SetLocalScale(Vec3(1));
    if (pulsate) pulsate->UnpausePulsate();
}

void ButtonOnClick::Fields(FieldList& f) {
    Component::Fields(f);
    f("animateScale", animateScale);
    f("overrideScaleDownPercent", overrideScaleDownPercent);
    f("scaleDownPercent", scaleDownPercent);
    f("overrideScaleTarget", overrideScaleTarget);
    f("scaleTarget", scaleTarget);
    f("useCustomClickBounds", useCustomClickBounds);
    f("customClickBounds", customClickBounds);
    f("useCustomClickBoundsSize", useCustomClickBoundsSize);
    f("customClickBoundsSize", customClickBoundsSize);
    f("loadScene", loadScene);
    f("scene", scene);
}

void ButtonOnClick::Operations(OperationList& o) {
    Component::Operations(o);
    o("PointerDown", &ButtonOnClick::PointerDown);
    o("PointerUp", &ButtonOnClick::PointerUp);
}

}  // namespace game
