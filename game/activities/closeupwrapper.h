#pragma once
// Pets that come to the front of the room to be petted. Each gets a place of its own along the edge of the view and a
// close-up made for it, which runs its sequence and goes with it.

#include <map>

#include "game/pets/actionwithobject.h"

namespace engine {
class Prefab;
}

namespace game {

class CloseUpController;

class CloseUpWrapper : public ActionWithObject {
public:
    static constexpr int CLOSE_UP_LIMIT = 10;

    int GetAmountThatCanBeSpawned() const;
    void RemoveReference(PetBehaviour& pet, CloseUpController& closeUp);  // its place is free again
    void RemovePet(CloseUpController& closeUp);

    void AssignPetToAction(PetBehaviour& pet) override;
    bool CanPetBeAssigned() override { return GetAmountThatCanBeSpawned() > 0; }
    void OnSnapPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;  // reserves it
    void ExecuteActionSequence(PetBehaviour& pet) override;           // of a pet that was dropped here
    void ResetActionController(PetBehaviour& pet) override;           // on its way there

    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    void Admit(PetBehaviour&) override {}

private:
    CloseUpController& Spawn();
    bool IsFree(float x) const;
    float FindPlace(const PetBehaviour& pet) const;
    void ResetObjectMidAction(PetBehaviour& pet) override { ResetActionController(pet); }
    void ResetObject() override {}

    std::vector<engine::Ref<CloseUpController>> spawnedCloseUpControllers;
    engine::Ref<engine::GameObject> closeUpSnapAreaCollider;  // stays in the middle of the view
    engine::Ref<engine::Prefab> closeUpControllerPrefab;
    float childZPos = 0, adultZPos = 0, minGapBetweenPets = 2;
    std::map<Breed, float> takenCloseUpPositions;  // x
};

}  // namespace game
