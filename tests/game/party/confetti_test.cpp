// Confetti poppers: bought, placed, kept, fired with the pets around.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/decor/decorcontroller.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettihandler.h"
#include "game/pets/pethatching.h"
#include "game/room/cameramovementcontroller.h"
#include "game/touch/objectdragcontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;
using testing::IsEmpty;

namespace {

// Puts confetti poppers into a dog room and checks their whole life: bought, placed, kept over a
// restart, fired and cleared away. The fixture prepares three idle pets in a row and throws away
// the errors logged until then, so each test starts with the same audience and answers for its own
// errors. Tests reach a popper either through taps on the interface or straight through the
// controller. They read the result from the states of the pets, the amounts in the bag and the
// controller's list of spawned handlers.
const std::string kTable = "/Interface/ConfettiTable/Table/";

struct Poppers : testing::Test {
    void SetUp() override {
        Hatch(play);
        // These two dogs are switched on before HatchAll runs, so that together with the first
        // puppy there are the three pets the loop below indexes.
        for (const char* pet : {"dalmatian", "poodleDog"})
            play.Find(std::string("/Pets/") + pet + " holder/" + pet).SetActive(true);
        play.Run(300ms);
        HatchAll(play);
        play.Run(18s);  // they celebrate
        TestRemoveNeeds();
        for (int i = 0; i < 3; ++i) {
            RoomPetBehaviour& pet = *RoomPetBehaviour::PetsInRoom()[static_cast<std::size_t>(i)];
            // What a pet is still doing is ended first, then it is set to idle. The row stands at
            // z 2 with x -2, 0 and 2 for i 0, 1 and 2.
            pet.CancelAllActions(false);
            pet.SetState(PetState::Idling);
            pet.Movement().SetPosition({-2.f + 2.f * static_cast<float>(i), 0, 2});
        }
        CameraMovementController::The().UpdateHorizontalPosition(0);
        // Taking the errors here empties the list, so that TearDown sees just those of the test
        // itself.
        play.TakeErrors();
    }
    void TearDown() override { EXPECT_THAT(play.TakeErrors(), IsEmpty()); }

    static ConfettiController& Confetti() { return ConfettiController::The(); }
    // The result is dereferenced at once, so this is for a room that still takes another popper.
    ConfettiHandler& Place(engine::Vec3 position) {
        return *Confetti().SpawnConfetti({ConfettiType::Flower, position}, false);
    }
    void Tap(ConfettiHandler& popper) { play.Tap(popper.object().Path() + "/Touch"); }
    // The comparison adds 1 or 0 for each pet, so the sum is the number of pets in that state.
    static int PetsAt(PetState state) {
        int count = 0;
        RoomPetBehaviour::ForEachPet([&](RoomPetBehaviour& pet) { count += pet.GetCurrentState() == state; });
        return count;
    }

    Game play{"DogRoom"};
};

}  // namespace

// It hides the buttons that it would cover: they must not stay away without it.
TEST_F(Poppers, TheirTableIsStillThereAfterAVisitToTheMarket) {
    // Both halves count: the table shows its goods and the button beneath it is hidden. The lambda
    // looks anew at each call.
    const auto covers = [this] { return play.Shows(kTable + "Love") && !play.Shows("/Interface/Left/Pets"); };
    play.Tap("/Interface/Right/Confetti");
    play.Run(1s);
    EXPECT_TRUE(covers());
    // The table is switched off and on directly and not closed by its button, so it must hide the
    // covered button again when it comes back.
    play.Find("/Interface/ConfettiTable").SetActive(false);
    play.Run(1s);
    play.Find("/Interface/ConfettiTable").SetActive(true);
    play.Run(1s);
    EXPECT_TRUE(covers());
    // The table is open here. The first tap closes it, and the second must not open it again.
    for (int taps = 0; taps < 2; ++taps) play.Tap("/Interface/Right/Confetti");
    play.Run(1s);
    EXPECT_TRUE(play.Shows("/Interface/Left/Pets")) << "who taps twice closes it once";
}

