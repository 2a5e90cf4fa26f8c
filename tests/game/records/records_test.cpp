/*
 * Checks what saved records look like on disk and how they are read back. The format tests fix the
 * wrapping and the JSON text byte by byte, since files that exist already must stay readable. The
 * tests on RecordFiles work with real files in a temporary folder: saving, falling back to shipped
 * defaults, and carrying old fields over to new ones. The last test covers dates kept as text and
 * sets the clock itself.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/record.h"
#include "game/records/datamanager.h"
#include "game/records/petdata.h"
#include "game/records/player.h"
#include "game/records/savedstats.h"

using namespace game;
using namespace std::string_literals;
using testing::Contains;
using testing::HasSubstr;

namespace {

// Gives each test empty folders of its own and clears up after it. The process id in the folder's
// name keeps test programs that run at the same time apart.
class RecordFiles : public testing::Test {
protected:
    void SetUp() override {
        std::filesystem::remove_all(folder);
        engine::SetFolders({folder / "private", folder / "shipped", folder / "preferences"});
        // Throws away errors logged earlier, so that a test finds only its own.
        engine::TakeLoggedErrors();
    }
    void TearDown() override {
        std::filesystem::remove_all(folder);
        // Statics outlive a test within the same process. Without this reset, what one test loaded
        // would still be there for the next.
        engine::AppStaticBase::ResetAll();
    }
    // Must stay above the path that follows: members are initialized in the order of their
    // declaration, and the second is built from this one.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("records" + std::to_string(getpid()));
    std::filesystem::path saved = folder / "private/Data/PetData/retriever_Data.data";
};

// The fractions are 0.75 and 0.5, which a float holds exactly, so their JSON text can be compared
// letter by letter.
PetData SomePet() {
    PetData pet;
    pet.needs = {{0, 0.75f, 2}, {1, 1, 0}};
    pet.age = 3;
    pet.ageAlpha = 0.5f;
    pet.totalHatchTime = 600;
    pet.attachedCompanion = CompanionBreed::Frog2;
    return pet;
}

}  // namespace

TEST(RecordFormat, WrapsTheTextAsOneSerializedString) {
    // The s suffix keeps the zero bytes; as a plain literal the text would end at the first one,
    // which here is the very first byte.
    const std::string header = "\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0\6\1\0\0\0"s;
    // The length goes in front in groups of 7 bits, lowest first, with the top bit set while more
    // follow. 127 still fits in one byte. 200 is 1 * 128 + 72, so 72 + 128 = C8 and then 01. 20000
    // is 1 * 16384 + 28 * 128 + 32, which gives A0, 9C, 01.
    const struct {
        std::size_t length;
        std::string prefix;
    } cases[] = {{0, "\0"s}, {127, "\x7f"}, {200, "\xC8\x01"}, {20000, "\xA0\x9C\x01"}};
    for (const auto& [length, prefix] : cases) {
        const std::string text(length, 'x');
        const std::string bytes = DataManager::Wrap(text);
        EXPECT_EQ(bytes, header + prefix + text + "\x0b") << length;
        EXPECT_EQ(DataManager::Unwrap(bytes), text) << length;
        // The closing byte belongs to the record: without it alone, the text counts as cut short
        // although all of it is there.
        EXPECT_EQ(DataManager::Unwrap(bytes.substr(0, bytes.size() - 1)), std::nullopt) << "cut short at " << length;
    }
}

TEST(RecordFormat, ListsTheFieldsInTheirOrderAndEnumerationsAsNumbers) {
    // The whole text is compared, so a field that is added, renamed or moved in PetData shows up
    // here. Frog2 is written as 2, which means that renumbering the enumeration would change what
    // old files say.
    EXPECT_EQ(engine::ToJson(SomePet()),
              R"({"needs":[{"typeIndex":0,"value":0.75,"needsPassedSinceAssigned":2},)"
              R"({"typeIndex":1,"value":1.0,"needsPassedSinceAssigned":0}],"hatchTime":0.0,"sleepTime":0.0,)"
              R"("timeSinceLastCloseUp":0.0,"currentNeedIndex":-1,"bedPositionIndex":-1,"age":3,"attachments":[],)"
              R"("ageAlpha":0.5,"totalHatchTime":600.0,"attachedCompanion":2})");
}

TEST_F(RecordFiles, KeepWhatWasSavedLast) {
    EXPECT_FALSE(DataManager::LoadData<PetData>("retriever_Data"));
    EXPECT_EQ(DataManager::GetEntriesCount<PetData>(), 0);
    PetData pet = SomePet();
    DataManager::SaveData("retriever_Data", pet);
    pet.age = 4;
    // The second save replaces the first under the same name, so one entry is left, with age 4.
    // The file itself is looked for only after Commit.
    DataManager::SaveData("retriever_Data", pet);
    DataManager::Commit();
    EXPECT_EQ(DataManager::GetEntriesCount<PetData>(), 1);
    EXPECT_TRUE(std::filesystem::exists(saved));
    EXPECT_EQ(engine::ToJson(DataManager::LoadData<PetData>("retriever_Data").value()), engine::ToJson(pet));
}

TEST_F(RecordFiles, ADamagedOneIsSetAsideAndTheShippedDefaultTakesItsPlace) {
    // The default holds a field that PetData does not know, and reading must pass over it.
    engine::WriteFile(folder / "shipped/defaults/PetData/retriever_Data.json", R"({"age": 1, "unknown": true})");
    // Four kinds of damage: an empty file, text that was never wrapped, a good wrapping around
    // broken JSON, and a record cut off. The last is 34 bytes long when whole (22 of header, 1 of
    // length, 10 of text, 1 to close), so 30 bytes lose the end of the text.
    const std::string damaged[] = {"", "no record", DataManager::Wrap("{\"age\": "),
                                   DataManager::Wrap("{\"age\": 7}").substr(0, 30)};
    for (const std::string& content : damaged) {
        engine::WriteFile(saved, content);
        EXPECT_EQ(DataManager::LoadData<PetData>("retriever_Data").value().age, 1) << content;
        // The damaged file must be gone from its place, and the log must name it.
        EXPECT_FALSE(std::filesystem::exists(saved)) << content;
        EXPECT_THAT(engine::TakeLoggedErrors(), Contains(HasSubstr("retriever_Data.data"))) << content;
    }
}

TEST_F(RecordFiles, StatsComeFromPairsAndFromListsWhereThereAreNone) {
    SavedStats record;
    // last_scene stands in both forms, and the pair with CatRoom wins over DogRoom in the list.
    // The numbers have no pairs, so a = 1 and b = 2 come from the lists.
    ASSERT_TRUE(engine::FromJson(R"({"stringData":[{"k":"last_scene","v":"CatRoom"}],"intData":[],
        "statNames":["a","b"],"statOccurrences":[1,2],"stringStatNames":["last_scene"],"stringStatOccurrences":["DogRoom"]})",
                                 record));
    record.InitializeStats();
    EXPECT_EQ(SavedStats::GetStat("b"), 2);
    EXPECT_EQ(SavedStats::GetStringStat("last_scene", ""), "CatRoom");

    SavedStats later;
    ASSERT_TRUE(engine::FromJson(R"({"intData":[{"k":"a","v":9}]})", later));
    later.InitializeStats();
    EXPECT_EQ(SavedStats::GetStat("a"), 1) << "only the first record fills the tables";

    // Reading stores the default of a text, but not of a number.
    EXPECT_EQ(SavedStats::GetStat("new", 5), 5);
    EXPECT_EQ(SavedStats::GetStringStat("text", "default"), "default");
    // Writes the tables back into the record as pairs. The numbers from the lists are now pairs
    // too, while the old lists stay as they were read; "text" is there with its default and "new"
    // is not.
    record.ReadDictionaryToKeyValue();
    EXPECT_EQ(engine::ToJson(record),
              R"({"stringData":[{"k":"last_scene","v":"CatRoom"},{"k":"text","v":"default"}],)"
              R"("intData":[{"k":"a","v":1},{"k":"b","v":2}],"statNames":["a","b"],"statOccurrences":[1,2],)"
              R"("stringStatNames":["last_scene"],"stringStatOccurrences":["DogRoom"]})");
}

TEST_F(RecordFiles, APlayersOldHousesMoveToTheMapObjects) {
    Player player;
    ASSERT_TRUE(engine::FromJson(
        R"({"money":12,"unlockedRooms":[{"roomEnum":1,"isBuilt":true,"buildTimeLeft":0},{"roomEnum":2,"buildTimeLeft":90.5}]})",
        player));
    player.TryTransferringData();
    EXPECT_EQ(player.GetMoney(), 12);
    EXPECT_TRUE(player.IsMapObjectBuilt(MapObjectEnum::CatsRoom));
    EXPECT_FALSE(player.IsMapObjectBuilt(MapObjectEnum::BunniesRoom));
    EXPECT_FLOAT_EQ(player.GetBuildTime(MapObjectEnum::BunniesRoom), 90.5f);
    // The old list is emptied once it is carried over, so the houses are kept in one place only.
    EXPECT_THAT(engine::ToJson(player), HasSubstr(R"("unlockedRooms":[])"));
}

TEST(SavedDates, CountSecondsAndNeverBackwards) {
    // The clock is held still, so the seconds can be compared exactly. It must be let go again at
    // the end, which is why the checks between are EXPECTs: they don't leave the test early.
    engine::Time::Simulate(true);
    engine::Time::SetLocal({{2026, 3, 7}, 18, 5, 9});
    EXPECT_EQ(ToSavedText(engine::Time::Local()), "03/07/2026 18:05:09");
    // Month comes before day. From 18:03:39 to 18:05:09 is 90 seconds, and the same time one day
    // earlier is 86400. A date in the future, an empty text and an unreadable one all give 0.
    const std::pair<const char*, int> cases[] = {{"03/07/2026 18:03:39", 90},
                                                 {"03/06/2026 18:05:09", 86400},
                                                 {"03/07/2026 19:05:09", 0},
                                                 {"", 0},
                                                 {"31/02/x", 0}};
    for (const auto& [date, seconds] : cases) EXPECT_EQ(SecondsSinceSaved(date), seconds) << date;
    engine::Time::Simulate(false);
}
