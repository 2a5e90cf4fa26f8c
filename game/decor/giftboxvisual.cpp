/*
 * Builds the look of a present from a prefab and plays its life until it bursts.
 * SpawnGiftContainer has to come first, because the look and the animations reach the box through
 * containerRefs. InitializeGiftBox lays skins, colour, stretches and offsets over it from the
 * fields, and runs again when ApplyPattern changes the wrapping. Idle, click and explosion share
 * track 0, so starting one replaces another. hintPosition remembers the place for which the arrow
 * hints are asked while the box is enabled.
 */
#include "game/decor/giftboxvisual.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftitem.h"
#include "game/decor/giftunboxtrigger.h"
#include "game/room/giftpositionhints.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Vec3;

namespace {

// Track 0 belongs to idle, click and explosion and tracks 1 to 4 to the stretches, so the colour
// can run beside them on its own.
constexpr int kColorTrack = 5;
constexpr const char* kFlatShape = "shapeFlat";
constexpr Vec3 kUsualBounds{1.4f, 1.4f, 0.1f};

// The families of skins. A name belongs to the first one that it contains.
constexpr std::array kFamilies{"shape", "pattern", "bow", "flatRibbon"};

bool IsOfFamily(const std::string& skin, std::string_view family) {
    // The order of the families decides: a skin called "pattern_bow" would count as a pattern and
    // not as a bow. A name with none of the words belongs to no family.
    const auto first =
        std::ranges::find_if(kFamilies, [&](const char* f) { return skin.find(f) != std::string::npos; });
    return first != kFamilies.end() && *first == family;
}

std::string OneOf(const std::vector<std::string>& names) {
    // Keeps Random::Any from having to choose out of an empty list, when the rig has nothing of
    // the wanted kind.
    return names.empty() ? std::string() : engine::Random::Any(names);
}

std::string RandomSkin(const engine::Rig& rig, std::string_view family) {
    std::vector<std::string> names;
    for (const engine::SkinRef& skin : rig.skins)
        if (IsOfFamily(skin->name, family)) names.push_back(skin->name);
    return OneOf(names);
}

std::string RandomColor(const engine::Rig& rig) {
    std::vector<std::string> names;
    for (const engine::RigClip& clip : rig.clips)
        if (clip.name.find("colorPreset") != std::string::npos) names.push_back(clip.name);
    return OneOf(names);
}

}  // namespace

void GiftBoxVisualPattern::Fields(engine::FieldList& f) {
    f("pattern", pattern);
    f("bow", bow);
    f("color", color);
}

void GiftBoxContainerReferences::Fields(engine::FieldList& f) {
    f("animControl", animControl);
    f("particlesPrefab", particlesPrefab);
    f("particlesParent", particlesParent);
    f("container", container);
    f("boundsCollider", boundsCollider);
}

// --- the box ---------------------------------------------------------------------------------------------------------

void GiftBoxVisual::Created() {
    // Without autoSpawnGiftContainer someone else has to call SpawnGiftContainer before the box is
    // wrapped or animated.
    if (autoSpawnGiftContainer) SpawnGiftContainer();
}

void GiftBoxVisual::SpawnGiftContainer() {
    // A second call leaves the existing box as it is, with its wrapping and its trigger.
    if (WasSpawned()) return;
    containerRefs = giftContainerPrefab->Instantiate(&object()).GetInChildren<GiftBoxContainerReferences>(true);
    // The trigger is added to this copy of the prefab and told its gift item. A box without an
    // item or without a collider gets none.
    if (giftItem && containerRefs->boundsCollider)
        containerRefs->boundsCollider->object().Add<GiftUnboxTrigger>().giftItem = giftItem;
    InitializeGiftBox();
    StartIdleAnimations();
}

void GiftBoxVisual::InitializeGiftBox() {
    // The skins come first because ApplySkins also resets the pose; colour and stretches are then
    // laid over it. The skeleton is updated last, when all of them are set.
    ApplySkins();
    containerRefs->animControl->SetAnimation(colorAnim, kColorTrack).SetLoop(true);
    ApplyDimensions();
    ApplyOffsets();
    containerRefs->animControl->UpdateSkeleton();
}

