// Houses and rides, from the empty plot to the first guest.

#include <gmock/gmock.h>

#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/map/mapobjecthandler.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/startscreencontroller.h"
#include "tests/game/map/map.h"

using namespace game;

namespace {

class Building : public testing::Test {
protected:
    Building() {
        play.Run(1s);
        play.Tap("Play");
        play.Run(1s);
        PlayerController::GetPlayer()->IncreaseMoneyBy(1000);
    }

    void LookAt(const std::string& object) {
        CameraMovementController::Instance()->UpdateHorizontalPosition(play.Find(object).Position().x);
        play.Frame();
    }

    void Buy(const std::string& site) {
        LookAt(site);
        play.Tap(site + "/Construction/Touch");
        play.Run(1s);
        play.Tap("/Interface/Panels/Buy" + play.Find(site).name + "/Content/Buy");
        play.Run(3s);
    }

    bool IsActive(const std::string& object) { return play.Find(object).IsActiveInHierarchy(); }

    Game play{"DogRoom"};
};

}  // namespace

TEST_F(Building, IsBoughtShortenedFinishedAndEnteredByTouchAlone) {
    for (Breed breed : {Breed::retriever, Breed::dalmatian, Breed::bernese}) GivePet(breed);
    play.Tap("/Interface/Places/Map");
    play.Run(2s);
    for (const char* button : {"Collect", "Close"})
        play.Tap(std::string("/Interface/Panels/DailyBonus/Panel/") + button);
    for (const std::string site : {"/Rides/TreeSlide", "/Houses/CatsRoom"}) {
        SCOPED_TRACE(site);
        Buy(site);
        play.Tap(site + "/Ui/Timer");
        play.Run(1s);
        play.Tap("/Interface/Panels/SkipBuild/Content/Watch");
        play.Run(500ms);
        play.EndAd(true);
        play.Run(500ms);
        play.Tap(site + "/Ui/Ready/Sign");
        play.Run(1s);
    }
    EXPECT_TRUE(IsActive("/Rides/TreeSlide/Ride"));
    EXPECT_FALSE(IsActive("/Houses/Bunting"));
    MapManager::The().BuildBunniesRoom();
    LookAt("/Houses/BunniesRoom");
    play.Tap("/Houses/BunniesRoom/Ui/Ready/Sign");
    EXPECT_TRUE(IsActive("/Houses/Bunting")) << "it hangs from roof to roof";
    EXPECT_TRUE(IsActive("/Interface/Places/Bunnies"));
    EXPECT_FALSE(IsActive("/Houses/VillageBunting"));
    play.Run(1s);
    LookAt("/Houses/CatsRoom");
    const engine::Vec2 pause = play.PlaceOf("/Interface/Pause");
    play.Tap("/Houses/CatsRoom/Room/Touch");
    play.Tap(pause);
    EXPECT_FALSE(StartScreenController::IsStartScreenActive()) << "the player is on the way";
    play.RunUntil([] { return engine::World::ActiveScene() == "CatRoom"; }, 5s);
    play.Run(1s);
    play.Tap("/Interface/Places/Map");
    play.RunUntil([] { return engine::World::ActiveScene() == "MainMap"; }, 5s);
    play.Run(3s);
    EXPECT_TRUE(IsActive("/Houses/VillageBunting")) << "all houses stand";
    EXPECT_FALSE(IsActive("/Houses/CatsRoom/Construction")) << "no scaffolding round what stands";
    EXPECT_FALSE(IsActive("/Rides/TreeSlide/Ui/Timer"));
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST_F(Building, IsOfferedByAllOfItsSign) {
    GoToMap(play);
    for (const float view : {0.f, 3.f}) {  // the seesaw's sign passes in front of the ferris wheel's
        CameraMovementController::The().UpdateHorizontalPosition(view);
        play.Frame();
        for (const std::string site : {"/Rides/Seesaw", "/Rides/FerrisWheel"})
            for (const float x : {-0.6f, 0.f, 0.6f}) {  // from end to end of its board
                const engine::GameObject& sign = play.Find(site + "/Construction/Sign/Picture");
                const engine::Vec3 place = engine::Camera::The().WorldToScreen(sign.ToWorld({x, 1.1f, 0}));
                EXPECT_TRUE(engine::HitTest(engine::Vec2(place)).object->IsChildOf(play.Find(site))) << site << x;
            }
    }
}

TEST_F(Building, TakesTwoQuickTapsForOne) {
    const auto tapTwice = [this](engine::Vec2 place) {
        for (int tap = 0; tap < 2; ++tap, play.Run(250ms)) play.Tap(place);
        play.Run(2s);
    };
    for (Breed breed : {Breed::retriever, Breed::dalmatian, Breed::bernese, Breed::pomeranian}) {
        GivePet(breed);
        SavedStats::SetStat(ToString(breed) + "_previously_hatched", 0);  // eggs don't walk in between
    }
    GoToMap(play);
    LookAt("/Rides/Seesaw");
    play.Tap("/Rides/Seesaw/Construction/Touch");
    play.Run(1s);
    tapTwice(play.PlaceOf("/Interface/Panels/BuySeesaw/Content/Buy"));
    EXPECT_TRUE(IsActive("/Rides/Seesaw/Ui/Timer"));
    EXPECT_FALSE(IsActive("/Interface/Panels/SkipBuild")) << "its site lies behind the button";

    MapManager::The().BuildCatsRoom();
    LookAt("/Houses/CatsRoom");
    tapTwice(play.PlaceOf("/Houses/CatsRoom/Construction/Touch") + engine::Vec2(0, 60));
    EXPECT_TRUE(PlayerController::IsMapObjectBuilt(MapObjectEnum::CatsRoom));
    EXPECT_EQ(engine::World::ActiveScene(), "MainMap") << "the house has come under the finger";
}

TEST_F(Building, GoesOnWhereverThePlayerIs) {
    for (Breed breed : {Breed::retriever, Breed::dalmatian, Breed::bernese}) GivePet(breed);
    GoToMap(play);
    Buy("/Houses/CatsRoom");  // half an hour
    auto left = [] { return PlayerController::GetPlayer()->GetBuildTime(MapObjectEnum::CatsRoom); };
    const float atFirst = left();
    play.Pause(600s);
    EXPECT_NEAR(left(), atFirst - 600, 1) << "in the background, counted once";
    ScenesManagement::Instance()->LoadScene(Scenes::DogRoom, false);
    play.Run(300s);
    GoToMap(play);
    EXPECT_NEAR(left(), atFirst - 901, 3) << "in a room";
    play.App().SetPaused(true);
    engine::Time::Skip(300);
    play.Restart();
    GoToMap(play);
    EXPECT_NEAR(left(), atFirst - 1203, 5) << "in the background, where the game was closed";

    play.Tap("/Houses/CatsRoom/Ui/Timer");
    play.Run(1s);
    MapManager::Instance()->ReduceBuildTimesBy(2000);
    play.Run(1s);
    EXPECT_FALSE(IsActive("/Interface/Panels/SkipBuild")) << "there is nothing left to skip";
    EXPECT_TRUE(IsActive("/Houses/CatsRoom/Ui/Ready"));
}

TEST_F(Building, StandsWhenTheGameIsKilledAMomentAfterItsOpening) {
    for (Breed breed : {Breed::retriever, Breed::dalmatian, Breed::bernese}) GivePet(breed);
    play.Tap("/Interface/Places/Map");
    play.Run(2s);
    for (const char* button : {"Collect", "Close"})
        play.Tap(std::string("/Interface/Panels/DailyBonus/Panel/") + button);
    Buy("/Rides/TreeSlide");
    play.Run(61s);
    play.Tap("/Rides/TreeSlide/Ui/Ready/Sign");
    play.Run(100ms);
    play.Kill();
    play.Run(1s);
    EXPECT_TRUE(PlayerController::IsMapObjectBuilt(MapObjectEnum::TreeSlide));
}

TEST(Map, ShowsAHouseThatIsForSaleAlsoInANarrowWindow) {
    Game play("DogRoom", false, {1024, 768});
    play.Run(1s);
    PlayerController::The().PerformMoneyAddition(1000);
    for (Breed breed : {Breed::retriever, Breed::dalmatian, Breed::bernese}) GivePet(breed);
    GoToMap(play);
    EXPECT_TRUE(engine::Camera::The().Sees(play.Find("/Houses/CatsRoom/BuyHint").Position()));
}

TEST_F(Building, IsSeenAtOnceWhenItCallsThePlayer) {
    for (Breed breed : {Breed::retriever, Breed::dalmatian}) GivePet(breed);
    const auto isSeen = [this](const std::string& part) {
        return engine::Camera::The().Sees(play.Find("/Rides/TreeSlide/" + part).Position());
    };
    GoToMap(play);
    EXPECT_TRUE(isSeen("BuyHint"));
    Buy("/Rides/TreeSlide");
    ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
    play.Run(61s);
    GoToMap(play);
    EXPECT_TRUE(isSeen("Ui/Ready")) << "it is finished";
}

TEST_F(Building, NeedsPets) {
    for (Breed breed : {Breed::retriever, Breed::dalmatian}) GivePet(breed);
    SavedStats::SetStat("dalmatian_previously_hatched", 0);  // still an egg: it counts
    GoToMap(play);
    Buy("/Houses/CatsRoom");
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 1000);
    EXPECT_TRUE(IsActive("/Interface/Panels/BuyCatsRoom/Content/Buy/Lock"));
    const auto& slots = play.Find("/Interface/Panels/BuyCatsRoom/Content/Slots").Children();
    ASSERT_EQ(slots.size(), 3u);
    EXPECT_TRUE(slots[0]->Child("Dog")->IsActive());
    EXPECT_TRUE(slots[1]->Child("Cradle")->IsActive());
    EXPECT_TRUE(slots[2]->Child("Locked")->IsActive());

    play.Tap("/Interface/Panels/BuyCatsRoom/Close");
    play.Run(1s);
    PlayerController::The().PerformPurchase(950);
    EXPECT_FALSE(IsActive("/Rides/TreeSlide/BuyHint")) << "the coins are spent";
    PlayerController::The().PerformMoneyAddition(950);
    EXPECT_TRUE(IsActive("/Rides/TreeSlide/BuyHint"));
    Buy("/Rides/TreeSlide");
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 900) << "two pets are enough for the slide";
}
