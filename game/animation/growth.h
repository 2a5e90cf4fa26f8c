#pragma once
// How old a pet looks, on any skeleton that stands for one.

#include "engine/skeleton/animationstate.h"

namespace game {

engine::EntryRef ShowGrowth(engine::AnimationState& state, float share);  // 0 as hatched, 1 full-grown
void TakeBabyThingsOff(engine::AnimationState& state);                    // from the first birthday on
void CopyGrowth(const engine::AnimationState& model, engine::AnimationState& state);

}  // namespace game
