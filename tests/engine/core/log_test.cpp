#include "engine/core/log.h"

#include <gtest/gtest.h>

using namespace engine;

// Text from a link must neither forge lines nor steer the terminal.
TEST(Log, EntriesAreOneLineOfHarmlessText) {
    TakeLoggedErrors();
    LogError(
        "two\nlines \x1b[31m \xc2\x9b"
        "2J \x9b"
        "2J ä\x7f");
    EXPECT_EQ(TakeLoggedErrors(), std::vector<std::string>{"two lines [31m 2J ?2J ä"});
}
