// What the room answers to a tap, and two pets at one toy.

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "engine/audio/audio.h"
#include "engine/audio/audioclip.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/pointers.h"
#include "game/activities/toys/miniball.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petgrowth.h"
#include "game/pets/petmood.h"
#include "game/pets/petneeds.h"
#include "game/pets/petuimodule.h"
#include "game/room/cameramovementcontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

// Touches the things in a room and sends pets to them, then lets frames run until a state, an
// animation or a sound shows the answer. The fixture starts each of its tests with one pet at a
// fixed place and without needs, so that a test can give it exactly the need it wants with
// AskSpecificNeed. GetSpecificAction yields the controller of a toy, and its CanPetBeAssigned
// tells whether the toy is free again. Tests of what is touched project a point of the object to
// the screen and ask HitTest what lies there. The two tests in the cat room set up their own game.
class RoomObjects : public testing::Test {
protected:
    RoomObjects() {
        Hatch(play);
        TestRemoveNeeds();
        Puppy().Movement().SetPosition({3.5f, 0, 1.2f});
        play.Run(200ms);
    }

    // Reads track 0 of the controller found below the toy. Callers mostly compare only the start
    // of the name, as they care which toy moves and not which variant it plays.
    std::string Plays(const std::string& toy) {
        return play.Find(toy).GetInChildren<AnimationsController>()->GetCurrentAnimationName(0);
    }

    // The second argument is true only when the variable SHOTS is set. The picture test reads the
    // same variable as the folder for its screenshot.
    Game play{"DogRoom", std::getenv("SHOTS") != nullptr};
};

}  // namespace

TEST_F(RoomObjects, TheBowlCallsTheThirstyPet) {
    play.Tap("/Care/WaterBowl");
    play.Run(100ms);
    EXPECT_GT(play.Find("/Care/WaterBowl/Visual").LocalScale().x, 1.01f) << "a tap is answered";
    play.Run(400ms);
    EXPECT_NE(Puppy().GetStateAfterWalking(), PetState::Drinking) << "nobody is thirsty";

    Puppy().Needs().AskSpecificNeed(PetState::Drinking);
    // The pet is thirsty, so the bowl for food must leave it alone; only the bowl that fits the
    // need calls it.
    play.Tap("/Care/FoodBowl");
    play.Run(500ms);
    EXPECT_EQ(Puppy().GetStateAfterWalking(), PetState::None);

    play.Tap("/Care/WaterBowl");
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Drinking; });
}

TEST_F(RoomObjects, TheWaterBowlIsTouchedBesideTheFoodBowlWhereverTheyAreSeen) {
    // The same point of the rim is tried from three camera positions, since what overlaps it on
    // the screen can differ with the view.
    for (const float view : {-7.f, -2.f, 3.f}) {
        CameraMovementController::The().UpdateHorizontalPosition(view);
        play.Run(100ms);
        const engine::Vec3 rim = play.Find("/Care/WaterBowl/Visual").ToWorld({-0.3f, 0.4f, 0});
        const engine::PointerHit hit = engine::HitTest(engine::Vec2(engine::Camera::Main()->WorldToScreen(rim)));
        EXPECT_EQ(hit.object->Path(), "/Care/WaterBowl/Touch") << view;
    }
}

