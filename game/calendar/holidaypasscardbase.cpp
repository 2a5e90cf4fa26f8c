/*
 * Maps one card state to a set of visible objects, animations and a pulsation. SetState stores the
 * state and refreshes the look; the state that is saved belongs to the calendar controller, which
 * calls SetState after booking a change. A tap goes the other way, from the card to the
 * controller, which starts the unboxing.
 */
#include "game/calendar/holidaypasscardbase.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/random.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "game/animation/animationscontrollerui.h"
#include "game/calendar/holidaypasscontroller.h"
#include "game/calendar/holidaypassrewards.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulsate.h"

namespace game {

namespace {
constexpr const char *PET_LOCKED_ANIMATION = "adult00idle3", *PET_WAITING_ANIMATION = "adult00birthdayHappy1",
                     *PET_CLAIMED_ANIMATION = "adult00idle1";
}

AnimationsControllerUI& HolidayPassCardBase::Gift() const {
    return *giftBoxAnimControl;
}

Breed HolidayPassCardBase::GetPetBreed() const {
    const PassReward* reward = HolidayPassController::The().GetPetReward(*this);
    // A card without a pet gives a default Breed, so the result means something only where a pet
    // reward exists.
    return reward ? reward->pet : Breed{};
}

void HolidayPassCardBase::SetState(CardState state) {
    cardState = state;
    RefreshCardState();
}

void HolidayPassCardBase::Enabled() {
    // A refresh of an inactive card stops halfway, so the animations and the pulsation are caught
    // up here.
    RefreshCardState();
}

void HolidayPassCardBase::RefreshCardState() {
    const bool isWaiting = cardState == CardState::Waiting, isClaimed = cardState == CardState::Claimed;
    lockObject->SetActive(cardState == CardState::Locked);
    // The mask needs hasMask as well, so a card can be locked without being covered.
    lockedMask->SetActive(cardState == CardState::Locked && hasMask);
    claimedObject->SetActive(isClaimed);
    checkmarkImage->SetActive(isClaimed);
    // The still picture and the animated box take turns: the box shows only while the card waits.
    giftImage->object().SetActive(!isWaiting);
    if (isClaimed) giftImage->SetSprite(openGiftSprite);
    giftBoxAnimControl->object().SetActive(isWaiting);
    // What follows plays animations and is left until the card is active in the hierarchy.
    if (!object().IsActiveInHierarchy()) return;
    if (petAnimControl) ShowPet();
    if (!isWaiting) return pulsate->StopPulsate();
    const float length = giftBoxAnimControl->GetAnimationDuration("waiting");
    // Starts at a random point of the loop, so that several waiting boxes do not move in step.
    // With a length of 2 s the start lies between 0 and 2.
    giftBoxAnimControl->SetAnimation("waiting", 0, engine::Random::Range(0.f, length)).SetLoop(true);
    pulsate->StartPulsate(true);
}

void HolidayPassCardBase::ShowPet() {
    petAnimControl->SetSkin(engine::ToString(GetPetBreed()) + "Child");
    const char* animation = cardState == CardState::Locked    ? PET_LOCKED_ANIMATION
                            : cardState == CardState::Waiting ? PET_WAITING_ANIMATION
                                                              : PET_CLAIMED_ANIMATION;
    petAnimControl->SetAnimation(animation, 0).SetLoop(true);
}

void HolidayPassCardBase::OnPointerClick(engine::PointerEvent&) {
    HolidayPassController& calendar = HolidayPassController::The();
    // Both must hold: the controller accepts a collection now, and this card has a present to
    // open.
    if (!calendar.CanCollect() || cardState != CardState::Waiting) return;
    PlaySound("SN-gift-collect");
    calendar.StartUnboxing(*this);
}

void HolidayPassCardBase::StartShortPulsate() {
    if (cardState != CardState::Locked) return;
    pulsate->StartPulsate(false);
    // Drops the timer of an earlier call. Without this, a second call after 1 s would stop
    // pulsating 0.2 s later instead of after the full 1.2 s.
    pulsateStop.Cancel();
    pulsateStop = engine::tween::Call(this, PULSATE_CARD_DURATION, [this] { pulsate->StopPulsate(); });
}

void HolidayPassCardBase::Fields(engine::FieldList& f) {
    f("lockObject", lockObject);
    f("lockedMask", lockedMask);
    f("hasMask", hasMask);
    f("claimedObject", claimedObject);
    f("checkmarkImage", checkmarkImage);
    f("giftImage", giftImage);
    f("openGiftSprite", openGiftSprite);
    f("giftBoxAnimControl", giftBoxAnimControl);
    f("petAnimControl", petAnimControl);
    f("pulsate", pulsate);
}

}  // namespace game
