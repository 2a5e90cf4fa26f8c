/*
 * Moves a row of ships in one direction and puts each back at the far end when it arrives. The
 * first ship draws the direction and carries the coin; the neighbours copy the direction from it,
 * so it has to be initialized before them.
 */
#include "game/minigames/jumper/spaceshipplatform.h"

#include "engine/core/random.h"
#include "game/minigames/jumper/levelgenerator.h"

namespace game::jumper {

void SpaceshipPlatform::InitializeSpaceship(float spawnStepSize) {
    movingLeft = engine::Random::Chance(0.5f);
    SetPoints(spawnStepSize);
    SpawnCoin();
}

void SpaceshipPlatform::InitializeSpaceshipNeighbour(float spawnStepSize, const SpaceshipPlatform& first) {
    movingLeft = first.movingLeft;
    SetPoints(spawnStepSize);
}

// As far apart as the whole row is long, so that the distances stay even.
void SpaceshipPlatform::SetPoints(float spawnStepSize) {
    // With bounds at -6 and 6 and a step of 4, the ends are -8.75 and 7.25: 16 apart, room for
    // four ships.
    leftXPoint = LevelGenerator::The().GetLeftMaxBound() + kPlatformWidth / 2 - spawnStepSize;
    rightXPoint = LevelGenerator::The().GetRightMaxBound() + kPlatformWidth / 2;
    currentMoveTargetX = movingLeft ? leftXPoint : rightXPoint;
}

void SpaceshipPlatform::Move() {
    if (!MoveTowards(currentMoveTargetX, LevelGenerator::The().GetPlatformSpeed() * speedMult)) return;
    engine::Vec3 place = object().Position();
    // The target stays the same, so the ship goes on in its direction.
    place.x = movingLeft ? rightXPoint : leftXPoint;
    object().SetPosition(place);
}

void SpaceshipPlatform::OnPlatformTouched() {
    if (wasTouched) return;
    PlatformBase::OnPlatformTouched();
    for (const auto& ship : neighbourPlatforms)
        if (ship.Get() != this) ship->DestroySelf();
}

void SpaceshipPlatform::SetSpeedMultiplier(float value) {
    PlatformBase::SetSpeedMultiplier(value);
    // The base's method is named outright: the virtual call would make ships that know each other
    // call back and forth without end.
    for (const auto& ship : neighbourPlatforms)
        if (ship.Get() != this) ship->PlatformBase::SetSpeedMultiplier(value);
}

}  // namespace game::jumper
