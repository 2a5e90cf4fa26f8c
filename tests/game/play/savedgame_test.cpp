// savedgame.json is what a child owned at the end of 2026. Every later version must open it: whoever changes what is
// saved lets the new code read the old form, and leaves the file as it is.

#include <gmock/gmock.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/data/record.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoritem.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/minigames/match2/leveldata.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettihandler.h"
#include "game/pets/petsleep.h"
#include "game/records/confetti.h"
#include "game/records/datamanager.h"
#include "game/records/holidaypassdata.h"
#include "game/records/petdata.h"
#include "game/records/roomrecords.h"
#include "game/shell/scenesmanagement.h"
#include "game/touch/shelf.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;
using nlohmann::json;
using testing::ElementsAre;

namespace {

// SOURCE_DIR has to be a string literal, as it is joined to the path at compile time. A file that
// can't be opened makes parse throw, which fails the test that asked.
json SavedGame() {
    return json::parse(std::ifstream(SOURCE_DIR "/tests/game/play/savedgame.json"));
}

// Reads each saved record into its type, writes it out again and compares the two. A diff lists
// the steps from the old form to the new one: "add" is a field that came later and is fine, while
// "remove" or "replace" means that something saved was lost or altered. So {"age":4} may come back
// as {"age":4,"x":0}, but not as {"age":0}.
template <class... Records>
void ExpectNothingIsForgotten(const json& saved) {
    for (const auto& [name, before] : saved.items()) {
        json now;
        // Called once for each type in the list, it acts only on the one whose record name stands
        // before the slash. Comparing with the slash keeps a name that is merely the beginning of
        // another from matching it. When no type fits, the result stays null, the diff is one
        // "replace" and the record is reported, so a record of a new kind in the file needs its
        // type in the test's list.
        const auto read = [&]<class T>(T record) {
            if (!name.starts_with(std::string(T::kRecord) + '/')) return;
            engine::FromJson(before.dump(), record);
            now = json::parse(engine::ToJson(record));
        };
        (read(Records()), ...);
        for (const json& change : json::diff(before, now))
            if (change["op"] != "add") ADD_FAILURE() << name << " is no longer read as it was saved: " << change;
    }
}

// The breed must be among the pets in the room: the result of the search is dereferenced without a
// check. Enter the pet's scene first.
RoomPetBehaviour& Pet(Breed breed) {
    return **std::ranges::find(RoomPetBehaviour::PetsInRoom(), breed, [](const auto& pet) { return pet->GetBreed(); });
}

void Enter(Bench& play, Scenes scene) {
    ScenesManagement::The().LoadScene(scene, false);
    play.Run(1s);
}

}  // namespace

TEST(SavedGame, KeepsAllThatWasEverSaved) {
    ExpectNothingIsForgotten<ChocEggData, ClothesGiftBoxes, CoinGiftBoxes, ConfettiData, DecoratablesData,
                             HolidayPassData, match2::LevelData, MapItem, OpenedGifts, PetData, Player, SanctuaryData,
                             SavedStats, ShelfItem, SpawnedGifts, TrashDataManager>(SavedGame());
}

TEST(SavedGame, GivesTheChildAllThatItOwned) {
    Game play("DogRoom");
    const json saved = SavedGame();
    for (const auto& [name, record] : saved.items()) {
        // The name holds a folder and a file, so "PetData/retriever_Data" becomes
        // private/Data/PetData/retriever_Data.data, and the folder has to exist before the stream
        // opens.
        const std::filesystem::path file = play.DataFolder() / "private/Data" / (name + ".data");
        std::filesystem::create_directories(file.parent_path());
        // The stream is a temporary, so the file is flushed and closed at the end of this
        // statement, before the game can read it.
        std::ofstream(file) << DataManager::Wrap(record.dump());
    }
    // The game above was started before these files were there. It has to end before PressPlay can
    // show what they hold.
    play.Kill();
    PressPlay(play);

    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 1223);
    const PetData retriever = Pet(Breed::retriever).GetData();
    EXPECT_EQ(retriever.age, 4);
    EXPECT_THAT(retriever.attachments, ElementsAre("Necklace-1", "Hat-6"));
    EXPECT_EQ(retriever.attachedCompanion, CompanionBreed::Butterfly1);
    EXPECT_EQ(Pet(Breed::dalmatian).GetCurrentState(), PetState::Sleeping);
    // Hatching goes on while the room opens, so the saved 500 seconds may have moved by up to 5.
    EXPECT_NEAR(Pet(Breed::huskyDog).Hatching().GetHatchTime(), 500, 5);
    EXPECT_EQ(ThemeOf(play.Find("/DecorItems/dog-bed").Get<DecorItem>()), Theme::Special2);
    EXPECT_NEAR(play.Find("/Ball").Position().x, 5.5f, 0.1f);
    EXPECT_TRUE(play.Find("/Toys/Piano").IsActiveInHierarchy());
    // With at() an empty list throws and fails the test, where an index would be undefined.
    EXPECT_EQ(ConfettiController::The().GetSpawnedConfettiHandlers().at(0)->GetData().type, ConfettiType::Flower);
    EXPECT_EQ(ConfettiController::The().GetConfettiAmount(ConfettiType::Snowflake), 1);

    Enter(play, Scenes::BunnyRoom);
    EXPECT_EQ(Pet(Breed::whiteBunny).GetStage(), Stage::Child);
    EXPECT_TRUE(Shelf::The().GetShelfItem("Trampoline")->isInShelf);

    Enter(play, Scenes::MainMap);
    EXPECT_TRUE(PlayerController::GetPlayer()->IsMapObjectBuilt(MapObjectEnum::Seesaw));
    EXPECT_NEAR(PlayerController::GetPlayer()->GetBuildTime(MapObjectEnum::CatsRoom), 600, 5);

    Enter(play, Scenes::Sanctuary);
    SanctuaryDataController& garden = SanctuaryDataController::The();
    EXPECT_EQ(garden.GetPlantingSpotInfo(2).seedName, PlantEnum::Cauliflower);
    EXPECT_EQ(garden.GetPlantsAmount(PlantEnum::Mushroom), 3);
    EXPECT_EQ(garden.GetUnlockedBasketInfo(3).companion, CompanionBreed::Bird1);
    EXPECT_EQ(garden.GetSanctuaryData().companionsData.size(), 3u);

    // Each small game must show the text that belongs to its saved progress; another text means
    // that the child would find itself at another level.
    for (const auto& [scene, shown] :
         {std::pair(Scenes::Jumper, "16"), std::pair(Scenes::Match2, "8"), std::pair(Scenes::Runner, "2490m"),
          std::pair(Scenes::BubbleShooter, "6"), std::pair(Scenes::FindBunnies, "0/9"),
          std::pair(Scenes::FindMissingObjects, "5")}) {
        Enter(play, scene);
        EXPECT_TRUE(play.Reads(shown)) << ToString(scene) << ": another level";
    }
    // Asked once at the end, so that errors from any of the scenes entered above fail the test
    // too.
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}
