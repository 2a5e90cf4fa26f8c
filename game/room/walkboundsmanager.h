#pragma once
// Where pets walk and where they appear: two rectangles on the floor.

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace game {

class WalkBoundsManager : public MonoSingleton<WalkBoundsManager> {
public:
    engine::Vec2 GetXClamp() const;  // x: from, y: to
    engine::Vec2 GetZClamp() const;
    // At the walker's height.
    engine::Vec3 GetRandomWalkTarget(const engine::GameObject& walker) const;
    engine::Vec3 GetRandomSpawnPosition(const engine::GameObject& walker) const;
    static engine::Vec3 RandomBetween(engine::Vec3 a, engine::Vec3 b, const engine::GameObject& walker);
    void SetToTutorialWalkingClampX();
    void SetWalkingClampFromX(float x);

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> from, to, spawnFrom, spawnTo;  // opposite corners
    float tutorialMaxX = 0;
};

}  // namespace game
