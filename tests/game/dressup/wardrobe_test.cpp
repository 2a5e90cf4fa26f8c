// Pets get dressed.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/render/camera.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/dressup/dressupcontroller.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/pethatching.h"
#include "game/records/petdata.h"
#include "game/records/savedstats.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Dresses pets through the wardrobe screen and checks what they wear, what is paid and what
// survives a new start. The fixture begins with a hatched pet and 100 more coins; Open and Close
// wait until the wardrobe takes input again, and Card builds the paths that are tapped in between.
// Two lists are told apart throughout: Worn is what a pet has put on for good, Shown also holds
// what it wears for a moment. Several cases tap on and on, since a tap may land on whatever has
// come up at the same place.
const std::string kScreen = "/Interface/DressUp";

// Card("Hats", "Hat-9") gives "/Interface/DressUp/Contents/Hats/View/Cards/Hat-9". The lists bear
// the names of the tabs that open them.
std::string Card(const std::string& list, const std::string& item) {
    return kScreen + "/Contents/" + list + "/View/Cards/" + item;
}

struct Wardrobe : testing::Test {
    void SetUp() override {
        // Set before Hatch starts the play, so that the room already finds both panels marked as
        // shown.
        for (const char* known : {"sanctuary_panel_shown", "dressup_panel_shown"}) SavedStats::SetStat(known, 1);
        Hatch(play);
        TestRemoveNeeds();
        PlayerController::Instance()->IncreaseMoney(100, false);
        play.TakeErrors();
    }
    void TearDown() override { EXPECT_THAT(play.TakeErrors(), IsEmpty()); }

    // Both conditions are needed: the button is there before the wardrobe takes taps, and a tap in
    // between is lost.
    void Open() {
        DressupController::Instance()->PrepareDressUp();
        play.RunUntil(
            [this] { return play.Shows(kScreen + "/Done") && !DressupController::Instance()->GetBlockInput(); });
    }
    // Waits for the input only. A case that needs the pets back at their places has to run on for
    // a while afterwards.
    void Close() {
        play.Tap(kScreen + "/Done");
        play.RunUntil([] { return !DressupController::Instance()->GetBlockInput(); });
    }
    // The pet counts as being in the room only once its object is active and some frames have run.
    // The puppy is at index 0 and this one at 1; at() throws if it did not come.
    RoomPetBehaviour& BringSecondPet() {
        play.Find("/Pets/dalmatian holder/dalmatian").SetActive(true);
        play.Run(200ms);
        HatchAll(play);
        play.Run(3s);
        return *RoomPetBehaviour::PetsInRoom().at(1);
    }

    Game play{"DogRoom"};
};

std::vector<std::string> Worn(RoomPetBehaviour& pet) {
    return pet.GetOriginAttachments();
}
std::vector<std::string> Shown(RoomPetBehaviour& pet) {
    return pet.GetPreviewAttachments();
}

// Needs a name that exists, as the result of the search is used without a check.
const SkeletonSlotAttachment& Item(const std::string& name) {
    return *SkeletonSlotAttachment::Find(name);
}

}  // namespace

TEST(Clothes, AreOfTheKindThatTheirNameSays) {
    // The kind decides what replaces what, so additions such as "(Easter)" must not matter. A
    // blank does: "Hat 1" yields "Hat " with the blank, which is another kind than "Hat".
    for (auto [name, kind] : std::vector<std::pair<std::string, std::string>>{{"Hat-1", "Hat"},
                                                                              {"Hat-10 (Christmas)", "Hat"},
                                                                              {"Hat-2 (Easter)", "Hat"},
                                                                              {"Hat 1", "Hat "},
                                                                              {"Bowtie-3 (Easter)", "Bowtie"}})
        EXPECT_EQ(SkeletonSlotAttachment::KindOf(name), kind) << name;
}

