#pragma once
// The ferris wheel turns for ever, a quarter at a time. After each quarter the cabin at the bottom lets its pet out
// when it has ridden long enough, and takes in the one that waits.
//
// One pet at a time is assigned (walking here, waiting or getting in); those in the cabins are not any more.

#include <string>
#include <vector>

#include "engine/tween/tween.h"
#include "game/pets/actionwithobject.h"
#include "game/records/theme.h"

namespace game {

class AnimationsController;
class DecorItem;

class FerrisWheelController : public ActionWithObject {
public:
    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override;
    void ExecuteActionSequence(PetBehaviour& pet) override;  // it waits for its cabin
    void ResetActionController(PetBehaviour& pet) override;
    void ResetActionControllerMidAction(PetBehaviour& pet) override;

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    struct Cabin {
        engine::Ref<PetBehaviour> pet;
        engine::Ref<engine::GameObject> placeHolder;  // the seat
        int roundsSpun = 0;                           // how often it has been at the bottom with this pet
        void Fields(engine::FieldList& f);
    };

    engine::Routine Turn();
    engine::Routine LetOut();
    engine::Routine LetIn();
    Cabin& BottomCabin() { return cabins[cabins.size() - static_cast<std::size_t>(spinIndex)]; }
    bool HasFreeCabin() const;
    bool IsAnyoneWaiting() const;
    void StopAt(const char* animation);
    void JumpIntoCabin(PetBehaviour& pet);
    void RemovePetFromCabin(const PetBehaviour& pet);
    void PlayRotationSound(Theme theme);
    void PlayLightsAnimation();

    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::GameObject> clickHandler;  // off while a pet gets in or out
    std::vector<Cabin> cabins;                     // four
    engine::Ref<engine::GameObject> jumpOutBoneFollower, exitPos;
    int spinWheelRoundsAmount = 4;
    engine::Vec3 childSeatOffset{0}, bunniesSeatOffset{0};
    std::vector<std::string> happyAnimations;
    engine::Ref<DecorItem> decorItem;  // may be missing

    int spinIndex = 1;             // the quarter turn played last, 1 to 4
    engine::Tween setParentTween;  // until the pet that gets in turns with the wheel
};

}  // namespace game
