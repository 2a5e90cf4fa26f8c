/*
 * Tries the saving of files under kills, full disks and damaged content. SaveFiles takes a group
 * of files and returns before they are in place, FinishSaving waits for them, and ReadFile already
 * sees the new content in between. A journal in the folder carries a group over a kill: SetFolders
 * picks it up, as at the start of a game. To check this, tests fork a process that writes without
 * end, kill it at varying moments and read what it left behind.
 */
#include "engine/data/files.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/disk.h"
#include "engine/data/preferences.h"
#include "tests/bench/fulldisk.h"

using namespace engine;

namespace {

class Files : public testing::Test {
protected:
    Files() : folder(std::filesystem::temp_directory_path() / ("files-" + std::to_string(getpid()))) {
        SetFolders({folder, folder, folder});
    }
    ~Files() override {
        // Saving still under way could put files back into the folder while it is being removed.
        FinishSaving();
        AppStaticBase::ResetAll();
        std::filesystem::remove_all(folder);
    }
    const std::filesystem::path folder;
};

// Contents that tell whether they are whole: a letter, so often as the number before it says.
std::string Content(int round) {
    // Sizes jump between 1000 and 200999, so a mix of two rounds shows in the length or the
    // letters. Round 1 gives 8919 times "b".
    const std::size_t size = 1000 + static_cast<std::size_t>(round) * 7919 % 200000;
    return std::to_string(size) + ":" + std::string(size, static_cast<char>('a' + round % 26));
}

bool IsWhole(const std::string& content) {
    const std::size_t colon = content.find(':');
    // Demands at least one letter after the colon, which also makes letters[0] below valid. "1:a"
    // is whole, "5:aaa" is not.
    if (colon == content.npos || colon + 2 > content.size()) return false;
    const std::string letters = content.substr(colon + 1);
    return std::to_string(letters.size()) == content.substr(0, colon) &&
           letters.find_first_not_of(letters[0]) == letters.npos;
}

TEST_F(Files, AreWholeWheneverTheWriterIsKilled) {
    const std::filesystem::path file = folder / "records" / "pet.data", backup = folder / "records" / "pet.old";
    ASSERT_TRUE(WriteFile(file, Content(0)));
    for (int round = 0; round < 100; ++round) {
        const pid_t writer = fork();
        // Only the child, where fork returned 0, enters this loop, and it stays there until it is
        // killed. In the parent the condition fails at once.
        for (int i = round * 1000; writer == 0; ++i) WriteFile(file, Content(i), backup);
        // Waits between 500 and 5499 microseconds, different for each round, so that the kill hits
        // different steps of writing.
        usleep(static_cast<useconds_t>(500 + round * 97 % 5000));
        kill(writer, SIGKILL);
        // Once this returns the child is gone and can no longer change the files being read.
        waitpid(writer, nullptr, 0);
        const std::optional<std::string> content = ReadFile(file);
        ASSERT_TRUE(content && IsWhole(*content)) << "after kill " << round;
        // The backup may not exist yet; "1:a" counts as whole and stands in for it.
        ASSERT_TRUE(IsWhole(ReadFile(backup).value_or("1:a")));
    }
}

TEST_F(Files, SavedTogetherAreValidTogetherWheneverTheGameIsKilled) {
    const std::filesystem::path files[] = {folder / "player.data", folder / "pets" / "dog.data",
                                           folder / "presents.data"};
    const auto save = [&](int round) {
        SavedFiles together;
        for (const std::filesystem::path& file : files) together[file] = Content(round);
        SaveFiles(together);
        FinishSaving();
    };
    save(0);
    for (int kill = 1, last = 0; kill <= 100; ++kill) {
        const pid_t game = fork();
        // Starts after the last round known to be on disk, so that the search below only has to go
        // forward.
        for (int i = last + 1; game == 0; ++i) save(i);
        usleep(static_cast<useconds_t>(500 + kill * 97 % 5000));
        ::kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        SetFolders({folder, folder, folder});  // as the next start does
        // Any of the rounds may have survived, but all the files must show the same one.
        const std::string player = ReadFile(files[0]).value();
        ASSERT_TRUE(IsWhole(player)) << "after kill " << kill;
        for (const std::filesystem::path& file : files)
            ASSERT_TRUE(ReadFile(file) == player) << file << " after kill " << kill;
        while (Content(last) != player) ++last;
        // Brings everything to its place before the next fork; afterwards no journal may be left,
        // as checked at the end.
        ASSERT_TRUE(FinishSaving());
    }
    EXPECT_FALSE(std::filesystem::exists(folder / "saving.journal"));
}

// By hand, or by an older version of the game.
TEST_F(Files, ExchangedAfterAKillAreNotOverwritten) {
    const std::filesystem::path file = folder / "pet.data";
    SaveFiles({{file, "old"}});
    ASSERT_TRUE(FinishSaving());
    SaveFiles({{file, "last"}});
    // Waits up to about a second for the save to reach the journal.
    for (int i = 0; i < 1000 && !std::filesystem::exists(folder / "saving.journal"); ++i) usleep(1000);
    for (const char* exchanged : {"old", "restored"}) {
        std::ofstream(file) << exchanged;
        // Recovery uses the journal up, so a copy is kept for the second pass.
        std::filesystem::copy_file(folder / "saving.journal", folder / "journal.kept");
        SetFolders({folder, folder, folder});
        // "old" is what the file held before the save, so the journal's "last" still applies.
        // "restored" came from elsewhere and has to stay.
        EXPECT_EQ(ReadFile(file), exchanged == std::string("old") ? "last" : exchanged);
        FinishSaving();
        std::filesystem::rename(folder / "journal.kept", folder / "saving.journal");
    }
}

TEST_F(Files, ThatADiskCannotTakeAreKeptUntilItCan) {
    const std::filesystem::path file = folder / "pet.data";
    SaveFiles({{file, "before"}});
    ASSERT_TRUE(FinishSaving());
    TakeLoggedErrors();
    {
        const FullDisk full;
        for (const char* content : {"one", "two"}) {
            SaveFiles({{file, content}});
            EXPECT_FALSE(FinishSaving());
            // The disk took neither save, yet reading gives the latest content.
            EXPECT_EQ(ReadFile(file), content);
        }
        usleep(1200000);  // it tries again meanwhile
        // Two saves and the repeated attempts together log a single error.
        EXPECT_EQ(TakeLoggedErrors().size(), 1u);
    }
    // No further call asks for saving here. ReadFromDisk is used because ReadFile would return
    // "two" even before it is written.
    for (int i = 0; i < 3000 && ReadFromDisk(file) != "two"; ++i) usleep(1000);  // by itself
    EXPECT_EQ(ReadFromDisk(file), "two");
}

TEST_F(Files, GoToTheirPlacesWhenTheJournalHasNoMoreRoom) {
    const std::filesystem::path file = folder / "pet.data", journal = folder / "saving.journal";
    // Six saves of 1000 letters come to more than the 5000 given here, so the journal cannot just
    // keep growing.
    const FullDisk nearly(5000);
    const auto length = [&] {
        std::error_code none;
        // With an error code, a missing journal gives the largest possible value instead of an
        // exception, so its appearance also counts as a change.
        return std::filesystem::file_size(journal, none);
    };
    for (const char letter : {'a', 'b', 'c', 'd', 'e', 'f'}) {
        const std::uintmax_t before = length();
        SaveFiles({{file, std::string(1000, letter)}});
        // Lets a save reach the journal before the next one follows, for at most about two
        // seconds.
        for (int i = 0; i < 2000 && length() == before; ++i) usleep(1000);
    }
    EXPECT_TRUE(FinishSaving());
    EXPECT_EQ(ReadFromDisk(file), std::string(1000, 'f'));
    EXPECT_TRUE(TakeLoggedErrors().empty());
}

TEST_F(Files, SavedInTheBackgroundReadBackAtOnce) {
    const std::filesystem::path file = folder / "pet.data", other = folder / "dog.data";
    for (int i = 0; i < 100; ++i) {
        SaveFiles({{file, Content(i)}, {other, Content(i + 1)}});
        ASSERT_EQ(ReadFile(file), Content(i));
    }
    // The earlier saves of this file may still be waiting; none of them may land on top of this
    // direct write.
    ASSERT_TRUE(WriteFile(file, "written after all of them"));
    FinishSaving();
    // The last round saved Content(100) here, and the size is taken from the file itself.
    EXPECT_EQ(std::filesystem::file_size(other), Content(100).size());
    EXPECT_EQ(ReadFile(file), "written after all of them");
}

TEST_F(Files, WhatIsThereButCannotBeReadIsNeverReplaced) {
    const std::filesystem::path record = folder / "pet.data";
    std::filesystem::create_directories(record);  // a folder in its place
    // Gives no content and moves the folder aside under a new name, which frees the place for the
    // write below.
    EXPECT_FALSE(ReadOwnFile(record));
    EXPECT_TRUE(std::filesystem::exists(folder / "pet.data.damaged"));
    EXPECT_TRUE(WriteFile(record, "new"));
    EXPECT_EQ(ReadOwnFile(record), "new");

    // Writing a file below it turns "saving.journal" into a folder, which cannot be read as a
    // journal.
    ASSERT_TRUE(WriteFile(folder / "saving.journal" / "in its way", ""));
    SetFolders({folder, folder, folder});
    SaveFiles({{record, "newer"}});
    EXPECT_TRUE(FinishSaving());
    EXPECT_TRUE(std::filesystem::exists(folder / "saving.journal.damaged"));
}

TEST_F(Files, LeftoversOfAKilledGameGo) {
    for (const char* name : {"a/pet.data.new7", "a/pet.data.new123", "a/pet.data", "a/my.news"})
        WriteFile(folder / name, "x");
    RemoveUnfinished(folder);
    int left = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) left += entry.is_regular_file();
    // Only ".new" followed by digits marks a leftover, so "pet.data" and "my.news" remain.
    EXPECT_EQ(left, 2);
}

TEST_F(Files, ADamagedOneIsSetAsideAndNeverOverwritten) {
    const std::filesystem::path file = folder / "preferences.json";
    // The first is cut off; the second is valid JSON but not an object. Both count as damaged.
    for (const char* damaged : {"{\"sound\":", "[]"}) {
        WriteFile(file, damaged);
        EXPECT_EQ(Preferences::GetInt("sound", 1), 1);
        Preferences::SetInt("sound", 0);
        Preferences::Save();
        // Drops what is in memory, so the 0 read next must come from the saved file.
        AppStaticBase::ResetAll();
        EXPECT_EQ(Preferences::GetInt("sound", 1), 0);
        AppStaticBase::ResetAll();
    }
    EXPECT_EQ(ReadFile(folder / "preferences.json.damaged"), "{\"sound\":");
    // The name used for the first damaged file is taken, so the second gets a number and both
    // survive.
    EXPECT_EQ(ReadFile(folder / "preferences.json.damaged2"), "[]");
}

}  // namespace
