// Match-two: its rules on boards written by hand, and the game played through.

#include <gmock/gmock.h>

#include <limits>
#include <map>
#include <random>

#include "engine/audio/audio.h"
#include "engine/audio/audioclip.h"
#include "engine/core/input.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/minigames/match2/hintcontroller.h"
#include "game/minigames/match2/hints.h"
#include "game/minigames/match2/levelgenerator.h"
#include "game/records/datamanager.h"
#include "game/records/player.h"
#include "game/records/savedstats.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/wallet/playercontroller.h"
#include "platform/ads/mediation.h"
#include "tests/bench/room.h"
#include "tests/game/minigames/match2/match2.h"

using namespace game::match2;
using game::Difficulty;
using testing::IsEmpty;

namespace {

// --- the rules -------------------------------------------------------------------------------------------------------

// a to d are treats, capital ones lie under ice; all else as in the files of boards. New treats are all 'e', unless
// told otherwise.
Board Written(const std::string& text, std::vector<TileType> available = {TileType::Item5}) {
    // The text is used twice: first with its treats turned into the layout's 'o' and 's', so that
    // Read gets a plain layout, then to give the pieces their types. A text that Read refuses
    // fails the test that wrote it.
    std::string shape = text;
    for (char& cell : shape) cell = cell >= 'a' && cell <= 'd' ? 'o' : cell >= 'A' && cell <= 'D' ? 's' : cell;
    LevelLayout layout;
    EXPECT_EQ(layout.Read(shape), "");
    // The goal is five of 'a' and there are ten turns; the tap and hint cases below count on both.
    Board board(layout, std::move(available), {{TileType::Item1, 5}}, 10);
    std::size_t next = 0;
    for (const char cell : text) {
        if (cell == '\n') continue;
        // Pieces are matched to characters by order alone, so the board has to list one for each
        // cell, line by line, power-ups included.
        const auto& piece = board.CurrentTiles()[next++];
        // Setting bit 32 makes a capital small: 'C' (67) becomes 'c' (99), which is 2 past 'a' and
        // so the second type after Item1. The marks of power-ups are not letters, so those pieces
        // keep what the board gave them.
        if (std::isalpha(cell))
            piece->type = static_cast<TileType>(static_cast<int>(TileType::Item1) + (cell | 32) - 'a');
    }
    return board;
}

// The way back from Written, to compare whole boards at once. It is not exact: all kinds of
// power-up give '*', so "bc|" comes back as "bc*", and a cell without a piece gives '.'.
std::string Shape(const Board& board) {
    std::string text;
    for (int line = 0; line < board.Lines(); ++line) {
        for (int column = 0; column < board.Columns(); ++column) {
            const Piece* piece = board.FindTileByIndex(line, column);
            const int letter = piece ? static_cast<int>(piece->type) - static_cast<int>(TileType::Item1) : 0;
            text += !piece ? '.' : piece->IsPowerup() ? '*' : static_cast<char>((piece->isSpread ? 'A' : 'a') + letter);
        }
        text += '\n';
    }
    return text;
}

Turn Tap(Board& board, int line, int column) {
    // Line and column must name a filled cell, since the piece found there is dereferenced.
    return board.DestroySameAdjacentTiles(*board.FindTileByIndex(line, column));
}

struct TapCase {
    const char *name, *before;
    int line, column;
    const char* after;  // before anything falls
    int comboMoves = 0;
};

class Taps : public testing::TestWithParam<TapCase> {};

TEST_P(Taps, Clear) {
    const TapCase& tap = GetParam();
    Board board = Written(tap.before);
    const Turn turn = Tap(board, tap.line, tap.column);
    EXPECT_EQ(Shape(board), tap.after);
    EXPECT_EQ(turn.ComboMoves(), tap.comboMoves);
    // A tap that clears nothing costs no turn, so the ten from Written stay. Any other costs one,
    // however many power-ups it sets off.
    EXPECT_EQ(board.turnsLeft, turn.cleared.empty() ? 10 : 9);
}
// In the third case just 'B' thaws, as it alone touches a cleared tile by its side. In the sixth
// the row sets off the bomb at its end, which reaches one cell around itself and takes the 'c' and
// 'b' below; the power-up in the bottom corner is two lines away and stays. Two power-ups went off
// there, for one combo move; the last case sets off four, for two.
INSTANTIATE_TEST_SUITE_P(
    All, Taps,
    testing::Values(TapCase{"NothingWithoutAnEqualNeighbour", "ab\nba\n", 0, 0, "ab\nba\n"},
                    TapCase{"TheWholeGroupButNotAcrossCorners", "aab\nbab\nbba\n", 0, 0, "..b\nb.b\nbba\n"},
                    TapCase{"AndThawIceBesideTheGroup", "aaB\nbcA\nCbb\n", 0, 0, "..b\nbcA\nCbb\n"},
                    TapCase{"ThreeMoreRoundABombInTheCorner", "*bc\ncbc\nbcb\n", 0, 0, "..c\n..c\nbcb\n"},
                    TapCase{"AColumnAndThawItsIce", "a|c\ncBc\nbcb\n", 0, 1, "a.c\ncbc\nb.b\n"},
                    TapCase{"InWavesFromPowerupToPowerup", "-b*\nccb\nbc|\n", 0, 0, "...\nc..\nbc*\n", 1},
                    TapCase{"MorePowerupsForMoreMoves", "-|*\nc*b\nbcb\n", 0, 0, "...\n...\n...\n", 2}),
    [](const auto& tap) { return tap.param.name; });

// Plays boards of all shapes at random: whatever happens, no hole stays, and nothing lies where no cell is.
TEST(Board, FillsItselfAfterEachTurn) {
    Game game;
    const Levels& levels = *engine::Assets::Load<Levels>("Match2Levels");
    for (const DifficultyPreset& preset : levels.difficultyPresets)
        for (const auto& byDifficulty : preset.difficultyVariations)
            for (const auto& byType : byDifficulty.layoutVariations)
                for (const Layout& layout : byType.levelLayouts) {
                    // Goals and turns are left empty, as moves are taken straight from the board
                    // and the checks look just at where pieces lie.
                    Board board(*layout.levelLayout, byDifficulty.tilePool, {}, 0);
                    const std::size_t cells = board.CurrentTiles().size();
                    ASSERT_TRUE(board.ReshuffleBoard(true));
                    for (int i = 0; i < 20; ++i) {
                        std::vector<Pieces> moves = board.FindMoves();
                        if (moves.empty() && !board.ReshuffleBoard(false)) break;  // all is ice
                        // Mixing changes which tiles touch, so the groups must be sought again;
                        // the old list is empty and offers nothing to draw from.
                        if (moves.empty()) moves = board.FindMoves();
                        const Turn turn = board.DestroySameAdjacentTiles(*engine::Random::Any(moves).front());
                        // The order matters: what is left falls, new tiles come in, and these
                        // settle too. The reward and the spreading ice come last, when the holes
                        // are filled.
                        board.RearrangeCurrentTiles();
                        board.SpawnNewTiles(turn);
                        board.RearrangeCurrentTiles();
                        board.CheckForPowerupReward(turn);
                        board.PopulateSpreadTiles(1);
                        // Counts the different cells in use. If two pieces share a cell or a piece
                        // is lost, the map ends up smaller than the number of cells taken before
                        // the first move.
                        std::map<std::pair<int, int>, int> places;
                        for (const auto& piece : board.CurrentTiles()) ++places[{piece->lineIndex, piece->columnIndex}];
                        ASSERT_EQ(places.size(), cells) << layout.levelLayout->name << "\n" << Shape(board);
                        // The keys are sorted by line first, so the first one holds the topmost
                        // line. A negative line would mean a piece left above the board.
                        ASSERT_GE(places.begin()->first.first, 0) << layout.levelLayout->name;
                    }
                }
}

TEST(Board, LeavesAPowerupForSixAndIceThatSpreads) {
    // Five equal tiles leave no power-up, six do, and it lies where the tap was, in column 2. On a
    // single line nothing can fall, so new tiles are spawned right after the tap.
    for (const auto& [text, rewarded] : {std::pair("aaaaab\n", false), std::pair("aaaaaa\n", true)}) {
        Board board = Written(text);
        const Turn turn = Tap(board, 0, 2);
        board.SpawnNewTiles(turn);
        board.RearrangeCurrentTiles();
        EXPECT_EQ(board.CheckForPowerupReward(turn).powerup != nullptr, rewarded);
        EXPECT_EQ(board.FindTileByIndex(0, 2)->IsPowerup(), rewarded);
    }
    // Ice spreads by one tile after a turn that thawed none. On the second board the group touches
    // 'B' and thaws it, which holds the ice back for this turn although 'D' is still frozen.
    for (const auto& [text, frozen] : {std::pair("aab\nbcD\n", 1u), std::pair("aaB\nbcD\n", 0u)}) {
        Board board = Written(text);
        Tap(board, 0, 0);
        EXPECT_EQ(board.PopulateSpreadTiles(1).size(), frozen) << text;
    }
}

TEST(Board, IsReshuffledOnlyWhereThatHelps) {
    // No equal free tiles touch at first. Five free cells with two kinds can be laid so that some
    // do, and the frozen corner has to stay frozen through the mixing.
    Board board = Written("abA\nbab\n", {TileType::Item1, TileType::Item2});
    EXPECT_TRUE(board.ReshuffleBoard(false));
    EXPECT_GT(board.CountPossibleTurns(), 0);
    EXPECT_TRUE(board.FindTileByIndex(0, 2)->isSpread);

    // The two free tiles lie in opposite corners with ice between them, so no exchange can make a
    // pair. Once the four frozen ones are thawed there is still no pair side by side, but mixing
    // can now make one.
    Board frozen = Written("aBC\nDCa\n");
    EXPECT_FALSE(frozen.ReshuffleBoard(false));
    EXPECT_TRUE(frozen.CouldHaveMoves());
    EXPECT_EQ(frozen.ThawAll().size(), 4u);
    EXPECT_TRUE(frozen.ReshuffleBoard(false));
}

struct HintCase {
    const char *name, *board;
    int turnsLeft;
    Lesson lesson;
    char suggested;  // '*': the last power-up
};

class Hints : public testing::TestWithParam<HintCase> {};

TEST_P(Hints, Suggest) {
    const HintCase& hint = GetParam();
    Board board = Written(hint.board);
    board.turnsLeft = hint.turnsLeft;
    // The first piece is enough to tell the hints apart, since each case expects another type or a
    // power-up.
    const Piece& piece = *ChooseHint(board, hint.lesson).suggested.front();
    const int type = static_cast<int>(piece.type) - static_cast<int>(TileType::Item1);
    EXPECT_EQ(piece.IsPowerup() ? '*' : 'a' + type, hint.suggested);
}
// The pairs of cases mark the limits. Ten of 'b' beat two wished for 'a' with 6 turns left but not
// with 5, while three of 'b' do not even with 10. Five power-ups are suggested with 3 turns left
// but not with 2. A lesson outweighs this: Goals keeps to 'a' where the same board would otherwise
// give 'b'.
INSTANTIATE_TEST_SUITE_P(All, Hints,  // 'a' is wished for
                         testing::Values(HintCase{"WhatIsWishedFor", "aabbb\n", 10, Lesson::None, 'a'},
                                         HintCase{"MuchLargerGroupsWhileThereIsTime", "aabbbbb\ncdbbbbb\n", 6,
                                                  Lesson::None, 'b'},
                                         HintCase{"WishesToABeginner", "aabbbbb\ncdbbbbb\n", 6, Lesson::Goals, 'a'},
                                         HintCase{"WishesWhenTimeRunsOut", "aabbbbb\ncdbbbbb\n", 5, Lesson::None, 'a'},
                                         HintCase{"APowerupToTeachIt", "aa*bb\n", 10, Lesson::Powerups, '*'},
                                         HintCase{"PowerupsWhenThereAreMany", "aa*|-*|\n", 3, Lesson::None, '*'},
                                         HintCase{"NotForTheLastTurns", "aa*|-*|\n", 2, Lesson::None, 'a'},
                                         HintCase{"APowerupWhenNothingIsWishedFor", "bb*cd\n", 10, Lesson::None, '*'}),
                         [](const auto& hint) { return hint.param.name; });

// --- levels ----------------------------------------------------------------------------------------------------------

TEST(Levels, GoOnForEver) {
    Levels levels;
    // Past the end of the thirty entries the last twelve, 18 to 29, come round again. Level 41 is
    // 11 past 30 and gives 18 + 11 = 29, level 42 begins again at 18, and 2,000,000,000 is 2 into
    // its round, hence 20.
    levels.levelParams.resize(30);
    const std::map<int, int> expected{{0, 0}, {29, 29}, {30, 18}, {41, 29}, {42, 18}, {2'000'000'000, 20}};
    for (const auto& [level, index] : expected) EXPECT_EQ(levels.GetLevelParamIndex(level), index) << level;

    // With entry 11 hard, layouts are dealt out within each difficulty. Counted from level 10,
    // level 11 is the first hard one (0), 12 the second of the others (1), and 13 the third, which
    // wraps to 0 with two layouts.
    levels.levelParams[11].difficulty = Difficulty::Hard;
    EXPECT_EQ(levels.FindLayoutIndex(10, 10, 2), 0);
    EXPECT_EQ(levels.FindLayoutIndex(10, 11, 2), 0);
    EXPECT_EQ(levels.FindLayoutIndex(10, 12, 2), 1);
    EXPECT_EQ(levels.FindLayoutIndex(10, 13, 2), 0);
    // Entry 11 lies outside the recurring 18 to 29, so from level 12 on all share one difficulty
    // and the count is a plain difference.
    EXPECT_EQ(levels.FindLayoutIndex(12, 2'000'000'000, 7), (2'000'000'000 - 12) % 7) << "and takes no time";

    // Five entries are fewer than the twelve that recur. The same sum gives 5 - 12 + 0 = -7 for
    // level 5, which is expected to be held at 0, and -7 + 11 = 4 for level 16.
    levels.levelParams.resize(5);
    EXPECT_EQ(levels.GetLevelParamIndex(5), 0);
    EXPECT_EQ(levels.GetLevelParamIndex(16), 4);
}

TEST(Levels, GiveEachLayoutATurnBeforeOneReturns) {
    Game game;
    const auto named = [](std::initializer_list<const char*> names) {
        std::vector<Layout> layouts;
        for (const char* name : names) layouts.push_back({engine::Assets::Load<LevelLayout>(name)});
        return layouts;
    };
    const auto left = [&](std::initializer_list<const char*> all, std::initializer_list<const char*> used) {
        LevelData record;
        for (const char* name : used) record.AddToSpawnedLayouts({}, name);
        // Use under another difficulty must not count: in the first case below board-01 is still
        // on offer.
        record.AddToSpawnedLayouts({Difficulty::Hard, LevelType::TypeNormal}, "board-01");
        std::string names;
        // Character 7 of "board-01" is its last digit, so the layouts left read as "123".
        for (const Layout& layout : record.FilterAvailableLayouts({}, named(all))) names += layout.levelLayout->name[7];
        return names;
    };
    EXPECT_EQ(left({"board-01", "board-02", "board-03"}, {}), "123");
    EXPECT_EQ(left({"board-01", "board-02", "board-03"}, {"board-01", "board-02"}), "3");
    // When all have been used a new round begins, but without the latest, so that board-03 does
    // not come twice running. A single layout has to repeat, as there is no other.
    EXPECT_EQ(left({"board-01", "board-02", "board-03"}, {"board-01", "board-02", "board-03"}), "12");
    EXPECT_EQ(left({"board-01"}, {"board-01"}), "1");
}

TEST(Levels, PayMoreWhenTheyAreHardAndWonEarly) {
    struct Case {
        int level, turnsLeft;
        Difficulty difficulty;
        float factor;
        int coins;
    };
    // The first four rows vary one thing at a time on level 5: four turns left are worth 3 coins
    // (17 against 14), Medium 10 more and Hard 24 more. The factor comes on top and the result is
    // a whole number: 17 * 0.91 = 15.47 pays 15.
    for (const Case& won : {Case{5, 4, Difficulty::Easy, 1, 17}, Case{5, 0, Difficulty::Easy, 1, 14},
                            Case{5, 0, Difficulty::Medium, 1, 24}, Case{5, 0, Difficulty::Hard, 1, 38},
                            Case{7, 0, Difficulty::Easy, 1, 36}, Case{0, 3, Difficulty::Easy, 1, 25},
                            Case{9, 0, Difficulty::Easy, 1, 50}, Case{99, 0, Difficulty::Easy, 0.91f, 100},
                            Case{5, 4, Difficulty::Easy, 0.91f, 15}, Case{3, 0, Difficulty::Easy, 0.91f, 45}})
        EXPECT_EQ(CalculateReward(won.level, won.turnsLeft, won.difficulty, won.factor), won.coins)
            << won.level << " with " << won.turnsLeft;
}

// --- the game --------------------------------------------------------------------------------------------------------

class Match2 : public testing::Test {
protected:
    Match2() { game.Run(2s); }

    void LeaveWonLevel() {
        game.RunUntil([this] { return game.Shows("/Game/Panels/Win/Next"); });
        game.Run(2s);
        game.Tap("/Game/Panels/Win/Next");
        game.Run(3s);
        // An ad does not follow every win, so it is ended only when something covers the game.
        if (game.App().Covering()) game.EndAd(true);
        game.Run(1s);
    }
    // The next tap wins the level, or loses it.
    void TapLastTurn(bool won) {
        game.RunUntil([this] { return player.Manager().IsInputAllowed(); });
        // Choose weighs the goals, so they are rewritten after it has picked; the picked type then
        // becomes the goal. One tile of it is enough to win, while a thousand are out of reach for
        // the single turn that the tap uses up.
        const Piece& piece = player.Choose();
        player.Board().turnsLeft = 1;
        player.Board().goals = {{piece.type, won ? 1 : 1000}};
        player.TapOn(piece);
        game.RunUntil([this] { return !player.Manager().IsLevelRunning(); });
    }
    // A tile that nothing matches, and below it one that can be taken.
    std::pair<const Piece*, const Piece*> AloneAndBelow() const {
        // Taking the lower tile makes the upper one fall, which lets a test catch a tile in
        // motion. Power-ups are passed over as the lower tile, since they might clear the upper
        // one as well.
        const std::vector<Pieces> moves = player.Board().FindMoves();
        const auto matches = [&moves](Piece* piece) {
            return std::ranges::any_of(moves, [=](const Pieces& m) { return std::ranges::find(m, piece) != m.end(); });
        };
        for (const Pieces& move : moves)
            for (const Piece* piece : move) {
                // Lines count downwards, so one less is the cell above.
                Piece* above = player.Board().FindTileByIndex(piece->lineIndex - 1, piece->columnIndex, true, true);
                if (above && !matches(above) && !piece->IsPowerup()) return {above, piece};
            }
        // Ends the test with a message, so callers need not check for null.
        throw std::runtime_error("everything matches");
    }
    // Comes from the saved record and not from the manager, so the tests see what would outlast
    // the app.
    static int Level() { return LevelData::Load()->currentLevel; }
    static std::size_t Presents() {
        const auto boxes = game::DataManager::LoadData<game::CoinGiftBoxes>("DogsRoom_gained_coin_gift_boxes");
        // Without a record no box has been gained yet, which counts as none.
        return boxes ? boxes->giftBoxes.size() : 0;
    }
    static int Coins() { return game::PlayerController::GetPlayer()->GetMoney(); }

    // Must stay before the player, which keeps a reference to it: members are built in the order
    // of their declaration.
    Game game{"Match2"};
    Match2Player player{game};
};

TEST_F(Match2, FirstThirtyLevelsCanBeWonByAChild) {
    // Holds the limit on losses below against one fixed sequence of draws.
    engine::Random::Seed(5);
    int lost = 0;
    while (Level() < 30) {
        const int level = Level();
        player.Play();
        // A win raises the saved level, a loss leaves it, so this tells how the play ended.
        if (Level() > level) {
            LeaveWonLevel();
            continue;
        }
        // The count is not reset, so six losses are allowed in all thirty levels together, not in
        // each.
        ASSERT_LE(++lost, 6) << "in level " << level + 1;
        game.RunUntil([this] { return game.Shows("/Game/Panels/Continue/Close"); });
        game.Run(1s);  // it still pops up
        game.Tap("/Game/Panels/Continue/Close");
        game.Run(2s);
        game.Tap("/Game/Panels/Loss/Again");
        game.Run(2s);
        if (game.App().Covering()) game.EndAd(true);
    }
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

bool IsHeard(std::string_view sound) {
    const auto playing = engine::Audio::AllPlaying();
    // A clip that plays at loudness 0 does not count, so a muted sound is not taken for one that
    // is heard.
    return std::ranges::any_of(playing, [sound](const auto& p) { return p.loudness > 0 && p.clip->name == sound; });
}

TEST_F(Match2, HearsTheDogAgainWhenSoundsComeOnInALaterLevel) {
    game::SoundsController::The().MuteSounds();
    TapLastTurn(true);
    LeaveWonLevel();
    // The same call as before the win now turns the sounds on again. The dog of the later level
    // came in while they were off and has to follow the change.
    game::SoundsController::The().MuteSounds();
    game.Tap("/PetArea/Place/Behind/Dog");
    game.Run(100ms);
    EXPECT_TRUE(IsHeard("SN-dog-adult00idle4"));
}

TEST(Match2FromTheArcade, FeedsThePlayersOwnDog) {
    Game game("DogRoom");
    Hatch(game);
    Puppy().SetAttachedCompanion(game::CompanionBreed::Duck1);
    Puppy().DebugSetWalkToAction(game::PetState::Arcade);
    game.RunUntil([] { return game::PanelsController::Instance()->IsMiniGamePanelActive(); });
    game.Run(1s);
    game.Tap("/Interface/Panels/Arcade/Games/Match2");
    game.Run(4s);
    EXPECT_EQ(game.Find("/PetArea/Place/Behind/Dog").Get<engine::SkeletonAnimation>()->initialSkin, "retrieverChild");
    EXPECT_TRUE(game.Find("/PetArea/Place/CompanionSit/Duck").IsActiveInHierarchy());
    Match2Player player(game);
    // Feeding is watched through the scene: the tiles taken must put eight things under Food
    // before the test listens for a bite. The fixed wait between taps gives each move time to play
    // out.
    while (game.Find("/PetArea/Place/Food").Children().size() < 8) {
        player.TapOn(player.Choose());
        game.Run(1500ms);
    }
    game.RunUntil([] { return IsHeard("SN-crunch-01") || IsHeard("SN-crunch-02"); });

    auto* duck = game.Find("/PetArea/Place/CompanionSit/Duck").GetInChildren<game::AnimationsController>();
    // With one turn left the next move ends the level, won or lost; either will do here.
    player.Board().turnsLeft = 1;
    player.TapOn(player.Choose());
    game.RunUntil([duck] { return duck->GetAlpha() < 1; });  // the level has ended
    game.Tap("Pause");
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Again");
    game.Run(2s);
    // The duck fades when the level ends. It is the same object after the restart, so its alpha
    // has to be set back or it would stay faded in the new try.
    EXPECT_EQ(duck->GetAlpha(), 1);
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

TEST(Match2Board, LiesClearOfTheDogsCompanionAndWishInEveryWindow) {
    for (const Bench::Size screen : {Bench::Size{960, 720}, {1280, 720}, {1600, 720}, {720, 1280}}) {
        // The window size is fixed when the game is made, so each size gets a game of its own.
        Game game("Match2", false, screen);
        game.Run(2s);
        const engine::Rect board = Match2Player::Manager().SpawnedLevel().Area();
        const engine::Vec3 corner = engine::Camera::Main()->WorldToScreen({board.x + board.width, board.y, 0});
        for (const char* name :
             {"/PetArea/Place/CompanionSit", "/PetArea/Place/CompanionFly", "/PetArea/Place/Bubble"}) {
            const engine::Vec3 place = engine::Camera::Main()->WorldToScreen(game.Find(name).Position());
            // The corner is the right edge of the board at its smaller y. Being more than 40 to
            // the right of it or more than 80 under it in y is enough; both are not needed.
            EXPECT_TRUE(place.x > corner.x + 40 || place.y < corner.y - 80) << name << " " << screen.width;
        }
    }
}

// A child that taps wherever it likes, mostly on the board. With --gtest_shuffle it plays differently every time.
TEST_F(Match2, TakesAnyTap) {
    // Without shuffling the seed is 0 and the taps are the same each time. To repeat the taps of a
    // shuffled run, give --gtest_random_seed along with --gtest_shuffle.
    std::mt19937 random(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    const auto below = [&random](float limit) { return std::uniform_real_distribution<float>(0, limit)(random); };
    // Reaches levels 0 to 39, so also some past the first thirty.
    player.Manager().SpawnSpecificLevel(static_cast<int>(below(40)));
    // Measured in unscaled time, so that slowing or stopping the game's clock cannot keep the loop
    // from ending.
    for (double end = engine::Time::UnscaledNow() + 90; engine::Time::UnscaledNow() < end;) {
        // Half of the ads are ended with success and half without, so both ways on are taken.
        if (game.App().Covering()) game.EndAd(below(2) < 1);
        const auto width = static_cast<float>(engine::Screen::Width()),
                   height = static_cast<float>(engine::Screen::Height());
        const bool onBoard = below(10) < 7;
        // Aims between 200 and 770 across and between 40 and 650 in y; the other three taps in ten
        // may land anywhere, panels and buttons included.
        const engine::Vec2 anywhere(below(width), below(height)), board(200 + below(570), 40 + below(610));
        game.Press(onBoard ? board : anywhere);
        game.Run(Bench::Seconds(below(0.2f)));
        game.Release();
        game.Run(Bench::Seconds(below(0.6f)));
        if (below(60) < 1) game.Pause(5s);
    }
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

// What is saved when the level is won is all that is left when the app is killed then.
TEST_F(Match2, PaysAndMovesOnInTheSameMomentAndOnce) {
    player.Manager().SpawnSpecificLevel(3);
    game.Run(1s);
    TapLastTurn(true);
    // One frame after the end of the level the new level and the present must both be in the saved
    // records, well before the win panel opens.
    game.Frame();
    EXPECT_EQ(Level(), 4);
    EXPECT_EQ(Presents(), 1u);

    game.Tap("Pause");  // leaves before the panel opens
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Resume");
    game.Run(200ms);
    EXPECT_FALSE(player.Manager().IsInputAllowed()) << "the board is done with";
    game.Tap("Pause");
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Again");
    game.Run(10s);
    // Playing on after leaving by the pause panel must neither pay a second time nor move on by
    // another level.
    EXPECT_EQ(Level(), 4);
    EXPECT_EQ(Presents(), 1u);
    EXPECT_TRUE(player.Manager().IsInputAllowed());
}

TEST_F(Match2, NoTileStaysAskewOrGreyAfterAHint) {
    player.Manager().SpawnSpecificLevel(5);
    game.Run(10s);  // a hint shows
    auto [alone, below] = AloneAndBelow();
    const engine::Ref<Tile> refused = alone->tile;
    // The lone tile is refused and starts to shake; taking the tile below at once makes it fall in
    // the middle of that. It must stand straight from then on.
    player.TapOn(*alone);
    player.TapOn(*below);
    EXPECT_EQ(refused->object().LocalEuler().z, 0);

    game.Run(2s);
    // The first move has changed the board, so the pair is sought again.
    std::tie(alone, below) = AloneAndBelow();
    const auto& picture = alone->tile->Need<engine::SpriteRenderer>();
    const float grey = HintController::The().grayOutColor.r;
    // Waits for the full grey and then for the first step back, so that the next tap falls into
    // the fade. If the fade were just cut off there, the tile would keep a shade of grey.
    game.RunUntil([&] { return picture.color.r == grey; });
    game.RunUntil([&] { return picture.color.r > grey; });  // the hint ends
    player.TapOn(*below);
    game.Run(1s);
    EXPECT_EQ(picture.color.r, 1);
}

TEST_F(Match2, AMixedBoardAppearsAtOnce) {
    player.Manager().SpawnSpecificLevel(5);
    game.Run(1s);
    const auto [above, below] = AloneAndBelow();
    const engine::GameObject& tile = above->tile->object();
    player.TapOn(*below);
    game.RunUntil([&tile] { return tile.LocalScale().y < tile.LocalScale().x; });  // it lands
    // Comes while the landing still squeezes the tile. The landing must not go on setting the
    // scale, or the tile would show before it appears anew.
    player.Manager().Reshufle();
    game.Frame();
    EXPECT_EQ(tile.LocalScale().x, 0) << "its turn in the wave is still to come";
}

TEST_F(Match2, CheersOnceForAGoal) {
    TapLastTurn(true);
    // Find throws when there is no such object, so these two lines ask whether the cheer is in the
    // scene.
    EXPECT_NO_THROW(game.Find("GoalMet"));
    LeaveWonLevel();
    EXPECT_ANY_THROW(game.Find("GoalMet")) << "the next level's goals are not met yet";
}

TEST_F(Match2, TakesPowerupsAlongToTheNextLevelOnly) {
    player.Manager().SpawnSpecificLevel(9);  // with some on its board
    game.Run(1s);
    TapLastTurn(true);
    game.RunUntil([this] { return game.Shows("/Game/Panels/Win/Next"); });
    const std::vector<PowerupPlace> left = player.Board().GetCurrentPowerups();
    // With nothing left over the loop below would pass without checking anything.
    ASSERT_THAT(left, testing::Not(IsEmpty()));
    LeaveWonLevel();
    for (const PowerupPlace& powerup : left)
        EXPECT_EQ(player.Board().FindTileByIndex(powerup.line, powerup.column)->powerupType, powerup.type);
    // Counts those brought along together with the level's own. Starting it again must drop the
    // former: with 2 brought along among 5, 3 remain.
    const std::size_t powerups = player.Board().GetCurrentPowerups().size();
    game.Tap("Pause");
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Again");
    game.Run(2s);
    if (game.App().Covering()) game.EndAd(true);
    EXPECT_EQ(player.Board().GetCurrentPowerups().size(), powerups - left.size());
}

TEST_F(Match2, OffersSevenMovesAndIsLostOnce) {
    game.Run(2s);
    TapLastTurn(false);
    game.RunUntil([this] { return game.Shows("/Game/Panels/Continue/Watch"); });
    game.Run(1s);
    for (const auto& piece : player.Board().CurrentTiles()) piece->isSpread = true;  // nobody pays for a dead board
    game.Tap("/Game/Panels/Continue/Watch");
    game.Frame();
    game.EndAd(true);
    game.Run(15s);
    // The film pays with seven turns, and the frozen board has to have a move again by the time
    // input is allowed.
    EXPECT_EQ(player.Board().turnsLeft, 7);
    EXPECT_GT(player.Board().CountPossibleTurns(), 0);
    EXPECT_TRUE(player.Manager().IsInputAllowed());

    const int coins = Coins();
    TapLastTurn(false);
    game.RunUntil([this] { return game.Shows("/Game/Panels/Continue/Watch"); });
    game.Run(1s);
    game.Tap("/Game/Panels/Continue/Watch");
    game.Frame();
    // A film that is broken off pays nothing, so the level is lost now, with five coins as
    // comfort.
    game.EndAd(false);
    game.Run(15s);
    EXPECT_TRUE(game.Shows("/Game/Panels/Loss/Again"));
    EXPECT_EQ(Coins(), coins + 5);
    // The turns ran out twice, but the first time the player went on, so just one loss is counted.
    EXPECT_EQ(game::SavedStats::GetStat("match2_level_lose_counter"), 1);
}

TEST_F(Match2, IsLostWhenThereIsNoFilmToGoOn) {
    const int coins = Coins();
    TapLastTurn(false);
    game.RunUntil([this] { return game.Shows("/Game/Panels/Continue/Watch"); });
    game.Run(1s);
    // Set right before the tap, so the offer is still made and the film is missing only when it is
    // asked for.
    platform::Mediation::SetMood(platform::Mediation::Mood::NoFill);
    game.Tap("/Game/Panels/Continue/Watch");
    game.Run(15s);
    EXPECT_EQ(Coins(), coins + 5);
    // The loss has been settled and paid by now, but its panel cannot be reached until the message
    // about the missing film is closed.
    EXPECT_FALSE(game.Shows("/Game/Panels/Loss/Again")) << "it lies below the news";
    game.Tap("/Game/Panels/NoAds/Close");
    game.Run(1s);
    game.Tap("/Game/Panels/Loss/Again");
    game.Run(2s);
    EXPECT_TRUE(player.Manager().IsInputAllowed());
}

TEST_F(Match2, KeepsTheLevelUntilItIsWonUnlessItsRecordIsDamaged) {
    player.Manager().SpawnSpecificLevel(12);
    game.Run(1s);
    const LevelConfiguration before = LevelData::Load()->levelConfig;
    game.Restart();
    game.Run(2s);
    const std::optional<LevelData> saved = LevelData::Load();
    EXPECT_EQ(saved->levelConfig.availableTilesNames, before.availableTilesNames);
    EXPECT_EQ(player.Board().turnsLeft, before.turnsLeft);
    EXPECT_EQ(player.Board().goals.size(), before.tilesPerGoal.size());

    const auto damage = [&](auto change) {
        // Each damage starts from the same good record, so they do not add up. The generator then
        // reads the record back as after a start, has to make a board with a move, and must leave
        // the level it chose in the saved record.
        LevelData record = *saved;
        change(record);
        record.Save();
        LevelGenerator generator(LevelData::Load());
        const int level = generator.CurrentLevel();
        EXPECT_GT(generator.GenerateLevel(level).CountPossibleTurns(), 0);
        EXPECT_EQ(Level(), level);
        return level;
    };
    // Damage to the configuration costs just the board: the player stays on level 12. A negative
    // level cannot be kept and becomes 0.
    EXPECT_EQ(damage([](LevelData& r) { r.levelConfig.layoutName = "board-99"; }), 12);
    EXPECT_EQ(damage([](LevelData& r) { r.levelConfig.tilesPerGoal.resize(50, 3); }), 12);
    EXPECT_EQ(damage([](LevelData& r) { r.levelConfig.availableTilesNames = {"Item99"}; }), 12);
    EXPECT_EQ(damage([](LevelData& r) { r.levelConfig.turnsLeft = -1; }), 12);
    EXPECT_EQ(damage([](LevelData& r) { r.levelConfig.tilesPerGoal[0] = 2'000'000'000; }), 12);
    EXPECT_LT(LevelData::Load()->levelConfig.tilesPerGoal[0], 100) << "nobody could win that";
    EXPECT_EQ(damage([](LevelData& r) { r.currentLevel = -7; }), 0);
    // No level is expected by number here; it is enough that the checks inside hold for the
    // largest int.
    damage([](LevelData& r) { r.currentLevel = std::numeric_limits<int>::max(); });
}

}  // namespace
