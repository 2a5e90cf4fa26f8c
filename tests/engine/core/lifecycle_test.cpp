/*
 * Plays the world's frames by hand and checks which callbacks components get, and in which order,
 * as a text that actors write into the shared story. Make prepares an object in the workshop and
 * joins it to the world; Frame runs every stage of a frame and returns what was told in it. Fixed
 * tables cover objects that change themselves or others during a callback or while they are
 * destroyed. A random test lets Imps do such things in bulk and checks their state by flags
 * instead of the story. Routines and changes of scene follow.
 */
#include <gtest/gtest.h>

#include <functional>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/core/world.h"

using namespace engine;

namespace {

std::string story;  // what was called, in order

// Used by actors, by cooks and by the tests' own functions, so all of them share one order.
void Tell(const std::string& text) {
    story += (story.empty() ? "" : " ") + text;
}

// Tells every call, and does what a test asks for inside it.
class Actor : public Component {
public:
    // Must be set before the object joins the world if it is to see Created, which is why Make
    // does it in between.
    std::function<void(Actor&, const std::string&)> act;

    void Created() override { Called("created"); }
    void Enabled() override { Called("enabled"); }
    void Started() override { Called("started"); }
    void Update() override { Called("update"); }
    void LateUpdate() override { Called("late"); }
    void Disabled() override { Called("disabled"); }
    void Destroyed() override { Called("destroyed"); }

    // Every step ends in a wait, the last one too, so the arrival falls a frame after the last
    // step.
    Routine Walk(int steps) {
        for (int i = 0; i < steps; ++i) {
            Called("step");
            co_await NextFrame();
        }
        Called("arrived");
    }

private:
    // Tells before it acts. Calls set off by the act therefore stand behind this one, as in
    // "A.created B.created B.enabled A.enabled".
    void Called(const std::string& what) {
        Tell(object().name + "." + what);
        if (act) act(*this, what);
    }
};

class First : public Actor {};

// Gives each test an empty story and an empty log, and leaves no object or static behind for the
// next.
class Lifecycle : public testing::Test {
protected:
    Lifecycle() {
        story.clear();
        ResetLog();
    }
    ~Lifecycle() override {
        // Objects still get their last calls here, so acts may run and tell once more. The next
        // constructor wipes that away.
        World::Clear();
        AppStaticBase::ResetAll();
    }

    // An object that acts from its first callback on.
    static Actor& Make(const std::string& name, std::function<void(Actor&, const std::string&)> act = {},
                       GameObject* parent = nullptr) {
        // Objects in the workshop get no callbacks. Join brings in the finished object and makes
        // the first calls before it returns, so the story can be checked right after Make.
        GameObject& object = GameObject::Create(name, &World::Workshop());
        Actor& actor = object.Add<Actor>();
        actor.act = std::move(act);
        World::Join(object, parent);
        return actor;
    }

