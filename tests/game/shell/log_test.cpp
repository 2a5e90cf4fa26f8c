/*
 * Checks how log messages are put together and when they are printed. Errors are collected by the
 * engine, and TakeLoggedErrors hands them over and empties the list, so each check sees just what
 * came since the last one.
 */
#include "game/shell/log.h"

#include <gmock/gmock.h>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "game/shell/customcolors.h"

using namespace game;

TEST(LogFormat, ColoursTheValuesThatStandBesideAColour) {
    engine::TakeLoggedErrors();
    const std::string failed = "String format with exception: ";
    // A colour uses up no number: in {"A", "B", kRed} the B is still {1}, and it takes the colour.
    // 1.005 is printed as 1.00 because the nearest double lies slightly below it.
    const struct {
        std::string format;
        Log::Args args;
        std::string text;
    } cases[] = {
        {"{0} and {1}", {"A", 2}, "A and 2"},
        {"Sound {0}!", {"bark", kRed}, "Sound <color=#FF0000>bark</color>!"},
        {"Sound {0}!", {kYellow, "bark"}, "Sound <color=#FFEB04>bark</color>!"},
        {"{0} {1}", {"A", "B", kRed}, "A <color=#FF0000>B</color>"},
        {"{1} {0}",
         {"X", kRed, "Y"},
         "<color=#FF0000>Y</color> X"},  // the first place is coloured, whatever stands in it
        {"{0:F2} {1:D3} {2}", {1.005, 7, true}, "1.00 007 True"},
        {"{{{0}}}", {1.5}, "{1.5}"},
        {"{0} {1} {2}", {"A", nullptr, "B"}, failed + "{0} {1} {2}"},  // nothing is no value
        {"{0} {1}", {"A", "B", "C"}, failed + "{0} {1}"},
        {"{0:X}", {"A"}, failed + "{0:X}"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Log::FormatString(c.format, c.args), c.text) << c.format;
        EXPECT_EQ(engine::TakeLoggedErrors().empty(), !c.text.starts_with(failed)) << c.format;
    }
}

TEST(Log, PrintsErrorsWhateverTheAreasAndNothingWhileIgnored) {
    Log::Initialize({"Default"}, "Default", true);
    Log::Error("silent");
    Log::UpdateLoggerState(false, {});
    Log::Error("heard");
    EXPECT_THAT(engine::TakeLoggedErrors(), testing::ElementsAre(testing::HasSubstr("heard")));
    // The logger's state is static and would otherwise reach into the tests that follow.
    engine::AppStaticBase::ResetAll();
}