TEST(WardrobeButton, WaitsForAPetThatCanBeDressed) {
    for (const int isKnown : {0, 1}) {
        SCOPED_TRACE(isKnown);
        Game play("CatRoom");
        SavedStats::SetStat("dressUp_enter_times", 1);
        SavedStats::SetStat("dressup_panel_shown", isKnown);
        PressPlay(play);
        // Raised by hand, so that the button has its occasion to appear while there is only an egg
        // and still must not.
        ActiveBranch::OnRoomFree().Raise();
        EXPECT_FALSE(play.Shows("/Interface/Right/DressUp")) << "there is only an egg";
        HatchAll(play);
        play.Run(8s);
        EXPECT_TRUE(play.Shows("/Interface/Right/DressUp"));
    }
}

TEST_F(Wardrobe, WhoPressesOnAtTheWayInBuysNothing) {
    play.Find("/Interface/Right/DressUp").SetActive(true);
    play.Run(100ms);
    // Read once and tapped for about three seconds, first on the button and then on whatever the
    // wardrobe shows at that place. A card there must not be bought or put on.
    const engine::Vec2 button = play.PlaceOf("/Interface/Right/DressUp");
    for (int tap = 0; tap < 8; ++tap) {
        play.Tap(button);
        play.Run(400ms);
    }
    EXPECT_TRUE(play.Shows(kScreen + "/Done"));
    EXPECT_THAT(Worn(Puppy()), IsEmpty());
}

TEST_F(Wardrobe, WhoPressesOnAtTheWayOutStaysInTheRoom) {
    Open();
    const engine::Vec2 exit = play.PlaceOf(kScreen + "/Exit");
    for (int tap = 0; tap < 8; ++tap) {
        play.Tap(exit);
        play.Run(400ms);
    }
    play.Run(2s);
    // The taps go on after the wardrobe has closed and reach the room's own interface. They may
    // neither leave the scene nor open the pause.
    EXPECT_EQ(engine::World::ActiveScene(), "DogRoom");
    EXPECT_TRUE(play.Shows("/Interface/Pause"));
}

TEST_F(Wardrobe, APauseOnTheWayThereLeavesThePetOnThePodium) {
    Open();
    // The first visit runs undisturbed and gives the place to compare with.
    const float podium = Puppy().object().Position().x;
    Close();
    play.Run(2s);
    DressupController::Instance()->PrepareDressUp();
    // After 900 ms the pet is still on its way, so the pause cuts into the walk.
    play.Run(900ms);
    play.Tap("/Interface/Pause");
    play.Run(2s);
    play.Tap("Play");
    play.Run(4s);
    EXPECT_NEAR(Puppy().object().Position().x, podium, 0.1f);
}

TEST_F(Wardrobe, WhatIsBoughtIsWornOnTheNextDay) {
    Open();
    // The hat costs 12, so 88 of the 100 coins are left. The second tap may neither pay again nor
    // take the hat off.
    for (int tap = 0; tap < 2; ++tap) play.Tap(Card("Hats", "Hat-9"));  // as children do
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 88);
    EXPECT_THAT(Worn(Puppy()), ElementsAre("Hat-9"));
    EXPECT_FALSE(play.Find(Card("Hats", "Hat-9") + "/New").IsActive()) << "lies over the cross that takes it off";
    play.Tap(Card("Hats", "Hat-1"));  // free; takes the place of the other
    // The cross has come up under a finger that is still tapping, so a tap this soon must not
    // count. Further below, after a new start, the same cross does take a hat off.
    play.Tap(play.PlaceOf(Card("Hats", "Hat-1") + "/Remove"));
    EXPECT_THAT(Worn(Puppy()), ElementsAre("Hat-1")) << "taps that go on at the card's corner";
    play.Tap(Card("Hats", "Hat-9"));  // is owned now
    // Putting on something owned costs nothing.
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 88);
    play.Tap(play.PlaceOf(kScreen + "/Tabs/Neckwear") - engine::Vec2(0, 33));  // at its lower end, above the sheet
    play.Tap(Card("Neckwear", "Scarf-2"));
    Close();
    play.Restart();
    PressPlay(play);
    // The scarf joins the hat because it is of another kind, while Hat-1 had to go. Both lists are
    // compared, since saved clothes must also be drawn again after the start.
    EXPECT_THAT(Worn(Puppy()), ElementsAre("Hat-9", "Scarf-2"));
    EXPECT_THAT(Shown(Puppy()), ElementsAre("Hat-9", "Scarf-2"));

    Open();
    const engine::Skeleton& puppy = Puppy().Animations().GetSkeletonAnimation().GetSkeleton();
    const auto hat = static_cast<std::size_t>(puppy.FindSlot("hat"));
    EXPECT_TRUE(puppy.Slots()[hat].picture);
    const engine::Vec2 cross = play.PlaceOf(Card("Hats", "Hat-9") + "/Remove");
    // The first tap takes the hat off and its cross with it. The second then falls on the card and
    // must not put the hat back on.
    for (int tap = 0; tap < 2; ++tap) play.Tap(cross);
    EXPECT_THAT(Worn(Puppy()), ElementsAre("Scarf-2"));
    // Looks at the drawn slot, as the list alone would not show that the picture stayed behind.
    EXPECT_FALSE(puppy.Slots()[hat].picture);
    Close();
}

