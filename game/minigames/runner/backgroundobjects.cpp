/*
 * Fills the scenery once at the start, walking from left to right for each prefab and placing
 * copies at random gaps. The rules for this sit on the prefab's own BackgroundObject, which later
 * also settles overlaps by priority.
 */
#include "game/minigames/runner/backgroundobjects.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"

namespace game::runner {

using engine::Random;
using engine::Vec3;

namespace {
constexpr float kDepthByHeight = 0.05f;
}

// The comparison is strict, so two things of equal priority both stay.
void BackgroundObject::TriggerEnter2D(engine::Collider2D& other) {
    const auto* neighbour = other.Get<BackgroundObject>();
    if (neighbour && neighbour->priority > priority) object().Destroy();
}

void BackgroundObjectsGenerator::Started() {
    for (const auto& thing : backgroundObjects) Scatter(*thing);
}

void BackgroundObjectsGenerator::Scatter(const engine::Prefab& thing) {
    float x = 0;
    for (int made = 0;; ++made) {
        engine::GameObject& object = thing.Instantiate(&this->object());
        const BackgroundObject& rules = object.Need<BackgroundObject>();
        x += Random::Range(rules.distanceBetweenObjects.x, rules.distanceBetweenObjects.y);
        // Taking off the smallest gap lets the first copy stand right at the left edge. With gaps
        // of 2 to 5 and an edge at -10, a first gap of 3 gives -9.
        const float place = x + rules.minMaxPosX.x - rules.distanceBetweenObjects.x;
        // The rules are read from a copy already made, so the surplus one is destroyed here. The
        // limit also ends the loop when the gaps are zero.
        if (place > rules.minMaxPosX.y || made >= rules.limit) return object.DestroyNow();
        const float y = Random::Range(rules.minMaxPosY.x, rules.minMaxPosY.y);
        const float height = engine::InverseLerp(rules.minMaxPosY.x, rules.minMaxPosY.y, y);
        // Halfway up, a range of 1 to 0.5 gives a scale of 0.75.
        const float scale = engine::Lerp(rules.maxMinScale.x, rules.maxMinScale.y, height);
        const bool flipped = rules.canBeFlipped && Random::Chance(0.5f);
        object.SetLocalScale({flipped ? -scale : scale, scale, scale});
        object.SetLocalPosition({place, y, y * kDepthByHeight});
    }
}

void BackgroundObject::Fields(engine::FieldList& f) {
    f("minMaxPosX", minMaxPosX);
    f("minMaxPosY", minMaxPosY);
    f("maxMinScale", maxMinScale);
    f("distanceBetweenObjects", distanceBetweenObjects);
    f("canBeFlipped", canBeFlipped);
    f("priority", priority);
    f("limit", limit);
}

void BackgroundObjectsGenerator::Fields(engine::FieldList& f) {
    f("backgroundObjects", backgroundObjects);
}

}  // namespace game::runner
