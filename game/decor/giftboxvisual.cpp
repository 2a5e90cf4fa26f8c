#include "game/decor/giftboxvisual.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/hud/giftpositionhints.h"
#include "game/shell/soundscontroller.h"

namespace game {

namespace {

constexpr int kColorTrack = 5;
constexpr const char* kFlatShape = "shapeFlat";

// Any of the names that belong to a family; empty if there is none.
std::string OneOf(std::vector<std::string> names, std::string_view family) {
    std::erase_if(names, [family](const std::string& name) { return name.find(family) == std::string::npos; });
    if (names.empty()) return {};
    return engine::Random::Any(names);
}

}  // namespace

void GiftBoxVisualPattern::Fields(engine::FieldList& f) {
    f("pattern", pattern);
    f("bow", bow);
    f("color", color);
}

GiftBoxVisualPattern GiftBoxVisual::RandomizePattern() {
    const engine::Rig& rig = *animControl->GetSkeletonDataAsset();
    std::vector<std::string> skins, clips;
    for (const engine::SkinRef& skin : rig.skins) skins.push_back(skin->name);
    for (const engine::RigClip& clip : rig.clips) clips.push_back(clip.name);

    GiftBoxVisualPattern pattern{OneOf(skins, "pattern"), OneOf(skins, "bow"), OneOf(clips, "colorPreset")};
    if (shapeSkin == kFlatShape) ribbonSkin = OneOf(skins, "flatRibbon");
    ApplyPattern(pattern);
    return pattern;
}

void GiftBoxVisual::ApplyPattern(const GiftBoxVisualPattern& pattern) {
    const engine::Rig& rig = *animControl->GetSkeletonDataAsset();
    auto look = std::make_shared<engine::Skin>();
    for (const std::string& part : {shapeSkin, pattern.pattern, pattern.bow, ribbonSkin})
        if (const engine::SkinRef skin = rig.FindSkin(part)) look->Add(*skin);
    animControl->GetSkeletonAnimation().GetSkeleton().SetSkin(look);
    animControl->SetAnimation(pattern.color, kColorTrack).SetLoop(true);
    animControl->UpdateSkeleton();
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
    f("shapeSkin", shapeSkin);
    f("ribbonSkin", ribbonSkin);
    f("container", container);
    f("boundsCollider", boundsCollider);
    f("particlesPrefab", particlesPrefab);
}

}  // namespace game
