/*
 * Plays animations on the tracks of a state and checks the order of callbacks, the times of
 * entries and the resulting height of a bone. Player ties a rig, a state and a skeleton together:
 * its listeners write to one string, which the rule table compares as a whole, so a missing, extra
 * or misplaced callback fails. Step moves time and raises callbacks, while poses are read
 * separately through Apply. The later tests use the same Player for clocks, mixing, weights and
 * missing animations.
 */
#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "engine/core/log.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeleton.h"
#include "tests/engine/skeleton/testrig.h"

namespace engine {
namespace {

// Plays on a state and writes down all that it hears: "one!" is a completion, "one?" an interrupt, "one:middle" an
// event.
class Player {
public:
    Player() {
        state.onEvent.Add([this](TrackEntry& entry, const EventKey& event) {
            heard += entry.AnimationName() + ":" + event.name + " ";
        });
    }
    // These listeners belong to one entry, while events are heard from the whole state. An entry
    // started directly through the state therefore leaves no "!" or "?".
    EntryRef Listen(EntryRef entry) {
        entry->onComplete.Add([this](TrackEntry& e) { heard += e.AnimationName() + "! "; });
        entry->onInterrupt.Add([this](TrackEntry& e) { heard += e.AnimationName() + "? "; });
        return entry;
    }
    EntryRef Set(std::string_view name, bool loop = false, int track = 0) {
        return Listen(state.Set(track, name, loop));
    }
    EntryRef Queue(std::string_view name, bool loop = false, int track = 0) {
        return Listen(state.Queue(track, name, loop));
    }
    // "two" lasts 2 s, or 20 steps. The tests take 19 or 21 where its end matters, so that
    // rounding in the summed time cannot decide the result.
    void Steps(int count, float seconds = 0.1f) {
        for (int i = 0; i < count; ++i) state.Step(seconds);
    }
    // Empties the record too, so a second call returns just what came after the first.
    std::string Heard() { return std::exchange(heard, ""); }
    // Poses the skeleton without moving time, so it can be called repeatedly between steps.
    float Height() {
        state.Apply(skeleton);
        return skeleton.BonePlace(0).origin.y;
    }

