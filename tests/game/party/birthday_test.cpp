// Birthdays and what pets do together, as a child sees them. SHOTS=folder saves pictures, for who wants to look.

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftitem.h"
#include "game/dressup/dressupcontroller.h"
#include "game/economy/coingiftboxentity.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/party/birthdaysequencecontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petmood.h"
#include "game/pets/petneeds.h"
#include "game/pets/petuimodule.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/startscreencontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

// Lets pets have birthdays in the dog room and checks that the party can be watched, skipped,
// interrupted or left without harm to the room. The fixture hatches the puppy. AwaitSign then
// makes it older and waits for its sign, StartParty starts the celebration, and
// ExpectTheRoomIsBack compares the room afterwards with its normal state. A party is running as
// long as the Birthday branch is active, and the tests wait on that. The number of presents is
// held against the pet's age, so presents must stay unopened in tests that use this check.
class Birthday : public testing::Test {
protected:
    // Pictures are switched on only if SHOTS is set.
    explicit Birthday(Bench::Size window = {1280, 720}) : play("DogRoom", std::getenv("SHOTS") != nullptr, window) {
        Hatch(play);
    }

    // Runs on and takes a picture every half second.
    void Watch(const std::string& name, int seconds) {
        const char* folder = std::getenv("SHOTS");
        for (int i = 0; i < 2 * seconds; ++i) {
            play.Run(500ms);
            // Counting from 1000 gives the numbers the same length, so the pictures sort by time.
            if (folder)
                play.SaveScreenshot(std::string(folder) + "/" + std::to_string(1000 + shots++) + "-" + name + ".png");
        }
    }

    // The pet is already in the scene but switched off. It has to be hatched after that, and the
    // short runs let each step take effect.
    void AddPet(const std::string& breed) {
        play.Find("/Pets/" + breed + " holder/" + breed).SetActive(true);
        play.Run(200ms);
        HatchAll(play);
        play.Run(200ms);
    }

    // Raises the age first, since without a birthday due the sign would not come.
    void AwaitSign() {
        TestIncreaseAge();
        AwaitWithoutNeeds([this] { return Sign().IsActiveInHierarchy(); });
    }

    // A pet with a need or one waiting to be petted is busy and shows no sign. Both are therefore
    // cleared at each look, not just once, because they come back during the wait.
    void AwaitWithoutNeeds(const std::function<bool()>& done) {
        const auto careAndLook = [&] {
            TestRemoveNeeds();
            RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
                pet.Mood().ResetCloseUpTimer();  // it would wait at the front to be petted
            });
            return done();
        };
        play.RunUntil(careAndLook, 240s);
    }

    void StartParty() {
        AwaitSign();
        Puppy().Growth().StartBirthday();
    }

    // Looked up at each call, so it also finds the right object after the scene was loaded again.
    engine::GameObject& Sign() { return *Puppy().object().Child("Ui/Birthday"); }
    static bool IsParty() { return ActiveBranch::Is(Branch::Birthday); }
    std::size_t Presents() { return play.Find("/Presents").GetAllInChildren<CoinGiftBoxEntity>().size(); }

    // The age is that of a puppy that started at 0, and it is also the number of presents: one for
    // each birthday, none opened.
    void ExpectTheRoomIsBack(int age) {
        EXPECT_EQ(Puppy().GetAge(), age);
        EXPECT_EQ(Puppy().Animations().GetSkeletonAnimation().GetSkeleton().SkinName(), Puppy().GetSkinName());
        EXPECT_FALSE(GameManager::Instance()->IsGamePaused());
        EXPECT_FALSE(play.Find("/Birthday/Cake/Visual").IsActive());
        EXPECT_FALSE(play.Find("/Birthday/Party").IsActive());
        EXPECT_TRUE(play.Find("/Care").IsActive());
        EXPECT_TRUE(play.Find("/Interface/Pause").IsActive());
        // The view and the height at which the camera rests in the room. A party that ends badly
        // would leave it zoomed or moved.
        EXPECT_FLOAT_EQ(engine::Camera::Main()->fieldOfView, 47);
        EXPECT_NEAR(engine::Camera::Main()->object().Position().y, 4.17f, 0.001f);
        EXPECT_EQ(Presents(), static_cast<std::size_t>(age));
        RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
            EXPECT_FALSE(pet.Animations().GetCurrentAnimationName().starts_with("adult00birthday"))
                << pet.object().name << " celebrates on";
        });
        // Logged errors fail the test too, and taking them empties the list for the next check.
        for (const std::string& error : play.TakeErrors()) ADD_FAILURE() << error;
    }

    Game play;
    // Grows with saved pictures, two a second. Without SHOTS the first test adds 2 a second
    // itself, so that its limit of 100 ends the wait after about 50 seconds in either case.
    int shots = 0;
};

