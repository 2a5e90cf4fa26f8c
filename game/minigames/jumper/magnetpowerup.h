#pragma once
// Pulls the platforms of the next rows under the bunny for a few seconds, and their coins to it.

#include <vector>

#include "engine/core/math.h"
#include "game/minigames/jumper/powerup.h"

namespace engine {
class LineRenderer;
class Prefab;
}  // namespace engine

namespace game::jumper {

class PlatformBase;
struct PlatformRow;

class MagnetPowerup : public Powerup {
public:
    void DisableMagnetEffect();

    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    void PowerupTaken() override;

private:
    static constexpr int kRowsAffectedCount = 2;  // above the bunny's own
    static constexpr float kStrength = 2.45f;     // units per second
    static constexpr float kBaseDuration = 4.5f;  // seconds, before it fades
    static constexpr float kDistanceBetweenPlatforms = 0.45f;

    engine::Routine FadeAway();
    void ApplyMagnet();
    void PullRow(const PlatformRow& row, int distance);  // in rows above the bunny
    void MovePlatformTowardsBunny(PlatformBase& platform, int distance, float offset);
    void HideLines();
    void ShowLine(engine::Vec3 to);
    engine::LineRenderer& FreeLine();

    engine::Ref<engine::GameObject> visualGO;
    engine::Ref<engine::Prefab> lineRendPrefab, lineRendWaterPrefab;
    float lineRendZValue = 4;

    bool enableMagnet = false;
    double magnetStartTime = 0;
    std::vector<engine::Ref<engine::LineRenderer>> lineRendPool;
};

}  // namespace game::jumper
