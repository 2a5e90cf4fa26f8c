// The raccoon's market, and the presents in which its things arrive.

#include <gmock/gmock.h>

#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/image.h"
#include "engine/ui/pointers.h"
#include "game/market/marketcontroller.h"
#include "game/party/confetticontroller.h"
#include "game/pets/pethatching.h"
#include "game/pets/petneeds.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {
// Buys toys and confetti from the raccoon's market in the dog room and follows them into the room.
// Earn supplies the coins, Open and Close tap the market's buttons and wait for it to move, and a
// card tapped in between makes the sale. A toy then waits as a wrapped present under /Gifts/ until
// it is opened and stands under /Toys/. Some tests skip the waits on purpose, to act while the
// market is still opening, selling or closing.
const std::string kCards = "/Interface/Panels/Market/List/ItemsList/Cards/";
const std::string kPartyCards = "/Interface/Panels/Market/List/ConsumablesList/Cards/";
}  // namespace

class Market : public testing::Test {
protected:
    Market() {
        PressPlay(game);
        HatchAll(game);
        game.Run(5s);
    }
    // The body runs before the members are destroyed, so the game can still be asked for its
    // errors at the end of each test.
    ~Market() override { EXPECT_THAT(game.TakeErrors(), testing::IsEmpty()); }

    void Earn(int coins) { PlayerController::The().PerformMoneyAddition(coins); }
    int Money() const { return PlayerController::GetPlayer()->GetMoney(); }
    void Open() {
        game.Tap("/Interface/Left/Market");
        game.Run(3s);
    }
    void Close() {
        game.Tap("/Interface/Panels/Market/Exit");
        game.Run(3s);
    }
    bool Stands(const std::string& toy) { return game.Find("/Toys/" + toy).IsActiveInHierarchy(); }
    // Needs both halves: the present is to be seen and the toy itself is not yet standing.
    bool IsWrapped(const std::string& toy) {
        return game.Find("/Gifts/" + toy + "Gift").IsActiveInHierarchy() && !Stands(toy);
    }
    // The height is in world units above the object's origin, added before the projection, so it
    // lands on the body and not at the feet.
    engine::Vec2 OnScreen(const engine::GameObject& object, float height) const {
        const engine::Vec3 place =
            engine::Camera::Main()->WorldToScreen(object.Position() + engine::Vec3(0, height, 0));
        return {place.x, place.y};
    }
    // Ends with the finger still down, so the caller decides when to release.
    void CarryPuppyTo(const std::string& object) {
        game.Press(OnScreen(Puppy().object(), 0.6f));
        game.Run(200ms);
        // Measured after the puppy has been lifted, so the drag starts from where it hangs now.
        const engine::Vec2 from = OnScreen(Puppy().object(), 0.6f), to = OnScreen(game.Find(object), 1.5f);
        for (int i = 1; i <= 20; ++i) {
            // Goes from 1/20 to 20/20 of the way, so the last step is exactly at the target.
            game.MoveTo(engine::Lerp(from, to, static_cast<float>(i) / 20));
            game.Frame();
        }
        game.Run(500ms);
    }
    float CameraX() const { return engine::Camera::Main()->object().Position().x; }

    Game game{"DogRoom"};
};

