// Files in the background: in order, and nobody waits for an answer that never comes.

#include "services/base/filewrapper.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/core/time.h"
#include "services/base/installtrackers.h"

using namespace services;
using engine::Tasks;

// The path is the same for all five calls, so the answer to the read proves the order. Each write
// replaces the text, so "3" is left after three of them, and the append makes it "34".
TEST(FileWrapper, KeepsTheOrderOfEachFile) {
    engine::Time::Simulate(false);
    const std::string file = testing::TempDir() + "wrapper" + std::to_string(getpid());
    int answers = 0;
    // The answers are counted through a reference to a local, so the test must not end before they
    // have come. The read below is queued last and its answer ends the wait.
    for (const char* text : {"1", "2", "3"})
        FileWrapper::WriteFileAsync(file, text, [&](FileTaskCode code) { answers += code == FileTaskCode::Success; });
    FileWrapper::AppendFileAsync(file, "4");
    // Empty text means that no answer has come yet, so the wait needs a file that is not empty.
    std::string read;
    FileWrapper::ReadFileAsync(file, [&](FileTaskCode, const std::string& text) { read = text; });
    while (read.empty()) Tasks::Deliver();
    EXPECT_EQ(read, "34");
    EXPECT_EQ(answers, 3);

    std::optional<FileTaskCode> missing;
    FileWrapper::ReadFileAsync(file + "?", [&](FileTaskCode code, const std::string&) { missing = code; });
    while (!missing) Tasks::Deliver();
    EXPECT_EQ(missing, FileTaskCode::FileNotFound);
    // /dev/null is no folder, so nothing can be made below it. FileNotFound from the read before
    // stands for "no answer yet".
    FileWrapper::WriteFileAsync("/dev/null/file", "", [&](FileTaskCode code) { missing = code; });
    while (missing == FileTaskCode::FileNotFound) Tasks::Deliver();
    EXPECT_EQ(missing, FileTaskCode::Error);
    std::filesystem::remove(file);
}

TEST(FileWrapper, KeepsRecords) {
    engine::Time::Simulate(false);
    const std::string file = testing::TempDir() + "record" + std::to_string(getpid());
    int answers = 0;
    std::optional<InstallTrackerData> read;
    auto take = [&](const std::optional<InstallTrackerData>& record) {
        read = record;
        ++answers;
    };
    // A missing file gives an empty record, which looks just like no answer. The waits therefore
    // go by the count of answers.
    FileWrapper::Deserialize<InstallTrackerData>(file, take);
    while (!answers) Tasks::Deliver();
    EXPECT_FALSE(read);
    InstallTrackerData data;
    data.keyword = "icon";
    FileWrapper::Serialize(file, data);
    FileWrapper::Deserialize<InstallTrackerData>(file, take);
    while (answers < 2) Tasks::Deliver();
    EXPECT_EQ(read.value().keyword, "icon");
    std::filesystem::remove(file);
}
