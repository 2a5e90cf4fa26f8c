/*
 * Keeps a saved flag that random confetti sets and opening the table clears; the badge shows while
 * it is not 0.
 */
#include "game/hud/confettibuttonnotification.h"

#include "game/party/confetticontroller.h"
#include "game/records/savedstats.h"

namespace game {

namespace {
constexpr const char* kUnseen = "unseen_confetti_notification";
}

void ConfettiButtonNotification::Listen() {
    ConfettiController& confetti = ConfettiController::The();
    confetti.OnRandomConfettiReceived.Add(this, [this, &confetti] {
        // With the table open the flag becomes 0 at once, as there is nothing left to point out.
        SavedStats::SetStat(kUnseen, confetti.IsTableOpened() ? 0 : 1);
        Refresh();
    });
    confetti.OnTableOpen.Add(this, [this] {
        SavedStats::SetStat(kUnseen, 0);
        Refresh();
    });
}

bool ConfettiButtonNotification::ShouldShow() const {
    return SavedStats::GetStat(kUnseen) != 0;
}

}  // namespace game
