#pragma once
// A confetti popper that stands in a room or on the map until it is fired, once. Round it lie places for pets. A tap
// calls the nearest free pet; each one that arrives calls the next; when nobody is on the way any more, they cheer and
// it goes off. It can be carried about before that.
//
// Poppers exist in numbers: none is found as an activity by itself, each calls its own pets. The places say who they
// are.

#include <vector>

#include "game/pets/actionwithobject.h"
#include "game/records/confetti.h"

namespace engine {
class ParticleSystem;
class SortingGroup;
}  // namespace engine

namespace game {

class AnimationsController;
class CustomShadow;
class ObjectDragController;

class ConfettiHandler : public ActionWithObject {
public:
    ConfettiHandler();

    void ShootConfetti();
    void PauseShooting();  // it is about to be hidden
    void DestroyConfetti();
    void DisableEnableColliders(bool enabled);  // whether pets can be dropped on it, and toys keep off its floor
    bool WasUsed() const { return wasUsed; }
    ConfettiType GetConfettiType() const { return data.type; }
    Confetti GetData() const;  // with the place where it stands now
    void SetData(const Confetti& value) { data = value; }

    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;
    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override { return CanPetBeAssigned(); }
    void OnSnapPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void ResetActionController(PetBehaviour& pet) override;

    void Created() override;
    void Enabled() override;
    void Started() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;

protected:
    void Admit(PetBehaviour&) override {}
    void ResetObjectMidAction(PetBehaviour& pet) override { CancelPetGoingToAction(&pet); }
    void ResetObject() override;

private:
    static constexpr float MAX_DISTANCE = 0.162f;  // how far from walkable ground a place may lie

    struct ConfettiPosition {
        engine::Ref<PetBehaviour> pet;
        engine::Ref<engine::GameObject> placeholder;
        void Fields(engine::FieldList& f);
    };

    void Tapped();
    void InitializeForRandomPet();
    bool IsVisibleForPet(const PetBehaviour& pet) const;
    ConfettiPosition* FindClosestPosition(const PetBehaviour& pet);
    ConfettiPosition* PositionOf(const PetBehaviour& pet);
    bool IsFront(const ConfettiPosition& position) const { return &position == &confettiPositionList.back(); }
    bool IsUsable(const ConfettiPosition& position) const;
    bool IsEmpty() const;
    void Wait(PetBehaviour* pet);
    void Cheer();
    void Explode();
    void Vanish();
    void ReleasePets();

    engine::Ref<ObjectDragController> dragController;
    engine::Ref<engine::GameObject> touch;           // what the finger meets
    engine::Ref<engine::GameObject> actionCollider;  // what a dropped pet meets
    engine::Ref<engine::GameObject> areaCollider;    // the floor that it takes
    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::ParticleSystem> confettiParticles;
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<CustomShadow> shadow;
    engine::Vec2 xRotExtremum{20, 30}, zDepthExtremum{0.5f, 3};  // the burst leans by the popper's depth
    float timer = 1.2f;                                          // seconds until the confetti falls behind everybody
    float detectionRadius = 0.4f;                        // widths of the screen to either side in which pets are called
    std::vector<ConfettiPosition> confettiPositionList;  // the last one is in front

    Confetti data;
    bool performingSequence = false, wasUsed = false;
};

}  // namespace game