    // The stages stand in the order that the expected texts rely on. Each stage runs for all
    // objects before the next one begins, so A.update and B.update both come before A.late.
    static std::string Frame() {
        story.clear();
        // A fixed step makes waits countable: one second is 60 frames.
        Time::BeginFrame(1 / 60.0);
        World::RunStarted();
        World::RunUpdates();
        World::RunRoutines();
        World::RunLateUpdates();
        World::RunEndOfFrame();
        World::RunDestructions();
        // True when a new scene has taken over. Its objects then get Started now and their first
        // Update in the next frame.
        if (World::ExchangeScenes()) World::RunStarted();
        return story;
    }
};

using Act = std::function<void(Actor&, const std::string&)>;

// Holds copies of the callback's name and the act, so it can be built from temporaries and kept by
// an actor.
Act When(std::string callback, std::function<void(Actor&)> act) {
    return [=](Actor& actor, const std::string& what) {
        if (what == callback) act(actor);
    };
}

// --- one object that does something to itself inside a callback --------------------------------------------------

struct Case {
    const char* name;
    Act act;
    const char* made;    // the calls while it is made
    const char* frames;  // those of two frames
};

class SelfCases : public Lifecycle, public testing::WithParamInterface<Case> {};

TEST_P(SelfCases, CallsInOrder) {
    Make("A", GetParam().act);
    // Checked before the first Frame, which empties the story.
    EXPECT_EQ(story, GetParam().made);
    const std::string first = Frame();
    const std::string second = Frame();
    EXPECT_EQ(first + " | " + second, GetParam().frames);
    EXPECT_TRUE(TakeLoggedErrors().empty());
}

// Some rules the rows fix: no Disabled without an Enabled before it, no Update after hiding in
// Started, and no LateUpdate after Destroy in Update. Destroy and DestroyNow give the same text
// there, although Destroy waits for the end of the frame. Showing what is shown already makes no
// call.
INSTANTIATE_TEST_SUITE_P(
    Table, SelfCases,
    testing::Values(Case{"Nothing", {}, "A.created A.enabled", "A.started A.update A.late | A.update A.late"},
                    Case{"HidesInCreated", When("created", [](Actor& a) { a.object().SetActive(false); }), "A.created",
                         " | "},
                    Case{"HidesInEnabled", When("enabled", [](Actor& a) { a.object().SetActive(false); }),
                         "A.created A.enabled A.disabled", " | "},
                    Case{"HidesInStarted", When("started", [](Actor& a) { a.object().SetActive(false); }),
                         "A.created A.enabled", "A.started A.disabled | "},
                    Case{"SwitchesItselfOffAndOn",
                         When("update",
                              [](Actor& a) {
                                  // Switching off and on again in one callback is not merged: both
                                  // calls come, but Started does not return.
                                  a.SetEnabled(false);
                                  a.SetEnabled(true);
                              }),
                         "A.created A.enabled",
                         "A.started A.update A.disabled A.enabled A.late | A.update A.disabled A.enabled A.late"},
                    Case{"ShowsWhatIsShown", When("enabled", [](Actor& a) { a.object().SetActive(true); }),
                         "A.created A.enabled", "A.started A.update A.late | A.update A.late"},
                    Case{"DestroysInCreated", When("created", [](Actor& a) { a.object().Destroy(); }), "A.created",
                         "A.destroyed | "},
                    Case{"DestroysNowInCreated", When("created", [](Actor& a) { a.object().DestroyNow(); }),
                         "A.created A.destroyed", " | "},
                    Case{"DestroysInUpdate", When("update", [](Actor& a) { a.object().Destroy(); }),
                         "A.created A.enabled", "A.started A.update A.disabled A.destroyed | "},
                    Case{"DestroysNowInUpdate", When("update", [](Actor& a) { a.object().DestroyNow(); }),
                         "A.created A.enabled", "A.started A.update A.disabled A.destroyed | "},
                    Case{"DestroysInDestroyed", When("destroyed", [](Actor& a) { a.object().Destroy(); }),
                         "A.created A.enabled", "A.started A.update A.late | A.update A.late"},
                    Case{"RemovesOnlyTheComponent", When("update", [](Actor& a) { a.object().Remove(a); }),
                         "A.created A.enabled", "A.started A.update A.disabled A.destroyed | "}),
    [](const auto& info) { return info.param.name; });

// --- several objects -------------------------------------------------------------------------------------------------

TEST_F(Lifecycle, CreatesInTheOrderOfTypesThenOfTheFile) {
    // A lower order goes first, in every stage. Nothing else uses First, so the changed type does
    // not reach other tests.
    static_cast<ComponentType&>(TypeOf<First>()).order = -1;
    GameObject& room = GameObject::Create("room", &World::Workshop());
    GameObject::Create("A", &room).Add<Actor>();
    GameObject::Create("B", &room).Add<First>();
    GameObject::Create("C", &room).Add<Actor>();
    // The whole room joins at once. Without an order, its components would go by their place in
    // the room: A, B, C.
    World::Join(room, nullptr);
    EXPECT_EQ(story, "B.created B.enabled A.created A.enabled C.created C.enabled");
    EXPECT_EQ(Frame(), "B.started A.started C.started B.update A.update C.update B.late A.late C.late");
}

TEST_F(Lifecycle, AnObjectMadeInCreatedStartsInTheSameFrame) {
    // B is joined while A is still in Created, so its first calls complete before A is enabled.
    Make("A", When("created", [](Actor&) { Make("B"); }));
    EXPECT_EQ(story, "A.created B.created B.enabled A.enabled");
    EXPECT_EQ(Frame(), "A.started B.started A.update B.update A.late B.late");
}

TEST_F(Lifecycle, AnObjectMadeInUpdateGetsNoFrameCallBeforeStarted) {
    bool made = false;
    Make("A", When("update", [&](Actor&) {
             // Makes B in the first frame only, so the second expected text shows A and B alone.
             if (!std::exchange(made, true)) Make("B");
         }));
    EXPECT_EQ(Frame(), "A.started A.update B.created B.enabled A.late");
    EXPECT_EQ(Frame(), "B.started A.update B.update A.late B.late");
}

TEST_F(Lifecycle, AnObjectThatWasNeverActiveGetsNoCall) {
    GameObject& holder = GameObject::Create("holder");
    holder.SetActive(false);
    // Joins below an inactive parent, so A is inactive although it was never switched off itself.
    Make("A", {}, &holder);
    Frame();
    // Destroyed answers Created. Without the one there is not the other, and the frame stays
    // empty.
    holder.Destroy();
    EXPECT_EQ(Frame(), "");
}

TEST_F(Lifecycle, ReferencesLastUntilTheLastCallbackHasRun) {
    // Both are made in one declaration, a first, so the act may hold it by reference. It looks at
    // a only when B is destroyed.
    Ref<Actor> a = &Make("A"), b = &Make("B", When("destroyed", [&](Actor&) { Tell(a ? "sees-A" : "misses-A"); }));
    Frame();
    a->object().Destroy();
    b->object().Destroy();
    EXPECT_TRUE(a);
    // The end comes in two passes, first Disabled for all, then Destroyed for all. References hold
    // through both, so one object can still reach another in its last call.
    EXPECT_EQ(Frame(), "A.disabled B.disabled A.destroyed B.destroyed sees-A");
    EXPECT_FALSE(a);
    EXPECT_THROW(a->object(), MissingReference);
}

TEST_F(Lifecycle, AChildCanBeSavedFromItsDestroyedParent) {
    Actor& parent = Make("P");
    Actor& child = Make("C", {}, &parent.object());
    Frame();
    // The parent is marked here but still whole, so the child can be taken out before
    // RunDestructions. The mark alone already keeps P from its Update and LateUpdate.
    parent.object().Destroy();
    child.object().SetParent(nullptr);
    EXPECT_EQ(Frame(), "C.update C.late P.disabled P.destroyed");
    EXPECT_EQ(Frame(), "C.update C.late");
}

TEST_F(Lifecycle, AnExceptionCostsOneLineAndNothingElse) {
    // The empty reference throws MissingReference inside Update. It is caught around this one
    // callback, so neither the other actor nor A's later calls are lost.
    Make("A", When("update", [](Actor&) { Ref<Actor>()->object(); }));
    Make("B");
    EXPECT_EQ(Frame(), "A.started B.started A.update B.update A.late B.late");
    const std::vector<std::string> errors = TakeLoggedErrors();
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("/A"), std::string::npos) << errors[0];
}