void GiftBoxVisual::ApplySkins() {
    AnimationsController& box = *containerRefs->animControl;
    const engine::Rig& rig = *box.GetSkeletonDataAsset();
    const std::string ribbon = shapeSkin == kFlatShape ? ribbonSkin : "";
    // The parts are gathered in a new skin, so the shared ones of the rig stay unchanged. A name
    // that the rig doesn't know is left out, and the box simply lacks that part.
    auto look = std::make_shared<engine::Skin>();
    for (const std::string& part : {SeasonalShape(), patternSkin, bowSkin, ribbon})
        if (const engine::SkinRef skin = rig.FindSkin(part)) look->Add(*skin);
    box.GetSkeletonAnimation().GetSkeleton().SetSkin(look);
    box.SetToSetupPose();
}

std::string GiftBoxVisual::SeasonalShape() const {
    const GameManager* game = GameManager::Instance();
    // The egg needs the flag, a running GameManager and the Easter period together; otherwise the
    // shape from the fields stays.
    if (!overrideShapeToEgg || !game || !game->IsHolidayPeriod(HolidayType::EasterEvent)) return shapeSkin;
    if (containerRefs->animControl->GetSkeletonDataAsset()->FindSkin("shapeEgg")) return "shapeEgg";
    Log::Message("'shapeEgg' skin not found for " + containerRefs->animControl->object().name +
                 ". Using the default shape skin...");
    return shapeSkin;
}

void GiftBoxVisual::ApplyDimensions() {
    const auto stretch = [this](const char* animation, int track, float share) {
        AnimationsController& box = *containerRefs->animControl;
        // This runs again with each new pattern, so the track is stopped before its loop is
        // started anew.
        box.StopAnimationOnTrack(track);
        // The weight mixes the stretch in by its share: 0 leaves the box as it is, 0.5 gives half
        // of the stretch, 1 all of it.
        box.SetAnimation(animation, track).SetLoop(true).GetCurrentTrackEntry()->SetWeight(share);
    };
    stretch("03tall", 1, tallAlpha);
    stretch("01short", 2, shortAlpha);
    stretch("02slim", 3, slimAlpha);
    stretch("04wide", 4, wideAlpha);
}

void GiftBoxVisual::ApplyOffsets() {
    const auto place = [this](engine::GameObject& part, engine::Vec2 to) {
        // Position and scale are set outright and not added to, so a repeated call doesn't push
        // the box further. The depth is kept.
        part.SetLocalPosition({to.x, to.y, part.LocalPosition().z});
        part.SetLocalScale(Vec3(size));
    };
    place(*containerRefs->container, offset);
    if (!containerRefs->boundsCollider) return;
    place(containerRefs->boundsCollider->object(), boundsPosOffset);
    // The size of the box scales the collider as well: with a size of 2 and 0.2 added to the usual
    // width of 1.4, it becomes 1.6 * 2 = 3.2 wide, before any scale of the parents.
    containerRefs->boundsCollider->SetSize(kUsualBounds + boundsSizeOffset);
}

// --- its wrapping ----------------------------------------------------------------------------------------------------

GiftBoxVisualPattern GiftBoxVisual::RandomizePattern() {
    const engine::Rig& rig = *containerRefs->animControl->GetSkeletonDataAsset();
    // The ribbon has to be chosen before ApplyPattern, which builds the new look from it at once.
    // Other shapes wear none, so theirs is left alone.
    if (shapeSkin == kFlatShape) ribbonSkin = RandomSkin(rig, "flatRibbon");
    ApplyPattern({RandomSkin(rig, "pattern"), RandomSkin(rig, "bow"), RandomColor(rig)});
    // The caller gets the chosen names and can hand them to ApplyPattern to have the same wrapping
    // again.
    return GetPattern();
}

void GiftBoxVisual::ApplyPattern(const GiftBoxVisualPattern& pattern) {
    patternSkin = pattern.pattern;
    bowSkin = pattern.bow;
    colorAnim = pattern.color;
    InitializeGiftBox();
}

