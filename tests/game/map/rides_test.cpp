// Pets on the three rides.

#include <gmock/gmock.h>

#include "engine/render/camera.h"
#include "engine/render/sortinggroup.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petmovement.h"
#include "game/room/cameramovementcontroller.h"
#include "tests/game/map/map.h"

using namespace game;

namespace {

// Carries pets onto the slide, the seesaw and the Ferris wheel by hand or sends them there on
// foot, and checks that rides and pets come out of it in good order. PutOn picks a pet up, holds
// it over the ride and lets go; Arrives then waits for the ride's state. PickUp followed by
// PutOnTheStreet takes the pet off again, and PickUp leaves the finger down until one of the
// others releases it. Open has to run first in each test, because it gives the breeds before the
// map loads.
class Rides : public testing::Test {
protected:
    void Open(std::initializer_list<Breed> breeds) {
        play.Run(1s);
        play.Tap("Play");
        play.Run(1s);
        for (Breed breed : breeds) GivePet(breed);
        for (auto ride : {MapObjectEnum::TreeSlide, MapObjectEnum::Seesaw, MapObjectEnum::FerrisWheel})
            GiveBuilding(ride);
        GoToMap(play);
    }

    // Counts along the list of active pets; at() throws when there are fewer.
    static MapPetBehaviour& Pet(std::size_t index = 0) {
        return *MapManager::Instance()->GetActivePetsList().at(index);
    }

    static engine::Vec2 OnScreen(engine::Vec3 place) {
        const engine::Vec3 screen = engine::Camera::Main()->WorldToScreen(place);
        return {screen.x, screen.y};
    }

    // Returns nothing because ASSERT_EQ can only be used in a void function.
    void PickUp(MapPetBehaviour& pet) {
        // The pet has to be in view before it can be pressed.
        CameraMovementController::Instance()->UpdateHorizontalPosition(pet.object().Position().x);
        play.RunUntil([&] { return play.Shows(pet.object().name); }, 5s);  // others pass in front
        play.Press(play.PlaceOf(pet.object().name));
        play.Run(400ms);
        // Compared as text so that a failure names the state the pet was in.
        ASSERT_EQ(ToString(pet.GetCurrentState()), "Dragged");
    }

    // Holds a pet over a ride, and lets go.
    void PutOn(MapPetBehaviour& pet, const std::string& ride) {
        const engine::Vec3 place = play.Find("/Rides/" + ride).Position();
        PickUp(pet);
        CameraMovementController::Instance()->UpdateHorizontalPosition(place.x);
        for (int i = 0; i < 60; ++i) {
            // The screen position is worked out anew in each frame, so the finger stays over the
            // ride while the camera moves. The seesaw is aimed at lower than the other two.
            play.MoveTo(OnScreen(place + engine::Vec3(0, ride == "Seesaw" ? 0.4f : 2, 0)));
            play.Frame();
        }
        play.Release();
        play.Frame();
    }

    bool Arrives(MapPetBehaviour& pet, PetState ride) {
        for (int i = 0; i < 180 && pet.GetCurrentState() != ride; ++i) play.Frame();
        // Asks once more, because the loop also ends when its 180 frames are used up.
        return pet.GetCurrentState() == ride;
    }

    void PutOnTheStreet() {  // far from all rides
        CameraMovementController::Instance()->UpdateHorizontalPosition(8);
        for (int i = 0; i < 30; ++i) {
            // A fixed place on the screen; the spot on the ground follows from where the camera
            // was sent above.
            play.MoveTo({640, 90});
            play.Frame();
        }
        play.Release();
        play.Run(500ms);
    }

    Game play{"DogRoom"};
};

struct Ride {
    const char* name;
    PetState state;
    double seconds;  // at most, until it is over
};
// The names are also the object names under /Rides/, and one test picks the last two by index, so
// the order matters.
const Ride kRides[] = {{"TreeSlide", PetState::TreeSlide, 8},
                       {"Seesaw", PetState::Seesaw, 25},
                       {"FerrisWheel", PetState::FerrisWheel, 80}};

}  // namespace

