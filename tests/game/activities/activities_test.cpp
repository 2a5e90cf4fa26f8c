// Every activity gives back its object and its pet, whenever the pet is lifted out of it.

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "game/animation/animationscontroller.h"
#include "game/decor/decorcontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petneeds.h"
#include "game/shell/activebranch.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

// Takes the pet to its object by the way the game has for it: a need is first asked for and then
// acted on, while a state without a need is walked to directly.
void SendTo(PetState state) {
    if (!Puppy().Needs().GetNeed(state)) {
        Puppy().DebugSetWalkToAction(state);  // a toy
        return;
    }
    Puppy().Needs().AskSpecificNeed(state);
    Puppy().Needs().PerformNeedTagAction();
}

using RoomActivity = std::tuple<std::string, PetState>;

// Pairs each room with its own toys and with the five needs, which every room serves. A toy
// missing from the table is found by AreAllTriedHere.
std::vector<RoomActivity> Activities() {
    using enum PetState;
    const std::map<std::string, std::vector<PetState>> toys{
        {"DogRoom",
         {InteractingWithBall, Arcade, Closeup, Piano, LavaLamp, SwingSausage, SwingTire, WaterToy, HowlMeter,
          SpringToy, TugRope, FrisbeeWindow, BallsMachine}},
        {"CatRoom", {BallsMachine, ScratcherJump, ScratcherToy, Box, Massager, Tablet, BubbleMachine, LaserWindow}},
        {"BunnyRoom", {BallsMachine, Trampoline, GrassBag, ObstacleCourse, JackInTheBox, MiniTree, DDR, Xylophone}}};
    std::vector<RoomActivity> all;
    for (const auto& [room, states] : toys) {
        for (PetState need : {Drinking, Eating, Wc, Bathing, Sleeping}) all.emplace_back(room, need);
        for (PetState toy : states) all.emplace_back(room, toy);
    }
    return all;
}

class AnyActivity : public testing::TestWithParam<RoomActivity> {};

}  // namespace

// Lifts the pet at six moments between 0.05 and 9 seconds after its arrival. All six use the same
// game, so whatever one round leaves behind disturbs the next.
TEST_P(AnyActivity, LetsGoOfALiftedPetAtAnyMoment) {
    const auto [room, state] = GetParam();
    Game play(room);
    Hatch(play);
    for (float after : {0.05f, 0.4f, 1.1f, 2.7f, 5.f, 9.f}) {
        SCOPED_TRACE(after);
        play.Run(1s);
        Puppy().CancelAllActions(false);  // it may have found something to do by itself
        Puppy().SetState(PetState::Idling);
        SendTo(state);
        // The walk may end for other reasons than arrival, so the next line makes sure that the
        // pet was still bound for this activity.
        play.RunUntil([] { return Puppy().GetCurrentState() != PetState::WalkingToAction; }, 40s);
        EXPECT_EQ(Puppy().GetStateAfterWalking(), state);
        play.Run(Bench::Seconds(after));
        Puppy().OnPetPickUp();
        play.Run(300ms);
        EXPECT_EQ(Puppy().GetCurrentState(), PetState::Dragged);
        // The pet must hang on nothing of the object: neither its transform nor its controller,
        // and the object in turn must be free for another pet.
        EXPECT_TRUE(Puppy().IsDefaultParent());
        EXPECT_EQ(Puppy().GetCurrentActionController(), nullptr);
        if (state == PetState::FrisbeeWindow) play.Run(4s);  // the raccoon shuts it first
        EXPECT_TRUE(ActionControllerBase::GetSpecificAction(state)->CanPetBeAssigned());
        Puppy().OnPetDown(false);
        EXPECT_EQ(Puppy().GetCurrentState(), PetState::Idling);
        play.Run(1s);
        EXPECT_TRUE(Puppy().CanDrag());
        // An activity may have raised the pet, so it has to be back on the floor at height 0.
        EXPECT_NEAR(Puppy().object().Position().y, 0, 0.001);
    }
    // Two kinds of message are let through, known by their wording; any other error fails the
    // test.
    for (const std::string& error : play.TakeErrors())
        if (error.find("there is no") == error.npos && error.find("has no animation") == error.npos)
            ADD_FAILURE() << error;
}

