/*
 * Shows a pet's age on two animation tracks of its own, one whose weight is the growth and one for
 * the baby things.
 */
#include "game/animation/growth.h"

namespace game {

namespace {
constexpr int kAge = 6, kBabyThings = 7;  // tracks
}

engine::EntryRef ShowGrowth(engine::AnimationState& state, float share) {
    state.Clear(kAge);
    engine::EntryRef entry = state.Set(kAge, "06age", true);
    entry->SetWeight(share);
    return entry;
}

void TakeBabyThingsOff(engine::AnimationState& state) {
    state.Set(kBabyThings, "07ageDiaperPacifier", true);
}

void CopyGrowth(const engine::AnimationState& model, engine::AnimationState& state) {
    const engine::EntryRef age = model.Current(kAge);
    // A model without an age entry counts as weight 0, just hatched.
    ShowGrowth(state, age ? age->Weight() : 0);
    if (model.Current(kBabyThings))
        TakeBabyThingsOff(state);
    else
        state.Clear(kBabyThings);
}

}  // namespace game