TEST_F(Market, DeliversAPresentThatIsThereOnTheNextDay) {
    EXPECT_FALSE(Stands("LavaLamp"));
    // Enough for the first two toys, 8 + 20 = 28, with 2 coins left over.
    Earn(30);
    const engine::GameObject& badge = game.Find("/Interface/Left/Market/New");
    EXPECT_TRUE(badge.IsActive());
    Open();
    EXPECT_FALSE(game.Find("/Interface/Pause").IsActive());
    game.Tap(kCards + "LavaLamp");
    game.Tap(kCards + "SausageSwing");  // while the raccoon still hands over the first one
    // A second tap on a toy just bought: the sum below holds only if it was paid for once.
    game.Tap(kCards + "SausageSwing");
    EXPECT_EQ(Money(), 30 - 8 - 20);
    game.Run(3s);
    EXPECT_TRUE(game.Reads("2"));
    // The 2 remaining coins do not buy it, so the dialog for coins comes up instead.
    game.Tap(kCards + "Piano");
    game.Run(1s);
    EXPECT_TRUE(game.Shows("GetCoins")) << "the dialog opens over the market";
    game.Tap("/Interface/Panels/GetCoins/Close");
    game.Run(1s);
    Close();
    EXPECT_FALSE(badge.IsActive()) << "all toys were seen";
    EXPECT_TRUE(IsWrapped("LavaLamp"));
    EXPECT_TRUE(IsWrapped("SausageSwing"));
    // The camera rests at the toy bought last, not at the first one.
    EXPECT_NEAR(CameraX(), game.Find("/Gifts/SausageSwingGift").Position().x, 0.01);

    game.Tap("/Gifts/SausageSwingGift/Look/GiftContainer/Bounds");
    game.Run(2s);
    EXPECT_TRUE(Stands("SausageSwing"));
    game.Tap("/Interface/Hints/GiftRight/Gift");  // the picture beside the arrow
    game.Run(1s);
    EXPECT_NEAR(CameraX(), game.Find("/Gifts/BallsMachineGift").Position().x, 0.01);
    // Starts the game again from what was saved: the opened present must stay open and the other
    // one wrapped.
    game.Restart();
    game.Run(1s);
    EXPECT_TRUE(Stands("SausageSwing"));
    EXPECT_TRUE(IsWrapped("LavaLamp"));
    EXPECT_FALSE(game.Find("/Gifts/PianoGift").IsActive());
}

TEST_F(Market, WhoTapsOnAtTheStallBuysNothing) {
    // Brings the stall out of its own present, so it can be tapped.
    GiftBoxController::The().UnboxAllGifts();
    Earn(100);
    const engine::GameObject& stall = game.Find("/Market/Stall");
    CameraMovementController::The().UpdateHorizontalPosition(stall.Position().x);
    game.Run(100ms);
    const engine::Vec2 place = OnScreen(stall, 1.5f);
    // The taps keep to one spot, 400 ms apart, so they go on while the market opens. None of them
    // may count as a purchase.
    for (int tap = 0; tap < 8; ++tap) {
        game.Tap(place);
        game.Run(400ms);
    }
    EXPECT_EQ(Money(), 100);
    game.Run(2s);
    // The control for the taps before: once the market has settled, the same spot does sell
    // something, so the earlier taps did hit a card's place.
    game.Tap(place);
    EXPECT_LT(Money(), 100) << "a toy lies there";
}

TEST_F(Market, WrapsThingsInBoxesOfTheirShape) {
    // Width divided by height does not depend on scale: a box of 2 by 1 and one of 4 by 2 both
    // give 2.
    const auto width = [this](const std::string& present) {  // for its height
        engine::Bounds seen;
        game.Find("/Gifts/" + present).GetInChildren<engine::SkeletonRenderer>(true)->WorldBounds(seen);
        return seen.Size().x / seen.Size().y;
    };
    EXPECT_GT(width("StallGift"), 1.1 * width("BallsMachineGift"));
}

TEST_F(Market, APresentOpensUnderAFingerOnItsBow) {
    GiftBoxController::The().PrepareGifts();
    for (const std::string toy : {"HowlMeter", "Piano"}) {  // the tallest and the flattest box
        const engine::GameObject& present = game.Find("/Gifts/" + toy + "Gift");
        CameraMovementController::The().UpdateHorizontalPosition(present.Position().x);
        game.Frame();
        engine::Bounds seen;
        present.GetInChildren<engine::SkeletonRenderer>()->WorldBounds(seen);
        // Middle of the width, nine tenths of the height and depth. For a box 4 high that stands
        // at 0, the tap goes to 3.6.
        const engine::Vec3 bow = seen.min + seen.Size() * engine::Vec3(0.5f, 0.9f, 0.9f);
        game.Tap(engine::Vec2(engine::Camera::Main()->WorldToScreen(bow)));
        // Asked right after the tap, without any wait, so the toy has to stand at once.
        EXPECT_TRUE(Stands(toy));
    }
}

TEST_F(Market, APresentIsTouchedWhereItIsSeenFromEverySide) {
    GiftBoxController::The().PrepareGifts();
    const engine::GameObject& present = game.Find("/Gifts/PianoGift");
    // Each offset moves the camera and not the present, so the same present is looked at from its
    // left, from the front and from its right.
    for (const float side : {-6.f, 0.f, 6.5f}) {  // of others, which stand in front
        CameraMovementController::The().UpdateHorizontalPosition(present.Position().x + side);
        game.Frame();
        // Only asks what a finger would hit there; nothing is pressed or opened.
        const engine::PointerHit hit = engine::HitTest(OnScreen(present, 0.5f));
        EXPECT_TRUE(hit.object->IsChildOf(present)) << side << ": " << hit.object->Path();
    }
}

