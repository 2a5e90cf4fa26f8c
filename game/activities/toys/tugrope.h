#pragma once
// A rope with a place at each end. A dog alone shakes it for a while; two of them pull, and the stronger one is
// likelier to win. Who comes to play may bring a playmate.
//
// Its pets are kept by the two places, not by assignedPet. Each place has a routine of its own; a contest is run by the
// routine of whoever joined last. Leave and Free end those of a pet that goes.

#include <array>

#include "engine/tween/curve.h"
#include "engine/tween/tween.h"
#include "game/activities/toys/toy.h"

namespace engine {
class AudioSource;
class BoneFollower;
class SkeletonPart;
class UtilityBone;
}  // namespace engine

namespace game {

class CustomShadow;

class TugRopeController : public Toy {
public:
    struct TugRopePetPosition {
        engine::Ref<PetBehaviour> pet;  // there or on its way
        engine::Ref<engine::GameObject> startPosTransform;
        bool petInPosition = false, isPetReadyToTug = false;
        Facing rotation = Facing::Left;                        // the side of the rope
        engine::Ref<engine::BoneFollower> ropeBoneFollower;    // its end, in the pet's mouth
        engine::Ref<engine::UtilityBone> skeletonUtilityBone;  // pulls the rope there
        engine::Ref<engine::SkeletonPart> ropeEndRenderer;     // drawn before the pet's face
        engine::RoutineSlot play;
        void Fields(engine::FieldList& f);
    };

    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override;
    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;  // null: both
    void OnSnapPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void ResetActionController(PetBehaviour& pet) override { Leave(pet); }
    void ResetActionControllerMidAction(PetBehaviour& pet) override { Leave(pet); }

    // The rope in the player's hand.
    void SetRopeToShelf();
    void RemoveRopeFromShelf();
    void OnRopePickUp();
    void OnRopePlacementFinish();

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void Admit(PetBehaviour&) override {}
    void ResetObject() override;

private:
    using Place = TugRopePetPosition;

    Place* PlaceOf(const PetBehaviour& pet);  // null when it has none
    Place& Opposite(const Place& place) { return &place == &right ? left : right; }
    Place& GetAvailablePosition(const PetBehaviour& pet);
    Place& GetAvailablePositionOnSnap(const PetBehaviour& pet);
    void TryAssigningCompanion(PetBehaviour& pet);

    engine::Routine Visit(Place* place);
    engine::Routine PickUpTheRope(Place* place);
    engine::Routine JoinRope(Place* place);
    engine::Routine PlayAlone(Place* place);
    engine::Routine Tug();
    engine::Routine React();
    void GoOn(Place& place);  // without the other one
    void Bite(Place& place);
    void LetGoOfRope(Place& place);
    void Free(Place& place);
    void Leave(PetBehaviour& pet);
    Facing DrawWinner() const;
    bool IsNearTheEdge() const;
    void Slide(Facing towards, float seconds);

    Place left, right;
    engine::Ref<CustomShadow> shadow;
    engine::Ref<engine::GameObject> touchArea;
    float companionInteractionRadius = 6;  // how far a playmate may be
    engine::Vec2 tugAnimationsCountRange{3, 7};
    float tugDistance = 0.25f;          // units per second of a pull
    engine::Curve startPosOffsetByAge;  // by which a pet stands nearer to the rope
    engine::Curve strengthByAge = engine::Curve::Linear(0, 0, 100, 1);
    engine::Curve winPercentageByStrengthDifference = engine::Curve::Linear(-0.5f, 0.1f, 0.5f, 0.9f);
    engine::Ref<engine::AudioSource> ropeAudioSource;

    engine::Tween slide;
    std::vector<int> animationsOrder{1, 2, 3, 4};  // of who plays alone
    std::size_t playedAnimationsCount = 0;         // of them
    bool isWaitingForCompanion = false, isRopeFolded = false;
    Facing lastWinningSide = Facing::Left;
};

}  // namespace game
