/*
 * Steps the 2D physics by hand and checks contacts, movement and queries against worked-out
 * numbers. Most tests place a few boxes and a round pet with a body and a ContactLog, run a number
 * of steps, then compare the log's text or the positions. Step advances the simulation, while Show
 * sets what is displayed between two steps. Objects are also moved from outside, and the physics
 * has to accept that without pulling them back.
 */
#include "engine/physics/physics2d.h"

#include "engine/physics/physics.h"
#include "engine/physics/rigidbody2d.h"
#include "tests/engine/physics/contactlog.h"

namespace engine {
namespace {

struct Physics2DTest : PhysicsTest {
    static void Steps(int steps) {
        for (int i = 0; i < steps; ++i) {
            World::RunStarted();
            Physics2D::Step();
        }
    }
    static BoxCollider2D& Box(GameObject& object, Vec2 size, bool trigger = false) {
        auto& box = object.Add<BoxCollider2D>();
        box.SetSize(size);
        box.SetTrigger(trigger);
        return box;
    }
    GameObject& AddPet(Vec3 position) {
        GameObject& object = Place("pet", position);
        object.Add<CircleCollider2D>().SetRadius(0.5f);
        object.Add<Rigidbody2D>();
        object.Add<ContactLog>();
        return object;
    }
};

TEST_F(Physics2DTest, OneWayPlatformReportsEachPassageAndEachLandingOnce) {
    GameObject& platform = Place("platform", {0, 3, 0});
    Box(platform, {4, 0.3f}).SetOneWay(true);
    Box(Place("ground", {0, -0.5f, 0}), {20, 1});
    GameObject& pet = AddPet({0, 0.5f, 0});
    Rigidbody2D& body = *pet.Get<Rigidbody2D>();
    ContactLog& log = *pet.Get<ContactLog>();
    for (int jump = 0; jump < 100; ++jump) {
        // The ground's top is at 0 and the pet's radius is 0.5, so it starts a hair above its
        // resting place.
        pet.SetPosition({0.01f * jump, 0.51f, 0});
        body.SetVelocity({0, 0});
        Steps(60);
        // Drops the landing on the ground, so the log begins with the jump.
        log.Take();
        body.AddImpulse({0, 9.5f + 0.05f * jump});
        Steps(200);
        // The pet leaves the ground, enters and leaves the platform on its way up, then lands on
        // it. Any flicker of the contact would add more signs.
        ASSERT_EQ(log.Take(), "-ground+platform-platform+platform") << jump;
        // The platform's top is at 3 + 0.15, and the pet's centre rests 0.5 above it.
        ASSERT_NEAR(pet.Position().y, 3.65f, 0.02f);
        ASSERT_GT(log.firstNormalY, 0.99f);
        ASSERT_LT(log.speed, -1);  // as it fell, not as it stands
    }
    // From the side it is no wall, and one that is too low falls back through it.
    pet.SetPosition({-4, 3, 0});
    body.SetVelocity({10, 2});
    Steps(20);
    // A wall would hold the pet at about -2.5, where its edge meets the platform's side.
    EXPECT_GT(pet.Position().x, -0.5f);
}

TEST_F(Physics2DTest, MovedBodyStaysThereAlsoWhenItIsShownBeforeTheNextStep) {
    GameObject& pet = AddPet({0, 5, 0});
    Steps(3);
    Physics2D::Show(0.4f);
    pet.SetPosition({7, 5, 0});
    // The first Show displayed a place between two steps. After the move from outside, later ones
    // must not bring the old x back.
    Physics2D::Show(0.7f);
    Physics2D::Show(0.9f);
    Steps(1);
    EXPECT_FLOAT_EQ(pet.Position().x, 7);
}

TEST_F(Physics2DTest, MovingPlatformCarriesWhatStandsOnIt) {
    GameObject& platform = Place("platform", {0, 0, 0});
    Box(platform, {4, 0.3f}).SetOneWay(true);
    Rigidbody2D& body = platform.Add<Rigidbody2D>();
    body.SetKinematic(true);
    // A trigger as child of the platform travels with it. Its left edge is at -0.5 and the pet's
    // right edge at -0.7, so they do not touch at the start.
    GameObject& coin = Place("coin", {0, 1, 0}, &platform);
    Box(coin, Vec2(1), true);
    ContactLog& log = coin.Add<ContactLog>();
    GameObject& pet = Place("pet", {-1.2f, 0.7f, 0});
    Box(pet, Vec2(1));
    pet.Add<Rigidbody2D>();
    Steps(50);
    EXPECT_EQ(log.Take(), "");
    const float offset = pet.Position().x - platform.Position().x;
    for (int i = 0; i < 100; ++i) {
        // Each step aims 0.04 beyond the present place, which makes 4 after 100 steps.
        body.MovePosition(Vec2(platform.Position()) + Vec2(0.04f, 0));
        Steps(1);
    }
    EXPECT_NEAR(platform.Position().x, 4, 1e-3f);
    EXPECT_NEAR(pet.Position().x - platform.Position().x, offset, 0.6f);  // it slips at the start
    pet.SetPosition(coin.Position());
    Steps(1);
    // The log was not emptied during the ride, so this also shows that the coin touched nothing on
    // the way.
    EXPECT_EQ(log.Take(), "+pet");
}

// The parameter pairs a test name with the action that ends the contact.
struct ContactEnds2D : Physics2DTest, testing::WithParamInterface<std::pair<const char*, void (*)(GameObject&)>> {};

TEST_P(ContactEnds2D, TriggersNoticeBodiesThatDoNotFall) {
    GameObject& trigger = Place("trigger", {0, 0, 0});
    Box(trigger, Vec2(2), true);
    ContactLog& log = trigger.Add<ContactLog>();
    GameObject& piece = Place("piece", {0.5f, 0, 0});
    Box(piece, Vec2(1));
    Steps(2);
    // The first step begins the contact and the second continues it. The piece has no rigid body,
    // yet the trigger notices it.
    EXPECT_EQ(log.Take(), "+piece=");
    GetParam().second(piece);
    // Carries out what Destroy has only requested; the actions that destroy nothing pass through
    // it unchanged.
    World::RunDestructions();
    Steps(2);
    EXPECT_EQ(log.Take(), "-piece");
}

// The plus turns each lambda into a plain function pointer, so the pairs share one type. In each
// case exactly one "-piece" is expected, even where the piece is switched off and then destroyed.
INSTANTIATE_TEST_SUITE_P(, ContactEnds2D,
                         testing::Values(std::pair{"Moved",
                                                   +[](GameObject& piece) {
                                                       piece.SetPosition({3, 0, 0});
                                                   }},
                                         std::pair{"MovedFar",
                                                   +[](GameObject& piece) {
                                                       piece.SetPosition({300, 0, 0});
                                                   }},
                                         std::pair{"Deactivated", +[](GameObject& piece) { piece.SetActive(false); }},
                                         std::pair{"OffAndDestroyed",
                                                   +[](GameObject& piece) {
                                                       piece.SetActive(false);
                                                       piece.Destroy();
                                                   }},
                                         std::pair{"Destroyed", +[](GameObject& piece) { piece.Destroy(); }}),
                         [](const auto& info) { return info.param.first; });

TEST_F(Physics2DTest, ColliderSwitchedOnAgainBeginsAnew) {
    GameObject& trigger = Place("trigger", {0, 0, 0});
    // Large enough that the pet stays within it through all twelve steps, so only the switching
    // begins and ends contacts.
    Box(trigger, Vec2(9), true);
    GameObject& pet = AddPet({0, 2, 0});
    for (int i = 0; i < 3; ++i) {
        pet.Get<CircleCollider2D>()->SetEnabled(true);
        Steps(2);
        pet.Get<CircleCollider2D>()->SetEnabled(false);
        Steps(2);
    }
    EXPECT_EQ(pet.Get<ContactLog>()->text, "+trigger=-trigger+trigger=-trigger+trigger=-trigger");
}

TEST_F(Physics2DTest, KeepsItsVelocityThroughSleepAndWakesWhenItIsMoved) {
    GameObject& pet = AddPet({0, 5, 0});
    Rigidbody2D& body = *pet.Get<Rigidbody2D>();
    body.SetVelocity({0, 0});
    body.AddForce({0, 600});
    Steps(1);
    // The force adds 12 in one step, and gravity takes off its share of the same step.
    EXPECT_NEAR(body.Velocity().y, 12 - 9.81f * kPhysicsStep, 1e-3f);
    body.Sleep();
    const Vec3 paused = pet.Position();
    for (int i = 0; i < 50; ++i) {
        // Writing the same position back must not wake the body, or it would fly on.
        pet.SetPosition(pet.Position());  // written, but not moved
        Steps(1);
    }
    EXPECT_EQ(pet.Position(), paused);
    pet.SetPosition(paused + Vec3(0.1f, 0, 0));  // the other axis goes on by itself
    Steps(1);
    EXPECT_FLOAT_EQ(pet.Position().x, 0.1f);
    // The upward speed from before the sleep is still there, so the step that wakes the body
    // already lifts it by about 12 times the step.
    EXPECT_NEAR(pet.Position().y, paused.y + 12 * kPhysicsStep, 0.02f);
}

TEST_F(Physics2DTest, GlidesAtAnyFrameRateWhileOthersMoveItToo) {
    GameObject& pet = AddPet({0, 5, 0});
    Rigidbody2D& body = *pet.Get<Rigidbody2D>();
    body.SetGravityScale(0);
    body.SetVelocity({0, 3});
    double time = 0;
    float last = 5, x = 0;
    for (int frame = 1; frame <= 120; ++frame) {
        // Frames and physics steps have different lengths: whole steps are taken from the saved-up
        // time, and Show gets the rest as a fraction of a step. A frame may therefore run no step
        // and must still move the pet evenly.
        for (time += 1 / 60.0; time >= kPhysicsStep; time -= kPhysicsStep) Steps(1);
        Physics2D::Show(static_cast<float>(time / kPhysicsStep));
        ASSERT_FLOAT_EQ(pet.Position().x, x);
        ASSERT_NEAR(pet.Position().y - last, 3 / 60.0f, frame > 3 ? 1e-4f : 1) << frame;  // it has to get going
        last = pet.Position().y;
        x += 0.1f;  // a runner's way along the track
        pet.SetPosition({x, last, 0});
    }
    // Two seconds at speed 3 make 6. The tolerance leaves room for the display trailing by about
    // one step.
    EXPECT_NEAR(last, 5 + 3 * 2, 0.07f);
}

TEST_F(Physics2DTest, BouncesAsItsMaterialSaysAndMayChangeIt) {
    Box(Place("ground", {0, -0.5f, 0}), {20, 1});
    GameObject& ball = AddPet({0, 4.5f, 0});
    // Drops the ball so that its underside is 4 above the ground and returns the greatest height
    // the underside reaches afterwards. The material is replaced on the same collider each time,
    // so the second call also shows that a change takes effect.
    auto highestAfterBounce = [&](float bounce) {
        ball.Get<CircleCollider2D>()->SetMaterial({.friction = 0.4f, .bounce = bounce});
        ball.SetPosition({0, 4.5f, 0});
        ball.Get<Rigidbody2D>()->SetVelocity({0, 0});
        // Falling 4 units takes about 0.9 seconds, so the search for the highest point starts only
        // after the impact and does not see the drop itself.
        Steps(46);  // it has touched the ground
        float highest = 0;
        for (int i = 0; i < 60; ++i) Steps(1), highest = std::max(highest, ball.Position().y - 0.5f);
        return highest;
    };
    EXPECT_NEAR(highestAfterBounce(0), 0, 0.05f);
    // The bounce scales the speed, and height goes with its square: 0.7 squared is 0.49.
    EXPECT_NEAR(highestAfterBounce(0.7f), 4 * 0.49f, 0.3f);
}

// The last three corners lie on a line, or beside it by what is lost when numbers are rounded for a size.
TEST_F(Physics2DTest, OutlinesMayHaveCornersOnALineAtAnySize) {
    GameObject& leaf = Place("leaf", {0, 0, 0});
    leaf.Add<PolygonCollider2D>().SetOutline(
        {{0.35f, 0.45f}, {-0.19f, 0.43f}, {-0.41f, 0.37f}, {-0.39f, 0.17f}, {-0.1f, 0}, {0.19f, 0.29f}});
    for (int size = 0; size < 5000; ++size) {
        // The scale runs from 1 to just below 2 in tiny steps, so the rounding differs from size
        // to size. The tested point stays inside the leaf at each of them.
        leaf.SetLocalScale(Vec3(1 + 0.0002f * static_cast<float>(size)));
        ASSERT_TRUE(leaf.Get<PolygonCollider2D>()->Contains({0, 0.3f}));
    }
}

TEST_F(Physics2DTest, QuestionsAnswerForThePresentPlaces) {
    GameObject& platform = Place("platform", {0, 0, 0});
    Box(platform, {4, 1});
    platform.layer = 5;
    GameObject& leaf = Place("leaf", {0, 3, 1});
    auto& polygon = leaf.Add<PolygonCollider2D>();
    polygon.SetOutline({{0, 0}, {2, 0}, {2, 2}, {1, 0.5f}, {0, 2}});
    leaf.SetEuler({0, 180, 0});  // mirrored to the left
    GameObject& dot = Place("dot", {9, 9, 0});
    auto& circle = dot.Add<CircleCollider2D>();
    circle.SetRadius(0.1f);

    // From inside a collider too: the landing test of a jumper begins in the platform.
    EXPECT_EQ(Physics2D::Raycast({0, 0.3f}, {0, -1}, 0.3f, 1 << 5)->distance, 0);
    // The direction has length 3, but the distance is in world units: from y = 2 down to the
    // platform's top at 0.5.
    EXPECT_FLOAT_EQ(Physics2D::Raycast({0, 2}, {0, -3}, 5)->distance, 1.5f);
    EXPECT_FALSE(Physics2D::Raycast({0, 2}, {0, -1}, 1.4f));
    EXPECT_FALSE(Physics2D::Raycast({0, 2}, {0, -1}, 5, ~(1 << 5)));

    // The half turn about y puts the leaf at x from -2 to 0. This point lies in one of its arms,
    // while the one at x = 0.2 would be inside only without the mirroring.
    EXPECT_EQ(Physics2D::OverlapPoint({-0.2f, 4}).size(), 1u);
    EXPECT_TRUE(Physics2D::OverlapPoint({-1, 4}).empty());  // the notch
    EXPECT_TRUE(Physics2D::OverlapPoint({0.2f, 4}).empty());

    EXPECT_TRUE(Physics2D::Touching(circle).empty());
    // No step runs after the move, yet the answer must fit the new place: the dot reaches to 1.95
    // and the platform's edge is at 2.
    dot.SetPosition({2.05f, 0, 0});
    EXPECT_EQ(Physics2D::Touching(circle).size(), 1u);
    EXPECT_TRUE(circle.IsTouching(*platform.Get<Collider2D>()));
    dot.SetPosition({-1, 4.2f, 0});
    // In the notch the dot is within the leaf's bounds but clear of its arms, so the true shape
    // has to decide.
    EXPECT_FALSE(circle.IsTouching(polygon));
}

}  // namespace
}  // namespace engine