TEST_F(Poppers, AreBoughtAndStandThereOnTheNextDay) {
    PlayerController::The().IncreaseMoney(10, false);
    Confetti().OpenOrCloseTable();
    play.Run(1s);
    // Tapping the price buys and tapping the item places. One purchase takes the whole balance and
    // gives three, and placing one leaves two.
    play.Tap(kTable + "Love/Price");
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 0);
    EXPECT_EQ(Confetti().GetConfettiAmount(ConfettiType::Love), 3);
    play.Tap(kTable + "Love");
    EXPECT_EQ(Confetti().GetConfettiAmount(ConfettiType::Love), 2);
    // An assertion that ends the test, because the next lines read element 0.
    ASSERT_EQ(Confetti().GetSpawnedConfettiHandlers().size(), 1u);
    const engine::Vec3 moved{1.2f, 0, 1.4f};
    // The popper is moved after it was placed, so the position found after the restart must be the
    // last one and not the one where it was spawned.
    Confetti().GetSpawnedConfettiHandlers()[0]->object().SetPosition(moved);

    play.Restart();
    PressPlay(play);
    EXPECT_EQ(Confetti().GetConfettiAmount(ConfettiType::Love), 2);
    ASSERT_EQ(Confetti().GetSpawnedConfettiHandlers().size(), 1u);
    EXPECT_LT(glm::length(Confetti().GetSpawnedConfettiHandlers()[0]->object().Position() - moved), 0.3f);
}

TEST_F(Poppers, CallOnePetAfterTheOtherAndGoOffWithAll) {
    // The Ref is kept to the end because it turns empty when the popper is destroyed, which the
    // last line checks.
    engine::Ref<ConfettiHandler> popper = &Place({0, 0, 1.2f});
    play.Run(300ms);
    Tap(*popper);
    play.Run(200ms);
    // Only one pet may have set out this soon. By the time the popper goes off, all three must
    // stand at it.
    EXPECT_EQ(PetsAt(PetState::WalkingToAction), 1);
    play.RunUntil([&] { return popper->WasUsed(); });
    EXPECT_EQ(PetsAt(PetState::Confetti), 3);
    play.Run(6s);
    EXPECT_EQ(PetsAt(PetState::Confetti), 0);
    // The handler leaves the list first. The object itself gets another 15 seconds to disappear.
    EXPECT_THAT(Confetti().GetSpawnedConfettiHandlers(), IsEmpty());
    play.Run(15s);
    EXPECT_FALSE(popper);
}

TEST_F(Poppers, LeaveTheirFloorToOthersWhenTheyHaveGoneOff) {
    const engine::Vec3 place{-0.5f, 0, 1.2f}, elsewhere{-9, 0, 2};
    Place(place).ShootConfetti();
    // The pets are sent away so that none of them occupies the place that is tested.
    RoomPetBehaviour::ForEachPet([&](RoomPetBehaviour& pet) { pet.Movement().SetPosition(elsewhere); });
    play.Run(3s);
    auto& toy = play.Find("/Toys/LavaLamp").Need<ObjectDragController>();
    toy.object().SetPosition(place);
    toy.PlaceObject();
    play.Run(300ms);
    // Compared exactly: a toy that had to give way to something would stand elsewhere.
    EXPECT_EQ(toy.object().Position(), place);
    // The toy leaves before the puppy tries the same spot, or the toy itself would be in its way.
    toy.object().SetPosition(elsewhere);
    toy.PlaceObject();
    Puppy().Movement().SetPosition(place);
    Puppy().Movement().PlacePetToAvailableSpot();
    play.Run(300ms);
    EXPECT_LT(engine::Distance(Puppy().object().Position(), place), 0.1f);
}

TEST_F(Poppers, WaitForAnotherTapWhenAModeTakesThePets) {
    engine::Ref<ConfettiHandler> popper = &Place({0, 0, 1.2f});
    play.Run(300ms);
    Tap(*popper);
    // Stops while one pet has arrived and the popper still waits for the others.
    play.RunUntil([] { return PetsAt(PetState::Confetti) == 1; });
    DecorController::The().EnterDecor();
    play.Run(2s);
    EXPECT_FALSE(popper->object().IsActive());
    play.Tap("/Interface/Decor/Done");
    play.Run(2s);
    // Leaving the mode brings the popper back unused, and no pet resumes by itself. The next tap
    // has to start the calling afresh.
    EXPECT_EQ(PetsAt(PetState::Confetti), 0);
    EXPECT_FALSE(popper->WasUsed());
    for (auto& pet : RoomPetBehaviour::PetsInRoom()) pet->Movement().SetPosition({-3, 0, 2});  // not before it
    Tap(*popper);
    play.RunUntil([&] { return popper->WasUsed(); });
}

TEST_F(Poppers, TheThirtyFirstStaysInTheBag) {
    Confetti().AddConfetti(ConfettiType::Unicorn, 31);
    // The call is made 31 times but 30 stand in the room, so the last one must take nothing from
    // the bag: 31 - 30 = 1.
    for (int i = 0; i < 31; ++i) Confetti().SpawnConfettiFromInventory(ConfettiType::Unicorn);
    EXPECT_EQ(Confetti().GetSpawnedConfettiHandlers().size(), 30u);
    EXPECT_EQ(Confetti().GetConfettiAmount(ConfettiType::Unicorn), 1);
}
