/*
 * Sends a walker over a small navigation floor built from scene text and checks how it turns,
 * walks, arrives and stops. The test gives it targets, lets frames or seconds pass and reads
 * direction, animation and arrivals. At each stage it also looks at the agent and the obstacle on
 * the same object: the obstacle is on at rest, the agent on the way, and neither in between.
 */
#include "game/companions/navmeshmovable.h"

#include "engine/core/componenttype.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "tests/bench/stage.h"
#include "tests/engine/skeleton/testrig.h"

namespace game {
namespace {

using namespace engine;

// Counts the arrivals, so that the test can tell reaching a target from merely stopping.
class Walker : public NavmeshMovable {
public:
    void OnMoveTargetReached() override { ++arrivals; }
    int arrivals = 0;
};

TEST_F(TestStage, AWalkerTurnsWalksAndArrives) {
    Add<Walker>("Walker");
    // The rig has to be stored before Load, because the scene text asks for it by name.
    Assets::Put("rig", "test", MakeRig().Get());
    Load(R"({"name": "Floor", "components": [{"type": "NavArea", "size": [20, 4]}, {"type": "NavSurface"}]},
            {"name": "Mesh", "components": [{"type": "NavMeshController", "defaultSurface": "/Floor"}]},
            {"name": "Pet", "components": [{"type": "NavAgent", "enabled": false}, {"type": "NavObstacle"},
                {"type": "SkeletonAnimation", "rig": "test"}, {"type": "AnimationsController"},
                {"type": "Walker", "setToObstacleOnAwake": true, "useAnimations": true, "moveAnimations": [
                    {"animName": "two", "speedPercentActivation": 50}, {"animName": "one"}]}]})");
    auto& walker = Find<Walker>("/Pet");
    const auto& agent = Find<NavAgent>("/Pet");
    const auto& obstacle = Find<NavObstacle>("/Pet");
    const auto places = [&] { return std::pair(agent.IsEnabled(), obstacle.IsEnabled()); };
    EXPECT_EQ(places(), std::pair(false, true));

    walker.MoveToTarget({-6, 0, 1});
    EXPECT_EQ(places(), std::pair(false, false));  // never both at once
    Frames(2);
    EXPECT_EQ(places(), std::pair(true, false));
    Seconds(1);
    EXPECT_EQ(walker.GetCurrentDirection(), NavmeshMovable::Direction::Left);
    // At walking speed the animation with the threshold of 50 percent wins over the one without.
    EXPECT_EQ(Find<AnimationsController>("/Pet").GetCurrentAnimationName(), "two");
    Seconds(2);
    EXPECT_EQ(walker.arrivals, 1);
    EXPECT_LT(Distance(walker.object().Position(), Vec3(-6, 0, 1)), 0.11f);
    EXPECT_EQ(places(), std::pair(false, true));

    walker.MoveToTarget({6, 0, 0});
    Seconds(0.5);
    walker.MoveToTarget({6, 0, 1});  // on the way to somewhere else
    // No frame passes since the new target was given, so the stop must cancel that one too. The
    // walker rests as an obstacle and the count stays at 1.
    walker.StopMovement(false);
    Seconds(0.5);
    EXPECT_EQ(walker.GetCurrentDirection(), NavmeshMovable::Direction::Right);
    EXPECT_EQ(places(), std::pair(false, true));
    EXPECT_EQ(walker.arrivals, 1);
}

}  // namespace
}  // namespace game