// The parameter is the number of seconds the party runs before the child looks for Skip.
class SkippedBirthday : public Birthday, public testing::WithParamInterface<int> {};

class BirthdayInAnUprightWindow : public Birthday {
protected:
    BirthdayInAnUprightWindow() : Birthday({720, 1280}) {}
};

}  // namespace

TEST_F(Birthday, AChildBecomesAnAdultAmongItsFriends) {
    for (const char* friendly : {"dalmatian", "bernese", "pomeranian"}) AddPet(friendly);
    AwaitSign();
    // Pets may be busy when the sign comes, so they are all made idle before the party.
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        pet.CancelAllActions(false);
        pet.SetState(PetState::Idling);
    });
    Puppy().Growth().StartBirthday();
    Watch("party", 1);
    EXPECT_TRUE(IsParty());
    while (IsParty() && shots < 100) Watch("party", 1), shots += std::getenv("SHOTS") ? 0 : 2;
    Watch("after", 3);
    ExpectTheRoomIsBack(1);
    EXPECT_TRUE(Puppy().IsAdult());
    EXPECT_FALSE(Puppy().Needs().All().at(static_cast<std::size_t>(Puppy().Needs().GetCurrentNeedIndex())).GetLocked())
        << "the party closed its need";
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Closeup) << "comes to be petted";
    play.Run(4s);
    EXPECT_TRUE(play.Shows("CloseUp"));
    EXPECT_TRUE(play.Shows("/Presents/CoinGiftBox")) << "beside the pet";
}

TEST_F(Birthday, OfAGrownPetHasASignThatStaysWhenItsRoomIsEntered) {
    StartParty();
    play.Run(3s);
    play.Tap("Skip");
    play.RunUntil([] { return !IsParty(); }, 5s);
    play.Run(2s);
    Puppy().CancelAllActions(false);  // it waits to be petted
    Puppy().SetState(PetState::Idling);
    // The first birthday made it an adult, so this second sign is that of a grown pet.
    AwaitSign();
    for (const Scenes scene : {Scenes::MainMap, Scenes::DogRoom}) {
        ScenesManagement::The().LoadScene(scene, false);
        play.Run(100ms);
    }
    // Looked at in each of 60 frames, so a sign that only flickers while the room is set up fails
    // too.
    for (int frame = 0; frame < 60; ++frame, play.Frame()) EXPECT_TRUE(Sign().IsActiveInHierarchy()) << frame;
}

TEST_F(BirthdayInAnUprightWindow, ShowsTheWholePetThatGrows) {
    StartParty();
    play.RunUntil([] { return Puppy().Animations().GetCurrentAnimationName() == "adult00birthdayGrow"; });
    // Points 0.7 to either side of the pet, at the height of 1, stand for its width of 1.4. In the
    // upright window the sides are cut off first.
    for (const float side : {-0.7f, 0.7f}) {
        const engine::Vec3 place = Puppy().object().Position() + engine::Vec3(side, 1, 0);
        EXPECT_TRUE(IsOnScreen(engine::Vec2(engine::Camera::Main()->WorldToScreen(place)))) << side;
    }
}

TEST_P(SkippedBirthday, GivesTheRoomBack) {
    StartParty();
    play.Run(std::chrono::seconds(GetParam()));
    // Skip may be hidden at the chosen second, so the tap waits for it.
    play.RunUntil([this] { return play.Shows("Skip"); });
    play.Tap("Skip");
    play.RunUntil([] { return !IsParty(); }, 5s);
    play.Run(12s);  // nothing of the party comes late
    ExpectTheRoomIsBack(1);
}

// The times are spread over the party, so that it is cut off in different stages.
INSTANTIATE_TEST_SUITE_P(AtAnySecond, SkippedBirthday, testing::Values(1, 3, 6, 8, 10, 12, 16, 18, 21, 25));