TEST_F(RoomObjects, TallToysAreTouchedJustWhereTheyAreSeen) {
    struct Spot {
        const char* toy;
        float inView;  // of the toy, from the middle
        float x, y;    // on the toy
        bool isOnIt;
    };
    for (const Spot& spot : {Spot{"BallsMachine", -4, -1.25f, 1.9f, false}, Spot{"BallsMachine", 4, 1.25f, 1.9f, false},
                             Spot{"HowlMeter", 4, 1, 1.9f, false}, Spot{"HowlMeter", 0, -1, 1.1f, true},
                             Spot{"SpringToy", 4, 0.9f, 1.5f, false}, Spot{"SpringToy", 4, 0, 1.5f, true}}) {
        const engine::GameObject& toy = play.Find(std::string("/Toys/") + spot.toy);
        // Puts the toy inView units from the middle of the view: for a toy at x 5 and an inView of
        // 4 the camera goes to 1, and the toy is seen to the right.
        CameraMovementController::The().UpdateHorizontalPosition(toy.Position().x - spot.inView);
        play.Run(100ms);
        const engine::Vec3 place = toy.Child("Visual")->ToWorld({spot.x, spot.y, 0});
        const engine::PointerHit hit = engine::HitTest(engine::Vec2(engine::Camera::Main()->WorldToScreen(place)));
        // A spot beside the toy may hit nothing at all or something else. Both count as not on it,
        // and the check of hit comes first so that object is not read after a miss.
        EXPECT_EQ(hit && hit.object->IsChildOf(toy), spot.isOnIt) << spot.toy << " " << spot.x;
    }
}

TEST_F(RoomObjects, APetOnItsWayToAToyTurnsRoundWhenItsNeedIsTapped) {
    ActionControllerBase& piano = *ActionControllerBase::GetSpecificAction(PetState::Piano);
    Puppy().SetWalkToAction(piano);
    play.Run(500ms);
    Puppy().Needs().AskSpecificNeed(PetState::Drinking);
    Puppy().Needs().PerformNeedTagAction();
    // Checked before another frame runs: the piano has to be given up at the moment the need is
    // tapped, not when the pet arrives elsewhere.
    EXPECT_TRUE(piano.CanPetBeAssigned());
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Drinking; }, 15s);
}

TEST_F(RoomObjects, APetThatIsStoppedAsItSetsOffStaysInTheWayOfOthers) {
    const auto& obstacle = Puppy().object().Need<engine::NavObstacle>();
    // Whatever is passed to StopWalking, the pet has to end up as an obstacle with its agent
    // switched off.
    for (bool setToObstacle : {true, false}) {
        Puppy().Movement().WalkToTarget({-2, 0, 1.2f});
        play.Run(50ms);
        // Makes sure that the pet has really set off. If the obstacle were still on, the check
        // after the stop would pass without proving anything.
        ASSERT_FALSE(obstacle.IsEnabled());
        Puppy().Movement().StopWalking(setToObstacle);
        play.Run(200ms);
        EXPECT_TRUE(obstacle.IsEnabled());
        EXPECT_FALSE(Puppy().object().Need<engine::NavAgent>().IsEnabled());
    }
}

TEST_F(RoomObjects, APetThatIsCalledJustBeforeItsTargetTurnsRound) {
    Puppy().SetState(PetState::Walking);
    Puppy().Movement().WalkToTarget({-2, 0, 1.2f});
    play.Run(500ms);
    const engine::NavAgent& agent = Puppy().object().Need<engine::NavAgent>();
    // Catches the pet just short of arriving: with a stopping distance of 0.1 this ends at 0.13 or
    // less. A new target given now must not be mixed up with reaching the old one.
    play.RunUntil([&] { return agent.RemainingDistance() <= agent.stoppingDistance + 0.03f; });
    Puppy().Needs().AskSpecificNeed(PetState::Drinking);
    Puppy().Needs().PerformNeedTagAction();
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Drinking; }, 15s);
    // The state alone could come from arriving at the old target, so the distance shows that the
    // pet stands where it was called to.
    EXPECT_LT(Puppy().CalculateDistanceFromTarget(), 0.5f) << "drinks without a bowl";
}