TEST_F(Wardrobe, HearsWhoHasTappedSinceThePetJumpedUp) {
    DressupController& wardrobe = *DressupController::Instance();
    wardrobe.PrepareDressUp();
    play.RunUntil([this] { return play.Shows(Card("Hats", "Hat-1")); });
    // Makes sure that the loop below taps at least once while the input is blocked. The tap after
    // it has to count although ignored ones came just before.
    ASSERT_TRUE(wardrobe.GetBlockInput());
    while (wardrobe.GetBlockInput()) play.Tap(Card("Hats", "Hat-1"));
    play.Tap(Card("Hats", "Hat-1"));
    EXPECT_THAT(Worn(Puppy()), ElementsAre("Hat-1"));
}

TEST_F(Wardrobe, AllThatIsWornTogetherIsSeen) {
    const engine::Rig& dog = *Puppy().Animations().GetSkeletonDataAsset();
    std::map<int, std::string> kinds;  // each slot shows one kind
    for (const auto& item : ShopController::The().Clothes()) {
        const std::string &name = item->Attachment()->name, kind = SkeletonSlotAttachment::KindOf(name);
        for (const engine::Skin::Entry& part : item->Attachment()->GetAttachedSkin(dog)->Entries()) {
            if (part.picture.sprite.empty()) continue;  // hides what would be in the way
            // emplace keeps an entry that is there already, so the first kind found for a slot is
            // compared with each later one. If a hat took slot 4 first, another hat may use it
            // too, but a scarf there would fail, as one would hide the other.
            EXPECT_EQ(kinds.emplace(part.slot, kind).first->second, kind) << name;
        }
    }
}

TEST_F(Wardrobe, WhatCannotBePaidIsNotWorn) {
    Open();
    // Leaves 5 coins, fewer than the 12 the hat costs.
    PlayerController::Instance()->PerformPurchase(95);
    play.Tap(Card("Hats", "Hat-9"));
    EXPECT_THAT(Worn(Puppy()), IsEmpty());
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 5);
}

TEST_F(Wardrobe, APartyHatTakesNothingAway) {
    DressupController& wardrobe = *DressupController::Instance();
    // Chooses the pet directly, so the clothes can be changed without opening the screen.
    wardrobe.SelectPet(Puppy());
    wardrobe.SetAttachment(Item("Hat-1"), false);
    Puppy().PutOnForAMoment(Item("PartyHat"));
    EXPECT_THAT(Shown(Puppy()), ElementsAre("Hat-1", "PartyHat"));
    // Setting what is worn already takes it off. The party hat is of the same kind but was put on
    // for a moment only, so it must neither be replaced nor stop this.
    wardrobe.SetAttachment(Item("Hat-1"), false);  // comes off, though the party hat is a hat as well
    EXPECT_THAT(Shown(Puppy()), ElementsAre("PartyHat"));
    wardrobe.SetAttachment(Item("Hat-4"), false);
    // Has to go by the item and not by its kind, or Hat-4 would come off along with it.
    wardrobe.RemoveAttachment(Item("PartyHat"));
    EXPECT_THAT(Worn(Puppy()), ElementsAre("Hat-4"));
}

