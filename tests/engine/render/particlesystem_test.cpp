/*
 * Runs a particle system through simulated frames of 0.02 s and checks births, space, collisions
 * and callbacks by reading its particles back. The fixture makes one object whose system emits
 * nothing until a test sets a rate, adds bursts or calls Emit. Run then moves time and the world
 * on, and the test inspects what is there.
 */
#include <gtest/gtest.h>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/render/particlesystem.h"

using namespace engine;

class Particles : public testing::Test {
protected:
    // Particles stand still and live for 10 s, longer than the 2.5 s of a case below, so a count
    // there equals the births.
    Particles() {
        Time::Simulate(true);
        system.startLifetime = Range(10);
        system.startSpeed = Range(0);
        system.rateOverTime = 0;
        system.maxParticles = 1000;
    }
    ~Particles() override {
        World::Clear();
        AppStaticBase::ResetAll();
    }
    void Run(double seconds) {
        // The 0.001 absorbs rounding in the summed steps: Run(0.02) makes one step, as 0.02 is not
        // below 0.019.
        for (double time = 0; time < seconds - 0.001; time += 0.02) {
            Time::BeginFrame(0.02);
            World::RunStarted();
            World::RunLateUpdates();
            World::RunDestructions();
        }
    }
    std::size_t Count() const { return system.Particles().size(); }

    GameObject& object = GameObject::Create("Particles");
    ParticleSystem& system = object.Add<ParticleSystem>();
};

TEST_F(Particles, ComeByTimeDistanceAndBursts) {
    struct Case {
        const char* what;
        float overTime, overDistance;
        std::vector<ParticleBurst> bursts;
        bool looping;
        std::size_t expected;  // after 2.5 s, in which the object moves 5 units; a cycle takes 1 s
    };
    // 20 per second give 50 in 2.5 s, or 20 in a single cycle; 4 per unit over 5 units give 20;
    // cycles starting at 0, 1 and 2 s give 3 times 3; bursts at 0.2, 0.3 and 0.4 s give 3 times 2.
    const Case cases[] = {
        {"time", 20, 0, {}, true, 50},
        {"time, one cycle", 20, 0, {}, false, 20},
        {"distance", 0, 4, {}, true, 20},
        {"burst at the start of each cycle", 0, 0, {{.time = 0, .count = Range(3)}}, true, 9},
        {"three bursts in one cycle",
         0,
         0,
         {{.time = 0.2f, .count = Range(2), .cycles = 3, .interval = 0.1f}},
         false,
         6},
    };
    for (const Case& c : cases) {
        system.rateOverTime = c.overTime;
        system.rateOverDistance = c.overDistance;
        system.bursts = c.bursts;
        system.looping = c.looping;
        // Starts the system afresh, or the 50 particles of the first case would still count in the
        // second.
        object.SetActive(false);
        object.SetActive(true);
        for (int i = 0; i < 125; ++i) {
            object.SetPosition(object.Position() + Vec3(0.04f, 0, 0));
            Run(0.02);
        }
        EXPECT_NEAR(static_cast<double>(Count()), static_cast<double>(c.expected), 1) << c.what;
    }
}

TEST_F(Particles, StayInTheWorldOrGoWithTheObject) {
    for (bool worldSpace : {false, true}) {
        system.worldSpace = worldSpace;
        system.Clear();
        object.SetPosition({0, 0, 0});
        system.Emit(1);
        object.SetPosition({3, 0, 0});
        Run(0.02);
        EXPECT_FLOAT_EQ(system.InWorld(system.Particles()[0]).position.x, worldSpace ? 0 : 3);
    }
}

// A fall of 1 unit ends at a speed of about 4.5; half of it carries the particle up 0.25, from -1
// to -0.75.
TEST_F(Particles, BounceOnAPlane) {
    GameObject& ground = GameObject::Create("Ground");
    ground.SetPosition({0, -1, 0});
    system.gravity = {0, -10, 0};
    system.collisionPlanes = {Ref<GameObject>(&ground)};
    system.bounce = 0.5f;
    system.Emit(1);
    float highestAfterBounce = -10;
    bool bounced = false;
    for (int i = 0; i < 100; ++i) {
        Run(0.02);
        const Particle& p = system.Particles()[0];
        EXPECT_GE(p.position.y, -1.001f);
        bounced |= p.velocity.y > 0;
        // Recorded only after the turn, since the starting height of 0 would win otherwise.
        if (bounced) highestAfterBounce = std::max(highestAfterBounce, p.position.y);
    }
    EXPECT_NEAR(highestAfterBounce, -0.75f, 0.08f);  // half of the speed, a quarter of the height
}

TEST_F(Particles, TellOfBirthDeathAndTheirEnd) {
    int born = 0, died = 0, stopped = 0;
    system.onBorn.Add([&](const Particle& p) { born += p.startLifetime == 0.5f; });
    system.onDied.Add([&] { ++died; });
    system.onStopped.Add([&] { ++stopped; });
    system.startLifetime = Range(0.5f);
    system.rateOverTime = 10;
    system.looping = false;
    system.end = ParticleEnd::Destroy;
    Ref<GameObject> ref(&object);
    // Births end after 1 s, but the last particles live 0.5 s longer: at 1.2 s the system no
    // longer plays and is still alive, at 1.7 s it has stopped and destroyed its object.
    Run(1.2);
    EXPECT_EQ(born, 10);
    EXPECT_FALSE(system.IsPlaying());
    EXPECT_TRUE(system.IsAlive());
    EXPECT_EQ(stopped, 0);
    Run(0.5);
    EXPECT_EQ(died, 10);
    EXPECT_EQ(stopped, 1);
    EXPECT_FALSE(ref);
}