struct LastWord {
    // Also chooses the ending: names that start with "Removed" lose only the component, the others
    // lose the whole object.
    const char* name;
    Act act;  // of the object A, which is destroyed or loses its component; B stands beside it, C is its child
    const char* calls;
};
class LastWords : public Lifecycle, public testing::WithParamInterface<LastWord> {};

// Expects the object to be there, as the result of Find is used without a check.
GameObject& Named(const char* name) {
    return *World::Find(name);
}

// One full frame gets everything started first. Then only the destructions run, so the story holds
// nothing but the calls of the ending. The last Frame would trip over anything left half
// destroyed.
TEST_P(LastWords, LeaveEveryOtherObjectWhole) {
    Actor& a = Make("A", GetParam().act);
    Make("B");
    Make("C", {}, &a.object());
    Frame();
    if (std::string_view(GetParam().name).starts_with("Removed"))
        a.object().Remove(a);
    else
        a.object().Destroy();
    // The text of the frame above is still there, and RunDestructions does not empty it as Frame
    // does.
    story.clear();
    World::RunDestructions();
    EXPECT_EQ(story, GetParam().calls);
    Frame();
}

// B, moved below A in A's Destroyed, shares its end and is still disabled before it is destroyed.
// C, moved out in A's Disabled, gets no call at all. Moved out later, it has been disabled
// already, so it is enabled again and then ends in the same run. D, made below an object that is
// already gone, gets no calls.
INSTANTIATE_TEST_SUITE_P(
    Table, LastWords,
    testing::Values(
        LastWord{"RemovedAndDestroysItsObject", When("destroyed", [](Actor& a) { a.object().DestroyNow(); }),
                 "A.disabled A.destroyed C.disabled C.destroyed"},
        LastWord{"TakesAnotherAlong", When("destroyed", [](Actor& a) { Named("B").SetParent(&a.object()); }),
                 "A.disabled C.disabled A.destroyed B.disabled C.destroyed B.destroyed"},
        LastWord{"SavesItsChild", When("disabled", [](Actor& a) { a.object().Child("C")->SetParent(nullptr); }),
                 "A.disabled A.destroyed"},
        LastWord{"SavesItsChildAndGivesItUp",
                 When("destroyed",
                      [](Actor& a) {
                          GameObject& child = *a.object().Child("C");
                          child.SetParent(nullptr);
                          child.Destroy();
                      }),
                 "A.disabled C.disabled A.destroyed C.enabled C.disabled C.destroyed"},
        LastWord{"MovesOnWhenGone",
                 When("destroyed",
                      [](Actor& a) {
                          // The object is already on its way out, so neither this nor the new
                          // parent may repeat its calls or bring it back.
                          a.object().DestroyNow();
                          a.object().SetParent(&Named("B"));
                          GameObject::Create("D", &a.object()).Add<Actor>();
                      }),
                 "A.disabled C.disabled A.destroyed C.destroyed"}),
    [](const auto& info) { return info.param.name; });

