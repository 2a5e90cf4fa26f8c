/*
 * Runs the frames of the world by hand and compares the calls that components get, in order, as
 * one line of text. Actors add each call to the shared story and may then do something that a test
 * has planted in them. Lifecycle::Make builds an object in the workshop and joins it to the world,
 * and Frame plays one whole frame and returns its part of the story. On top of this stand tests of
 * single objects, groups, routines and changes of scene.
 */
#include <gtest/gtest.h>

#include <functional>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/core/world.h"

using namespace engine;

namespace {

std::string story;  // what was called, in order

// Puts a space only between entries, so that expected texts need none at either end.
void Tell(const std::string& text) { story += (story.empty() ? "" : " ") + text; }

// Tells every call, and does what a test asks for inside it.
class Actor : public Component {
public:
    // Runs after the call has been told, so whatever it sets off comes later in the story. Left
    // empty, the actor only tells.
    std::function<void(Actor&, const std::string&)> act;

    void Created() override { Called("created"); }
    void Enabled() override { Called("enabled"); }
    void Started() override { Called("started"); }
    void Update() override { Called("update"); }
    void LateUpdate() override { Called("late"); }
    void Disabled() override { Called("disabled"); }
    void Destroyed() override { Called("destroyed"); }

    // Walk(2) tells a step at once, a step in the next frame and the arrival in the one after.
    // Walk(0) would arrive without a wait.
    Routine Walk(int steps) {
        for (int i = 0; i < steps; ++i) {
            Called("step");
            co_await NextFrame();
        }
        Called("arrived");
    }

private:
    void Called(const std::string& what) {
        Tell(object().name + "." + what);
        if (act) act(*this, what);
    }
};

// A type of its own, so that its order can differ from Actor's while it behaves the same.
class First : public Actor {};

// The story is global and outlives each test, so the constructor empties it, together with the
// log. The destructor clears the world before it resets the engine's statics.
class Lifecycle : public testing::Test {
protected:
    Lifecycle() {
        story.clear();
        ResetLog();
    }
    ~Lifecycle() override {
        World::Clear();
        AppStaticBase::ResetAll();
    }

    // An object that acts from its first callback on.
    static Actor& Make(const std::string& name, std::function<void(Actor&, const std::string&)> act = {},
                       GameObject* parent = nullptr) {
        // The workshop holds the object back from its callbacks. Only Join sets them off, so act
        // is in place when Created comes. With a null parent the object becomes a root.
        GameObject& object = GameObject::Create(name, &World::Workshop());
        Actor& actor = object.Add<Actor>();
        actor.act = std::move(act);
        World::Join(object, parent);
        return actor;
    }

