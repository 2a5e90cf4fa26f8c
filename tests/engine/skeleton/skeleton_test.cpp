/*
 * Poses a small rig with skins and animations and checks what its slots show and where its bones
 * end up. The fixture adds pictures, a "puppy" skin and four animations to the rig; a test then
 * sets entries on tracks of the state, lets time pass and applies the state to the skeleton, which
 * is what the expectations read. The last tests make their own animations, limbs or skeletons,
 * since they look at angles and at bones driven from outside.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeleton.h"
#include "tests/engine/skeleton/testrig.h"

namespace engine {
namespace {

SkinPicture Drawing(const char* sprite) {
    return {.sprite = sprite};
}

// Gives an empty text both for a slot without a picture and for a picture without a sprite, so the
// two look the same to the tests.
std::string Seen(const Skeleton& skeleton, int slot) {
    const SkinPicture* picture = skeleton.Slots()[slot].picture;
    return picture ? picture->sprite : "";
}

// The members are made in the order rig, skeleton, state, and before the body of the constructor
// runs. The body fills the same rig that the other two already hold, so skins and clips added
// there are found by name later.
class SkeletonTest : public testing::Test {
protected:
    SkeletonTest() {
        auto base = std::make_shared<Skin>();
        base->Set(0, "arm", Drawing("plain arm"));
        base->Set(1, "face", Drawing("plain face"));
        base->Set(1, "laugh", Drawing("plain laugh"));
        rig->baseSkin = base;
        auto puppy = std::make_shared<Skin>();
        puppy->name = "puppy";
        puppy->Set(1, "face", Drawing("puppy face"));
        // An empty picture is an entry too: it hides the arm of the base skin, where a missing
        // entry would let "plain arm" through.
        puppy->Set(0, "arm", {});  // has no arm
        puppy->bones = {{0, {.scale = {2, 2}}}};
        puppy->youth = {{0, {.scale = {0.5f, 0.5f}}}, {1, {.position = {1, 0}}}};
        rig->skins = {puppy};

        RigAnimation laugh{.duration = 1};
        // Slot 1 is left alone until 0.5, shows the laugh until 0.8 and from then on leaves the
        // choice to others again.
        laugh.motion.pictures = {{0.5f, 1, rig->PictureIndex("laugh")}, {0.8f, 1, PictureKey::kOwn}};
        laugh.motion.Add(MotionChannel::Alpha, 0, {{0, 1}, {1, 0}});
        RigAnimation grow{.duration = 1};
        // Growth stays at 1 throughout, so the weight of the entry alone says how old the body is.
        grow.motion.Add(MotionChannel::Growth, 0, {{0, 1}});
        RigAnimation hide{.duration = 1};
        hide.motion.pictures = {{0, 1, PictureKey::kNone}};
        hide.orders = {{0, {1, 0}}};
        RigAnimation step = Rise(1);
        // At second 1 the grown root stands at height 1 and the young one at 3, which tells the
        // two movements apart.
        step.young.Add(MotionChannel::Y, 0, {{0, 0}, {1, 3}});
        for (auto [name, animation] : {std::pair("laugh", laugh), {"grow", grow}, {"hide", hide}, {"step", step}}) {
            // The index is taken before the push_back below, while the size is still the place
            // that the new animation will get.
            rig->clips.push_back({name, static_cast<RigIndex>(rig->animations.size())});
            rig->animations.push_back(animation);
        }
        skeleton.SetSkin(nullptr);  // it was made before the pictures
    }
    void Apply(float seconds) {
        state.Step(seconds);
        state.Apply(skeleton);
    }

    Ref<Rig> rig = MakeRig();
    Skeleton skeleton{rig};
    AnimationState state{rig};
};

TEST_F(SkeletonTest, SkinsSayWhatTheSlotsShow) {
    EXPECT_EQ(Seen(skeleton, 0) + ", " + Seen(skeleton, 1), "plain arm, plain face");
    EXPECT_TRUE(skeleton.SetSkin("puppy"));
    EXPECT_FALSE(skeleton.SetSkin("kitten"));
    EXPECT_EQ(skeleton.SkinName(), "puppy");
    EXPECT_EQ(Seen(skeleton, 0) + ", " + Seen(skeleton, 1), ", puppy face");

    Skin mask;
    mask.Set(1, "face", Drawing("mask"));
    skeleton.AddSkin(mask);
    EXPECT_EQ(Seen(skeleton, 1), "mask");
    EXPECT_EQ(rig->FindSkin("puppy")->Find(1, "face")->sprite, "puppy face");  // the rig's own stays as it is
    skeleton.SetSkin(nullptr);
    EXPECT_EQ(Seen(skeleton, 0), "plain arm");
}

// The times add up to 0.25, 0.55 and 0.85. At 0.25 "laugh" has not reached its first picture key,
// so track 0 still hides the face, while the alpha of "laugh" already works: 1 - 0.25 = 0.75. Once
// the tracks are cleared, picture and drawing order fall back to the setup.
TEST_F(SkeletonTest, TheHighestTrackThatNamesAPictureIsSeen) {
    state.Set(0, "hide");
    state.Set(3, "laugh");
    Apply(0.25f);
    EXPECT_EQ(Seen(skeleton, 1), "");
    EXPECT_EQ(skeleton.Order(), (std::vector<std::uint16_t>{1, 0}));
    EXPECT_NEAR(skeleton.Slots()[0].color.a, 0.75f, 1e-5f);
    Apply(0.3f);
    EXPECT_EQ(Seen(skeleton, 1), "plain laugh");
    Apply(0.3f);  // says "own": the lower track is seen again
    EXPECT_EQ(Seen(skeleton, 1), "");
    state.ClearAll();
    Apply(0.1f);
    EXPECT_EQ(Seen(skeleton, 1), "plain face");
    EXPECT_EQ(skeleton.Order(), (std::vector<std::uint16_t>{0, 1}));
}

TEST_F(SkeletonTest, SlotsKeepTheColourThatCodeGivesThemUntilTheirSetup) {
    skeleton.SetSlotColor(0, {1, 0, 0, 1});
    Apply(0.1f);
    EXPECT_EQ(skeleton.Slots()[0].color, (Color{1, 0, 0, 1}));
    skeleton.SetSlotsToSetup();
    EXPECT_EQ(skeleton.Slots()[0].color, Color());
}

TEST_F(SkeletonTest, YoungBodiesGrowWithTheWeightOfTheAge) {
    skeleton.SetSkin("puppy");
    EntryRef step = state.Set(0, "step"), age = state.Set(6, "grow", true);
    // With weight 0.5 the youth scale lies halfway between 0.5 and 1, so the root gets 2 * 0.75 =
    // 1.5. The arm's offset of 1 is halved as well, which puts it at (1 + 0.5) * 1.5 = 2.25, and
    // the height is the mean of 3 and 1. Weight 2 counts as 1.
    struct {
        float weight, scale, armX, height;  // scale: 2 of the breed, times 0.5 while young
    } cases[] = {{0, 1, 2, 3}, {0.5f, 1.5f, 1.5f * 1.5f, 2}, {1, 2, 2, 1}, {2, 2, 2, 1}};
    Apply(1);
    for (auto& c : cases) {
        age->SetWeight(c.weight);
        // No time passes here; the pose is only worked out again with the new weight.
        Apply(0);
        EXPECT_NEAR(skeleton.BonePlace(0).x.x, c.scale, 1e-5f) << c.weight;
        EXPECT_NEAR(skeleton.BonePlace(1).origin.x, c.armX, 1e-5f) << c.weight;
        EXPECT_NEAR(skeleton.BonePlace(0).origin.y, c.height, 1e-5f) << c.weight;
    }
    skeleton.SetSkin(nullptr);
    Apply(0);
    EXPECT_EQ(skeleton.BonePlace(0).x.x, 1);
}

TEST_F(SkeletonTest, HalfGrownBodiesTurnRound) {
    RigAnimation turn{.duration = 1};
    // Both movements say -1, so a half grown body has to be mirrored fully: -1 times the 1.5 of
    // its age.
    for (RigMotion* motion : {&turn.motion, &turn.young}) motion->Add(MotionChannel::ScaleX, 0, {{0, -1}});
    rig->animations.push_back(turn);
    rig->clips.push_back({"turn", static_cast<RigIndex>(rig->animations.size() - 1)});
    skeleton.SetSkin("puppy");
    state.Set(0, "turn");
    state.Set(6, "grow", true)->SetWeight(0.5f);
    Apply(0.1f);
    EXPECT_NEAR(skeleton.BonePlace(0).x.x, -1.5f, 1e-5f);
}

TEST_F(SkeletonTest, BonesFollowFromOutsideUntilTheyAreReleased) {
    // Upper and lower part are 1 long each. A hand at (1, 1) allows an elbow at (0, 1) or (1, 0),
    // and bendsLeft asks for the first, also when the root is mirrored.
    rig->limbs = {{.name = "arm", .upper = 0, .lower = 1, .end = 2, .bendsLeft = true}};
    for (bool mirrored : {false, true}) {
        rig->bones[0].setup.scale = {1, mirrored ? -1.0f : 1.0f};
        Skeleton puppet(rig);
        // A new state without entries gives the setup pose, so what differs from it comes from
        // Reach or DriveBone.
        auto show = [&] { AnimationState(rig).Apply(puppet); };

        puppet.Reach(0, {1, 1});
        show();
        EXPECT_NEAR(Distance(puppet.BonePlace(2).origin, Vec2(1, 1)), 0, 1e-5f) << mirrored;
        EXPECT_NEAR(Distance(puppet.BonePlace(1).origin, Vec2(0, 1)), 0, 1e-5f) << "the elbow is on the left";
        puppet.Reach(0, {0, 5});  // too far: stretched out towards it
        show();
        EXPECT_NEAR(Distance(puppet.BonePlace(2).origin, Vec2(0, 2)), 0, 1e-4f) << mirrored;
        // A weight of 0 lets go of the limb; otherwise it would pull against the bone driven next.
        puppet.Reach(0, {}, 0);

        // Half the weight goes half the way from the arm's own place (1, 0) to (-3, 4), which is
        // (-1, 2).
        puppet.DriveBone(1, {-3, 4}, 0.5f);
        show();
        EXPECT_NEAR(Distance(puppet.BonePlace(1).origin, Vec2(-1, 2)), 0, 1e-5f) << mirrored;
        puppet.DriveBone(1, {}, 0);
        show();
        EXPECT_NEAR(Distance(puppet.BonePlace(2).origin, Vec2(2, 0)), 0, 1e-5f) << mirrored;
    }
}

TEST_F(SkeletonTest, FadingTurnsTakeTheShortestWay) {
    RigAnimation whirl{.duration = 1};
    whirl.motion.Add(MotionChannel::Rotation, 0, {{0, 350}});
    rig->animations.push_back(whirl);
    rig->clips.push_back({"whirl", static_cast<RigIndex>(rig->animations.size() - 1)});
    state.Set(0, "whirl")->SetWeight(0.5f);
    Apply(0.1f);
    // 350 degrees are the same as -10, and half of that is -5. A plain mean of 0 and 350 would
    // give 175.
    EXPECT_NEAR(skeleton.BonePlace(0).Rotation(), -5, 1e-3f);
}

TEST_F(SkeletonTest, ASomersaultThatFadesTurnsOverInNoFrame) {
    RigAnimation somersault{.duration = 1};
    somersault.motion.Add(MotionChannel::Rotation, 0, {{0, 0}, {1, 360}});
    rig->animations.push_back(somersault);
    rig->clips.push_back({"somersault", static_cast<RigIndex>(rig->animations.size() - 1)});
    // The somersault itself stands at 72, 162 and 198 degrees after these frames, so the fade
    // starts well before, just before and just after the half turn, where the shortest way back
    // changes sides.
    for (const int frames : {20, 45, 55}) {  // of a hundred, until something else comes
        state.Set(0, "somersault");
        for (int i = 0; i < frames; ++i) Apply(0.01f);
        state.Set(0, "one");
        // The rig's mixTime of 0.4 is over after 40 of these frames, so at the end nothing of the
        // somersault may be left.
        for (int i = 0; i < 45; ++i) {
            const float before = skeleton.BonePlace(0).Rotation();
            Apply(0.01f);
            // The remainder folds the difference into -180 to 180, so that going from 179 to -179
            // counts as a step of 2 and not of 358.
            EXPECT_LT(std::abs(std::remainder(skeleton.BonePlace(0).Rotation() - before, 360.0f)), 12) << frames;
        }
        EXPECT_EQ(skeleton.BonePlace(0).Rotation(), 0);
    }
}

}  // namespace
}  // namespace engine
