/*
 * Sells seeds and puts them into the planting spots of the garden. The shop opens from its button
 * or from a tapped spot; SelectPlantingSpot remembers the latter for Plant, and CloseSeedShop
 * forgets it. Seeds also stand in the recipe panel, so Plant can be reached from there and closes
 * both panels. Which seed the shop shows first depends on what CompanionHatching still needs for
 * its eggs.
 */
#include "game/sanctuary/gathering.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/button.h"
#include "engine/ui/scrollrect.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/companionhatching.h"
#include "game/sanctuary/module.h"
#include "game/sanctuary/plantingspot.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/sanctuary/seedpurchasable.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/secondtap.h"
#include "game/ui/slideuppanel.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
void SendSeedsPlantedFrom(const char* place) {
    VantelEventsManager::SendCustomEvent("Player Behavior", "Sanctuary", "Seeds Planted From", place);
}
}  // namespace

void Gathering::Created() {
    MonoSingleton::Created();
    for (auto* seed : seedShopPanel->object().GetAllInChildren<SeedPurchasable>(true))
        seedsPurchasable.emplace_back(seed);
    for (auto* seed : recipePanel->object().GetAllInChildren<SeedPurchasable>(true))
        recipePanelSeedsPurchasable.emplace_back(seed);
    for (auto* spot : object().GetAllInChildren<PlantingSpot>(true)) plantingSpots.emplace_back(spot);
    // The button stays off until UpdateSeedButtonInteractable has looked at the spots.
    SetSeedButtonInteractable(false);
}

// --- the shop --------------------------------------------------------------------------------------------------------

void Gathering::SetSeedButtonInteractable(bool state) {
    const bool finished = SanctuaryManager::IsTutorialFinished();
    // Before the tutorial is finished the button stays off, whatever the state says.
    seedShopButton->SetInteractable(finished && state);
    if (!finished) return;
    for (const auto& seed : recipePanelSeedsPurchasable) seed->SetButtonAsLocked(state);
}

void Gathering::UpdateSeedButtonInteractable() {
    // Has to be called whenever a spot is filled or emptied, or the button and the signs show the
    // old state.
    SetSeedButtonInteractable(CheckIfAnySpotEmpty());
    for (const auto& spot : plantingSpots) spot->ShowSign();
}

void Gathering::SelectPlantingSpot(PlantingSpot& spot) {
    selectedPlantingSpot = &spot;
    OpenSeedShop();
}

void Gathering::OpenSeedShop() {
    if (!SanctuaryManager::IsTutorialStep(SanctuaryTutorial::BuySeeds) || Basket::IsHatching()) return;
    // The view moves to the garden even if no spot is free and the shop stays shut.
    RoomModules::The().MoveToModule(Get<Module>());
    if (!CheckIfAnySpotEmpty() || seedShopPanel->IsShown() || IsSecondTap()) return;
    seedShopPanel->Show();
    fruitDisplayPanel->Hide();
    ShowNeededSeed();
}

// The list is wider than the screen: it opens at the first vegetable of which eggs need more and which can be paid, or
// at its beginning, where one costs nothing.
void Gathering::ShowNeededSeed() {
    auto* list = seedShopPanel->GetInChildren<engine::ScrollRect>();
    if (!list) return;
    // A seed must pass both tests, so the list does not open at one that is needed but too dear.
    const auto needed = std::ranges::find_if(seedsPurchasable, [this](const auto& seed) {
        return IsNeeded(seed->Info().PlantName) && PlayerController::The().CanPurchase(*seed);
    });
    if (needed != seedsPurchasable.end())
        list->ShowAtLeft((*needed)->object());
    else
        list->SetHorizontalNormalizedPosition(0);
}

bool Gathering::IsNeeded(PlantEnum plant) const {
    const auto growing =
        std::ranges::count_if(plantingSpots, [plant](const auto& spot) { return spot->HasPlant(plant); });
    // Each spot with this plant counts as one vegetable to come. If eggs need 8, 5 held and 2
    // growing make 7 and more are needed; a third one growing makes 8, and the plant no longer
    // counts as needed.
    return SanctuaryDataController::The().GetPlantsAmount(plant) + growing <
           CompanionHatching::The().GetNeededAmount(plant);
}

void Gathering::CloseSeedShop() {
    // Otherwise the next seed would go to this spot even if the shop was opened by its button.
    selectedPlantingSpot = nullptr;
    seedShopPanel->Hide();
    fruitDisplayPanel->Show();
}

engine::Ref<const SeedPurchasableInfoSO> Gathering::GetSeedPurchasableInfoSO(PlantEnum plant) const {
    // Searches the seeds of the shop, not those of the recipe panel. A plant that is not sold
    // there gives an empty reference.
    for (const auto& seed : seedsPurchasable)
        if (seed->Info().PlantName == plant) return &seed->Info();
    return {};
}

// --- the tubs --------------------------------------------------------------------------------------------------------

PlantingSpot* Gathering::FindEmptySpot() const {
    for (const auto& spot : plantingSpots)
        if (!spot->HasPlant()) return spot.Get();
    return nullptr;
}

bool Gathering::CheckIfAnySpotEmpty() const {
    return FindEmptySpot() != nullptr;
}

void Gathering::Plant(const SeedPurchasable& seedPurchasable) {
    // A spot the player tapped comes first; without one, the first empty spot in list order is
    // taken.
    PlantingSpot* spot = selectedPlantingSpot.Get();
    if (spot) {
        SendSeedsPlantedFrom("seeds_planted_from_spot");
    } else {
        spot = FindEmptySpot();
        // Asks whether the shop is shown, so it must come before the panels are closed below.
        SendSeedsPlantedFrom(seedShopPanel->IsShown() ? "seeds_planted_from_shop" : "seeds_planted_from_eggs_shop");
    }
    if (spot) spot->Plant(seedPurchasable.Info());
    SanctuaryManager::The().IncreaseTutorialProgress(SanctuaryTutorial::BuySeeds, true);
    CompanionHatching::The().CloseRecipePanel();
    CloseSeedShop();
    // Comes last, so that the spot just planted counts as taken.
    UpdateSeedButtonInteractable();
}

void Gathering::SetToGrownCheat() {
    for (const auto& spot : plantingSpots) spot->ReduceGrowTimeTo(0);
}

void Gathering::Fields(engine::FieldList& f) {
    // Spots and seeds are missing here because Created collects them from the scene.
    MonoSingleton::Fields(f);
    f("seedShopButton", seedShopButton);
    f("seedShopPanel", seedShopPanel);
    f("fruitDisplayPanel", fruitDisplayPanel);
    f("recipePanel", recipePanel);
}

void Gathering::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("OpenSeedShop", &Gathering::OpenSeedShop);
    o("CloseSeedShop", &Gathering::CloseSeedShop);
}

}  // namespace game