TEST_F(Birthday, IsNotSkippedByAFingerThatStillTapsForAPopper) {
    // Noted before the party, while the button is still shown.
    const engine::Vec2 button = play.PlaceOf("/Interface/Right/Confetti");
    StartParty();
    // Eight taps, 300 ms apart, go on for 2.4 seconds into the party.
    for (int taps = 0; taps < 8; ++taps) {
        play.Tap(button);
        play.Run(300ms);
    }
    play.RunUntil([this] { return play.Shows("Skip"); }, 3s);
    // Skip has to lie within 60 pixels of the old button, or the taps above would have missed it
    // and proved nothing.
    EXPECT_LT(engine::Distance(play.PlaceOf("Skip"), button), 60) << "it lies elsewhere now: tap there";
    play.Run(3s);
    EXPECT_TRUE(IsParty());
}

TEST_F(Birthday, OpensNoTableUnderAFingerThatStillTapsToSkipIt) {
    StartParty();
    play.RunUntil([this] { return play.Shows("Skip"); });
    play.Run(2s);
    const engine::Vec2 skip = play.PlaceOf("Skip");
    // Taps until the table opens or the taps are used up, and tells whether it opened in time.
    const auto tapOn = [&](int taps) {
        for (; taps > 0 && !play.Shows("/Interface/ConfettiTable/Table"); --taps, play.Run(300ms)) play.Tap(skip);
        return taps > 0;
    };
    // The first tap may skip the party. The others, over some 3.6 seconds, land on what lies there
    // afterwards and must not open it.
    EXPECT_FALSE(tapOn(12));
    EXPECT_FALSE(IsParty());
    // The finger has not paused, so the button must start to listen by itself within another 2.4
    // seconds.
    EXPECT_TRUE(tapOn(8)) << "a button that stays deaf seems broken";
}

TEST(ToysPresent, WaitsUntilThePartyIsOver) {
    Game play("DogRoom");
    PressPlay(play);
    HatchAll(play);
    // The gifts are needed here, so the test sets up its own room and does not use the fixture.
    GiftBoxController::The().PrepareGifts();
    TestIncreaseAge();
    play.Run(1s);
    Puppy().Growth().StartBirthday();
    play.Run(3s);
    play.Tap("/Gifts/LavaLampGift");
    const engine::GameObject& present = play.Find("/Gifts/LavaLampGift");
    EXPECT_FALSE(present.Get<GiftItem>()->WasUnboxed()) << "all toys are put away";
    EXPECT_EQ(present.GetInChildren<AnimationsController>()->GetCurrentAnimationName(), "00click") << "but it answers";
}

TEST_F(Birthday, GoesOnAfterTheGameWasInTheBackground) {
    StartParty();
    play.Run(9s);
    play.Pause(3600s);
    play.Run(1s);
    // After an hour away the start screen may be up, and the party goes on only behind Play.
    if (play.Find("/StartScreen/Screen").IsActive()) play.Tap("Play");
    play.RunUntil([] { return !IsParty(); }, 60s);
    play.Run(2s);
    ExpectTheRoomIsBack(1);
}

TEST_F(Birthday, AndAPauseThatIsAskedForAtOnceGetOutOfEachOthersWay) {
    AwaitSign();
    StartScreenController::The().PauseGame();  // with another finger
    Puppy().Growth().StartBirthday();
    play.Run(2s);
    play.Tap("Play");
    play.Run(2s);
    // The pause came first, so the birthday asked for after it does not take place.
    EXPECT_FALSE(IsParty());
    EXPECT_FALSE(GameManager::The().IsGamePaused());

    Puppy().Growth().StartBirthday();
    StartScreenController::The().PauseGame();
    play.RunUntil([] { return !IsParty(); }, 60s);
    play.Run(2s);
    // Now the party came first and runs to its end. An age of 1 shows that the attempt above did
    // not count as a birthday.
    ExpectTheRoomIsBack(1);
}

// The game may end before or after the birthday is saved. Either is fine as long as age and
// presents agree.
TEST_F(Birthday, LosesNoPresentWhenTheGameEnds) {
    struct End {
        Bench::Seconds after;  // before and after the room is covered
        void (Bench::*how)(Bench::Seconds away);
    };
    // The cases follow each other in the same saved game, so age and presents add up.
    for (const End& end : {End{100ms, &Bench::Kill}, End{2s, &Bench::Kill}, End{100ms, &Bench::Restart}}) {
        StartParty();
        play.Run(end.after);
        (play.*end.how)(0s);
        PressPlay(play);
        EXPECT_EQ(Presents(), static_cast<std::size_t>(Puppy().GetAge()));
    }
    // Otherwise the test would also pass if no birthday had been saved at all, with 0 presents at
    // age 0.
    EXPECT_GT(Puppy().GetAge(), 0);
}

