/*
 * Checks the content tool by what it produces: small sources are written to a temporary folder,
 * built into a second folder next to them, and the finished files are read back. Most tests change
 * a source and build again, so they also cover how one build follows another. Sounds are also
 * rendered directly, without a build, and measured sample by sample. The last part leaves the
 * temporary folder aside and bakes the motions of the real pets from the source tree, then checks
 * them as numbers.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <fstream>
#include <map>
#include <regex>

#include "engine/render/spritefile.h"
#include "tests/bench/fulldisk.h"
#include "tools/content/build.h"
#include "tools/content/drawing.h"
#include "tools/content/files.h"
#include "tools/content/motions.h"
#include "tools/content/synth.h"

using namespace content;

namespace {

// A folder with a little content of its own.
class ContentTool : public testing::Test {
protected:
    // The process number keeps test runs that go on at the same time out of each other's folder,
    // and the removal clears what an earlier run with the same number may have left. One picture,
    // one sound and one data file are the ground on which the tests build, often by overwriting
    // them.
    ContentTool() : folder(fs::temp_directory_path() / ("content-test-" + std::to_string(getpid()))) {
        fs::remove_all(folder);
        Write(
            "art/shapes/star.svg",
            "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 20 10\"><rect x=\"5\" width=\"10\" height=\"10\" "
            "fill=\"#ff0000\"/></svg>");
        Write("sounds/beep.json", R"({"voices": [{"wave": "sine", "time": 1, "pitch": "A4"}]})");
        Write("data/One.json", "{}");
    }
    ~ContentTool() override { fs::remove_all(folder); }

    void Write(const fs::path& file, const std::string& text) const { WriteText(folder / "content" / file, text); }
    void Compile() const { Build({folder / "content", folder / "out"}); }
    std::string Compiled(const fs::path& file) const { return ReadText(folder / "out" / file); }

    fs::path folder;
};

TEST_F(ContentTool, CompilesOnlyWhatChanged) {
    Compile();
    // The file's time is the witness: if the second build wrote the sound again, even with the
    // same bytes, it would differ.
    const auto sound = fs::last_write_time(folder / "out/sounds/beep.ogg");
    const std::string page = Compiled("pages/art-shapes-1.page");
    Write("art/shapes/star.svg",
          "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 8 8\"><circle cx=\"4\" cy=\"4\" r=\"4\"/></svg>");
    Write("data/One.json", "{\"changed\": true}");
    Compile();
    EXPECT_EQ(fs::last_write_time(folder / "out/sounds/beep.ogg"), sound);
    EXPECT_NE(Compiled("pages/art-shapes-1.page"), page);
    EXPECT_EQ(Compiled("data/One.json"), "{\"changed\": true}");

    fs::rename(folder / "content/sounds/beep.json", folder / "beep.json");
    Compile();
    EXPECT_FALSE(fs::exists(folder / "out/sounds/beep.ogg"));
    // Renaming keeps the source's content and its old time, so nothing about the source itself
    // says that there is work to do. The build must still notice that the output is missing.
    fs::rename(folder / "beep.json", folder / "content/sounds/beep.json");
    Compile();
    EXPECT_TRUE(fs::exists(folder / "out/sounds/beep.ogg")) << "it is back as it was";
}

TEST_F(ContentTool, MakesAnewWhatTheDiskHadNoRoomFor) {
    Compile();
    const std::string sound = Compiled("sounds/beep.ogg");
    // The room grows in steps of 500 bytes, so writing breaks off at a different point each time,
    // yet it stays below the size of the sound, which thus can never fit. The output is removed
    // before each round so that everything has to be made.
    for (std::size_t room = 100; room < sound.size(); room += 500) {
        fs::remove_all(folder / "out");
        {
            const FullDisk disk(room);
            EXPECT_THROW(Compile(), std::runtime_error) << room;
        }
        // The same sources are built again with room to spare. A cut-off file that the failed
        // build had taken for finished would stay short and show in the size.
        Compile();
        EXPECT_EQ(Compiled("sounds/beep.ogg").size(), sound.size()) << room;
    }
}

TEST_F(ContentTool, CutsPicturesToWhatIsSeen) {
    Compile();
    const engine::SpriteIndex index = engine::ReadSpriteIndex(folder / "out/sprites.index");
    const engine::SpriteEntry& star = index.sprites.at(0);
    EXPECT_EQ(star.name, "shapes/star");
    // The drawing is 20 wide, which gives 40 pixels. Its rectangle begins at 5 and is 10 wide, so
    // 10 pixels are cut off on the left and 20 remain.
    EXPECT_EQ(star.fullWidth, 40);  // two pixels for one of the drawing
    EXPECT_EQ(star.width, 20);
    EXPECT_EQ(star.trimLeft, 10);
    const engine::Pixels page = engine::ReadPage(folder / "out", index.pages.at(0));
    // Four bytes make a pixel. This is the top left one of the cut picture, and it must be full
    // red: a cut that was one pixel too wide would find a transparent one here.
    const auto* pixel = &page.rgba[(static_cast<std::size_t>(star.y) * page.width + star.x) * 4];
    EXPECT_EQ(std::vector<int>(pixel, pixel + 4), (std::vector{255, 0, 0, 255}));
}

TEST_F(ContentTool, DrawsStillsFromTheirPuppets) {
    Write("rigs/mitten/rig.json", R"({"bones": [{"name": "root"}, {"name": "arm", "parent": "root", "x": 300, "r": 90},
            {"name": "thumb", "parent": "arm"}],
        "slots": [{"name": "hand", "bone": "arm", "picture": "wool", "tint": "#ffff80"}],
        "poses": {}, "animations": {"idle": {"time": 1}}})");
    Write("rigs/mitten/skins.json", R"({"lookRed": {"wool": "#ff0000"}, "lookBlue": {"wool": "#0000ff"}})");
    Write("rigs/mitten/wool.svg", R"(<svg viewBox="0 0 8 4"><rect class="wool" width="8" height="4"/></svg>)");
    // The star in the name takes over what the star in the skin matched, in small letters: lookRed
    // gives mitten-red and lookBlue gives mitten-blue.
    Write("art/cards/stills.json",
          R"({"mitten-*": {"rig": "mitten", "skin": "look*", "size": [40, 20], "margin": 2}})");
    // Builds and returns left and top trim, width, height and the blue of the middle pixel, or
    // nothing if the card is missing.
    const auto drawn = [&] {
        Compile();
        const engine::SpriteIndex index = engine::ReadSpriteIndex(folder / "out/sprites.index");
        const auto& sprites = index.sprites;
        const auto card = std::ranges::find(sprites, "cards/mitten-blue", &engine::SpriteEntry::name);
        if (card == sprites.end()) return std::vector<int>();
        const engine::Pixels page = engine::ReadPage(folder / "out", index.pages.at(card->page));
        const auto middle = (card->y + card->height / 2) * page.width + card->x + card->width / 2;
        return std::vector<int>{card->trimLeft, card->trimTop, card->width, card->height, page.rgba[middle * 4 + 2]};
    };
    // The card is 80 by 40 pixels, and the margin takes 4 on each side. The 8 by 4 picture hangs
    // from an arm turned by 90 degrees, so it stands 32 high and 16 wide, with (80 - 16) / 2 = 32
    // free on the left. The tint's 80 in hexadecimal turns the full blue into 128.
    EXPECT_EQ(drawn(), (std::vector{32, 4, 16, 32, 128})) << "upright, as the arm hangs";
    Write("rigs/mitten/wool.svg", R"(<svg viewBox="0 0 8 4"><rect class="wool" width="4" height="4"/>
        <rect fill="#00f" width="4" height="4"/></svg>)");
    // What is seen is now square, so it is 32 by 32 with 24 free on the left: the card is fitted
    // to the drawn shapes and not to the viewBox. Only a picture of the puppet has changed, and
    // still the card has to be drawn anew.
    EXPECT_EQ(drawn(), (std::vector{24, 4, 32, 32, 128}));
    Write("art/cards/mitten-red.svg", R"(<svg viewBox="0 0 8 4"/>)");
    EXPECT_THROW(Compile(), std::runtime_error) << "drawn twice";
    fs::remove(folder / "content/art/cards/mitten-red.svg");
    // In turn: a star in the name but none in the skin, a bone without a slot, a bone that does
    // not exist, a box of three numbers and a size of one.
    for (const char* wrong : {R"({"mitten-*": {"rig": "mitten", "skin": "lookRed"}})",
                              R"({"mitten": {"rig": "mitten", "skin": "lookRed", "bone": "thumb"}})",
                              R"({"mitten": {"rig": "mitten", "skin": "lookRed", "bone": "look"}})",
                              R"({"mitten": {"rig": "mitten", "skin": "lookRed", "box": [0, 0, 8]}})",
                              R"({"mitten": {"rig": "mitten", "skin": "lookRed", "size": [40]}})"}) {
        Write("art/cards/stills.json", wrong);
        EXPECT_THROW(Compile(), std::runtime_error) << wrong;
    }
}

// A floor is one picture, again and again.
TEST_F(ContentTool, TilesShowNoSeamHoweverSmallTheyAreDrawn) {
    Write("art/shapes/star.svg",
          "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 40 40\"><rect width=\"40\" height=\"40\"/></svg>");
    Compile();
    const engine::SpriteIndex index = engine::ReadSpriteIndex(folder / "out/sprites.index");
    // The last level is the smallest, where the most neighbouring pixels have been mixed into one.
    // If anything transparent around the tile were mixed in, some alpha would fall below 255 and a
    // seam would show.
    const engine::Pixels smallest = engine::ReadPage(folder / "out", index.pages.at(0), engine::kPageLevels - 1);
    for (std::size_t alpha = 3; alpha < smallest.rgba.size(); alpha += 4) ASSERT_EQ(smallest.rgba[alpha], 255);
}

TEST_F(ContentTool, PlaysNotesAtTheirPitchAndTime) {
    // A beat lasts half a second and A4 is held for two, so it sounds from 0 to 1 s. A5 follows
    // for one beat, which makes 1.5 s in all.
    Write("sounds/two.json", R"({"voices": [{"wave": "sine", "beat": 0.5, "gain": 1, "notes": "A4:2 A5"}]})");
    const Sound sound = RenderSound(folder / "content/sounds", "two");
    // A sine rises through zero once in each period, so the count divided by the time is the
    // pitch. The spans asked for below keep away from the start and end of the notes. One crossing
    // more or less changes the result by 1.25 over 0.8 s and by 2.5 over 0.4 s, which the
    // tolerances allow.
    const auto crossings = [&](double from, double to) {
        int count = 0;
        for (auto i = static_cast<std::size_t>(from * kSoundRate); i + 1 < static_cast<std::size_t>(to * kSoundRate);
             ++i)
            count += sound.samples[i] < 0 && sound.samples[i + 1] >= 0;
        return count / (to - from);
    };
    EXPECT_NEAR(static_cast<double>(sound.samples.size()) / kSoundRate, 1.5, 0.001);
    EXPECT_NEAR(crossings(0.1, 0.9), 440, 2);
    EXPECT_NEAR(crossings(1.05, 1.45), 880, 4);
    Write("sounds/two.json", R"({"voices": [{"wave": "sine", "notes": "A4!:2"}]})");
    EXPECT_THROW(RenderSound(folder / "content/sounds", "two"), std::runtime_error) << "the ! belongs to the end";
}

// Each name in turn gets one letter too many. "any" may have any name.
TEST_F(ContentTool, NoticesEveryMisspeltName) {
    const std::map<fs::path, std::string> sources{
        {"sounds/beep.json", R"({"volume": 0.5, "room": 0.1, "loop": true, "length": 0.1, "voices": [
            {"wave": "sine", "at": 0, "time": 0.1, "pitch": 440, "gain": 1, "vibrato": [5, 1], "breath": 0.1,
             "formants": [[0, [500, 900]]], "low": 2000, "high": 100, "bell": [2, 1, 0.1], "times": 2, "every": 0.01,
             "step": 1, "pan": 0.5}, {"use": "blip", "at": 0, "gain": 1, "pitch": 2}]})"},
        {"sounds/blip.json", R"({"voices": [{"wave": "noise", "beat": 0.1, "notes": "C4"}]})"},
        {"rigs/puppet/rig.json", R"({
            "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "x": 1, "y": 2, "r": 3, "sx": 1, "sy": 1}],
            "slots": [{"name": "hand", "bone": "arm", "picture": "glove", "pivot": [1, 2], "scale": [1, 1], "tint": ""}],
            "poses": {"wave": {"bones": {"arm": {"r": 20}}, "show": {"hand": "mitten"}}},
            "animations": {"any": {"time": 1, "loop": true, "pose": [[0, "wave"]], "events": [[0, "SN-wave"]],
                "bones": {"arm": {"x": [[0, 1]]}}, "show": {"hand": [[0, "own"]]}, "fade": {"hand": [[0, 1]]}}}})"},
        {"rigs/puppet/skins.json", R"({"any": {"wool": "#ff0000", "wool-line": "wool", "swap": {"glove": "mitten"},
            "show": {"hand": "glove"}, "bones": {"arm": {"y": 1}}}})"},
        {"art/shapes/stills.json", R"({"any": {"rig": "puppet", "skin": "any", "pose": "wave", "bone": "arm",
            "size": [9, 9], "margin": 1, "box": [0, 0, 9, 9], "scale": 2}})"},
        {"rigs/puppet/glove.svg", R"(<svg viewBox="0 0 9 9"><path class="wool" d="M0 0L9 9L0 9"/></svg>)"},
        {"rigs/puppet/mitten.svg", R"(<svg viewBox="0 0 9 9"><path class="wool-line" d="M0 0L9 9L0 9"/></svg>)"}};
    for (const auto& [file, text] : sources) Write(file, text);
    // The correct sources must build first, or the failures below would prove nothing.
    ASSERT_NO_THROW(Compile());
    // Finds lower-case keys before a colon, the class names in drawings and the red colour. The
    // closing quotation mark is only looked at and not taken, so the added letter lands inside it:
    // "loop" becomes "loopx".
    const std::regex name(R"re("(?!any")[a-z-]+(?=":)|class="[a-z-]+|#ff0000)re");
    for (const auto& [file, text] : sources) {
        for (std::sregex_iterator found(text.begin(), text.end(), name), none; found != none; ++found) {
            const auto end = static_cast<std::size_t>(found->position() + found->length());
            // The letter goes into a fresh copy of the text, so there is just one mistake at a
            // time. After the last one the correct file is written back, or the next file's
            // failures could come from this one.
            Write(file, std::string(text).insert(end, "x"));
            EXPECT_THROW(Compile(), std::runtime_error) << file << ": " << found->str();
        }
        Write(file, text);
    }
}

// ---- the pets' motions, as they are baked ----

class PetMotions : public testing::TestWithParam<const char*> {
protected:
    // The puppet has to stay above motions, which is built from it: members are made in the order
    // in which they are declared.
    Puppet puppet{fs::path(SOURCE_DIR) / "content/rigs", std::string("pets/") + GetParam()};
    Motions motions{puppet};

    // Reads a line at any time by going straight from one key to the next. With keys (0, 10) and
    // (2, 20), the time 0.5 gives 12.5. Behind the last key its value stays, and at least one key
    // is needed.
    static double At(const Line& line, double time) {
        for (std::size_t i = 1; i < line.keys.size(); ++i) {
            const auto &a = line.keys[i - 1], &b = line.keys[i];
            if (time <= b[0]) return a[1] + (b[1] - a[1]) * (time - a[0]) / (b[0] - a[0]);
        }
        return line.keys.back()[1];
    }
};

TEST_P(PetMotions, LoopsEndWhereTheyBegin) {
    for (const std::string& name : motions.Names()) {
        const Baked baked = motions.Bake(name);
        if (!baked.loop) continue;
        for (const Line& line : baked.lines) {
            // A turn may end a full circle from where it began, and the remainder by 360 makes
            // that zero. For the other channels the divisor is so large that the difference stays
            // as it is. Scales get a far tighter tolerance, as 0.6 would be over half a picture's
            // size.
            const double seam =
                std::remainder(line.keys.back()[1] - line.keys.front()[1], line.channel == 'r' ? 360 : 1e9);
            EXPECT_NEAR(seam, 0, line.channel == 'w' || line.channel == 'h' ? 0.01 : 0.6)
                << name << ", " << puppet.bones[line.bone].name;
        }
    }
}

TEST_P(PetMotions, PawsStayOnTheGroundWhileTheBodyBreathes) {
    for (const char* stage : {"adult", "child"}) {
        const Baked baked = motions.Bake("00idle1", stage);
        const Layer young = puppet.Pose(stage);
        std::vector<std::array<double, 2>> first;
        for (double time = 0; time < baked.time; time += 0.3) {
            // The layers are added in order: the first skin, the pose of the age, then the motion
            // at this moment. The motion was baked for the same stage, so the two must not be
            // mixed.
            Layer layer = puppet.skins.front().layer;
            layer.Add(young);
            for (const Line& line : baked.lines) {
                Move move;
                // The reference picks the one field that this channel moves, and the others keep
                // their defaults. It has to be filled before the move is added to the bone.
                double& value = line.channel == 'r'   ? move.r
                                : line.channel == 'x' ? move.x
                                : line.channel == 'y' ? move.y
                                : line.channel == 'w' ? move.sx
                                                      : move.sy;
                value = At(line, time);
                layer.moves[line.bone].Add(move);
            }
            const std::vector<Matrix> world = puppet.Place(layer);
            std::vector<std::array<double, 2>> paws;
            for (const char* leg : {"fore-near-paw", "fore-far-paw", "hind-near-paw", "hind-far-paw"}) {
                const Matrix& paw = world[puppet.FindBone(leg)];
                paws.push_back({paw.x, paw.y});
            }
            // The paws' places at time 0 are the measure for all later moments, so a slow drift is
            // found as well as a sudden jump.
            if (first.empty()) first = paws;
            for (std::size_t i = 0; i < 4; ++i)
                EXPECT_LT(std::hypot(paws[i][0] - first[i][0], paws[i][1] - first[i][1]), 1)
                    << stage << ", paw " << i << " at " << time;
        }
    }
}

// Runs both tests for each pet. The names are folders under pets/ and must match them exactly.
INSTANTIATE_TEST_SUITE_P(Pets, PetMotions, testing::Values("dog", "cat", "bunny"));

}  // namespace