TEST_F(Rides, TakeAPetAndGiveItBack) {
    Open({Breed::dalmatian});
    // The same pet takes all three rides in turn, so each one has to give it back fit for the
    // next.
    for (const Ride& ride : kRides) {
        SCOPED_TRACE(ride.name);
        PutOn(Pet(), ride.name);
        ASSERT_TRUE(Arrives(Pet(), ride.state));
        play.RunUntil([&] { return Pet().GetCurrentState() != ride.state; }, Bench::Seconds(ride.seconds));
        play.Run(2s);
        // Height 0 is the ground: a pet left hanging on the ride would show here.
        EXPECT_NEAR(Pet().object().Position().y, 0, 0.01);
        PickUp(Pet());
        PutOnTheStreet();
    }
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST_F(Rides, WhoIsPutOnStaysInFrontOfAllUntilItIsThere) {
    Open({Breed::dalmatian});
    PutOn(Pet(), "Seesaw");
    const auto& group = *Pet().GetInChildren<engine::SortingGroup>();
    // Checks every frame of the way down, not just its end, since a single frame behind the others
    // would be seen.
    for (; Pet().GetCurrentState() == PetState::SnappingToAction; play.Frame()) EXPECT_GT(group.sortingOrder, 0);
    EXPECT_EQ(group.sortingOrder, 0);
}

TEST_F(Rides, GoOnWhenAPetIsLiftedOffAtAnyMoment) {
    Open({Breed::dalmatian, Breed::blackCat});
    // Two rides times six moments, from just after boarding to well into the ride, each on the
    // same ride that was disturbed before.
    for (const Ride& ride : {kRides[1], kRides[2]})
        for (const double moment : {0.1, 0.7, 1.2, 1.9, 3., 7.}) {
            SCOPED_TRACE(ride.name + std::string(" after ") + std::to_string(moment));
            PutOn(Pet(), ride.name);
            ASSERT_TRUE(Arrives(Pet(), ride.state));
            play.Run(Bench::Seconds(moment));
            PickUp(Pet());
            PutOnTheStreet();
            EXPECT_NE(Pet().GetCurrentState(), ride.state);  // it may have set out for another one
        }
    // After all the interruptions each ride is taken once to its end, which would fail if one of
    // them had left a seat occupied.
    for (const Ride& ride : kRides) {
        SCOPED_TRACE(ride.name);
        PutOn(Pet(), ride.name);
        ASSERT_TRUE(Arrives(Pet(), ride.state));
        play.RunUntil([&] { return Pet().GetCurrentState() != ride.state; }, Bench::Seconds(ride.seconds));
        PickUp(Pet());
        PutOnTheStreet();
    }
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST_F(Rides, SeesawTakesTwoAndBringsThemTogether) {
    Open({Breed::dalmatian, Breed::blackCat, Breed::pinkBunny});
    ActionControllerBase& seesaw = *ActionControllerBase::GetSpecificAction(PetState::Seesaw);
    // The first value is for pets that come on foot, the second for a pet dropped by hand.
    auto free = [&] { return std::pair(seesaw.CanPetBeAssigned(), seesaw.CanPetBeSnappedOn()); };
    const engine::Vec3 farAway(16, 0, -2), near(3, 0, -2);
    // All three are stopped and disabled so that none sets out by itself. The first two stand far
    // off, which leaves time to put the third one on before they arrive.
    for (std::size_t i : {0u, 1u, 2u}) {
        Pet(i).CancelAllActions(false);
        Pet(i).SetState(PetState::Disabled);
        Pet(i).Movement().SetPosition(i == 2 ? near : farAway);
    }
    // Only the two walkers are woken; the third stays disabled until it is picked up.
    for (std::size_t i : {0u, 1u}) Pet(i).SetOnlyState(PetState::Idling);
    EXPECT_EQ(free(), std::pair(true, true));
    Pet(0).SetWalkToAction(seesaw);
    EXPECT_EQ(Pet(1).GetCurrentActionController(), &seesaw) << "it brings a friend";
    // Both seats are promised, so nobody else may set out, but a promise does not block a pet
    // dropped by hand.
    EXPECT_EQ(free(), std::pair(false, true)) << "a place on the way to which somebody is can still be taken by hand";

    PutOn(Pet(2), "Seesaw");
    ASSERT_TRUE(Arrives(Pet(2), PetState::Seesaw));
    // Either walker may lose its seat to the third pet, so the test finds out which one stayed and
    // expects the other to be without the ride.
    const bool firstStays = Pet(0).GetCurrentActionController() == &seesaw;
    MapPetBehaviour& other = Pet(firstStays ? 0 : 1);
    EXPECT_FALSE(Pet(firstStays ? 1 : 0).GetCurrentActionController() == &seesaw) << "its place was taken";
    play.RunUntil(
        [&] {
            return play.Find("/Rides/Seesaw/Ride/Visual").Get<AnimationsController>()->GetCurrentAnimationName() ==
                   "seesaw1";
        },
        40s);
    // With both seats taken in earnest, dropping a pet by hand is refused as well.
    EXPECT_EQ(free(), std::pair(false, false));
    EXPECT_EQ(other.GetCurrentState(), PetState::Seesaw);
}

TEST_F(Rides, SeesawKeepsWhoIsPutThereWhileOthersLeave) {
    Open({Breed::dalmatian, Breed::blackCat, Breed::pinkBunny});
    PutOn(Pet(0), "Seesaw");
    auto& seesaw = *play.Find("/Rides/Seesaw/Ride/Visual").Get<AnimationsController>();
    // Only the beginning of the name is compared, so each variant of the jump counts.
    play.RunUntil([&] { return seesaw.GetCurrentAnimationName().starts_with("jumpOut"); }, 60s);
    // Finds the first pet that is not on the seesaw: with pets 0 and 1 riding, it ends at 2.
    std::size_t next = 0;
    while (Pet(next).GetCurrentState() == PetState::Seesaw) ++next;
    PutOn(Pet(next), "Seesaw");
    play.RunUntil([&] { return seesaw.GetCurrentAnimationName().starts_with("jumpIn"); }, 10s);
    EXPECT_EQ(Pet(next).GetCurrentState(), PetState::Seesaw);
}

TEST_F(Rides, SeesawHasRoomForBothWhenOneIsPutThereWhileTheOtherJumpsOn) {
    Open({Breed::dalmatian, Breed::blackCat});
    const engine::Vec3 left = play.Find("/Rides/Seesaw").Position() - engine::Vec3(1, 0, 0);
    Pet(0).CancelAllActions(false);
    // Two units left of the seesaw's middle, so the walk is short and starts on the side where the
    // other pet will be dropped.
    Pet(0).Movement().SetPosition(left - engine::Vec3(1, 0, 0));
    // Already in the hand before the first pet sets out, so that it can be let go at the right
    // moment.
    PickUp(Pet(1));
    CameraMovementController::Instance()->UpdateHorizontalPosition(left.x);
    for (int i = 0; i < 60; ++i) play.MoveTo(OnScreen(left + engine::Vec3(0, 0.4f, 0)));
    Pet(0).SetWalkToAction(*ActionControllerBase::GetSpecificAction(PetState::Seesaw));
    play.RunUntil([&] { return Pet(0).GetCurrentState() == PetState::Seesaw; });
    // Lets the first pet get into its jump before the second one is dropped.
    play.Run(300ms);
    play.Release();
    play.Run(2s);
    for (std::size_t i : {0u, 1u}) EXPECT_EQ(ToString(Pet(i).GetCurrentState()), "Seesaw") << i;
}

TEST_F(Rides, SeesawCarriesWhoJumpsOnWhileTheOtherIsTakenAway) {
    Open({Breed::dalmatian, Breed::blackCat});
    // Both are idle, so the second can be taken along as a friend when the first is sent to the
    // seesaw.
    for (std::size_t i : {0u, 1u}) Pet(i).SetToIdle(true);
    Pet(0).SetWalkToAction(*ActionControllerBase::GetSpecificAction(PetState::Seesaw));
    play.RunUntil([&] { return Pet(0).GetCurrentState() == PetState::Seesaw; });
    Pet(1).CancelAllActions(false);
    play.Run(3s);
    // A pet that is carried hangs below the ride in the object tree, so its path tells whether it
    // moves along with it.
    EXPECT_TRUE(Pet(0).object().Path().starts_with("/Rides/Seesaw/")) << Pet(0).object().Path();
}

TEST_F(Rides, PetsComeBackBesideTheRideFromWhichTheyWereTaken) {
    Open({Breed::dalmatian});
    // Two ways off the wheel are tried: being moved out of the scene and back, and having all map
    // actions reset.
    for (const bool isPause : {false, true}) {
        PutOn(Pet(), "FerrisWheel");
        ASSERT_TRUE(Arrives(Pet(), PetState::FerrisWheel));
        play.Run(12s);
        // Asked while the pet is still on the wheel, since the controller is reached through the
        // pet's current action.
        const engine::Vec3 beside = Pet().GetCurrentActionController()->GetActionStartPosition(Pet());
        if (isPause) {
            MapPetBehaviour::ResetMapPetActions();
        } else {
            Pet().MovePetFromScene({100, 0, 0});  // the houses get new looks
            play.Run(1s);
            Pet().ReturnPetToScene();
        }
        play.Frame();
        EXPECT_LT(engine::Distance(Pet().object().Position(), beside), 0.5f) << isPause;
    }
}
