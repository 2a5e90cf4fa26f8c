// From the first launch to the next ones, as a player sees it.

#include <gmock/gmock.h>

#include "engine/audio/audio.h"
#include "engine/audio/audiosource.h"
#include "engine/data/files.h"
#include "game/pets/pethatching.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/timeaway.h"
#include "game/wallet/playercontroller.h"
#include "services/analytics/vantel.h"
#include "services/base/deeplinkingmanager.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

bool IsIn(const char* scene) {
    return engine::World::ActiveScene() == scene;
}

// Taps through the start screen that covers the room after a start, a restart or a repeated load.
// The second at the end lets the screen go, so that later taps reach the room. It adds 1.5 s of
// play, which the time sums further down have to allow for.
void Play(Game& game) {
    game.Run(500ms);  // the mask opens
    game.Tap("Play");
    game.Run(1s);
}

// Of the first pet, which lies in its egg.
float HatchTime() {
    // Looks the pet up anew at every call, so the result also holds after a restart. The value
    // falls as time passes, so "before - HatchTime()" is the number of seconds that reached the
    // egg. There must be a pet in the room, since front() of an empty list is undefined.
    return RoomPetBehaviour::PetsInRoom().front()->Hatching().GetHatchTime();
}

}  // namespace

// Without a scene name the game begins with the intro. The order matters here: the bar is awaited
// before the room, because it can no longer be seen once the scene has changed.
TEST(Start, LeadsThroughTheIntroToTheStartScreenAndIntoPlay) {
    Game game;
    EXPECT_TRUE(IsIn("Pexoverse_Intro"));
    EXPECT_FALSE(game.Find("Progress").IsActiveInHierarchy()) << "the bar comes with the puppy";
    game.RunUntil([&] { return game.Find("Progress").IsActiveInHierarchy(); });
    game.RunUntil([] { return IsIn("DogRoom"); });
    EXPECT_EQ(SavedStats::GetStringStat("last_scene", ""), "DogRoom");

    game.Run(1s);
    EXPECT_TRUE(game.Shows("Play"));
    // The start screen lies over a room that is already loaded, so the room has to ignore input
    // until Play is tapped.
    EXPECT_TRUE(GameManager::InputShouldBeBlocked());
    Play(game);
    EXPECT_FALSE(game.Find("Screen").IsActiveInHierarchy());
    EXPECT_FALSE(GameManager::InputShouldBeBlocked());
}

TEST(Start, IsSilentForWhoHasSwitchedTheSoundsOff) {
    Game game;
    // Runs the intro to its end and tells whether anything was audible at any moment of it. The
    // condition given to RunUntil does the listening as a side effect: it looks at the playing
    // sources each time it is asked, and "heard ||" keeps an earlier hit.
    const auto hearsTheIntro = [&] {
        bool heard = false;
        game.RunUntil([&] {
            // Asked before the loudness, so that a sound of the room itself is not counted as part
            // of the intro.
            if (IsIn("DogRoom")) return true;
            for (const auto& playing : engine::Audio::AllPlaying()) heard = heard || playing.loudness > 0;
            return false;
        });
        return heard;
    };
    EXPECT_TRUE(hearsTheIntro());
    game.Run(1s);
    game.Tap("/StartScreen/Screen/Panel/Sounds");
    game.Restart();
    // The switch was tapped in the run before, so silence here shows that the choice was saved and
    // is applied before the first sound of the intro.
    EXPECT_FALSE(hearsTheIntro());
}

TEST(Start, DoesNotWaitForAnIntroThatLacksItsBar) {
    Game game;
    game.Find("Progress").DestroyNow();
    game.RunUntil([] { return IsIn("DogRoom"); });
    // Takes whatever errors the missing bar has caused without judging them; what counts is that
    // the room was reached.
    game.TakeErrors();
}

TEST(Start, EverythingIsAsItWasLeft) {
    Game game("DogRoom");
    Play(game);
    // A new player starts with nothing, so 250 is also the sum expected after the restart. It
    // passes the mark of 200, which is why "200_gold_gained" must be 1 then.
    PlayerController::Instance()->PerformMoneyAddition(250);
    game.Tap("Pause");
    EXPECT_FALSE(game.Shows("/Interface/Places/Map")) << "something else could begin on the way to the pause";
    game.Run(1s);
    game.Tap("/StartScreen/Screen/Panel/Music");
    game.Restart();
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 250);
    EXPECT_EQ(SavedStats::GetStat("200_gold_gained"), 1);
    EXPECT_TRUE(SoundsController::GetMusicMuted());
    // The setting and the source that plays are checked apart: a saved flag alone would not keep
    // the music quiet after a restart.
    EXPECT_TRUE(game.Find("/Sounds/Music").Get<engine::AudioSource>()->mute);
    EXPECT_FALSE(SoundsController::GetSoundsMuted());
}

