// The big ball: pets kick it, the player carries and throws it.

#include <gtest/gtest.h>

#include <cmath>
#include <utility>

#include "engine/core/input.h"
#include "engine/core/world.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/spriterenderer.h"
#include "game/activities/toys/ballcontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/throwableobject.h"
#include "tests/bench/room.h"

using namespace game;
using engine::Vec3;

namespace {

// Has the ball kicked, thrown, dropped and held, and checks where it ends up and whether it can be
// dragged. A pet reaches it through BallController, while ObjectDragController follows the finger
// and also tells, through WasObjectProperlyPlaced, that the ball lies still after a flight. Tests
// wait for that or for the sleep of the physics body before they read the final place. Two of them
// restart the game to see that the place was kept. Where a pet could stand in the way, it is moved
// aside first.
class Ball : public testing::Test {
protected:
    Ball() { Hatch(play); }

    engine::GameObject& Object() { return *engine::World::Find("/Ball"); }
    engine::Rigidbody& Body() { return *Object().Get<engine::Rigidbody>(); }
    Vec3 Place() { return Object().Position(); }
    bool Rests() { return Object().Get<ObjectDragController>()->WasObjectProperlyPlaced(); }

    // The way that the ball has come when it rests again.
    Vec3 Kicked(float ball, float pet) {
        // Kicked is called several times in one test, so the pet is first freed from whatever the
        // last kick left it doing.
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
        Puppy().Movement().SetPosition({pet, 0, 1.6f});
        Object().SetPosition({ball, 0, 1.6f});
        play.Run(300ms);
        Puppy().SetWalkToAction(*Object().Get<BallController>());
        play.RunUntil([] { return Puppy().GetCurrentState() == PetState::InteractingWithBall; });
        // The ball cannot be dragged while the pet is at it and must be free again when the pet
        // idles, even if it is still rolling.
        EXPECT_FALSE(Object().Get<ObjectDragController>()->IsDragEnabled());
        play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Idling; });
        EXPECT_TRUE(Object().Get<ObjectDragController>()->IsDragEnabled());
        play.RunUntil([&] { return Rests(); });
        // Only the way from the start is returned: a ball set down at x 1 that stops at 1.8 gives
        // 0.8.
        return Place() - Vec3(ball, 0, 1.6f);
    }

    Game play{"DogRoom"};
};

}  // namespace

TEST_F(Ball, IsKickedAwayFromThePetButBackFromTheEndsOfTheRoom) {
    EXPECT_GT(Kicked(1, -1).x, 0.5f);
    EXPECT_LT(Kicked(1, 3).x, -0.5f);
    // Away from this pet would be to the left, towards the near end of the room, so the ball has
    // to come back to the right.
    EXPECT_GT(Kicked(-11, -9).x, 0.5f);
}

TEST_F(Ball, FliesWhenItIsThrownAndLiesThereTheNextDay) {
    Puppy().Movement().SetPosition({-4, 0, 1.6f});  // out of its way
    play.Run(100ms);
    const engine::Vec2 start = play.PlaceOf("Ball");
    const float before = Place().x;
    play.Drag(start, start + engine::Vec2(-330, 60), 200ms);
    play.Run(200ms);
    EXPECT_GT(Place().y, 0.1f);
    play.RunUntil([&] { return Rests(); });
    const Vec3 end = Place();
    EXPECT_LT(end.x, before - 1);
    play.Restart();
    PressPlay(play);
    EXPECT_NEAR(Place().x, end.x, 0.1f);
}

TEST_F(Ball, LiesTheNextDayWhereAPetHasRolledIt) {
    play.RunUntil([&] { return Body().IsSleeping(); });
    const float before = Place().x;
    Body().SetVelocity({-4, 0, 0});
    // Gives the body time to wake up; it was asleep just before, and the next wait could otherwise
    // end at once.
    play.Run(100ms);
    play.RunUntil([&] { return Body().IsSleeping(); });
    play.Run(1s);
    const Vec3 end = Place();
    EXPECT_LT(end.x, before - 1);
    play.Restart();
    PressPlay(play);
    EXPECT_NEAR(Place().x, end.x, 0.1f);
}

TEST_F(Ball, StaysInAQuickHandAlsoOnASlowMachine) {
    engine::Vec2 finger = play.PlaceOf("Ball");
    // Each touch event gets one long frame of 50 ms, like a device that manages 20 frames a
    // second.
    const auto touch = [&](engine::TouchPhase phase) {
        engine::Input::QueueTouch(0, finger, phase);
        play.Frame(50ms);
    };
    touch(engine::TouchPhase::Began);
    for (int i = 0; i < 3; ++i) touch(engine::TouchPhase::Stationary);
    finger += engine::Vec2(-450, 0);
    // The finger covers 450 pixels within one frame after being held for several. On slow frames
    // that is still a hand carrying the ball and must not count as losing it.
    touch(engine::TouchPhase::Moved);
    EXPECT_TRUE(Object().Get<ObjectDragController>()->IsDragging());
}

