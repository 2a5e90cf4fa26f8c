#pragma once
// The look and the movements of a wrapped present: it fidgets until it is opened, and bursts.

#include <string>

#include "engine/core/component.h"

namespace engine {
class Collider;
class Prefab;
}  // namespace engine

namespace game {

class AnimationsController;

// The wrapping, saved with a box so that it looks the same on the next day.
struct GiftBoxVisualPattern {
    std::string pattern, bow;  // names of skins
    std::string color;         // name of an animation
    void Fields(engine::FieldList& f);
};

class GiftBoxVisual : public engine::Component {
public:
    GiftBoxVisualPattern RandomizePattern();
    void ApplyPattern(const GiftBoxVisualPattern& pattern);

    void StartIdleAnimations();
    void PlayClickAnimation();
    void PlayExplosionAnimation(bool playSound);  // the box can't be touched any more, and fades
    void AssignToArrowHint();                     // the arrows at the screen's edge point to it

    void Started() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    void RemoveFromArrowHint();

    engine::Ref<AnimationsController> animControl;
    std::string shapeSkin = "shapeBox";
    std::string ribbonSkin;                     // only on a flat box
    engine::Ref<engine::GameObject> container;  // all that is seen of the box
    engine::Ref<engine::Collider> boundsCollider;
    engine::Ref<engine::Prefab> particlesPrefab;  // may be missing
    engine::Vec3 hintPosition{0};
    bool assignedToArrowHint = false;
};

}  // namespace game