// Does anything to anybody inside every callback, and knows what it may be called.
class Imp : public Component {
public:
    // References turn empty when their object dies, so the list can be swept instead of being kept
    // up to date at each destruction.
    static inline std::vector<Ref<GameObject>> all;
    // alive rises with Created and falls with Destroyed, and depth counts acts nested in one
    // another. All Imps share them.
    static inline int alive = 0, depth = 0;

    void Loaded() override { Mischief(); }
    // The exchange catches a second Created. The count goes up before the mischief, which may
    // destroy this very Imp at once.
    void Created() override {
        EXPECT_FALSE(std::exchange(created, true));
        ++alive;
        Mischief();
    }
    // Allowed only between Created and Destroyed, and only while off. The flag flips before the
    // mischief, so calls nested in it are judged by the new state.
    void Enabled() override {
        EXPECT_TRUE(created && !destroyed && !std::exchange(isOn, true));
        Mischief();
    }
    void Started() override { Mischief(); }
    void Update() override {
        EXPECT_TRUE(isOn);
        Mischief();
    }
    void AppPaused(bool) override { Mischief(); }
    void Disabled() override {
        EXPECT_TRUE(!destroyed && std::exchange(isOn, false));
        Mischief();
    }
    // Must find the Imp switched off, so a Disabled owed to it has to come first. A second
    // Destroyed fails too.
    void Destroyed() override {
        EXPECT_TRUE(created && !isOn && !std::exchange(destroyed, true));
        --alive;
        Mischief();
    }

    // Acts in one of three calls on average. Each act can set off callbacks that come back here,
    // and the limit on depth stops that after five levels.
    static void Mischief() {
        if (depth > 4 || all.empty() || Random::Range(0, 3)) return;
        ++depth;
        // Drops the dead, so that one is null only when nobody is left.
        std::erase(all, nullptr);
        GameObject* one = Any();
        GameObject* other = Any();
        // With nobody left the deed is 0, which makes a new Imp. At 40 entries deed 0 does
        // nothing, which keeps the crowd bounded. Deed 4 skips a move below the object's own
        // descendant, which would close a ring of parents.
        const int deed = one ? Random::Range(0, 8) : 0;
        if (deed == 0 && all.size() < 40)
            Make(other);
        else if (deed == 1)
            one->Destroy();
        else if (deed == 2)
            one->DestroyNow();
        else if (deed == 3)
            one->SetActive(!one->IsActive());
        else if (deed == 4 && !(other && other->IsChildOf(*one)))
            one->SetParent(other);
        else if (deed == 5 && !one->Components().empty())
            one->Remove(*one->Components().front());
        else if (deed == 6 && !one->Components().empty())
            one->Components()[0]->SetEnabled(!one->Components()[0]->IsEnabled());
        else if (deed == 7)
            one->SetAsFirstSibling();
        --depth;
    }
    // Two Imps on one object let one of them remove, switch off or destroy the other in the middle
    // of its call.
    static void Make(GameObject* parent) {
        GameObject& object = GameObject::Create("imp", &World::Workshop());
        object.Add<Imp>();
        object.Add<Imp>();
        // Listed before Join, whose callbacks already pick their victims from the list.
        all.push_back(&object);
        World::Join(object, parent);
    }

private:
    static GameObject* Any() { return all.empty() ? nullptr : Random::Any(all).Get(); }
    bool created = false, isOn = false, destroyed = false;
};

