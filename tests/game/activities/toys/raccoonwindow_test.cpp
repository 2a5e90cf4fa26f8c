// The raccoon's windows: frisbees for the dogs, a laser for the cats.

#include <gtest/gtest.h>

#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/activities/toys/frisbee.h"
#include "game/activities/toys/lasermovement.h"
#include "game/party/birthdaysequencecontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "tests/bench/room.h"

using namespace game;
using engine::World;

namespace {

// With a free pet beside the window.
void Prepare(Game& play, Stage stage) {
    Hatch(play);
    // For any stage but Adult the pet stays as it came out of Hatch.
    if (stage == Stage::Adult) TestSetToAdult();
    TestRemoveNeeds();
    // Whatever the pet has begun since hatching is cancelled before its state is set, so that no
    // activity still holds it when a test sends it off.
    Puppy().CancelAllActions(false);
    Puppy().SetState(PetState::Idling);
    Puppy().Movement().SetPosition({17, 0, 1.6f});
    play.Run(200ms);
}

// The result is dereferenced unchecked, so the room that was loaded must have this window.
ActionControllerBase& Window(PetState state) {
    return *ActionControllerBase::GetSpecificAction(state);
}

class Frisbees : public testing::TestWithParam<Stage> {};
// The pair is the room and the name of its window below "/Toys/".
class Shutters : public testing::TestWithParam<std::pair<const char*, const char*>> {};

}  // namespace

// Dogs of both stages run after the frisbee and reach the catching state. What differs is whether
// the frisbee hangs on a parent one second later.
TEST_P(Frisbees, AreCaughtByGrownDogsOnly) {
    Game play("DogRoom");
    Prepare(play, GetParam());
    Puppy().SetWalkToAction(Window(PetState::FrisbeeWindow));
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::FrisbeeChasing; });
    EXPECT_FALSE(Window(PetState::FrisbeeWindow).CanPetBeSnappedOn()) << "the raccoon is still at the window";
    // Kept as a Ref and not as a plain reference, because the last wait asks it whether the
    // frisbee still exists.
    engine::Ref<FrisbeeController> frisbee = World::FindAll<FrisbeeController>().at(0);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::FrisbeeCatch; });
    play.Run(1s);
    // One comparison covers both stages: an adult needs a parent there, a child needs none.
    EXPECT_EQ(frisbee->object().Parent() != nullptr, GetParam() == Stage::Adult) << "in its mouth";
    play.RunUntil([] { return !Puppy().IsBusy(); }, 5s);
    play.RunUntil([&] { return !frisbee; }, 25s);
}

INSTANTIATE_TEST_SUITE_P(Stages, Frisbees, testing::Values(Stage::Child, Stage::Adult),
                         [](const auto& info) { return ToString(info.param); });

TEST(Frisbee, TurnsFlatOnItsWayFromTheRaccoonsHand) {
    Game play("DogRoom");
    Prepare(play, Stage::Adult);
    Puppy().SetWalkToAction(Window(PetState::FrisbeeWindow));
    play.RunUntil([] { return !World::FindAll<FrisbeeController>().empty(); });
    const engine::GameObject& frisbee = World::FindAll<FrisbeeController>().at(0)->object();
    // As long as the frisbee has a parent it is still held, and its angle follows the hand.
    // Measuring starts with the first frame of free flight.
    play.RunUntil([&] { return !frisbee.Parent(); });
    for (float lean = frisbee.Euler().z; Puppy().GetCurrentState() != PetState::FrisbeeCatch; play.Frame()) {
        // The exchange hands out the angle of the previous frame while storing the new one.
        // DeltaAngle takes the short way round, so a step from 359 to 1 degrees counts as 2 and
        // not as 358.
        const float before = std::exchange(lean, frisbee.Euler().z);
        EXPECT_LT(std::abs(engine::DeltaAngle(before, lean)), 10);
    }
}

TEST(Frisbee, FliesForAnotherDogWhenTheFirstIsLifted) {
    Game play("DogRoom");
    Prepare(play, Stage::Adult);
    play.Find("/Pets/dalmatian holder/dalmatian").SetActive(true);
    play.Run(100ms);
    HatchAll(play);
    // Pets are listed with the hatched puppy first, so index 1 is the dalmatian that was switched
    // on above.
    RoomPetBehaviour& other = *RoomPetBehaviour::PetsInRoom().at(1);
    play.Run(6s);
    TestRemoveNeeds();
    for (RoomPetBehaviour* dog : {&Puppy(), &other}) {
        dog->CancelAllActions(false);
        dog->SetState(PetState::Idling);
    }
    Puppy().Movement().SetPosition({17, 0, 1.6f});
    Puppy().SetWalkToAction(Window(PetState::FrisbeeWindow));
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::FrisbeeChasing; });
    // The second dog may have found something to do in the meantime. It is freed again right
    // before the first one is lifted, so that it can take over the chase.
    other.CancelAllActions(false);
    other.SetState(PetState::Idling);
    Puppy().OnPetPickUp();
    play.Run(100ms);
    EXPECT_EQ(other.GetCurrentState(), PetState::FrisbeeChasing);
}

