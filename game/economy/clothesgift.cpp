/*
 * Shows a won item's sprite at a given scale and starts its trail and particles, with separate
 * settings for the main map.
 */
#include "game/economy/clothesgift.h"

#include "engine/core/fields.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/render/trailrenderer.h"
#include "game/shell/scenesmanagement.h"

namespace game {

using engine::Vec3;

void ClothesGift::Initialize(engine::Ref<engine::Sprite> sprite, float scale) {
    sp->sprite = sprite;
    visualTransform->SetLocalScale(Vec3(scale));
    // On the map any rotation the object was created with is cleared.
    if (ScenesManagement::IsActiveScene(Scenes::MainMap)) object().SetEuler(Vec3(0));
}

void ClothesGift::EnableEffects() {
    if (ScenesManagement::IsActiveScene(Scenes::MainMap)) {  // seen from far above
        trailRenderer->startWidth = 5.5f;
        particles->object().SetLocalScale(Vec3(5));
    }
    // Width and scale are set before this, so the trail and particles have the map's size from
    // their start.
    trailRenderer->emitting = true;
    particles->Play();
}

void ClothesGift::Fields(engine::FieldList& f) {
    f("sp", sp);
    f("visualTransform", visualTransform);
    f("trailRenderer", trailRenderer);
    f("particles", particles);
}

}  // namespace game
