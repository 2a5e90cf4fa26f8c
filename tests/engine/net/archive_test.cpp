/*
 * Packs a small folder into a zip archive, unpacks it again and compares contents, empty folders
 * and file times. Further calls cover existing targets, a size limit and unpacking from memory,
 * and hand-made archives try to write outside their target folder. Each test works in its own
 * temporary folder, made afresh before and removed after it.
 */
#include "engine/net/archive.h"

#include <gtest/gtest.h>
#include <unistd.h>
#include <zip.h>

#include <fstream>

#include "engine/data/files.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

struct ArchiveTest : testing::Test {
    ArchiveTest() {
        fs::remove_all(root);
        fs::create_directories(root / "data/Pet/empty");
        std::ofstream(root / "data/stats") << std::string(5000, 'x');
        std::ofstream(root / "data/Pet/größe.data") << "7";
        // An old time, so that a copy stamped with the moment of unpacking would be noticed.
        fs::last_write_time(root / "data/stats", fs::file_time_type::clock::now() - std::chrono::hours(100));
    }
    ~ArchiveTest() override { fs::remove_all(root); }
    fs::path root = fs::path(testing::TempDir()) / ("archive_test" + std::to_string(getpid()));
};

TEST_F(ArchiveTest, FolderComesBackAsItWas) {
    CreateArchive(root / "data", root / "data.zip");
    EXPECT_LT(fs::file_size(root / "data.zip"), 2000);
    ExtractArchive(root / "data.zip", root / "copy");
    EXPECT_EQ(ReadFile(root / "copy/Pet/größe.data"), "7");
    EXPECT_TRUE(fs::is_directory(root / "copy/Pet/empty"));
    const auto difference = fs::last_write_time(root / "copy/stats") - fs::last_write_time(root / "data/stats");
    // Zip entries traditionally store times in steps of two seconds.
    EXPECT_LE(std::chrono::abs(difference), std::chrono::seconds(2));

    EXPECT_THROW(ExtractArchive(root / "data.zip", root / "copy"), std::runtime_error);  // is there already
    ExtractArchive(root / "data.zip", root / "copy", true);
    // The files hold 5000 and 1 bytes, so the limit of 5000 is exceeded by one.
    EXPECT_THROW(ExtractArchive(root / "data.zip", root / "small", false, 5000), std::runtime_error) << "5001 bytes";
    // With the last argument true the entries keep the folder's own name, hence copy/data/stats
    // below.
    CreateArchive(root / "data", root / "data.zip", 0, true);
    ExtractArchiveData(*ReadFile(root / "data.zip"), root / "copy");
    EXPECT_EQ(ReadFile(root / "copy/data/stats")->size(), 5000u);
}

TEST_F(ArchiveTest, EntriesThatLeaveTheFolderAreRefused) {
    // One name climbs out directly, one only after first going down, and one is absolute.
    for (const char* name : {"../out", "a/../../out", "/tmp/archive_test_out"}) {
        int code = 0;
        zip_t* archive = zip_open((root / "bad.zip").c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code);
        zip_file_add(archive, name, zip_source_buffer(archive, "x", 1, 0), 0);
        zip_close(archive);
        EXPECT_THROW(ExtractArchive(root / "bad.zip", root / "in"), std::runtime_error) << name;
        EXPECT_FALSE(fs::exists(root / "out") || fs::exists("/tmp/archive_test_out")) << name;
    }
    EXPECT_THROW(ExtractArchiveData("no archive", root / "in"), std::runtime_error);
}

}  // namespace
}  // namespace engine
