#pragma once
// The pets nearby gather round one that has just hatched, celebrate for a while, and walk off.
// It never registers: pets come only when it calls them.

#include "engine/tween/tween.h"
#include "game/pets/actioncontrollerbase.h"

namespace game {

class RoomPetBehaviour;

class HatchCelebrationController : public ActionControllerBase {
public:
    void InitializeCelebration(RoomPetBehaviour& hatchedPet);

    void AssignPetToAction(PetBehaviour&) override {}
    void CancelPetGoingToAction(PetBehaviour* pet) override;  // a guest that can't get there
    bool CanPetBeAssigned() override { return false; }
    bool CanPetBeSnappedOn() override { return false; }
    engine::GameObject* GetTargetObject() override { return nullptr; }
    void ResetActionController(PetBehaviour& pet) override;
    void ResetActionControllerMidAction(PetBehaviour& pet) override { ResetActionController(pet); }
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Created() override {}
    void Fields(engine::FieldList& f) override;

protected:
    void Admit(PetBehaviour&) override {}

private:
    static constexpr float MAX_PET_DISTANCE = 10, CELEBRATION_LENGTH = 10;  // units, seconds

    struct CelebrateAction {
        engine::Ref<PetBehaviour> guest;
        engine::Ref<engine::GameObject> standPos;
        Facing rotation = Facing::Left;
        void Fields(engine::FieldList& f);
    };

    std::vector<RoomPetBehaviour*> GuestsFor(const RoomPetBehaviour& hatchedPet) const;
    CelebrateAction* PlaceOf(const PetBehaviour* pet);
    static void PlayRandomAnimation(PetBehaviour& pet);
    void EndCelebration();

    engine::Ref<PetBehaviour> hatched;
    std::vector<CelebrateAction> petActions;
    engine::Tween celebration;
};

}  // namespace game
