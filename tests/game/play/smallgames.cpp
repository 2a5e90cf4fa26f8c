/*
 * Plays whichever small game is open, with a player object or random taps, until a panel with a
 * button asks what comes next. PlaySmallGame picks the strategy by the current scene, and the
 * helpers add up the time a child would have spent looking, which is returned and not run on the
 * game's clock. IsSmallGameRunning and AsksSomething tell the loops when to stop.
 */
#include "tests/game/play/smallgames.h"

#include "engine/core/input.h"
#include "engine/ui/button.h"
#include "game/shell/scenesmanagement.h"
#include "tests/game/minigames/bubbleshooter/bubbleshooter.h"
#include "tests/game/minigames/findbunnies/findbunnies.h"
#include "tests/game/minigames/findmissingobjects/findmissingobjects.h"
#include "tests/game/minigames/jumper/jumper.h"
#include "tests/game/minigames/match2/match2.h"
#include "tests/game/minigames/runner/runner.h"

using namespace game;

namespace {

// A scene without the panels object asks nothing, and neither does a panel that has no button.
bool AsksSomething() {
    const engine::GameObject* panels = engine::World::Find("/Game/Panels");
    return panels && panels->GetInChildren<engine::Button>();
}

// How long a child of five or six looks before it touches.
constexpr Bench::Seconds kMove = 3s, kThrow = 4s, kStolenThing = 3s, kHiddenBunny = 8s;

// A tenth of the screen is left free at each edge: in a window 1000 wide, x falls between 100 and
// 900.
void TapAnywhere(Bench& game) {
    game.Tap(engine::Random::Range(0.1f, 0.9f) * static_cast<float>(engine::Screen::Width()),
             engine::Random::Range(0.1f, 0.9f) * static_cast<float>(engine::Screen::Height()));
    game.Run(500ms);
}

Bench::Seconds PlayMissing(Bench& game, bool clumsy) {
    MissingPlayer player(game);
    Bench::Seconds looked(0);
    while (player.IsSearching() && !AsksSomething()) TapAnywhere(game);  // the search goes on after a film
    while (!AsksSomething() && player.WatchTheft()) {
        // Any wrong tap may bring up the panel that ends the game, so it is looked for before each
        // of the three and again before the things are taken back.
        for (int tries = clumsy ? 3 : 0; tries > 0 && !AsksSomething(); --tries) {
            player.TapWrong();
            game.Run(1s);
        }
        if (!AsksSomething()) {
            // Counted before TakeBack, while the things are still missing: two of them add 6
            // seconds.
            looked += kStolenThing * static_cast<double>(player.Missing().size());
            player.TakeBack();
        }
        game.Run(1s);
    }
    return looked;
}

// Only the careful child's moves cost time, 3 seconds for each that Play counts. The clumsy one
// taps at random until the level ends and adds nothing.
Bench::Seconds PlayMatch2(Bench& game, bool clumsy) {
    Match2Player player(game);
    if (!clumsy) return kMove * player.Play();
    while (IsSmallGameRunning() && player.Manager().IsLevelRunning()) TapAnywhere(game);
    return 0s;
}

Bench::Seconds PlayHidden(Bench& game) {
    BunnyFinder finder(game);
    finder.WaitForLevel();
    // The number is taken before the bunnies are searched for; nine of them make 72 seconds.
    const std::size_t bunnies = finder.Manager().BunniesInLevel().size();
    finder.Play();
    return kHiddenBunny * static_cast<double>(bunnies);
}

}  // namespace

bool IsSmallGameRunning() {
    // While the mask moves between scenes the game does not count as running, so no taps are spent
    // on it.
    return ScenesManagement::IsCurrentSceneMiniGame() && !ScenesManagement::The().IsMaskMoving() && !AsksSomething();
}

Bench::Seconds PlaySmallGame(Bench& game, bool clumsy) {
    Bench::Seconds thought(0);
    switch (ScenesManagement::GetCurrentScene()) {
        case Scenes::Runner:
            // The runner starts paused; its player takes over only once the dog runs.
            game.RunUntil([] { return !RunnerPlayer::Dog().GetPause(); });
            RunnerPlayer(game, clumsy ? 2 : 0.12f).Play();
            break;
        case Scenes::Jumper:
            JumperPlayer(game, clumsy ? 2 : 0.2f).Play();
            break;
        case Scenes::Match2:
            thought = PlayMatch2(game, clumsy);
            break;
        case Scenes::BubbleShooter:
            thought = kThrow * ThrowPlayer(game, clumsy ? 60 : 1).Play();
            break;
        case Scenes::FindMissingObjects:
            thought = PlayMissing(game, clumsy);
            break;
        case Scenes::FindBunnies:
            thought = PlayHidden(game);
            break;
        default:  // one that is newer than this child
            // The limit ends the loop even if no panel ever comes: 100 taps of half a second are
            // 50 seconds of play.
            for (int taps = 0; taps < 100 && IsSmallGameRunning(); ++taps) TapAnywhere(game);
    }
    game.Run(3s);
    return thought;
}
