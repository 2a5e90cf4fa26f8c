/*
 * Builds small floors out of NavArea rectangles, puts agents and obstacles on them and drives
 * Navigation frame by frame. The fixture seeds the random numbers and owns the set-up and
 * clean-up, and Room adds one furnished floor that most path and crowd tests share. Static
 * questions, Sample and FindPath, are checked against hand-computed geometry, while walking is
 * checked after every frame for speed, distance and arrival. Areas have to be placed before the
 * mesh is first used, because later changes count only after the surface is built again.
 */
#include "engine/navigation/navigation.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/navigation/navsurface.h"

namespace engine {
namespace {

constexpr float kFrame = 1 / 60.0f;

struct NavigationTest : testing::Test {
    NavigationTest() {
        Random::Seed(7);
        surface = &GameObject::Create("surface").Add<NavSurface>();
    }
    ~NavigationTest() override {
        World::Clear();
        AppStaticBase::ResetAll();
    }
    static GameObject& Place(const std::string& name, Vec3 position) {
        GameObject& object = GameObject::Create(name);
        object.SetPosition(position);
        return object;
    }
    static NavArea& Area(Vec3 center, Vec2 size, bool cut = false) {
        NavArea& area = Place("area", center).Add<NavArea>();
        area.size = size;
        area.cut = cut;
        return area;
    }
    // Each frame runs the world's start pass before navigation, so agents added since the last
    // frame are started before they are moved.
    static void Steps(int frames) {
        for (int i = 0; i < frames; ++i) {
            World::RunStarted();
            Navigation::Step(kFrame);
        }
    }
    // Draws from the extent of Room's floor and rejects what lies more than a thousandth from the
    // mesh, such as the middle of the bed. It needs a mesh in that region, or the loop does not
    // end.
    static Vec3 RandomSpot() {
        Vec3 spot;
        do spot = {Random::Range(-14.f, 14.f), 0, Random::Range(-2.f, 2.f)};
        while (!Navigation::Sample(spot, 0.001f));
        return spot;
    }
    NavSurface* surface;
};

// The floor of a room with a bed and a wardrobe on it.
struct Room : NavigationTest {
    Room() {
        Area({0, 0, 0}, {28, 4});
        // The bed covers z from 0.4 to 2, right up to the edge of the floor, so there is no way
        // behind it.
        Area({-5, 0, 1.2f}, {3, 1.6f}, true);
        Area({6, 0, -1}, {2, 1}, true);
    }
};

TEST_F(Room, SamplesGiveBackPointsOnTheMeshExactly) {
    for (int i = 0; i < 1000; ++i) {
        const Vec3 spot = RandomSpot();
        EXPECT_EQ(Navigation::Sample(spot, 1), spot);
        const Vec3 outside = *Navigation::Sample(spot + Vec3(Random::Range(-30.f, 30.f), 0, 9), 50);
        // A point that Sample has returned must give itself when sampled again, without drifting
        // by rounding.
        EXPECT_EQ(Navigation::Sample(outside, 1), outside);
    }
    // The floor ends at z = 2, half a unit from this point, so a reach of 0.4 finds nothing while
    // 0.6 in the next line does.
    EXPECT_EQ(Navigation::Sample({3, 0, 2.5f}, 0.4f), std::nullopt);
    EXPECT_NEAR(Navigation::Sample({3, 0, 2.5f}, 0.6f)->z, 2, 0.051f);
    EXPECT_NEAR(Navigation::Sample({-5, 0, 0.6f}, 1)->z, 0.4f, 0.101f);  // inside the bed
}

TEST_F(Room, PathsAreStraightWhereNothingIsInTheWay) {
    for (int i = 0; i < 200; ++i) {
        // The strip for z lies between the wardrobe, which ends at -0.5, and the bed, which begins
        // at 0.4, so every pair of points sees each other.
        const Vec3 from(Random::Range(-14.f, 14.f), 0, Random::Range(-0.4f, 0.3f));
        const Vec3 to(Random::Range(-14.f, 14.f), 0, Random::Range(-0.4f, 0.3f));
        EXPECT_NEAR(Navigation::FindPath(from, to).Length(), Distance(from, to), 1e-4f);
    }
    const NavPath past = Navigation::FindPath({-7, 0, 1.9f}, {-3, 0, 1.9f});  // round the bed
    // The way leads over the bed's two front corners: 0.5 across and 1.5 down to the first, 3
    // along the front, then the same back, about 6.16 in all.
    EXPECT_NEAR(past.Length(), 3 + 2 * std::hypot(0.5f, 1.5f), 0.2f);
}

struct Walks : Room, testing::WithParamInterface<int> {};

// The parameter is the number of others on the floor, alternating between walking agents and
// standing obstacles, so 10 means five of each. The pet then makes 1000 walks in a row from
// wherever the last one ended.
TEST_P(Walks, EndExactlyOnTheirTarget) {
    for (int i = 0; i < GetParam(); ++i) {
        if (i % 2)
            Place("toy", RandomSpot()).Add<NavObstacle>();
        else
            Place("other", RandomSpot()).Add<NavAgent>();
    }
    GameObject& pet = Place("pet", {0, 0, 0});
    NavAgent& agent = pet.Add<NavAgent>();
    Steps(10);
    double walked = 0, shortest = 0;
    for (int i = 0; i < 1000; ++i) {
        // Others whose walk has ended get a new target before each walk of the pet, which keeps
        // the floor busy.
        for (NavAgent* other : World::FindAll<NavAgent>())
            if (other != &agent && !other->HasPath()) other->SetDestination(RandomSpot());
        const Vec3 target = RandomSpot();
        ASSERT_TRUE(agent.SetDestination(target));
        ASSERT_TRUE(agent.IsPathComplete());
        // Before the first step the agent's remaining distance has to agree with a path asked for
        // separately. It can therefore serve as the shortest length when the detours are summed
        // up.
        ASSERT_NEAR(agent.RemainingDistance(), Navigation::FindPath(pet.Position(), target).Length(), 1e-3f);
        shortest += agent.RemainingDistance();
        int frames = 0;
        for (; agent.RemainingDistance() > 0; ++frames) {
            ASSERT_LT(frames, 60 * 30) << "never arrives";
            const Vec3 before = pet.Position();
            Steps(1);
            ASSERT_LE(Distance(before, pet.Position()), agent.speed * kFrame * 1.01f);
            ASSERT_TRUE(Navigation::Sample(pet.Position(), 0.05f)) << "walks through the bed";
            walked += Distance(before, pet.Position());
        }
        ASSERT_EQ(pet.Position(), target);
        // Velocity is asked for one frame after the arrival, since the arriving frame itself still
        // moved the pet.
        Steps(1);
        ASSERT_EQ(agent.Velocity(), Vec3(0));
    }
    // Compares the sums over all walks, so a single walk may take a longer detour as long as the
    // total stays below a quarter extra.
    EXPECT_LT(walked, shortest * 1.25);
    RecordProperty("detour", std::to_string(walked / shortest));
}

INSTANTIATE_TEST_SUITE_P(AmongOthers, Walks, testing::Values(0, 10, 20));

TEST_F(Room, AgentsPassStandingOnesWithoutTouchingThem) {
    Place("toy", {0, 0, 0.3f}).Add<NavObstacle>();
    GameObject& pet = Place("pet", {-4, 0, 0});
    NavAgent& agent = pet.Add<NavAgent>();
    agent.SetDestination({4, 0, 0});
    while (agent.HasPath()) {
        Steps(1);
        // The straight line would pass 0.3 from the toy, so the agent has to swing out to keep a
        // distance of 1, less a little for rounding.
        ASSERT_GE(Distance(pet.Position(), {0, 0, 0.3f}), 0.999f);
    }
    EXPECT_EQ(pet.Position(), Vec3(4, 0, 0));
    agent.SetDestination({0, 0, 0.3f});  // the toy's own place can be reached
    Steps(300);
    EXPECT_EQ(pet.Position(), Vec3(0, 0, 0.3f));
}

TEST_F(Room, AgentSwitchedOnFindsAFreePlaceOnTheFloor) {
    for (float x : {0.0f, 0.2f, 1.5f}) Place("toy", {x, 0, 0}).Add<NavObstacle>();
    std::vector<GameObject*> pets;
    for (int i = 0; i < 4; ++i) {
        // All four start at the same spot, above the floor and between the toys, so they have to
        // come down and also move apart from one another.
        GameObject& pet = Place("pet", {0.5f, 0.7f, 0.1f});
        pet.Add<NavAgent>();
        pets.push_back(&pet);
    }
    Steps(6);
    for (GameObject* pet : pets) {
        EXPECT_EQ(Navigation::Sample(pet->Position(), 0.001f), pet->Position());
        for (NavObstacle* toy : World::FindAll<NavObstacle>()) EXPECT_GE(Distance(pet->Position(), toy->Center()), 1);
        for (GameObject* other : pets) {
            if (other == pet) continue;
            EXPECT_GE(Distance(pet->Position(), other->Position()), 0.999f);
        }
    }
}

TEST_F(Room, AgentSwitchedOnStaysWhereSomebodyWalksPast) {
    GameObject& passer = Place("passer", {0, 0, 0.3f});
    passer.Add<NavAgent>().SetDestination({4, 0, 0.3f});
    Steps(20);
    // Only about 0.36 from the passer and ahead of it, far closer than a standing neighbour would
    // be left. The new agent must still not be pushed away, because the passer is walking on.
    const Vec3 place = passer.Position() + Vec3(0.2f, 0, -0.3f);
    GameObject& pet = Place("pet", place);
    pet.Add<NavAgent>();
    Steps(6);
    EXPECT_EQ(pet.Position(), place);
}

TEST_F(Room, StopsWhereItIsTold) {
    GameObject& pet = Place("pet", {0, 0, 0});
    NavAgent& agent = pet.Add<NavAgent>();
    agent.stoppingDistance = 1.2f;
    agent.SetDestination({5, 0, 0});
    Steps(300);
    EXPECT_LE(agent.RemainingDistance(), 1.2f);
    EXPECT_NEAR(pet.Position().x, 3.8f, 0.05f);
    agent.stoppingDistance = 0;
    // With the stopping distance at 0 the agent would now walk the rest, so staying at 3.8 is due
    // to SetStopped alone. Releasing it resumes the old destination without setting it again.
    agent.SetStopped(true);
    Steps(60);
    EXPECT_NEAR(pet.Position().x, 3.8f, 0.05f);
    agent.SetStopped(false);
    Steps(60);
    EXPECT_EQ(pet.Position(), Vec3(5, 0, 0));
}

TEST_F(NavigationTest, AFloorBeyondMeasureIsNone) {
    Area({0, 0, 0}, {1e6f, 1e6f});
    EXPECT_FALSE(Navigation::Sample({1, 0, 1}, 1));
}

TEST_F(NavigationTest, MeshFollowsItsAreasOnceItIsRebuilt) {
    Area({0, 0, 0}, {6, 4});
    NavArea& island = Area({12, 0, 0}, {4, 4});
    NavArea& forCompanions = Area({0, 0, 10}, {2, 2});
    // This area is only for agent type 1, so the sample at its centre below finds nothing.
    forCompanions.agentTypes = {1};
    GameObject& pet = Place("pet", {0, 0, 0});
    NavAgent& agent = pet.Add<NavAgent>();
    EXPECT_TRUE(agent.SetDestination({13, 0, 1}));
    // The floor ends at x = 3 and the island begins at 10. The destination is accepted all the
    // same, but with an incomplete path that leads to the nearest edge.
    EXPECT_FALSE(agent.IsPathComplete());
    Steps(300);
    EXPECT_NEAR(pet.Position().x, 3, 0.01f);  // as near as it gets
    EXPECT_FALSE(Navigation::Sample({0, 0, 10}, 1));

    Area({6.5f, 0, 0}, {8, 1});  // a bridge
    // The bridge spans x from 2.5 to 10.5 and overlaps both sides, yet it is not part of the mesh
    // until Build.
    EXPECT_FALSE(Navigation::Sample({6, 0, 0}, 0.5f));
    surface->Build();
    EXPECT_TRUE(agent.SetDestination({13, 0, 1}));
    Steps(300);
    EXPECT_EQ(pet.Position(), Vec3(13, 0, 1));

    island.object().SetPosition({40, 0, 0});
    surface->Build();
    EXPECT_TRUE(Navigation::Sample({41, 0, 1}, 0.1f));
    EXPECT_FALSE(Navigation::Sample({13, 0, 1}, 0.1f));
}

}  // namespace
}  // namespace engine
