/*
 * Sends a grabbed thing from the table into the bread box. It leaves particles where it was, then
 * shrinks and falls with trails behind it for the same duration. On arrival it reports to
 * LevelManager, which shakes the camera, and switches itself off.
 */
#include "game/minigames/findmissingobjects/initialitem.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/render/trailrenderer.h"
#include "engine/tween/tween.h"
#include "game/minigames/findmissingobjects/levelmanager.h"

namespace game::findmissingobjects {

namespace {
constexpr float kSizeInBox = 0.55f;
}

void InitialItem::Drop(float duration) {
    hitParticles->Instantiate().SetPosition(object().Position());
    SetShadowActive(false);
    trails->SetActive(true);
    // Each trail gets its own lifetime, so that they differ in length.
    for (engine::TrailRenderer* trail : trails->GetAllInChildren<engine::TrailRenderer>())
        trail->time = engine::Random::Range(trailTimeRange.x, trailTimeRange.y);
    // Relative to the present scale: a thing at 2 shrinks to 1.1.
    engine::tween::Scale(object(), object().LocalScale() * kSizeInBox, duration).Ease(engine::Ease::InQuad);
    engine::tween::Move(object(), fallTarget, duration).OnComplete([this] {
        LevelManager::The().ItemDropComplete();
        object().SetActive(false);
    });
}

void InitialItem::Fields(engine::FieldList& f) {
    IItem::Fields(f);
    f("fallTarget", fallTarget);
    f("hitParticles", hitParticles);
    f("trails", trails);
    f("trailTimeRange", trailTimeRange);
}

}  // namespace game::findmissingobjects