TEST_F(RoomObjects, APetThatRefusesGoesToItsBowlWhenItsNeedIsTapped) {
    // How much of the refusing animation is left when the need is tapped, from its very last
    // moments to well before its end.
    for (const std::chrono::milliseconds before : {20ms, 60ms, 90ms, 400ms}) {
        SCOPED_TRACE(before.count());
        play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Idling; });
        Puppy().PlayRefuseAnimation();
        Puppy().Needs().AskSpecificNeed(PetState::Drinking);
        AnimationsController& animations = Puppy().Animations();
        // Dividing by 1.0s turns the duration into seconds as a floating-point number, so 20ms
        // becomes 0.02 and can be compared with the time left.
        play.RunUntil([&] { return animations.GetCurrentAnimationTimeLeft() <= before / 1.0s; });
        Puppy().Needs().PerformNeedTagAction();
        play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Drinking; });
        // Ends the drinking, so that the next round can start from an idling pet again.
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
    }
}

TEST_F(RoomObjects, AFreeToyAnswersATap) {
    play.Find("/Toys/WaterToy").SetPosition({1, 0, 1});
    const engine::GameObject& whale = play.Find("/Toys/WaterToy/Visual");
    for (const auto touch : {50ms, 250ms}) {  // small hands are slow
        play.Press(play.PlaceOf("/Toys/WaterToy"));
        play.Run(touch);
        play.Release();
        play.Run(100ms);
        // The first eight letters are the whole of "waterToy", so any animation whose name begins
        // so will do. substr does not throw when the name is shorter.
        EXPECT_EQ(Plays("/Toys/WaterToy").substr(0, 8), "waterToy");
        EXPECT_LT(whale.LocalScale().y, 0.97f) << "gives way under the finger";
        play.Run(1s);
        // The toy must be back at full size before the next round, or the second touch would be
        // measured against a toy that is still squeezed.
        EXPECT_EQ(whale.LocalScale(), engine::Vec3(1));
    }
}

TEST_F(RoomObjects, ASmallFingerThatSlipsStillTaps) {
    const auto slipOn = [this](const std::string& thing, Bench::Seconds time) {
        // A slip of 25 pixels to the side is meant to stay a tap, neither a carry of the toy nor a
        // wipe of the list.
        play.Drag(thing, play.PlaceOf(thing) + engine::Vec2(25, 0), time);
        play.Run(50ms);
    };
    play.Find("/Toys/WaterToy").SetPosition({1, 0, 1});
    slipOn("/Toys/WaterToy", 200ms);
    EXPECT_EQ(Plays("/Toys/WaterToy").substr(0, 8), "waterToy") << "not carried away";
    play.Tap("/Interface/Left/Pets");
    play.Run(1s);
    const std::string card = "/Interface/Panels/PetShop/Sheet/List/Cards/retriever";
    const float size = play.Find(card + "/Pet").LocalScale().x;
    slipOn(card, 100ms);
    EXPECT_GT(play.Find(card + "/Pet").LocalScale().x, size) << "no wipe over the list";
}

TEST_F(RoomObjects, TheBallsMachineShootsForWhoHasTime) {
    play.Find("/Toys/BallsMachine").SetPosition({1, 0, 1});
    // The pet is merely strolling, which must not keep it from going after the ball.
    Puppy().Movement().RandomizeWalkTarget({-6, -6}, {1.2f, 1.2f});
    play.Run(300ms);
    play.Tap("/Toys/BallsMachine");
    play.Run(100ms);
    EXPECT_EQ(Puppy().GetStateAfterWalking(), PetState::PlayingWithMiniBall);
    play.Tap("/Toys/BallsMachine");  // too early
    play.Run(1s);
    play.Tap("/Toys/BallsMachine");
    play.Run(100ms);
    // Refs instead of plain pointers, because the end of the test asks whether the balls still
    // exist, and a Ref can tell that after its ball has been destroyed.
    std::vector<engine::Ref<MiniBall>> balls;
    for (MiniBall* ball : engine::World::FindAll<MiniBall>()) balls.emplace_back(ball);
    // Three taps, but two balls: the second tap came about 100 ms after the first and shot
    // nothing, while the third came a second later.
    EXPECT_EQ(balls.size(), 2u);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::PlayingWithMiniBall; });
    // The test takes balls[0] for the ball that the pet goes to and balls[1] for the one left
    // over, so it depends on the order in which FindAll returned them.
    EXPECT_LT(engine::Distance(balls[0]->object().Position(), Puppy().object().Position()), 1) << "in its reach";
    play.RunUntil([] { return !Puppy().IsBusy(); });
    play.Run(40s);
    EXPECT_TRUE(balls[0]) << "what a child has kicked stays in the room";
    EXPECT_FALSE(balls[1]) << "a ball that nobody wanted is gone";
}