    // Keeps the order of a real frame, on which the expected texts depend: routines between Update
    // and LateUpdate, destructions after everything else, then the change of scenes. The story is
    // emptied first, so the result holds the calls of this frame alone.
    static std::string Frame() {
        story.clear();
        Time::BeginFrame(1 / 60.0);
        World::RunStarted();
        World::RunUpdates();
        World::RunRoutines();
        World::RunLateUpdates();
        World::RunEndOfFrame();
        World::RunDestructions();
        // Objects of a scene that has just come in are started within the same frame, not in the
        // next.
        if (World::ExchangeScenes()) World::RunStarted();
        return story;
    }
};

using Act = std::function<void(Actor&, const std::string&)>;

// Captures copies of both arguments, since the returned function outlives this call. Other
// callbacks pass through it without effect.
Act When(std::string callback, std::function<void(Actor&)> act) {
    return [=](Actor& actor, const std::string& what) {
        if (what == callback) act(actor);
    };
}

// --- one object that does something to itself inside a callback --------------------------------------------------

struct Case {
    // Becomes part of the test's name, so it may hold only letters, digits and underscores.
    const char* name;
    Act act;
    const char* made;    // the calls while it is made
    // Joined by " | ", so an object that gets no call in either frame leaves just the bar.
    const char* frames;  // those of two frames
};

class SelfCases : public Lifecycle, public testing::WithParamInterface<Case> {};

TEST_P(SelfCases, CallsInOrder) {
    Make("A", GetParam().act);
    EXPECT_EQ(story, GetParam().made);
    const std::string first = Frame();
    const std::string second = Frame();
    EXPECT_EQ(first + " | " + second, GetParam().frames);
    // An exception in a callback would be logged rather than passed on, so an empty log shows that
    // none was thrown.
    EXPECT_TRUE(TakeLoggedErrors().empty());
}

// Disabled is told only after Enabled: hiding or destroying inside Created gives neither of them.
// An object marked with Destroy gets no LateUpdate any more, though it ends only with the
// destructions. In DestroysInDestroyed the act is not reached within the two frames, but only when
// the fixture clears the world.
INSTANTIATE_TEST_SUITE_P(
    Table, SelfCases,
    testing::Values(
        Case{"Nothing", {}, "A.created A.enabled", "A.started A.update A.late | A.update A.late"},
        Case{"HidesInCreated", When("created", [](Actor& a) { a.object().SetActive(false); }), "A.created", " | "},
        Case{"HidesInEnabled", When("enabled", [](Actor& a) { a.object().SetActive(false); }),
             "A.created A.enabled A.disabled", " | "},
        Case{"HidesInStarted", When("started", [](Actor& a) { a.object().SetActive(false); }), "A.created A.enabled",
             "A.started A.disabled | "},
        Case{"SwitchesItselfOffAndOn", When("update",
                                            [](Actor& a) {
                                                // Both calls are answered at once, inside Update.
                                                // Started does not come again, and LateUpdate still
                                                // follows.
                                                a.SetEnabled(false);
                                                a.SetEnabled(true);
                                            }),
             "A.created A.enabled",
             "A.started A.update A.disabled A.enabled A.late | A.update A.disabled A.enabled A.late"},
        Case{"ShowsWhatIsShown", When("enabled", [](Actor& a) { a.object().SetActive(true); }), "A.created A.enabled",
             "A.started A.update A.late | A.update A.late"},
        Case{"DestroysInCreated", When("created", [](Actor& a) { a.object().Destroy(); }), "A.created",
             "A.destroyed | "},
        Case{"DestroysNowInCreated", When("created", [](Actor& a) { a.object().DestroyNow(); }),
             "A.created A.destroyed", " | "},
        Case{"DestroysInUpdate", When("update", [](Actor& a) { a.object().Destroy(); }), "A.created A.enabled",
             "A.started A.update A.disabled A.destroyed | "},
        Case{"DestroysNowInUpdate", When("update", [](Actor& a) { a.object().DestroyNow(); }), "A.created A.enabled",
             "A.started A.update A.disabled A.destroyed | "},
        Case{"DestroysInDestroyed", When("destroyed", [](Actor& a) { a.object().Destroy(); }), "A.created A.enabled",
             "A.started A.update A.late | A.update A.late"},
        Case{"RemovesOnlyTheComponent", When("update", [](Actor& a) { a.object().Remove(a); }), "A.created A.enabled",
             "A.started A.update A.disabled A.destroyed | "}),
    [](const auto& info) { return info.param.name; });

// --- several objects -------------------------------------------------------------------------------------------------

TEST_F(Lifecycle, CreatesInTheOrderOfTypesThenOfTheFile) {
    // Changes the type itself, not one component. No other test uses First, so none is touched by
    // it.
    static_cast<ComponentType&>(TypeOf<First>()).order = -1;
    GameObject& room = GameObject::Create("room", &World::Workshop());
    GameObject::Create("A", &room).Add<Actor>();
    GameObject::Create("B", &room).Add<First>();
    GameObject::Create("C", &room).Add<Actor>();
    World::Join(room, nullptr);
    // Each component is created and enabled before the next one is created. B leads by its type's
    // order of -1, and A and C keep the order in which they were made.
    EXPECT_EQ(story, "B.created B.enabled A.created A.enabled C.created C.enabled");
    EXPECT_EQ(Frame(), "B.started A.started C.started B.update A.update C.update B.late A.late C.late");
}

// B's calls nest inside A's Created, which is why A.enabled comes last. Both are there when
// Started runs.
TEST_F(Lifecycle, AnObjectMadeInCreatedStartsInTheSameFrame) {
    Make("A", When("created", [](Actor&) { Make("B"); }));
    EXPECT_EQ(story, "A.created B.created B.enabled A.enabled");
    EXPECT_EQ(Frame(), "A.started B.started A.update B.update A.late B.late");
}

TEST_F(Lifecycle, AnObjectMadeInUpdateGetsNoFrameCallBeforeStarted) {
    bool made = false;
    Make("A", When("update", [&](Actor&) {
             // The exchange lets only the first Update make B; otherwise each frame would add
             // another.
             if (!std::exchange(made, true)) Make("B");
         }));
    // B joins while updates are running but has not been started, so it gets neither Update nor
    // LateUpdate until the next frame starts it.
    EXPECT_EQ(Frame(), "A.started A.update B.created B.enabled A.late");
    EXPECT_EQ(Frame(), "B.started A.update B.update A.late B.late");
}

// Created waits for the object to be active, and Destroyed is owed only to what was created, so
// the story stays empty to the end.
TEST_F(Lifecycle, AnObjectThatWasNeverActiveGetsNoCall) {
    GameObject& holder = GameObject::Create("holder");
    holder.SetActive(false);
    Make("A", {}, &holder);
    Frame();
    holder.Destroy();
    EXPECT_EQ(Frame(), "");
}

TEST_F(Lifecycle, ReferencesLastUntilTheLastCallbackHasRun) {
    // The act holds a by reference. That works because a is declared first, and the act runs only
    // later, in Frame.
    Ref<Actor> a = &Make("A"), b = &Make("B", When("destroyed", [&](Actor&) {
                                             Tell(a ? "sees-A" : "misses-A");
                                         }));
    Frame();
    a->object().Destroy();
    b->object().Destroy();
    EXPECT_TRUE(a);
    // All are disabled before the first is destroyed, and A still counts as present during B's
    // Destroyed. After the frame the reference is false, and using it throws.
    EXPECT_EQ(Frame(), "A.disabled B.disabled A.destroyed B.destroyed sees-A");
    EXPECT_FALSE(a);
    EXPECT_THROW(a->object(), MissingReference);
}

TEST_F(Lifecycle, AChildCanBeSavedFromItsDestroyedParent) {
    Actor& parent = Make("P");
    Actor& child = Make("C", {}, &parent.object());
    Frame();
    // Only marks the parent. Until the destructions run, a child can still leave, and it then
    // lives on without a break in its calls.
    parent.object().Destroy();
    child.object().SetParent(nullptr);
    EXPECT_EQ(Frame(), "C.update C.late P.disabled P.destroyed");
    EXPECT_EQ(Frame(), "C.update C.late");
}

TEST_F(Lifecycle, AnExceptionCostsOneLineAndNothingElse) {
    // An empty reference throws when it is used. The exception ends this one callback: B's Update
    // and A's own LateUpdate still follow, and the log gets a single entry with the path of the
    // object.
    Make("A", When("update", [](Actor&) { Ref<Actor>()->object(); }));
    Make("B");
    EXPECT_EQ(Frame(), "A.started B.started A.update B.update A.late B.late");
    const std::vector<std::string> errors = TakeLoggedErrors();
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("/A"), std::string::npos) << errors[0];
}

