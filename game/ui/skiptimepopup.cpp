/*
 * Lends one pop-up to one waiting component at a time, with owner deciding whose calls count. Open
 * records the owner and its callback, Show refreshes both columns for that owner only, and Accept
 * or CloseFor ends the loan. Both endings clear owner before the panel closes, so calls that
 * arrive during the closing are ignored.
 */
#include "game/ui/skiptimepopup.h"

#include "engine/core/fields.h"
#include "engine/ui/button.h"
#include "game/animation/animationscontrollerui.h"
#include "game/ui/popuppanel.h"
#include "game/ui/timerdisplay.h"

namespace game {

void SkipTimePopup::Created() {
    skipTimeButton->onClick.Add(this, &SkipTimePopup::Accept);
}

void SkipTimePopup::Open(engine::Component& forWhom, std::function<void()> accept) {
    // Opening for another simply replaces the former owner, whose later calls then fail IsOpenFor.
    owner = &forWhom;
    onAccept = std::move(accept);
    object().SetActive(true);
}

bool SkipTimePopup::IsOpenFor(const engine::Component& who) const {
    return owner.Get() == &who && object().IsActive();
}

void SkipTimePopup::Accept() {
    if (!owner) return;
    // Cleared before the callback, so that a second tap, or a CloseFor from within onAccept, finds
    // nothing left to do.
    owner = nullptr;
    onAccept();
    Need<PopupPanel>().CloseWithScale();
}

void SkipTimePopup::CloseFor(const engine::Component& who) {
    if (!IsOpenFor(who)) return;
    owner = nullptr;
    Need<PopupPanel>().CloseWithScale();
}

bool SkipTimePopup::Show(const engine::Component& who, float secondsLeft, float secondsLeftAfter, float secondsTotal) {
    if (!IsOpenFor(who)) return false;
    skipTimeBefore->Show(secondsLeft, secondsTotal);
    // Both bars share one total: with 120 seconds in all, 60 left fills half and 30 left three
    // quarters.
    skipTimeAfter->Show(secondsLeftAfter, secondsTotal);
    return true;
}

AnimationsControllerUI& SkipTimePopup::Before() const {
    return *animControllerBefore;
}
AnimationsControllerUI& SkipTimePopup::After() const {
    return *animControllerAfter;
}

void SkipTimePopup::Fields(engine::FieldList& f) {
    f("skipTimeBefore", skipTimeBefore);
    f("skipTimeAfter", skipTimeAfter);
    f("animControllerBefore", animControllerBefore);
    f("animControllerAfter", animControllerAfter);
    f("skipTimeButton", skipTimeButton);
}

}  // namespace game
