#pragma once
// The multiplying bunny splits into three look-alikes, one of which is itself. The player finds it by tapping; when
// both false ones are gone, the true one gives up after a while. The bunny is whole again where the true one stood.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/pets/specialpowercontroller.h"

namespace engine {
class Prefab;
}

namespace game {

class AnimationsController;
class MultiBunnyClone;
class SpriteSheetAnimation;

class MultiBunnyController : public SpecialPowerController {
public:
    void OnCloneDisappear(bool isReal);
    bool OnlyRealBunnyLeft() const { return revealedCount == 2; }

    bool ShouldForceStartExecuteSequence() override;  // until it has happened once
    bool HasExecuteSequence() override { return true; }
    void ExecuteSequence(PetBehaviour& bunny) override;
    void ResetSpecialActionController(PetBehaviour& bunny) override;

    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine Split(engine::Ref<PetBehaviour> bunny);
    void Vanish();
    void SpawnClone(int index);
    void RevealRealBunny();
    void DestroyClones();
    void ShowBunny(bool shown);

    float spawnDistance = 1.5f;    // between neighbours
    float realCloneExitTimer = 4;  // seconds
    engine::Ref<engine::Prefab> multiBunnyClonePrefab;
    engine::Ref<SpriteSheetAnimation> smokeAnimation;
    engine::Ref<AnimationsController> petAnimControl;
    std::vector<engine::Ref<engine::GameObject>> goneWhileSplit;  // the bunny's shadow, and where it can be touched

    engine::RoutineSlot splitting;
    int revealedCount = 0, realBunnyIndex = 0;  // 0 to 2, from the left
    engine::Tween scaleInTween;
    engine::Vec3 petScale{1};
    engine::Ref<PetBehaviour> clonedPet;  // none while it is whole
    std::vector<engine::Ref<MultiBunnyClone>> spawnedClones;
};

}  // namespace game
