#pragma once
// A thing in the market's list shows what it can do: it idles, or plays a series of animations and pauses.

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
        int AnimationTrackIndex = 0;
        int RepeatTimes = 0;         // after the first time
        bool OnlySetToPose = false;  // the next entry follows at once
        bool DontBlend = false;
        float Delay = 0;  // seconds
        void Fields(engine::FieldList& f);
    };

    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine PlaySequence();
    engine::Routine PlayEntry(AnimationSequenceEntry entry);

    engine::Ref<AnimationsController> animationsController;
    std::string idleAnimationName;
    bool shouldPlayIdleOnHigherTrack = false;  // also while the series runs
    std::vector<AnimationSequenceEntry> animationSequence;
    bool canLoopAnimationsSequence = true;
};

}  // namespace game
