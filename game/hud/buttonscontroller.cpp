/*
 * Decides which buttons of a room are seen, from saved stats, tutorial progress and the pets
 * hatched. TryToEnableButtons reworks them all and runs at the start, when the room becomes free
 * and when a pet hatches. A button new to the player may first be presented by an introduction
 * panel, and a saved stat records that this happened. If the player is busy at that moment,
 * MayIntroduce starts a routine that waits and then runs the whole pass again.
 */
#include "game/hud/buttonscontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/canvas.h"
#include "game/calendar/holidaypasscontroller.h"
#include "game/decor/decoruicontroller.h"
#include "game/economy/shopcontroller.h"
#include "game/pets/pethatching.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/tutorialprogress.h"
#include "game/ui/buttonintroductionpanel.h"
#include "game/ui/guidinghand.h"
#include "game/ui/hinthand.h"
#include "game/ui/pulsate.h"
#include "game/wallet/playercontroller.h"

namespace game {

using namespace engine;

namespace {
constexpr int kStepBeforeShop = 3;  // shop, arcade and confetti come after it
// Both are compared with the hatched pets of the current room, not of the whole game.
constexpr int kMinHatchedPetsForSanctuary = 1, kMinHatchedPetsForDecor = 2;
constexpr float kPause = 0.3f;  // seconds before the next introduction

bool IsPlayerFree() {
    return !StartScreenController::IsStartScreenSeen() && !GameManager::InputShouldBeBlocked() &&
           !PetHatching::IsAnyPetGreeted() && !GuidingHand::IsAnySeen();
}

// A button that the scene does not have is passed over, so callers need not check.
void Show(Ref<GameObject> button, bool shown) {
    if (button) button->SetActive(shown);
}
}  // namespace

void ButtonsController::Created() {
    MonoSingleton::Created();
    ActiveBranch::OnRoomFree().Add(this, &ButtonsController::TryToEnableButtons);
    PetHatching::OnHatched().Add(this, &ButtonsController::TryToEnableButtons);
    // The arcade hint follows the pets' mood: it is offered while they are content and withdrawn
    // once they are not.
    PetNeeds::OnContentChanged().Add(this,
                                     [this](bool isContent) { isContent ? EnableArcadeHint() : DisableArcadeHint(); });
}

void ButtonsController::Started() {
    EnableArcadeHint();
    TryToEnableButtons();
    const int pets = ShopController::The().GetPurchasedPetsAmount();
    Log::Message("There are " + std::to_string(pets) + " pets unlocked");
}

void ButtonsController::TryToEnableButtons() {
    // Nothing is touched during a branch; OnRoomFree calls this again.
    if (ActiveBranch::IsAnyBranchActive()) return;
    TryToEnableCatsButton();
    TryToEnableBunniesButton();
    EnableMapButton();
    TryToEnableDressUpButton();
    TryToEnableSanctuaryButton();
    TryToEnableMarketButton();
    TryToEnableDecorButton();
    const bool isFirstRoom = ScenesManagement::IsActiveScene(Scenes::DogRoom);
    // The comparison is strict: progress 3 is not enough, 4 is. Shop and arcade wait for it only
    // in the dog room and are there at once elsewhere, while confetti waits in every room.
    const bool isPastFirstSteps =
        SavedStats::GetStat(saved::kTutorialProgress) > kStepBeforeShop || TutorialProgress::IsFinished();
    Show(shopButton, isPastFirstSteps || !isFirstRoom);
    Show(arcadeButton, isPastFirstSteps || !isFirstRoom);
    Show(confettiButton, isPastFirstSteps);
    HolidayPassController::The().EnableOrDisableCalendarButton();
}

void ButtonsController::TryToEnableCatsButton() {
    // In other rooms the button is left as the scene has it.
    if (ScenesManagement::IsActiveScene(Scenes::DogRoom))
        Show(catsRoomButton, PlayerController::IsMapObjectBuilt(MapObjectEnum::CatsRoom));
}

void ButtonsController::TryToEnableBunniesButton() {
    if (!ScenesManagement::IsActiveScene(Scenes::BunnyRoom))
        Show(bunniesRoomButton, PlayerController::IsMapObjectBuilt(MapObjectEnum::BunniesRoom));
}

void ButtonsController::EnableMapButton() {
    Show(mapButtons, true);
    Show(dogButtons, true);
}

void ButtonsController::TryToEnableDressUpButton() {
    const bool wasEntered = SavedStats::GetStat(saved::kWardrobeEntered) > 0;
    // With neither wardrobe nor garden entered the button is unknown, and the early return also
    // skips OnDressUpKnown.
    if (!wasEntered && SavedStats::GetStat(saved::kGardenEntered) <= 0) {
        Show(dressUpButton, false);
        return;
    }
    // A new player who has entered the wardrobe is not yet counted as knowing it, so the
    // introduction still comes once, until its stat is set.
    const bool isKnown = (wasEntered && !PlayerController::IsNewPlayer()) || SavedStats::GetStat("dressup_panel_shown");
    // An empty room does not count as eggs only; there must be pets and none of them hatched.
    const bool thereAreOnlyEggs = !RoomPetBehaviour::PetsInRoom().empty() && !PetHatching::IsAnyPetHatched();
    if (isKnown || thereAreOnlyEggs || !dressupIntroductionPanel) {
        Show(dressUpButton, !thereAreOnlyEggs);
    } else if (MayIntroduce()) {
        // Set along with the start, so the next pass finds the button known and does not introduce
        // it again.
        SavedStats::SetStat("dressup_panel_shown", 1);
        dressupIntroductionPanel->StartIntroductionSequence();
    }
    OnDressUpKnown().Raise();
}

void ButtonsController::TryToEnableSanctuaryButton() {
    const bool wasIntroduced = SavedStats::GetStat(saved::kGardenShown) == 1;
    const int hatched = ShopController::The().GetPurchasedAndHatchedPetsAmount();
    // The conditions hold only until the introduction. Afterwards the button stays, even in a room
    // where no pet has hatched.
    if (!wasIntroduced && (hatched < kMinHatchedPetsForSanctuary || !TutorialProgress::KnowsTheGame())) {
        Show(sanctuaryButton, false);
    } else if (wasIntroduced || !sanctuaryIntroductionPanel) {
        Show(sanctuaryButton, true);
    } else if (MayIntroduce()) {
        sanctuaryIntroductionPanel->StartIntroductionSequence();
        SavedStats::SetStat(saved::kGardenProgress, 0);
        SavedStats::SetStat(saved::kGardenShown, 1);
    }
}

void ButtonsController::TryToEnableDecorButton() {
    DecorUIController& decor = DecorUIController::The();
    const bool wasIntroduced = SavedStats::GetStat(saved::kDecorShown) == 1;
    const bool hasSecondPet = ShopController::The().GetPurchasedAndHatchedPetsAmount() >= kMinHatchedPetsForDecor;
    // One hatched pet and no introduction yet hides the button; the second brings the
    // introduction. Once introduced, it is also shown in a room with a single pet, but never
    // before the tutorial is finished.
    if (!TutorialProgress::IsFinished() || (!hasSecondPet && !wasIntroduced)) {
        decor.ShowDecorButton(false);
    } else if (wasIntroduced || !decor.Introduction()) {
        decor.ShowDecorButton(true);
    } else if (MayIntroduce()) {
        SavedStats::SetStat(saved::kDecorShown, 1);
        decor.Introduction()->StartIntroductionSequence();
    }
}

void ButtonsController::TryToEnableMarketButton() {
    if (!TutorialProgress::IsStageFinished(PetState::Bathing) && !TutorialProgress::IsFinished())
        Show(marketButton, false);
    else if (!IntroduceMarket())
        Show(marketButton, true);
}

void ButtonsController::EnableMarketButton() {
    // Skips the stage check of TryToEnableMarketButton, but acts for new players only.
    if (PlayerController::IsNewPlayer()) IntroduceMarket();
}

bool ButtonsController::IntroduceMarket() {
    if (!marketIntroductionPanel || SavedStats::GetStat("market_panel_shown") != 0) return false;
    // Still true, although nothing has started: the introduction is due, and MayIntroduce has
    // arranged another attempt.
    if (!MayIntroduce()) return true;
    SavedStats::SetStat("market_panel_shown", 1);
    marketIntroductionPanel->StartIntroductionSequence();
    return true;
}

// Not a mere question: a refusal starts the waiting routine. Callers therefore ask it last, when
// all else speaks for an introduction.
bool ButtonsController::MayIntroduce() {
    if (IsPlayerFree()) return true;
    waitingIntroduction.Start(*this, EnableButtonsLater());
    return false;
}

Routine ButtonsController::EnableButtonsLater() {
    // Waits before the first check, since the player was busy just now. If that lasts 1 second,
    // checks come at about 0.3, 0.6, 0.9 and 1.2 seconds, and the last one goes on.
    do {
        co_await Seconds(kPause);
    } while (!IsPlayerFree());
    TryToEnableButtons();
}

void ButtonsController::EnableArcadeHint() {
    // A button that is not seen gets no hint, so Started calls this before the buttons are set and
    // it acts only if the arcade button is already visible.
    if (ignoreArcadeHintHand || !arcadePulsate || !arcadePulsate->object().IsActiveInHierarchy()) return;
    arcadePulsate->StartPulsate(true);
    // While the tutorial's hand points at something, this one would only lead away from it.
    if (!ShopController::The().CanBuyPets() && TutorialProgress::KnowsTheGame()) arcadeHintHand->Activate();
}

void ButtonsController::DisableArcadeHint() {
    // This one check stands for the hand as well: a scene with arcadePulsate must also have
    // arcadeHintHand.
    if (!arcadePulsate) return;
    arcadePulsate->StopPulsate();
    arcadeHintHand->Deactivate();
}

void ButtonsController::DisableDressupButtonSortingOverride() {
    if (!dressUpButton) return;
    // Without the override the button is sorted with its parent canvas again; a button that has no
    // canvas of its own needs nothing.
    if (auto* canvas = dressUpButton->Get<Canvas>()) canvas->overrideSorting = false;
}

void ButtonsController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("shopButton", shopButton);
    f("dressUpButton", dressUpButton);
    f("arcadeButton", arcadeButton);
    f("sanctuaryButton", sanctuaryButton);
    f("mapButtons", mapButtons);
    f("dogButtons", dogButtons);
    f("catsRoomButton", catsRoomButton);
    f("bunniesRoomButton", bunniesRoomButton);
    f("confettiButton", confettiButton);
    f("marketButton", marketButton);
    f("arcadePulsate", arcadePulsate);
    f("arcadeHintHand", arcadeHintHand);
    f("dressupIntroductionPanel", dressupIntroductionPanel);
    f("sanctuaryIntroductionPanel", sanctuaryIntroductionPanel);
    f("marketIntroductionPanel", marketIntroductionPanel);
}

void ButtonsController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("TryToEnableButtons", &ButtonsController::TryToEnableButtons);
    o("SetIgnoreArcadeHintHand", &ButtonsController::SetIgnoreArcadeHintHand);
    o("DisableDressupButtonSortingOverride", &ButtonsController::DisableDressupButtonSortingOverride);
}

}  // namespace game
