#pragma once
// A click area of the decor item above it, and the pointer that floats over it. There only in the decor mode. Long
// things like a wall have several, which show together that the item is picked.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"
#include "game/records/theme.h"

namespace engine {
class BoxCollider;
class Image;
class ParticleSystem;
class Sprite;
}  // namespace engine

namespace game {

class DecorItem;

class ItemClickBounds : public engine::Component, public engine::PointerClickHandler {
public:
    bool HasNewNotification() const;  // the item has a theme that the player has not seen

    void OnPointerClick(engine::PointerEvent& event) override;
    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void EnterDecor();
    void ExitDecor();
    void ThemeChanged(Theme theme);
    void SetPicked(bool picked);
    void SetLockedEffect(bool locked);

    engine::Ref<DecorItem> item;
    engine::Ref<engine::GameObject> pointerCanvas;
    engine::Ref<engine::Image> pointerImage, lockImage;
    engine::Ref<engine::Sprite> pointerSprite, pointerSelectedSprite;
    engine::Color lockedColor{0.8f, 0.78f, 0.9f, 1};  // while a theme is looked at that is not owned
    engine::Ref<engine::GameObject> newBadge;
    engine::Ref<engine::BoxCollider> boundsCollider;
    bool autoSetShapeScale = true;  // the particles fill the click area
    engine::Ref<engine::ParticleSystem> specialThemeParticles;
};

}  // namespace game