// To its object, through its play and away again, twice: the second time it finds what the first has left.
TEST_P(AnyActivity, TakesThePetAlongBeforeThePlayersEyes) {
    const auto [room, state] = GetParam();
    Game play(room);
    Hatch(play);
    for (int visit = 0; visit < 2; ++visit) {
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
        SendTo(state);
        engine::Vec3 place = Puppy().object().Position();
        // The pet may not be busy yet in the first frames, so at least 60 are run; 2400 is the
        // limit for an activity that doesn't end by itself.
        for (int frame = 0; frame < 2400 && (frame < 60 || Puppy().IsBusy()); ++frame) {
            play.Frame();
            const float way = engine::Distance(place, Puppy().object().Position());
            // The place is renewed each frame, so this limits a single step and not the whole way:
            // a pet that walks passes, one that is set down elsewhere in one go does not.
            ASSERT_LT(way, 0.4f) << ToString(Puppy().GetCurrentState()) << ", frame " << frame;
            place = Puppy().object().Position();
        }
    }
}

// The room belongs in the name because test names must be unique and some states, such as
// BallsMachine, come up in all three rooms.
INSTANTIATE_TEST_SUITE_P(Rooms, AnyActivity, testing::ValuesIn(Activities()),
                         [](const auto& info) { return std::get<0>(info.param) + ToString(std::get<1>(info.param)); });

// Keeps the table above complete: every value of the enum that has an action in one of the rooms
// must be listed there or among the exceptions. A new activity fails here until it is entered.
TEST(Activities, AreAllTriedHere) {
    using enum PetState;
    std::set<PetState> tried{Market, DressUp,                      // take the pet into a mode of their own
                             InteractingWithPets, ChocEggEating};  // have tests of their own
    for (const auto& [room, state] : Activities()) tried.insert(state);
    for (const char* room : {"DogRoom", "CatRoom", "BunnyRoom"}) {
        Game play(room);
        play.Run(100ms);
        for (const auto& [name, value] : EnumNames(PetState{}).entries) {
            const auto state = static_cast<PetState>(value);
            EXPECT_TRUE(tried.contains(state) || !ActionControllerBase::GetSpecificAction(state)) << room << name;
        }
    }
}

TEST(Activities, LeaveNobodyInTheAirWhenTheRoomIsDecorated) {
    Game play("DogRoom");
    Hatch(play);
    SendTo(PetState::Bathing);
    // Waits until the bath has lifted the pet off the floor, as decorating would otherwise
    // interrupt nothing of interest.
    play.RunUntil([] { return Puppy().object().Position().y > 0.5f; }, 40s);
    DecorController::The().EnterDecor();
    play.Run(3s);
    DecorController::The().ExitDecor();
    play.RunUntil([] { return !ActiveBranch::Is(Branch::Decor); });
    // Compared exactly, since the pet must be put on the floor and not merely come near it.
    EXPECT_EQ(Puppy().object().Position().y, 0);
}

TEST(Activities, LeaveNoMudOnAPetThatNoLongerAsksForItsBath) {
    Game play("DogRoom");
    Hatch(play);
    // The mud is an animation on track 4, so an empty name there means a clean pet.
    const auto isMuddy = [] { return !Puppy().Animations().GetCurrentAnimationName(4).empty(); };
    SendTo(PetState::Bathing);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Bathing; }, 40s);
    // Without mud at the start the last check would prove nothing.
    ASSERT_TRUE(isMuddy());
    play.Tap("/Interface/Pause");  // it leaves the tub before it is washed
    play.Run(1s);
    play.Tap("Play");
    play.Run(1s);
    EXPECT_FALSE(isMuddy());
}

TEST(Activities, LetTheNextDogHowlWhileTheFirstOneStillReacts) {
    Game play("DogRoom");
    Hatch(play);
    RoomPetBehaviour& next = SecondPuppy(play);
    ActionControllerBase& meter = *ActionControllerBase::GetSpecificAction(PetState::HowlMeter);
    SendTo(PetState::HowlMeter);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::HowlMeter; }, 40s);
    next.OnPetPickUp();
    // The meter takes the second dog before the first has left, so for a while both belong to it.
    play.RunUntil([&] { return meter.CanPetBeSnappedOn(); });
    next.SnapToAction(meter);
    play.Run(200ms);
    // Makes sure that the two really overlap; had the first dog already gone, lifting it would
    // test nothing.
    ASSERT_EQ(Puppy().GetCurrentActionController(), &meter);
    Puppy().OnPetPickUp();
    // The first dog's leaving may release only itself and must not clear the place that the second
    // now holds.
    EXPECT_EQ(meter.GetAssignedPet(), &next);
    EXPECT_TRUE(play.TakeErrors().empty());
}
