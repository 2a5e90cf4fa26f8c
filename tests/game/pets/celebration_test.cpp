// The others come running when a pet hatches for the first time.

#include <gtest/gtest.h>

#include "tests/game/pets/room.h"

using namespace game;

// Checks that a hatch celebration survives the loss of a guest. Two puppies wait until they are
// free, then a third pet is hatched by force. Once it celebrates, a guest that is on its way is
// put far off at x -20 and told that it has arrived: it must turn idle while the hatched pet goes
// on.
TEST(HatchCelebration, GoesOnWithoutAGuestThatCannotGetThere) {
    Game play("DogRoom");
    Hatch(play);
    RoomPetBehaviour& lost = SecondPuppy(play);
    Puppy().SetPosition({-4, 0, 1});
    lost.SetPosition({3, 0, 1});
    play.RunUntil([&] { return !Puppy().IsBusy() && !lost.IsBusy(); });
    play.Find("/Pets/bernese holder/bernese").SetActive(true);
    play.Run(100ms);
    RoomPetBehaviour::TestForceHatch();
    auto& hatched = *play.Find("/Pets/bernese holder/bernese").Get<RoomPetBehaviour>();
    hatched.Hatching().SetHatchConfirmed();
    play.RunUntil([&] { return hatched.GetCurrentState() == PetState::HatchCelebration; });
    ASSERT_EQ(lost.GetStateAfterWalking(), PetState::HatchCelebration);
    lost.SetPosition({-20, 0, 1});
    lost.WalkTargetReached();
    EXPECT_EQ(lost.GetCurrentState(), PetState::Idling);
    play.Run(1s);
    EXPECT_EQ(hatched.GetCurrentState(), PetState::HatchCelebration);
}
