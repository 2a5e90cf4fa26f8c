#pragma once
// A small cannon that shoots mini balls: a tap sends one to whichever pet has time, a pet that works it gets its own.
// At most 23 balls of a machine lie about.

#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/activities/toys/toy.h"
#include "game/decor/themedlist.h"

namespace engine {
class Prefab;
}

namespace game {

class DecorItem;
class MiniBall;
class SkeletonSlotAttachment;

class BallsMachineController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    const engine::Ref<SkeletonSlotAttachment>& GetRandomAttachment() const;  // the look of a ball

    void Created() override;
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    void OnShootButtonClicked();
    MiniBall& ShootBall();
    MiniBall& SpawnBall();
    void DestroyOldestBall();
    void SetToIdle();

    Species petSpecies = Species::dog;  // whose face it wears
    float shootPower = 6;               // impulse of a ball; stronger ones also take longer to grow out of the barrel
    float miniballScaleMult = 1;
    int shootTrack = 1;
    engine::Ref<engine::Prefab> ballPrefab;
    engine::Ref<engine::GameObject> ballSpawnPos;  // the muzzle; balls fly to its right

    engine::Ref<DecorItem> decorItem;  // may be missing
    std::vector<ThemedList<SkeletonSlotAttachment>> miniBallAttachments;

    std::string idleAnim, shootAnim;
    float nextShotAvailableTime = 0;                  // seconds of the game's time
    std::vector<engine::Ref<MiniBall>> spawnedBalls;  // oldest first
    engine::Subscription taps = 0;
};

}  // namespace game
