#include "game/market/marketitemanimationscontroller.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"

namespace game {

void MarketItemAnimationsController::Enabled() {
    if (animationSequence.empty())
        animationsController->SetAnimation(idleAnimationName, 0).SetLoop(true);
    else
        Start(PlaySequence());
}

engine::Routine MarketItemAnimationsController::PlaySequence() {
    for (;;) {
        for (const AnimationSequenceEntry& entry : animationSequence) co_await PlayEntry(entry);
        co_await engine::NextFrame();
    }
}

engine::Routine MarketItemAnimationsController::PlayEntry(AnimationSequenceEntry entry) {
    if (entry.Type == SequenceEntryType::Delay) {
        co_await engine::Seconds(entry.Delay);
        co_return;
    }
    for (int i = 0; i <= entry.RepeatTimes; ++i) co_await Played(animationsController, entry.AnimationName);
}

void MarketItemAnimationsController::AnimationSequenceEntry::Fields(engine::FieldList& f) {
    f("Type", Type);
    f("AnimationName", AnimationName);
    f("RepeatTimes", RepeatTimes);
    f("Delay", Delay);
}

void MarketItemAnimationsController::Fields(engine::FieldList& f) {
    f("animationsController", animationsController);
    f("idleAnimationName", idleAnimationName);
    f("animationSequence", animationSequence);
}

}  // namespace game
