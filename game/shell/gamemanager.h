#pragma once
// State of the whole game that belongs to no room: the pause, the date, the holidays and prices by balance version.
// Lives for the whole process.

#include <span>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/time.h"
#include "game/records/buildings.h"
#include "game/records/identities.h"
#include "game/shell/holidaydatesinfo.h"
#include "game/shell/monosingleton.h"

namespace game {

class GameSettings;

class GameManager : public MonoSingleton<GameManager> {
public:
    static bool ShowInterstitials();  // false while the debug tools hide them
    static bool ShowRewarded();

    // --- pause and input ---------------------------------------------------------------------------------------------
    bool IsGamePaused() const;
    void SetGamePaused(bool paused, const engine::Object& by);  // for as long as all that asked for it, and exist
    static bool InputShouldBeBlocked();                         // room objects, pets and companions ignore the player
    static bool IsPointerOverUI();

    // --- prices and the balance version ------------------------------------------------------------------------------
    GameSettings& GetCurrentGameSettings() const;
    int GetPriceOf(MapObjectEnum mapObject) const;  // 0 for what the settings do not list
    int GetPriceOf(Breed breed) const;
    static int GetBalanceVersion();
    static int GetAbTestId();
    static int GetAbTestVariant();
    static bool AbTestVariantSet();

    // --- the date ----------------------------------------------------------------------------------------------------
    static engine::DateTime GetNowDateTime();
    bool SetNowDateTime(int year, int month, int day);  // for the debug tools; false, and no change, for no real date

    static bool IsHoliday(HolidayType holiday, std::span<const HolidayType> holidays);
    engine::Date GetHolidayStartDate(HolidayType type) const;
    engine::Date GetHolidayEndDate(HolidayType type) const;
    engine::Date GetHolidayLastRewardDate(HolidayType type) const;
    bool IsHolidayPeriod(HolidayType type) const;
    static engine::Date GetEasterDate(int year);  // 1900 to 2099

    // Whatever the player holds is put down.
    static void PlaceAllObjects() { OnPlaceAllObjects().Raise(); }
    static inline engine::AppEvent<> OnPlaceAllObjects;

    void OnNewSceneLoad();

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr int AB_BALANCING_TEST_ID = 10;
    static constexpr double PLAY_TIME_TO_AVOID_AB = 30;  // seconds

    void RegisterAbTest();
    const Holiday& HolidayInfo(HolidayType type) const;  // throws for one that is not listed

    engine::Ref<GameSettings> defaultSettings;
    engine::Ref<HolidayDatesInfoSO> holidaysSO;
    std::vector<engine::Ref<const engine::Object>> pausedBy;
    bool abTestSet = false;
};

}  // namespace game