TEST_F(Wardrobe, APetThatIsPutThereComesFirst) {
    RoomPetBehaviour& second = BringSecondPet();
    // Puts the pet straight into the wardrobe, which then has to open by itself with this pet
    // chosen and not the first of the room.
    second.SnapToAction(*DressupController::Instance());
    play.Run(4s);
    EXPECT_TRUE(play.Shows(kScreen + "/Done"));
    EXPECT_EQ(DressupController::Instance()->GetSelectedPet().Get(), &second);
    play.Tap(kScreen + "/Pets/List/Cards/retriever");
    play.Run(2s);
    play.Tap(Card("Hats", "Hat-1"));
    // Changing the pet must leave the hat with the one that was on the podium when it was tapped.
    play.Tap(kScreen + "/Pets/NextPet");
    play.Run(2s);
    EXPECT_THAT(Worn(Puppy()), ElementsAre("Hat-1"));
    EXPECT_THAT(Worn(second), IsEmpty());
    Close();
    play.Run(1s);
    for (RoomPetBehaviour* pet : {&Puppy(), &second}) EXPECT_LT(std::abs(pet->object().Position().x), 25) << "not back";
}

TEST_F(Wardrobe, ThePetOnThePodiumIsSeenInTheList) {
    // Fills the list with many pets, so that the chosen card can lie outside the visible part and
    // has to be brought into view.
    ShopController::The().UnlockAllRoomPets();
    play.Run(200ms);
    HatchAll(play);
    Open();
    for (const auto& [arrow, pet] : {std::pair("PreviousPet", "portoDog"), std::pair("NextPet", "retriever")}) {
        play.Tap(kScreen + "/Pets/" + arrow);
        play.Run(2s);
        EXPECT_TRUE(play.Shows(kScreen + "/Pets/List/Cards/" + pet)) << "a long list";
    }
}

TEST_F(Wardrobe, TheTimeThereCountsOnceForAnEgg) {
    RoomPetBehaviour& second = BringSecondPet();
    play.Find("/Pets/pomeranian holder/pomeranian").SetActive(true);
    play.Run(200ms);
    RoomPetBehaviour& egg = *RoomPetBehaviour::PetsInRoom().at(2);
    egg.Hatching().SetHatchTime(1000, 0);
    Open();
    play.Run(20s);
    play.Pause(30s);
    play.Run(10s);
    Close();
    // 20 + 30 + 10 seconds leave about 940; a pause counted twice would leave 910. The tolerance
    // is wider than for decorating, because here the way in counts too.
    EXPECT_NEAR(egg.Hatching().GetHatchTime(), 1000 - 60, 8);
    EXPECT_EQ(second.GetStage(), Stage::Child);
}

TEST_F(Wardrobe, AnEggWaitsForTheOthersToHatch) {
    BringSecondPet();
    play.Find("/Pets/pomeranian holder/pomeranian").SetActive(true);
    play.Run(200ms);
    RoomPetBehaviour& egg = *RoomPetBehaviour::PetsInRoom().at(2);
    // Confirmed and with no time left, the egg begins to open on its own within the second that
    // follows.
    egg.Hatching().SetHatchConfirmed();
    egg.Hatching().SetHatchTime(0, 0);
    play.Run(1s);  // it begins to open
    Open();
    play.Run(10s);
    // Ten seconds in the wardrobe must not finish the hatching. It goes on only once the pet is
    // back in the room.
    EXPECT_EQ(egg.GetStage(), Stage::Baby);
    Close();
    play.Run(2s);
    play.Tap(640, 360);  // somewhere on the introduction of the wardrobe's button, which covers the room
    play.RunUntil([&] { return egg.GetStage() == Stage::Child; }, 10s);
}

