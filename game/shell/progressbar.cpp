/*
 * Shows a value as a filled image and a percentage, and tells its listeners when it is full.
 */
#include "game/shell/progressbar.h"

#include "engine/core/fields.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace game {

void ProgressBar::Created() {
    if (!fillImage) fillImage = Get<engine::Image>();
    if (!fillText) fillText = Get<engine::Label>();
}

void ProgressBar::Refresh() {
    // The Refresh that draws a full bar only sets isDone; the next one raises onDone, then drops
    // the listeners so none hears it twice.
    if (isDone) {
        onDone.Raise();
        onDone.RemoveAll();
        onChange.RemoveAll();
        return;
    }
    const int percent = static_cast<int>(value * 100);
    onChange.Raise(percent);
    if (fillImage) fillImage->SetFillAmount(value);
    if (fillText) fillText->SetText(value > 1 ? " Done!" : std::to_string(percent) + "%");
    isDone = value >= 1;
}

void ProgressBar::Fields(engine::FieldList& f) {
    f("fillImage", fillImage);
    f("fillText", fillText);
}

}  // namespace game
