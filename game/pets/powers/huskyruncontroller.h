#pragma once
// The husky's long runs: it curls up, rolls as a snowball and uncurls near its target.

#include <string>

#include "engine/core/math.h"
#include "game/records/identities.h"
#include "game/shell/monosingleton.h"

namespace engine {
class ParticleSystem;
class Prefab;
}  // namespace engine

namespace game {

class AnimationsController;
class PetBehaviour;

class HuskyRunController : public MonoSingleton<HuskyRunController> {
public:
    void SetToRoll();
    void EndRoll();
    void ConvertToDrag();                         // picked up while it rolls
    bool IsRolling() const { return isRolling; }  // until the snow of its end flies
    float GetStoppingDistance() const { return rollStopDistance; }
    float GetSpeedMultiplier() const { return rollSpeedMultiplier; }
    float GetAccelerationMultiplier() const { return rollAccelerationMultiplier; }

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void OnPetRotated(Facing rotation);
    void HandleEvent(const std::string& event);
    void PlaySnowParticles();
    void Throw(engine::Ref<engine::Prefab> snow, engine::Ref<engine::GameObject> place);
    void AbortRoll();

    engine::Ref<PetBehaviour> petBehaviour;
    engine::Ref<engine::Prefab> frontSnowParticlesPrefab, backSnowParticlesPrefab;
    engine::Ref<engine::GameObject> frontSnowParticlesPos, backSnowParticlesPos;
    engine::Ref<engine::GameObject> snowCollider;  // the floor under the flying snow
    float rollSpeedMultiplier = 1.5f, rollAccelerationMultiplier = 2, rollStopDistance = 2;
    bool isRolling = false, isEnding = false;
};

}  // namespace game