// --- routines --------------------------------------------------------------------------------------------------------

TEST_F(Lifecycle, ARoutineRunsAtOnceAndThenFrameByFrame) {
    Actor& a = Make("A");
    a.SetEnabled(false);  // does not stop routines
    // Drops the disabled that SetEnabled has just told.
    story.clear();
    RoutineHandle walk = a.Start(a.Walk(2));
    EXPECT_EQ(story, "A.step");
    EXPECT_EQ(Frame(), "A.step");
    EXPECT_TRUE(walk);
    // The handle turns false as soon as the routine has run to its end.
    EXPECT_EQ(Frame(), "A.arrived");
    EXPECT_FALSE(walk);
}

struct Ending {
    const char* name;
    std::function<void(Actor&)> end;
};
class RoutineEndings : public Lifecycle, public testing::WithParamInterface<Ending> {};

// Once from outside and once from inside the running routine, which then goes on to its next wait.
TEST_P(RoutineEndings, End) {
    // Start makes the first step and Frame the second, so both rounds end the routine at two
    // steps. The frames afterwards would count more if it went on.
    for (const bool inside : {false, true}) {
        Actor& a = Make("A");
        int steps = 0;
        // Refers to steps of this round. Only the routine tells "step", and it is over before
        // steps goes away.
        a.act = When("step", [&](Actor& actor) {
            ++steps;
            if (inside && steps == 2) GetParam().end(actor);
        });
        RoutineHandle walk = a.Start(a.Walk(100));
        Frame();
        if (!inside) GetParam().end(a);
        EXPECT_FALSE(walk);
        Frame();
        Frame();
        EXPECT_EQ(steps, 2);
    }
}

INSTANTIATE_TEST_SUITE_P(Table, RoutineEndings,
                         testing::Values(Ending{"StopAll", [](Actor& a) { a.StopAllRoutines(); }},
                                         Ending{"Hidden", [](Actor& a) { a.object().SetActive(false); }},
                                         Ending{"DestroyedNow", [](Actor& a) { a.object().DestroyNow(); }}),
                         [](const auto& info) { return info.param.name; });

