/*
 * Builds the animation names for a stage and a breed and checks single names and random choices.
 * UpdateNames fills all groups first; the draws then work on lists that a predicate may have
 * shortened.
 */
#include "game/animation/animationsnames.h"

#include <gtest/gtest.h>

#include <map>

namespace game {
namespace {

TEST(AnimationsNames, FollowStageAndBreed) {
    AnimationsNames names;
    // The third value, the predicate, is empty here, so the names are not checked against a
    // skeleton.
    names.UpdateNames({Stage::Child, Breed::galaxyCat, {}});
    // The stage does not alter all names: the sleep jump and the frisbee stay "adult00" for a
    // child. Indices start at 0, so 4 gives the fifth taunt, and 5, past the end, gives an empty
    // name.
    const std::pair<std::string, const char*> cases[] = {
        {names.idle.idle3, "child00idle3"},
        {names.idle.idleSpecial, "child00idleSpecialGalaxyCat"},
        {names.sadEmotions.sleepyYawning, "child01sleepyYawning"},
        {names.happyEmotions.laughEmotion, "02emotionLaugh"},
        {names.sleep.jumpStart, "adult00sleepJumpStart"},
        {names.toys.dogs.frisbee.toyFrisbee2, "adult00toyFrisbeeSecond"},
        {names.toys.bunnies.xylophoneChild.play2, "child00toyXylophone2"},
        {names.toys.ballsMachine.toy, "child05toy"},
        {names.reactionAnimations.reactionOops, "adult00reactionOops"},
        {names.special.husky.switchEye, "09huskyRight"},
        {names.special.multiply.GetByIndex(4), "adult00multiTaunt5"},
        {names.special.multiply.GetByIndex(5), ""},
    };
    for (const auto& [name, expected] : cases) EXPECT_EQ(name, expected);
}

TEST(AnimationsNames, ChoicesAreCutToWhatTheSkeletonHas) {
    AnimationsNames names;
    // Returns true for the names that the pretended skeleton has, which are those not ending in 2
    // or 6.
    const auto lacksSome = [](const std::string& name) { return !name.ends_with("2") && !name.ends_with("6"); };
    names.UpdateNames({Stage::Adult, Breed::retriever, lacksSome});
    EXPECT_EQ(names.idle.GetListCount(), 4);
    EXPECT_EQ(names.walk.GetListCount(), 3);  // not filtered

    std::map<std::string, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[names.idle.GetRandom()];
    EXPECT_EQ(drawn.size(), 4u);
    // 4000 draws from four names should give about 1000 each; the margin of 200 leaves room for
    // chance.
    for (const auto& [name, count] : drawn) EXPECT_NEAR(count, 1000, 200) << name;
    for (int i = 0; i < 100; ++i) EXPECT_NE(names.idle.GetRandom(0, 3), "adult00idle5");
    // A range that reaches beyond the four remaining choices still finds one, while a range wholly
    // beyond them yields an empty name.
    EXPECT_NE(names.idle.GetRandom(0, 9), "");
    EXPECT_EQ(names.idle.GetRandom(7, 9), "");
    EXPECT_EQ(names.run.GetRandom(), "");
}

}  // namespace
}  // namespace game
