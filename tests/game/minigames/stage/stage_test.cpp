// What all small games share: pause, the offer to go on after a loss, and the way back with the player's pet.

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/audio/audio.h"
#include "engine/audio/audioclip.h"
#include "engine/audio/audiosource.h"
#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointers.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/runner/runnergame.h"
#include "game/minigames/stage/minigamestage.h"
#include "game/minigames/stage/timercontroller.h"
#include "game/records/petdata.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

// Tests the stage that the small games share, through real scenes: pausing and going home, the
// timed offer to go on after a loss, and the win panel. Offers and wins are called up directly on
// MiniGameStage, so no level has to be played first. Many tests are about a finger that was
// already tapping when a panel came up: a button under it must not take those taps as an answer,
// yet must hear a child who means it. They therefore depend on the gaps between taps and on
// whether a tap comes before or after the panel.
const std::string kPanels = "/Game/Panels/";

class SmallGames : public testing::TestWithParam<Scenes> {};

TEST_P(SmallGames, PauseAndLeadBackToTheRoom) {
    // A room is opened first, so that Home has a place to lead back to.
    Game game("CatRoom");
    game.Run(1s);
    ScenesManagement::Instance()->LoadScene(GetParam(), false);
    game.Run(2s);
    game.Tap("Pause");
    game.Run(1s);
    const double stopped = engine::Time::Now();
    game.Run(1s);
    // Compared exactly, since a paused clock does not advance at all.
    EXPECT_EQ(engine::Time::Now(), stopped);
    game.Tap(kPanels + "Pause/Resume");
    game.Run(1s);
    EXPECT_GT(engine::Time::Now(), stopped + 0.5);
    EXPECT_FALSE(GameManager::Instance()->IsGamePaused());

    // The app is hidden for ten seconds and no one taps Pause, yet the pause panel has to be there
    // for the tap on Home.
    game.Pause(10s);
    game.Run(1s);
    game.Tap(kPanels + "Pause/Home");
    game.Run(300ms);
    // Looked at 300 ms into the change of scenes, while the old scene and its music still exist.
    EXPECT_LT(game.Find("/Game/Sounds/Music").Need<engine::AudioSource>().volume, 0.5f) << "fades with the picture";
    game.Run(2s);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "CatRoom");
    EXPECT_FALSE(GameManager::Instance()->IsGamePaused());
    EXPECT_TRUE(game.TakeErrors().empty());
}
// The name of the scene becomes part of the test name, so a failure tells which game it was.
INSTANTIATE_TEST_SUITE_P(All, SmallGames, testing::ValuesIn(kMiniGames),
                         [](const auto& scene) { return engine::ToString(scene.param); });

TEST(SmallGame, GoesOnWhenTheAppWasHiddenWhileItsSceneOpened) {
    Game game("BunnyRoom");
    game.Run(1s);
    ScenesManagement::Instance()->LoadScene(Scenes::Jumper, true);
    game.RunUntil([] { return ScenesManagement::GetActiveSceneName() == "Jumper"; });
    // Just after the new scene has become active, while it is still opening.
    game.Run(50ms);
    game.Pause(10s);
    game.Run(1s);
    game.Tap(kPanels + "Pause/Resume");
    game.Run(1s);
    EXPECT_FALSE(GameManager::Instance()->IsGamePaused());
}

// Begins each test with an offer that has been open for two seconds, so part of its ten seconds is
// gone. The counters add up over all offers of a test.
class Offer : public testing::Test {
protected:
    Offer() {
        game.Run(2s);
        MiniGameStage::Instance()->onLost.Add([this] { ++lost; });
        MiniGameStage::Instance()->OfferContinue();
        game.Run(2s);
    }
    // Asks for the film directly, without the button, and ends it early or at its end. The 15
    // seconds after it are longer than an offer lasts, so a loss reported late or twice would show
    // in the counter.
    void WatchFilm(bool toTheEnd) {
        runner::kGame.OfferContinue(0, [this] { ++wentOn; });
        game.Frame();
        game.EndAd(toTheEnd);
        game.Run(15s);
    }
    Game game{"Runner"};
    int lost = 0, wentOn = 0;
};

TEST_F(Offer, LastsLongerWhenTimeIsGivenBack) {
    game.Run(4s);
    TimerController& timer = TimerController::The();
    // Six seconds later about one is left. Without the two given back, the offer would have run
    // out by then.
    timer.AddTime(2);  // about 5 + 2 of 10 seconds
    game.Run(6s);
    EXPECT_EQ(lost, 0);
    game.Run(2s);
    EXPECT_EQ(lost, 1);
}

