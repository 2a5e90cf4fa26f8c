#pragma once
// The glitter bunny makes itself invisible: its coat fades, and only a second skeleton, clear as glass, moves along and
// shows where it is. A child tries in vain.

#include <string>

#include "engine/core/math.h"
#include "game/pets/specialpowercontroller.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class AnimationsController;

class InvisibilityController : public SpecialPowerController {
public:
    bool IsInvisible() const { return isInvisible; }
    void EnableInvisibility();
    void DisableInvisibility();

    void OnPetStateChanged(PetBehaviour& pet) override;
    bool HasExecuteSequence() override { return true; }
    void ExecuteSequence(PetBehaviour& pet) override;
    bool TryExecuteSpecialIdle(PetBehaviour& pet) override;
    void ResetSpecialActionController(PetBehaviour& pet) override;

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void PlayThenIdle(const std::string& animation);
    void ListenToSkeleton();
    void StopListening();
    void HandleEvent(const std::string& event);
    void SyncInvisibleSkeletonParams();

    engine::Ref<PetBehaviour> petBehaviour;
    engine::Ref<AnimationsController> animControl, animControlDuplicate;
    engine::Ref<engine::ParticleSystem> particles, failedParticles, walkParticles;
    engine::Vec2 invisibilityDurationRange{6.5f, 25};  // seconds, from and to
    float duplicateAlpha = 0.38f;

    bool isInvisible = false;
    float invisibilityTimeLeft = 0;
    bool patternEnabled = false;
    // what the second skeleton has been told
    float ageAlpha = -1;
    bool adultTransitionMade = false, changedSyncedSkeletonSkinToAdult = false;
};

}  // namespace game