// Each seed replays the same run, so the seed in the message is enough to repeat a failure.
// Pausing the app in turn adds one more callback in which mischief can happen.
TEST_F(Lifecycle, NoMischiefInCallbacksBreaksTheirOrder) {
    for (unsigned seed = 0; seed < 300; ++seed) {
        Random::Seed(seed);
        for (int i = 0; i < 10; ++i) Imp::Make(nullptr);
        for (int i = 0; i < 20; ++i) {
            Frame();
            World::RunAppPaused(i % 2 == 0);
        }
        // Mischief goes on in here, as Disabled and Destroyed still call it. Whatever it makes
        // must be gone as well, or alive would not be 0.
        World::Clear();
        ASSERT_EQ(Imp::alive, 0) << "seed " << seed;
        // The checks inside Imp do not stop the test, so it stops here at the first seed that
        // failed.
        ASSERT_FALSE(HasFailure()) << "seed " << seed;
        Imp::all.clear();
    }
}

// --- routines --------------------------------------------------------------------------------------------------------

TEST_F(Lifecycle, ARoutineRunsAtOnceAndThenFrameByFrame) {
    Actor& a = Make("A");
    a.SetEnabled(false);  // does not stop routines
    story.clear();
    RoutineHandle walk = a.Start(a.Walk(2));
    EXPECT_EQ(story, "A.step");
    EXPECT_EQ(Frame(), "A.step");
    EXPECT_TRUE(walk);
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
    for (const bool inside : {false, true}) {
        Actor& a = Make("A");
        int steps = 0;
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

TEST_F(Lifecycle, NoRoutineStartsOnAComponentAfterItsLastCall) {
    Actor& a = Make("A");
    // By then A has had its Destroyed. A routine started now would tell "A.step" at once, and
    // neither expected text has it.
    Actor& b = Make("B", When("destroyed", [&](Actor&) { a.Start(a.Walk(100)); }));
    Frame();
    a.object().Remove(a);
    b.object().Remove(b);
    EXPECT_EQ(Frame(), "A.disabled B.disabled A.destroyed B.destroyed");
    EXPECT_EQ(Frame(), "");
}

TEST_F(Lifecycle, RoutinesAreGoneBeforeTheirObjectIsTakenApart) {
    // Its destructor runs when the routine's frame is freed, and it touches the object. Were the
    // object taken apart first, this would put it back among the roots or use it after its end.
    struct AtTheEnd {
        GameObject& object;
        ~AtTheEnd() { object.SetAsFirstSibling(); }
    };
    // Captures nothing and gets the object as a parameter, so the routine does not depend on the
    // lambda after the call.
    auto stay = [](GameObject& object) -> Routine {
        AtTheEnd atTheEnd{object};
        // Far longer than the test runs, so only the destruction can end the routine.
        co_await Seconds(100);
    };
    Actor& a = Make("A", When("destroyed", [](Actor& actor) { actor.object().DestroyNow(); }));
    Make("B");
    a.Start(stay(a.object()));
    a.object().Remove(a);
    Frame();
    // Exactly B is left, so the object of A has not slipped back into the list.
    EXPECT_EQ(World::Roots(), std::vector{&Named("B")});
}

class Cook : public Component {
public:
    // Starting a routine in a slot ends the one that was running in it.
    RoutineSlot slot;
    Routine Meal(std::string dish, float seconds) {
        Tell(dish);
        const std::string taste = co_await Season(dish, seconds);
        Tell(taste);
        co_await Fail(taste);
        Tell("never");
    }
    // Waits, then hands its text to the routine that awaits it. The dish is a copy, since a
    // reference to the caller's text might not last through the wait.
    RoutineOf<std::string> Season(std::string dish, float seconds) {
        co_await Seconds(seconds);
        co_return "salty-" + dish;
    }
    Routine Fail(std::string what) {
        co_await EndOfFrame();
        // Goes through the co_await in Meal and ends that routine too. Nobody awaits Meal, so the
        // error lands in the log.
        throw std::runtime_error("burnt " + what);
    }
};

TEST_F(Lifecycle, NestedRoutinesPassResultsAndErrors) {
    Cook& cook = GameObject::Create("cook").Add<Cook>();
    cook.slot.Start(cook, cook.Meal("soup", 1));
    cook.slot.Start(cook, cook.Meal("stew", 1));
    // Both have told their dish, as each runs at once up to its first wait, but only the stew is
    // still waiting.
    EXPECT_EQ(story, "soup stew");
    for (int i = 0; i < 59; ++i) EXPECT_EQ(Frame(), "");
    // The 60th frame ends the second of waiting. The end of the same frame brings the error, so
    // the slot is free again right after it.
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

// Whether A asks in Started, Update or LateUpdate, no other callback of that frame follows, not
// even for K, which persists. The old scene ends, the new one is built, reported as loaded and
// started, all before Frame returns.
TEST_P(SceneChanges, NothingOfTheOldSceneRunsAfterTheCallbackThatAsked) {
    World::SetSceneSource(
        [](std::string_view) -> std::unique_ptr<SceneSource> { return std::make_unique<TwoActors>(); },
        [](std::string_view name) { return name == "new"; });
    World::OnSceneLoaded().Add([](const std::string& name) { Tell("loaded-" + name); });
    Actor& keeper = Make("K");
    keeper.object().Persist();
    Make("A", When(GetParam().callback, [](Actor&) {
             EXPECT_FALSE(World::LoadScene("unknown"));
             EXPECT_TRUE(World::LoadScene("new"));
         }));
    Make("B");
    const std::string calls = Frame();
    const std::string asked = std::string("A.") + GetParam().callback;
    // Cuts off everything up to the asking callback, since that part differs between the three
    // cases.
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

// While the first scene replaces the old one, A's Destroyed asks for yet another. That wish must
// not be lost: a frame later its scene is the active one, with just its own two actors.
TEST_F(Lifecycle, TheLastWishOfASceneIsHeard) {
    World::SetSceneSource(
        [](std::string_view) -> std::unique_ptr<SceneSource> { return std::make_unique<TwoActors>(); },
        [](std::string_view) { return true; });
    for (const bool held : {false, true}) {
        SceneLoad load = held ? World::LoadSceneHeld("held") : SceneLoad();
        // Two frames let the held scene build both of its actors, so it is ready when A activates
        // it.
        Frame();
        Frame();
        // The cast drops the result of LoadScene, so that both branches are void.
        Make("A", When("destroyed", [&](Actor&) { held ? load.Activate() : (void)World::LoadScene("second"); }));
        World::LoadScene("first");
        Frame();
        Frame();
        EXPECT_EQ(World::ActiveScene(), held ? "held" : "second");
        EXPECT_EQ(World::FindAll<Actor>().size(), 2u);
    }
}

TEST_F(Lifecycle, AHeldSceneWaitsBehindTheRunningOne) {
    World::SetSceneSource(
        [](std::string_view) -> std::unique_ptr<SceneSource> { return std::make_unique<TwoActors>(); },
        [](std::string_view) { return true; });
    Make("A");
    SceneLoad load = World::LoadSceneHeld("new");
    Frame();
    // Progress is nine tenths of what Advance returned, and a frame calls it once: 0.5 shows as
    // 0.45. The last tenth is left for the activation.
    EXPECT_FLOAT_EQ(load.Progress(), 0.45f);
    Frame();
    Frame();
    EXPECT_FLOAT_EQ(load.Progress(), 0.9f);
    // The actors of the waiting scene are not found, so code of the running scene cannot meet them
    // early.
    EXPECT_EQ(World::FindAll<Actor>(true).size(), 1u);
    // Only asks for the change, which the next frame carries out.
    load.Activate();
    Frame();
    EXPECT_TRUE(load.IsDone());
    EXPECT_EQ(World::ActiveScene(), "new");
}

}  // namespace