TEST_F(Offer, EndsOnceWhateverThePlayerDoes) {
    game.Run(15s);
    // Each part below raises the count by one at most: time up, declined and film closed make 3,
    // and the film seen to its end leaves it there.
    EXPECT_EQ(lost, 1) << "the time is up";

    MiniGameStage::Instance()->OfferContinue();
    game.Run(2s);
    game.Tap(kPanels + "Continue/Close");
    game.Run(15s);
    EXPECT_EQ(lost, 2) << "declined";

    MiniGameStage::Instance()->OfferContinue();
    WatchFilm(false);
    EXPECT_EQ(lost, 3) << "closed the film";
    EXPECT_EQ(wentOn, 0);

    MiniGameStage::Instance()->OfferContinue();
    WatchFilm(true);
    EXPECT_EQ(lost, 3);
    EXPECT_EQ(wentOn, 1);
}

TEST_F(Offer, HearsAChildThatSeesItsButtonAndTapsItAllTheTime) {
    // The place can be asked for only while the button is shown, so it is noted before the offer
    // is closed.
    const engine::Vec2 film = game.PlaceOf(kPanels + "Continue/Watch");
    MiniGameStage::Instance()->CloseOffer();
    game.Tap(film);  // still in the game
    // This rest separates the tap in the game from the offer. The taps that follow are then meant
    // for the button and must open the film within ten tries.
    game.Run(1500ms);
    MiniGameStage::Instance()->OfferContinue();
    game.Run(600ms);
    for (int taps = 0; !game.App().Covering(); ++taps) {
        game.Tap(film);
        game.Run(250ms);
        ASSERT_EQ(lost, 0);
        ASSERT_LT(taps, 10);
    }
}

TEST_F(Offer, WaitsForAChildThatTappedThereBeforeItCame) {
    const engine::Vec2 film = game.PlaceOf(kPanels + "Continue/Watch");
    MiniGameStage::Instance()->CloseOffer();
    MiniGameStage::Instance()->OfferContinue();
    // Fifty taps, 250 ms apart, take 12.5 seconds, more than the ten of the offer. They are
    // neither taken as a yes nor does the time run out under them.
    for (int taps = 0; taps < 50; ++taps) {
        game.Tap(film);
        game.Run(250ms);
    }
    // After a rest of a second and a half the next tap is a new decision and counts.
    game.Run(1500ms);
    EXPECT_EQ(lost, 0);
    game.Tap(film);
    game.Frame();
    EXPECT_TRUE(game.App().Covering());
}

TEST_F(Offer, HearsWhoGoesToAnotherButtonAtOnce) {
    const engine::Vec2 film = game.PlaceOf(kPanels + "Continue/Watch");
    MiniGameStage::Instance()->CloseOffer();
    MiniGameStage::Instance()->OfferContinue();
    for (int taps = 0; taps < 5; ++taps) {
        game.Tap(film);
        game.Run(250ms);
    }
    // Only the button under the tapping finger is deaf. A move to Close shows intent and is heard
    // without any rest.
    game.Tap(kPanels + "Continue/Close");
    EXPECT_EQ(lost, 1);
}

TEST(OfferInAnUprightWindow, HearsAChildThatHasPlayedBesideItsButton) {
    // Not part of the fixture, which opens the usual window: here the window has to be upright.
    Game game("Runner", false, {720, 1280});
    game.Run(2s);
    MiniGameStage::The().OfferContinue();
    game.Run(2s);
    const engine::Vec2 film = game.PlaceOf(kPanels + "Continue/Watch");
    MiniGameStage::The().CloseOffer();
    // A tap 150 pixels away from the button does not count as tapping on it, so the button need
    // not wait for a rest.
    game.Tap(film + engine::Vec2(0, 150));
    MiniGameStage::The().OfferContinue();
    game.Run(600ms);
    for (int taps = 0; taps < 4; ++taps) {
        game.Tap(film);
        game.Run(250ms);
    }
    EXPECT_TRUE(game.App().Covering());
}

TEST_F(Offer, WaitsForASlowFingerBesideOneThatRests) {
    const engine::Vec2 film = game.PlaceOf(kPanels + "Continue/Watch");
    MiniGameStage::Instance()->CloseOffer();
    // This touch begins and is never lifted, so a finger is down during the whole test and the
    // taps come from a second one.
    engine::Input::QueueTouch(7, {100, 600}, engine::TouchPhase::Began);
    game.Frame();
    game.Tap(film);
    MiniGameStage::Instance()->OfferContinue();
    for (int taps = 0; taps < 5; ++taps) {
        // Taps 800 ms apart are still one run of tapping that began before the offer, so none of
        // them may open the film.
        game.Run(800ms);
        game.Tap(film);
        game.Frame();
        ASSERT_FALSE(game.App().Covering());
    }
}

