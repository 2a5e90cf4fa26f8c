#include "game/console/testcanvas.h"

#include <string>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/recttransform.h"
#include "game/decor/giftboxcontroller.h"
#include "game/economy/playercontroller.h"
#include "game/economy/shopcontroller.h"
#include "game/hud/buttonscontroller.h"
#include "game/map/mapmanager.h"
#include "game/pets/roompetbehaviour.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/gathering.h"
#include "game/sanctuary/sanctuarydatacontroller.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/shell/gamemanager.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/tutorial/tutorialcontroller.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;

namespace {

constexpr engine::Vec2 kButton{200, layout::kLine};
constexpr float kGroupsFrom = 54;  // above the console's field
constexpr int kColumns = 6, kCoins = 1000, kYears = 5;
constexpr float kLongTime = 100000;  // seconds

std::vector<std::string> Numbers(int from, int count) {
    std::vector<std::string> texts;
    for (int i = 0; i < count; ++i) texts.push_back(std::to_string(from + i));
    return texts;
}

engine::GameObject& FromBelow(engine::GameObject& parent, const char* name, float bottom) {
    engine::GameObject& strip = layout::Area(parent, name);
    auto& rect = engine::MakeRect(strip);
    rect.SetPivot({0.5f, 0});
    rect.SetAnchors({0, 0}, {1, 0});
    rect.SetAnchoredPosition({0, bottom});
    auto& grid = strip.Add<engine::GridLayoutGroup>();
    grid.cellSize = kButton;
    grid.spacing = {6, 6};
    grid.columns = kColumns;
    grid.padding = {6, 3, 6, 3};
    strip.Add<engine::ContentSizeFitter>().fitHeight = true;
    return strip;
}

}  // namespace

void TestCanvas::Created() {
    groupButtons = &FromBelow(object(), "Groups", kGroupsFrom);
    if (!ScenesManagement::IsActiveScene(kHomeScenes)) return;
    AddGeneralCheats(AddGroup("General"));
    AddDate(AddGroup("Holiday"));
    AddButton(AddGroup("Unlock"), "Unlock all", [this] { UnlockAllPurchasable(); });
}

// --- groups ----------------------------------------------------------------------------------------------------------

engine::GameObject& TestCanvas::AddGroup(const char* name) {
    engine::GameObject& group = FromBelow(object(), name, kGroupsFrom + layout::kLine + 12);
    layout::Paint(group, layout::kPageColor);
    group.SetActive(false);
    groups.push_back(&group);
    AddButton(*groupButtons, name, [this, &group] { ToggleGroup(group); });
    return group;
}

void TestCanvas::ToggleGroup(engine::GameObject& group) {
    const bool show = !group.IsActive();
    for (const auto& other : groups) other->SetActive(show && other.Get() == &group);
}

void TestCanvas::AddButton(engine::GameObject& group, const char* name, std::function<void()> cheat) {
    layout::Button(group, name, kButton.x, std::move(cheat));
}

// --- cheats ----------------------------------------------------------------------------------------------------------

void TestCanvas::AddGeneralCheats(engine::GameObject& group) {
    AddButton(group, "1000 coins", [] { PlayerController::The().PerformMoneyAddition(kCoins); });
    AddButton(group, "Husky", [] { ShopController::The().UnlockPetCheat(Breed::huskyDog); });
    AddButton(group, "Easter bunny", [] { ShopController::The().UnlockPetCheat(Breed::easterBunny); });
    if (ScenesManagement::IsActiveScene(kRooms)) AddRoomCheats(group);
    if (ScenesManagement::IsActiveScene(Scenes::MainMap)) AddMapCheats(group);
    if (ScenesManagement::IsActiveScene(Scenes::Sanctuary)) AddSanctuaryCheats(group);
}

