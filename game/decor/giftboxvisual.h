#pragma once
// The look and the movements of a wrapped present: it fidgets until it is opened, and bursts. The box itself is a copy
// of a template, made when the present appears; shape, pattern and bow are skins of one skeleton, worn together, its
// colour and its proportions are animations.

#include <optional>
#include <string>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class BoxCollider;
class Prefab;
}  // namespace engine

namespace game {

class AnimationsController;
class GiftItem;

// The wrapping, saved with a box so that it looks the same on the next day.
struct GiftBoxVisualPattern {
    std::string pattern, bow;  // names of skins
    std::string color;         // name of an animation
    void Fields(engine::FieldList& f);
};

// On the template of the box: its parts.
class GiftBoxContainerReferences : public engine::Component {
public:
    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::Prefab> particlesPrefab;  // may be missing
    engine::Ref<engine::GameObject> particlesParent, container;
    engine::Ref<engine::BoxCollider> boundsCollider;  // may be missing: a box that nobody can touch

    void Fields(engine::FieldList& f) override;
};

class GiftBoxVisual : public engine::Component {
public:
    void SpawnGiftContainer();
    bool WasSpawned() const { return bool(containerRefs); }

    GiftBoxVisualPattern RandomizePattern();  // all but the shape
    void ApplyPattern(const GiftBoxVisualPattern& pattern);
    GiftBoxVisualPattern GetPattern() const { return {patternSkin, bowSkin, colorAnim}; }
    const std::string& GetShapeSkinName() const { return shapeSkin; }
    void ChangeShapeSkin(const std::string& name) { shapeSkin = name; }  // seen with the next pattern

    void StartIdleAnimations();
    void PlayClickAnimation();
    void PlayExplosionAnimation(bool playSound);  // the box can't be touched any more, fades and goes
    void AssignToArrowHint();                     // while it is there, the arrows at the screen's edge point to it

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    void InitializeGiftBox();
    void ApplySkins();
    void ApplyDimensions();
    void ApplyOffsets();
    std::string SeasonalShape() const;
    void RemoveFromArrowHint();

    std::string shapeSkin = "shapeBox", patternSkin = "patternPlain", bowSkin = "bowClassic";
    std::string ribbonSkin;  // only on a flat box
    std::string colorAnim = "05colorPreset1";
    float tallAlpha = 0, shortAlpha = 0, slimAlpha = 0, wideAlpha = 0;  // how far it is stretched, 0..1
    float size = 1;
    engine::Vec2 offset{0};
    engine::Vec2 boundsPosOffset{0};   // of what a finger meets
    engine::Vec3 boundsSizeOffset{0};  // on top of a box of the usual size
    bool destroyParentAfterUnbox = false;
    bool showHintArrows = true;
    bool autoSpawnGiftContainer = false;
    bool overrideShapeToEgg = false;  // at Easter
    engine::Ref<engine::Prefab> giftContainerPrefab;
    engine::Ref<GiftItem> giftItem;  // what the box wraps, if it opens for a pet that is held over it

    engine::Ref<GiftBoxContainerReferences> containerRefs;
    std::optional<engine::Vec3> hintPosition;  // to which the arrows point while it is there
};

}  // namespace game
