#pragma once
// The cats' scratching furniture: a tower with two levels, each for one cat, and a post with a toy on a string.

#include "engine/tween/tween.h"
#include "game/pets/actionwithobject.h"

namespace engine {
class SkeletonAnimation;
}

namespace game {

class AnimationsController;

// Cats jump onto the lower level and, when the upper one is free, on up to it, where they fall asleep. Each jumps down
// after a while of its own. assignedPet is a cat only until it has settled; then the next one may come.
class ScratcherJumpController : public ActionWithObject {
public:
    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override;
    void ResetActionController(PetBehaviour& pet) override { Leave(pet); }
    void ResetActionControllerMidAction(PetBehaviour& pet) override { Leave(pet); }
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override {}
    void ResetObject() override {}

private:
    struct Level {
        int track;  // of the tower's skeleton
        std::string bone;
        engine::Ref<PetBehaviour> pet;
        engine::Tween jumpDown;
    };

    bool IsOn(const Level& level, const PetBehaviour& pet) const;
    void RestOnLowerLevel();
    void JumpToUpperLevel();
    void FallAsleep();
    void JumpDownFromScratcherOne();
    void JumpDownFromScratcherTwo();
    void FinishVisit(Level& level);
    void Free(Level& level);
    void Leave(PetBehaviour& pet);  // only this one; the cat on the other level stays

    engine::Ref<AnimationsController> animController;
    engine::Ref<engine::SkeletonAnimation> skeletonRenderer;
    Level lower{0, "placeholder0"}, upper{1, "placeholder1"};
    engine::Tween jumpDownSorting;
};

// Cats scratch the post or play with the toy that hangs from it.
class ScratcherToyController : public ActionWithObject {
public:
    void AssignPetToAction(PetBehaviour& pet) override;
    void OnSnapPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override;

private:
    engine::Ref<AnimationsController> animController;
    engine::Ref<engine::SkeletonAnimation> skeletonRenderer;
    engine::Ref<engine::GameObject> ropeActionPos, scratchActionPos;
    bool playScratch = false;  // or play with the toy
};

}  // namespace game
