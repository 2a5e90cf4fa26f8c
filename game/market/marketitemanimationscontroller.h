#pragma once
// A thing in the market's list shows what it can do: it idles, or plays a series of animations and pauses over and
// over.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enum.h"

namespace game {

class AnimationsController;

class MarketItemAnimationsController : public engine::Component {
public:
    ENGINE_NESTED_ENUM(SequenceEntryType, Animation, Delay)

    struct AnimationSequenceEntry {
        SequenceEntryType Type = SequenceEntryType::Animation;
        std::string AnimationName;
        int RepeatTimes = 0;  // after the first time
        float Delay = 0;      // seconds
        void Fields(engine::FieldList& f);
    };

    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine PlaySequence();
    engine::Routine PlayEntry(AnimationSequenceEntry entry);

    engine::Ref<AnimationsController> animationsController;
    std::string idleAnimationName;  // without a sequence
    std::vector<AnimationSequenceEntry> animationSequence;
};

}  // namespace game
