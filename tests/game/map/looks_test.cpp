// Houses of the map get other looks, and its pets celebrate.

#include <gmock/gmock.h>

#include "game/decor/decorcontroller.h"
#include "game/decor/decoritem.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettihandler.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "tests/game/map/map.h"

using namespace game;

namespace {

// Changes the look of a building through the decor panel and sets off confetti, on a map with one
// dalmatian. SetUp writes the pet and the stats before GoToMap, so the scene finds them when it
// loads, and TearDown makes logged errors fail each test. The decor test leaves the panel and
// loads the map again before it asks LookOf, which shows that the choice outlives the scene.
class MapLooks : public testing::Test {
protected:
    void SetUp() override {
        play.Run(1s);
        play.Tap("Play");
        play.Run(1s);
        GivePet(Breed::dalmatian);
        SavedStats::SetStat("finished_tutorial_event_sent", 1);
        SavedStats::SetStat("decor_panel_shown", 1);
        GoToMap(play);
    }
    void TearDown() override { EXPECT_THAT(play.TakeErrors(), testing::IsEmpty()); }

    // Reads the theme from the item in the scene and not from a saved record, so it tells what the
    // loaded map really uses.
    Theme LookOf(const std::string& building) {
        return play.Find("/DecorItems/map-" + building).Get<DecorItem>()->CurrentTheme();
    }

    Game play{"DogRoom"};
};

}  // namespace

TEST_F(MapLooks, AHouseKeepsWhatWasBoughtForIt) {
    // Exactly the price of the theme bought below, which is why the money is 0 afterwards.
    PlayerController::The().IncreaseMoney(20, false);
    play.Tap("/Interface/Right/Decor");
    play.RunUntil([this] { return play.Shows("/Interface/Decor/Done"); });
    play.Run(1s);
    EXPECT_FALSE(play.Shows("/DecorItems/map-CatsRoom/Bounds/Pointer")) << "not built yet";
    play.Tap("/DecorItems/map-DogsRoom/Bounds/Pointer");
    play.Run(600ms);
    play.Tap("/Interface/Decor/Themes/Special2");
    play.Run(600ms);
    play.Tap("/Interface/Decor/Themes/BuyForCoins");
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 0);
    play.Tap("/Interface/Decor/Done");
    // The panel has to be left for good before the map is loaded again.
    play.RunUntil([] { return !ActiveBranch::Is(Branch::Decor); });
    play.Run(1s);
    GoToMap(play);
    EXPECT_EQ(LookOf("DogsRoom"), Theme::Special2);
    // A second building is checked to show that the purchase changed only the one that was tapped.
    EXPECT_EQ(LookOf("FerrisWheel"), Theme::Default);
}

TEST_F(MapLooks, APopperCallsThePetsThere) {
    const engine::Vec3 place = MapManager::The().GetActivePetsList().at(0)->object().Position();
    // The popper lands where the pet stood a moment ago, so the way to it is short.
    ConfettiHandler& popper = *ConfettiController::The().SpawnConfetti({ConfettiType::Love, place}, false);
    CameraMovementController::The().UpdateHorizontalPosition(place.x);
    // Tapped by its full path because the popper was made during the test and has no fixed place
    // in the scene.
    play.Tap(popper.object().Path() + "/Touch");
    play.RunUntil([] { return MapManager::The().GetActivePetsList().at(0)->GetCurrentState() == PetState::Confetti; });
    play.RunUntil([] { return ConfettiController::The().GetSpawnedConfettiHandlers().empty(); }, 20s);
    // Comes last: once the popper is gone, the pet must also find its way out of the celebration.
    play.RunUntil([] { return MapManager::The().GetActivePetsList().at(0)->GetCurrentState() != PetState::Confetti; });
}