TEST(Start, LeadsBackToTheRoomThatWasLeft) {
    Game game;
    game.RunUntil([] { return IsIn("DogRoom"); });
    Play(game);
    ScenesManagement::Instance()->LoadScene(Scenes::CatRoom, true);
    game.RunUntil([] { return IsIn("CatRoom"); });
    game.Run(1s);
    EXPECT_FALSE(game.Shows("Play")) << "no start screen between two rooms";
    EXPECT_EQ(ScenesManagement::GetPreviousRoomName(), "DogRoom");
    // The last scene is now the cat room, so the new run has to end there instead of in the dog
    // room, and this time with a start screen.
    game.Restart();
    game.RunUntil([] { return IsIn("CatRoom"); });
    game.Run(1s);
    EXPECT_TRUE(game.Shows("Play"));
}

TEST(Start, GoesHomeWhenTheSceneLeftLastCannotBeShown) {
    Game game;
    // Runner is a scene that can be played, but a start does not lead back into it. In each round
    // the record must also be overwritten with DogRoom, or the next start would meet the same bad
    // name.
    for (const char* last : {"NoSuchScene", "Runner", "OddOneOut"}) {
        SavedStats::SetStringStat("last_scene", last);
        game.Restart();
        game.RunUntil([] { return IsIn("DogRoom"); });
        EXPECT_EQ(SavedStats::GetStringStat("last_scene", ""), "DogRoom") << last;
    }
}

TEST(TimeAway, ReachesThePetsOnceHoweverPausesOverlap) {
    Game game("DogRoom");
    const double before = HatchTime();
    game.Run(10s);     // behind the start screen
    game.Pause(100s);  // the app in the background meanwhile
    // 10 s behind the start screen and 100 s in the background make 110. Time counted by both the
    // running game and the pause would give more.
    EXPECT_NEAR(before - HatchTime(), 110, 1);
    game.Run(10s);
    Play(game);
    // 110 s so far, 10 s more of waiting and the 1.5 s of Play() make 121.5, which lies within 121
    // ± 2.
    EXPECT_NEAR(before - HatchTime(), 121, 2);

    const double since = TimeAway::Now();
    game.Pause(50s);
    // The pause has already brought its 50 s to the egg. Crediting the same stretch twice more
    // must add nothing: 121 + 50 = 171, where counting it three times would give 271.
    TimeAway::Credit(since);
    TimeAway::Credit(since);
    EXPECT_NEAR(before - HatchTime(), 171, 2);
}

TEST(TimeAway, ReachesThePetsOfWhoClosesTheGameWithoutComingBack) {
    Game game("DogRoom");
    const double before = HatchTime();
    // The app goes to the background and does not come back: time is skipped and the game
    // restarted without SetPaused(false), so the next run has to make up for the 50 s.
    game.App().SetPaused(true);
    engine::Time::Skip(50);
    game.Restart();
    EXPECT_NEAR(before - HatchTime(), 50, 1) << "in the background";
    game.Run(50s);
    game.Restart();
    EXPECT_NEAR(before - HatchTime(), 100, 2) << "behind the start screen";
    Play(game);
    game.Tap("Pause");
    game.Run(50s);
    game.Restart();
    // The sum runs on through the whole test: 100 s from before, 1.5 s for Play() and 50 s behind
    // the pause screen make about 152. The tolerance grows by a second per stage, as small delays
    // add up.
    EXPECT_NEAR(before - HatchTime(), 152, 3) << "behind the pause screen";
    game.Run(50s);
    // The egg is read right after Kill(), so the game is up again by then, just as after
    // Restart().
    game.Kill();
    EXPECT_NEAR(before - HatchTime(), 202, 4) << "killed behind the start screen";
    game.Run(50s);
    game.App().SetPaused(true);
    game.Kill();
    EXPECT_NEAR(before - HatchTime(), 252, 5) << "killed in the background after that";
}

TEST(Scenes, ChangeBehindTheMaskWithEverythingSaved) {
    Game game("DogRoom");
    Play(game);
    ScenesManagement& scenes = *ScenesManagement::Instance();
    std::vector<std::string> pages;
    services::Vantel::OnPageView().Add([&](const std::string& page) { pages.push_back(page); });

    bool covered = false;
    // The return value tells whether the fade was accepted, and the callback runs once the mask
    // covers the screen. The second call comes while the mask is still moving and is refused.
    EXPECT_TRUE(scenes.FadeInScreen("DogRoom", false, [&] { covered = true; }));
    EXPECT_FALSE(scenes.FadeInScreen("DogRoom", false, {})) << "one at a time";
    game.Run(400ms);
    EXPECT_TRUE(covered);
    EXPECT_FALSE(game.Shows("Pause"));
    scenes.FadeOut();
    game.Run(400ms);
    EXPECT_TRUE(game.Shows("Pause"));

    PlayerController::Instance()->PerformMoneyAddition(10);
    scenes.LoadScene(Scenes::DogRoom, true);
    // Comes while the first load is under way. The single entry in pages shows that one load took
    // place.
    scenes.LoadScene(Scenes::DogRoom, true);  // dropped
    game.Run(1s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 10);
    // Loading the scene that is already shown does not make it its own predecessor, so the
    // previous name stays empty.
    EXPECT_EQ(scenes.GetPreviousSceneName(), "");
    EXPECT_TRUE(scenes.WasLastScene(kRooms));
    EXPECT_THAT(pages, testing::ElementsAre("DogRoom"));
    EXPECT_TRUE(game.Shows("Play")) << "a scene loaded again waits for the player";
}