TEST_F(Birthday, ThePresentStaysClosedUntilTheEndButGivesWay) {
    StartParty();
    // A height of exactly 0 means that the present has come down to the floor.
    play.RunUntil([this] { return Presents() > 0 && play.Find("/Presents/CoinGiftBox").Position().y == 0; }, 60s);
    play.Run(2s);  // it has landed
    ASSERT_TRUE(IsParty());
    play.Tap("/Presents/CoinGiftBox");
    auto& box = play.Find("/Presents/CoinGiftBox").Need<CoinGiftBoxEntity>();
    // It answers the tap with a movement but is not opened, which the count of presents confirms
    // at the end.
    EXPECT_EQ(box.object().GetInChildren<AnimationsController>()->GetCurrentAnimationName(), "00click");
    play.RunUntil([] { return !IsParty(); }, 60s);
    play.Run(2s);
    ExpectTheRoomIsBack(1);
}

TEST_F(Birthday, IsInViewThoughTheCameraWasOnItsWayElsewhere) {
    AwaitSign();
    // Sends the camera towards 4 just before the party, which must win and bring it to 0.
    CameraMovementController::The().UpdateHorizontalPosition(4, 1);
    Puppy().Growth().StartBirthday();
    play.Run(2s);
    EXPECT_EQ(engine::Camera::Main()->object().Position().x, 0);
}

TEST_F(Birthday, LeavesTheCameraAtItsHeightAlsoRightAfterTheWardrobe) {
    AwaitSign();
    DressupController& wardrobe = DressupController::The();
    wardrobe.PrepareDressUp();
    // While input is blocked a tap on Done would be lost, even though the button can be seen.
    play.RunUntil([&] { return play.Shows("/Interface/DressUp/Done") && !wardrobe.GetBlockInput(); });
    play.Tap("/Interface/DressUp/Done");
    play.RunUntil([] { return !ActiveBranch::IsAnyBranchActive(); });
    // So soon after the wardrobe the camera may still be moving, and the party must not take that
    // height for the one to return to.
    play.Run(50ms);
    Puppy().Growth().StartBirthday();
    play.Run(3s);
    BirthdaySequenceController::The().FinishCurrentJubileeBirthday();
    play.Run(4s);
    ExpectTheRoomIsBack(1);
}

TEST_F(Birthday, PausesNothingButItsRoom) {
    StartParty();
    play.Run(4s);
    play.Tap("/Arcade");
    play.Run(1s);
    EXPECT_FALSE(play.Find("/Interface/Panels/Arcade").IsActive()) << "one thing after another";
    ScenesManagement::The().LoadScene(Scenes::BubbleShooter, true);
    play.Run(3s);
    // Leaving in the middle of the party must not carry its pause into the next scene.
    EXPECT_FALSE(GameManager::The().IsGamePaused());
}

TEST_F(Birthday, ComesEveryYearUntilThePetIsFullGrown) {
    for (int age = 1; age <= 4; ++age) {
        StartParty();
        // The third birthday is cut off by a restart and has to count all the same, with its
        // present.
        if (age == 3) {  // the game is closed in the middle of the party
            play.Run(9s);
            play.Restart();
            PressPlay(play);
        } else {
            play.RunUntil([] { return !IsParty(); }, 60s);
        }
        play.Run(2s);
        ExpectTheRoomIsBack(age);
        Puppy().ResetActions(true, true);  // it would wait at the front to be petted
    }
    // Four birthdays are all there are, so more age brings no further sign.
    TestIncreaseAge();
    play.Run(20s);
    EXPECT_FALSE(Sign().IsActiveInHierarchy());
}

