/*
 * Checks playing times, loudness, distance, echoes and song files by moving the audio forward in
 * steps. AudioTest opens the audio, computes its clips and puts sources into the world; its Wait
 * calls Audio::Step instead of sleeping, so long stretches of sound pass quickly. SongTest adds a
 * song that is written to a temporary folder and loaded by name, and one of its tests opens the
 * audio anew and sleeps in real time. Results are read back from the sources and from
 * Audio::AllPlaying.
 */
#include "engine/audio/audio.h"

#include <gtest/gtest.h>
#include <sndfile.h>
#include <unistd.h>

#include <cmath>
#include <filesystem>

#include "engine/audio/audiolistener.h"
#include "engine/audio/audiosource.h"
#include "engine/audio/reverbzone.h"
#include "engine/audio/types.h"
#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/data/files.h"

namespace engine {
namespace {

struct AudioTest : testing::Test {
    AudioTest() {
        // Has to be set before Audio::Open, since OpenAL Soft reads it when it chooses its
        // drivers.
        setenv("ALSOFT_DRIVERS", "null", 1);  // of the first device, for real ones, too: nobody hears them
        Audio::Open(false);
    }
    ~AudioTest() override {
        World::Clear();
        Assets::Clear();
        AppStaticBase::ResetAll();
    }
    // Cuts the length to whole samples at 8000 a second, so 0.2 s gives 1600. The name is the key
    // in Assets, so clips used side by side need different names.
    static Ref<AudioClip> Tone(const std::string& name, float seconds) {
        std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * 8000));
        for (std::size_t i = 0; i < samples.size(); ++i)
            samples[i] = static_cast<std::int16_t>(9000 * std::sin(i * 0.3));
        Assets::Put(AudioClip::kKind, name, new AudioClip(std::move(samples), 1, 8000));
        return Assets::Load<AudioClip>(name);
    }
    static AudioSource& Source(Vec3 position = {}) {
        GameObject& object = GameObject::Create("source");
        object.SetPosition(position);
        return object.Add<AudioSource>();
    }
    // Rounds to whole steps of 1/60 s, so 0.05 s becomes 3; cutting off instead could lose a step
    // to a float just below the whole number.
    static void Wait(float seconds) {
        for (int i = 0; i < static_cast<int>(std::lround(seconds * 60)); ++i) Audio::Step(1 / 60.0f);
    }
};

