// The ball game, played through.

#include <gmock/gmock.h>

#include "game/shell/savedstats.h"
#include "tests/game/minigames/throw.h"

using namespace game::throwing;

namespace {

// Lets a ThrowPlayer play twenty levels in turn, repeating a lost one, and reads from the saved
// level whether each was won.
TEST(ThrowLevels, FirstTwentyCanBeWon) {
    Game game("BubbleShooter");
    engine::Random::Seed(3);
    game.Run(3s);
    int lost = 0;
    for (int level = 1; level <= 20;) {
        ThrowPlayer player(game, 1);
        player.Play();
        game.Run(2s);
        const bool won = game::SavedStats::GetStat("current_bubble_shooter_lvl") == level;
        printf("level %d %s with %d balls\n", level, won ? "won" : "lost", player.Balls());
        if (won) lost = 0, ++level;
        // A win resets the count, so eight losses are allowed for each level. Here !won adds 1
        // after a loss and 0 after a win.
        ASSERT_LE(lost += !won, 8) << "in level " << level;
        if (!won) {
            game.Tap("/Game/Panels/Continue/Close");
            game.Run(2s);
        }
        game.Tap(won ? "/Game/Panels/Win/Next" : "/Game/Panels/Loss/Again");
        game.Run(5s);
    }
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

}  // namespace
