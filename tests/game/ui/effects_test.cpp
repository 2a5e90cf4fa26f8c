/*
 * Checks effects and switch components on small scenes given as JSON. Each test loads its objects,
 * lets simulated time pass with Frames or Seconds, and then looks at callbacks, playing
 * animations, transforms or log lines. The moments checked lie shortly before and after the time a
 * change is due, so the steps of time in a test add up and can't be altered singly.
 */
#include <gmock/gmock.h>

#include "game/animation/animationplayers.h"
#include "game/animation/animationscontroller.h"
#include "game/shell/log.h"
#include "game/ui/particlelifetimeevents.h"
#include "tests/bench/stage.h"
#include "tests/engine/skeleton/testrig.h"

namespace game {
namespace {

using namespace engine;

class Effects : public TestStage {};

TEST_F(Effects, EachParticleIsReportedWhenItIsBornAndWhenItIsGone) {
    Load(R"({"name": "Sparks", "components": [{"type": "ParticleSystem", "playOnEnable": false, "startLifetime": 0.5},
                {"type": "ParticleLifetimeEvents"}]})");
    auto& events = Find<ParticleLifetimeEvents>("/Sparks");
    int born = 0, died = 0;
    // Adds 100 so that a handler left in place would show: three births would then give 303
    // instead of 3.
    events.SubscribeToBornEvent(&events, [&](const Particle&) { born += 100; });
    events.SubscribeToBornEvent(&events, [&](const Particle&) { ++born; });  // takes the other's place
    events.SubscribeToDieEvent(&events, [&] { ++died; });
    Find<ParticleSystem>("/Sparks").Emit(2);
    Frames(2);
    Find<ParticleSystem>("/Sparks").Emit(1);
    // The oldest particles are now a little over 0.4 s old, below their lifetime of 0.5; the next
    // 0.2 s takes all three past it.
    Seconds(0.4);
    EXPECT_EQ(born, 3);
    EXPECT_EQ(died, 0);
    Seconds(0.2);
    EXPECT_EQ(died, 3);
}

TEST_F(Effects, APeriodicAnimationGoesOnAfterAnInterrupt) {
    Assets::Put("rig", "test", MakeRig().Get());
    // Equal ends of delayPeriodRange make the wait exactly 0.5 s, so a look at 0.6 s doesn't
    // depend on chance.
    Load(R"({"name": "Toy", "components": [{"type": "SkeletonAnimation", "rig": "test"},
        {"type": "AnimationsController"},
                {"type": "PeriodicAnimationPlayer", "animName": "one", "trackIndex": 1,
                    "delayPeriodRange": [0.5, 0.5]}]})");
    auto& toy = Find<AnimationsController>("/Toy");
    Seconds(0.6);
    EXPECT_TRUE(toy.IsAnimationPlaying(1, "one"));
    toy.SetAnimation("slow", 1);
    Seconds(0.6);
    EXPECT_TRUE(toy.IsAnimationPlaying(1, "one"));
    Seconds(1.2);  // through, and waiting again
    EXPECT_FALSE(toy.IsAnimationPlaying(1, "one"));
    Seconds(0.4);
    EXPECT_TRUE(toy.IsAnimationPlaying(1, "one"));
}

TEST_F(Effects, ASparkPopsInSpinsAndIsGone) {
    Load(R"({"each": ["Spark", "Hidden"], "name": "{}", "components": [{"type": "RectTransform"}, {"type": "Image"},
        {"type": "CustomParticle", "img": ".", "scaleInTime": 0.2, "fadeOutDuration": 0.3,
            "rotationIntensityRange": [90, 90], "sizeRange": [2, 2], "lifetimeRange": [1, 1]},
        {"type": "DestroyOnDisable"}]})");
    // Looked for at 0.5 s, well before its lifetime of 1 s is over, so only the switching off can
    // have removed it.
    World::Find("/Hidden")->SetActive(false);
    Seconds(0.5);
    EXPECT_FALSE(World::Find("/Hidden"));
    const GameObject& spark = *World::Find("/Spark");
    EXPECT_NEAR(spark.LocalScale().x, 2, 0.001f);
    EXPECT_GT(std::abs(spark.LocalEuler().z), 30);
    // This makes 1.1 s: the lifetime of 1 is over, but the fade of 0.3 keeps the object until
    // about 1.3. The last look is at 1.4.
    Seconds(0.6);
    EXPECT_TRUE(World::Find("/Spark"));
    Seconds(0.3);
    EXPECT_FALSE(World::Find("/Spark"));
}

TEST_F(Effects, ObjectsTellWhenTheyAreSwitched) {
    Log::Initialize({"Default"}, "Default", false);
    // Drops what was logged so far; the scene must load after this, since loading is what enables
    // the lamp.
    TakeLoggedLines();
    Load(R"({"name": "Lamp", "components": [{"type": "LogMsgOnEnable"}, {"type": "LogMsgOnDisable"}]},
            {"name": "Shy", "components": [{"type": "DisableOnAwake"}]})");
    EXPECT_FALSE(World::Find("/Shy")->IsActive());
    World::Find("/Lamp")->SetActive(false);
    std::string log;
    for (const LogLine& line : TakeLoggedLines()) log += line.text + "\n";
    EXPECT_THAT(log, testing::ContainsRegex("<color=#00FF00>Lamp got enabled[.]{3}"));
    EXPECT_THAT(log, testing::ContainsRegex("<color=#00FF00>Lamp got disabled[.]{3}"));
}

}  // namespace
}  // namespace game
