// Things on the walls and the boombox.

#include <gtest/gtest.h>

#include <set>

#include "engine/audio/audiosource.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/boombox.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/soundscontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

// Moves the view sideways only, keeping its height and depth, and lets 100 ms pass so that a tap
// right after it meets the new view.
void LookAt(Game& play, float x) {
    engine::Vec3 view = CameraMovementController::Instance()->GetCurrentPosition();
    view.x = x;
    CameraMovementController::Instance()->UpdatePosition(view);
    play.Run(100ms);
}

}  // namespace

TEST(Props, AnswerATap) {
    Game play("DogRoom");
    PressPlay(play);
    LookAt(play, -15);
    auto& curtains = *play.Find("/Room/Curtains").GetInChildren<AnimationsController>();
    // The curtains begin open, so three taps must close, open and close them. The name is read 100
    // ms after each tap, which shows that a tap takes effect without waiting for the last movement
    // to end.
    for (const char* expected : {"close", "open", "close"}) {
        play.Tap("/Room/Curtains");
        play.Run(100ms);  // at once
        EXPECT_EQ(curtains.GetCurrentAnimationName(), expected);
    }
    LookAt(play, 14);
    auto& lights = *play.Find("/Room/LightStrip/Lit").Get<engine::SkeletonAnimation>();
    // The lights begin lit: the first tap takes alpha to 0, the second back to 1. The values are
    // compared exactly, so any fade must be over within the second that is run.
    for (float expected : {0.f, 1.f}) {
        play.Tap("/Room/LightStrip");
        play.Run(1s);
        EXPECT_EQ(lights.GetAlpha(), expected);
    }
}

TEST(Props, LetTheRoomBeWiped) {
    Game play("DogRoom");
    Hatch(play);
    // The machine has to be in view before its place on the screen is taken, since both the drag
    // and the tap need it there.
    LookAt(play, play.Find("/Arcade").Position().x);
    const engine::Vec2 machine = play.PlaceOf("/Arcade");
    // The finger goes down on the machine and moves 150 pixels to the left. That must count as
    // wiping the room and open no panel, while the plain tap below must open one.
    play.Drag(machine, machine - engine::Vec2(150, 0));
    play.Run(1s);
    EXPECT_FALSE(PanelsController::IsAnyPanelOpen());
    play.Tap("/Arcade");
    EXPECT_TRUE(PanelsController::IsAnyPanelOpen());
}

TEST(Props, ABalloonPopsOnceUntilANewOneHangsThere) {
    Game play("DogRoom");
    PressPlay(play);
    engine::Assets::Load<engine::Prefab>("room/Balloon")->Instantiate({0, 0, 1}, engine::Vec3(0));
    play.Run(100ms);
    const engine::AudioSource& sound = *play.Find("Ballon Audio Source").Get<engine::AudioSource>();
    // A pop changes the volume of the shared source, so the number of different volumes is the
    // number of pops. The taps fall at 0, 300, 600 and 3600 ms: the second and third find no
    // balloon and leave the volume as it was, and the fourth pops the new one, which makes two.
    std::set<float> pops;  // each as loud as it happens
    for (const auto wait : {300ms, 300ms, 3000ms, 0ms}) {
        play.Tap("Balloon");
        pops.insert(sound.volume);
        play.Run(wait);
    }
    EXPECT_EQ(pops.size(), 2);
}

TEST(DanceMusic, DrownsTheGardensMusic) {
    Game play("Sanctuary");
    PressPlay(play);
    auto& boombox = *play.Find("Boombox").Get<Boombox>();
    auto& music = *play.Find("/Sounds/Music").Get<engine::AudioSource>();
    engine::Vec3 ear = engine::Camera::Main()->object().Position();
    // Only x is changed, so the camera stands level with the boombox and keeps its height and
    // distance. The volumes below hold for this place; the test says nothing about others.
    ear.x = boombox.object().Position().x;
    engine::Camera::Main()->object().SetPosition(ear);
    boombox.PlayMusic();
    // Both volumes are compared exactly with 0 and 1, so the change from one music to the other
    // must be finished within these 2 seconds.
    play.Run(2s);
    EXPECT_TRUE(boombox.Get<engine::AudioSource>()->IsPlaying());
    EXPECT_EQ(music.volume, 0);
    boombox.StopMusic();
    play.Run(2s);
    EXPECT_FALSE(boombox.Get<engine::AudioSource>()->IsPlaying());
    EXPECT_EQ(music.volume, 1);
}

TEST(DanceMusic, IsSwitchedOffWithTheMusic) {
    Game play("Sanctuary");
    PressPlay(play);
    const engine::GameObject& boombox = play.Find("Boombox");
    const engine::AudioSource& music = *boombox.Get<engine::AudioSource>();
    const engine::AudioSource& click = *boombox.GetInChildren<AnimationsController>()->GetAudioSource();
    SoundsController::The().MuteSounds();
    EXPECT_TRUE(!music.mute && click.mute);
    // MuteSounds is a switch: the second call turns the sounds on again, so that afterwards the
    // music alone is muted.
    SoundsController::The().MuteSounds();
    SoundsController::The().MuteMusic();
    EXPECT_TRUE(music.mute && !click.mute);
}

TEST(DanceMusic, BeginsAndEndsAtEitherBoombox) {
    Game play("Sanctuary");
    PressPlay(play);
    play.Tap("/Interface/Left");
    play.Run(1s);
    const engine::AudioSource& music = *play.Find("Boombox").Get<engine::AudioSource>();
    // The order covers each way to begin and end: started at the little one and stopped at the big
    // one, then the other way round.
    for (const char* tapped : {"LittleBoombox", "Boombox", "Boombox", "LittleBoombox"}) {
        const bool played = music.IsPlaying();
        play.Tap(tapped);
        play.Run(2s);
        EXPECT_NE(music.IsPlaying(), played) << tapped;
        // Whichever was tapped, both boomboxes must agree. If music played before the tap, it has
        // stopped now and both are idle; if not, both are moving.
        for (const char* boombox : {"Boombox", "LittleBoombox"})
            EXPECT_EQ(play.Find(boombox).GetInChildren<AnimationsController>()->GetCurrentAnimationName() == "idle",
                      played);
    }
}