    // Declared before the state and the skeleton, which are built from it in this order.
    Ref<Rig> rig = MakeRig();
    AnimationState state{rig};
    Skeleton skeleton{rig};
    std::string heard;
};

TEST(AnimationState, TheRulesOfEntries) {
    struct Case {
        const char* rule;
        std::function<void(Player&)> play;
        const char* heard;
        const char* current;  // name on track 0; "-" when it is free
    };
    // clang-format off
    const Case cases[] = {
        {"a plain animation completes once and holds its track", [](Player& p) { p.Set("two"); p.Steps(50); }, "two! ", "two"},
        {"a loop completes at the end of each cycle",
         [](Player& p) { p.Set("two", true); p.Steps(41); }, "two! two! ", "two"},
        {"cycles and events of one long step come in their order", [](Player& p) { p.Set("one", true); p.Steps(1, 1.6f); },
         "one:start one:middle one:end one! one:start one:middle ", "one"},
        {"a replaced entry is interrupted inside the call", [](Player& p) { p.Set("two"); p.Steps(1); p.Set("slow"); }, "two? ", "slow"},
        {"one that is mixed out completes but raises no events", [](Player& p) {
             // Replaced at 0.8 s, the entry runs on to 1.1 s while it is mixed out. That takes it
             // past its end, so it completes, but silently as far as events go.
             p.Set("one")->SetTrackTime(0.75f);
             p.Steps(1, 0.05f);
             p.Set("two");
             p.Steps(3);
         }, "one? one! ", "two"},
        {"other tracks are left alone", [](Player& p) { p.Set("two"); p.Steps(1); p.Set("slow", false, 1); p.Steps(25); }, "two! ", "two"},
        {"clearing raises nothing, then and later", [](Player& p) { p.Set("two"); p.Steps(1); p.state.Clear(0); p.Steps(30); }, "", "-"},
        {"the empty animation interrupts, mixes out and leaves the track free",
         [](Player& p) { p.Set("two"); p.Steps(1); p.state.SetEmpty(0, 0.25f); p.Steps(4); }, "two? ", "-"},
        {"an emptied and cleared track has interrupted its entry once",
         [](Player& p) { p.Set("two"); p.Steps(1); p.state.SetEmpty(0, 0.25f); p.state.Clear(0); p.Steps(30); }, "two? ", "-"},
        {"a queued one waits for the end", [](Player& p) { p.Set("two"); p.Queue("slow"); p.Steps(19); }, "", "two"},
        {"and follows then", [](Player& p) { p.Set("two"); p.Queue("slow"); p.Steps(21); }, "two! two? ", "slow"},
        {"behind a loop it waits for the end of the cycle",
         [](Player& p) { p.Set("two", true); p.Steps(25); p.Queue("slow"); p.Steps(17); }, "two! two! two? ", "slow"},
        {"behind the empty animation it waits for the end of the mix",
         [](Player& p) { p.Set("two"); p.Steps(1); p.state.SetEmpty(0, 0.25f); p.Queue("slow"); p.Steps(4); }, "two? ", "slow"},
        {"on a free track it starts at once", [](Player& p) { p.state.SetEmpty(0, 0.25f); p.Queue("slow"); }, "", "slow"},
        {"a queued one that is never played is interrupted too",
         [](Player& p) { p.Set("two"); p.Steps(1); p.Queue("slow"); p.Set("back"); }, "two? slow? ", "back"},
        {"a start time at the end completes in the next step", [](Player& p) { p.Set("two")->SetTrackTime(2); p.Steps(1); }, "two! ", "two"},
        {"also when it loops from there", [](Player& p) {
             EntryRef entry = p.Set("two");
             // Set while the entry does not loop, so it stands exactly at the end. Turning the
             // loop on afterwards must not lose that completion.
             entry->SetTrackTime(2);
             entry->SetLoop(true);
             p.Steps(1);
         }, "two! ", "two"},
        {"events before the start time are not raised", [](Player& p) { p.Set("one")->SetTrackTime(0.5f); p.Steps(1); }, "one:middle ", "one"},
        {"a step without time raises nothing, so that listeners can still be added",
         [](Player& p) { p.state.Set(0, "one"); p.state.Step(0); p.Steps(1); }, "one:start ", "one"},
        {"a missing animation interrupts and completes once, in the next step",
         [](Player& p) { p.Set("two"); p.Steps(1); p.Set("none", true); p.state.Step(0); p.Steps(9); }, "two? none! ", "none"},
        {"and makes way for what is queued", [](Player& p) { p.Set("none"); p.Queue("slow"); p.Steps(1); }, "none! none? ", "slow"},
        {"a paused state stands still",
         [](Player& p) { p.Set("one"); p.state.timeScale = 0; p.Steps(30); }, "", "one"},
        {"a callback may start the next animation on its own track", [](Player& p) {
             // Player's own listener was added first, so "two! " is written before this callback
             // replaces the entry and causes "two? ".
             p.Set("two")->onComplete.Add([&p](TrackEntry&) { p.Set("slow"); });
             p.Steps(21);
         }, "two! two? ", "slow"},
        {"an interrupt's callback may take the track for itself", [](Player& p) {
             // "back" takes the track while the call for "slow" is still interrupting "two", and
             // that outer call must not displace it.
             p.Set("two")->onInterrupt.Add([&p](TrackEntry&) { p.Set("back"); });
             p.Steps(1);
             p.Set("slow");
         }, "two? ", "back"},
        {"what a callback clears is not heard any more", [](Player& p) {
             // Both tracks reach their end in the same step. Track 0 clears everything first, so
             // the completion on track 1 is not heard.
             p.Set("two")->onComplete.Add([&p](TrackEntry&) { p.state.ClearAll(); });
             p.Set("two", false, 1);
             p.Steps(21);
         }, "two! ", "-"},
        {"a callback may step the state again", [](Player& p) {
             // The inner step moves both tracks by another 0.5 s while the outer one is still
             // under way. "two" has already completed and must not do so again.
             p.Set("two")->onComplete.Add([&p](TrackEntry&) { p.state.Step(0.5f); });
             p.Set("slow", false, 1)->SetTrackTime(1.6f);
             p.Steps(21);
         }, "two! slow! ", "two"},
    };
    // clang-format on
    for (const Case& c : cases) {
        // A new player for each row, so no track or record carries over.
        Player player;
        c.play(player);
        EXPECT_EQ(player.Heard(), c.heard) << c.rule;
        EntryRef current = player.state.Current(0);
        EXPECT_EQ(current ? current->AnimationName() : "-", c.current) << c.rule;
    }
    // The rows with the missing animation log errors, which are taken here so that they do not
    // remain for another test.
    TakeLoggedErrors();
}

TEST(AnimationState, EntriesKnowTheirTimes) {
    Player p;
    EntryRef entry = p.Set("two", true);
    // Five steps of 0.5 s make 2.5 s on the track, which is 0.5 s into the second cycle.
    p.Steps(5, 0.5f);
    EXPECT_NEAR(entry->TrackTime(), 2.5f, 1e-5f);
    EXPECT_NEAR(entry->AnimationTime(), 0.5f, 1e-5f);
    EXPECT_TRUE(entry->IsComplete());  // after the first cycle
    EXPECT_EQ(entry->AnimationEnd(), 2);

    entry->SetLoop(false);  // the running cycle is the last one
    EXPECT_FALSE(entry->IsComplete());
    // Drops the completion of the first cycle. The next one comes at 4 s; at 4.5 s the animation
    // time rests at its end.
    p.Heard();
    p.Steps(4, 0.5f);
    EXPECT_EQ(p.Heard(), "two! ");
    EXPECT_EQ(entry->AnimationTime(), 2);

    EntryRef fast = p.Set("two");
    // 2 / 0.5 gives a scale of 4, so the 2 s pass in five steps of 0.1 s.
    fast->SetTimeScale(fast->AnimationEnd() / 0.5f);
    EXPECT_LT(fast->MixTime(), fast->MixDuration());
    p.Steps(5);
    EXPECT_TRUE(fast->IsComplete());
    EXPECT_GE(fast->MixTime(), fast->MixDuration());
    EXPECT_TRUE(entry->HasEnded());
    entry->SetLoop(true);  // harmless now
    p.Steps(50);
    // The interrupt is from the old entry, the completion from the fast one. Looping an entry that
    // has ended adds nothing.
    EXPECT_EQ(p.Heard(), "two? two! ");
}

TEST(AnimationState, MixesWithoutAJump) {
    Player p;
    p.Set("two");
    p.Steps(10);
    float height = p.Height();
    EXPECT_NEAR(height, 1, 1e-5f);
    for (const char* name : {"slow", "back", "slow"}) {  // each before the mix of the one before has ended
        p.Set(name);
        // No time has passed since the change, so the new entry may not yet move the bone, even if
        // the previous mix was unfinished.
        EXPECT_NEAR(p.Height(), height, 1e-5f) << name;
        for (int i = 0; i < 15; ++i) {
            p.Steps(1, 0.01f);
            EXPECT_NEAR(p.Height(), height, 0.08f) << name;
            height = p.Height();
        }
    }
    p.state.SetEmpty(0, 0.2f);
    EXPECT_NEAR(p.Height(), height, 1e-5f);
    // 0.3 s outlasts the mix of 0.2 s, so nothing of the old animation is left.
    p.Steps(3);
    EXPECT_EQ(p.Height(), 0);
}

TEST(AnimationState, TracksAddUpByTheirWeights) {
    Player p;
    p.Set("two");
    // Tracks may have gaps between them. The expected terms follow the order of the tracks, with
    // the half weight in the second.
    p.Set("one", false, 6)->SetWeight(0.5f);
    p.Set("back", false, 15);
    p.Steps(5);
    EXPECT_NEAR(p.Height(), 0.5f + 0.25f + 0.5f, 1e-5f);
    // Clearing takes effect without a mix: the 0.5 of track 0 is gone at once, and 0.75 remains.
    p.state.Clear(0);
    EXPECT_NEAR(p.Height(), 0.75f, 1e-5f);
}

TEST(AnimationState, AMissingAnimationKeepsThePoseAndIsLoggedOnce) {
    Player p;
    p.Set("two");
    p.Steps(10);
    // Discards earlier errors, so the count below covers just the two attempts with the missing
    // name.
    TakeLoggedErrors();
    p.Set("missing walk");
    p.Steps(10);
    EXPECT_NEAR(p.Height(), 1, 1e-5f);
    p.Set("missing walk");
    EXPECT_EQ(TakeLoggedErrors().size(), 1u);
    EntryRef first = p.Set("missing walk");
    // No step runs in between, so the first entry has to end through the replacements themselves,
    // not through time.
    for (int i = 0; i < 10; ++i) p.Set("missing walk");
    EXPECT_TRUE(first->HasEnded());  // they do not pile up
    p.Set("slow");
    EXPECT_NEAR(p.Height(), 1, 1e-5f);  // and the last is mixed out like any other
}

}  // namespace
}  // namespace engine