TEST_F(Market, APetInFrontOfAPresentIsTouched) {
    GiftBoxController::The().PrepareGifts();
    // Kept idle so that the puppy does not walk off from the spot it is given.
    Puppy().CancelAllActions(false);
    Puppy().SetState(PetState::Idling);
    // A small step in front of the present, so both cover the same place on the screen and depth
    // decides who is hit.
    const engine::Vec3 place = game.Find("/Gifts/HowlMeterGift").Position() - engine::Vec3(0, 0, 0.2f);
    Puppy().Movement().SetPosition(place);
    CameraMovementController::The().UpdateHorizontalPosition(place.x);
    game.Frame();
    const engine::PointerHit hit = engine::HitTest(OnScreen(Puppy().object(), 0.6f));
    EXPECT_TRUE(hit.object->IsChildOf(Puppy().object())) << hit.object->Path();
}

TEST_F(Market, MarksAToyUntilItWasScrolledTo) {
    // Has to be set before the market opens, or the list would move without the player.
    SavedStats::SetStat("market_tutorial_finished", 1);  // it would scroll
    const engine::GameObject& toy = game.Find(kCards + "LavaLamp");
    // Three copies at the head of the list push the other cards down, so they are seen only after
    // scrolling.
    for (int i = 0; i < 3; ++i) toy.Clone(toy.Parent()).SetAsFirstSibling();  // the others begin in the second row
    const engine::GameObject& badge = game.Find("/Interface/Left/Market/New");
    Open();
    Close();
    // Opening and closing alone must not clear the mark, because the lower cards were never in
    // view.
    EXPECT_TRUE(badge.IsActive());
    Open();
    game.Drag(kCards + "TyreSwing", {800, 700});
    game.Run(1s);
    Close();
    EXPECT_FALSE(badge.IsActive());
}

TEST_F(Market, ForgetsASaleThatThePlayerDidNotWaitFor) {
    Earn(30);
    Open();
    const engine::GameObject& gift = game.Find("/Interface/Panels/Market/KeeperGift");
    game.Tap(kCards + "LavaLamp");
    // Half a second into the handover, when the present is out at full scale.
    game.Run(500ms);
    EXPECT_EQ(gift.LocalScale(), engine::Vec3(1)) << "in the raccoon's hand";
    Close();
    game.Run(1s);  // the camera's way
    Open();
    // The interrupted handover must not go on or leave the present hanging when the market is
    // opened again.
    EXPECT_EQ(gift.LocalScale(), engine::Vec3(0));
    game.Tap(kCards + "SausageSwing");
    game.Run(500ms);
    EXPECT_EQ(gift.LocalScale(), engine::Vec3(1)) << "it hands over the next one";
}

TEST_F(Market, HandsOverAPresentAlsoWhenConfettiFollowsAtOnce) {
    Earn(100);
    Open();
    game.Tap("/Interface/Panels/Market/List/Consumables");
    game.Run(2s);
    game.Tap(kPartyCards + "Love");
    // The confetti sale is given time to play before the toy is bought.
    game.Run(1500ms);
    game.Tap("/Interface/Panels/Market/List/Items");
    game.Tap(kCards + "LavaLamp");
    game.Run(500ms);
    // Half a second after the toy was bought, so this sale cuts into the handover. The present has
    // to be put away and still be counted.
    game.Tap("/Interface/Panels/Market/Confetti/Table/Love");
    game.Run(1s);
    EXPECT_EQ(game.Find("/Interface/Panels/Market/KeeperGift").LocalScale(), engine::Vec3(0));
    EXPECT_TRUE(game.Find("/Interface/Panels/Market/Exit/Purchased").IsActiveInHierarchy()) << "it is counted";
}

