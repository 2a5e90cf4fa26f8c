// Pets play with every toy of their rooms, from the way there until they are free again.
// SHOTS=folder saves the play as pictures, for who wants to look.

#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

struct Toy {
    const char* room;
    PetState state;
};

// Each trial is one toy at one stage, with a game of its own. The members are initialised in the
// order of their declaration, so the toy must stay above the game that takes its room from it.
class Toys : public testing::TestWithParam<std::tuple<Toy, Stage>> {
protected:
    // Does nothing without SHOTS, so an ordinary run neither moves the camera nor plays the extra
    // frame.
    void Shoot() {
        const char* folder = std::getenv("SHOTS");
        if (!folder) return;
        engine::GameObject& camera = engine::Camera::Main()->object();
        // Only x follows the toy; height and depth of the camera stay as they are.
        engine::Vec3 place = camera.Position();
        place.x = ActionControllerBase::GetSpecificAction(toy.state)->object().Position().x;
        camera.SetPosition(place);
        play.Frame();
        // Numbers start at 100 so that the names sort in the order of play. Three visits with at
        // most 150 pictures each end at 549, still with three digits.
        play.SaveScreenshot(
            engine::Format("{}/{}{}-{}-{}.png", folder, toy.room, ToString(toy.state), ToString(stage), 100 + shots++));
    }

    // By itself: the fish of the tablet swims.
    bool Moves(ActionControllerBase& activity) {
        // Bones are taken relative to the toy, so moving the toy as a whole does not count.
        // Without a skeleton the list stays empty both times, and the toy counts as still.
        const auto pose = [&] {
            std::vector<engine::Vec3> places;
            if (auto* skeleton = activity.object().GetInChildren<engine::SkeletonAnimation>())
                for (int bone = 0; bone < std::ssize(skeleton->rig->bones); ++bone)
                    places.push_back(skeleton->BonePosition(bone) - activity.object().Position());
            return places;
        };
        const std::vector<engine::Vec3> before = pose();
        play.Run(700ms);
        return pose() != before;
    }

    Toy toy = std::get<0>(GetParam());
    Stage stage = std::get<1>(GetParam());
    // The second argument is true only when pictures are wanted.
    Game play{toy.room, std::getenv("SHOTS") != nullptr};
    int shots = 0;
};

}  // namespace

TEST_P(Toys, GiveThePetBackAfterPlay) {
    Hatch(play);
    if (stage == Stage::Adult) TestSetToAdult();
    ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(toy.state);
    ASSERT_TRUE(activity);
    // A pet that is too young for the toy ends the trial here, and it passes without play.
    if (stage < activity->GetMinStageRequired()) return;
    // Measured before the first visit, as the standard for the check after the last one.
    const bool isAlive = Moves(*activity);
    // Several visits show whether a toy is left fit for the next pet, which a single one could
    // not.
    for (int visit = 0; visit < 3; ++visit) {
        play.Run(1s);
        Puppy().DebugSetWalkToAction(toy.state);
        play.RunUntil([] { return Puppy().GetCurrentState() != PetState::WalkingToAction; }, 40s);
        EXPECT_EQ(Puppy().GetCurrentActionController(), activity);
        // The limit of 150 steps of 300 ms gives play 45 s. A toy that still holds its pet then
        // fails at CanPetBeAssigned below.
        for (int i = 0; Puppy().GetCurrentActionController() == activity && i < 150; ++i) {
            Shoot();
            play.Run(300ms);
        }
        // After play the pet may still be moving to its place on the floor, so its height and
        // parent are checked only when that is over.
        play.RunUntil([] { return Puppy().GetCurrentState() != PetState::AfterActionAdjustingPos; }, 10s);
        play.Run(200ms);
        EXPECT_TRUE(activity->CanPetBeAssigned());
        EXPECT_NEAR(Puppy().object().Position().y, 0, 0.001) << ToString(Puppy().GetCurrentState());
        EXPECT_TRUE(Puppy().IsDefaultParent());
    }
    // A toy that moved by itself before the visits must do so again after them; one that was still
    // is not asked.
    if (isAlive) {
        play.Run(4s);
        EXPECT_TRUE(Moves(*activity));
    }
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST(ClosedToys, StayClosedWhenAPetThatWasOnItsWayThereIsLifted) {
    for (const auto& [toy, name] : {std::pair(Toy{"CatRoom", PetState::Box}, "/Toys/Box/Visual"),
                                    std::pair(Toy{"BunnyRoom", PetState::GrassBag}, "/Toys/GrassBag/Visual")}) {
        Game play(toy.room);
        Hatch(play);
        Puppy().DebugSetWalkToAction(toy.state);
        // After 300 ms the pet is still on its way, so the lift breaks off the walk and not the
        // play. The toy must not have opened in advance.
        play.Run(300ms);
        Puppy().OnPetPickUp();
        EXPECT_EQ(play.Find(name).Get<AnimationsController>()->GetCurrentAnimationName(), "closed");
    }
}

// Combine crosses 22 toys with two stages, which makes 44 trials.
INSTANTIATE_TEST_SUITE_P(
    All, Toys,
    testing::Combine(testing::Values(Toy{"DogRoom", PetState::Piano}, Toy{"DogRoom", PetState::LavaLamp},
                                     Toy{"DogRoom", PetState::SwingSausage}, Toy{"DogRoom", PetState::SwingTire},
                                     Toy{"DogRoom", PetState::WaterToy}, Toy{"DogRoom", PetState::HowlMeter},
                                     Toy{"DogRoom", PetState::TugRope}, Toy{"CatRoom", PetState::BallsMachine},
                                     Toy{"CatRoom", PetState::ScratcherJump}, Toy{"CatRoom", PetState::ScratcherToy},
                                     Toy{"CatRoom", PetState::Box}, Toy{"CatRoom", PetState::Massager},
                                     Toy{"CatRoom", PetState::Tablet}, Toy{"CatRoom", PetState::BubbleMachine},
                                     Toy{"BunnyRoom", PetState::BallsMachine}, Toy{"BunnyRoom", PetState::Trampoline},
                                     Toy{"BunnyRoom", PetState::GrassBag}, Toy{"BunnyRoom", PetState::ObstacleCourse},
                                     Toy{"BunnyRoom", PetState::JackInTheBox}, Toy{"BunnyRoom", PetState::DDR},
                                     Toy{"BunnyRoom", PetState::MiniTree}, Toy{"BunnyRoom", PetState::Xylophone}),
                     testing::Values(Stage::Child, Stage::Adult)),
    [](const auto& info) {
        const Toy& toy = std::get<0>(info.param);
        // The room is part of the name because BallsMachine stands in two rooms, and the names
        // within a suite have to differ.
        return toy.room + ToString(toy.state) + ToString(std::get<1>(info.param));
    });
