// Litter gathers in the rooms and pays when it is cleaned up.

#include <gtest/gtest.h>

#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/props/trash.h"
#include "game/props/trashcontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/coin.h"
#include "game/wallet/coincontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

// Searches the scene anew at each call, so a list taken earlier does not show pieces that came or
// went since.
std::vector<Trash*> Litter() {
    return engine::World::FindAll<Trash>();
}

}  // namespace

TEST(Litter, GathersWhileThePlayerIsAwayAndPaysWhenItIsTapped) {
    Game play("CatRoom");
    // Asked before Hatch, because litter needs a pet that lives in the room.
    EXPECT_TRUE(Litter().empty()) << "nobody lives here yet";
    Hatch(play);
    ScenesManagement::Instance()->LoadScene(Scenes::BunnyRoom, false);
    play.Run(1s);
    // Three hours pass on the clock while another room is open; the five pieces must be there on
    // return, without being played for.
    engine::Time::Skip(3 * 3600);
    ScenesManagement::Instance()->LoadScene(Scenes::CatRoom, false);
    play.Run(1s);
    // An ASSERT, since front() below needs at least one piece.
    ASSERT_EQ(Litter().size(), 5u);

    CloseDailyBonus();
    TestRemoveNeeds();
    engine::GameObject& piece = Litter().front()->object();
    // All pieces may share a name, so this one gets its own for Tap to find, and is put where the
    // camera sees it.
    piece.name = "Piece";
    piece.SetPosition({2.5f, 0, 0.8f});
    const int money = PlayerController::GetPlayer()->GetMoney();
    play.Tap("Piece");
    play.Run(3s);
    EXPECT_EQ(Litter().size(), 4u);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), money + 5);
    play.Restart();
    PressPlay(play);
    // Still four: the piece that was paid for does not come back, and the restart adds none.
    EXPECT_EQ(Litter().size(), 4u);
}

TEST(Litter, ShowsUpOutOfSightWhileThePlayerPlays) {
    Game play("BunnyRoom");
    Hatch(play);
    // Each round runs one second and looks only when the number has changed, so a new piece is
    // checked against the view soon after it appears. The loop ends once three have been seen.
    for (std::size_t seen = 0; seen < 3;) {
        play.Run(1s, 100ms);
        const auto pieces = Litter();
        if (pieces.size() == seen) continue;
        seen = pieces.size();
        const auto [left, right] = CameraMovementController::Instance()->GetCameraXOutsideBounds();
        const float x = pieces.back()->object().Position().x;
        // A piece exactly on the edge of the view still counts as out of sight.
        EXPECT_TRUE(x <= left || x >= right) << x;
    }
}

TEST(Litter, LiesBesideTheButtonsAtTheEndsOfTheRoom) {
    Game play("DogRoom");
    Hatch(play);
    TestRemoveNeeds();
    CameraMovementController::The().UpdateHorizontalPosition(0);
    play.Frame();
    TrashController::The().SpawnTrashOutsideCameraView();
    engine::GameObject& piece = Litter().back()->object();
    for (const char* end : {"/Litter/From", "/Litter/To"}) {
        piece.SetPosition(play.Find(end).Position());
        // Twice the piece's x asks for a view farther out than the piece, on either side of the
        // middle: for one at 10 that is 20, for one at -10 it is -20. So the end of the room is
        // tested with the view pushed towards it.
        CameraMovementController::The().UpdateHorizontalPosition(piece.Position().x * 2);
        play.Frame();
        // The point is raised by 0.2 so that the touch meets the body of the piece and not the
        // spot on the floor where it stands.
        const engine::Vec3 pixels = engine::Camera::Main()->WorldToScreen(piece.Position() + engine::Vec3(0, 0.2f, 0));
        // HitTest answers with what a finger would reach there, so a button lying over the piece
        // would be returned in its place and fail the test.
        EXPECT_EQ(engine::HitTest({pixels.x, pixels.y}).object, engine::Ref(&piece)) << end;
    }
}

TEST(Litter, AndCoinsLieWithinReachWhereAToyStands) {
    Game play("DogRoom");
    Hatch(play);
    const float x = play.Find("/Toys/HowlMeter").Position().x;
    CameraMovementController::The().UpdateHorizontalPosition(-14);
    play.Frame();
    TrashController::The().SpawnTrashOutsideCameraView();
    engine::GameObject& piece = Litter().back()->object();
    // Only x is taken from the toy; the piece keeps the depth at which it was spawned, since that
    // decides whether it lies in front of the toy.
    piece.SetPosition({x, 0, piece.Position().z});
    CameraMovementController::The().UpdateHorizontalPosition(x);
    play.Frame();
    const auto touched = [](engine::Vec3 place) {
        const engine::Vec3 pixels = engine::Camera::Main()->WorldToScreen(place + engine::Vec3(0, 0.2f, 0));
        return engine::HitTest({pixels.x, pixels.y}).object;
    };
    EXPECT_EQ(touched(piece.Position()), engine::Ref(&piece));
    // Removed before the coins fall, so that it cannot take the touch meant for a coin.
    piece.Destroy();
    ActionControllerBase::GetSpecificAction(PetState::HowlMeter)->DropCoins(true);
    // Gives the coins time to fall before one is looked for and touched.
    play.Run(1500ms);
    engine::GameObject& coin = engine::World::FindAll<Coin>().back()->object();
    EXPECT_EQ(touched(coin.Position()), engine::Ref(&coin));
}
