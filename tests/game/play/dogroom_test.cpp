/*
 * Plays through the dog room as a user would, with taps, drags and pauses in simulated time, and
 * checks what the interface and the camera then show. The fixture starts the game and presses
 * Play, so each test begins in the room. Objects are found by their path in the scene, and a run
 * follows most touches because panels and movements take time to finish. Some steps call the game
 * directly where waiting or earning would take too long.
 */
#include <gtest/gtest.h>

#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "game/console/pettests.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/panelscontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/game.h"

namespace game {
namespace {

// The order matters: kCards is built from kPanels.
const std::string kPanels = "/Interface/Panels/", kCards = kPanels + "PetShop/Sheet/List/Cards/";

class DogRoom : public testing::Test {
protected:
    // `game` is declared further down but is constructed before this body runs.
    DogRoom() {
        game.Run(1s);
        game.Tap("Play");
        game.Run(1s);
    }
    bool IsOpen(const std::string& panel) { return game.Find(kPanels + panel).IsActive(); }

    Game game{"DogRoom"};
};

TEST_F(DogRoom, AFingerPansTheRoomButNotBehindPanels) {
    // Returns how far the camera went along x. A positive distance drags the finger to the left,
    // which should move the view to the right; the two seconds let the movement come to rest
    // before it is measured.
    const auto panBy = [&](float pixels) {
        const float before = CameraMovementController::Instance()->GetCurrentPosition().x;
        game.Drag(engine::Vec2(700, 420), engine::Vec2(700 - pixels, 420));
        game.Run(2s);
        return CameraMovementController::Instance()->GetCurrentPosition().x - before;
    };
    EXPECT_GT(panBy(200), 2);
    EXPECT_LT(panBy(-200), -2);
    const engine::Vec2 button = game.PlaceOf("/Interface/Left/Pets");
    // The thumb is touch 1 and stays down during the next drag, which has to work as a second
    // finger beside it.
    engine::Input::QueueTouch(1, button, engine::TouchPhase::Began);
    game.Run(500ms);
    EXPECT_GT(panBy(200), 2) << "while a thumb rests on a button";
    engine::Input::QueueTouch(1, button, engine::TouchPhase::Ended);
    game.Run(1s);
    // Once the thumb is lifted from the button, the same drag must not move the camera at all,
    // hence the exact zero.
    EXPECT_EQ(panBy(200), 0);

    game.Tap("/Interface/Left/Pets");
    game.Run(1s);
    const engine::Vec2 card = game.PlaceOf(kCards + "dalmatian");
    const engine::Vec2 handle = game.PlaceOf(kPanels + "PetShop/Sheet/Handle");
    // The first finger stays down on the list while touch 1 taps the handle. It is released only
    // after the panel has had a second to close, so the last drag shows whether panning stayed
    // blocked.
    game.Press(card);
    game.MoveTo(card + engine::Vec2(100, 0));
    engine::Input::QueueTouch(1, handle, engine::TouchPhase::Began);
    game.Frame();
    engine::Input::QueueTouch(1, handle, engine::TouchPhase::Ended);
    game.Run(1s);
    game.Release();
    EXPECT_LT(panBy(-200), -2) << "after the list was closed under the finger that wiped it";
}

TEST_F(DogRoom, AWiderWindowShowsNothingBeyondTheRoom) {
    auto& camera = CameraMovementController::The();
    // Sends the view towards its right end, where a wider window would be the first to show what
    // lies beyond.
    camera.UpdateHorizontalPosition(100);
    game.Tap("/Interface/Left/Pets");
    game.Run(1s);
    game.Tap(kPanels + "PetShop/Sheet/Handle");
    game.Run(1s);
    engine::Screen::Set(1680, 720, {0, 0, 1680, 720});
    game.Run(100ms);
    // The limit is read after the resize, because it has to fit the new window; 0.01 allows for
    // rounding.
    EXPECT_LE(camera.GetCurrentPosition().x, camera.GetMaxMovementSize() + 0.01f);
}

TEST_F(DogRoom, ATappedEggHatchesAndItsCardShowsThePuppy) {
    game.Tap("/Interface/Left/Pets");
    game.Run(1s);
    EXPECT_TRUE(game.Find(kCards + "retriever/Cradle").IsActive());
    game.Tap(kPanels + "PetShop/Sheet/Handle");
    TestForceHatch();
    game.Run(1s);
    // Aims 0.6 units above the position of the pet and converts that point to the screen, since a
    // tap needs screen coordinates.
    game.Tap(engine::Vec2(engine::Camera::Main()->WorldToScreen(
        game.Find("/Pets/retriever holder/retriever").Position() + engine::Vec3(0, 0.6f, 0))));
    game.Run(4s);
    game.Tap("/Interface/Left/Pets");
    game.Run(1s);
    EXPECT_FALSE(game.Find(kCards + "retriever/Cradle").IsActive());
    const engine::GameObject& puppy = game.Find(kCards + "retriever/Pet");
    EXPECT_TRUE(puppy.IsActive());
    // Taken before the tap, as `puppy` is a reference and shows the current scale whenever it is
    // read.
    const float size = puppy.LocalScale().x;
    game.Tap(kCards + "retriever");
    game.Run(100ms);
    EXPECT_GT(puppy.LocalScale().x, size) << "it greets the player";
}

TEST_F(DogRoom, PetsAreBoughtFromTheSheet) {
    PlayerController::Instance()->PerformMoneyAddition(100);
    game.Run(1500ms);
    EXPECT_TRUE(game.Reads("100"));
    game.Tap("/Interface/Left/Pets");
    game.Run(1s);
    game.Tap(kCards + "dalmatian");
    game.Run(1500ms);
    // 100 coins less the price of 40.
    EXPECT_TRUE(game.Reads("60"));
    EXPECT_FALSE(IsOpen("PetShop"));
    EXPECT_TRUE(game.Find("/Pets/dalmatian holder/dalmatian").IsActive());

    // The purchase must survive a new start, so it has to come from the saved records and not from
    // memory.
    game.Restart();
    game.Run(1s);
    game.Tap("Play");
    game.Run(1s);
    game.Tap("/Interface/Left/Pets");
    game.Run(1s);
    EXPECT_TRUE(game.Find(kCards + "dalmatian/Owned").IsActive());
    EXPECT_FALSE(game.Find(kCards + "dalmatian/Price").IsActive());
}

TEST_F(DogRoom, EveryPanelLetsThePlayerOut) {
    game.Tap("/Interface/Left/Pets");
    game.Run(1s);
    game.Tap(kCards + "pomeranian");  // costs more than there is
    game.Run(1s);
    EXPECT_TRUE(IsOpen("GetCoins"));
    game.Tap(kPanels + "GetCoins/Close");
    game.Run(1s);
    EXPECT_FALSE(IsOpen("GetCoins"));
    game.Tap(kPanels + "PetShop/Sheet/Handle");
    game.Run(1s);
    EXPECT_FALSE(IsOpen("PetShop"));

    // Opened directly, as only the way out is tried here.
    game.Find(kPanels + "NoAds").SetActive(true);
    game.Run(1s);
    game.Tap(kPanels + "NoAds/Close");
    game.Run(1s);
    EXPECT_FALSE(PanelsController::Instance()->AnyPanelEnabled());
}

TEST_F(DogRoom, AFewWordsShrinkOnlyUntilTheyFillTheLine) {
    engine::Label& money = *game.Find("/Interface/Money").GetInChildren<engine::Label>();
    money.SetText("100 000");
    EXPECT_GT(money.Layout().Size().x, 0.9f * money.Rectangle().Size().x);
}

}  // namespace
}  // namespace game
