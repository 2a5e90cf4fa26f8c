#pragma once
// The portal dog pulls treats and balls out of a hole in the air beside it.
//
// The portal opens and closes by the sequence, or by the events "portalOpen" and "portalClose" of the dog's own
// animations. Treats and balls take turns; every opening counts, whatever opened it. A child only gets balls.

#include "engine/core/math.h"
#include "game/pets/specialpowercontroller.h"

namespace engine {
class BoneFollower;
class Prefab;
}  // namespace engine

namespace game {

class AnimationsController;
class BallController;

class PortalController : public SpecialPowerController {
public:
    void OpenPortal();
    void ClosePortal(bool dontBlend);

    bool HasExecuteSequence() override { return true; }
    void ExecuteSequence(PetBehaviour& dog) override;
    void ResetSpecialActionController(PetBehaviour& dog) override;

    void Enabled() override;
    void Started() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    bool ShouldPlayTreatSequence() const;
    engine::Routine PullSomethingOut();
    void EnsureCorrectPetRotation();
    void SpawnObject();
    bool CanSpawnBall() const;
    void SpawnBall();
    void SpawnMiniBall();

    engine::Ref<engine::BoneFollower> portalBoneFollower;  // on while the portal opens; then it stays where it is
    engine::Ref<AnimationsController> animControl;         // the portal's
    engine::Ref<engine::GameObject> visualContainer;
    engine::Vec3 treatSequenceContainerPos{0}, ballSequenceContainerPos{0};
    engine::Ref<engine::GameObject> spawnPosition;  // of balls
    engine::Ref<engine::Prefab> miniballPrefab;
    float miniBallScale = 0.13f;
    engine::Ref<BallController> ballController;  // the room's; may be missing
    engine::Ref<PetBehaviour> pet;
    bool shouldPlayTreatSequence = false;  // next time
};

// On the map the portal only follows the dog's animations.
class MapPortalController : public SpecialPowerController {
public:
    void OpenPortal();
    void ClosePortal(bool dontBlend);

    void ResetSpecialActionController(PetBehaviour&) override { ClosePortal(true); }

    void Enabled() override;
    void Started() override { ClosePortal(false); }
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::BoneFollower> portalBoneFollower;
    engine::Ref<AnimationsController> animControl, petAnimControl;  // the portal's, the dog's
    engine::Ref<engine::GameObject> visualContainer;
    engine::Vec3 treatSequenceContainerPos{0};
};

}  // namespace game
