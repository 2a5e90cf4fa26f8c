#pragma once
// The chocolate eggs that the easter bunny grows. They lie in the room until a pet eats them, also over restarts.

#include <vector>

#include "game/pets/actionwithobject.h"
#include "game/pets/actionwithoutobject.h"
#include "game/records/roomrecords.h"

namespace game {

class AnimationsController;
class ChocEggAction;
class ObjectDragController;

// All eggs of a room as one pastime: a pet that wants chocolate is handed to the first free egg.
class ChocEggWrapper : public ActionWithoutObject {
public:
    void LoadRecord();  // from now on the eggs are saved
    const ChocEggData& GetRecord() const { return chocEggData; }
    void AddToRecord(const ChocEgg& record) { chocEggData.AddChocData(record); }
    void UpdateRecord(const ChocEgg& record) { chocEggData.SetPosition(record, record.position); }

    int GetAmountThatCanBeSpawned() const;
    void AddEgg(ChocEggAction& egg, const ChocEgg& record);  // one of the room's record
    void RemoveEgg(ChocEggAction& egg);                      // from the record, too

    bool CanPetBeAssigned() override;
    void AssignPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour&) override { return engine::Vec3(0); }
    void ExecuteActionSequence(PetBehaviour&) override {}

protected:
    void ResetControllerMidAction(PetBehaviour&) override {}

private:
    ChocEggAction* FindFreeEgg() const;

    static constexpr int SPAWNED_EGG_LIMIT = 10;
    std::vector<engine::Ref<ChocEggAction>> spawnedChocEggs;  // the oldest first
    ChocEggData chocEggData;
};

class ChocEggAction : public ActionWithObject {
public:
    void SetReferences(ChocEggWrapper& wrapper, const ChocEgg& record);
    void EnableAreaCollider();
    void EnableDrag();
    void UpdatePositionData();  // it was put somewhere else
    const ChocEgg& GetChocEggData() const { return dataRef; }

    bool CanPetBeAssigned() override;  // not while the player holds it
    // Not once it is bitten, also while the rest fades away.
    bool CanPetBeSnappedOn() override { return !isBitten && ActionWithObject::CanPetBeSnappedOn(); }
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    void DestroyEgg();

    engine::Ref<AnimationsController> eggAnimController;
    engine::Ref<engine::GameObject> shadow;
    engine::Ref<ObjectDragController> dragController;
    engine::Ref<engine::GameObject> areaCollider;  // where pets can be dropped onto it
    engine::Ref<engine::GameObject> colliders;
    engine::Ref<ChocEggWrapper> chocEggWrapper;
    ChocEgg dataRef;
    bool isBitten = false;
};

}  // namespace game
