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

}  // namespace game
