/*
 * Switches the pictures and the button of one card between its states. The setters change only
 * what differs from the blank card, so Reset has to come first when a card is set up anew.
 * SetTomorrow stores a deadline that Update watches, and when it passes the card makes itself
 * available and tells the controller.
 */
#include "game/calendar/dailybonuscard.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "engine/ui/button.h"
#include "game/calendar/dailybonuscontroller.h"
#include "game/wallet/playercontroller.h"

namespace game {

void DailyBonusCard::Reset() {
    for (const auto& sign : {lockedImage, claimedImage, availableOutline, tomorrowText}) sign->SetActive(false);
    contentImage->SetActive(true);
    collectButton->SetInteractable(false);
    availableAt = 0;
}

void DailyBonusCard::SetAvailable() {
    availableOutline->SetActive(true);
    lockedImage->SetActive(false);
    collectButton->SetInteractable(true);
    // Brings up the shared collect button, which the controller's CollectDailyBonus checks.
    DailyBonusController::The().SetEligibleForDailyBonus();
}

void DailyBonusCard::SetClaimed() {
    collectButton->SetInteractable(false);
    availableOutline->SetActive(false);
    claimedImage->SetActive(true);
    contentImage->SetActive(false);
}

void DailyBonusCard::SetLocked() {
    lockedImage->SetActive(true);
}

void DailyBonusCard::SetTomorrow(float seconds) {
    availableAt = engine::Time::Device() + seconds;
    tomorrowText->SetActive(true);
    SetLocked();
}

void DailyBonusCard::Update() {
    if (availableAt == 0 || engine::Time::Device() < availableAt) return;
    // Cleared first, so that SetAvailable runs once and not on each later frame.
    availableAt = 0;
    tomorrowText->SetActive(false);
    SetAvailable();
}

void DailyBonusCard::Claim() {
    // A card with 0 coins skips the wallet but still plays its particles.
    if (coinsToGive) PlayerController::The().PerformMoneyAddition(coinsToGive);
    collectParticles->Play();
    SetClaimed();
}

void DailyBonusCard::Fields(engine::FieldList& f) {
    f("lockedImage", lockedImage);
    f("claimedImage", claimedImage);
    f("availableOutline", availableOutline);
    f("tomorrowText", tomorrowText);
    f("contentImage", contentImage);
    f("collectButton", collectButton);
    f("coinsToGive", coinsToGive);
    f("collectParticles", collectParticles);
}

}  // namespace game