TEST_F(RoomObjects, ASmallBallStaysInTheRoom) {
    Puppy().Needs().AskSpecificNeed(PetState::Drinking);  // and leaves it alone
    play.Find("/Toys/BallsMachine").SetPosition({1, 0, 1});
    play.Tap("/Toys/BallsMachine");
    MiniBall& ball = *engine::World::FindFirst<MiniBall>();
    // Shoots the ball upwards and then out of the room to either side in depth. After three
    // seconds its z has to lie between 0.5 and 3.5 both times.
    for (const float depth : {-8.f, 8.f}) {
        ball.Need<engine::Rigidbody>().SetVelocity({0, 4, depth});
        play.Run(3s);
        EXPECT_NEAR(ball.object().Position().z, 2, 1.5f);
    }
    ball.Need<engine::Rigidbody>().SetAngularVelocity({0, 20, 0});
    play.Run(1s);
    // The body spins, but its picture must not turn with it. DeltaAngle measures the short way
    // round, so 359.95 degrees would be 0.05 off and not nearly a full turn.
    EXPECT_NEAR(engine::DeltaAngle(0, ball.object().Child("Picture")->Euler().y), 0, 0.1f) << "it stays round";
}

TEST_F(RoomObjects, ASmallBallIsPutAwayForAPartyThoughAPetRunsAfterIt) {
    play.Find("/Toys/BallsMachine").SetPosition({1, 0, 1});
    play.Tap("/Toys/BallsMachine");
    const engine::GameObject &ball = engine::World::FindFirst<MiniBall>()->object(), &toys = play.Find("/Toys");
    Puppy().Growth().StartBirthday();
    // Stops in the frame in which the toys are hidden, so that the ball is checked at that moment
    // and not some time later. The longer limit below leaves room for the whole party.
    play.RunUntil([&] { return !toys.IsActive(); });
    EXPECT_FALSE(ball.IsActiveInHierarchy());
    play.RunUntil([&] { return toys.IsActive(); }, 60s);
    EXPECT_TRUE(ball.IsActiveInHierarchy());
}

TEST_F(RoomObjects, APictureSwingsOnItsNail) {
    engine::GameObject& picture = play.Find("/Room/PicturePup");
    const engine::Vec3 place = picture.Position();
    play.Tap("/Room/PicturePup");
    play.Run(80ms);
    // Read 80 ms after the tap, while the picture is still swinging; a second later it hangs
    // straight again.
    EXPECT_GT(picture.LocalEuler().z, 2);
    if (const char* folder = std::getenv("SHOTS")) play.SaveScreenshot(std::string(folder) + "/picture.png");
    play.Run(1s);
    EXPECT_NEAR(picture.LocalEuler().z, 0, 0.001);
    // The place is compared as well as the angle, because a turn about a nail away from the origin
    // also moves the picture.
    EXPECT_NEAR(engine::Distance(picture.Position(), place), 0, 0.001);
}

