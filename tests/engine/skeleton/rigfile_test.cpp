/*
 * Writes a rig to a file, reads it back and compares the two, so that a value lost or changed on
 * the way shows up. The second test goes the other way: a file cut short or filled with other text
 * must make ReadRig throw, and a rig with a fault must be named by CheckRig and turned away by
 * WriteRig. Both tests share the fixture's path and its rig.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/skeleton/rigfile.h"
#include "tests/engine/skeleton/testrig.h"

namespace engine {
namespace {

class RigFileTest : public testing::Test {
protected:
    ~RigFileTest() override { std::filesystem::remove(file); }
    // The process id in the name keeps test processes that run side by side from writing to the
    // same file.
    std::filesystem::path file =
        std::filesystem::temp_directory_path() / ("rigfile-" + std::to_string(::getpid()) + ".rig");
    Ref<Rig> rig = MakeRig();
};

TEST_F(RigFileTest, BringsBackWhatWasWritten) {
    auto skin = std::make_shared<Skin>();
    skin->name = "puppy";
    skin->youth = {{1, {.position = {1, 2}, .rotation = 3, .scale = {4, 5}}}};
    auto mesh = std::make_shared<PictureMesh>(PictureMesh{
        {{0, 0}, {1, 0}, {0, 1}}, {1, 1, 2}, {{0, 1, {}}, {1, 1, {}}, {0, 0.5f, {}}, {1, 0.5f, {7, 8}}}, {0, 1, 2}});
    skin->Set(1, "face", {.sprite = "pets/face", .mesh = mesh});
    rig->skins = {skin};
    rig->looks = {{.name = "eyes", .parts = {{2, {3, 4}, 5}}}};
    rig->animations[1].motion.Add(MotionChannel::X, 1, {{0, 1}, {1, 2, Ease::OutBack}});
    WriteRig(file, *rig);
    auto read = ReadRig(file);

    EXPECT_EQ(read->bones[2].name, "hand");
    EXPECT_EQ(read->bones[2].parent, 1);
    // The clip brings its own 4, which goes before the 1 second that its animation lasts; an
    // unknown name gives 0 and no exception.
    EXPECT_EQ(read->Duration("slow"), 4);
    EXPECT_EQ(read->Duration("none"), 0);
    EXPECT_EQ(read->animations[0].events[1].name, "middle");
    EXPECT_EQ(read->looks[0].parts[0].move, Vec2(3, 4));
    const RigMotion &before = rig->animations[1].motion, &after = read->animations[1].motion;
    // The times lie before the first key, on it, between keys and after the last one, so that the
    // ends and the easing are compared as well.
    for (const MotionLine& line : before.lines)
        for (float time : {-1.0f, 0.0f, 0.3f, 0.9f, 5.0f}) EXPECT_EQ(after.At(line, time), before.At(line, time));
    SkinRef puppy = read->FindSkin("puppy");
    ASSERT_TRUE(puppy);
    EXPECT_EQ(puppy->youth[0].offset.scale, Vec2(4, 5));
    EXPECT_EQ(puppy->Find(1, "face")->sprite, "pets/face");
    EXPECT_EQ(puppy->Find(1, "face")->mesh->weights[3].position, Vec2(7, 8));
}

TEST_F(RigFileTest, RefusesFaultyRigsAndDamagedFiles) {
    WriteRig(file, *rig);
    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
    EXPECT_THROW(ReadRig(file), std::runtime_error);
    // Opening the stream empties the file, and the temporary stream is closed at the end of the
    // statement, before ReadRig opens the file.
    std::ofstream(file) << "something else";
    EXPECT_THROW(ReadRig(file), std::runtime_error);

    // Each case spoils one thing in a fresh rig. The comparison with a list of one message also
    // shows that no second fault is reported beside it.
    struct {
        const char* fault;
        void (*make)(Rig&);
    } cases[] = {
        {"animation one has no duration", [](Rig& r) { r.animations[0].duration = 0; }},
        {"bone arm stands before its parent", [](Rig& r) { r.bones[1].parent = 2; }},
        {"slot face hangs on a bone that is not there", [](Rig& r) { r.slots[1].bone = 9; }},
        {"animation one has keys out of order",
         [](Rig& r) {
             // Two keys that both stand at 1 already count as out of order: times have to rise.
             r.animations[0].motion.Add(MotionChannel::X, 0, {{1, 0}, {1, 1}});
         }},
        {"animation extra has no keys",
         [](Rig& r) {
             r.clips.push_back({"extra", 99});
         }},
        {"animation one moves what is not there",
         [](Rig& r) { r.animations[0].motion.lines[0].channel = MotionChannel(77); }},
        {"animation one has a line outside its keys",
         [](Rig& r) { r.animations[0].motion.lines[0].first = 0xffffffff; }},
        {"animation one names a picture that is not there",
         [](Rig& r) {
             r.animations[0].motion.pictures = {{0, 0, 5}};
         }},
    };
    for (auto& c : cases) {
        Ref<Rig> faulty = MakeRig();
        c.make(*faulty);
        EXPECT_EQ(CheckRig(*faulty), std::vector<std::string>{c.fault});
        EXPECT_THROW(WriteRig(file, *faulty), std::runtime_error) << c.fault;
    }
    EXPECT_TRUE(CheckRig(*rig).empty());
}

}  // namespace
}  // namespace engine
