/*
 * Keeps the game's global state and answers questions about it. Pauses live in memory as a list of
 * owners, while the A/B test variant and a date set by hand live in SavedStats. The holiday
 * periods are worked out from GetNowDateTime, so an overridden date moves them all together.
 * Update tries to register a test variant until one is stored, and GetBalanceVersion derives the
 * balance from it.
 */
#include "game/shell/gamemanager.h"

#include <algorithm>
#include <stdexcept>

#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/extendedstandaloneinputmodule.h"
#include "game/shell/gamesettings.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/tutorialprogress.h"
#include "game/shell/vanteleventsmanager.h"
#include "services/base/abtesting.h"
#include "services/base/saveddata.h"

namespace game {

using engine::Date;
using services::ABTesting;

namespace {

constexpr const char* kTestId = "ab_test_id";
constexpr const char* kTestVariant = "ab_test_variant";

// Null entries are skipped and the first match wins. 0 means not listed, which a caller cannot
// tell from a price of 0.
template <class Entries, class Key, class Field>
int PriceOf(const Entries& entries, Key key, Field field) {
    for (const auto& entry : entries)
        if (entry && (*entry).*field == key) return entry->GetPrice();
    return 0;
}

// The date set with the debug tools; not valid where none is set.
Date DateOverride() {
    return {SavedStats::GetStat("custom_year_set"), SavedStats::GetStat("custom_month_set"),
            SavedStats::GetStat("custom_day_set")};
}

}  // namespace

bool GameManager::ShowInterstitials() {
    return SavedStats::GetStat(saved::kNoInterstitials) == 0 && TutorialProgress::KnowsTheGame();
}
bool GameManager::ShowRewarded() {
    return SavedStats::GetStat(saved::kNoRewardedFilms) == 0;
}

void GameManager::Created() {
    MonoSingleton::Created();
    // A second manager that comes with a scene must not persist beside the first.
    if (!IsInstance()) return;
    object().Persist();
    OnNewSceneLoad();
}

void GameManager::Update() {
    RegisterAbTest();
}

// True only for a stored variant of the balancing test. Another test's variant leaves it false,
// yet RegisterAbTest still stops at its own check for a stored variant.
void GameManager::OnNewSceneLoad() {
    abTestSet = AbTestVariantSet() && GetAbTestId() == AB_BALANCING_TEST_ID;
}

void GameManager::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("defaultSettings", defaultSettings);
    f("holidaysSO", holidaysSO);
}

// --- pause and input -------------------------------------------------------------------------------------------------

bool GameManager::IsGamePaused() const {
    // A reference to a destroyed owner tests false, so its pause ends with it.
    return std::ranges::any_of(pausedBy, [](const auto& owner) { return bool(owner); });
}

void GameManager::SetGamePaused(bool paused, const engine::Object& by) {
    // Removing the owner first keeps one entry for each, so pausing twice needs one release. If A
    // and B have paused, A's release leaves B's entry and the game stays paused.
    std::erase_if(pausedBy, [&](const auto& owner) { return !owner || owner.Get() == &by; });
    if (paused) pausedBy.emplace_back(&by);
}

bool GameManager::InputShouldBeBlocked() {
    const GameManager* game = Instance();
    return (game && game->IsGamePaused()) || PanelsController::IsAnyPanelOpen();
}

bool GameManager::IsPointerOverUI() {
    return ExtendedStandaloneInputModule::IsPointerOverUI();
}

// --- prices and the balance version ----------------------------------------------------------------------------------

GameSettings& GameManager::GetCurrentGameSettings() const {
    return *defaultSettings;
}

// Searches activityObjects only; an object listed just under rooms gives 0.
int GameManager::GetPriceOf(MapObjectEnum mapObject) const {
    return PriceOf(defaultSettings->activityObjects, mapObject, &MapObjectPurchasableInfoSO::mapObject);
}

int GameManager::GetPriceOf(Breed breed) const {
    return PriceOf(defaultSettings->pets, breed, &PetPurchasableInfoSO::breed);
}

int GameManager::GetBalanceVersion() {
    return AbTestVariantSet() && GetAbTestId() == AB_BALANCING_TEST_ID ? GetAbTestVariant() : 0;
}