TEST_F(RoomObjects, TheSpringToyIsSharedByTwo) {
    RoomPetBehaviour& watcher = SecondPuppy(play);
    ActionControllerBase& toy = *ActionControllerBase::GetSpecificAction(PetState::SpringToy);
    const engine::Vec3 place = toy.object().Position();
    // Both pets are freed and idle, so that either can be given to the toy. Puppy starts 1 to the
    // right of it and the watcher 3 to the left, and each should still be on its own side when the
    // play begins.
    for (RoomPetBehaviour* pet : {&Puppy(), &watcher}) {
        pet->CancelAllActions(false);
        pet->SetState(PetState::Idling);
        pet->Movement().SetPosition(place + engine::Vec3(pet == &watcher ? -3 : 1, 0, 1));
    }
    play.Run(100ms);
    Puppy().SetWalkToAction(toy);
    // No frame has run since the walk was set: the partner is taken in the same call, and the toy
    // is full from then on.
    EXPECT_EQ(watcher.GetCurrentActionController(), &toy) << "it is asked to come along";
    EXPECT_FALSE(toy.CanPetBeAssigned());
    play.RunUntil([&] { return Plays("/Toys/SpringToy").starts_with("springToy"); });
    EXPECT_EQ(watcher.GetCurrentState(), PetState::SpringToy);
    EXPECT_LT(watcher.object().Position().x, place.x);
    EXPECT_GT(Puppy().object().Position().x, place.x);

    Puppy().OnPetPickUp();  // no play without the player
    play.Run(200ms);
    EXPECT_EQ(watcher.GetCurrentActionController(), nullptr);
    EXPECT_EQ(Plays("/Toys/SpringToy"), "idle");
    EXPECT_TRUE(toy.CanPetBeAssigned());
}

TEST_F(RoomObjects, WhoIsDroppedOnAToyForTwoAsItsPlayEndsFallsToTheFloor) {
    RoomPetBehaviour& next = SecondPuppy(play);
    for (const PetState state : {PetState::SpringToy, PetState::TugRope}) {
        SCOPED_TRACE(ToString(state));
        ActionControllerBase& toy = *ActionControllerBase::GetSpecificAction(state);
        // Lifted before Puppy is sent, so that it is in the hand while the other one plays and can
        // be dropped on the toy later.
        next.OnPetPickUp();
        Puppy().DebugSetWalkToAction(state);
        play.RunUntil([&] { return Puppy().GetCurrentState() == state; });
        play.Run(2s);
        next.Movement().SetPosition(toy.object().Position() + engine::Vec3(-1.5f, 0, 0));
        // No frame runs between this drop and the lifting of the playing pet. The play therefore
        // ends while the newcomer is still snapping to the toy, and it must not be left hanging
        // there.
        next.SnapToAction(toy);
        Puppy().OnPetPickUp();
        Puppy().OnPetDown(false);
        play.Run(400ms);
        // A height of 0 is the floor.
        EXPECT_NEAR(next.object().Position().y, 0, 0.001);
        EXPECT_TRUE(next.GetUiModule()->object().IsActive()) << "or nobody would see what it needs";
        play.Run(2s);
        EXPECT_FALSE(next.IsBusy()) << ToString(next.GetCurrentState());
    }
}

TEST_F(RoomObjects, TheSpringToyKeepsTimeWithTheDogThatHoldsItWhoeverTaps) {
    play.Find("/Toys/SpringToy").SetPosition({1, 0, 1});
    const engine::Vec2 place = play.PlaceOf("/Toys/SpringToy");
    Puppy().DebugSetWalkToAction(PetState::SpringToy);
    play.RunUntil([&] { return Plays("/Toys/SpringToy").starts_with("springToy"); });
    // The animation is remembered once the dog holds the toy. Each tap is followed at once by a
    // check, so a tap that swapped the animation even for a moment would be caught.
    const std::string played = Plays("/Toys/SpringToy");
    for (int taps = 0; taps < 4; ++taps) {
        play.Tap(place);
        EXPECT_EQ(Plays("/Toys/SpringToy"), played);
    }
}