void TestCanvas::AddRoomCheats(engine::GameObject& group) {
    AddButton(group, "Hatch", RoomPetBehaviour::TestForceHatch);
    AddButton(group, "Other walks", RoomPetBehaviour::TestRandomizeWalk);
    AddButton(group, "End sleep", RoomPetBehaviour::TestEndSleep);
    AddButton(group, "Ask a need", RoomPetBehaviour::TestAskNeed);
    needs = &layout::Picker(group, Numbers(0, 5), kButton.x);
    AddButton(group, "Ask this need", [this] { RoomPetBehaviour::TestAskSpecificNeed(needs->Value()); });
    AddButton(group, "Remove needs", RoomPetBehaviour::TestRemoveNeeds);
    AddButton(group, "All clothes", [] { ShopController::The().UnlockAllClothes(); });
    AddButton(group, "Grow", RoomPetBehaviour::TestIncreaseAge);
    AddButton(group, "All companions", [] { SanctuaryDataController::The().UnlockAllCompanions(); });
    AddButton(group, "Finish tutorial", [] { TutorialController::The().TestFinishTutorial(); });
}

void TestCanvas::AddMapCheats(engine::GameObject& group) {
    const auto build = [&](const char* name, void (MapManager::*what)()) {
        AddButton(group, name, [what] { (MapManager::The().*what)(); });
    };
    AddButton(group, "Finish building", [] { MapManager::The().ReduceBuildTimesBy(kLongTime); });
    build("Cats' room", &MapManager::BuildCatsRoom);
    build("Bunnies' room", &MapManager::BuildBunniesRoom);
    build("Tree slide", &MapManager::BuildTreeSlide);
    build("Seesaw", &MapManager::BuildSeesaw);
    build("Ferris wheel", &MapManager::BuildFerrisWheel);
}

void TestCanvas::AddSanctuaryCheats(engine::GameObject& group) {
    AddButton(group, "Vegetables", [] { SanctuaryDataController::The().AddFruitsCheat(); });
    AddButton(group, "All companions", [] { SanctuaryDataController::The().UnlockAllCompanions(); });
    AddButton(group, "All clothes", [] { ShopController::The().UnlockAllClothes(); });
    AddButton(group, "Finish eggs", [] {
        for (Basket* basket : engine::World::FindAll<Basket>()) basket->ReduceGrowTime(kLongTime);
    });
    AddButton(group, "Grow plants", [] { Gathering::The().SetToGrownCheat(); });
    AddButton(group, "Finish tutorial", [] { SanctuaryManager::The().SkipTutorial(); });
}

// --- the date --------------------------------------------------------------------------------------------------------

void TestCanvas::AddDate(engine::GameObject& group) {
    day = &layout::Picker(group, Numbers(1, 31), kButton.x);
    month = &layout::Picker(group, Numbers(1, 12), kButton.x);
    year = &layout::Picker(group, Numbers(engine::Time::Local().date.year, kYears), kButton.x);
    day->SetValueSilently(24);
    month->SetValueSilently(2);
    AddButton(group, "Set date", [this] { SetDate(); });
}

void TestCanvas::SetDate() {
    const int chosenYear = std::stoi(year->SelectedText());
    if (GameManager::The().SetNowDateTime(chosenYear, month->Value() + 1, day->Value() + 1))
        ScenesManagement::The().ReloadCurrentScene();
    else
        engine::LogWarning("There is no such date");
}

// --- everything at once ----------------------------------------------------------------------------------------------

void TestCanvas::UnlockAllPurchasable() {
    ScenesManagement::SetBlockSceneLoading(true);
    SavedStats::SetStat("unlock_all", 1);
    if (ShopController* shop = ShopController::Instance()) {
        shop->UnlockAllClothes();
        shop->UnlockAllHouses();
        shop->UnlockAllActivitiesObjects();
        shop->UnlockAllRoomPets();
    }
    if (ScenesManagement::IsActiveScene(kRooms)) UpdateUnlockAllPetRoom();
    ScenesManagement::SetBlockSceneLoading(false);
    ScenesManagement::The().ReloadCurrentScene();
}

void TestCanvas::UpdateUnlockAllPetRoom() {
    RoomPetBehaviour::TestSetPetsToGrown();
    GiftBoxController::The().UnlockAllGifts();
    ButtonsController::The().TryToEnableButtons();
    if (const TutorialController* tutorial = TutorialController::Instance())
        SavedStats::SetStat("tutorial_progress", tutorial->GetMaxTutorialStep());
    SavedStats::SetStat(ScenesManagement::GetActiveSceneName() + "_unlocked_all", 1);
}

}  // namespace game
