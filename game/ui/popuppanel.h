#pragma once
// A dialog. Shown by activating its object: it springs open, dims what lies behind it and fades its inner parts in.
// Dialogs share one dimmer: the second one to open keeps that of the first, the last one to close takes it away.
// Moves in real time, so also while the game is paused.
//
// One that opens by itself, and not because the player asked for it, says so in its scene ("opensByItself"): then taps
// that were meant for what it has covered do nothing.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class StrayTaps;

class PopupPanel : public engine::Component {
public:
    engine::WiredEvent onStartOpenEvent, onOpenEvent, onCloseEvent;

    void CloseWithScale();  // shrinks to nothing, then deactivates the object
    void RemoveFade();

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool IsOtherDialogOpen() const;  // with the shared dimmer
    void PrepareCanvasGroups();
    void AnimateScale();
    void AnimateFadeIn();
    void FadeInCanvasGroups();

    engine::Ref<engine::CanvasGroup> fade;  // the dimmer
    bool removeFadeOnDisable = false;
    bool persistentFade = false;                          // the dimmer is this dialog's alone
    float scaleDuration = 0.65f, bgFadeDuration = 0.65f;  // seconds
    float fadeInCanvasGroupDuration = 0.3f;
    bool opensByItself = false;
    bool disableInteractibleBeforeFade = true;  // inner parts cannot be pressed until they fade in
    std::vector<engine::Ref<engine::CanvasGroup>> fadeInCanvasGroups;
    engine::Vec3 initialScale{1};
    engine::Ref<StrayTaps> strayTaps;  // while one that opened by itself waits for them
};

}  // namespace game
