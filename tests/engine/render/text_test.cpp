/*
 * Lays out short texts and compares lines, colours, links and positions, without opening a screen.
 * The fixture comes from PictureBook, whose folder also holds the fonts. Lines and Set leave their
 * result in the shared text, which the checks after them read.
 */
#include "engine/render/text.h"

#include <gmock/gmock.h>

#include "engine/core/asset.h"
#include "tests/engine/render/picturebook.h"

using namespace engine;
using testing::ElementsAre;

class TextLayout : public PictureBook {
protected:
    // What stands in each line.
    std::vector<std::string> Lines(const char* words, float width) {
        // A width of 0 sets no limit, so lines then end only at line breaks.
        text.Set(words, style, {width, 0});
        std::vector<std::string> lines(static_cast<std::size_t>(text.LineCount()));
        // Takes one byte for each character, so the words must be plain ASCII. Tags yield no
        // characters and are therefore missing from the lines.
        for (const Text::Character& c : text.Characters())
            lines[static_cast<std::size_t>(c.line)] += text.Source()[static_cast<std::size_t>(c.byte)];
        return lines;
    }
    TextStyle style{.size = 10};
    Text text;
};

TEST_F(TextLayout, BreaksLinesBetweenWordsAndOnlyLongWordsWithin) {
    // Measured rather than written as a number, so the test holds for other glyph widths. The
    // space at the end of a line does not count: "one two " fits into the width of "one two".
    const float fits = Text::Measure("one two", style).x;
    EXPECT_THAT(Lines("one two three", fits), ElementsAre("one two ", "three"));
    EXPECT_THAT(Lines("one two three", fits - 0.1f), ElementsAre("one ", "two ", "three"));
    EXPECT_THAT(Lines("one\n\ntwo", 0), ElementsAre("one\n", "\n", "two"));
    EXPECT_THAT(Lines("", 50), ElementsAre(""));
    const std::vector<std::string> cut = Lines("a Rindfleischetikett", fits);
    EXPECT_GE(cut.size(), 3u);
    EXPECT_LE(text.Size().x, fits + 0.01f);
    style.wrap = false;
    EXPECT_THAT(Lines("one two three", 1), ElementsAre("one two three"));
}

TEST_F(TextLayout, ReadsTagsAndShowsWhatIsNone) {
    struct Case {
        const char* source;
        std::string shown;
        Rgba8 lastColor;
        bool lastBold;
    };
    // A closing tag returns to the colour outside it, here red after blue, and an open tag lasts
    // to the end. Eight digits include alpha, 80 being 128. A closing tag without an opening one,
    // or a colour that cannot be read, stays as text.
    const Case cases[] = {
        {"<b>a</b>b", "ab", {255, 255, 255}, false},
        {"a<b>b", "ab", {255, 255, 255}, true},
        {"<color=#FF0000>a<color=#00ff0080>b", "ab", {0, 255, 0, 128}, false},
        {"<color=#FF0000>a<color=blue>b</color>c", "abc", {255, 0, 0}, false},
        {"</color>1 < 2 <c> <color=nonsense>x", "</color>1 < 2 <c> <color=nonsense>x", {255, 255, 255}, false},
        {"a<", "a<", {255, 255, 255}, false},
    };
    for (const Case& c : cases) {
        const std::vector<std::string> lines = Lines(c.source, 0);
        EXPECT_THAT(lines, ElementsAre(c.shown));
        EXPECT_TRUE(text.Characters().back().color == c.lastColor) << c.source;
        EXPECT_EQ(text.Characters().back().bold, c.lastBold) << c.source;
    }
}

TEST_F(TextLayout, FindsTheLinkUnderAPoint) {
    Lines("see <link=\"help\">here</link> now", 0);
    // Counts shown characters, so 5 is the first "e" of "here" and 1 lies in "see". Two units
    // above the baseline is inside the letter.
    const auto middleOf = [&](std::size_t i) {
        const Text::Character& c = text.Characters()[i];
        return Vec2((c.left + c.right) / 2, c.baseline + 2);
    };
    ASSERT_TRUE(text.LinkAt(middleOf(5)));
    EXPECT_EQ(*text.LinkAt(middleOf(5)), "help");
    EXPECT_FALSE(text.LinkAt(middleOf(1)));
    EXPECT_FALSE(text.LinkAt(middleOf(5) + Vec2(0, 20)));
}

TEST_F(TextLayout, AlignsInItsBox) {
    style.align = TextAlign::Right;
    style.verticalAlign = TextVerticalAlign::Middle;
    text.Set("x", style, {100, 50});
    EXPECT_NEAR(text.Characters()[0].right, 100, 0.01f);
    EXPECT_NEAR(text.Bounds().Center().y, 25, 0.01f);
    // Set tells whether the layout changed: the same words, style and box give false.
    EXPECT_FALSE(text.Set("x", style, {100, 50}));
    EXPECT_TRUE(text.Set("y", style, {100, 50}));
}
