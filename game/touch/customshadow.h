/*
 * Turns the moments of a carry into separate states of one shadow: its scale, how far it is faded
 * in and whether its thing is on a shelf. ObjectDragController calls the pick-up and placement
 * hooks at the two ends of a carry and the shelf hooks when the thing enters or leaves the shelf.
 */
#pragma once
// The soft shadow under a movable thing: it stays on the floor and grows fainter the higher the thing is.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class CustomShadow : public engine::Component {
public:
    // Comes when the thing begins to follow the finger, not at the press, so a mere tap leaves the
    // scale alone.
    void OnPickUp() { ScaleTo(pickedUpScale); }
    void OnPlacement() { ScaleTo(initialScale); }
    void OnEnterShelf() { isInShelf = true; }
    void OnExitShelf() { isInShelf = false; }
    void SetShadowActiveState(bool visible);
    void FadeOut(float seconds) { FadeTo(0, seconds); }
    void FadeIn(float seconds) { FadeTo(1, seconds); }
    void ApplyOffsets(engine::Vec3 newOffset, engine::Vec3 newShelfOffset);
    void SetFollowParent(bool value) { followParent = value; }

    void Created() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    void ScaleTo(engine::Vec3 scale);
    void FadeTo(float value, float seconds);
    void SetAlpha(float alpha);

    engine::Ref<engine::GameObject> parentTransform;
    bool followParent = true;
    float alphaModifier = 1, minAlpha = 0.1f, maxAlpha = 1;
    engine::Vec3 offset{0}, shelfOffset{0};
    std::vector<engine::Ref<engine::SpriteRenderer>> optionalExtraRenderers;
    bool shouldScaleOnPickUp = false;
    // Each fills all three axes: 0.8 is the target in the hand, 1 the one at rest.
    engine::Vec3 pickedUpScale{0.8f}, initialScale{1};
    float pickUpScaleTweenDuration = 0.15f;

    engine::Ref<engine::SpriteRenderer> sr;
    engine::Color shadowColor;
    bool isInShelf = false;
    float shown = 1;  // 0: faded out
    engine::Tween pickUpScaleTween, fade;
};

}  // namespace game
