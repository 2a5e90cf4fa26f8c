// Numbers, dates and versions as other devices and services write them.

#include <gtest/gtest.h>

#include <memory>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "services/base/haptics.h"
#include "services/base/installtrackers.h"
#include "services/base/objectpool.h"
#include "services/base/observable.h"
#include "services/base/systemutils.h"

using namespace services;

// If both signs occur, the last one is the decimal sign: "1.234,5" and "1,234.5" are both 1234.5.
// A single comma is a decimal sign too. Two commas without a point, text after the number and
// empty text give the fallback 7.
TEST(MathUtils, ReadsNumbersOfAnyLanguage) {
    const std::pair<const char*, double> cases[] = {{"1.5", 1.5}, {"1,5", 1.5},        {"1.234,5", 1234.5},
                                                    {"-2", -2},   {"1,234.5", 1234.5}, {"", 7},
                                                    {"1.5x", 7},  {"1,2,3", 7}};
    for (const auto& [text, value] : cases) EXPECT_EQ(MathUtils::ParseDouble(text, 7), value) << text;
    // Common number parsers accept "NaN", but here it must give the fallback.
    EXPECT_EQ(MathUtils::ParseFloat("NaN", 7), 7);
}

// A version has three parts, and its code is the first times 1,000,000 plus the second times 1,000
// plus the third, so 1.2.3 is 1002003. A text that is already such a code is taken as it is, and
// others give 0.
TEST(SystemUtils, ReadsVersions) {
    const std::pair<const char*, int> cases[] = {
        {"1.2.3", 1002003}, {"2.10", 0}, {"1002004", 1002004}, {"1.x.3", 0}, {"", 0}};
    for (const auto& [text, code] : cases) EXPECT_EQ(SystemUtils::ConvertVersionStringToCode(text), code) << text;
    EXPECT_EQ(SystemUtils::ConvertVersionCodeToString(1002003), "1_2_3");
    EXPECT_EQ(SystemUtils::GetBundleID("air.com.example.app"), "com.example.app");
}

TEST(SystemUtils, KnowsTheLanguage) {
    const std::pair<const char*, const char*> cases[] = {{"de_AT.UTF-8", "de"}, {"nb_NO", "no"}, {"vi", "vi"},
                                                         {"zh_CN", "en"},       {"tlh", "en"},   {"C", "en"}};
    // Both variables come before LANG in the rules for locales, and empty they count as not set.
    // Otherwise the machine's own language would decide.
    setenv("LC_ALL", "", 1);
    setenv("LC_MESSAGES", "", 1);
    // Only the part before the underscore or point counts. "nb" is turned into "no", and languages
    // that are not supported become "en".
    for (const auto& [locale, code] : cases) {
        setenv("LANG", locale, 1);
        EXPECT_EQ(SystemUtils::GetSystemLanguageISOCode(), code) << locale;
    }
}

TEST(SystemUtils, ExchangesDayAndMonthOfDatesToCome) {
    engine::Time::Simulate(true);
    // Today is 10 March 2026 for all the cases. 16 March is only six days ahead and stays. 2
    // November lies far ahead and becomes 11 February, which is past. 13 May cannot be exchanged,
    // as there is no month 13, and 11 December would become 12 November, still to come, so both
    // give the fallback.
    engine::Time::SetLocal({{2026, 3, 10}});
    const engine::DateTime otherwise{{2000, 1, 1}};
    const std::pair<engine::Date, engine::Date> cases[] = {{{2026, 3, 16}, {2026, 3, 16}},
                                                           {{2026, 11, 2}, {2026, 2, 11}},
                                                           {{2026, 5, 13}, otherwise.date},
                                                           {{2026, 12, 11}, otherwise.date}};
    for (const auto& [date, expected] : cases)
        EXPECT_EQ(SystemUtils::GetValidatedDate({date}, otherwise).date, expected) << date.month << "/" << date.day;
    EXPECT_EQ(SystemUtils::DateTimeParse("2026-02-11 10:30:00", otherwise).date, (engine::Date{2026, 2, 11}));
    EXPECT_EQ(SystemUtils::DateTimeParse("yesterday", otherwise).date, otherwise.date);
    engine::AppStaticBase::ResetAll();
}

TEST(InstallTrackerData, ReadsWhatItsSourceHolds) {
    InstallTrackerData data;
    // The parts are bundle, version, test, variant and icon. The third is no number and gives 0;
    // the fifth is not there and gives -1.
    data.source = "com.example.app;1002003;x;4";
    EXPECT_EQ(data.SourceBundleId(), "com.example.app");
    EXPECT_EQ(data.SourceVersion(), 1002003);
    EXPECT_EQ(data.SourceABTestId(), 0);
    EXPECT_EQ(data.SourceABTestVariantId(), 4);
    EXPECT_EQ(data.SourceIconId(), -1);
}

TEST(VibrationEffect, IsBuiltOnceAndThenPlayed) {
    using Curve = VibrationEffect::CurvePattern;
    VibrationEffect effect;
    // An effect can be played only after Build, and after Build it can no longer be changed or
    // built again. Each breach throws.
    EXPECT_THROW(effect.Play(), std::logic_error);
    // The first call leaves out the delay, which is then 0 in the text.
    effect.AddComposition(Curve::LinearRise, 0.1, 0.5, 500).AddComposition(Curve::None, 0.5, 0.5, 20, 7).Build();
    EXPECT_EQ(effect.EffectJson(), R"([{"pattern":1,"startIntensity":0.1,"endIntensity":0.5,"duration":500,"delay":0},)"
                                   R"({"pattern":0,"startIntensity":0.5,"endIntensity":0.5,"duration":20,"delay":7}])");
    EXPECT_THROW(effect.AddComposition(Curve::Thump, 0, 1, 10), std::logic_error);
    EXPECT_THROW(effect.Build(), std::logic_error);
    EXPECT_EQ(VibrationEffect().Build().EffectJson(), "[]");
}

TEST(ObjectPool, GivesBackTheLastAndKeepsNoMoreThanAllowed) {
    int made = 0;
    // The maker counts up, no action is set for taking an object, and each object given back is
    // multiplied by ten. The last argument is the most that the pool keeps.
    ObjectPool<int> pool([&] { return ++made; }, {}, [](int& object) { object *= 10; }, 1, 2);
    EXPECT_EQ(pool.Get(), 1);
    EXPECT_EQ(pool.Get(), 2);
    for (int object : {1, 2, 3}) pool.Release(object);
    EXPECT_EQ(pool.Count(), 2u);
    // 1 and 2 were kept as 10 and 20, and the third found no room. The last one kept comes out
    // first.
    EXPECT_EQ(pool.Get(), 20);
}

TEST(Observable, TellsOnlyOfChanges) {
    Observable<int> coins = 5;
    int told = 0;
    coins.OnValueChanged.Add([&](const int& value) { told += value; });
    for (int value : {5, 6, 6}) coins.SetValue(value);
    // The start value 5 set again and the second 6 tell nothing, so 6 is added once. Telling of
    // each call would give 17.
    EXPECT_EQ(told, 6);
}
