// The rope that two dogs pull.

#include <gtest/gtest.h>

#include "game/activities/actioncontrollerbase.h"
#include "game/animation/animationscontroller.h"
#include "tests/bench/game.h"
#include "tests/game/pets/room.h"

namespace {

using namespace game;

// Lets two puppies pull one rope. Members are initialised in the order of their declaration, which
// matters here: the game must run before the pets are hatched, and the pets before a test uses
// them.
class Rope : public testing::Test {
protected:
    // The first comes to the right end, the other one is asked along.
    void BothCome() {
        for (RoomPetBehaviour* pet : {&first, &second}) {
            // Clears what the pets did before, so that the helper can be called again for a second
            // round.
            pet->CancelAllActions(false);
            pet->SetState(PetState::Idling);
            pet->SetPosition(rope.object().Position() + engine::Vec3(pet == &first ? 2 : -2, 0, 0));
        }
        play.Run(100ms);
        first.SetWalkToAction(rope);
        // No frame has passed since the first was sent, so the other must be asked along within
        // the same call. A failed ASSERT leaves just this helper, not the test.
        ASSERT_EQ(second.GetCurrentActionController(), &rope);
        ASSERT_FALSE(rope.CanPetBeAssigned());
        // Both have arrived once they play the same animation with "ug" in its name, whatever
        // letter comes before it.
        play.RunUntil(
            [&] { return Animation(first).find("ug") != std::string::npos && Animation(first) == Animation(second); });
    }

    static std::string Animation(RoomPetBehaviour& pet) {
        return std::string(pet.Animations().GetCurrentAnimationName(0));
    }

    Game play{"DogRoom"};
    // The comma operator hatches the egg before the reference to the puppy is taken.
    RoomPetBehaviour& first = (Hatch(play), Puppy());
    RoomPetBehaviour& second = SecondPuppy(play);
    ActionControllerBase& rope = *ActionControllerBase::GetSpecificAction(PetState::TugRope);
};

}  // namespace

TEST_F(Rope, IsPulledUntilOneWins) {
    BothCome();
    play.RunUntil([&] { return !first.GetCurrentActionController() && !second.GetCurrentActionController(); }, 40s);
    EXPECT_TRUE(rope.CanPetBeAssigned());
}

TEST_F(Rope, IsLeftToTheOtherWhenOneIsLifted) {
    // Either pet can be lifted, as the one who was sent and the one who was asked along may be let
    // go in different ways.
    for (RoomPetBehaviour* lifted : {&first, &second}) {
        RoomPetBehaviour& stays = lifted == &first ? second : first;
        SCOPED_TRACE(lifted == &first ? "the first" : "the second");
        BothCome();
        lifted->OnPetPickUp();
        play.Run(1s);
        EXPECT_EQ(lifted->GetCurrentActionController(), nullptr);
        EXPECT_EQ(stays.GetCurrentActionController(), &rope) << "it goes on alone";
        play.RunUntil([&] { return !stays.GetCurrentActionController(); }, 40s);
        EXPECT_TRUE(rope.CanPetBeAssigned());
        // Puts the pet down again, so that the next round finds both in the room.
        lifted->OnPetDown(false);
        play.Run(1s);
    }
}
