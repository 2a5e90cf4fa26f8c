#pragma once
// A little fruit tree for two bunnies, one on each side. Each gets a fruit, which it holds in its mouth while it eats.

#include <array>

#include "game/activities/toys/toy.h"
#include "game/decor/themedlist.h"

namespace game {

class DecorItem;
class DecoratableParticles;
class SkeletonSlotAttachment;

class MiniTreeController : public Toy {
public:
    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;  // null: both
    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override;
    void OnSnapPetToAction(PetBehaviour& pet) override;
    void ResetActionController(PetBehaviour& pet) override { Leave(pet); }
    void ResetActionControllerMidAction(PetBehaviour& pet) override { Leave(pet); }
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void InitializeForSpecificPet(PetBehaviour& pet) { AssignPetToAction(pet); }
    void SetAttachment(const engine::Ref<SkeletonSlotAttachment>& fruit) { skeletonAttachment = fruit; }
    void Fields(engine::FieldList& f) override;

protected:
    void Admit(PetBehaviour&) override {}

private:
    struct Place {
        engine::Ref<engine::GameObject> startPosTransform;
        engine::Ref<PetBehaviour> pet;  // on its way or eating
        bool petInPosition = false;
    };

    Place* PlaceOf(const PetBehaviour& pet);  // null when it has none
    Place& GetAvailablePositionOnAssign(const PetBehaviour& pet);
    Place& GetCloserPositionOnSnap(const PetBehaviour& pet);
    void GiveFruit(PetBehaviour& pet);
    void Leave(PetBehaviour& pet);

    engine::Ref<DecorItem> decorItem;                                     // may be missing
    std::vector<ThemedList<SkeletonSlotAttachment>> miniBallAttachments;  // the fruits of each look
    engine::Ref<DecoratableParticles> leaves;                             // fall while a bunny eats; may be missing
    engine::Ref<SkeletonSlotAttachment> skeletonAttachment;               // the fruit handed out last
    std::array<Place, 2> places;                                          // left and right
};

}  // namespace game