// Also when it has just answered a tap, or lost the dog before.
TEST_F(RoomObjects, SwingsSwingAsLongAsTheirDogs) {
    for (const auto& [toy, state] :
         {std::pair("/Toys/SausageSwing", PetState::SwingSausage), std::pair("/Toys/TyreSwing", PetState::SwingTire)}) {
        ActionControllerBase& swing = *ActionControllerBase::GetSpecificAction(state);
        CameraMovementController::The().UpdateHorizontalPosition(swing.object().Position().x);
        play.Run(100ms);
        play.Tap(toy);
        // Each visit lifts the dog off and snaps it on again from above the swing. The first one
        // comes half a second after the tap, the later ones after the dog was taken from the
        // swing.
        for (int visit = 0; visit < 12; ++visit) {
            play.Run(500ms);
            Puppy().OnPetPickUp();
            Puppy().Movement().SetPosition(swing.object().Position() + engine::Vec3(0, 1, -1));
            Puppy().SnapToAction(swing);
            // Gives the lambda its own copy of state, which is a structured binding; capturing one
            // directly by name is allowed only since C++20.
            play.RunUntil([state = state] { return Puppy().GetCurrentState() == state; });
            // The swing has to start its animation anew when the dog gets on. One that still ran
            // from the tap or the last visit would be further than 0.1 s along.
            EXPECT_LT(swing.object().GetInChildren<AnimationsController>()->GetCurrentAnimationTimeElapsed(), 0.1f);
        }
    }
}

TEST(BubbleMachine, IsFreeWhenTheCatThatAsksIsCalledAway) {
    Game play("CatRoom");
    Hatch(play);
    TestRemoveNeeds();
    ActionControllerBase& machine = *ActionControllerBase::GetSpecificAction(PetState::BubbleMachine);
    // Not every visit has to end in asking, so up to 20 are tried, each from an idling cat. The
    // assertion below stops the test if none did.
    for (int visit = 0; visit < 20 && Puppy().GetCurrentState() != PetState::AskingBubbleMachine; ++visit) {
        Puppy().CancelAllActions(true);
        Puppy().SetState(PetState::Idling);
        Puppy().DebugSetWalkToAction(PetState::BubbleMachine);
        play.RunUntil([] { return Puppy().GetCurrentState() != PetState::WalkingToAction; });
    }
    ASSERT_EQ(Puppy().GetCurrentState(), PetState::AskingBubbleMachine);
    // Calls the cat to another action while it is still asking. The machine must be free as soon
    // as the call returns, without a frame in between.
    ActionControllerBase::GetSpecificAction(PetState::Closeup)->AssignPetToAction(Puppy());
    EXPECT_EQ(Puppy().GetStateAfterWalking(), PetState::Closeup);
    EXPECT_TRUE(machine.CanPetBeAssigned());
}

TEST(Massager, LeavesTheCatThatStillStandsInItToTheFinger) {
    Game play("CatRoom");
    Hatch(play);
    TestRemoveNeeds();
    Puppy().DebugSetWalkToAction(PetState::Massager);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Massager; });
    // After the massage the cat idles where it stood, so that it and the machine lie under the
    // same spot of the screen.
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Idling; });
    CameraMovementController::The().UpdateHorizontalPosition(Puppy().object().Position().x);
    play.Run(100ms);
    const engine::Vec3 breast = Puppy().object().Child("Colliders")->ToWorld({0, 0.8f, 0});
    const engine::PointerHit hit = engine::HitTest(engine::Vec2(engine::Camera::Main()->WorldToScreen(breast)));
    EXPECT_TRUE(hit.object->IsChildOf(Puppy().object())) << hit.object->Path();
}

TEST_F(RoomObjects, APetThatWaitsToBePettedFallsSilent) {
    // Listens for up to 180 frames and returns at the first heart sound. A single look could fall
    // between two of them and take the pause for silence.
    const auto areHeartsHeard = [this] {
        for (int frame = 0; frame < 180; ++frame, play.Frame())
            for (const engine::Audio::Playing& sound : engine::Audio::AllPlaying())
                if (sound.clip && sound.clip->name.starts_with("SN-heart-pop")) return true;
        return false;
    };
    Puppy().DebugSetWalkToAction(PetState::Closeup);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Closeup; });
    EXPECT_TRUE(areHeartsHeard());
    play.Run(20s);
    // Here the search goes through all its 180 frames, so the silence is checked over the whole
    // stretch.
    EXPECT_FALSE(areHeartsHeard());
    play.Press(play.PlaceOf("CloseUp"));
    EXPECT_TRUE(areHeartsHeard());
    play.Release();
}

