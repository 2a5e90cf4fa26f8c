/*
 * Writes records to JSON text with ToJson and reads them back with FromJson, where each record
 * lists its members in a Fields method that both directions share. Dog builds on Pet and holds
 * lists, maps, an optional and an array, so one round trip passes through them together. The tests
 * then feed in damaged text, bad UTF-8, extreme nesting and awkward floats, and look at the return
 * value, the problem message and what was read.
 */
#include "engine/data/record.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

using namespace engine;

namespace {

// Sad leaves a gap after Happy, which is 0. As a member the value is written as its number, 5, but
// as a map key by its name, "Happy".
ENGINE_ENUM(Mood, Happy, Sad = 5)

struct Toy {
    std::string name;
    float price = 1;
    void Fields(FieldList& f) {
        f("name", name);
        f("price", price);
    }
};

struct Pet {
    int age = 3;
    virtual ~Pet() = default;
    virtual void Fields(FieldList& f) { f("age", age); }
};

struct Dog : Pet {
    Mood mood = Mood::Sad;
    Vec3 place{1, 2.5f, 0.1f};
    std::vector<Toy> toys{{"ball", 0.1f}, {"\"quoted\" \\ line\nend \x01 ä", 1e-7f}};
    OrderedMap<std::string, int> visits{{"z", 1}, {"a", 2}};
    std::map<Mood, bool> moods{{Mood::Happy, true}};
    std::optional<double> weight;
    std::vector<std::int64_t> none;
    std::array<bool, 2> ears{true, false};
    // The largest 64-bit integer has no exact double, so it comes back unchanged only if whole
    // numbers do not pass through floating point.
    std::int64_t born = std::numeric_limits<std::int64_t>::max();
    void Fields(FieldList& f) override {
        // Calling the base first puts age ahead of the derived members in the text.
        Pet::Fields(f);
        f("mood", mood);
        f("place", place);
        f("toys", toys);
        f("visits", visits);
        f("moods", moods);
        f("weight", weight);
        f("none", none);
        f("ears", ears);
        f("born", born);
    }
};

TEST(Record, IsWrittenInDeclaredOrderAndReadsBackEqual) {
    const std::string text = ToJson(Dog());
    EXPECT_EQ(text, R"({"age":3,"mood":5,"place":{"x":1.0,"y":2.5,"z":0.1},)"
                    R"("toys":[{"name":"ball","price":0.1},{"name":"\"quoted\" \\ line\nend \u0001 ä","price":1e-07}],)"
                    R"("visits":{"z":1,"a":2},"moods":{"Happy":true},"weight":null,"none":[],"ears":[true,false],)"
                    R"("born":9223372036854775807})");
    Dog other;
    // A new Dog already holds the values in the text, so these are emptied first; otherwise the
    // comparison at the end would hold for them even if nothing were read.
    other.toys.clear();
    other.place = {};
    other.visits.clear();
    other.born = 0;
    std::string problem;
    ASSERT_TRUE(FromJson(text, other, &problem)) << problem;
    EXPECT_EQ(problem, "");
    EXPECT_EQ(ToJson(other), text);
}

struct Damage {
    const char* text;
    bool read;
    const char* problem;  // a part of it
};

// Whatever a file holds: the rest of the record is read, and the message names the place.
TEST(Record, SurvivesDamage) {
    const Damage table[] = {
        {R"({"unknown":1,"age":4})", true, ""},
        {R"({"age":"old","mood":0})", true, "age: expected a number"},
        {R"({"toys":[{"name":"x"},{"price":true}]})", true, "toys[1].price: expected a number"},
        {R"({"toys":7})", true, "toys: expected a list"},
        {R"({"age":5000000000})", true, "age: the number does not fit"},
        {R"({"mood":99})", true, "mood: the number does not fit"},
        {R"({"toys":[{"price":1e300}]})", true, "toys[0].price: the number does not fit"},
        {R"({"age":4)", false, "parse error"},
        {"", false, "parse error"},
        {"[1]", false, "no JSON object"},
    };
    for (const Damage& damage : table) {
        Dog dog;
        std::string problem;
        EXPECT_EQ(FromJson(damage.text, dog, &problem), damage.read) << damage.text;
        EXPECT_NE(problem.find(damage.problem), problem.npos) << damage.text << ": " << problem;
        // An empty expected part is found in any message, so this line is what demands silence for
        // a row without a problem.
        EXPECT_EQ(problem.empty(), !*damage.problem) << problem;
    }
}

TEST(Record, TextThatIsNoUtf8CostsOnlyItsBadBytes) {
    Toy toy{"ä\xe4 \xc0\xaf\xf0\x9f\x90\xb6\xed\xa0\x80", 1}, read;
    ASSERT_TRUE(FromJson(ToJson(toy), read));
    // Each bad byte becomes one question mark: one for the lone e4, two for c0 af, three for the
    // encoded surrogate ed a0 80. The valid four-byte character between them stays.
    EXPECT_EQ(read.name, "ä? ??\xf0\x9f\x90\xb6???");
}

TEST(Record, AMillionListsInOneAnotherAreRefused) {
    std::string problem;
    Dog dog;
    EXPECT_FALSE(FromJson(std::string(1000000, '['), dog, &problem));
    EXPECT_EQ(problem, "nested too deeply");
}

TEST(Record, KeepsEveryFloat) {
    for (float value : {0.1f, 1 / 3.0f, 16777217.0f, 3.4e38f, 1.4e-45f, -0.0f, 123456.789f}) {
        Toy toy{"", value}, read;
        ASSERT_TRUE(FromJson(ToJson(toy), read));
        EXPECT_EQ(read.price, value);
    }
}

}  // namespace
