/*
 * Ties the cards, the calendar button and the popup to the holiday that is on now, which
 * CurrentEvent looks up anew at each call. Created loads that holiday's cards and hooks SaveCards
 * into saving, and TryToShowHolidayPass searches those cards for a waiting one.
 */
#include "game/economy/holidaypasscontroller.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"

namespace game {

using namespace engine;

namespace {
AppStatic<bool> wasShown;
}

void HolidayPassController::Created() {
    MonoSingleton::Created();
    const HolidayEventReferences* event = CurrentEvent();
    // Without a holiday at this point nothing is loaded or hooked up, and the card list keeps its
    // default.
    if (!event) return;
    holidayData = DataHandler::LoadHolidayPassCardsData(event->holidayType);
    DataHandler::OnSave(SaveStep::HolidayCards).Add(this, &HolidayPassController::SaveCards);
}

void HolidayPassController::SaveCards() {
    if (const HolidayEventReferences* event = CurrentEvent())
        DataHandler::SaveHolidayPassCardsData(event->holidayType, holidayData);
}

const HolidayEventReferences* HolidayPassController::CurrentEvent() const {
    // If two periods overlap, the earlier entry in the list wins.
    for (const HolidayEventReferences& event : holidayEventsReferences)
        if (GameManager::The().IsHolidayPeriod(event.holidayType)) return &event;
    return nullptr;
}

void HolidayPassController::EnableOrDisableCalendarButton() { passButton->SetActive(CurrentEvent() != nullptr); }

void HolidayPassController::TryToShowHolidayPass() {
    const HolidayEventReferences* event = CurrentEvent();
    const std::vector<CardState>& cards = holidayData.defaultCardsList;
    // The flag is set only past this check, so a call without a holiday or a waiting card does not
    // use up the one showing.
    if (*wasShown || !event || std::find(cards.begin(), cards.end(), CardState::Waiting) == cards.end()) return;
    *wasShown = true;
    event->passPopUp->SetActive(true);
}

void HolidayEventReferences::Fields(FieldList& f) {
    f("holidayType", holidayType);
    f("passPopUp", passPopUp);
}

void HolidayPassController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("holidayEventsReferences", holidayEventsReferences);
    f("passButton", passButton);
}

}  // namespace game
