#pragma once
// The dots that show where the ball will fly, up to the first thing in its way.

#include <vector>

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
class SpriteRenderer;
}  // namespace engine

namespace game::bubbleshooter {

class Trajectory : public MonoSingleton<Trajectory> {
public:
    void UpdateDots(engine::Vec2 ball, float gravityScale, engine::Vec2 velocity);
    void HideAllPoints();

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    void PrepareDots();

    int pointsAmount = 18;
    float pointsSpacing = 0.06f;  // seconds of flight
    float pointsSize = 1;
    engine::Ref<engine::GameObject> pointsParent;
    engine::Ref<engine::Prefab> pointPrefab;
    std::vector<engine::Ref<engine::SpriteRenderer>> pointsList;
};

}  // namespace game::bubbleshooter
