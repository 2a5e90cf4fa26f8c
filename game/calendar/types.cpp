/*
 * Registers the classes of the calendars with the engine, each under its own class name, so that
 * they can be found by it.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/calendar/christmastreecontroller.h"
#include "game/calendar/dailybonuscard.h"
#include "game/calendar/dailybonuscontroller.h"
#include "game/calendar/giftvisualui.h"
#include "game/calendar/holidaypasscardbase.h"
#include "game/calendar/holidaypasscontroller.h"
#include "game/calendar/holidaypassrewards.h"
#include "game/calendar/holidayunboxing.h"

void game::AddCalendarTypes() {
    engine::Add<ChristmasTreeController>("ChristmasTreeController");
    engine::Add<DailyBonusCard>("DailyBonusCard");
    engine::Add<DailyBonusController>("DailyBonusController");
    engine::Add<GiftVisualUI>("GiftVisualUI");
    engine::Add<HolidayPassCardBase>("HolidayPassCardBase");
    engine::Add<HolidayPassController>("HolidayPassController");
    engine::Add<HolidayUnboxing>("HolidayUnboxing");
    // HolidayPassRewardsSO derives from DataAsset and not from Component, so it is registered
    // through AddData, unlike the classes above.
    engine::AddData<HolidayPassRewardsSO>("HolidayPassRewardsSO");
}