// The time adds up as 0.5 at the start, 0.5 heard, 0.5 muted, 0.25 at volume 0, and 0.25 at pitch
// 2, which counts double: 2.25 s. Loudness is the source's 0.5 times the global 0.5.
TEST_F(AudioTest, KeepsTimeWhateverIsDoneToTheVolume) {
    AudioSource& source = Source();
    source.clip = Tone("music", 3);
    source.SetTime(0.5f);
    source.Play();
    Wait(0.5f);
    EXPECT_NEAR(source.Time(), 1, 0.02f);
    source.mute = true;
    Wait(0.5f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_EQ(Audio::AllPlaying().at(0).loudness, 0);
    source.mute = false;
    source.volume = 0;
    Wait(0.25f);
    source.volume = 0.5f;
    Audio::SetVolume(0.5f);
    source.pitch = 2;
    Wait(0.25f);
    EXPECT_EQ(Audio::AllPlaying().at(0).loudness, 0.25f);
    EXPECT_NEAR(source.Time(), 2.25f, 0.03f);
    // Neither a paused source nor paused audio may move the time, so it is still 2.25 after two
    // waits of a second.
    source.Pause();
    Wait(1);
    EXPECT_FALSE(source.IsPlaying());
    source.Resume();
    Audio::SetPaused(true);
    Wait(1);
    Audio::SetPaused(false);
    EXPECT_NEAR(source.Time(), 2.25f, 0.03f);
    // The last 0.75 s of the clip take 0.375 s at pitch 2. A clip that has ended reads as time 0.
    Wait(0.5f);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(source.Time(), 0);
}

TEST_F(AudioTest, OneShotsPlayOverTheClipAndEndWithTheSource) {
    AudioSource& source = Source();
    source.clip = Tone("loop", 0.3f);
    source.loop = true;
    source.volume = 0.5f;
    source.Play();
    source.PlayOneShot(Tone("pop", 0.2f), 0.5f);
    source.PlayOneShot(Tone("long", 9));
    Wait(0.1f);
    ASSERT_EQ(Audio::AllPlaying().size(), 3u);
    EXPECT_EQ(Audio::AllPlaying()[1].loudness, 0.25f);
    // At 0.8 s the pop of 0.2 s is over, and the loop of 0.3 s is in its third round, at 0.2 s.
    Wait(0.7f);
    EXPECT_EQ(Audio::AllPlaying().size(), 2u);
    EXPECT_NEAR(source.Time(), 0.2f, 0.02f);
    // Takes effect at once, without a step, and ends the long one-shot too.
    source.object().SetActive(false);
    EXPECT_TRUE(Audio::AllPlaying().empty());
}

// Five starts of one clip at the same moment count as one sound, and the muted one is listed
// beside it. A start 0.05 s later is a sound of its own.
TEST_F(AudioTest, ACrowdIsNoLouderThanOne) {
    const Ref<AudioClip> pop = Tone("pop", 1);
    AudioSource& silent = Source();
    silent.mute = true;
    silent.PlayOneShot(pop);
    for (int i = 0; i < 5; ++i) Source().PlayOneShot(pop);
    EXPECT_EQ(Audio::AllPlaying().size(), 2u) << "and the one that nobody hears";
    Wait(0.05f);
    Source().PlayOneShot(pop);
    EXPECT_EQ(Audio::AllPlaying().size(), 3u);
}

// The source is 10 away, the root of 36 + 64, which is half of maxDistance and gives loudness 0.5.
TEST_F(AudioTest, PlacesAreHeardByTheirDistance) {
    GameObject::Create("camera").Add<AudioListener>();
    AudioSource& source = Source({6, 8, 0});
    source.clip = Tone("balloon", 3);
    source.maxDistance = 20;
    source.spatial = 1;
    source.Play();
    EXPECT_FLOAT_EQ(Audio::AllPlaying().at(0).loudness, 0.5f);
    // The curve is read at distance / maxDistance, so 10 of 20 meets the key at 0.5. At 99 the
    // source is out of range and silent.
    source.rollOff = {{0, 1, 0, 0}, {0.5f, 0.125f, 0, 0}, {1, 0, 0, 0}};
    EXPECT_FLOAT_EQ(Audio::AllPlaying().at(0).loudness, 0.125f);
    source.object().SetPosition({0, 0, 99});
    EXPECT_EQ(Audio::AllPlaying().at(0).loudness, 0);
}

TEST_F(AudioTest, EchoesAtAnyFrameRate) {
    GameObject::Create("ears").Add<AudioListener>();
    GameObject& hall = GameObject::Create("hall");
    ReverbZone& echo = hall.Add<ReverbZone>();
    AudioSource& source = Source();
    source.clip = Tone("music", 3);
    source.loop = true;
    source.Play();
    // Steps of 2 to 30 ms, with the zone switched and its decay changed every 50 frames, must not
    // end a looping source.
    for (int frame = 0; frame < 20000; ++frame) {
        if (frame % 50 == 0) hall.SetActive(!hall.IsActive()), echo.decay = Random::Range(0.5f, 3.5f);
        Audio::Step(Random::Range(0.002f, 0.03f));
    }
    EXPECT_TRUE(source.IsPlaying());
}

TEST_F(AudioTest, NothingPlaysAfterAnHourOfSounds) {
    std::vector<AudioSource*> sources;
    for (int i = 0; i < 20; ++i) sources.push_back(&Source());
    const Ref<AudioClip> clips[] = {Tone("a", 0.2f), Tone("b", 1), Tone("c", 4)};
    std::size_t most = 0;
    for (int second = 0; second < 3600; ++second) {
        for (int i = 0; i < 5; ++i) {
            // Relies on Range leaving out its upper bound, as index 20 would lie past the last
            // source.
            AudioSource& source = *sources[static_cast<std::size_t>(Random::Range(0, 20))];
            source.clip = clips[Random::Range(0, 3)];
            if (i % 2)
                source.Play();
            else
                source.PlayOneShot(source.clip);
        }
        if (second == 1800)
            for (int i = 0; i < 300; ++i) sources[0]->PlayOneShot(clips[0]);  // more than there is room for
        for (int i = 0; i < 10; ++i) Audio::Step(0.1f);
        most = std::max(most, Audio::AllPlaying().size());
    }
    EXPECT_GT(most, 5u);
    // Longer than the longest clip of 4 s, and no source loops, so whatever still plays after it
    // would be a leak.
    Wait(5);
    EXPECT_TRUE(Audio::AllPlaying().empty());
}

// A song of six seconds in a file.
struct SongTest : AudioTest {
    // The file must be complete before a test loads it, so it is closed here. The base constructor
    // has already opened the audio.
    SongTest() {
        std::filesystem::create_directories(folder / "sounds");
        SF_INFO info{0, 22050, 2, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 0, 0};
        SNDFILE* file = sf_open((folder / "sounds/SN-song.ogg").c_str(), SFM_WRITE, &info);
        const std::vector<float> samples(2 * 22050 * 6, 0.1f);
        // Counts frames, not floats: 132300 frames of two channels use up all 264600 samples.
        sf_writef_float(file, samples.data(), 22050 * 6);
        sf_close(file);
        SetFolders({.privateData = folder, .shipped = folder, .preferences = folder});
        AddAudioTypes();
    }
    ~SongTest() override { std::filesystem::remove_all(folder); }
    // The process id keeps test processes that run side by side out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::path(testing::TempDir()) / ("sounds-" + std::to_string(getpid()));
};

// Through a sound card that nobody hears.
TEST_F(SongTest, IsReadWhileItIsHeard) {
    AppStaticBase::ResetAll();
    Audio::Open(true);
    AudioSource& source = Source();
    source.loop = true;
    source.clip = Tone("hum", 1);  // what was heard before leaves nothing behind
    source.Play();
    source.Stop();
    source.clip = Assets::Load<AudioClip>("SN-song");
    source.SetTime(5);
    source.Play();
    EXPECT_NEAR(source.Time(), 5, 0.1f);
    // Sleeps in real time and steps the audio by the same 10 ms, for about 4 s at most, and stops
    // as soon as the condition holds.
    const auto hearUntil = [&](auto isThere) {
        for (int i = 0; i < 400 && !isThere(); ++i) {
            usleep(10000);
            Audio::Step(0.01f);
        }
        return isThere();
    };
    // Starting at 5 s, a time between 0.6 and 5 can only be reached by passing the end at 6 s.
    EXPECT_TRUE(hearUntil([&] { return source.Time() > 0.6f && source.Time() < 5; }));  // from the end to the beginning
    source.SetTime(4);
    usleep(800000);  // a frame so slow that nothing is left to be heard
    EXPECT_TRUE(hearUntil([&] { return source.Time() > 4.6f; }));
    // Without the loop, 0.1 s before the end, the source must still count as playing and then stop
    // by itself.
    source.loop = false;
    source.Play();
    source.SetTime(5.9f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_TRUE(hearUntil([&] { return !source.IsPlaying(); }));
}

// Either outcome will do, no clip or a shorter one, as long as loading survives the cut.
TEST_F(SongTest, ADamagedFileIsNoSound) {
    std::filesystem::resize_file(folder / "sounds/SN-song.ogg",
                                 std::filesystem::file_size(folder / "sounds/SN-song.ogg") / 2);
    const Ref<AudioClip> clip = Assets::Load<AudioClip>("SN-song");
    EXPECT_TRUE(!clip || clip->Length() <= 6);
}

// 5.9 s leave a tenth of the song to play, and the minute after it runs far past the end.
TEST_F(SongTest, IsFoundByItsName) {
    AudioSource& source = Source();
    source.clip = Assets::Load<AudioClip>("SN-song");
    EXPECT_EQ(source.clip->Length(), 6);
    for (int i = 0; i < 2; ++i) {  // again after its samples were given back
        source.Play();
        Wait(5.9f);
        EXPECT_TRUE(source.IsPlaying());
        Wait(60);
        EXPECT_FALSE(source.IsPlaying());
    }
    EXPECT_FALSE(Assets::Exists<AudioClip>("SN-none"));
}

}  // namespace
}  // namespace engine
