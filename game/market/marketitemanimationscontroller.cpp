/*
 * Animates an item on show each time it is enabled. Enabled starts a looping idle, a series of
 * entries, or both on separate tracks. PlaySequence goes through the entries in order, and
 * PlayEntry returns when the next one may start.
 */
#include "game/market/marketitemanimationscontroller.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"

namespace game {

void MarketItemAnimationsController::Enabled() {
    constexpr int kSeries = 0, kAboveSeries = 2;  // tracks
    const bool hasSeries = !animationSequence.empty();
    // Without a series the idle plays on track 0 whatever the flag says. Beside a series it moves
    // to track 2, so entries on tracks 0 and 1 do not replace it.
    if (!hasSeries || shouldPlayIdleOnHigherTrack)
        animationsController->SetAnimation(idleAnimationName, hasSeries ? kAboveSeries : kSeries).SetLoop(true);
    if (hasSeries) Start(PlaySequence());
}

engine::Routine MarketItemAnimationsController::PlaySequence() {
    do {
        for (const AnimationSequenceEntry& entry : animationSequence) co_await PlayEntry(entry);
        // A series made only of poses never waits; without this frame between rounds, looping it
        // would hang the game.
        co_await engine::NextFrame();
    } while (canLoopAnimationsSequence);
}

// Taken by value, so the routine keeps its own copy across its waits.
engine::Routine MarketItemAnimationsController::PlayEntry(AnimationSequenceEntry entry) {
    if (entry.Type == SequenceEntryType::Delay) {
        co_await engine::Seconds(entry.Delay);
        co_return;
    }
    // RepeatTimes 2 gives three plays, i being 0, 1 and 2. A pose leaves on the first, whatever
    // the count.
    for (int i = 0; i <= entry.RepeatTimes; ++i) {
        animationsController->SetAnimation(entry.AnimationName, entry.AnimationTrackIndex, entry.DontBlend);
        if (entry.OnlySetToPose) co_return;
        co_await Played(animationsController);
    }
}

void MarketItemAnimationsController::AnimationSequenceEntry::Fields(engine::FieldList& f) {
    f("Type", Type);
    f("AnimationName", AnimationName);
    f("AnimationTrackIndex", AnimationTrackIndex);
    f("RepeatTimes", RepeatTimes);
    f("OnlySetToPose", OnlySetToPose);
    f("DontBlend", DontBlend);
    f("Delay", Delay);
}

void MarketItemAnimationsController::Fields(engine::FieldList& f) {
    f("animationsController", animationsController);
    f("idleAnimationName", idleAnimationName);
    f("shouldPlayIdleOnHigherTrack", shouldPlayIdleOnHigherTrack);
    f("animationSequence", animationSequence);
    f("canLoopAnimationsSequence", canLoopAnimationsSequence);
}

}  // namespace game
