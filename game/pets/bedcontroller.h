#pragma once
// The room's bed, an activity for several pets: hands out its places, plays the jump in and out, and hangs sleeping
// pets on its skeleton. A pet's place is its index here, saved with the pet.

#include <vector>

#include "game/pets/actionwithobject.h"

namespace game {

class RoomPetBehaviour;

class BedController : public ActionWithObject {
public:
    struct BedSlot {
        engine::Ref<engine::GameObject> slot;  // named like the bone that the pet hangs on; its parent has the skeleton
        int sortOrder = 0;
        bool occupied = false;
        void Fields(engine::FieldList& f);
    };

    static BedController* Instance();
    static BedController& The() { return Existing(Instance()); }

    void OccupyBed(int index);  // outside the list: ignored
    void FreeBed(int index);
    bool HasPlace(int index) const { return index >= 0 && index < static_cast<int>(bedSlots.size()); }
    engine::Vec3 GetBedPosition(int index) const;
    Facing GetBedRotation(int index) const;
    void ExecuteMidSnapAction(RoomPetBehaviour& pet);  // of a jump, or of the arc after a drop
    void LieDown(RoomPetBehaviour& pet);               // after a drop
    void JumpOutOfBedAndFinishSleeping(RoomPetBehaviour& pet);

    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;
    bool CanPetBeAssigned() override { return true; }
    bool CanPetBeSnappedOn() override { return true; }
    void ResetActionController(PetBehaviour&) override { ResetObject(); }
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;  // reserves the place
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Created() override;
    void Fields(engine::FieldList& f) override;

protected:
    void Admit(PetBehaviour&) override {}
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    engine::GameObject& GetNearestBedPositionTransform(RoomPetBehaviour& pet);
    engine::GameObject& GetBedTransform(int index) const;
    int GetSortOrder(int index) const;
    void EnableBedBoneFollower(RoomPetBehaviour& pet);
    void SetSleepSortingOrder(RoomPetBehaviour& pet);
    engine::Routine JumpIn(engine::Ref<RoomPetBehaviour> pet);
    void FlyIn(engine::Ref<RoomPetBehaviour> pet, engine::GameObject& place);
    bool IsJumping(RoomPetBehaviour& pet) const;
    engine::Routine FallAsleep(engine::Ref<RoomPetBehaviour> pet);
    void ExecuteSleepSequence(RoomPetBehaviour& pet);
    engine::Routine JumpOut(engine::Ref<RoomPetBehaviour> pet);
    void FlyOut(engine::Ref<RoomPetBehaviour> pet, engine::Vec3 landing);
    void GetUp(RoomPetBehaviour& pet, const std::string& animation);

    std::vector<BedSlot> bedSlots;
    std::vector<Facing> bedRotations;  // in each place
};

}  // namespace game
