// From the arcade machine into a small game and back, with the pet that stands there.

#include <gtest/gtest.h>

#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petgrowth.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/scenesmanagement.h"
#include "tests/bench/room.h"
#include "tests/game/minigames/runner/runner.h"

using namespace game;

namespace {

// Plays the arcade's round trip with simulated touches and frames, then checks the pet's state,
// the panel and the active scene. The fixture hatches a pet for each test, and SendPuppy brings it
// to the machine and opens the panel. From there a test leaves by the exit or starts the runner. A
// change of scene needs frames to happen, so tests let some seconds run and assert the scene's
// name before they look up objects in it. OnScreen drops the depth of a projected point, because
// touches take plain screen places.
engine::Vec2 OnScreen(engine::Vec3 place) {
    const engine::Vec3 screen = engine::Camera::Main()->WorldToScreen(place);
    return {screen.x, screen.y};
}

class Arcade : public testing::Test {
protected:
    Arcade() { Hatch(game); }
    // Returns a second after the panel reports itself active, so that callers can tap its buttons
    // straight away.
    void SendPuppy() {
        Puppy().DebugSetWalkToAction(PetState::Arcade);
        game.RunUntil([] { return PanelsController::Instance()->IsMiniGamePanelActive(); });
        game.Run(1s);
    }
    Game game{"DogRoom"};
};

TEST_F(Arcade, LetsThePetGoWhenNoGameIsChosen) {
    const engine::Vec2 pet = OnScreen(Puppy().object().Position() + engine::Vec3(0, 0.6f, 0));
    const engine::Vec2 machine = OnScreen(game.Find("/Arcade").Position() + engine::Vec3(0, 1, 0));
    game.Press(pet);
    game.Run(200ms);
    // Carries the pet over in 20 steps with a frame after each: step 1 is 5% of the way and step
    // 20 is exactly on the machine. A single jump would not be a drag that the game can follow.
    for (int i = 1; i <= 20; ++i) {
        game.MoveTo(engine::Lerp(pet, machine, static_cast<float>(i) / 20));
        game.Frame();
    }
    game.Run(200ms);
    game.Release();
    game.Run(2s);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Arcade);
    game.Tap("/Interface/Panels/Arcade/Exit");
    game.Run(500ms);
    EXPECT_NE(Puppy().GetCurrentState(), PetState::Arcade);
    EXPECT_TRUE(ActionControllerBase::GetSpecificAction(PetState::Arcade)->CanPetBeAssigned());
}

TEST_F(Arcade, OpensAndClosesForWhoTapsTwice) {
    const auto tapTwice = [this](const std::string& thing) {
        // The place is looked up once, before the first tap. The second tap therefore lands on the
        // same spot of the screen, whatever has opened or closed there by then.
        const engine::Vec2 place = game.PlaceOf(thing);
        for (int tap = 0; tap < 2; ++tap, game.Run(100ms)) game.Tap(place);
        game.Run(2s);
    };
    CameraMovementController::The().UpdateHorizontalPosition(4);
    tapTwice("/Arcade");
    EXPECT_TRUE(game.Shows("/Interface/Panels/Arcade/Exit")) << "a game began that nobody chose";
    tapTwice("/Interface/Panels/Arcade/Exit");
    EXPECT_TRUE(game.Shows("/Interface/Left/Arcade")) << "the way to the map lies behind the cross";
}

TEST_F(Arcade, ALockedGameKeepsItsSize) {
    const std::string card = "/Interface/Panels/Arcade/Games/BunniesLocks/FindBunnies";
    SendPuppy();
    const engine::GameObject& locked = game.Find(card);
    // Taken before the first press and compared after the panel has been closed and opened again,
    // so a shrink left over from the press would show.
    const float size = locked.LocalScale().x;
    game.Press(game.PlaceOf(card));
    game.Run(300ms);
    game.Release();
    game.Run(1s);
    game.Tap("/Interface/Panels/Arcade/Exit");
    game.Run(1s);
    SendPuppy();
    EXPECT_FLOAT_EQ(locked.LocalScale().x, size);
}

TEST_F(Arcade, AGrownPetComesHomeGrownAlsoWhenItsBirthdayIsDue) {
    Puppy().SetAge(2);
    Puppy().Growth().SetAdultTransitionConfirmed(true);
    Puppy().Growth().IncreaseAgeAlpha(100'000);
    game.Run(1s);
    // Growing up is asserted before the trip, since otherwise the last check would say nothing
    // about the way home.
    ASSERT_TRUE(Puppy().IsAdult());
    SendPuppy();
    game.Tap("/Interface/Panels/Arcade/Games/Runner");
    game.Run(3s);
    ASSERT_EQ(ScenesManagement::GetActiveSceneName(), "Runner");
    ScenesManagement::The().LoadScene(Scenes::DogRoom, true);
    game.Run(5s);
    EXPECT_TRUE(Puppy().IsAdult());
}

TEST_F(Arcade, TakesPetAndCompanionIntoTheGameAndBringsAPresentBack) {
    Puppy().GetOriginAttachments().push_back("Hat-2");
    Puppy().SetAttachedCompanion(CompanionBreed::Duck1);
    SavedStats::SetStat("current_runner_level", 1);  // in the first one nobody loses
    SendPuppy();
    game.Tap("/Interface/Panels/Arcade/Games/Runner");
    game.Run(3s);
    ASSERT_EQ(ScenesManagement::GetActiveSceneName(), "Runner");
    auto& pet = *game.Find("/Game/Panels/Win/Pet").Get<engine::SkeletonAnimation>();
    EXPECT_EQ(pet.initialSkin, "retrieverChild");
    const engine::Skin::Entry& hat = pet.rig->FindSkin("Hat-2")->Entries().front();
    // The hat is worn over the base skin, so initialSkin still names the breed and the hat has to
    // be found by its slot and name in the skin that is really worn.
    EXPECT_EQ(pet.GetSkeleton().WornSkin()->Find(hat.slot, hat.name)->sprite, hat.picture.sprite);
    EXPECT_TRUE(game.Find("/Dog/Companion/Duck").IsActiveInHierarchy());

    // The life is taken only once the dog is running, not while the game still holds it paused.
    game.RunUntil([] { return !RunnerPlayer::Dog().GetPause(); });
    runner::PlayerStatsController::The().RemoveLife();
    game.Run(2s);
    game.Tap("/Game/Panels/Continue/Watch");
    // One frame lets the tap on the button take effect before the ad is ended.
    game.Frame();
    game.EndAd(true);
    RunnerPlayer player(game, 0);
    player.Play();
    game.Run(4s);
    game.Tap("/Game/Panels/Win/Home");
    game.Run(4s);
    ASSERT_EQ(ScenesManagement::GetActiveSceneName(), "DogRoom");
    // Passes for a screen x from 540 to 740.
    EXPECT_NEAR(OnScreen(game.Find("CoinGiftBox").Position()).x, 640, 100) << "far from the buttons";
    EXPECT_TRUE(ActionControllerBase::GetSpecificAction(PetState::Arcade)->CanPetBeAssigned());
    EXPECT_TRUE(game.TakeErrors().empty());
}

}  // namespace
