// What comes back when a room is entered again.

#include <gmock/gmock.h>

#include "game/dressup/dressupcontroller.h"
#include "game/market/marketcontroller.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettihandler.h"
#include "game/pets/petsleep.h"
#include "game/records/petdata.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "services/debug/gamesnapshotcontroller.h"
#include "tests/bench/room.h"

using namespace game;

// The pet's own object is switched off before the record is written, so the 300 seconds on disk
// are what the restarted game reads. The accepted range is 294 to 302, which leaves room for the
// seconds that pass while the room opens.
TEST(Restart, ANapGoesOnWhereItWas) {
    Game play("DogRoom");
    Hatch(play);
    PetData asleep = Puppy().GetData();
    asleep.sleepTime = 300;
    asleep.bedPositionIndex = 0;
    Puppy().object().SetActive(false);  // it would save itself
    DataHandler::SavePetData(Breed::retriever, asleep);
    play.Restart();
    PressPlay(play);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Sleeping);
    EXPECT_NEAR(Puppy().Sleep().GetSleepTime(), 298, 4);

    // The unary plus turns each lambda into a plain function pointer. Without it the two would
    // have different types and the braced list could not be looped over.
    for (const auto& begin : {+[] { DressupController::The().PrepareDressUp(); },
                              +[] { MarketController::The().PrepareMarket(); }}) {
        // Neither screen is left again before the restart, so the nap has to survive a game that
        // ends in the middle of it.
        begin();
        play.Run(2s);
        play.Restart();
        PressPlay(play);
        EXPECT_EQ(Puppy().GetCurrentState(), PetState::Sleeping) << "closed in the wardrobe, or the market";
    }
}

TEST(Restart, APopperWithoutAPlaceGetsOne) {
    Game play("DogRoom");
    PressPlay(play);
    ConfettiData record;
    // A position of zero stands for a popper without a place; the check for a z above 0 below can
    // pass only if a new place was given.
    record.spawnedDogsConfetti.push_back({ConfettiType::Love, engine::Vec3(0)});
    ConfettiController::Instance()->object().DestroyNow();
    DataManager::SaveData("confetti_data", record);
    play.Restart();
    PressPlay(play);
    const auto& poppers = ConfettiController::Instance()->GetSpawnedConfettiHandlers();
    // This has to be an ASSERT, because front() on an empty list is undefined.
    ASSERT_EQ(poppers.size(), 1u);
    EXPECT_GT(poppers.front()->GetData().position.z, 0);
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST(Restart, APetWhoseRecordIsResetInASmallGameComesBackAsAnEgg) {
    Game play("DogRoom");
    Hatch(play);
    ScenesManagement::The().LoadScene(Scenes::Runner, false);
    play.Run(1s);
    // The reset falls between two scene loads, while the small game is open, so the way back to
    // DogRoom must cope with a record that changed in the meantime.
    services::GameSnapshotController::ResetSavedData();
    play.Run(1s);
    ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
    play.Run(1s);
    EXPECT_EQ(Puppy().GetStage(), Stage::Baby);
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}