TEST_F(Birthday, IsAnnouncedByOnePetUntilItsPartyAndMinutesLaterByItsFriend) {
    AwaitSign();
    AddPet("dalmatian");
    TestIncreaseAge();
    RoomPetBehaviour& friendly = play.Find("/Pets/dalmatian holder/dalmatian").Need<RoomPetBehaviour>();
    const auto friendsSign = [&] { return friendly.GetUiModule()->IsTransitionButtonActive(); };
    const auto freeFriend = [&] {
        friendly.CancelAllActions(false);
        friendly.SetState(PetState::Idling);
    };
    freeFriend();  // it may be at the piano
    // At the piano the puppy hides its sign for a while. The friend is due as well but must not
    // take over in that gap.
    Puppy().DebugSetWalkToAction(PetState::Piano);
    play.RunUntil([this] { return !Sign().IsActiveInHierarchy(); });
    while (!Sign().IsActiveInHierarchy()) {
        ASSERT_FALSE(friendsSign()) << "it hopped to the friend";
        play.Run(200ms);
    }

    Puppy().Growth().StartBirthday();
    play.RunUntil([] { return !IsParty(); }, 60s);
    TestIncreaseAge();  // it could have another one at once
    play.Run(60s);
    // Both could celebrate, yet for a minute after a party there is no sign from either.
    EXPECT_FALSE(friendsSign() || Sign().IsActiveInHierarchy());
    freeFriend();  // it may wait to be petted
    AwaitWithoutNeeds([&] { return friendsSign() || Sign().IsActiveInHierarchy(); });
}

TEST_F(Birthday, IsAnnouncedByTheSamePetOnTheNextDay) {
    // Bought through the shop and not just switched on as in AddPet, because it has to be there
    // again after the restart.
    ShopController::The().Grant(*ShopController::The().GetPetPurchasable(Breed::dalmatian));
    play.Run(200ms);
    HatchAll(play);
    // Finds the pet anew at each call, since the restart loads the room again and an older
    // reference would be useless.
    const auto friendly = [this] { return &play.Find("/Pets/dalmatian holder/dalmatian").Need<RoomPetBehaviour>(); };
    const auto friendsSign = [&] { return friendly()->GetUiModule()->IsTransitionButtonActive(); };
    friendly()->Growth().IncreaseAgeAlpha(2600);
    AwaitWithoutNeeds(friendsSign);
    // Now the puppy is due too, so after the restart either could show the sign. It has to be the
    // friend, who had it before.
    TestIncreaseAge();
    play.Restart();
    PressPlay(play);
    AwaitWithoutNeeds([&] { return friendsSign() || Sign().IsActiveInHierarchy(); });
    EXPECT_TRUE(friendsSign());
}

TEST_F(Birthday, APetComesToTheFrontToBePetted) {
    play.Run(1s);
    TestRemoveNeeds();
    Puppy().DebugSetWalkToAction(PetState::Closeup);
    Watch("close-up", 6);
    ASSERT_EQ(Puppy().GetCurrentState(), PetState::Closeup);
    // One unit above the pet's position, turned into a place on the screen for the finger to hold.
    const engine::Vec3 head =
        engine::Camera::Main()->WorldToScreen(Puppy().object().Position() + engine::Vec3(0, 1, 0));
    play.Press({head.x, head.y});
    Watch("close-up", 3);
    play.Release();
    Watch("close-up", 6);
    EXPECT_NE(Puppy().GetCurrentState(), PetState::Closeup) << "once petted it walks off";
}

TEST_F(Birthday, TwoAdultsMeetAndTalk) {
    AddPet("dalmatian");
    TestSetPetsToGrown();
    play.Run(12s);
    // The second pet in the room. With at(), a missing one fails here and not somewhere later.
    RoomPetBehaviour& other = *RoomPetBehaviour::PetsInRoom().at(1);
    TestRemoveNeeds();
    // Makes its last meeting count as a minute ago, so that it is ready for another.
    other.timeSinceLastInteractionWithPets = 60;
    play.RunUntil([&] { return !Puppy().IsBusy() && !other.IsBusy(); }, 60s);
    Puppy().DebugSetWalkToAction(PetState::InteractingWithPets);
    // The speech bubble grows from nothing, so a scale above 0.2 means that the other pet has
    // begun to talk.
    play.RunUntil([&] { return other.GetUiModule()->GetNeedDialogueTransform()->LocalScale().x > 0.2f; }, 20s);
    Watch("talk", 3);
    EXPECT_LT(std::abs(Puppy().object().Position().x - other.object().Position().x), 3.1f);
    other.OnPetPickUp();  // ends it for both
    play.Run(500ms);
    EXPECT_NE(Puppy().GetCurrentState(), PetState::InteractingWithPets);
    // Lifting the other pet must also end the talk for the puppy, and its bubble has to be gone
    // completely.
    EXPECT_EQ(Puppy().GetUiModule()->GetNeedDialogueTransform()->LocalScale().x, 0);
}