TEST(Frisbee, IsThrownAgainForADogThatWasStillOnItsWay) {
    Game play("DogRoom");
    Prepare(play, Stage::Adult);
    // The dog starts 35 units from where Prepare put it, at x = -18 instead of 17, so it is still
    // walking when the tap on the window sets the raccoon going.
    Puppy().Movement().SetPosition({-18, 0, 1.6f});
    Puppy().SetWalkToAction(Window(PetState::FrisbeeWindow));
    CameraMovementController::Instance()->UpdateHorizontalPosition(18);
    play.Run(100ms);
    play.Tap("/Toys/FrisbeeWindow");
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::FrisbeeWindow; }, 40s);
    // Arriving is not enough: the dog must get a frisbee to chase within 10 s, although the
    // raccoon was called before it came.
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::FrisbeeChasing; }, 10s);
}

TEST(Laser, IsHuntedByTheNearestCatUntilTheRaccoonGoesHome) {
    Game play("CatRoom");
    Prepare(play, Stage::Adult);
    ActionControllerBase& window = Window(PetState::LaserWindow);
    play.Find("/Toys/Tablet").SetPosition({0, 0, 2});
    // Only x is changed, so the camera keeps its height and depth while the window comes into
    // view.
    engine::Vec3 view = engine::Camera::Main()->object().Position();
    view.x = 17;
    CameraMovementController::Instance()->UpdatePosition(view);
    play.Tap("/Toys/LaserWindow");
    EXPECT_FALSE(window.CanPetBeSnappedOn());
    // Nobody sends the cat; the tap on the window alone has to bring it here.
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::LaserWindow; });
    const LaserMovementController& dot = *World::FindAll<LaserMovementController>().at(0);
    float nearest = 10;
    // The condition also measures: at every check it keeps the smallest distance between cat and
    // dot, and it ends the wait when the cat leaves the window's state. The start value of 10
    // merely has to lie above the limit of 0.5.
    play.RunUntil(
        [&] {
            nearest = std::min(nearest, engine::Distance(Puppy().object().Position(), dot.GetLaserPointPosition()));
            return Puppy().GetCurrentState() != PetState::LaserWindow;
        },
        120s);
    EXPECT_LT(nearest, 0.5f) << "it has had the dot under its paws";
    play.RunUntil([&] { return window.CanPetBeAssigned(); }, 5s);
}

TEST(Laser, DrawsNoCatBehindTheStartScreen) {
    Game play("CatRoom");
    Prepare(play, Stage::Adult);
    CameraMovementController::The().UpdateHorizontalPosition(18);
    play.Run(100ms);
    play.Tap("/Toys/LaserWindow");
    play.Run(1s);
    play.Tap("/Interface/Pause");
    // Eight seconds behind the start screen must leave the cat idle. The laser is not lost by
    // that, since the cat has to go to it within 2 s of the return to play.
    play.Run(8s);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Idling);
    play.Tap("Play");
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::LaserWindow; }, 2s);
}

TEST_P(Shutters, SwingOpenAndStayThere) {
    const auto [room, window] = GetParam();
    Game play(room);
    Prepare(play, Stage::Adult);
    CameraMovementController::The().UpdateHorizontalPosition(18);
    play.Run(100ms);
    const std::string path = std::string("/Toys/") + window;
    const engine::Skeleton& skeleton = play.Find(path + "/Visual").Get<engine::SkeletonAnimation>()->GetSkeleton();
    const int shutter = skeleton.FindBone("shutter-left");
    // The x component of the bone's x axis serves as the shutter's visible width. It shrinks as
    // the shutter turns and is negative once it has swung over to the other side.
    float width = skeleton.BonePlace(shutter).x.x;
    play.Tap(path);
    for (int frame = 0; frame < 60; ++frame, play.Frame()) {
        const float before = std::exchange(width, skeleton.BonePlace(shutter).x.x);
        // Less than 0.25 per frame rules out a jump: from a width of 1 it takes at least seven
        // frames to get below -0.5. From frame 41 to 59 the width must stay below -0.5, so a
        // shutter that falls back is noticed too.
        EXPECT_LT(std::abs(width - before), 0.25f) << frame;
        EXPECT_LT(width, frame > 40 ? -0.5f : 1.1f) << frame;
    }
}

INSTANTIATE_TEST_SUITE_P(Rooms, Shutters,
                         testing::Values(std::pair("DogRoom", "FrisbeeWindow"), std::pair("CatRoom", "LaserWindow")),
                         [](const auto& info) { return info.param.second; });

// Its toys are put away, and nobody runs after the frisbee that is still in the air.
TEST(Frisbee, IsForgottenAtABirthday) {
    Game play("DogRoom");
    Prepare(play, Stage::Adult);
    CameraMovementController::Instance()->UpdateHorizontalPosition(18);
    play.Run(100ms);
    play.Tap("/Toys/FrisbeeWindow");
    play.Run(1s);
    // One second after the tap the window's play is under way, so the birthday has to break it
    // off. Afterwards the window must take a pet again.
    Puppy().Growth().StartBirthday();
    play.RunUntil([] { return !ActiveBranch::Is(Branch::Birthday); }, 60s);
    EXPECT_TRUE(Window(PetState::FrisbeeWindow).CanPetBeSnappedOn());
}