TEST_F(Wardrobe, ACompanionGoesFromOnePetToTheOther) {
    SanctuaryData garden;
    garden.companionsData = {{CompanionBreed::Frog1}};
    DataManager::SaveData("sanctuary_data", garden);
    PetData cat;  // lives in another room
    cat.attachedCompanion = CompanionBreed::Frog1;
    DataHandler::SavePetData(Breed::orangeCat, cat);
    // The garden and the cat are written before the game is killed, so that the next start finds
    // Frog1 with a pet that is not in this room.
    DataManager::Commit();
    play.Kill();
    PressPlay(play);
    // Needed once more, since the pets were loaded anew.
    TestRemoveNeeds();

    Open();
    play.Tap(kScreen + "/Tabs/Companions");
    play.Run(200ms);
    play.Tap(Card("Companions", "Frog1"));
    play.Run(1s);
    // The tap only asks: the companion belongs to the cat until the switch is confirmed.
    EXPECT_FALSE(Puppy().GetAttachedCompanion());
    play.Tap("/Interface/Panels/CompanionSwitch/Panel/Confirm");
    ASSERT_TRUE(Puppy().GetAttachedCompanion());
    // Read from the saved record, as the cat is not in the room. Without this change both pets
    // would have the same frog.
    EXPECT_EQ(DataHandler::LoadPetData(Breed::orangeCat)->attachedCompanion, CompanionBreed::None);

    // Leads to a panel instead of a change, so Frog1 must still be there after the new start.
    play.Tap(Card("Companions", "Frog2"));  // has not hatched
    play.Run(1s);
    play.Tap("/Interface/Panels/GetMoreCompanions/Panel/Close");
    Close();
    play.Restart();
    PressPlay(play);
    ASSERT_TRUE(Puppy().GetAttachedCompanion());
    EXPECT_EQ(Puppy().GetAttachedCompanion()->GetCompanionBreed(), CompanionBreed::Frog1);
}

TEST(WardrobeInAnUprightWindow, ShowsTheCompanionToo) {
    Game play("DogRoom", false, {720, 1280});
    Hatch(play);
    Puppy().SetAttachedCompanion(CompanionBreed::Frog1);
    DressupController::Instance()->PrepareDressUp();
    // The same wait as in Open, which belongs to the fixture and its window of the usual size.
    play.RunUntil([&] { return play.Shows(kScreen + "/Done") && !DressupController::Instance()->GetBlockInput(); });
    EXPECT_TRUE(engine::Camera::The().Sees(Puppy().GetAttachedCompanion()->MovementContainer().Position()));
}

TEST_F(Wardrobe, NewClothesAreMarkedUntilTheyWereLookedAt) {
    const std::string hat = Card("Hats", "Hat-1") + "/New", hats = kScreen + "/Tabs/Hats/New",
                      glasses = kScreen + "/Tabs/Glasses/New";
    // A badge may be active itself while its card or tab is hidden, so the parents are asked too.
    const auto marked = [this](const std::string& badge) { return play.Find(badge).IsActiveInHierarchy(); };
    play.Find("/Interface/Right/DressUp").SetActive(true);
    play.Run(100ms);
    EXPECT_TRUE(marked("/Interface/Right/DressUp/New"));
    Open();
    EXPECT_TRUE(marked(hat) && marked(hats) && marked(glasses));
    EXPECT_FALSE(marked(Card("Hats", "Hat-9") + "/New")) << "still to be bought";
    play.Tap(Card("Hats", "Hat-9"));
    play.Run(2s);
    EXPECT_FALSE(marked(Card("Hats", "Hat-9") + "/New")) << "the pet wears it";
    play.Tap(kScreen + "/Tabs/Glasses");
    play.Run(2s);
    // The mark of a tab goes once another tab is opened, not at the first look at it.
    EXPECT_FALSE(marked(hats));
    // Together with Hats and Glasses these are the tabs whose marks would keep the one on the
    // room's button alive.
    for (const char* tab : {"Headbands", "Neckwear", "Shirts", "Capes"}) {
        play.Tap(kScreen + "/Tabs/" + tab);
        play.Run(200ms);
    }
    Close();
    play.Restart();
    PressPlay(play);
    play.Find("/Interface/Right/DressUp").SetActive(true);
    play.Run(2s);
    // Asked after a new start, so what was looked at must have been saved.
    EXPECT_FALSE(marked("/Interface/Right/DressUp/New"));
}