TEST_F(Market, FillsTheStockOfConfetti) {
    // Pays for one Love and one Unicorn together, with nothing left.
    Earn(25);
    Open();
    game.Tap("/Interface/Panels/Market/List/Consumables");
    game.Run(2s);
    // Reads the sprite at each call, so the tag can be compared before and after the money is
    // gone.
    const auto priceTag = [this] { return game.Find(kPartyCards + "Love/Price").Need<engine::Image>().GetSprite(); };
    const auto affordable = priceTag();
    // Worked out before the table comes up and used again later as a plain screen position,
    // whatever lies there by then.
    const engine::Vec2 edge = game.PlaceOf(kPartyCards + "Unicorn") - engine::Vec2(55, 0);
    for (const char* type : {"Love", "Unicorn"}) game.Tap(kPartyCards + type);
    EXPECT_EQ(Money(), 0);
    EXPECT_NE(priceTag(), affordable);
    // A purchase adds three pieces, so the second Unicorn bought further down makes it six.
    EXPECT_EQ(ConfettiController::The().GetConfettiAmount(ConfettiType::Unicorn), 3);
    game.Run(1s);
    EXPECT_EQ(game.Find("/Interface/Panels/Market/Confetti").LocalScale(), engine::Vec3(1)) << "the table comes up";
    Earn(12);
    game.Tap("/Interface/Panels/Market/Confetti/Table/Snowflake");
    EXPECT_EQ(ConfettiController::The().GetConfettiAmount(ConfettiType::Snowflake), 3) << "and sells, too";
    Earn(15);
    game.Tap(edge);
    EXPECT_EQ(ConfettiController::The().GetConfettiAmount(ConfettiType::Unicorn), 6) << "who taps on gets the same";
    // Left alone for a while, the table goes away by itself.
    game.Run(5s);
    EXPECT_EQ(game.Find("/Interface/Panels/Market/Confetti").LocalScale(), engine::Vec3(0));
}

TEST_F(Market, ScrollsAlsoUnderAFingerThatSetsOutAtASlant) {
    Open();
    const engine::GameObject& cards = game.Find("/Interface/Panels/Market/List/ItemsList/Cards");
    const float before = cards.LocalPosition().y;
    game.Press({640, 450});
    // The first step goes 25 across and 10 in height, the later ones almost only in height, 150 in
    // all. A drag judged by its first step alone would be taken for a sideways one.
    for (const engine::Vec2 place : {engine::Vec2(665, 440), engine::Vec2(670, 400), engine::Vec2(670, 300)})
        game.MoveTo(place);
    EXPECT_GT(std::abs(cards.LocalPosition().y - before), 50);
    game.Release();
}

TEST_F(Market, TheRaccoonWaitsOnlyWhileTheScrollBarIsHeld) {
    Open();
    const engine::GameObject& card = game.Find(kCards + "Piano");
    for (int i = 0; i < 6; ++i) card.Clone(card.Parent());  // more than can be seen
    game.Run(500ms);
    const auto& raccoon = *game.Find("/Interface/Panels/Market/Keeper").GetInChildren<engine::SkeletonAnimation>(true);
    const engine::Vec2 place = game.PlaceOf("/Interface/Panels/Market/List/Bar");
    // The bar is held for two seconds without moving it. The raccoon stands still for that time
    // and has to go on after each release, also when the list did not scroll.
    for (int press = 0; press < 2; ++press) {  // the second one moves nothing
        game.Press(place);
        game.Run(2s);
        EXPECT_EQ(raccoon.timeScale, 0);
        game.Release();
        game.Run(1s);
        EXPECT_EQ(raccoon.timeScale, 1);
    }
}

TEST_F(Market, EggsRipenMeanwhile) {
    game.Find("/Pets/dalmatian holder/dalmatian").SetActive(true);
    // Gives the pet a moment to join the room's list before it is looked up there.
    game.Run(100ms);
    // Index 1, since the puppy is already in the room.
    RoomPetBehaviour& egg = *RoomPetBehaviour::PetsInRoom().at(1);
    egg.Hatching().SetHatchTime(1000, 0);
    Open();
    engine::GameObject& present = game.Find("/Pets/bernese holder/bernese");  // from the calendar
    // Copied before the pet is switched on, to compare with after the market has closed.
    const engine::Vec3 place = present.Position();
    present.SetActive(true);
    game.Run(60s, 100ms);
    Close();
    // The 66 seconds are 3 for opening, 60 inside and 3 for closing. The egg has to lose all of
    // them, give or take 2.
    EXPECT_NEAR(egg.Hatching().GetHatchTime(), 1000 - 66, 2);
    EXPECT_EQ(present.Position(), place);
}

