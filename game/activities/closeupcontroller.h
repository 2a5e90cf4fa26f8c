#pragma once
// One pet at the front of the room: it stands up, waits to be petted, shows its joy and walks off.
// Made by the CloseUpWrapper; destroys itself when its pet leaves.

#include "engine/ui/pointerevent.h"
#include "game/pets/actionwithobject.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class CloseUpWrapper;
class RoomPetBehaviour;

class CloseUpController : public ActionWithObject, public engine::PointerDownHandler, public engine::PointerUpHandler {
public:
    void SetWrapper(CloseUpWrapper& value);

    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;
    void OnSnapPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

    void Fields(engine::FieldList& f) override;

private:
    engine::Routine Visit(engine::Ref<PetBehaviour> pet);
    void SetUpHearts(PetBehaviour& pet);
    void PlayHeartSound();
    void EmitHearts(float perSecond);
    void WaitForPetting();
    void ShowJoy();
    void CancelCloseUp();
    void Leave();
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

    engine::Ref<engine::GameObject> closeUpCol;  // the area over the pet that takes the touches
    float initialHeartParticlesEmission = 1, actionHeartParticlesEmission = 6, finalHeartParticlesEmission = 12;
    float childColliderYPos = 0;
    float childHeartsYPos = 1.4f, adultHeartsYPos = 2;  // they rise from behind its head
    engine::Ref<CloseUpWrapper> wrapper;
    engine::Ref<RoomPetBehaviour> visitor;  // the assigned pet
    engine::Ref<engine::ParticleSystem> hearts;
    bool waitsForPetting = false;  // the pet stands at the front
    double lastSoundEffectStartTime = 0, heartsBegan = 0;
};

}  // namespace game
