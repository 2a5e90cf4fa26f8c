/*
 * Checks what the device layer derives from its surroundings: a language tag from the locale
 * variables, a verdict on addresses to open, and which of several processes sharing a folder is
 * the running game. The link tests fork real processes and order them with pipes. Begin is true
 * for the process that may play and false for one that left its link with the running one; End
 * gives the place up.
 */
#include "platform/device/device.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <vector>

#include "engine/core/time.h"
#include "platform/device/links.h"

namespace platform {
namespace {

TEST(Device, LanguageIsATag) {
    // POSIX lets these two outrank LANG, so they must be gone for LANG to decide.
    unsetenv("LC_ALL");
    unsetenv("LC_MESSAGES");
    for (const auto& [locale, tag] : {std::pair{"de_AT.UTF-8", "de-AT"},
                                      {"fr", "fr"},
                                      {"C.UTF-8", "en"},
                                      {"", "en"},
                                      {"ca_ES@valencia", "ca-ES"}}) {
        setenv("LANG", locale, 1);
        EXPECT_EQ(Device::Language(), tag);
    }
}

TEST(Device, OnlyWebAddressesAreOpened) {
    engine::Time::Simulate(true);
    EXPECT_TRUE(Device::OpenAddress("https://example.com/a?b=c"));
    for (const char* address : {"file:///etc/passwd", "--help", "", "javascript:1", "https://a b", "https://a\n"})
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    engine::Time::Simulate(false);
}

TEST(OutsideLinks, SecondStartHandsItsLinkOver) {
    // The process id keeps parallel runs apart, and the 150 letters make the handover work with a
    // very long path.
    const std::filesystem::path folder =
        std::filesystem::path(testing::TempDir()) / (std::to_string(getpid()) + std::string(150, 'x'));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "running.link");  // as a crash leaves it
    // Holds both children back until the parent has begun; otherwise one of them could become the
    // running game.
    int go[2];
    ASSERT_EQ(pipe(go), 0);
    std::vector<pid_t> others;
    for (const char* link : {"game://second?a=b", ""}) {
        others.push_back(fork());
        if (others.back()) continue;
        close(go[1]);  // it ends with the test, whatever happens there
        char start;
        // Exit code 0 means that a byte came and Begin refused. _exit skips the test framework's
        // own ending, which belongs to the parent.
        _exit(read(go[0], &start, 1) == 1 && !OutsideLinks::Begin(folder, link) ? 0 : 1);
    }
    ASSERT_TRUE(OutsideLinks::Begin(folder, "game://first"));
    EXPECT_EQ(OutsideLinks::LaunchLink(), "game://first");
    ASSERT_EQ(write(go[1], "xx", 2), 2);  // for whichever reads first
    for (pid_t other : others) {
        // Starts as a failure, so a waitpid that fails is noticed too.
        int result = 1;
        waitpid(other, &result, 0);
        EXPECT_EQ(result, 0);
    }
    OutsideLinks::ComeForward();  // leaves them for the next frame
    std::string heard;
    // The children race, so either order is right. The empty link arrives as well, as a start
    // without one.
    OutsideLinks::Deliver([&](const std::string& link) { heard += "[" + link + "]"; });
    EXPECT_TRUE(heard == "[game://second?a=b][]" || heard == "[][game://second?a=b]") << heard;
    OutsideLinks::End();
    EXPECT_TRUE(OutsideLinks::Begin(folder, ""));
    OutsideLinks::End();
    std::filesystem::remove_all(folder);
}

TEST(OutsideLinks, WhoStartsWhileTheGameEndsPlaysNext) {
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / std::to_string(getpid());
    int story[2];
    ASSERT_EQ(pipe(story), 0);
    const auto tell = [&](std::string_view what) { return write(story[1], what.data(), what.size()) > 0; };
    const pid_t first = fork();
    if (!first) {
        OutsideLinks::Begin(folder, "");
        OutsideLinks::End();
        // Told after End but before the process is gone, with a pause standing for slow saving.
        tell("ends ");
        usleep(100'000);
        _exit(tell("saves ") ? 0 : 1);
    }
    char told[40] = "";
    ASSERT_EQ(read(story[0], told, 5), 5);
    // Has to wait for the first process to finish: if it returned at once, "plays" would come
    // before "saves ".
    EXPECT_TRUE(OutsideLinks::Begin(folder, ""));
    tell("plays");
    waitpid(first, nullptr, 0);
    // Both writers are done, so one read gets the remaining 11 characters. The array is zeroed and
    // longer than 5 + 30, so the text stays terminated.
    ASSERT_GT(read(story[0], told + 5, 30), 0);
    EXPECT_STREQ(told, "ends saves plays");
    OutsideLinks::End();
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace platform
