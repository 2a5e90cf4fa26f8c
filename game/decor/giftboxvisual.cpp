#include "game/decor/giftboxvisual.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider.h"
#include "engine/skeleton/rig.h"
#include "engine/tween/tween.h"
#include "game/presentation/animationscontroller.h"
#include "game/presentation/giftpositionhints.h"
#include "game/shell/soundscontroller.h"

namespace game {

void GiftBoxVisualPattern::Fields(engine::FieldList& f) {
    f("pattern", pattern);
    f("bow", bow);
    f("color", color);
}

GiftBoxVisualPattern GiftBoxVisual::RandomizePattern() {
    const auto& skins = animControl->GetSkeletonDataAsset()->skins;
    const int choice = engine::Random::Range(0, static_cast<int>(skins.size()));
    GiftBoxVisualPattern pattern{skins.at(static_cast<std::size_t>(choice))->name, "", ""};
    ApplyPattern(pattern);
    return pattern;
}

void GiftBoxVisual::ApplyPattern(const GiftBoxVisualPattern& pattern) {
    animControl->SetSkin(pattern.pattern);
    animControl->SetToSetupPose();
}

void GiftBoxVisual::Started() {
    StartIdleAnimations();
}

void GiftBoxVisual::StartIdleAnimations() {
    animControl->SetAnimation(engine::Random::Chance(0.5f) ? "00idle1" : "00idle2", 0).SetOnComplete(this, [this] {
        StartIdleAnimations();
    });
}

void GiftBoxVisual::PlayClickAnimation() {
    animControl->SetAnimation("00click", 0);
}

void GiftBoxVisual::PlayExplosionAnimation(bool playSound) {
    if (SoundsController* sounds = SoundsController::Instance(); sounds && playSound)
        sounds->PlayOneShot("SN-present-unwrap", 0.5f);
    RemoveFromArrowHint();
    boundsCollider->SetEnabled(false);
    animControl->SetAnimation("00explode", 0);
    engine::tween::Value(this, 1, 0, animControl->GetCurrentAnimationDuration(), [this](float alpha) {
        animControl->SetAlpha(alpha);
    }).OnComplete([this] { container->SetActive(false); });
    if (particlesPrefab) particlesPrefab->Instantiate(object().Position(), engine::Vec3(0));
}

void GiftBoxVisual::AssignToArrowHint() {
    GiftPositionHints* hints = GiftPositionHints::Instance();
    if (!hints || assignedToArrowHint) return;
    assignedToArrowHint = true;
    hintPosition = object().Position();
    hints->AssignToArrowHint(hintPosition);
}

void GiftBoxVisual::RemoveFromArrowHint() {
    if (GiftPositionHints* hints = GiftPositionHints::Instance(); hints && assignedToArrowHint)
        hints->RemoveFromArrowHint(hintPosition);
    assignedToArrowHint = false;
}

void GiftBoxVisual::Disabled() {
    RemoveFromArrowHint();
}

void GiftBoxVisual::Fields(engine::FieldList& f) {
    f("animControl", animControl);
    f("container", container);
    f("boundsCollider", boundsCollider);
    f("particlesPrefab", particlesPrefab);
}

}  // namespace game