// Makes one routine wait for others: Season hands back a text, and Fail hands back an exception.
class Cook : public Component {
public:
    RoutineSlot slot;
    // Takes its text by value, as does Season: the routine goes on after the caller's temporary is
    // gone.
    Routine Meal(std::string dish, float seconds) {
        Tell(dish);
        const std::string taste = co_await Season(dish, seconds);
        Tell(taste);
        co_await Fail(taste);
        // Not reached, because the exception of Fail leaves the co_await above and ends this
        // routine too.
        Tell("never");
    }
    RoutineOf<std::string> Season(std::string dish, float seconds) {
        co_await Seconds(seconds);
        co_return "salty-" + dish;
    }
    Routine Fail(std::string what) {
        co_await EndOfFrame();
        throw std::runtime_error("burnt " + what);
    }
};

// A slot holds one routine, so starting the stew ends the soup, which never gets to tell its
// taste. One second is 60 frames: 59 stay silent and the 60th tells. EndOfFrame belongs to that
// same frame, so the error is already logged when it returns.
TEST_F(Lifecycle, NestedRoutinesPassResultsAndErrors) {
    Cook& cook = GameObject::Create("cook").Add<Cook>();
    cook.slot.Start(cook, cook.Meal("soup", 1));
    cook.slot.Start(cook, cook.Meal("stew", 1));
    EXPECT_EQ(story, "soup stew");
    for (int i = 0; i < 59; ++i) EXPECT_EQ(Frame(), "");
    EXPECT_EQ(Frame(), "salty-stew");
    EXPECT_FALSE(cook.slot.IsRunning());
    const std::vector<std::string> errors = TakeLoggedErrors();
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("burnt salty-stew"), std::string::npos) << errors[0];
}

// --- scenes ----------------------------------------------------------------------------------------------------------

class TwoActors : public SceneSource {
public:
    float Advance(GameObject& parent, double) override {
        const char* name = built ? "N2" : "N1";
        GameObject::Create(name, &parent).Add<Actor>();
        return built++ ? 1 : 0.5f;
    }
    int built = 0;
};

struct SceneChange {
    const char* name;
    const char* callback;
};
class SceneChanges : public Lifecycle, public testing::WithParamInterface<SceneChange> {};

// K persists and was made before A, so its own call of the same kind comes earlier in the story.
// After A's request the rest of the frame is dropped, K's LateUpdate included, and the new scene
// is built and started in the same frame.
TEST_P(SceneChanges, NothingOfTheOldSceneRunsAfterTheCallbackThatAsked) {
    World::SetSceneSource([](std::string_view) -> std::unique_ptr<SceneSource> { return std::make_unique<TwoActors>(); },
                          [](std::string_view name) { return name == "new"; });
    World::OnSceneLoaded().Add([](const std::string& name) { Tell("loaded-" + name); });
    Actor& keeper = Make("K");
    keeper.object().Persist();
    Make("A", When(GetParam().callback, [](Actor&) {
             // A name that the source does not know is refused and must leave the running scene
             // alone.
             EXPECT_FALSE(World::LoadScene("unknown"));
             EXPECT_TRUE(World::LoadScene("new"));
         }));
    Make("B");
    const std::string calls = Frame();
    const std::string asked = std::string("A.") + GetParam().callback;
    // Keeps what follows the asking callback, whichever of the three it is, so one expected text
    // fits all.
    const std::string after = calls.substr(calls.find(asked) + asked.size());
    EXPECT_EQ(after,
              " A.disabled B.disabled A.destroyed B.destroyed N1.created N1.enabled N2.created N2.enabled loaded-new "
              "N1.started N2.started");
    EXPECT_EQ(Frame(), "K.update N1.update N2.update K.late N1.late N2.late");
}
INSTANTIATE_TEST_SUITE_P(Table, SceneChanges,
                         testing::Values(SceneChange{"InStarted", "started"}, SceneChange{"InUpdate", "update"},
                                         SceneChange{"InLateUpdate", "late"}),
                         [](const auto& info) { return info.param.name; });

TEST_F(Lifecycle, AHeldSceneWaitsBehindTheRunningOne) {
    World::SetSceneSource([](std::string_view) -> std::unique_ptr<SceneSource> { return std::make_unique<TwoActors>(); },
                          [](std::string_view) { return true; });
    Make("A");
    SceneLoad load = World::LoadSceneHeld("new");
    Frame();
    // Each frame makes one call of Advance, and its result counts for nine tenths: 0.5 gives 0.45
    // and 1 gives 0.9. The rest comes with Activate.
    EXPECT_FLOAT_EQ(load.Progress(), 0.45f);
    Frame();
    Frame();
    EXPECT_FLOAT_EQ(load.Progress(), 0.9f);
    // Finds A alone: N1 and N2 are built by now but do not belong to the world yet.
    EXPECT_EQ(World::FindAll<Actor>(true).size(), 1u);
    load.Activate();
    Frame();
    EXPECT_TRUE(load.IsDone());
    EXPECT_EQ(World::ActiveScene(), "new");
}

}  // namespace
