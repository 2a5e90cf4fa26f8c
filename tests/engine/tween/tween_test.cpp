/*
 * Checks the easing functions, curves and splines as plain calculations, then the tweens that move
 * values and objects along them. Tweens start through free functions and go on only when
 * tween::Step is called, so each test decides how much time passes, mostly through Steps.
 * Callbacks write to the fixture's text, whose content then shows which of them ran and in what
 * order. World and static state are cleared after each test so that no tween reaches the next one.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <string>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/tween/curve.h"
#include "engine/tween/spline.h"
#include "engine/tween/tween.h"

namespace engine {
namespace {

class TweenTest : public testing::Test {
protected:
    void TearDown() override {
        World::Clear();
        AppStaticBase::ResetAll();
    }
    // Passes the same seconds as game time and as unscaled time; a test that needs them to differ
    // calls tween::Step itself.
    void Steps(int count, float seconds = 0.1f) {
        for (int i = 0; i < count; ++i) tween::Step(seconds, seconds);
    }
    GameObject& object = GameObject::Create("Ball");
    std::string heard;
};

TEST(Eases, EveryEaseStartsAtTheStartAndEndsWhereItShould) {
    // Hold has to stay the last value of Ease, or the eases behind it would not be tested.
    for (int i = 0; i <= static_cast<int>(Ease::Hold); ++i) {
        Ease ease = static_cast<Ease>(i);
        bool returns = ease == Ease::Shake || ease == Ease::Punch;
        EXPECT_EQ(Apply(ease, 0), 0) << i;
        EXPECT_EQ(Apply(ease, 1), returns ? 0 : 1) << i;
        // Hold stands at 0 until the end and then jumps to 1, so the check for a smooth start and
        // end is not for it.
        if (ease == Ease::Hold) continue;
        EXPECT_NEAR(Apply(ease, 0.0005f), 0, 0.05f) << i;  // and gets there without a jump
        EXPECT_NEAR(Apply(ease, 0.9995f), returns ? 0 : 1, 0.05f) << i;
    }
    // Worked by hand: 0.5 squared is 0.25, 1 - 0.5^4 is 0.9375, and 4 * 0.25^3 is 0.0625. The two
    // values of Spring lie above 1 because it swings beyond its end.
    EXPECT_FLOAT_EQ(Apply(Ease::InQuad, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(Apply(Ease::OutQuart, 0.5f), 0.9375f);
    EXPECT_FLOAT_EQ(Apply(Ease::InOutCubic, 0.25f), 0.0625f);
    EXPECT_NEAR(Apply(Ease::Spring, 0.5f), 1.051f, 0.001f);
    EXPECT_NEAR(Apply(Ease::Spring, 0.58f), 1.084f, 0.001f);
}

TEST(Curves, RunThroughTheirKeysWithTheirTangentsAndStayAtTheEnds) {
    // A key holds time, value, and the tangents coming in and going out. Halfway up, the mean is 1
    // and the tangent adds 10 * 0.5 / 8 = 0.625. The incoming -10 at the end adds the same on the
    // way down.
    Curve jump{{0, 0, 0, 10}, {0.5f, 2, 0, 0}, {1, 0, -10, 0}};
    EXPECT_EQ(jump.At(-1), 0);
    EXPECT_EQ(jump.At(0.5f), 2);
    EXPECT_EQ(jump.At(7), 0);
    EXPECT_FLOAT_EQ(jump.At(0.25f), 1 + 10 * 0.5f / 8);  // Hermite: mean of the ends plus an eighth of the tangent
    EXPECT_FLOAT_EQ(jump.At(0.75f), jump.At(0.25f));
    EXPECT_FLOAT_EQ(Curve::Linear(1, 2, 3, 6).At(1.5f), 3);
    EXPECT_EQ(Curve().At(1), 0);
}

TEST(Splines, RunFromTheSecondToTheSecondToLastPointAtConstantSpeed) {
    const Vec3 points[] = {{-2, 0, 0}, {0, 0, 0}, {2, 0, 0}, {6, 0, 0}, {8, 0, 0}};
    Spline way(points);
    // At goes by points, so its middle is the middle point at 2. AtEven goes by distance, so its
    // middle is 3 of the 6 units.
    EXPECT_EQ(way.At(0.5f), Vec3(2, 0, 0));
    EXPECT_NEAR(way.Length(), 6, 0.01f);
    EXPECT_NEAR(way.AtEven(0.5f).x, 3, 0.01f);
    EXPECT_NEAR(way.AtEven(1).x, 6, 0.001f);
    EXPECT_NEAR(way.NearestRatio({3, 3, 0}), 0.5f, 0.03f);
    // Three points leave a single one between the outer two, and so no way to run along.
    EXPECT_TRUE(Spline(std::span(points, 3)).IsEmpty());
}

TEST_F(TweenTest, GivesExactlyTheEndValueAndThenCompletes) {
    // 0.35 is no multiple of the 0.1 step: after three steps the tween still runs, and the fourth
    // goes past its end. The exact comparison fails if the last value is not set to the target
    // itself.
    Tween tween = tween::MoveLocal(object, {0.3f, 0.7f, 1.1f}, 0.35f).Ease(Ease::InOutSine);
    tween.OnComplete([&] {
        heard += object.LocalPosition() == Vec3(0.3f, 0.7f, 1.1f) ? "there" : "not there";
        heard += tween.IsRunning() || tween::IsTweening(object) ? " running" : " ended";
    });
    Steps(3);
    EXPECT_TRUE(tween::IsTweening(object));
    EXPECT_EQ(heard, "");
    Steps(3);
    EXPECT_EQ(heard, "there ended");
}

TEST_F(TweenTest, ReadsItsStartAfterTheDelayAndCountsAsRunningMeanwhile) {
    Tween tween = tween::MoveX(object, 10, 1).Delay(0.25f);
    Steps(2);
    EXPECT_TRUE(tween.IsRunning());
    // Moved during the delay, so the tween has to start from 8: half of the way to 10 is 9. A
    // start read at creation would be 0 and give 5.
    object.SetPosition({8, 5, 0});
    Steps(1, 0.55f);  // 0.05 of delay, then half of the way
    EXPECT_NEAR(object.Position().x, 9, 1e-4f);
    EXPECT_EQ(object.Position().y, 5);
}

TEST_F(TweenTest, PassesAndDurationsWithoutLength) {
    // Steps of 0.25 are exact in binary, so 4001 of them are 1000.25 seconds without rounding:
    // after 1000 passes there and back the value is on its way up again. With a duration of 1e-10
    // the 2.25 seconds hold some 22 billion passes, more than a 32 bit number can count. A
    // duration of NAN ends at once like one of 0.
    struct Case {
        const char* name;
        std::function<void(Tween&)> option;
        float duration;
        int steps;  // of 0.25 s
        float value;
        bool running;
    } cases[] = {
        {"plain", [](Tween&) {}, 1, 1, 0.25f, true},
        {"no duration", [](Tween&) {}, 0, 1, 1, false},
        {"loop in its second pass", [](Tween& t) { t.Loop(2); }, 1, 5, 0.25f, true},
        {"loop ended", [](Tween& t) { t.Loop(2); }, 1, 8, 1, false},
        {"there and back", [](Tween& t) { t.PingPong(2); }, 1, 7, 0.25f, true},
        {"back again", [](Tween& t) { t.PingPong(2); }, 1, 8, 0, false},
        {"endless", [](Tween& t) { t.PingPong(); }, 1, 4001, 0.25f, true},
        {"endless without duration", [](Tween& t) { t.Loop(); }, 0, 9, 1, true},
        {"nearly without duration", [](Tween& t) { t.Loop(4); }, 1e-10f, 1, 1, false},
        {"endless and nearly so", [](Tween& t) { t.Loop().Ease(Ease::Hold); }, 1e-10f, 9, 0, true},
        {"duration that is no number", [](Tween&) {}, NAN, 1, 1, false},
        {"curve", [](Tween& t) { t.Ease(Curve::Linear(0, 0, 1, 3)); }, 1, 2, 1.5f, true},
    };
    for (auto& c : cases) {
        // Starts at -1, which no case expects, so a tween that never calls back is noticed.
        float value = -1;
        Tween tween = tween::Value(nullptr, 0, 1, c.duration, [&](float v) { value = v; });
        c.option(tween);
        Steps(c.steps, 0.25f);
        EXPECT_FLOAT_EQ(value, c.value) << c.name;
        EXPECT_EQ(tween.IsRunning(), c.running) << c.name;
        // The endless tweens would otherwise go on writing to this round's value after it is gone.
        tween.Cancel();
    }
}

TEST_F(TweenTest, CancellingDropsTheCompletionFromAnywhere) {
    auto complete = [&] { heard += "completed "; };
    Tween own = tween::Value(object, 0, 1, 1, [&](float v) {
                    // Values are about 0.1, 0.2 and 0.3, so the tween cancels itself inside its
                    // third step.
                    if (v > 0.25f) own.Cancel();
                }).OnComplete(complete);
    tween::Value(nullptr, 0, 1, 0.3f, [](float) {}).OnComplete([&] {
        heard += "all ";
        // Also drops the call due in this very step and the one due after 5 seconds; neither may
        // write "completed".
        tween::CancelAll();
        tween::Call(object, 0.1f, [&] { heard += "new "; });  // what starts inside lives
    });
    tween::Call(nullptr, 0.3f, complete);
    tween::Call(object, 5, complete);
    // A little more than 0.1, so that three steps surely pass 0.3 in spite of rounding.
    Steps(3, 0.1001f);
    EXPECT_FALSE(own.IsRunning());
    EXPECT_EQ(heard, "all ");
    // Six seconds, long enough for the cancelled call of 5 seconds to have come if it were still
    // there.
    Steps(60);
    EXPECT_EQ(heard, "all new ");
}

TEST_F(TweenTest, ObjectsPauseCancelAndTakeTheirTweensWithThem) {
    GameObject& other = GameObject::Create("Other");
    tween::MoveX(object, 1, 1);
    tween::Call(object, 0.5f, [&] { heard += "call"; });
    tween::MoveX(other, 1, 1);
    // Stops both the movement and the waiting call of this object, while the other object moves
    // on.
    tween::Pause(object);
    Steps(10);
    EXPECT_EQ(object.Position().x, 0);
    EXPECT_EQ(heard, "");
    EXPECT_TRUE(tween::IsTweening(object));
    EXPECT_EQ(other.Position().x, 1);

    tween::Resume(object);
    object.SetActive(false);  // does not matter to tweens
    Steps(5);
    EXPECT_NEAR(object.Position().x, 0.5f, 1e-4f);
    EXPECT_EQ(heard, "call");

    Tween left = tween::Scale(object, 2, 1);
    object.DestroyNow();
    EXPECT_FALSE(left.IsRunning());
    GameObject& next = GameObject::Create("Next");  // may take the slot of the old one
    // The old object still had a tween when it was destroyed. It must not count for a new object,
    // even if that one takes the same slot.
    EXPECT_FALSE(tween::IsTweening(next));
    tween::Scale(next, 2, 1);
    Steps(10);
    EXPECT_EQ(next.LocalScale(), Vec3(2));
    EXPECT_TRUE(TakeLoggedErrors().empty());
}

class Wheel : public Component {};

TEST_F(TweenTest, EndWithTheComponentThatOwnsThem) {
    Wheel& wheel = object.Add<Wheel>();
    tween::Call(wheel, 0.5f, [&] { heard += "wheel "; });
    tween::Call(object, 0.5f, [&] { heard += "ball "; });
    object.Remove(wheel);
    // Lets the removal be carried out before time passes; the call that belongs to the object
    // itself has to survive it.
    World::RunDestructions();
    Steps(10);
    EXPECT_EQ(heard, "ball ");
}

TEST_F(TweenTest, AStepMayBeReplacedWhileItRuns) {
    // Static, so that the functions below need not capture it: they hold just this and the word,
    // and the word decides whether they are small or large.
    static Tween tween;
    const auto tellAndReplace = [this](auto word) {
        tween = tween::Value(object, 0, 1, 1, [](float) {});
        tween.OnUpdate([this, word](float) {
            // Setting a new function while the old one runs must not destroy what the old one
            // captured, since it still reads word two lines below. Of the two set here the later
            // one wins, so the second step says "third ".
            tween.OnUpdate([this, other = "second "](float) { heard += other; });
            tween.OnUpdate([this, other = "third "](float) { heard += other; });
            heard += word;
        });
        Steps(2);
        tween.Cancel();
    };
    tellAndReplace("first ");               // lies inside the function itself
    tellAndReplace(std::string("begin "));  // is too long for that
    EXPECT_EQ(heard, "first third begin third ");
}

TEST_F(TweenTest, GameTimeMayStandStillForAllButUnscaledOnes) {
    tween::MoveX(object, 1, 1);
    tween::MoveY(object, 1, 1).Unscaled();
    // The first number is game time, which stands still here, and the second is unscaled time,
    // which moves y by 5 * 0.1.
    for (int i = 0; i < 5; ++i) tween::Step(0, 0.1f);
    EXPECT_EQ(object.Position().x, 0);
    EXPECT_NEAR(object.Position().y, 0.5f, 1e-5f);
}

TEST_F(TweenTest, TurnsTheShortestWayUnlessAskedForWholeTurns) {
    object.SetLocalEuler({0, 0, 350});
    tween::RotateZ(object, 10, 1);
    Steps(5);
    // From 350 to 10 it is 20 degrees forward, so halfway the angle is 360 or 0; the remainder
    // accepts both.
    EXPECT_NEAR(std::remainder(object.LocalEuler().z, 360.0f), 0, 1e-3f);
    Steps(6);
    tween::RotateZ(object, 370, 1);
    Steps(5);
    // 370 is more than a whole turn, so it is taken as it stands: halfway between 10 and 370 lies
    // 190.
    EXPECT_NEAR(object.LocalEuler().z, 190, 1e-2f);
}

TEST_F(TweenTest, AFailingStepIsLoggedOnceAndTheCompletionStillComes) {
    tween::Value(nullptr, 0, 1, 1, [](float) { throw std::runtime_error("lost"); }).OnComplete([&] { heard = "done"; });
    // Eleven steps pass the end of the tween. The first one throws, and the ones after it may not
    // add to the log.
    Steps(11);
    EXPECT_EQ(TakeLoggedErrors().size(), 1u);
    EXPECT_EQ(heard, "done");
}

}  // namespace
}  // namespace engine
