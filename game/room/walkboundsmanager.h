#pragma once
// Where pets walk and where they appear: two rectangles on the floor.

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace game {

class WalkBoundsManager : public MonoSingleton<WalkBoundsManager> {
public:
    engine::Vec2 GetXClamp() const;  // x: from, y: to
    engine::Vec2 GetZClamp() const;
    engine::Vec3 GetRandomWalkTarget(const engine::GameObject& walker) const;  // at the walker's height
    engine::Vec3 GetRandomSpawnPosition(const engine::GameObject& walker) const;
    void SetToTutorialWalkingClampX();
    void SetWalkingClampFromX(float x);

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> from, to, spawnFrom, spawnTo;  // opposite corners
    float tutorialMaxX = 0;
};

}  // namespace game
