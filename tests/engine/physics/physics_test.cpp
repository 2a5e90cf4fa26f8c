/*
 * Drives the physics engine through small scenes and compares contact events, positions,
 * velocities and ray hits with what is expected. Objects with colliders are placed, Steps advances
 * them, and a ContactLog gathers the events as text: + and a name when a contact begins, = for a
 * step in which it lasts, - and a name when it ends. Changes made between two calls of Steps show
 * up in the next step, whereas rays are asked with no step at all.
 */
#include "engine/physics/physics.h"

#include <functional>
#include <glm/geometric.hpp>

#include "engine/physics/rigidbody.h"
#include "tests/engine/physics/contactlog.h"

namespace engine {
namespace {

void Steps(int steps) {
    for (int i = 0; i < steps; ++i) {
        World::RunStarted();
        Physics::Step();
    }
}

BoxCollider& Box(GameObject& object, Vec3 size, bool trigger = false) {
    auto& box = object.Add<BoxCollider>();
    box.SetSize(size);
    box.SetTrigger(trigger);
    return box;
}

struct TriggerEnds : PhysicsTest, testing::WithParamInterface<std::pair<const char*, void (*)(GameObject&)>> {};

TEST_P(TriggerEnds, AreReportedOnceWhateverEndsThem) {
    GameObject& toy = Place("toy", {0, 0, 0});
    // The toy reaches from -1 to 1. The pet, one wide, starts at 4.5 and so clear of it, overlaps
    // from 0.5 to 1.5 once moved to x 1, and is clear again from 3.5 in the Moved case. Three
    // steps in touch read as +pet and two =; the three steps after the end must give a single
    // -pet.
    Box(toy, Vec3(2), true);
    ContactLog& log = toy.Add<ContactLog>();
    GameObject& pet = Place("pet", {5, 0, 0});
    Box(pet, Vec3(1));
    Steps(2);
    EXPECT_EQ(log.Take(), "");
    pet.SetPosition({1, 0, 0});
    Steps(3);
    EXPECT_EQ(log.Take(), "+pet==");
    GetParam().second(pet);
    World::RunDestructions();
    Steps(3);
    EXPECT_EQ(log.Take(), "-pet");
}

// The plus before a lambda without captures turns it into a plain function pointer, so the pairs
// share one type. The first half of a pair becomes the end of the test's name, so it must be
// unique and made of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(, TriggerEnds,
                         testing::Values(std::pair{"Moved",
                                                   +[](GameObject& pet) {
                                                       pet.SetPosition({4, 0, 0});
                                                   }},
                                         std::pair{"Deactivated", +[](GameObject& pet) { pet.SetActive(false); }},
                                         std::pair{"ColliderOff",
                                                   +[](GameObject& pet) { pet.Get<BoxCollider>()->SetEnabled(false); }},
                                         std::pair{"Destroyed", +[](GameObject& pet) { pet.Destroy(); }},
                                         std::pair{"OffAndDestroyed",
                                                   +[](GameObject& pet) {
                                                       pet.SetActive(false);
                                                       pet.Destroy();
                                                   }},
                                         std::pair{"DestroyedNow", +[](GameObject& pet) { pet.DestroyNow(); }}),
                         [](const auto& info) { return info.param.first; });

TEST_F(PhysicsTest, ManyTriggersLoseAllThatPartAtOnce) {
    std::vector<ContactLog*> logs;
    GameObject& pets = Place("pets", {0, 0, 0});
    for (int i = 0; i < 30; ++i) {
        GameObject& toy = Place("toy", {i * 3.0f, 0, 0});
        Box(toy, Vec3(1), true);
        logs.push_back(&toy.Add<ContactLog>());
        // Places are 3 apart and boxes 1 wide, so a toy meets just the pet at its own place. Pets
        // with an odd i are triggers themselves. Moving their parent then ends 30 contacts within
        // one step.
        Box(Place("pet", {i * 3.0f, 0, 0}, &pets), Vec3(1), i % 2);
    }
    Steps(2);
    pets.SetPosition({0, 20, 0});
    Steps(2);
    for (ContactLog* log : logs) EXPECT_EQ(log->text, "+pet=-pet");
}

TEST_F(PhysicsTest, ColliderUnderAPetTellsBothObjectsButNotThePetsOwnParts) {
    GameObject& pet = Place("pet", {0, 0, 0});
    pet.Add<Rigidbody>().SetKinematic(true);
    GameObject& paw = Place("paw", {0, 0, 0}, &pet);
    Box(paw, Vec3(1), true);
    // Paw and tail overlap, but both hang under the one body on the pet, so neither log may hear
    // of it.
    Box(Place("tail", {0, 0, 0}, &pet), Vec3(1));
    ContactLog &pawLog = paw.Add<ContactLog>(), &petLog = pet.Add<ContactLog>();
    Steps(2);
    EXPECT_EQ(petLog.Take() + pawLog.Take(), "");
    Box(Place("box", {0, 0, 0}), Vec3(1));
    Steps(1);
    EXPECT_EQ(petLog.text, "+box");
    EXPECT_EQ(pawLog.text, "+box");
}

TEST_F(PhysicsTest, ForceActsOnceAndSurvivesAStop) {
    GameObject& ball = Place("ball", {0, 0, 0});
    Rigidbody& body = ball.Add<Rigidbody>();
    body.SetUseGravity(false);
    body.SetVelocity({9, 0, 0});
    // The force is still pending when the velocity is set to zero: the stop wipes out the 9 along
    // x but not the push along y.
    body.AddForce({0, 100, 0});
    body.SetVelocity({0, 0, 0});
    Steps(10);
    EXPECT_NEAR(body.Velocity().y, 100 * kPhysicsStep, 1e-4);
    EXPECT_EQ(body.Velocity().x, 0);
    // The 2 is the velocity the push leaves, 100 * kPhysicsStep, so this line holds for a step of
    // 0.02. Had the force acted in more than the first step, the ball would be farther.
    EXPECT_NEAR(ball.Position().y, 10 * kPhysicsStep * 2, 1e-4);
}

// The floor's top is at y 0 and the wall fills x 3.95 to 4.05. The ball is a member with an
// initializer, so it already exists when the constructor's body gives it its parts.
struct ThrownBall : PhysicsTest {
    ThrownBall() {
        Box(Place("floor", {0, -0.5f, 0}), {40, 1, 40});
        Box(Place("wall", {4, 2, 0}), {0.1f, 4, 8});
        ball.Add<SphereCollider>().SetRadius(0.3f);
        ball.Add<Rigidbody>();
        ball.Add<ContactLog>();
    }
    GameObject& ball = Place("ball", {0, 1, 0});
    Rigidbody& Body() { return *ball.Get<Rigidbody>(); }
};

TEST_F(ThrownBall, HitsTheWallAndComesToRestOnTheFloor) {
    // At speed 100 and a step of 0.02 the ball covers 2 units a step, twenty times the wall's
    // thickness, so testing overlaps at the end of a step would miss the wall.
    for (float speed : {5.0f, 30.0f, 100.0f}) {
        ball.SetPosition({0, 2, 0});
        Body().SetVelocity({speed, 0, 0});
        ball.Get<ContactLog>()->text.clear();
        Steps(400);
        EXPECT_LT(ball.Position().x, 4) << speed;
        EXPECT_NE(ball.Get<ContactLog>()->text.find("+wall"), std::string::npos) << speed;
        EXPECT_TRUE(Body().IsSleeping());
        EXPECT_EQ(Body().Velocity(), Vec3(0));
        EXPECT_NEAR(ball.Position().y, 0.3f, 0.02f);
    }
    // A moved body wakes, a floor that goes away lets it fall.
    ball.SetPosition(ball.Position() + Vec3(0, 3, 0));
    Steps(10);
    EXPECT_LT(Body().Velocity().y, -1);
    // Long enough to settle again, so that losing the floor has to set a resting body in motion.
    Steps(300);
    World::Find("/floor")->SetActive(false);
    Steps(50);
    EXPECT_LT(ball.Position().y, -1);
}

TEST_F(ThrownBall, TellsHowHardItHit) {
    // The ball's lower edge has 5 to fall, which gives sqrt(2 * 9.81 * 5), about 9.9. One step of
    // gravity changes the speed by about 0.2, hence the tolerance.
    ball.SetPosition({0, 0.3f + 5, 0});
    Steps(200);
    EXPECT_NEAR(ball.Get<ContactLog>()->speed, std::sqrt(2 * 9.81f * 5), 0.3f);
    EXPECT_GT(ball.Get<ContactLog>()->firstNormalY, 0.99f);
}

TEST_F(ThrownBall, PassesThroughWhatItIgnores) {
    Collider &wall = *World::Find("/wall")->Get<Collider>(), &own = *ball.Get<Collider>();
    Physics::IgnoreCollision(own, wall);
    Body().SetVelocity({20, 0, 0});
    // Twenty steps at speed 20 carry the ball 8 units if nothing stops it, well past the wall.
    Steps(20);
    EXPECT_GT(ball.Position().x, 5);
    EXPECT_EQ(ball.Get<ContactLog>()->text.find("wall"), std::string::npos);

    ball.SetPosition({0, 1, 0});
    Physics::IgnoreCollision(own, wall, false);
    Body().SetVelocity({20, 0, 0});
    Steps(20);
    EXPECT_LT(ball.Position().x, 4);
}

// What is switched on next may lie where the ignored one lay in memory.
TEST_F(PhysicsTest, IgnoresNothingElseAndNothingForLonger) {
    GameObject& pet = Place("pet", {0, 0, 0});
    Collider& own = Box(pet, Vec3(1), true);
    Collider &ball = Box(Place("ball", {0, 0, 0}), Vec3(1)), &toy = Box(Place("toy", {0, 0, 0}), Vec3(1));
    ContactLog& log = pet.Add<ContactLog>();
    Physics::IgnoreCollision(own, ball);
    for (int i = 0; i < 20; ++i) {
        for (const bool plays : {true, false}) {
            ball.SetEnabled(plays);
            toy.SetEnabled(!plays);
            Steps(1);
        }
        // In a round the ball is on for one step and the toy for the next. The toy's going and
        // coming is logged, the ignored ball never; in the first round the toy has not yet been
        // touched, so there is no -toy.
        EXPECT_EQ(log.Take(), i ? "-toy+toy" : "+toy");
    }
    ball.SetEnabled(true);
    Steps(1);
    // A pair has no order and is not counted: ignored twice, once either way round, it is restored
    // by one call.
    Physics::IgnoreCollision(ball, own);
    Physics::IgnoreCollision(own, ball, false);
    Steps(1);
    EXPECT_EQ(log.Take(), "==+ball");
}

TEST_F(PhysicsTest, RaysHitWhatIsInFrontAsItStandsNow) {
    GameObject& near = Place("near", {0, 0, 5});
    Box(near, {2, 2, 1});
    Box(Place("volume", {0, 0, 4}), Vec3(9), true);
    GameObject& far = Place("far", {0, 0, 10});
    far.Add<SphereCollider>().SetRadius(1);
    GameObject& picture = Place("picture", {0, 0, 3});
    auto& mesh = picture.Add<MeshCollider>();
    mesh.SetOutline({{0, 0}, {2, 0}, {2, 2}, {1, 0.5f}, {0, 2}});  // a notch from above
    picture.SetEuler({0, 180, 0});                                 // mirrored to the left
    picture.layer = 3;

    auto hit = [](Vec3 from, std::uint32_t layers = kAllLayers) {
        // The direction has length 2, yet distances are expected in world units. They are cut to
        // three characters, not rounded: 9.02 reads as 9.0.
        const auto found = Physics::Raycast({from, {0, 0, 2}}, layers);
        return found ? found->collider->object().name + " " + std::to_string(found->distance).substr(0, 3) : "none";
    };
    EXPECT_EQ(hit({-0.2f, 0.5f, 0}), "picture 3.0");
    // Passes through the notch, which reaches down to 0.5 there, and then meets the near box
    // exactly on its edge, which counts as a hit.
    EXPECT_EQ(hit({-1, 1, 0}), "near 4.5");
    EXPECT_EQ(hit({0.2f, 0.5f, 0}), "near 4.5");
    EXPECT_EQ(hit({-0.2f, 0.5f, 0}, ~(1u << 3)), "near 4.5");
    near.SetPosition({4, 0, 5});
    EXPECT_EQ(hit({0.2f, 0, 0}), "far 9.0");
    near.SetLocalScale({3.2f, 1, 1});
    EXPECT_EQ(hit({1, 0, 0}), "near 4.5");
    near.SetEuler({0, 90, 0});
    // Inside the far ball's bounding box but outside the ball, as 0.95² + 0.95² is more than 1.
    // The near box, now turned, has its 6.4 units of width along z, so the next ray meets it at 5
    // - 3.2 = 1.8.
    EXPECT_EQ(hit({0.95f, 0.95f, 0}), "none");
    EXPECT_EQ(hit({4, 0, 0}), "near 1.8");
    near.SetActive(false);
    EXPECT_EQ(hit({4, 0, 0}), "none");
}

}  // namespace
}  // namespace engine
