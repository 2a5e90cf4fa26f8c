/*
 * Builds rows of tester buttons along the lower edge of the canvas, chosen by the scene that is
 * active when the canvas is created. One strip holds a button for each group, and each group is a
 * grid of its own that starts hidden; opening one closes the others. Cheats that go to a
 * controller fetch it when they are pressed, so no lambda here keeps a pointer to one. Cheats that
 * need a value read it at the press from the pickers and the level field kept as members. An
 * accepted date and the unlocking of everything both end in a reload of the current scene.
 */
#include "game/console/testcanvas.h"

#include <array>
#include <string>

#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/label.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/slider.h"
#include "engine/ui/textfield.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/console/cheatscontroller.h"
#include "game/console/decortestcontroller.h"
#include "game/console/pettests.h"
#include "game/console/testpetsperformance.h"
#include "game/console/toolpanel.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/giftboxcontroller.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/shopcontroller.h"
#include "game/hud/buttonscontroller.h"
#include "game/map/mapmanager.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/minigames/match2/levelmanager.h"
#include "game/minigames/stage/minigame.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/gathering.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/sanctuary/vegetabledisplaycontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/tutorialprogress.h"
#include "game/tutorial/tutorialcontroller.h"
#include "game/wallet/playercontroller.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;

namespace {

// With eight columns a full row takes 8 * 153 + 7 * 6 = 1266 units, gaps included and padding not;
// a ninth button starts the next row.
constexpr engine::Vec2 kButton{153, layout::kLine};
constexpr int kColumns = 8, kCoins = 1000, kYears = 5;
// As a reduction of a running time this covers nearly 28 hours, so a longer wait would need more
// than one press.
constexpr float kLongTime = 100000;                      // seconds
constexpr float kGroupButton = 112, kLeftButtons = 394;  // beside the game's own, of which there are three at the left

std::vector<std::string> Numbers(int from, int count) {
    std::vector<std::string> texts;
    for (int i = 0; i < count; ++i) texts.push_back(std::to_string(from + i));
    return texts;
}

// The names keep the order of All(), because the index chosen in the picker goes on to
// TestAskSpecificNeed as it is. With no pet in the room the list is empty.
std::vector<std::string> NamesOfNeeds() {  // all pets have the same ones
    std::vector<std::string> names;
    if (RoomPetBehaviour::PetsInRoom().empty()) return names;
    for (const PetNeed& need : RoomPetBehaviour::PetsInRoom().front()->Needs().All())
        names.push_back(engine::ToString(need.GetNeedType()));
    return names;
}

// The anchors run from the parent's lower left to its lower right corner, so the strip is as wide
// as the parent. The pivot lies on the strip's own lower edge, which makes bottom the distance
// between the two lower edges. The fitter takes the height from the grid, and with this pivot a
// further row of buttons makes the strip grow upwards instead of down over what lies below it.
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

// The strip of group buttons has to exist first, because AddGroup puts a button into it. FromBelow
// gives it ordinary cells, which are narrowed here to leave room beside the game's own buttons:
// five groups take 5 * 112 + 4 * 6 = 584 units after the padding of 394.
void TestCanvas::Created() {
    groupButtons = &FromBelow(object(), "Groups", kGroupsFrom);
    auto& row = groupButtons->Need<engine::GridLayoutGroup>();
    row.cellSize.x = kGroupButton;
    row.padding.x = kLeftButtons;
    if (ScenesManagement::IsActiveScene(kMiniGames)) AddLevelCheats(AddGroup("Levels"));
    if (!ScenesManagement::IsActiveScene(kHomeScenes)) return;
    AddGeneralCheats(AddGroup("General"));
    AddDate(AddGroup("Holiday"));
    AddButton(AddGroup("Unlock"), "Unlock all", [this] { UnlockAllPurchasable(); });
    if (DecorController::Instance()) object().Add<DecorTestController>().AddControls(AddGroup("Decor"));
    if (ScenesManagement::IsActiveScene(Scenes::MainMap))
        object().Add<TestPetsPerformance>().AddControls(AddGroup("Load test"));
}

// --- groups ----------------------------------------------------------------------------------------------------------

engine::GameObject& TestCanvas::AddGroup(const char* name) {
    // Hidden from the start, so the first press of its button opens it. The button's lambda holds
    // a plain reference to the group, so a group must not be destroyed while its button can still
    // be pressed.
    engine::GameObject& group = FromBelow(object(), name, kOpenGroupFrom);
    layout::Paint(group, layout::kPageColor);
    group.SetActive(false);
    groups.push_back(&group);
    AddButton(*groupButtons, name, [this, &group] { ToggleGroup(group); });
    return group;
}

void TestCanvas::ToggleGroup(engine::GameObject& group) {
    // Read before the loop, which changes the very state asked for here. With group A open, a
    // press for B gives true and leaves B alone open; a second press for B gives false and closes
    // them all.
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
    AddButton(group, "Hatch", TestForceHatch);
    AddButton(group, "Other walks", TestRandomizeWalk);
    AddButton(group, "End sleep", TestEndSleep);
    AddButton(group, "Ask a need", TestAskNeed);
    // Filled once, with the needs known when the canvas is created; pets that come into the room
    // later don't refill it.
    needs = &layout::Picker(group, NamesOfNeeds(), kButton.x, true);
    AddButton(group, "Ask this need", [this] { TestAskSpecificNeed(needs->Value()); });
    AddButton(group, "Remove needs", TestRemoveNeeds);
    AddButton(group, "All clothes", [] { ShopController::The().UnlockAllClothes(); });
    AddButton(group, "Clothes present", [] { GiftBoxProgressHandler::The().SpawnClothesGiftBox(); });
    AddButton(group, "Grow", TestIncreaseAge);
    AddButton(group, "Age changer", [] { CheatsController::The().ToggleAgeChanger(); });
    AddButton(group, "All companions", [] { SanctuaryDataController::The().UnlockAllCompanions(); });
    AddButton(group, "Finish tutorial", [] { TutorialController::The().TestFinishTutorial(); });
}

void TestCanvas::AddMapCheats(engine::GameObject& group) {
    // The inner lambda copies the member pointer, because the parameters of build are gone by the
    // time the button is pressed.
    const auto build = [&](const char* name, void (MapManager::*what)()) {
        AddButton(group, name, [what] { (MapManager::The().*what)(); });
    };
    // Looked up at the press and not here, because Created adds TestPetsPerformance to this object
    // only after the general group with this button is finished.
    AddButton(group, "Walk", [this] { Need<TestPetsPerformance>().StartWalk(); });
    AddButton(group, "Finish building", [] { MapManager::The().ReduceBuildTimesBy(kLongTime); });
    build("Cats' room", &MapManager::BuildCatsRoom);
    build("Bunnies' room", &MapManager::BuildBunniesRoom);
    build("Tree slide", &MapManager::BuildTreeSlide);
    build("Seesaw", &MapManager::BuildSeesaw);
    build("Ferris wheel", &MapManager::BuildFerrisWheel);
}

void TestCanvas::AddSanctuaryCheats(engine::GameObject& group) {
    AddButton(group, "Vegetables", [] {
        // The amounts change first, so that the display is refreshed from the new ones.
        SanctuaryDataController::The().AddFruitsCheat();
        VegetableDisplayController::The().UpdateVegetableAmounts();
    });
    AddButton(group, "All companions", [] { SanctuaryDataController::The().UnlockAllCompanions(); });
    AddButton(group, "All clothes", [] { ShopController::The().UnlockAllClothes(); });
    // The baskets are searched for at each press, so one that appeared after the canvas was built
    // is found too; those without an egg are passed over.
    AddButton(group, "Finish eggs", [] {
        for (Basket* basket : engine::World::FindAll<Basket>())
            if (basket->HasEgg()) basket->ReduceGrowTime(kLongTime);
    });
    AddButton(group, "Grow plants", [] { Gathering::The().SetToGrownCheat(); });
    AddButton(group, "Finish tutorial", [] { SanctuaryManager::The().SkipTutorial(); });
}

// --- small games -----------------------------------------------------------------------------------------------------

void TestCanvas::AddLevelCheats(engine::GameObject& group) {
    level = &layout::Field(group, "level", kButton.x);
    level->content = engine::TextContent::Integer;
    // The text of the field goes to the callback of the console command, so a level chosen here
    // starts by the same way as one typed into the console.
    AddButton(group, "Play level",
              [this] { services::DebugConsole::FindCommand(MiniGame::kLevelCommand)->callback(level->Text()); });
    if (ScenesManagement::IsActiveScene(Scenes::Match2)) {
        AddButton(group, "Possible turns", [] { match2::LevelManager::The().TogglePossibleTurns(); });
        AddButton(group, "Shuffle board", [] { match2::LevelManager::The().Reshufle(); });
        AddButton(group, "Spread ice", [] { match2::LevelManager::The().PopulateSpread(); });
    }
    if (!ScenesManagement::IsActiveScene(Scenes::Jumper)) return;
    const auto& generator = jumper::LevelGenerator::The();
    // The slider runs against the strength: a strength of 0.25 shows as 0.75, and dragging the
    // slider to 0.9 sets 0.1. The value shown and the lambda both have to be turned round, or the
    // two would disagree.
    AddParallax(group, "Parallax", 1 - generator.GetParallaxStrength(),
                [](float value) { jumper::LevelGenerator::The().ChangeParallaxStrength(1 - value); });
    AddParallax(group, "Parallax layers", generator.GetParallaxLayers(),
                [](float value) { jumper::LevelGenerator::The().ChangeParallaxLayers(value); });
}

// Ties a slider and a text field to one value, with the slider in the lead. A typed number only
// moves the slider, whose listener then rewrites the field and calls change, so 0.5 comes back as
// 0.500. The starting value is set before the listeners are added, so building the controls
// doesn't touch the game. Text without a number in it changes nothing.
void TestCanvas::AddParallax(engine::GameObject& group, const char* name, float value,
                             std::function<void(float)> change) {
    layout::Text(group, name, kButton.x);
    engine::Slider& slider = layout::Slider(group, kButton.x);
    engine::TextField& field = layout::Field(group, name, kButton.x);
    slider.SetValueSilently(value);
    field.SetTextSilently(layout::ToText("%.3f", value));
    slider.onValueChanged.Add([change = std::move(change), &field](float chosen) {
        field.SetTextSilently(layout::ToText("%.3f", chosen));
        change(chosen);
    });
    field.onEndEdit.Add([&slider](const std::string& text) {
        if (const auto number = layout::NumberIn(text)) slider.SetValue(*number);
    });
}

// --- the date --------------------------------------------------------------------------------------------------------

void TestCanvas::AddDate(engine::GameObject& group) {
    // The days are the same for each month, so 31 February can be chosen; SetDate finds out from
    // the GameManager whether the date is accepted.
    day = &layout::Picker(group, Numbers(1, 31), kButton.x, true);
    month = &layout::Picker(group, Numbers(1, 12), kButton.x, true);
    // The present year and the four after it: in 2030 the list runs from 2030 to 2034.
    year = &layout::Picker(group, Numbers(engine::Time::Local().date.year, kYears), kButton.x, true);
    // Indices from 0 and not dates: 24 and 2 stand for 25 March.
    day->SetValueSilently(24);
    month->SetValueSilently(2);
    AddButton(group, "Set date", [this] { SetDate(); });
    refusal = &layout::Text(group, "", kButton.x);
}

// Day and month come from their indices plus 1, as their lists begin at 1. The year is read from
// its text, because its list begins at a year that changes. A refused date leaves the scene
// running and shows the message.
void TestCanvas::SetDate() {
    const int chosenYear = std::stoi(year->SelectedText());
    if (GameManager::The().SetNowDateTime(chosenYear, month->Value() + 1, day->Value() + 1))
        ScenesManagement::The().ReloadCurrentScene();
    else
        refusal->SetText("No such date");
}

// --- everything at once ----------------------------------------------------------------------------------------------

void TestCanvas::UnlockAllPurchasable() {
    // Scene loading stays blocked while the unlocks are carried out, and has to be freed again
    // before the reload at the end, which is a scene load itself.
    ScenesManagement::SetBlockSceneLoading(true);
    SavedStats::SetStat(saved::kAllUnlocked, 1);
    ShopController& shop = ShopController::The();
    shop.UnlockAllClothes();
    shop.UnlockAllHouses();
    shop.UnlockAllActivitiesObjects();
    shop.UnlockAllRoomPets();
    SkipTutorial();
    SavedStats::SetStat(RoomUnlockedStat(), 0);  // its new pets can grow only when they have begun
    ScenesManagement::SetBlockSceneLoading(false);
    ScenesManagement::The().ReloadCurrentScene();
}

// Sets to 1 the stat that UnlockAllPurchasable sets to 0. It is written last, so a room counts as
// done only after its pets are grown and its presents opened.
void TestCanvas::UpdateUnlockAllPetRoom() {
    TestSetPetsToGrown();
    GiftBoxController::The().UnboxAllGifts();
    ButtonsController::The().TryToEnableButtons();
    SkipTutorial();
    SavedStats::SetStat(RoomUnlockedStat(), 1);
}

// Moves the saved progress straight to the last step; where there is no tutorial, nothing is
// written.
void TestCanvas::SkipTutorial() {
    const TutorialProgress& progress = TutorialProgress::Now();
    if (progress.tutorial) SavedStats::SetStat(saved::kTutorialProgress, progress.LastStep());
}

// Each scene has its own stat: one named Garden gives Garden_unlocked_all. The name is that of the
// scene active at the call.
std::string TestCanvas::RoomUnlockedStat() {
    return ScenesManagement::GetActiveSceneName() + "_unlocked_all";
}

}  // namespace game
