/*
 * Plays animations of a small test rig on a pet and checks what its controller reports, mirrors
 * and calls back. A pet and its shadow skeleton are loaded from JSON, callbacks write into one
 * string, and simulated time is moved on by hand, so the text shows which callbacks ran and in
 * what order. Tables of cases load a new pair for each rule. The rig has to be registered before
 * the first load, as both skeletons refer to it by name.
 */
#include "game/animation/animationscontroller.h"

#include <functional>
#include <utility>

#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/played.h"
#include "game/shell/scenesmanagement.h"
#include "tests/bench/stage.h"
#include "tests/engine/skeleton/testrig.h"

namespace game {
namespace {

using namespace engine;

// The rig's "one" lasts 1 s, "two" 2 s, "slow" 4 s.
class Animations : public TestStage {
protected:
    Animations() {
        Assets::Put("rig", "test", MakeRig().Get());
        LoadPets();
    }
    // Called once by the constructor and again before each case of a table, so that no track or
    // callback of one case reaches the next. Both refs are set anew, because the old ones point to
    // the earlier pair.
    void LoadPets() {
        Load(R"({"name": "Pet", "components": [{"type": "SkeletonAnimation", "rig": "test"},
                    {"type": "AnimationsController", "syncedSkeleton": "/Shadow"}]},
                {"name": "Shadow", "components": [{"type": "SkeletonAnimation", "rig": "test"}]})");
        pet = &Find<AnimationsController>("/Pet");
        shadow = &Find<SkeletonAnimation>("/Shadow");
    }

    // Sets an animation whose end is heard as "name!" and whose interrupt as "name?".
    AnimationsController& Set(const std::string& name, int track = 0, bool dontBlend = false) {
        return Listen(pet->SetAnimation(name, track, dontBlend), name);
    }
    // Takes the name by value into both callbacks, which run long after this call has returned.
    AnimationsController& Listen(AnimationsController& current, const std::string& name) {
        return current.SetOnComplete(pet.Get(), [this, name] { heard += name + "! "; })
            .SetOnInterrupt(pet.Get(), [this, name] { heard += name + "? "; });
    }
    // Tells what the shadow plays: "one*" for a looping "one", "-" for an empty track.
    std::string Mirrored(int track = 0) {
        const EntryRef entry = shadow->State().Current(track);
        return entry ? entry->AnimationName() + (entry->IsLooping() ? "*" : "") : "-";
    }

    Ref<AnimationsController> pet;
    Ref<SkeletonAnimation> shadow;
    std::string heard;
};

// An entry ends either with "!" or with "?", and a completed one hears no interrupt afterwards. A
// loop of "one" over 2.1 s completes at 1 s and 2 s; resetting its track then adds no "?". Where
// the text has a bar, what stands behind it came only with CallOnInterrupt.
TEST_F(Animations, CallbacksFollowTheirEntry) {
    struct Case {
        const char* rule;
        std::function<void()> play;
        const char* heard;
    };
    // clang-format off
    const Case cases[] = {
        {"both end with the first completion", [&] { Set("one"); Seconds(1.1); Set("two"); }, "one! "},
        {"a replaced one hears its interrupt only", [&] { Set("one"); Seconds(0.9); Set("two"); Seconds(0.5); },
            "one? "},
        {"resetting a track interrupts, once", [&] { Set("one"); pet->ResetTrack(0); pet->CallOnInterrupt(); },
            "one? "},
        {"stopping tells nobody until the scene changes",
         [&] { Set("one"); pet->StopAnimationOnTrack(0); heard += "| "; pet->CallOnInterrupt(); }, "| one? "},
        {"so does a start without a mix",
         [&] { Set("one"); pet->SetAnimation("two", 0, true); heard += "| "; pet->CallOnInterrupt(); }, "| one? "},
        {"setting what runs replaces its callbacks", [&] {
             Set("one");
             // "one" is running already, so it is not started again; it only changes its
             // listeners. After 1.1 s "again!" is heard, and nothing from the first pair.
             Listen(pet->SetAnimation("one", 0), "again");
             Seconds(1.1);
         }, "again! "},
        {"each track keeps its own", [&] { Set("one"); Set("two", 1); Seconds(2.1); }, "one! two! "},
        {"a loop completes in every cycle but loses its interrupt with the first",
         [&] { Set("one").SetLoop(true); Seconds(2.1); pet->ResetTrack(0); }, "one! one! "},
        {"a callback may change the scene", [&] {
             // The callback calls for all interrupts from within its own. It must have been taken
             // off before it runs, or it would call itself without end.
             pet->SetAnimation("one", 0).SetOnInterrupt(pet.Get(), [&] { heard += "one? "; pet->CallOnInterrupt(); });
             pet->ResetTrack(0);
         }, "one? "},
        {"a callback may interrupt others during the change of scenes", [&] {
             // Here the callback of track 0 empties track 1 while the controller is still going
             // through the tracks. The second callback must run once, neither skipped nor
             // repeated.
             pet->SetAnimation("one", 0).SetOnInterrupt(pet.Get(), [&] { pet->ResetTrack(1); });
             Set("two", 1);
             pet->CallOnInterrupt();
         }, "two? "},
    };
    // clang-format on
    for (const Case& c : cases) {
        LoadPets();
        c.play();
        // The exchange empties the record even when the comparison fails, so one broken rule does
        // not spoil those after it.
        EXPECT_EQ(std::exchange(heard, ""), c.heard) << c.rule;
    }
}

