/*
 * Checks how sounds are found by name and how they share an audio source, then what silences them:
 * a stop, a pause, the limit on quick repeats, the player's switch and the end of a scene. Most
 * tests play on a source of their own in the running dog room and look at its state or at the
 * engine's list of playing sounds.
 */
#include "game/shell/soundscontroller.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <string>

#include "engine/audio/audio.h"
#include "engine/audio/audiosource.h"
#include "engine/core/log.h"
#include "game/animation/animationscontroller.h"
#include "game/sanctuary/boombox.h"
#include "services/base/indicators.h"
#include "tests/bench/room.h"

using namespace game;
using engine::AudioSource;
using services::IndicatorManager;
using services::IndicatorType;

// The ending is cut off only when it is a dash and a number with a leading zero, so SN-pop-01
// belongs to the group SN-pop, while SN-pop-10 is a name of its own.
TEST(SoundNames, EndInANumberThatBeginsWithZeroWhereTheyAreVariants) {
    const std::pair<const char*, const char*> cases[] = {
        {"SN-pop", "SN-pop"},     {"SN-pop-0", "SN-pop"}, {"SN-pop-01", "SN-pop"},
        {"SN-pop-1", "SN-pop-1"}, {"SN-pop-", "SN-pop-"}, {"SN-pop-10", "SN-pop-10"},
        {"SN-pop01", "SN-pop01"}, {"0123", "0123"},       {"", ""}};
    for (const auto& [clip, group] : cases) EXPECT_EQ(SoundsController::GetBaseSoundName(clip), group) << clip;
}

// The members are made in the order they are declared: the game has to run before its
// SoundsController can be fetched and an object added to its scene. The body then presses Play, so
// each test begins in the room.
class SceneSounds : public testing::Test {
protected:
    SceneSounds() {
        game.Run(500ms);
        game.Tap("Play");
        game.Run(1s);
    }
    Game game{"DogRoom"};
    SoundsController& sounds = *SoundsController::Instance();
    AudioSource& source = engine::GameObject::Create("Radio").Add<AudioSource>();
};

TEST_F(SceneSounds, PlayOneOfAGroupOrAnExactName) {
    EXPECT_EQ(sounds.GetEligibleRandomSounds("SN-balloon-pop").size(), 3u);
    sounds.PlayRandom("SN-balloon-pop-01", false, &source, 0.5f, false);
    EXPECT_FALSE(source.IsPlaying()) << "a variant is no group";
    EXPECT_FLOAT_EQ(source.volume, 0.5f) << "also when nothing is played";
    sounds.PlayOnce("SN-balloon-pop-01", false, &source);
    EXPECT_TRUE(source.IsPlaying());
    // PlayOneShot takes both an exact name and a group. The volume is set to 0 after each, so the
    // second name has to set it again by itself.
    for (const char* name : {"SN-balloon-pop-01", "SN-balloon-pop"}) {
        sounds.PlayOneShot(name, &source, 1);
        EXPECT_FLOAT_EQ(source.volume, 1) << name;
        source.volume = 0;
    }
}

// Three misspelt names through three different methods, the last even without a source: each must
// log one error and go on.
TEST_F(SceneSounds, ANameThatFindsNothingIsLogged) {
    engine::TakeLoggedErrors();
    sounds.PlayOneShot("SN-baloon-pop");
    sounds.PlayOnce("SN-baloon-pop-01");
    sounds.PlayRandomOneShot("SN-balon-pop", nullptr);
    EXPECT_EQ(engine::TakeLoggedErrors().size(), 3u);
}

// While the clip is playing, a second PlayOnce changes nothing: the time stays near 0.5 s, and the
// request to loop is not taken over either.
TEST_F(SceneSounds, PlayOnceDoesNotStartAnew) {
    sounds.PlayOnce("intro", false, &source);
    game.Run(500ms);
    sounds.PlayOnce("intro", true, &source);
    EXPECT_NEAR(source.Time(), 0.5, 0.1);
    EXPECT_FALSE(source.loop);
}

