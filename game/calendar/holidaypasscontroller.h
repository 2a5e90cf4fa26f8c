#pragma once
// The reward calendar of a holiday: a card for each reward day. A card waits from its day on until the player opens it,
// also when the day was missed. The states of the cards are saved, and begin anew with the next year's holiday.
//
// Off outside such holidays and until the first pet has been bathed.

#include <vector>

#include "engine/core/time.h"
#include "engine/tween/tween.h"
#include "game/records/holidaypassdata.h"
#include "game/records/holidaytype.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Button;
class Image;
class Label;
class ScrollRect;
class Sprite;
}  // namespace engine

namespace game {

class HolidayPassCardBase;
class HolidayPassRewardsSO;
class HolidayUnboxing;
struct PassReward;

// The calendar panel of one holiday.
struct HolidayEventReferences {
    HolidayType holidayType = HolidayType::AdventEvent;
    engine::Ref<engine::GameObject> passPopUp;
    engine::Ref<engine::Button> collectButton, closeButton;
    engine::Ref<engine::GameObject> timerImage;
    engine::Ref<engine::Label> timerText;
    engine::Ref<engine::ScrollRect> scrollRect;
    engine::Ref<engine::GameObject> lastDayLockImage;  // on the last day until it comes
    engine::Ref<engine::Sprite> buttonPicture;         // of the button that opens it
    std::vector<engine::Ref<HolidayPassCardBase>> defaultCards;
    void Fields(engine::FieldList& f);
};

class HolidayPassController : public MonoSingleton<HolidayPassController> {
public:
    void OpenCloseHolidayPassPanel();
    void CollectFirstWaitingReward();
    void ScrollToCardFromDressup(HolidayType holiday, int day);  // that grants a locked thing; the first day is 1
    void TryToShowHolidayPass();  // opens by itself when a card waits, once in the life of the app
    void EnableOrDisableCalendarButton();

    void StartUnboxing(HolidayPassCardBase& card);
    void BookClaim(const HolidayPassCardBase& card);  // it is claimed, though it still shows its present
    void ChangeCardState(HolidayPassCardBase& card, CardState state);
    const std::vector<PassReward>& GetPassReward(const HolidayPassCardBase& card) const;
    const PassReward* GetPetReward(const HolidayPassCardBase& card) const;  // null if it brings no pet
    int GetCardIndex(const HolidayPassCardBase& card) const;
    bool IsDayClaimed(int day) const;  // the first day is 1
    int GetWaitingCardsCount() const;
    bool CanCollect() const { return canCollect; }
    void SetCanCollect(bool value);  // false while a card is being opened

    void Created() override;
    void Started() override;
    void Update() override { SetTimer(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float AUTO_SCROLL_SPEED = 1;  // seconds

    void LoadCards();
    void SaveCards();
    void InitializeCards();
    void SetUpCard(std::size_t index, CardState state);
    void Book(const HolidayPassCardBase& card, CardState state);
    void RefreshLastDayLock();
    void ShowBadge();
    engine::Routine ShowHolidayPass();
    void SetTimer();
    void Countdown();
    bool IsAnyWaiting() const;
    bool IsAnyDue() const;  // waiting, or will be as soon as the panel opens
    HolidayPassCardBase& FirstWaitingCard() const;
    void ScrollTo(const HolidayPassCardBase& card, std::function<void()> then);

    std::vector<HolidayEventReferences> holidayEventsReferences;
    engine::Ref<HolidayPassRewardsSO> holidayRewardsInfo;
    engine::Ref<HolidayUnboxing> unboxing;
    engine::Ref<engine::GameObject> passButton, notification;

    const HolidayEventReferences* current = nullptr;  // of the holiday that is on, one of the list
    HolidayPassData holidayData;
    engine::Date nextDay;  // on which a card comes
    bool canCollect = true, panelOpened = false, initializedDefaultCards = false;
    engine::Tween scroll;
};

}  // namespace game
