// The others come running when a pet hatches for the first time.

#include <gtest/gtest.h>

#include "engine/render/camera.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/market/marketcontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

// Brings one egg into play by its path and carries it past the point where a finger would be
// needed. The egg is switched on and given 100 ms before the forced hatch, and the confirmation
// then stands in for the tap or drag on "Hatch" that other tests make. The pet comes back in the
// middle of hatching, so a caller has to wait for the stage or state it wants to look at.
RoomPetBehaviour& BeginToHatch(Game& play, const std::string& egg) {
    engine::GameObject& pet = play.Find(egg);
    pet.SetActive(true);
    play.Run(100ms);
    TestForceHatch();
    auto& hatched = *pet.Get<RoomPetBehaviour>();
    hatched.Hatching().SetHatchConfirmed();
    return hatched;
}

}  // namespace

TEST(Hatching, IsWatchedToTheFirstSmile) {
    Game play("DogRoom");
    PressPlay(play);
    TestForceHatch();
    play.RunUntil([&] { return play.Shows("Hatch"); });
    // 150 sideways must leave "Hatch" on the screen, while the 30 further down must count as a
    // tap. A limit between tap and drag has to lie between these two numbers.
    play.Drag("Hatch", play.PlaceOf("Hatch") + engine::Vec2(150, 0));  // to see the rest of the room
    play.Run(1s);
    EXPECT_TRUE(play.Shows("Hatch"));
    play.Drag("Hatch", play.PlaceOf("Hatch") + engine::Vec2(30, 0));  // a small finger slips
    play.Run(1s);
    EXPECT_TRUE(Puppy().Hatching().IsBabyVisualShown());
    EXPECT_FALSE(play.Shows("Hatch"));
    play.RunUntil([] { return Puppy().Animations().object().IsActiveInHierarchy(); }, 3s);
    while (Puppy().GetStage() == Stage::Baby) {
        EXPECT_FALSE(play.Shows("Need"));
        play.Run(200ms);
    }
}

TEST(Hatching, AnEggThatIsNotReadyWobblesUnderTheFinger) {
    Game play("DogRoom");
    PressPlay(play);
    ASSERT_FALSE(play.Shows("Hatch"));
    engine::GameObject& egg = play.Find("/Pets/retriever holder/retriever/Cradle");
    engine::Bounds seen;
    egg.GetInChildren<engine::SkeletonRenderer>()->WorldBounds(seen);
    // Half the width, but 85% of the height and of the depth. With a minimum of (1, 0, 2) and a
    // size of (2, 2, 1) the finger lands on (2, 1.7, 2.85).
    const engine::Vec3 ears = seen.min + seen.Size() * engine::Vec3(0.5f, 0.85f, 0.85f);  // its timer is just above
    play.Tap(engine::Vec2(engine::Camera::The().WorldToScreen(ears)));
    EXPECT_TRUE(egg.Get<AnimationsController>()->IsAnimationPlaying(1, "01special"));
}

TEST(Hatching, BeginsAnewWhenNobodySawIt) {
    Game play("DogRoom");
    PressPlay(play);
    TestForceHatch();
    play.RunUntil([&] { return play.Shows("Hatch"); });
    play.Tap("Hatch");
    play.Run(4500ms);
    play.Tap("Pause");
    play.Run(15s);
    EXPECT_TRUE(Puppy().Hatching().IsBabyVisualShown()) << "when the start screen goes";
    play.Tap("Play");
    play.Run(2s);
    EXPECT_TRUE(Puppy().Hatching().IsBabyVisualShown()) << "after a pause";
    MarketController::The().PrepareMarket();
    play.Run(3s);
    MarketController::The().CloseMarket();
    play.Run(3s);
    EXPECT_TRUE(Puppy().Hatching().IsBabyVisualShown()) << "after a visit to the market";
    play.Kill();
    // No tap on "Hatch" follows the kill, so the new run has to bring the puppy to Child by itself
    // within 12 s.
    PressPlay(play);
    play.RunUntil([] { return Puppy().GetStage() == Stage::Child; }, 12s);
}

TEST(Hatching, IsInViewAlsoAfterAVisitToTheMarket) {
    Game play("DogRoom");
    PressPlay(play);
    RoomPetBehaviour& hatched = BeginToHatch(play, "/Pets/cockapoo holder/cockapoo");
    play.Run(1s);
    MarketController::The().PrepareMarket();
    play.Run(3s);
    MarketController::The().CloseMarket();
    play.RunUntil([&] { return hatched.GetStage() == Stage::Child; });
    EXPECT_TRUE(IsOnScreen(engine::Vec2(engine::Camera::The().WorldToScreen(hatched.object().Position()))));
}

TEST(HatchCelebration, GoesOnWithoutAGuestThatCannotGetThere) {
    Game play("DogRoom");
    Hatch(play);
    RoomPetBehaviour& lost = SecondPuppy(play);
    Puppy().Movement().SetPosition({-4, 0, 1});
    lost.Movement().SetPosition({3, 0, 1});
    play.RunUntil([&] { return !Puppy().IsBusy() && !lost.IsBusy(); });
    RoomPetBehaviour& hatched = BeginToHatch(play, "/Pets/bernese holder/bernese");
    play.Run(5s);
    TestRemoveNeeds();
    // In the last 5 s both may have found something else to do. They are freed and set down 2 to
    // the left and 2 to the right of the new pet, near enough to be called.
    for (RoomPetBehaviour* guest : {&Puppy(), &lost}) {
        guest->CancelAllActions(false);
        guest->SetState(PetState::Idling);
        guest->Movement().SetPosition(hatched.object().Position() + engine::Vec3(guest == &lost ? 2 : -2, 0, 0));
    }
    play.RunUntil([&] { return hatched.GetCurrentState() == PetState::HatchCelebration; });
    // If it were not on its way to the party, the steps below would prove nothing.
    ASSERT_EQ(lost.GetStateAfterWalking(), PetState::HatchCelebration);
    lost.Movement().SetPosition({-20, 0, 1});
    // The arrival is reported by hand while the guest stands at x = -20, far from the party. It
    // has to go idle instead of celebrating alone out there.
    lost.WalkTargetReached();
    EXPECT_EQ(lost.GetCurrentState(), PetState::Idling);
    play.Run(1s);
    EXPECT_EQ(hatched.GetCurrentState(), PetState::HatchCelebration);
}

TEST(HatchCelebration, WaitsUntilThePlayerIsBack) {
    Game play("DogRoom");
    Hatch(play);
    RoomPetBehaviour& hatched = BeginToHatch(play, "/Pets/dalmatian holder/dalmatian");
    play.Run(1s);
    play.Tap("/Interface/Left/Pets");
    play.Run(10s);
    EXPECT_EQ(hatched.Animations().GetCurrentAnimationName(0), "child00idle1") << "it stands still";
    play.Tap("/Interface/Panels/PetShop/Sheet/Handle");
    // The 10 s behind the sheet must not have used up the celebration: it has to begin within 2 s
    // of the room coming back.
    play.RunUntil([&] { return hatched.GetCurrentState() == PetState::HatchCelebration; }, 2s);
}