TEST_F(Ball, SlipsOutOfTheHandByAFlickAndTheRoomCanBeWipedAgain) {
    Puppy().Movement().SetPosition({-4, 0, 1.6f});
    play.Run(100ms);
    const engine::Vec2 start = play.PlaceOf("Ball");
    play.Press(start);
    play.Run(400ms);
    // The same 450 pixels as on the slow machine, but without the long frames, are a flick that
    // the ball does not follow.
    play.MoveTo(start + engine::Vec2(-450, 0));
    EXPECT_FALSE(Object().Get<ObjectDragController>()->IsDragging());
    play.Release();
    play.Run(1s);
    EXPECT_TRUE(CameraMovementController::CanMove());
}

TEST_F(Ball, DoesNotComeBackToAFingerThatStaysDownAfterAQuickFlick) {
    Puppy().Movement().SetPosition({-4, 0, 1.6f});
    play.Run(100ms);
    const engine::Vec2 start = play.PlaceOf("Ball");
    play.Press(start);
    play.MoveTo(start + engine::Vec2(-450, 0));
    // The finger stays down long enough for a hold to begin; the ball that has already gone must
    // not be picked up by it.
    play.Run(400ms);
    EXPECT_FALSE(Object().Get<ObjectDragController>()->IsDragging());
}

TEST_F(Ball, StaysWhereverItIsPutInTheRoomButNotBeyondIt) {
    for (float x : {-20.f, 20.f, 30.f}) {
        Object().SetPosition({x, 0, 1.6f});
        play.Run(300ms);
        // The room ends at 22.2 for the ball: 20 stays 20, while 30 is brought back to 22.2.
        EXPECT_NEAR(Place().x, std::min(x, 22.2f), 0.1f);
    }
}

TEST_F(Ball, CanBeTakenAgainWhenItRollsAwayFromAPetThatWasDroppedOnIt) {
    ObjectDragController& drag = *Object().Get<ObjectDragController>();
    drag.DisableDrag();  // the drop does
    Puppy().SnapToAction(*ActionControllerBase::GetSpecificAction(PetState::InteractingWithBall));
    // Moves the ball 4 away while the pet is still snapping to it. The pet then finds no ball, yet
    // the drag that the drop disabled has to be enabled again.
    Object().SetPosition(Place() + Vec3(4, 0, 0));
    play.RunUntil([] { return Puppy().GetCurrentState() != PetState::SnappingToAction; });
    play.Run(200ms);
    EXPECT_TRUE(drag.IsDragEnabled());
}

TEST_F(Ball, HopsWhenItIsTapped) {
    const Vec3 start = Place();
    play.Press(play.PlaceOf("Ball"));
    play.Release();
    play.Run(200ms);
    EXPECT_GT(Place().y, 0.3f);
    // The ball is in the air at this moment, so the start place for a pet must not simply take
    // over its height.
    EXPECT_EQ(Object().Get<BallController>()->GetActionStartPosition(Puppy()).y, 0) << "a pet waits on the floor";
    play.RunUntil([&] { return Rests(); });
    EXPECT_NEAR(engine::Distance(Place(), start), 0, 0.2f);
}

TEST_F(Ball, FallsToTheFloorBetweenFurnitureAndOffIt) {
    for (const float x : {-17.1f, -16.6f, -10.f, 1.46f, 3.f, 4.3f, 8.54f, 16.3f, 17.6f}) {
        Object().SetPosition({x, 4, 3.4f});
        // A kick without any speed just lets the ball fall from where it was put, as if it had
        // been dropped.
        Object().Get<ThrowableObject>()->Kick(Vec3(0));
        Vec3 before = Place();
        play.RunUntil([&] {
            // exchange hands back the last place and stores the present one, so step is the way
            // made since the last look. From x 3 to 3.05 is fine, while a jump to 3.5 fails.
            const Vec3 step = Place() - std::exchange(before, Place());
            EXPECT_LT(std::hypot(step.x, step.z), 0.1f) << x << ": it leaps to free floor";
            return Rests();
        });
        EXPECT_NEAR(Place().y, 0, 0.01f) << x;
    }
}

TEST_F(Ball, LosesItsOutlineWhenThePetThatItWasHeldOverIsTakenAwayMeanwhile) {
    const auto outline = [&] {
        return play.Find("/Ball/Lift/Picture/Roll").Get<engine::SpriteRenderer>()->outlineWidth;
    };
    Puppy().Movement().SetPosition(Place() + Vec3(-1.5f, 0, 0));
    play.Run(200ms);
    const engine::Vec2 start = play.PlaceOf("Ball"), puppy = start - engine::Vec2(150, 0);
    play.Press(start);
    play.Run(200ms);
    // Twenty small moves keep the ball in the hand; one big jump could slip out of it as a flick.
    for (int i = 1; i <= 20; ++i) play.MoveTo(engine::Lerp(start, puppy, static_cast<float>(i) / 20));
    play.RunUntil([&] { return outline() > 0; }, 2s);
    // Moves on by up to 160 pixels before letting go, so that the ball is still falling when the
    // pet is taken. The assertion below makes sure of that.
    for (int i = 1; i <= 4; ++i) play.MoveTo(puppy + engine::Vec2(0, 40 * i));
    play.Release();
    ASSERT_FALSE(Rests());
    play.Press(play.PlaceOf(Puppy().object().Path()));
    play.RunUntil([&] { return Rests(); });
    play.Release();
    play.Run(500ms);
    // The outline came from holding the ball over the pet, so it has to go even though that pet
    // was lifted before the ball came to rest.
    EXPECT_EQ(outline(), 0);
}
