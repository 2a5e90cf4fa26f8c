/*
 * Keeps marker objects as corners, one pair for walking and one for spawning, and draws random
 * points between them. The setters move the markers themselves, so the clamps and random points
 * asked for afterwards follow without further updates.
 */
#include "game/room/walkboundsmanager.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

Vec2 WalkBoundsManager::GetXClamp() const {
    return {from->Position().x, to->Position().x};
}
Vec2 WalkBoundsManager::GetZClamp() const {
    return {from->Position().z, to->Position().z};
}

Vec3 WalkBoundsManager::RandomBetween(Vec3 a, Vec3 b, const engine::GameObject& walker) {
    const float x = engine::Random::Range(a.x, b.x);
    // The height comes from the walker, so the y of the corners has no effect on the result.
    return {x, walker.Position().y, engine::Random::Range(a.z, b.z)};
}

Vec3 WalkBoundsManager::GetRandomWalkTarget(const engine::GameObject& walker) const {
    return RandomBetween(from->Position(), to->Position(), walker);
}

Vec3 WalkBoundsManager::GetRandomSpawnPosition(const engine::GameObject& walker) const {
    return RandomBetween(spawnFrom->Position(), spawnTo->Position(), walker);
}

// Moves the far corner of both rectangles to tutorialMaxX; the walking corner keeps its z, and the
// spawning corner takes over that same z.
void WalkBoundsManager::SetToTutorialWalkingClampX() {
    float depth = to->Position().z;
    to->SetPosition({tutorialMaxX, 0, depth});
    spawnTo->SetPosition({tutorialMaxX, 0, depth});
}

void WalkBoundsManager::SetWalkingClampFromX(float x) {
    float depth = to->Position().z;
    from->SetPosition({x, 0, depth});
    spawnFrom->SetPosition({x, 0, depth});
}

void WalkBoundsManager::Fields(engine::FieldList& f) {
    f("from", from);
    f("to", to);
    f("spawnFrom", spawnFrom);
    f("spawnTo", spawnTo);
    f("tutorialMaxX", tutorialMaxX);
}

}  // namespace game
