// The rope that two dogs pull.

#include <gtest/gtest.h>

#include "game/animation/animationscontroller.h"
#include "game/party/birthdaysequencecontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petgrowth.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/touch/objectdragcontroller.h"
#include "tests/bench/game.h"
#include "tests/bench/room.h"

namespace {

using namespace game;

// Holds a room with two hatched dogs and the rope between them. The tests begin with BothCome,
// which returns void because gtest's fatal assertions demand it.
class Rope : public testing::Test {
protected:
    // The first comes to the right end, the other one is asked along.
    void BothCome() {
        for (RoomPetBehaviour* pet : {&first, &second}) {
            pet->CancelAllActions(false);
            pet->SetState(PetState::Idling);
            // The first dog stands 2 units to the right of the rope and the second 2 to the left,
            // which decides who gets which end.
            pet->Movement().SetPosition(rope.object().Position() + engine::Vec3(pet == &first ? 2 : -2, 0, 0));
        }
        play.Run(100ms);
        first.SetWalkToAction(rope);
        // No frame runs between the call and this check: sending the first dog has to assign the
        // second one at once.
        ASSERT_EQ(second.GetCurrentActionController(), &rope);
        ASSERT_FALSE(rope.CanPetBeAssigned());
        play.RunUntil([&] { return Plays() == "tug1"; }, 20s);
    }

    std::string Plays() { return rope.object().GetInChildren<AnimationsController>()->GetCurrentAnimationName(0); }

    Game play{"DogRoom"};
    // The comma runs Hatch before Puppy is asked for, since the reference needs a hatched pet.
    // Game, first, second and rope depend on this order of declaration.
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

// The two ends are not equal. When the left dog is lifted the right one plays on alone, but when
// the right one is lifted both are free and so is the rope.
TEST_F(Rope, IsKeptByTheOneAtItsRightEnd) {
    BothCome();
    second.OnPetPickUp();
    play.Run(1s);
    EXPECT_EQ(second.GetCurrentActionController(), nullptr);
    EXPECT_EQ(first.GetCurrentActionController(), &rope) << "it goes on alone";
    EXPECT_EQ(Plays().substr(0, 4), "play");
    second.OnPetDown(false);
    // The lone play has to finish before BothCome can ask for a free rope again.
    play.RunUntil([&] { return !first.GetCurrentActionController(); }, 40s);

    BothCome();
    first.OnPetPickUp();
    play.Run(1s);
    EXPECT_EQ(second.GetCurrentActionController(), nullptr);
    EXPECT_TRUE(rope.CanPetBeAssigned());
}

TEST_F(Rope, IsNotPlayedWithWithoutBeingHeld) {
    BothCome();
    // By "drop" the pulling is over. Lifting a dog at this moment must not start the lone play
    // that it would start during the tug.
    play.RunUntil([&] { return Plays() == "drop"; }, 40s);
    second.OnPetPickUp();
    play.Run(500ms);
    EXPECT_NE(Plays().substr(0, 4), "play") << "both have let go of it";
    EXPECT_EQ(first.GetCurrentActionController(), nullptr);
}

TEST_F(Rope, LiesInItsPlaceAfterAPartyThatEndedThePlay) {
    BothCome();
    first.Growth().StartBirthday();
    play.Run(3s);
    // Ends the party at once instead of waiting for its course; the branch still needs time to
    // change, hence the wait after it.
    BirthdaySequenceController::The().FinishCurrentJubileeBirthday();
    play.RunUntil([] { return !ActiveBranch::Is(Branch::Birthday); });
    play.Run(1s);
    EXPECT_TRUE(rope.Need<ObjectDragController>().IsObstacleEnabled()) << "pets go round it";
}

TEST_F(Rope, CanBeTakenAwayFromThem) {
    BothCome();
    // The rope has to be in view before its place on the screen is looked up, as the press goes to
    // that place.
    CameraMovementController::Instance()->UpdateHorizontalPosition(rope.object().Position().x);
    const engine::Vec2 place = play.PlaceOf("/Toys/TugRope");
    play.Press(place);
    play.MoveTo(place + engine::Vec2(60, 40));
    play.Run(300ms);
    EXPECT_EQ(Plays(), "drag");
    EXPECT_EQ(first.GetCurrentActionController(), nullptr);
    EXPECT_EQ(second.GetCurrentActionController(), nullptr);
    play.Release();
    // Letting go is what frees the rope: it may need up to 2 s until pets can be sent to it.
    play.RunUntil([&] { return rope.CanPetBeAssigned(); }, 2s);
}