TEST_F(RoomObjects, ThePianoFallsSilentWhenItsDogIsLifted) {
    // Looks at one moment only, unlike the search for the hearts. A playing entry may have no
    // clip, so that is checked before its name is read.
    const auto isHeard = [] {
        return std::ranges::any_of(engine::Audio::AllPlaying(), [](const engine::Audio::Playing& sound) {
            return sound.clip && sound.clip->name.starts_with("SN-piano");
        });
    };
    TestSetToAdult();
    play.Run(6s);
    Puppy().DebugSetWalkToAction(PetState::Piano);
    // Arriving is not enough: the piano has to leave its idle animation first, and only then can
    // its sound be expected.
    play.RunUntil([this] { return Plays("/Toys/Piano") != "piano1idle"; });
    play.Run(1s);
    EXPECT_TRUE(isHeard());
    Puppy().OnPetPickUp();
    play.Run(100ms);
    EXPECT_FALSE(isHeard());
}

TEST_F(RoomObjects, APetThatWaitsToBePettedIsTouchedWhereItIsSeen) {
    Puppy().DebugSetWalkToAction(PetState::Closeup);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Closeup; });
    play.Run(4s);
    // Looks at the pet from 3 to its left and 3 to its right. The touch has to reach the close-up
    // from both sides, not the pet's own colliders.
    for (const float side : {-3.f, 3.f}) {
        CameraMovementController::The().UpdateHorizontalPosition(Puppy().object().Position().x + side);
        play.Run(100ms);
        const engine::Vec3 face = Puppy().object().Child("Colliders")->ToWorld({0, 1.4f, 0});
        const engine::PointerHit hit = engine::HitTest(engine::Vec2(engine::Camera::Main()->WorldToScreen(face)));
        EXPECT_TRUE(hit.object->IsChildOf(play.Find("CloseUp"))) << side << ": " << hit.object->Path();
    }
}

TEST_F(RoomObjects, WhoGoesOnPettingAPetThatWalksOffDoesNotWipeTheRoom) {
    Puppy().DebugSetWalkToAction(PetState::Closeup);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Closeup; });
    play.Run(2s);
    play.Press(play.PlaceOf("CloseUp"));
    play.RunUntil([] { return !Puppy().IsBusy(); });
    // The pet has gone but the finger is still down. If the camera were free now, the same stroke
    // would go on as a wipe of the room.
    EXPECT_FALSE(CameraMovementController::CanMove());
    play.Release();
    EXPECT_TRUE(CameraMovementController::CanMove());
}

TEST_F(RoomObjects, APetThatNobodyPetsLeavesTheViewToTheFingerThatHoldsIt) {
    Puppy().DebugSetWalkToAction(PetState::Closeup);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Closeup; });
    CameraMovementController::The().UpdateHorizontalPosition(-15);
    // The lock is set here by somebody other than the petting. When the pet gives up waiting, it
    // must not release a lock that it did not take.
    CameraMovementController::ChangeCanMoveState(false);  // the sponge was taken there
    play.RunUntil([] { return !Puppy().IsBusy(); });
    EXPECT_FALSE(CameraMovementController::CanMove());
}

TEST_F(RoomObjects, APetShowsAMoodOnceBesideWhatItDoes) {
    AnimationsController& animations = Puppy().Animations();
    Puppy().Mood().SetRandomHappyEmotion();
    play.Run(500ms);
    // Moods are looked for on track 2, while Plays reads track 0 of a toy, so a mood can run
    // beside another animation.
    EXPECT_TRUE(Puppy().Names().happyEmotions.Contains(animations.GetCurrentAnimationName(2)));
    play.Run(10s);
    EXPECT_EQ(animations.GetCurrentAnimationName(2), "");
}