// --- its life --------------------------------------------------------------------------------------------------------

void GiftBoxVisual::StartIdleAnimations() {
    // Each idle, when complete, draws the next one with even chances, so the box keeps moving
    // until something else takes track 0.
    containerRefs->animControl->SetAnimation(engine::Random::Chance(0.5f) ? "00idle1" : "00idle2", 0)
        .SetOnComplete(this, [this] { StartIdleAnimations(); });
}

void GiftBoxVisual::PlayClickAnimation() {
    // The click replaces the idle on track 0 and with it the idle's follow-up, so it has to start
    // the idles again itself.
    containerRefs->animControl->SetAnimation("00click", 0).SetOnComplete(this, [this] { StartIdleAnimations(); });
}

void GiftBoxVisual::PlayExplosionAnimation(bool playSound) {
    if (playSound) SoundsController::The().PlayOneShot("SN-present-unwrap", 0.5f);
    RemoveFromArrowHint();
    // The box can't be hit any more while it bursts.
    containerRefs->boundsCollider->SetEnabled(false);
    AnimationsController& box = *containerRefs->animControl;
    // No follow-up is set here, so the idles don't return. It must start before the fade, which
    // takes its length from the current animation.
    box.SetAnimation("00explode", 0);
    engine::tween::Value(box, 1, 0, box.GetCurrentAnimationDuration(), [&box](float alpha) { box.SetAlpha(alpha); });

    engine::GameObject& confetti = containerRefs->particlesPrefab->Instantiate(containerRefs->particlesParent.Get());
    auto& burst = engine::Existing(confetti.GetInChildren<engine::ParticleSystem>(true));
    // The end of the confetti, not of the explosion, removes the present, or its parent with all
    // that hangs below it. The handler is added before Play, so that it can't miss the stop.
    burst.onStopped.Add(this, [this] { (destroyParentAfterUnbox ? *object().Parent() : object()).Destroy(); });
    burst.Play();  // once, also when the present is put away meanwhile
}

void GiftBoxVisual::AssignToArrowHint() {
    if (!showHintArrows || hintPosition) return;
    // The place is kept, so that the hint is later taken back for the same spot even if the box
    // has moved. A box that is inactive now reports it through Enabled when it is shown.
    hintPosition = object().Position();
    if (IsActiveAndEnabled()) Enabled();
}

void GiftBoxVisual::RemoveFromArrowHint() {
    // Has to come before the reset, since Disabled needs the remembered place to take the hint
    // back.
    Disabled();
    hintPosition.reset();
}

// Presents are put away for a while, for a party or while the room is redecorated.
void GiftBoxVisual::Enabled() {
    GiftPositionHints* hints = GiftPositionHints::Instance();
    // Does nothing for a box that was not assigned, or whose hint was removed for good by the
    // explosion.
    if (hintPosition && hints) hints->AssignToArrowHint(*hintPosition);
}

void GiftBoxVisual::Disabled() {
    GiftPositionHints* hints = GiftPositionHints::Instance();  // gone already at a scene's end
    if (hintPosition && hints) hints->RemoveFromArrowHint(*hintPosition);
}

void GiftBoxVisual::Fields(engine::FieldList& f) {
    f("shapeSkin", shapeSkin);
    f("patternSkin", patternSkin);
    f("bowSkin", bowSkin);
    f("ribbonSkin", ribbonSkin);
    f("colorAnim", colorAnim);
    f("tallAlpha", tallAlpha);
    f("shortAlpha", shortAlpha);
    f("slimAlpha", slimAlpha);
    f("wideAlpha", wideAlpha);
    f("size", size);
    f("offset", offset);
    f("boundsPosOffset", boundsPosOffset);
    f("boundsSizeOffset", boundsSizeOffset);
    f("destroyParentAfterUnbox", destroyParentAfterUnbox);
    f("showHintArrows", showHintArrows);
    f("autoSpawnGiftContainer", autoSpawnGiftContainer);
    f("overrideShapeToEgg", overrideShapeToEgg);
    f("giftContainerPrefab", giftContainerPrefab);
    f("giftItem", giftItem);
}

}  // namespace game
