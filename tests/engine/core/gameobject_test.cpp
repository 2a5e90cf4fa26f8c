/*
 * Checks how position, turn and scale of an object follow from its own values and from its
 * parent's. Place makes a fresh parent and child for each test and clears the world afterwards.
 * The tests write local or world values and read them back, some exactly and some within a
 * tolerance.
 */
#include <gtest/gtest.h>

#include "engine/core/world.h"

using namespace engine;

namespace {

void ExpectNear(Vec3 a, Vec3 b, const char* what) {
    EXPECT_LT(Distance(a, b), 1e-4f) << what << ": " << a.x << " " << a.y << " " << a.z << ", not " << b.x << " " << b.y
                                     << " " << b.z;
}

class Place : public testing::Test {
protected:
    ~Place() override { World::Clear(); }
    // Declared before child, whose initializer needs it.
    GameObject& parent = GameObject::Create("parent");
    GameObject& child = GameObject::Create("child", &parent);
};

// Compares exactly, so the written angles themselves must be kept: past 90 about x, a rotation
// alone would give other angles back. The dot product is taken without its sign because q and -q
// are the same turn.
TEST_F(Place, AnglesReadBackAsWritten) {
    for (const Vec3 written : {Vec3(-25, 180, 0), Vec3(335, 180, 720), Vec3(90, 30, 10), Vec3(100, 200, 300)}) {
        const Vec3 wrapped(WrapAngle(written.x), WrapAngle(written.y), WrapAngle(written.z));
        child.SetLocalEuler(written);
        EXPECT_EQ(child.LocalEuler(), wrapped);
        child.SetEuler(written);
        EXPECT_EQ(child.Euler(), wrapped);
        EXPECT_GT(std::abs(glm::dot(FromEuler(ToEuler(child.Rotation())), child.Rotation())), 0.9999f);
    }
}

TEST_F(Place, TurnsAboutZThenXThenYInALeftHandedWorld) {
    child.SetLocalEuler({0, 90, 0});
    ExpectNear(child.DirectionToWorld({0, 0, 1}), {1, 0, 0}, "y turns forward to the right");
    child.SetLocalEuler({90, 0, 0});
    ExpectNear(child.DirectionToWorld({0, 0, 1}), {0, -1, 0}, "x turns forward down");
    child.SetLocalEuler({0, 0, 90});
    ExpectNear(child.DirectionToWorld({1, 0, 0}), {0, 1, 0}, "z turns right up");
    // z turns right to up, then x turns up to forward. In the other order the result would be up.
    child.SetLocalEuler({90, 0, 90});
    ExpectNear(child.DirectionToWorld({1, 0, 0}), {0, 0, 1}, "first z, then x");
}

TEST_F(Place, SurvivesANewParent) {
    parent.SetPosition({1, 2, 3});
    parent.SetLocalEuler({0, 90, 0});
    parent.SetLocalScale({2, 2, 2});
    child.SetLocalPosition({1, 0, 0});
    child.SetLocalEuler({0, 0, 30});
    const Vec3 position = child.Position(), scale = child.WorldScale();
    const Quat rotation = child.Rotation();
    // (1, 0, 0) doubled by the scale and turned by 90 about y is (0, 0, -2), added to (1, 2, 3).
    ExpectNear(position, {1, 2, 1}, "position");
    GameObject& other = GameObject::Create("other");
    other.SetLocalEuler({0, 0, 45});
    other.SetLocalScale({4, 4, 4});
    for (GameObject* next : {&other, static_cast<GameObject*>(nullptr), &parent}) {
        child.SetParent(next);
        ExpectNear(child.Position(), position, "position");
        ExpectNear(child.WorldScale(), scale, "scale");
        EXPECT_GT(std::abs(glm::dot(child.Rotation(), rotation)), 0.9999f);
    }
}

TEST_F(Place, ExactValuesStayExactBelowUnturnedParents) {
    child.SetLocalEuler({335, 180, 0});
    child.SetLocalScale({0.3f, 0.3f, 0.3f});
    parent.SetPosition({0.1f, 0.7f, 0});
    // Rounding must not pile up over 100 changes of parent. The last, i = 99, ends below parent.
    for (int i = 0; i < 100; ++i) child.SetParent(i % 2 ? &parent : nullptr);
    EXPECT_EQ(child.LocalEuler(), Vec3(335, 180, 0));
    EXPECT_EQ(child.LocalScale(), Vec3(0.3f));
}

// A local position below a scale of 0 would need a division by 0. An infinity or NaN would fail
// the comparison as well.
TEST_F(Place, ObjectsScaledToNothingKeepFiniteValues) {
    parent.SetLocalScale({0, 0, 0});
    GameObject& guest = GameObject::Create("guest");
    guest.SetPosition({5, 5, 5});
    guest.SetParent(&parent);
    parent.SetLocalScale({1, 1, 1});
    EXPECT_LT(Distance(guest.Position(), Vec3(0)), 10);
}

// Reading the version twice without a move gives the same number, so a holder of the old one can
// tell whether anything changed.
TEST_F(Place, VersionsGrowWithEveryMoveOfAnAncestor) {
    const std::uint32_t before = child.PoseVersion();
    parent.SetPosition({1, 0, 0});
    const std::uint32_t moved = child.PoseVersion();
    EXPECT_GT(moved, before);
    EXPECT_EQ(child.PoseVersion(), moved);
    parent.SetPosition({2, 0, 0});
    EXPECT_GT(child.PoseVersion(), moved);
}

}  // namespace