// Asking for an animation that is in its first cycle hands back the running entry, with its loop
// untouched. Once that cycle is over, the same request starts a new entry that does not loop.
TEST_F(Animations, KeepsWhatRunsUntilItsFirstCycleIsOver) {
    pet->SetAnimation("one", 0).SetLoop(true);
    const EntryRef first = pet->GetCurrentTrackEntry();
    Seconds(0.5);
    EXPECT_TRUE(pet->IsAnimationPlaying(0, "one"));
    EXPECT_EQ(pet->SetAnimation("one", 0).GetCurrentTrackEntry(), first);
    EXPECT_TRUE(first->IsLooping());
    // Half a second of an animation of 1 s.
    EXPECT_EQ(pet->GetAnimationElapsedTimePercentage(), 50);

    Seconds(0.6);
    // At 1.1 s the loop itself still goes on, but it no longer counts as playing.
    EXPECT_FALSE(pet->IsAnimationPlaying(0, "one"));
    EXPECT_NE(pet->SetAnimation("one", 0).GetCurrentTrackEntry(), first);
    EXPECT_FALSE(pet->GetCurrentTrackEntry()->IsLooping());
}

TEST_F(Animations, StartTimesAndDurations) {
    // Start times are cut to the animation's range: 5 becomes 1, the length of "one", and -1
    // becomes 0.
    pet->SetAnimation("one", 0, 5.f);
    EXPECT_FLOAT_EQ(pet->GetCurrentAnimationTimeElapsed(), 1);
    pet->SetAnimation("two", 0, -1.f).SetDuration(0.5f);
    EXPECT_FLOAT_EQ(pet->GetCurrentAnimationTimeElapsed(), 0);
    pet->SetDuration(0);  // makes no sense: ignored
    Seconds(0.25);
    // "two" lasts 2 s and is squeezed into 0.5 s, so it runs four times as fast. After 0.25 s it
    // has covered 1 s, and 1 s is left, in the animation's own time.
    EXPECT_NEAR(pet->GetCurrentAnimationTimeLeft(), 1, 0.1);
}

TEST_F(Animations, TheSecondSkeletonMirrorsAllButSpecialPowers) {
    pet->SetAnimation("one", 0).SetLoop(true);
    EXPECT_EQ(Mirrored(), "one*");
    pet->SetAnimation("two", AnimationsController::NO_SYNC_TRACK);
    EXPECT_EQ(Mirrored(AnimationsController::NO_SYNC_TRACK), "-");
    pet->StopAnimationOnTrack(0);  // not mirrored while the power plays
    EXPECT_EQ(Mirrored(), "one*");
    pet->SetAnimation("slow", 1);
    // With "slow" started on track 1 the shadow follows again, and the same stop that was held
    // back above now reaches it.
    EXPECT_EQ(Mirrored(1), "slow");
    pet->StopAnimationOnTrack(0);
    EXPECT_EQ(Mirrored(), "-");
}

TEST_F(Animations, PendingInterruptsRunWhenASceneStartsToLoad) {
    Set("one");
    // "one" has not completed, so its interrupt is still pending and has to be heard before the
    // scene goes.
    ScenesManagement::OnStartLoadingScene().Raise();
    EXPECT_EQ(heard, "one? ");
    heard.clear();
    pet->SetEnabled(false);
    ScenesManagement::OnStartLoadingScene().Raise();
    EXPECT_EQ(heard, "");
}

class Waiting : public Component {
public:
    // The Ref is passed on by value, so the coroutine keeps its own copy and can wait after this
    // call has returned.
    void Wait(Ref<AnimationsController> animations) { Start(Play(animations)); }
    std::string heard;

private:
    Routine Play(Ref<AnimationsController> animations) {
        // True if the animation reached its end, false if the wait was cut short. Either way the
        // routine goes on, so a listener is not left hanging.
        const bool ended = co_await Played(animations, "one");
        heard += ended ? "one! " : "one? ";
    }
};

TEST_F(Animations, RoutinesWaitForThem) {
    struct Case {
        const char* rule;
        std::function<void()> meanwhile;
        const char* heard;
    };
    const Case cases[] = {
        {"to the end", [] {}, "one! "},
        {"not when another one takes the track", [&] { pet->SetAnimation("two", 0); }, "one? "},
        {"not when it is stopped without a word", [&] { pet->StopAnimationOnTrack(0); }, "one? "},
        {"whatever other tracks do", [&] { pet->SetAnimation("two", 1); }, "one! "},
        {"not when its object goes", [&] { pet->object().Destroy(); }, "one? "},
    };
    for (const Case& c : cases) {
        LoadPets();
        // The routine lives on an object of its own and not on the pet, so it can still report
        // when the pet is destroyed.
        Waiting& waiting = GameObject::Create("Waiting").Add<Waiting>();
        waiting.Wait(pet);
        Seconds(0.5);
        EXPECT_EQ(waiting.heard, "") << c.rule;
        c.meanwhile();
        // Together with the first 0.5 s this makes 1.1 s, just past the end of "one". Nothing may
        // be heard at the halfway point, so an answer that comes too early fails as well.
        Seconds(0.6);
        EXPECT_EQ(waiting.heard, c.heard) << c.rule;
    }
}

TEST_F(Animations, UnknownNamesHoldNothingUp) {
    // Completion is reported although there is nothing to play, so code that waits for it goes on.
    // In spite of the loop it comes once in two frames, not once per frame.
    pet->SetAnimation("no such animation", 0).SetLoop(true).SetOnComplete(pet.Get(), [&] { heard += "on "; });
    Frames(2);
    EXPECT_EQ(heard, "on ");
    TakeLoggedErrors();
}

}  // namespace
}  // namespace game
