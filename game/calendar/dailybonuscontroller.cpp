/*
 * Works out from two saved values, the number of claimed cards and the date of the last claim,
 * which state each card is in. Setup resets the cards and gives each one its state; an available
 * card reports back and switches on the collect button, which in turn decides whether the panel
 * opens. Collecting advances both saved values, then claims the card and starts the wait of the
 * next one.
 */
#include "game/calendar/dailybonuscontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "game/calendar/dailybonuscard.h"
#include "game/records/player.h"
#include "game/records/savedstats.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/tutorialprogress.h"
#include "game/shell/vanteleventsmanager.h"

namespace game {

namespace {
constexpr float SECONDS_BETWEEN_DAILY_BONUSES = 86400;
constexpr const char *kClaimed = "daily_rewards_claimed", *kLastDate = "last_daily_bonus_date";
}  // namespace

void DailyBonusController::Started() {
    PanelsController::The().AddPanelToList(*popup);
    SetupDailyBonusPanel();
}

std::size_t DailyBonusController::GetDailyRewardsClaimed() {
    // A negative saved count is read as 0, since the cast would turn it into a huge index.
    return static_cast<std::size_t>(std::max(SavedStats::GetStat(kClaimed), 0));
}

// A wrong clock leaves a date in the future. It becomes now: nobody waits for longer than a day.
void DailyBonusController::CorrectLastDate() {
    const std::optional<engine::DateTime> last = FromSavedText(SavedStats::GetStringStat(kLastDate, ""));
    const engine::DateTime now = engine::Time::Local();
    // Negative seconds mean that the saved date lies ahead of the clock. A date that cannot be
    // read is left as it is.
    if (last && now.SecondsSince(*last) < 0) SavedStats::SetStringStat(kLastDate, ToSavedText(now));
}

// None without a date that can be read.
float DailyBonusController::SecondsUntilNextBonus() const {
    const std::string last = SavedStats::GetStringStat(kLastDate, "");
    if (!FromSavedText(last)) return 0;
    const auto passed = static_cast<float>(SecondsSinceSaved(last));
    // After 3600 s there are 82800 s left; after 100000 s the result is 0 and not negative.
    return std::clamp(SECONDS_BETWEEN_DAILY_BONUSES - passed, 0.f, SECONDS_BETWEEN_DAILY_BONUSES);
}

void DailyBonusController::SetupDailyBonusPanel() {
    const std::size_t claimed = GetDailyRewardsClaimed();
    // Switched off before the loop, so that finding it active afterwards means that a card became
    // available.
    collectButtonCanvas->SetActive(false);
    CorrectLastDate();
    const float wait = SecondsUntilNextBonus();
    for (std::size_t i = 0; i < dailyBonusCards.size(); ++i) {
        DailyBonusCard& card = *dailyBonusCards[i];
        card.Reset();
        // With 2 claimed, cards 0 and 1 are claimed, card 2 is available or counts down, and the
        // rest are locked. Once all are claimed no index equals the count, and the collect button
        // stays off.
        if (i < claimed)
            card.SetClaimed();
        else if (i > claimed)
            card.SetLocked();
        else if (wait > 0)
            card.SetTomorrow(wait);
        else
            card.SetAvailable();
    }
    // The cards are set up by now; only the open button and the popup are held back from a new
    // player.
    if (!TutorialProgress::KnowsTheGame()) return;
    if (openButton) openButton->SetActive(claimed < dailyBonusCards.size());
    if (collectButtonCanvas->IsActive()) Start(OpenPopup());
}

engine::Routine DailyBonusController::OpenPopup() {
    while (StartScreenController::IsStartScreenSeen()) co_await engine::NextFrame();
    popup->SetActive(true);
}

void DailyBonusController::SetEligibleForDailyBonus() {
    collectButtonCanvas->SetActive(true);
}

void DailyBonusController::CollectDailyBonus() {
    if (!collectButtonCanvas->IsActive()) return;
    SoundsController::The().PlayOneShot("SN-ui-daily-bonus-collect", dailyBonusAudioSource.Get(), 1);
    Vibrate(HapticDuration::Medium);
    // Off before the reward is given, so a second tap ends at the check above.
    collectButtonCanvas->SetActive(false);

    // The old count is the index of the card being claimed. With 2 claimed, card 2 is paid out,
    // the count becomes 3, card 3 starts its wait and the event says day_3_claimed.
    const std::size_t card = GetDailyRewardsClaimed(), claimed = card + 1;
    SavedStats::SetStat(kClaimed, static_cast<int>(claimed));
    SavedStats::SetStringStat(kLastDate, ToSavedText(engine::Time::Local()));
    dailyBonusCards.at(card)->Claim();
    // After the last card there is no next one to set waiting.
    if (claimed < dailyBonusCards.size()) dailyBonusCards[claimed]->SetTomorrow(SECONDS_BETWEEN_DAILY_BONUSES);
    VantelEventsManager::SendCustomEvent("Others", "Daily Rewards", "Claimed",
                                         "day_" + std::to_string(claimed) + "_claimed");
}

void DailyBonusController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("popup", popup);
    f("openButton", openButton);
    f("dailyBonusCards", dailyBonusCards);
    f("collectButtonCanvas", collectButtonCanvas);
    f("dailyBonusAudioSource", dailyBonusAudioSource);
}

void DailyBonusController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("CollectDailyBonus", &DailyBonusController::CollectDailyBonus);
}

}  // namespace game
