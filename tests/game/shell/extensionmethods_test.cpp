/*
 * Checks that the range helpers carry on past their ends instead of clamping, and that an empty
 * string is accepted.
 */
#include "game/shell/extensionmethods.h"

#include <gtest/gtest.h>

using namespace game;
using engine::Vec3;

TEST(Helpers, RunOnOutsideOfTheirRanges) {
    EXPECT_FLOAT_EQ(Remap(5, 0, 10, 100, 200), 150);
    EXPECT_FLOAT_EQ(Remap(20, 0, 10, 100, 200), 300);
    EXPECT_FLOAT_EQ(InverseLerpVector({0, 0, 0}, {4, 0, 0}, {2, 9, 0}), 0.5f);
    EXPECT_FLOAT_EQ(InverseLerpVector({0, 0, 0}, {4, 0, 0}, {8, 0, 0}), 2);
    EXPECT_EQ(ParabolaZ({0, 0, 0}, {4, 2, 0}, 2, 0.5f), Vec3(2, 1, 2));
    // The arc is 4 * 2 * t * (1 - t): 2 at t = 0.5, but 8 * 1.5 * -0.5 = -6 here.
    EXPECT_EQ(ParabolaZ({0, 0, 0}, {4, 2, 0}, 2, 1.5f), Vec3(4, 2, -6)) << "the place stays, the arc goes on";
    EXPECT_EQ(ToLowerFirst("Husky"), "husky");
    EXPECT_EQ(ToUpperFirst("orangeCat"), "OrangeCat");
    EXPECT_EQ(ToLowerFirst("") + ToUpperFirst(""), "");
}
