// Every activity gives back its object and its pet, whenever the pet is lifted out of it.

#include <gtest/gtest.h>

#include "game/activities/actioncontrollerbase.h"
#include "tests/game/pets/room.h"

using namespace game;

namespace {

// Sends the puppy into care and toy activities, lifts it out after stays of different length and
// checks that pet and activity are both free again. SendTo chooses the way in: a state for which
// the puppy has a need is asked for and performed like a need, and any other goes through the
// debug walk. One game serves all stays of a case, so something left behind by one stay can show
// in the next. Errors are collected over the whole case and judged at its end.
void SendTo(PetState state) {
    if (!Puppy().GetNeed(state)) {
        Puppy().DebugSetWalkToAction(state);  // a toy
        return;
    }
    Puppy().AskSpecificNeed(state);
    Puppy().PerformNeedTagAction();
}

// The pair holds the room first and the state second. The test body and both name generators rely
// on this order.
class AnyActivity : public testing::TestWithParam<std::tuple<const char*, PetState>> {};

}  // namespace

TEST_P(AnyActivity, LetsGoOfALiftedPetAtAnyMoment) {
    const auto [room, state] = GetParam();
    Game play(room);
    Hatch(play);
    // The stays are counted in seconds from the moment the pet stops walking, so the short ones
    // catch it while it has hardly begun.
    for (float after : {0.05f, 0.4f, 1.1f, 2.7f, 5.f, 9.f}) {
        SCOPED_TRACE(after);
        play.Run(1s);
        Puppy().CancelAllActions(false);  // it may have found something to do by itself
        Puppy().SetState(PetState::Idling);
        SendTo(state);
        play.RunUntil([] { return Puppy().GetCurrentState() != PetState::WalkingToAction; }, 40s);
        // The wait above ends whenever the walking ends, also if the pet gave up. This makes sure
        // that it arrived at the activity in question.
        EXPECT_EQ(Puppy().GetCurrentActionController(), ActionControllerBase::GetSpecificAction(state));
        play.Run(Bench::Seconds(after));
        Puppy().OnPetPickUp();
        play.Run(300ms);
        EXPECT_EQ(Puppy().GetCurrentState(), PetState::Dragged);
        // An activity may have hung the pet under its own object. In the hand it must be back
        // under its usual parent.
        EXPECT_TRUE(Puppy().IsDefaultParent());
        EXPECT_EQ(Puppy().GetCurrentActionController(), nullptr);
        if (state == PetState::FrisbeeWindow) play.Run(4s);  // the raccoon shuts it first
        // Asked while the pet is still held: the activity has to be free from the lifting on, not
        // only after the pet is put down.
        EXPECT_TRUE(ActionControllerBase::GetSpecificAction(state)->CanPetBeAssigned());
        Puppy().OnPetDown(false);
        EXPECT_EQ(Puppy().GetCurrentState(), PetState::Idling);
        play.Run(1s);
        EXPECT_TRUE(Puppy().CanDrag());
        EXPECT_NEAR(Puppy().object().Position().y, 0, 0.001);
    }
    // A message that contains one of the two phrases is let pass, and any other fails the case.
    for (const std::string& error : play.TakeErrors())
        if (error.find("there is no") == error.npos && error.find("has no animation") == error.npos)
            ADD_FAILURE() << error;
}

// Three rooms times five needs make 15 cases. The room goes into the name because the same state
// occurs in each room and names must be unique within a suite.
INSTANTIATE_TEST_SUITE_P(Care, AnyActivity,
                         testing::Combine(testing::Values("DogRoom", "CatRoom", "BunnyRoom"),
                                          testing::Values(PetState::Drinking, PetState::Eating, PetState::Wc,
                                                          PetState::Bathing, PetState::Sleeping)),
                         [](const auto& info) { return std::get<0>(info.param) + ToString(std::get<1>(info.param)); });

// Toys differ from room to room, so the pairs are written out instead of combined. BallsMachine
// stands in all three.
INSTANTIATE_TEST_SUITE_P(
    Toys, AnyActivity,
    testing::Values(std::tuple("DogRoom", PetState::InteractingWithBall), std::tuple("DogRoom", PetState::Arcade),
                    std::tuple("DogRoom", PetState::Piano), std::tuple("DogRoom", PetState::LavaLamp),
                    std::tuple("DogRoom", PetState::SwingSausage), std::tuple("DogRoom", PetState::SwingTire),
                    std::tuple("DogRoom", PetState::WaterToy), std::tuple("DogRoom", PetState::HowlMeter),
                    std::tuple("DogRoom", PetState::SpringToy), std::tuple("DogRoom", PetState::TugRope),
                    std::tuple("DogRoom", PetState::FrisbeeWindow), std::tuple("DogRoom", PetState::BallsMachine),
                    std::tuple("CatRoom", PetState::BallsMachine), std::tuple("CatRoom", PetState::ScratcherJump),
                    std::tuple("CatRoom", PetState::ScratcherToy), std::tuple("CatRoom", PetState::Box),
                    std::tuple("CatRoom", PetState::Massager), std::tuple("CatRoom", PetState::Tablet),
                    std::tuple("CatRoom", PetState::BubbleMachine), std::tuple("CatRoom", PetState::LaserWindow),
                    std::tuple("BunnyRoom", PetState::BallsMachine), std::tuple("BunnyRoom", PetState::Trampoline),
                    std::tuple("BunnyRoom", PetState::GrassBag), std::tuple("BunnyRoom", PetState::ObstacleCourse),
                    std::tuple("BunnyRoom", PetState::JackInTheBox), std::tuple("BunnyRoom", PetState::MiniTree),
                    std::tuple("BunnyRoom", PetState::DDR), std::tuple("BunnyRoom", PetState::Xylophone)),
    [](const auto& info) { return std::get<0>(info.param) + ToString(std::get<1>(info.param)); });