int GameManager::GetAbTestId() {
    return SavedStats::GetStat(kTestId);
}
int GameManager::GetAbTestVariant() {
    return SavedStats::GetStat(kTestVariant);
}
bool GameManager::AbTestVariantSet() {
    // -1 stands for nothing stored, so variant 0 counts as set.
    return SavedStats::GetStat(kTestVariant, -1) != -1;
}

// Who has played for a while without a variant keeps the balance that he knows.
void GameManager::RegisterAbTest() {
    if (abTestSet || AbTestVariantSet()) return;
    // Tried again each frame until the test service is enabled; from 30 s of total play on, no
    // variant is taken.
    if (services::SavedData::TotalPlayTime() >= PLAY_TIME_TO_AVOID_AB) return;
    if (ABTesting::GetState() != ABTesting::State::Enabled) return;
    const int id = ABTesting::TestId(), variant = ABTesting::VariantId();
    SavedStats::SetStat(kTestId, id);
    SavedStats::SetStat(kTestVariant, variant);
    VantelEventsManager::SendCustomEvent("Others", "AB Tests", "Test ID: " + std::to_string(id),
                                         "Test Variant: " + std::to_string(variant), VantelEventsManager::kNoValue);
    abTestSet = true;
}

// --- the date --------------------------------------------------------------------------------------------------------

engine::DateTime GameManager::GetNowDateTime() {
    engine::DateTime now = engine::Time::Local();
    // Only the date is replaced; the time of day stays the device's.
    if (const Date date = DateOverride(); date.IsValid()) now.date = date;
    return now;
}

bool GameManager::SetNowDateTime(int year, int month, int day) {
    // Checked before the first write, so the three stats keep their old date when the new one is
    // not real.
    if (!Date{year, month, day}.IsValid()) return false;
    SavedStats::SetStat("custom_year_set", year);
    SavedStats::SetStat("custom_month_set", month);
    SavedStats::SetStat("custom_day_set", day);
    return true;
}

bool GameManager::IsHoliday(HolidayType holiday, std::span<const HolidayType> holidays) {
    return std::ranges::find(holidays, holiday) != holidays.end();
}

const Holiday& GameManager::HolidayInfo(HolidayType type) const {
    if (const Holiday* holiday = holidaysSO->GetHolidayInfo(type)) return *holiday;
    throw std::runtime_error("The holiday table has no entry for " + engine::ToString(type));
}

Date GameManager::GetHolidayStartDate(HolidayType type) const {
    const Holiday& holiday = HolidayInfo(type);
    const Date today = GetNowDateTime().date;
    // Easter Sunday is the last reward day: with 7 reward days the start lies 6 days before it.
    if (type == HolidayType::EasterEvent) return GetEasterDate(today.year).AddDays(1 - holiday.rewardDays);
    // On 5 January 2025 a start day of 20 December gives 20 December 2024; from 1 April 2025 it
    // gives 20 December 2025.
    const bool sinceLastYear = today.month <= 3;  // the winter's holidays run over the turn of the year
    return {today.year - (sinceLastYear ? 1 : 0), holiday.holidayStartDay.month, holiday.holidayStartDay.day};
}

// The start day counts as day one: 14 active days from 20 December end on 2 January.
Date GameManager::GetHolidayEndDate(HolidayType type) const {
    return GetHolidayStartDate(type).AddDays(HolidayInfo(type).activeDays - 1);
}

Date GameManager::GetHolidayLastRewardDate(HolidayType type) const {
    return GetHolidayStartDate(type).AddDays(HolidayInfo(type).rewardDays - 1);
}

bool GameManager::IsHolidayPeriod(HolidayType type) const {
    const Date today = GetNowDateTime().date;
    return GetHolidayStartDate(type) <= today && today <= GetHolidayEndDate(type);
}

// Carter's rule.
Date GameManager::GetEasterDate(int year) {
    // For 2025: b = 104, d = 44, e = 0, q = 51, so 20 April. q counts days from 1 March, hence the
    // 31 taken off for April.
    const int b = 225 - 11 * (year % 19);
    int d = (b - 21) % 30 + 21;
    if (d > 48) --d;
    const int e = (year + year / 4 + d + 1) % 7;
    const int q = d + 7 - e;
    return q <= 31 ? Date{year, 3, q} : Date{year, 4, q - 31};
}

}  // namespace game
