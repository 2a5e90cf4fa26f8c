/*
 * Turns pointer events into a scale animation and a click event. Created remembers the resting
 * scale and makes a child with a copy of the box collider; press and release then tween the
 * target, while the child is scaled the opposite way so that the area to hit keeps its size.
 * Disabling puts both back to rest.
 */
#include "game/touch/worldspacebutton.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulsate.h"

namespace game {

using namespace engine;

namespace {
constexpr float kScaleDuration = 0.25f;  // seconds
constexpr float kDefaultScaleDownPercent = 20;
}  // namespace

void WorldSpaceButton::Created() {
    if (!scaleTarget) scaleTarget = &object();
    // Press, release and Disabled all work from this scale, so it has to be read before anything
    // animates the target.
    initialScale = scaleTarget->LocalScale();
    pulsate = Get<Pulsate>();
    CreateClickBounds();
}

void WorldSpaceButton::CreateClickBounds() {
    GameObject& bounds = GameObject::Create("Generated Click Bounds (" + object().name + ")", &object());
    bounds.layer = object().layer;
    const auto& own = Need<BoxCollider>();
    auto& area = bounds.Add<BoxCollider>();
    area.SetCenter(own.Center());
    area.SetSize(own.Size());
    area.SetTrigger(own.IsTrigger());
    clickBounds = &bounds;
}

void WorldSpaceButton::OnPointerDown(PointerEvent&) {
    const float percent = overrideScaleDownPercent ? scaleDownPercent : kDefaultScaleDownPercent;
    // With 20 percent the factor is 1 - 20 / 100 = 0.8. It applies to the resting scale, so
    // repeated presses do not add up.
    AnimateScale(initialScale * (1 - percent / 100), false);
}

void WorldSpaceButton::OnPointerUp(PointerEvent&) {
    AnimateScale(initialScale, true);
}

void WorldSpaceButton::OnPointerClick(PointerEvent&) {
    if (CameraMovementController::CameraListening()) return;
    PlaySound("Click");
    OnClick();
}

void WorldSpaceButton::OnClick() {
    eventOnClick();
}

void WorldSpaceButton::AnimateScale(Vec3 target, bool pulsateAfterwards) {
    if (!animateScale) return;
    tween.Cancel();
    // Read before pulsating stops, so a target caught above its resting size sets the larger click
    // area.
    const float boundsSize = std::max(scaleTarget->LocalScale().x, initialScale.x);
    if (!pulsateAfterwards && pulsate) pulsate->StopPulsate();

    tween = tween::Scale(*scaleTarget, target, kScaleDuration).Ease(Ease::Spring).Unscaled();
    tween.OnUpdate([this, boundsSize](float) {
        const float scale = scaleTarget->LocalScale().x;
        // At rest scale 1 and a current scale of 0.8 the child gets 1 / 0.8 = 1.25, and 0.8 * 1.25
        // is 1 again. Near zero the division is skipped and the child keeps its last scale.
        if (std::abs(scale) > 0.001f) clickBounds->SetLocalScale(Vec3(boundsSize / scale));
    });
    if (pulsateAfterwards && pulsate) tween.OnComplete([this] { pulsate->StartPulsate(true); });
}

void WorldSpaceButton::Disabled() {
    // The tween goes first, or it could write over the scales restored below.
    tween.Cancel();
    scaleTarget->SetLocalScale(initialScale);
    clickBounds->SetLocalScale(Vec3(1));
}

void WorldSpaceButton::Fields(FieldList& f) {
    Component::Fields(f);
    f("animateScale", animateScale);
    f("overrideScaleDownPercent", overrideScaleDownPercent);
    f("scaleDownPercent", scaleDownPercent);
    f("scaleTarget", scaleTarget);
    f("eventOnClick", eventOnClick);
}

}  // namespace game