TEST_F(Offer, LeavesTheGameToWhoTapsOnWhenItIsGone) {
    const engine::Vec2 film = game.PlaceOf(kPanels + "Continue/Watch");
    MiniGameStage::Instance()->CloseOffer();
    MiniGameStage::Instance()->OfferContinue();
    game.Tap(film);
    MiniGameStage::Instance()->CloseOffer();
    game.Frame();
    // After the panel has closed, nothing on the canvas may catch a tap at that place, or it would
    // be lost to the game.
    EXPECT_FALSE(engine::HitTest(film).onCanvas);
}

TEST(WonLevel, PaysItsCoinsAgainForAFilm) {
    Game game("Jumper");
    game.Run(35s);
    MiniGameStage::Instance()->ShowWin(7);
    game.Run(2s);
    // Read after the first seven coins were paid, so the film adds exactly seven more while the
    // panel shows the sum of 14.
    const int before = PlayerController::GetPlayer()->GetMoney();
    game.Tap(kPanels + "Win/DoubleCoins");
    game.Frame();
    game.EndAd(true);
    game.Run(2s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), before + 7);
    EXPECT_TRUE(game.Reads("+14"));
    EXPECT_FALSE(game.Shows(kPanels + "Win/DoubleCoins"));
}

TEST(WonLevel, IsCheeredAloudTwiceThenInSilence) {
    Game game("Jumper");
    game.Run(35s);
    const auto isCheering = [] {
        return std::ranges::any_of(engine::Audio::AllPlaying(), [](const auto& sound) {
            return sound.loudness > 0 && sound.clip->name.starts_with("SN-bunny-happy");
        });
    };
    // The scene has run for 35 seconds, so each win is listened to for about 15.
    for (const double end : {50, 65}) {  // also when another one is won in the same scene
        MiniGameStage::Instance()->ShowWin(7);
        int cheers = 0;
        for (bool before = false; engine::Time::Now() < end; game.Frame()) {
            const bool now = isCheering();
            // Counts beginnings, not frames: silent, loud, loud, silent, loud makes 2.
            cheers += now && !before;
            before = now;
        }
        EXPECT_EQ(cheers, 2);
        MiniGameStage::Instance()->ClosePanels();
    }
}

TEST(WonLevel, ShowsItsPanelToWhoStillPlays) {
    Game game("Jumper");
    game.Run(35s);
    MiniGameStage::Instance()->ShowWin(7);
    game.Frame();
    // The place is written out because the panel is not up yet and its button can't be asked.
    const engine::Vec2 film(640, 192);
    for (int taps = 0; taps < 10; ++taps) {
        game.Tap(film);
        game.Run(1s);
        ASSERT_FALSE(game.App().Covering()) << "nobody asked for a film";
    }
    // One second between taps was too short a rest. With this the finger has been still for 2.5
    // seconds, and the tap counts.
    game.Run(1500ms);
    game.Tap(film);
    game.Frame();
    EXPECT_TRUE(game.App().Covering());
    game.EndAd(false);
    game.Run(1s);

    const engine::Vec2 next = game.PlaceOf(kPanels + "Win/Next");
    MiniGameStage::Instance()->ClosePanels();
    game.Tap(next);
    MiniGameStage::Instance()->ShowWin(7);
    // Next is under a tapping finger as well but must give in: six taps a second apart have to be
    // enough.
    for (int taps = 0; game.Find(kPanels + "Win").IsActive(); ++taps) {
        ASSERT_LT(taps, 6);
        game.Run(1s);
        game.Tap(next);
    }
}

TEST(WonLevel, SendsItsPresentHomeInFullView) {
    Game game("Jumper");
    game.Run(35s);
    MiniGameStage::Instance()->ShowWin(7);
    game.Run(4s);
    const engine::GameObject& present = game.Find(kPanels + "Win/GiftBar/Gift");
    game.Tap(kPanels + "Win/GiftBar/Gift");
    while (present.IsActive()) {
        // The present is part of the interface, so its place is projected by the interface camera
        // and not by the main one.
        const engine::Vec3 place = game.Find("/UiCamera").Get<engine::Camera>()->WorldToScreen(present.Position());
        ASSERT_TRUE(IsOnScreen(engine::Vec2(place)));
        game.Frame();
    }
}

}  // namespace