TEST_F(Market, HasTheRoomToItselfAndGivesItBack) {
    const engine::Vec3 place = Puppy().object().Position();
    game.Tap("/Interface/Left/Market");
    // Tapped at once after the first button, while the market is still on its way.
    game.Tap("/Interface/Left/Pets");
    game.Run(3s);
    EXPECT_FALSE(game.Find("/Interface/Panels/PetShop").IsActive()) << "on the way there";
    // The room's pet is moved far out of the way while the market is open.
    EXPECT_GT(engine::Distance(Puppy().object().Position(), place), 20);
    EXPECT_EQ(SavedStats::GetStat("market_enter_times"), 1);
    game.Tap("/Interface/Panels/Market/Exit");
    game.Run(200ms);
    // Looked at early, so that the distance shows where the puppy was put back and not where it
    // went.
    EXPECT_LT(engine::Distance(Puppy().object().Position(), place), 3) << "before it walks on";
    MarketController::The().CloseMarket();
    // Neither call may have an effect during the closing, so the count of visits stays at 1.
    MarketController::The().PrepareMarket();  // still closing
    game.Run(3s);
    EXPECT_EQ(SavedStats::GetStat("market_enter_times"), 1);
    EXPECT_FALSE(ActiveBranch::Is(Branch::Market));
    EXPECT_TRUE(game.Find("/Interface/Left/Market").IsActiveInHierarchy());
    const float before = CameraX();
    // The finger goes from right to left, which pulls the room along and moves the camera to the
    // right.
    game.Drag(engine::Vec2(900, 120), engine::Vec2(500, 120));
    game.Run(1s);
    EXPECT_GT(CameraX(), before + 1) << "the player moves the camera again";
}

TEST_F(Market, APetThatIsThirstyAfterwardsEndsTheHintToTheArcade) {
    SavedStats::SetStat("finished_tutorial_event_sent", 1);
    // The two events are raised by hand, so the test does not have to wait for the room to bring
    // the hint up.
    ActiveBranch::OnRoomFree().Raise();
    PetNeeds::OnContentChanged().Raise(true);
    const engine::Image& hand = *game.Find("/Interface/Left/Arcade/Hand").Get<engine::Image>();
    game.RunUntil([&] { return hand.color.a == 1; }, 5s);
    Open();
    // The need arises while the market is open, so the hint must be gone on return, not just
    // paused.
    Puppy().Needs().AskSpecificNeed(PetState::Drinking);
    Close();
    // A blinking hand can be at 0 by chance in a single look; three looks a second apart rule that
    // out better.
    for (int second = 0; second < 3; ++second) {  // it blinks
        game.Run(1s);
        EXPECT_EQ(hand.color.a, 0);
    }
}

TEST_F(Market, OpensForAPetThatIsHeldOverIt) {
    // Without needs the puppy has no errand of its own that could get in the way.
    TestRemoveNeeds();
    Puppy().Movement().SetPosition({3, 0, 1});
    EXPECT_FALSE(game.Find("/Market/Stall").IsActive());
    CarryPuppyTo("/Gifts/StallGift");
    // The stall comes out while the puppy is still held over it, before the finger is lifted.
    EXPECT_TRUE(game.Find("/Market/Stall").IsActive()) << "out of its present";
    game.Run(500ms);
    game.Release();
    game.RunUntil([] { return ActiveBranch::Is(Branch::Market); }, 5s);
    game.Run(3s);
    Close();
    // The errand to the market must be forgotten on leaving, or the puppy would walk back and open
    // it again.
    EXPECT_NE(Puppy().GetStateAfterWalking(), PetState::Market);
    game.Run(5s);
    EXPECT_FALSE(ActiveBranch::Is(Branch::Market)) << "the pet does not go back to it";
}

TEST_F(Market, TakesThePetThatWasPickedUpWhileItOpened) {
    GiftBoxController::The().UnboxAllGifts();
    TestRemoveNeeds();
    Puppy().Movement().SetPosition({3, 0, 1});
    // Tapped directly and not through Open, which would wait three seconds; the puppy has to be
    // picked up while the market is still opening.
    game.Tap("/Interface/Left/Market");
    CarryPuppyTo("/Market/Stall");
    game.Release();
    game.Run(1s);
    Close();
    EXPECT_NE(Puppy().GetCurrentState(), PetState::Market) << "it falls out of the hand onto the stall";
}