TEST(Scenes, ReportTheFirstAndEveryFifthEntry) {
    Game game("DogRoom");
    std::vector<std::string> sent;
    services::Vantel::OnEvent().Add([&](const services::Vantel::Event& event) { sent.push_back(event.label); });
    // Of 11 entries the 1st, 5th and 10th are reported and the 11th is not, which makes three
    // labels. The last argument is appended to each label.
    for (int i = 0; i < 11; ++i) ScenesManagement::SendEnterTimesEvent("Sanctuary", "test_enter_times", "_after_cats");
    EXPECT_THAT(sent, testing::ElementsAre("first_enter_time_after_cats", "entered_5_times_after_cats",
                                           "entered_10_times_after_cats"));
}

TEST(Links, OpenOnlyScenesOfTheGame) {
    Game game("DogRoom");
    Play(game);
    // Empties the list of errors, so that the one looked for at the end can come from the links
    // alone.
    game.TakeErrors();
    services::DeepLinkingManager& links = *services::DeepLinkingManager::Instance();
    const char* open = "snuffanest://deeplink/open?sceneName=DogRoom";
    links.OnDeepLinkActivated(open);
    // The mask begins to move within the call when a link is accepted, so no frame has to pass
    // before the check.
    EXPECT_FALSE(ScenesManagement::Instance()->IsMaskMoving()) << "players get no such links";
    auto& config = *engine::Assets::Load<services::DeepLinkConfigObject>("DeepLinks");
    // Switches the link on in the loaded configuration. Without this the refusals below would
    // prove nothing, as the correct link is refused too.
    config.platformDeepLinkData[0].deepLinks[2].enabled = true;
    // Each link departs from the accepted form in some way: the scene, the case of the key or of
    // the path, the scheme, a key given twice, the additive mode, or missing parts.
    for (const char* link :
         {"snuffanest://deeplink/open?sceneName=Gallery", "snuffanest://deeplink/open?SceneName=DogRoom",
          "snuffanest://deeplink/Open?sceneName=DogRoom", "other://deeplink/open?sceneName=DogRoom",
          "snuffanest://deeplink/open?sceneName=DogRoom&sceneName=CatRoom",
          "snuffanest://deeplink/open?sceneName=DogRoom&loadMode=Additive", "snuffanest", ""}) {
        links.OnDeepLinkActivated(link);
        EXPECT_FALSE(ScenesManagement::Instance()->IsMaskMoving()) << link;
    }
    // Scheme and host may differ in case, a slash may end the path, and %52 is decoded to R,
    // giving DogRoom. An unknown load mode is reported as an error but does not stop the link,
    // unlike Additive above.
    links.OnDeepLinkActivated("Snuffanest://DeepLink/open/?sceneName=Dog%52oom&loadMode=Sideways");
    EXPECT_TRUE(ScenesManagement::Instance()->IsMaskMoving());
    EXPECT_THAT(game.TakeErrors(), testing::Contains(testing::HasSubstr("Sideways")));
}

TEST(News, AreForPlayersWhoKnewTheGameBeforeAndShowOnce) {
    const std::string news = "/Interface/Panels/NewContent";
    Game game("DogRoom");
    game.Run(100ms);
    EXPECT_FALSE(engine::World::Find(news)) << "all is new to a new player";
    // Turns the new player into one who knew the game before. The panel's own mark is set back to
    // 0, so that the next start has news to show.
    SavedStats::SetStat("finished_tutorial_event_sent", 1);
    SavedStats::SetStat("garden_update_panel_shown", 0);
    game.Restart();
    Play(game);
    game.Tap(news + "/News/Close");
    game.Run(500ms);
    EXPECT_FALSE(engine::World::Find(news));
    EXPECT_FALSE(PlayerController::IsNewPlayer());
    // Nothing is reset this time, so the panel must stay away because it was shown in the run
    // before.
    game.Restart();
    game.Run(100ms);
    EXPECT_FALSE(engine::World::Find(news));
}
