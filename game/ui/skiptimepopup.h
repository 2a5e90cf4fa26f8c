#pragma once
// Offers to shorten a wait for a film: how it stands now, and how it would stand afterwards. One pop-up serves all
// that wait in a scene and look alike: planting spots, baskets, building sites.

#include <functional>

#include "engine/core/component.h"

namespace engine {
class Button;
}

namespace game {

class AnimationsControllerUI;
class TimerDisplay;

class SkipTimePopup : public engine::Component {
public:
    void Open(engine::Component& forWhom, std::function<void()> accept);
    void CloseFor(const engine::Component& who);  // its time is up; harmless while it is open for another
    // False, and ignored, while it is not open for it.
    bool Show(const engine::Component& who, float secondsLeft, float secondsLeftAfter, float secondsTotal);
    AnimationsControllerUI& Before() const;
    AnimationsControllerUI& After() const;

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    bool IsOpenFor(const engine::Component& who) const;
    void Accept();

    engine::Ref<TimerDisplay> skipTimeBefore, skipTimeAfter;
    engine::Ref<AnimationsControllerUI> animControllerBefore, animControllerAfter;  // of what waits; may be missing
    engine::Ref<engine::Button> skipTimeButton;

    engine::Ref<engine::Component> owner;
    std::function<void()> onAccept;
};

}  // namespace game
