/*
 * Runs the reward calendar of the holiday that is on. Created picks the holiday and loads the
 * saved card states; without a holiday it hides everything and subscribes to nothing. The saved
 * list is the record, and the cards on screen follow it through ChangeCardState, which also
 * updates the badge and saves. Cards are matched with dates when the panel first opens, and after
 * that Countdown adds one day at a time. While canCollect is off, the panel can be neither opened
 * nor closed and the collect button starts nothing.
 */
#include "game/calendar/holidaypasscontroller.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "game/calendar/holidaypasscardbase.h"
#include "game/calendar/holidaypassrewards.h"
#include "game/calendar/holidayunboxing.h"
#include "game/records/petstate.h"
#include "game/shell/datahandler.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/gamemanager.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/tutorialprogress.h"
#include "game/wallet/purchasable.h"

namespace game {

using namespace engine;

namespace {

// Kept outside the class, so that a newly created controller does not open the panel by itself
// again.
AppStatic<bool> wasShown;

Date Today() {
    return GameManager::GetNowDateTime().date;
}

float SecondsUntilMidnight() {
    const DateTime now = GameManager::GetNowDateTime();
    // At 23:59:30 this is 86400 - 86340 - 30 = 30 seconds.
    return 24 * 3600 - static_cast<float>(now.hour * 3600 + now.minute * 60) - static_cast<float>(now.second);
}

}  // namespace

// --- the cards and their record --------------------------------------------------------------------------------------

void HolidayPassController::Created() {
    MonoSingleton::Created();
    if (TutorialProgress::IsStageFinished(PetState::Bathing))
        for (const HolidayEventReferences& event : holidayEventsReferences)
            if (!current && GameManager::The().IsHolidayPeriod(event.holidayType)) current = &event;
    if (!current) {
        passButton->SetActive(false);
        object().SetActive(false);
        return;
    }
    passButton->Need<Image>().SetSprite(current->buttonPicture);
    // Needs current to be set, and must come before ShowBadge, which reads the states loaded here.
    LoadCards();
    Purchasable::OnShowInCalendar().Add(this, &HolidayPassController::ScrollToCardFromDressup);
    StartScreenController::OnResume().Add(this, &HolidayPassController::TryToShowHolidayPass);
    DataHandler::OnSave(SaveStep::HolidayCards).Add(this, &HolidayPassController::SaveCards);
    ShowBadge();
}

void HolidayPassController::LoadCards() {
    holidayData = DataHandler::LoadHolidayPassCardsData(current->holidayType);
    std::vector<CardState>& states = holidayData.defaultCardsList;
    // Fits the saved list to the cards of the scene: missing entries become Locked, surplus ones
    // are cut off.
    states.resize(current->defaultCards.size(), CardState::Locked);
    const std::string yearStat = ToString(current->holidayType) + "_last_calendar_reset_year";
    const int year = GameManager::The().GetHolidayStartDate(current->holidayType).year;
    // The year of the holiday's start marks the record. If 2022 is stored and the holiday starts
    // in 2023, all cards are locked again and the first one waits; with equal years the progress
    // stays.
    if (SavedStats::GetStat(yearStat) == year) return;
    std::ranges::fill(states, CardState::Locked);
    states.front() = CardState::Waiting;
    SavedStats::SetStat(yearStat, year);
}

void HolidayPassController::SaveCards() {
    DataHandler::SaveHolidayPassCardsData(current->holidayType, holidayData);
}

void HolidayPassController::Started() {
    // The next date for which Countdown has a card to open; today's card is left to
    // InitializeCards.
    nextDay = Today().AddDays(1);
    EnableOrDisableCalendarButton();  // not every scene has a HUD that does it
}

int HolidayPassController::GetCardIndex(const HolidayPassCardBase& card) const {
    const auto& cards = current->defaultCards;
    // Compares addresses. A card that is not in the list gives the list's size, which is no valid
    // index, so callers must pass a card of the current holiday.
    return static_cast<int>(std::ranges::find(cards, &card, &Ref<HolidayPassCardBase>::Get) - cards.begin());
}

const std::vector<PassReward>& HolidayPassController::GetPassReward(const HolidayPassCardBase& card) const {
    return holidayRewardsInfo->TryGetCardReward(current->holidayType, GetCardIndex(card));
}

const PassReward* HolidayPassController::GetPetReward(const HolidayPassCardBase& card) const {
    const auto& rewards = GetPassReward(card);
    const auto pet = std::ranges::find(rewards, RewardType::Pet, &PassReward::rewardType);
    // Points into the reward table, or is null for a card that brings no pet.
    return pet == rewards.end() ? nullptr : &*pet;
}

int HolidayPassController::GetWaitingCardsCount() const {
    return static_cast<int>(std::ranges::count(holidayData.defaultCardsList, CardState::Waiting));
}

bool HolidayPassController::IsDayClaimed(int day) const {
    // Days count from 1 and the list from 0: day 1 is entry 0. A day outside the calendar makes
    // at() throw.
    return holidayData.defaultCardsList.at(static_cast<std::size_t>(day - 1)) == CardState::Claimed;
}

bool HolidayPassController::IsAnyWaiting() const {
    return GetWaitingCardsCount() > 0;
}

bool HolidayPassController::IsAnyDue() const {
    // The first day counts too: with a start on the 1st and today the 3rd, 2 + 1 = 3 cards have
    // come. Before the start the clamp leaves none.
    const int days = GameManager::The().GetHolidayStartDate(current->holidayType).DaysUntil(Today()) + 1;
    const auto& states = holidayData.defaultCardsList;
    const auto come = std::clamp(days, 0, static_cast<int>(states.size()));
    // Locked cards count as well, since their states are not matched with the date until the panel
    // is first opened.
    return std::any_of(states.begin(), states.begin() + come,
                       [](CardState state) { return state != CardState::Claimed; });
}

// Also notes whether the holiday's pet is due.
void HolidayPassController::Book(const HolidayPassCardBase& card, CardState state) {
    holidayData.defaultCardsList[static_cast<std::size_t>(GetCardIndex(card))] = state;
    // Cards without a pet leave this value alone, so it follows the pet's card only: 1 while that
    // card waits, otherwise 0.
    if (GetPetReward(card)) SavedStats::SetStat("event_pet_should_unlock", state == CardState::Waiting);
}

void HolidayPassController::BookClaim(const HolidayPassCardBase& card) {
    // Changes the record without touching the card's look, the badge or the saved data, unlike
    // ChangeCardState.
    Book(card, CardState::Claimed);
}

void HolidayPassController::ChangeCardState(HolidayPassCardBase& card, CardState state) {
    // The record comes first, because ShowBadge and SaveCards read it and not the card.
    Book(card, state);
    card.SetState(state);
    ShowBadge();
    SaveCards();
}

// A card whose day has come waits, also one of the days before.
void HolidayPassController::SetUpCard(std::size_t index, CardState state) {
    const Date day = GameManager::The().GetHolidayStartDate(current->holidayType).AddDays(static_cast<int>(index));
    // Entry 0 belongs to the start date and entry 4 to four days later. Only a locked card is
    // moved on, so a claimed one stays claimed.
    if (state == CardState::Locked && day <= Today()) state = CardState::Waiting;
    ChangeCardState(*current->defaultCards.at(index), state);
}

void HolidayPassController::InitializeCards() {
    // The exchange returns the old value, so the setup runs on the first opening only. Later days
    // come in through Countdown.
    if (std::exchange(initializedDefaultCards, true)) return;
    for (std::size_t i = 0; i < current->defaultCards.size(); ++i) SetUpCard(i, holidayData.defaultCardsList[i]);
    RefreshLastDayLock();
}

void HolidayPassController::RefreshLastDayLock() {
    current->lastDayLockImage->SetActive(Today() < GameManager::The().GetHolidayLastRewardDate(current->holidayType));
}

// --- the panel -------------------------------------------------------------------------------------------------------

void HolidayPassController::EnableOrDisableCalendarButton() {
    passButton->SetActive(current != nullptr);
}

void HolidayPassController::ShowBadge() {
    // The badge is an invitation to open the panel, so it is off while the panel is open.
    notification->SetActive(!panelOpened && IsAnyDue());
}

void HolidayPassController::OpenCloseHolidayPassPanel() {
    if (!current || !canCollect) return;
    // Done before the popup is shown, so that it appears with the cards already in today's state.
    if (!panelOpened) InitializeCards();
    panelOpened = !panelOpened;
    current->passPopUp->SetActive(panelOpened);
    ShowBadge();
}

void HolidayPassController::TryToShowHolidayPass() {
    if (current && !*wasShown && TutorialProgress::KnowsTheGame()) Start(ShowHolidayPass());
}

// After the daily bonus, and whatever else is open.
Routine HolidayPassController::ShowHolidayPass() {
    while (StartScreenController::IsStartScreenSeen()) co_await NextFrame();
    // Without this frame the loop below could find no open panel yet and put the calendar on top
    // of the bonus.
    co_await NextFrame();  // the daily bonus opens
    while (!panelOpened && PanelsController::IsAnyPanelOpen()) co_await NextFrame();
    // Checked again, as the player may have opened the panel during the waits. The exchange marks
    // it as shown even if nothing is due, so there is no second try.
    if (std::exchange(*wasShown, true) || panelOpened || !IsAnyDue()) co_return;
    // Keeps the list from drifting while it is scrolled by the tween; ScrollTo turns it on again
    // at its end.
    current->scrollRect->inertia = false;
    OpenCloseHolidayPassPanel();
    ScrollTo(FirstWaitingCard(), {});
}

void HolidayPassController::SetCanCollect(bool value) {
    canCollect = value;
    current->collectButton->SetInteractable(value);
    current->closeButton->SetInteractable(value);
}

HolidayPassCardBase& HolidayPassController::FirstWaitingCard() const {
    const auto& states = holidayData.defaultCardsList;
    auto index = std::ranges::find(states, CardState::Waiting) - states.begin();
    const int last = static_cast<int>(states.size()) - 1;
    // With no card waiting, find yields the list's size and today's card is taken instead. On the
    // tenth day that is index 9, held within the list before the start and after the end. The
    // result need not be a waiting card.
    if (index > last)
        index = std::clamp(GameManager::The().GetHolidayStartDate(current->holidayType).DaysUntil(Today()), 0, last);
    return *current->defaultCards.at(static_cast<std::size_t>(index));
}

void HolidayPassController::ScrollTo(const HolidayPassCardBase& card, std::function<void()> then) {
    // The panel may have been opened just now, so the layout is brought up to date before sizes
    // are read.
    UpdateCanvases();
    const Ref<ScrollRect> list = current->scrollRect;
    const float room = list->content->Size().x - Existing(RectOf(list->object())).Size().x;
    const float way = Existing(RectOf(card.object())).AnchoredPosition().x -
                      Existing(RectOf(current->defaultCards.at(0)->object())).AnchoredPosition().x;
    const bool allAreSeen = room <= 0;
    // Turns a distance into a position from 0 to 1. With content of 3000 in a view of 1000 the
    // room is 2000: a card 500 from the first gives 0.25, and one at 2600 is held at 1. Where all
    // cards fit, the division by zero or less is avoided.
    const float target = allAreSeen ? 0 : std::clamp(way, 0.f, room) / room;
    // Two scrolls at once would both set the position.
    scroll.Cancel();
    scroll = tween::Value(this, list->HorizontalNormalizedPosition(), target, allAreSeen ? 0 : AUTO_SCROLL_SPEED,
                          [list](float position) { list->SetHorizontalNormalizedPosition(position); });
    scroll.Ease(Ease::InQuart).OnComplete([list, then = std::move(then)] {
        list->inertia = true;
        if (then) then();
    });
}

void HolidayPassController::ScrollToCardFromDressup(HolidayType holiday, int day) {
    // A request for another holiday's calendar is ignored, as is one while no holiday is on.
    if (!current || current->holidayType != holiday) return;
    const Ref<HolidayPassCardBase> card = current->defaultCards.at(static_cast<std::size_t>(day - 1));
    if (!panelOpened) OpenCloseHolidayPassPanel();
    ScrollTo(*card, [card] { card->StartShortPulsate(); });
}

// --- opening a card --------------------------------------------------------------------------------------------------

void HolidayPassController::CollectFirstWaitingReward() {
    if (!canCollect || !IsAnyWaiting()) return;
    // Switched off before the scroll, so that the panel cannot be closed and no second collection
    // started on the way.
    SetCanCollect(false);
    ScrollTo(FirstWaitingCard(), [this] { StartUnboxing(FirstWaitingCard()); });
}

void HolidayPassController::StartUnboxing(HolidayPassCardBase& card) {
    // Repeated for a card that was tapped directly, which does not come through
    // CollectFirstWaitingReward.
    SetCanCollect(false);
    unboxing->StartUnboxingSequence(card);
}

// --- the next day ----------------------------------------------------------------------------------------------------

void HolidayPassController::SetTimer() {
    // The list is also empty when no holiday was found, so this guards current as well as back().
    if (holidayData.defaultCardsList.empty()) return;
    const bool isAnyWaiting = IsAnyWaiting();
    // With a last reward date of the 24th, nextDay is the 25th on that day already, so there is
    // nothing left to count down to.
    const bool isOver = holidayData.defaultCardsList.back() == CardState::Claimed ||
                        nextDay > GameManager::The().GetHolidayLastRewardDate(current->holidayType);
    current->timerImage->SetActive(!isAnyWaiting && !isOver);
    current->collectButton->object().SetActive(isAnyWaiting);
    // Runs behind the collect button too, so that the next day's card still opens while another
    // one waits.
    if (isAnyWaiting || !isOver) Countdown();
}

void HolidayPassController::Countdown() {
    if (Today() < nextDay) {
        if (current->timerImage->IsActiveInHierarchy()) current->timerText->SetText(TimerText(SecondsUntilMidnight()));
        return;
    }
    // Uses nextDay and not today, so no day is left out. If the clock goes from the 4th to the
    // 7th, three calls open the cards of the 5th, 6th and 7th.
    const int index = GameManager::The().GetHolidayStartDate(current->holidayType).DaysUntil(nextDay);
    // Dates outside the calendar open no card, but nextDay still moves on.
    if (index >= 0 && index < static_cast<int>(current->defaultCards.size()))
        SetUpCard(static_cast<std::size_t>(index), holidayData.defaultCardsList[static_cast<std::size_t>(index)]);
    RefreshLastDayLock();
    nextDay = nextDay.AddDays(1);
}

// --- authored values -------------------------------------------------------------------------------------------------

void HolidayEventReferences::Fields(FieldList& f) {
    f("holidayType", holidayType);
    f("passPopUp", passPopUp);
    f("collectButton", collectButton);
    f("closeButton", closeButton);
    f("timerImage", timerImage);
    f("timerText", timerText);
    f("scrollRect", scrollRect);
    f("lastDayLockImage", lastDayLockImage);
    f("buttonPicture", buttonPicture);
    // The order matters: a card's position decides its date, its saved state and its reward.
    f("defaultCards", defaultCards);
}

void HolidayPassController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("holidayEventsReferences", holidayEventsReferences);
    f("holidayRewardsInfo", holidayRewardsInfo);
    f("unboxing", unboxing);
    f("passButton", passButton);
    f("notification", notification);
}

void HolidayPassController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    // This operation and the next check canCollect themselves, so calling them by name after an
    // unboxing has begun does nothing until it is on again.
    o("OpenCloseHolidayPassPanel", &HolidayPassController::OpenCloseHolidayPassPanel);
    o("CollectFirstWaitingReward", &HolidayPassController::CollectFirstWaitingReward);
}

}  // namespace game