// Another clip replaces the intro, but the howl that was started as a one-shot on the same source
// goes on beside it.
TEST_F(SceneSounds, PlayOnceTakesThePlaceOfTheSourcesClipOnly) {
    sounds.PlayOnce("intro", false, &source);
    sounds.PlayOneShot("SN-dog-howl", &source, 1);
    sounds.PlayOnce("SN-racoon-sad", false, &source, 0.5f);
    EXPECT_NEAR(source.Time(), 0.5, 0.1);
    std::set<std::string> heard;
    for (const auto& playing : engine::Audio::AllPlaying())
        if (playing.source.Get() == &source) heard.insert(playing.clip->name);
    EXPECT_EQ(heard, (std::set<std::string>{"SN-dog-howl", "SN-racoon-sad"}));
}

TEST_F(SceneSounds, WhatIsStoppedInAPauseStaysSilent) {
    sounds.PlayOnce("intro", true, &source);
    game.Run(500ms);
    // The order is the point: a sound stopped between the pause and its end must not be woken with
    // the others.
    sounds.PauseEffectsSources();
    sounds.StopPlaying("intro", &source);
    sounds.UnPauseEffectsSources();
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SceneSounds, EachOfTwoQuickTapsClicks) {
    for (int taps = 0; taps < 2; ++taps) {
        game.Tap("/Care/FoodBowl");
        game.Run(200ms);
    }
    EXPECT_EQ(std::ranges::count(engine::Audio::AllPlaying(), "Click",
                                 [](const engine::Audio::Playing& playing) { return playing.clip->name; }),
              2);
}

// No time passes inside the loop, so the fourth sound finds all three places taken. After 420 ms
// there is room again.
TEST_F(SceneSounds, ThreeLimitedOnesStartWithinAWhile) {
    for (const bool plays : {true, true, true, false}) {
        EXPECT_EQ(sounds.TimerAvailable(), plays);
        sounds.PlayRandom("SN-balloon-pop", false, &source, 1, true);
    }
    game.Run(420ms);
    EXPECT_TRUE(sounds.TimerAvailable());
}

TEST_F(SceneSounds, FollowThePlayersSwitch) {
    services::IndicatorController& sound = IndicatorManager::GetController(IndicatorType::Sounds);
    // Music is known by its clip's name or by the Boombox on its object. Any other source has to
    // be muted, even one that has no clip.
    const auto expectOnlyMusic = [] {
        for (AudioSource* other : engine::World::FindAll<AudioSource>(true)) {
            const bool isMusic =
                (other->clip && other->clip->name.starts_with("music")) || other->object().Get<Boombox>();
            EXPECT_TRUE(other->mute || isMusic) << other->object().Path();
        }
    };
    sound.SetValue(false);
    // The source was added by the fixture after the room was loaded, so it shows that the switch
    // also reaches sources that weren't there from the start.
    sounds.PlayOnce("SN-balloon-pop-01", false, &source);  // made after the scene
    expectOnlyMusic();
    sound.SetValue(true);
    EXPECT_FALSE(source.mute);
    EXPECT_FALSE(Puppy().Animations().GetAudioSource()->mute);

    sound.SetValue(false);
    // The switch is still off here, and each newly loaded scene must respect it for the sources it
    // brings along.
    for (const char* place : {"MainMap", "Sanctuary", "Runner", "Jumper"}) {  // where birds sing and the wind blows
        SCOPED_TRACE(place);
        engine::World::LoadScene(place);
        game.Run(1s);
        expectOnlyMusic();
    }
}

// After FadeOutAllSourcesIn a sound can still be stopped but none can be started, so a late call
// can't make noise while the scene is being left.
TEST_F(SceneSounds, StayDeadOnceTheSceneIsLeft) {
    sounds.PlayOnce("intro", true, &source);
    sounds.FadeOutAllSourcesIn(0.1f);
    sounds.StopPlaying("intro", &source);
    EXPECT_FALSE(source.IsPlaying());
    sounds.PlayOnce("intro", true, &source);
    sounds.PlayRandomOneShot("SN-balloon-pop", &source);
    EXPECT_FALSE(source.IsPlaying());
}
