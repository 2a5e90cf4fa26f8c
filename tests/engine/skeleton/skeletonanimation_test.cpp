/*
 * Runs skeletons as components of objects in the world, together with the components that tie
 * other objects to their bones. Frame stands for a frame of the game: it steps the skeletons and
 * then the followers, and the tests compare places in the world before and after. The fixture's
 * pet exists before the world is told to start, while what a test creates itself comes later.
 */
#include <gtest/gtest.h>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/skeletonanimation.h"
#include "tests/engine/skeleton/testrig.h"

namespace engine {
namespace {

class SkeletonComponentsTest : public testing::Test {
protected:
    void SetUp() override { World::RunStarted(); }
    void TearDown() override {
        // The errors are read after the world is cleared, so that one logged while objects are
        // destroyed fails the test as well.
        World::Clear();
        AppStaticBase::ResetAll();
        EXPECT_EQ(TakeLoggedErrors(), std::vector<std::string>());
    }
    SkeletonAnimation& MakePuppet(const char* name, Vec3 position) {
        GameObject& object = GameObject::Create(name);
        object.SetPosition(position);
        SkeletonAnimation& puppet = object.Add<SkeletonAnimation>();
        puppet.rig = rig;
        return puppet;
    }
    // Followers come second because they read the bones that the skeletons have just moved; the
    // other way round they would lag a frame behind.
    static void Frame(float seconds) {
        StepSkeletons(seconds);
        StepBoneFollowers();
    }

    // Has to stand before pet, whose initializer calls MakePuppet and reads the rig there.
    Ref<Rig> rig = MakeRig();
    SkeletonAnimation& pet = MakePuppet("Pet", {10, 0, 3});
    GameObject& thing = GameObject::Create("Thing");
};

TEST_F(SkeletonComponentsTest, SkeletonsWaitForTheirStartAndRunAtTheirOwnPace) {
    // Made after SetUp has called RunStarted, so it has not started yet and stays at height 0,
    // while the pet at half pace rises 0.5 in one second.
    SkeletonAnimation& late = MakePuppet("Late", {});
    for (SkeletonAnimation* puppet : {&pet, &late}) puppet->State().Set(0, "two");
    pet.timeScale = 0.5f;
    Frame(1);
    EXPECT_EQ(late.BonePosition(0).y, 0);
    EXPECT_FLOAT_EQ(pet.BonePosition(0).y, 0.5f);
    pet.object().SetActive(false);
    Frame(1);
    EXPECT_FLOAT_EQ(pet.BonePosition(0).y, 0.5f);
}

TEST_F(SkeletonComponentsTest, ACompletionMayDestroyTheSkeleton) {
    pet.State().Set(0, "one")->onComplete.Add([this](TrackEntry&) { pet.object().DestroyNow(); });
    // The first frame reaches the end of "one" and destroys the pet from inside its own step; the
    // second must cope with its absence.
    Frame(1);
    Frame(1);
}

TEST_F(SkeletonComponentsTest, WhoListensGoesOnWhenTheSkeletonIsMadeAnew) {
    int heard = 0;
    pet.State().onEvent.Add([&](TrackEntry&, const EventKey&) {
        // Starting anew inside the first "start" ends that entry, so its "middle" at 0.5 is not
        // heard although the frame reaches 0.6.
        if (++heard == 1) pet.Initialize(true);
    });
    for (int time = 0; time < 2; ++time) {
        pet.State().Set(0, "one");
        Frame(0.6f);
    }
    EXPECT_EQ(heard, 3) << "the start, which ends the first one, then start and middle of the second";
}

TEST_F(SkeletonComponentsTest, FollowersStayOnTheirBone) {
    BoneFollower& follower = thing.Add<BoneFollower>();
    follower.Bind(&pet, "hand");
    rig->bones[1].setup.rotation = 90;
    pet.Initialize(true);
    pet.object().SetEuler({0, 180, 0});
    Frame(0.1f);
    // The arm turned by 90 degrees carries the hand to (1, 1). Half a turn about y makes that (-1,
    // 1), and the pet stands at (10, 0, 3).
    EXPECT_NEAR(Distance(thing.Position(), Vec3(9, 1, 3)), 0, 1e-4f);
    EXPECT_NEAR(Distance(thing.DirectionToWorld({1, 0, 0}), Vec3(0, 1, 0)), 0, 1e-4f);

    follower.SetEnabled(false);
    pet.object().SetPosition({0, 0, 0});
    Frame(0.1f);
    EXPECT_NEAR(thing.Position().x, 9, 1e-4f);
    follower.followRotation = false;
    follower.Bind(&pet, "arm");
    follower.SetEnabled(true);  // is there at once
    EXPECT_NEAR(Distance(thing.Position(), Vec3(-1, 0, 0)), 0, 1e-4f);
    EXPECT_NEAR(Distance(thing.DirectionToWorld({1, 0, 0}), Vec3(0, 1, 0)), 0, 1e-4f);
}

TEST_F(SkeletonComponentsTest, AUtilityBoneLeadsOrIsLed) {
    UtilityBone& end = thing.Add<UtilityBone>();
    end.skeleton = &pet;
    end.bone = "hand";
    Frame(0.1f);
    EXPECT_EQ(thing.Position(), Vec3(12, 0, 3));

    // From here the object leads: the hand has to go to it, away from its own place at 10 + 2 =
    // 12.
    end.mode = UtilityBone::Mode::Override;
    thing.SetPosition({11, 5, 3});
    Frame(0.1f);
    EXPECT_NEAR(Distance(pet.BonePosition(2), Vec3(11, 5, 3)), 0, 1e-4f);  // in the same frame
    end.mode = UtilityBone::Mode::Follow;
    Frame(0.1f);
    EXPECT_EQ(thing.Position(), Vec3(12, 0, 3));  // given back to the skeleton
}

TEST_F(SkeletonComponentsTest, EyesTurnTowardsTheirTarget) {
    rig->looks = {{.name = "eyes", .center = 0, .viewer = {0.5f, 0}, .parts = {{1, {0.1f, 0.2f}, 0}}}};
    EyeConstraint& eyes = pet.object().Add<EyeConstraint>();
    eyes.skeleton = &pet;
    eyes.target = &thing;
    // The targets lie to the right, above, to the left and towards smaller z. To the right the
    // part moves its full 0.1 and upwards its full 0.2, but to the left and for the one in front
    // only 0.05.
    struct {
        Vec3 target;
        Vec2 moved;
    } cases[] = {
        {{110, 0, 3}, {0.1f, 0}}, {{10, 50, 3}, {0, 0.2f}}, {{-90, 0, 3}, {-0.05f, 0}}, {{10, 0, -97}, {0.05f, 0}}};
    for (auto& c : cases) {
        thing.SetPosition(c.target);
        // Ten seconds in one step leave time enough for the eyes to arrive.
        Frame(10);
        EXPECT_NEAR(Distance(Vec2(pet.BonePosition(1)) - Vec2(11, 0), c.moved), 0, 1e-4f) << c.target.x;
    }
    eyes.SetEnabled(false);
    Frame(0.1f);
    EXPECT_EQ(pet.BonePosition(1).x, 11);
}

}  // namespace
}  // namespace engine
