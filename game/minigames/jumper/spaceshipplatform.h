#pragma once
// One of a row of ships that cross the screen without end: who leaves it on one side comes back on the other. When the
// bunny takes one, the others are gone.

#include <vector>

#include "game/minigames/jumper/platformbase.h"

namespace game::jumper {

class SpaceshipPlatform : public PlatformBase {
public:
    void InitializeSpaceship(float spawnStepSize);  // the first of its row, with a coin; `step` from one to the next
    void InitializeSpaceshipNeighbour(float spawnStepSize, const SpaceshipPlatform& first);
    void AddNeighbours(const std::vector<engine::Ref<PlatformBase>>& row) { neighbourPlatforms = row; }
    bool IsMovingLeft() const { return movingLeft; }

    void OnPlatformTouched() override;
    float GetWidth() const override { return kPlatformWidth; }
    void SetSpeedMultiplier(float value) override;  // of the whole row

protected:
    void SetFirstMoveTarget() override {}
    void Move() override;

private:
    static constexpr float kPlatformWidth = 2.5f;

    void SetPoints(float spawnStepSize);

    std::vector<engine::Ref<PlatformBase>> neighbourPlatforms;  // itself too
    float leftXPoint = 0, rightXPoint = 0;
    bool movingLeft = false;
};

}  // namespace game::jumper
