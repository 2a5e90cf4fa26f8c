#pragma once
// The easter bunny makes chocolate eggs grow: a grass tuft grows, pops an egg and withers. One egg at a time by its
// sequence, up to four by its special idle; where the room is full only empty tufts.

#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/pets/specialpowercontroller.h"

namespace engine {
class Prefab;
}

namespace game {

class AnimationsController;
class ChocEggAction;
class ChocEggWrapper;
struct ChocEgg;

class ChocEggSpawnSpecialAction : public SpecialPowerController {
public:
    bool HasExecuteSequence() override;
    void ExecuteSequence(PetBehaviour& bunny) override;
    bool TryExecuteSpecialIdle(PetBehaviour& bunny) override;

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void SpawnEgg(const ChocEgg& saved);
    ChocEggAction& SpawnNewEgg(engine::GameObject& grass);
    static engine::Vec3 WayToFreeFloor(engine::Vec3 spot);
    void GrowGrass(engine::Vec3 spot, bool withEgg);
    void PopEgg(AnimationsController& grass);
    void Wither(AnimationsController& grass, engine::Ref<ChocEggAction> egg);
    void ScheduleGrass(int eggs);
    void FinishSniffing(PetBehaviour& bunny);
    bool StandsFarEnoughBack(const PetBehaviour& bunny) const;

    engine::Ref<PetBehaviour> pet;
    engine::Ref<ChocEggWrapper> chocEggWrapper;
    engine::Ref<engine::GameObject> eggsHolder, specialActionSpawnPos;
    std::vector<engine::Ref<engine::GameObject>> specialIdleSpawnPos;  // at least four
    std::vector<std::string> eggColors;
    engine::Ref<engine::Prefab> grassPrefab, eggPrefab;
    float minPetZToSpawn = 0;
    engine::Vec3 spawnOffset{0};  // from a tuft to its egg
    std::vector<engine::Tween> scheduledGrass;
    engine::Ref<ChocEggAction> newestEgg;
};

}  // namespace game
