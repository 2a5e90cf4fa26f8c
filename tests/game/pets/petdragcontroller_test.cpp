// A pet in the player's hand. SHOTS=folder saves pictures, for who wants to look.

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <map>

#include "engine/audio/audio.h"
#include "engine/audio/audioclip.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/pointers.h"
#include "game/decor/giftitem.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petneeds.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/touch/objectdragcontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

// Drives pets with simulated fingers and checks how they are lifted, carried and put down. Places
// in the world become screen points through the main camera, so a point holds only as long as the
// view rests. StandAt brings puppy and camera to a place and lets them settle. Carry presses,
// waits for the lift and moves, but leaves the finger down, so the test decides when to release.
// Press and Release work with finger 0, and tests queue touches with id 1 for a second finger.
engine::Vec2 OnScreen(engine::Vec3 place) {
    engine::Vec3 screen = engine::Camera::Main()->WorldToScreen(place);
    return {screen.x, screen.y};
}

// The position lies at the feet, so the aim goes 0.6 higher, into the body.
engine::Vec2 PuppyOnScreen() {
    return OnScreen(Puppy().object().Position() + engine::Vec3(0, 0.6f, 0));
}

// Compares only the beginning of the name, so variants of a sound with different endings count as
// well. Entries without a clip are skipped.
bool IsHeard(std::string_view clip) {
    return std::ranges::any_of(engine::Audio::AllPlaying(), [clip](const engine::Audio::Playing& sound) {
        return sound.clip && sound.clip->name.starts_with(clip);
    });
}

// The default arguments let TEST_F create the fixture without any, while the derived fixtures pass
// another room or screen. The game is built in the initializer list, before Hatch needs it.
class Dragging : public testing::Test {
protected:
    explicit Dragging(const char* room = "DogRoom", Bench::Size screen = {1280, 720})
        : play(room, std::getenv("SHOTS") != nullptr, screen) {
        Hatch(play);
    }

    void StandAt(float x, float z) {
        Puppy().Movement().SetPosition({x, 0, z});
        // Only x follows the pet. Height and depth of the camera stay as they are.
        engine::Vec3 view = engine::Camera::Main()->object().Position();
        view.x = x;
        CameraMovementController::Instance()->UpdatePosition(view);
        play.Run(500ms);
    }

    void Carry(engine::Vec2 to) {
        play.Press(PuppyOnScreen());
        play.Run(400ms);
        EXPECT_EQ(Puppy().GetCurrentState(), PetState::Dragged);
        // Measured again after the lift, because the pet may have shifted on the screen while it
        // came into the hand.
        const engine::Vec2 from = PuppyOnScreen();
        // Twenty frames of equal steps: the first goes 5 percent of the way and the last lands
        // exactly on the target, so the pet is drawn along and does not leap.
        for (int i = 1; i <= 20; ++i) {
            play.MoveTo(engine::Lerp(from, to, static_cast<float>(i) / 20));
            play.Frame();
        }
        play.Run(100ms);
        if (const char* folder = std::getenv("SHOTS"))
            play.SaveScreenshot(engine::Format("{}/carried-{}.png", folder, shots++));
    }

    Game play;
    // Numbers the pictures, so that several carries in one test do not overwrite each other.
    int shots = 0;
};

class DraggingInAnUprightWindow : public Dragging {
protected:
    DraggingInAnUprightWindow() : Dragging("DogRoom", {720, 1280}) {}
};

// The parameter is already set when the fixture is constructed, so it can name the room for the
// base class.
class DraggingInRoom : public Dragging, public testing::WithParamInterface<const char*> {
protected:
    DraggingInRoom() : Dragging(GetParam()) {}
};

}  // namespace

TEST_F(Dragging, ATapIsAnsweredAndLiftsNothing) {
    play.Press(PuppyOnScreen());
    play.Run(50ms);
    // The sound has to come while the finger is still down, not at the release.
    EXPECT_TRUE(IsHeard("SN-dog-happy"));
    play.Release();
    play.Run(300ms);
    EXPECT_NE(Puppy().GetCurrentState(), PetState::Dragged);
    EXPECT_TRUE(CameraMovementController::CanMove());
}

TEST_F(Dragging, ASlowTapDisturbsNothingAlsoWhenItEndsInASlowFrame) {
    ActionControllerBase& bowl = *ActionControllerBase::GetSpecificAction(PetState::Drinking);
    StandAt(bowl.object().Position().x, 1.6f);
    Puppy().SetWalkToAction(bowl);
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Drinking; });
    play.Run(1s);
    play.Press(PuppyOnScreen());
    play.Run(270ms);
    // The end of the touch is queued so that the slow frame sees it together with its 50 ms. That
    // makes 320 ms in all, and it must still count as a tap.
    engine::Input::QueueTouch(0, PuppyOnScreen(), engine::TouchPhase::Ended);
    play.Frame(50ms);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Drinking);
}

TEST_F(Dragging, ATapIsAnsweredWhileAnotherFingerHoldsAnotherPet) {
    RoomPetBehaviour& other = SecondPuppy(play);
    StandAt(0, 1.5f);
    other.CancelAllActions(false);
    other.SetState(PetState::Idling);
    other.Movement().SetPosition({2, 0, 1.5f});
    play.Frame();
    // The second finger is queued by hand with id 1, because finger 0 is needed for the tap on the
    // puppy below.
    engine::Input::QueueTouch(1, OnScreen(other.object().Position() + engine::Vec3(0, 0.6f, 0)),
                              engine::TouchPhase::Began);
    play.Run(2s);
    EXPECT_EQ(other.GetCurrentState(), PetState::Dragged);
    // Whatever the first touch set off must have faded by now, so that the sound heard below can
    // only come from the new tap.
    EXPECT_FALSE(IsHeard("SN-dog-happy"));
    play.Press(PuppyOnScreen());
    play.Run(50ms);
    EXPECT_TRUE(IsHeard("SN-dog-happy"));
}

TEST_F(Dragging, DroppedOnTheFloorItStaysThere) {
    for (const engine::Vec2 place : {engine::Vec2(760, 170), engine::Vec2(630, 150)}) {  // before the arcade, a lamp
        Carry(place);
        // Read while the pet still hangs in the hand, so that the landing is measured against the
        // place of the drop.
        const float x = Puppy().object().Position().x;
        play.Release();
        play.Run(1s);
        EXPECT_FALSE(Puppy().IsBusy()) << ToString(Puppy().GetCurrentState());
        EXPECT_NEAR(Puppy().object().Position().x, x, 1);
    }
}

TEST_F(Dragging, WardrobeStallAndArcadeOpenForWhoIsPutOnThemNotBeforeThem) {
    const std::pair<PetState, float> furniture[] = {
        {PetState::Arcade, 2.9f}, {PetState::Market, 6.3f}, {PetState::DressUp, 18}};
    for (auto [state, x] : furniture) {
        SCOPED_TRACE(ToString(state));
        // Each piece is tried twice: from the floor before it at z 1.9, where nothing may open,
        // and from on it at z 3.4.
        for (const engine::Vec3 place : {engine::Vec3(x, 0.6f, 1.9f), engine::Vec3(x, 1.4f, 3.4f)}) {
            StandAt(x - 1, 1.2f);
            Carry(OnScreen(place));
            play.Release();
            // One comparison covers both directions: the state must match for the place with z
            // above 3 and must not match for the other.
            EXPECT_EQ(Puppy().GetStateAfterWalking() == state, place.z > 3) << place.z;
            Puppy().CancelAllActions(false);
        }
    }
}

TEST_F(Dragging, PutDownOnAnotherPetItHopsAsideAndLandsBeforeItGoesOn) {
    const engine::Vec3 place(0, 0, 1);
    RoomPetBehaviour& other = SecondPuppy(play);
    for (RoomPetBehaviour* pet : {&other, &Puppy()}) {
        pet->CancelAllActions(false);
        pet->SetState(PetState::Idling);
    }
    StandAt(-2.5f, 1);
    other.Movement().SetPosition(place);
    Carry(OnScreen(place + engine::Vec3(0, 0.6f, 0)));
    play.Release();
    // A new walk is asked for right after the release and must not cut the hop short.
    Puppy().Movement().RandomizeWalkTarget();
    engine::Vec3 before = Puppy().object().Position();
    EXPECT_LT(engine::Distance(place, before), 0.3f);
    // Twenty frames have to carry it from within 0.3 to at least 0.99 away, about 0.035 a frame.
    // The limit of 0.1 allows that but no leap.
    for (int i = 0; i < 20; ++i) {
        play.Frame();
        EXPECT_LT(engine::Distance(before, Puppy().object().Position()), 0.1f);
        before = Puppy().object().Position();
    }
    EXPECT_GE(engine::Distance(place, before), 0.99f);
    // Only now may the walk that was asked for earlier begin.
    play.RunUntil([] { return Puppy().Movement().IsPetWalkingOrFlying(); }, 1s);
}

TEST_F(Dragging, ItHangsWhereItWasTouchedAlsoByItsForehead) {
    const auto forehead = [] { return OnScreen(Puppy().object().Position() + engine::Vec3(0, 1.2f, 0.55f)); };
    StandAt(-1.5f, 2.6f);  // at the back, where its head is higher than the floor reaches
    Puppy().SetRotation(Facing::Left);
    const engine::Vec2 touched = forehead();
    play.Press(touched);
    // The first target is the touched point itself, so the lift alone must not shift the pet under
    // the finger. The other two check that it follows.
    for (const engine::Vec2 there : {touched, engine::Vec2(500, 310), engine::Vec2(800, 230)}) {
        play.MoveTo(there);
        play.Run(200ms);
        EXPECT_LT(engine::Distance(forehead(), there), 20);
    }
}

TEST_F(DraggingInAnUprightWindow, ItHangsWhereItWasTouched) {
    const engine::Vec2 there = PuppyOnScreen() + engine::Vec2(0, 80);
    Carry(there);
    EXPECT_LT(engine::Distance(PuppyOnScreen(), there), 20);
}

TEST_F(Dragging, HeldByItsHeadItGoesToTheToyOnWhichItIsPut) {
    engine::GameObject& ball = play.Find("/Ball");
    ball.SetPosition({6, 0, 0.9f});  // before the market
    StandAt(3.5f, 0.9f);
    const engine::Vec2 head = OnScreen(Puppy().object().Position() + engine::Vec3(0, 1.2f, 0));
    play.Press(head);
    play.Run(200ms);
    // The finger moves by the distance between the pet's feet and the ball. It ends above the ball
    // by as much as it holds the pet above its feet, so what counts is where the pet is and not
    // where the finger is.
    play.MoveTo(head + OnScreen(ball.Position()) - OnScreen(Puppy().object().Position()));
    play.Run(300ms);
    play.Release();
    EXPECT_EQ(Puppy().GetCurrentActionController(), ball.Get<ActionControllerBase>());
}

TEST_F(Dragging, WhatItIsCarriedPastIsOutlinedOnce) {
    const engine::Vec3 toilet = play.Find("/Care/Toilet").Position(), wardrobe = play.Find("/Wardrobe").Position();
    // Halfway between the two, so that the view reaches both the start and the end of the way.
    StandAt((toilet.x + wardrobe.x) / 2, 1.2f);
    // The carry ends to the left of the toilet, before the counting starts, so that the toilet's
    // outline is seen switching on.
    Carry(OnScreen(toilet + engine::Vec3(-2, 0.8f, 0)));
    const engine::Vec2 from = PuppyOnScreen(), to = OnScreen(wardrobe + engine::Vec3(0, 0.8f, 0));
    std::map<std::string, int> times{{"/Care/Toilet", 0}, {"/Care/Tub", 0}, {"/Wardrobe", 0}};
    std::map<std::string, bool> isOutlined;
    for (int i = 0; i <= 200; ++i) {
        play.MoveTo(engine::Lerp(from, to, static_cast<float>(i) / 200));
        for (auto& [thing, count] : times) {
            const bool is = play.Find(thing + "/Visual").Get<engine::SkeletonRenderer>()->outlineWidth > 0;
            // The exchange stores the new state and returns the old one, so only a change from off
            // to on counts. Off, on, on, off makes 1, while a flickering outline would make 2 or
            // more.
            if (!std::exchange(isOutlined[thing], is) && is) ++count;
        }
    }
    for (const auto& [thing, count] : times) EXPECT_EQ(count, 1) << thing;
    EXPECT_FALSE(isOutlined["/Care/Toilet"]);
}

TEST_F(Dragging, TakenOutOfTheHandItIsLeftAloneByTheFinger) {
    StandAt(0, 1);
    play.Press(PuppyOnScreen());
    play.Run(400ms);
    // This takes the pet out of the hand while the finger is still down.
    GameManager::PlaceAllObjects();
    play.Run(300ms);
    Puppy().SetWalkToAction(*ActionControllerBase::GetSpecificAction(PetState::Drinking));
    play.Run(300ms);
    // The late release belongs to a grip that has ended, so it must not disturb the walk begun
    // since.
    play.Release();
    play.Run(100ms);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::WalkingToAction);
}

TEST_F(Dragging, ItStaysInTheHandWhileAnotherFingerRestsOnTheScreen) {
    StandAt(0, 1.5f);
    const engine::Vec2 thumb(60, 420), there(900, 200);
    // The thumb comes first, so the finger that carries is the second one on the screen.
    engine::Input::QueueTouch(1, thumb, engine::TouchPhase::Began);
    play.Run(300ms);
    Carry(there);
    play.Run(500ms);
    EXPECT_NEAR(PuppyOnScreen().x, there.x, 60);
    // Lifting the thumb ends another touch than the one that holds the pet, so the pet must stay
    // in the hand.
    engine::Input::QueueTouch(1, thumb, engine::TouchPhase::Ended);
    play.Run(200ms);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Dragged);
    play.Release();
    EXPECT_NE(Puppy().GetCurrentState(), PetState::Dragged);
}

TEST_F(Dragging, TheSpongeStaysWithTheFingerThatTookIt) {
    StandAt(12, 1);
    Puppy().Needs().AskSpecificNeed(PetState::Bathing);
    Puppy().Needs().PerformNeedTagAction();
    const engine::GameObject& sponge = play.Find("/Care/Tub/Sponge");
    // The sponge appears only once the puppy has walked to the tub and the bath has begun, hence
    // the long limit.
    play.RunUntil([&] { return sponge.IsActiveInHierarchy(); }, 40s);
    play.Run(1s);
    const engine::Vec2 start = OnScreen(sponge.Position()), there = start + engine::Vec2(60, 90), thumb(60, 420);
    engine::Input::QueueTouch(1, thumb, engine::TouchPhase::Began);
    play.Press(start);
    play.MoveTo(there);
    play.Run(200ms);
    EXPECT_LT(engine::Distance(OnScreen(sponge.Position()), there), 3);
    // This touch ends where the sponge lay at first, while finger 0 holds it elsewhere. The id of
    // the finger has to decide, not the place.
    engine::Input::QueueTouch(1, start, engine::TouchPhase::Ended);  // over the sponge
    play.Run(200ms);
    EXPECT_LT(engine::Distance(OnScreen(sponge.Position()), there), 3);
    EXPECT_FALSE(CameraMovementController::CanMove());
    // The last point is 60 pixels beyond the last move, so the release itself still brings a
    // movement. The view must be free within one frame all the same.
    engine::Input::QueueTouch(0, there + engine::Vec2(60, 0), engine::TouchPhase::Ended);  // in full swing
    play.Frame();
    EXPECT_TRUE(CameraMovementController::CanMove());
    play.Run(1s);
    EXPECT_LT(engine::Distance(OnScreen(sponge.Position()), start), 3) << "the view rests, too";

    play.Press(start);
    // The finger stays down until the bath is over and the sponge is gone. The view then stays
    // locked until this finger lets go.
    play.RunUntil([&] { return !sponge.IsActive(); });
    play.Run(100ms);
    EXPECT_FALSE(CameraMovementController::CanMove()) << "who goes on rubbing would wipe the room";
    play.Release();
    play.Frame();
    EXPECT_TRUE(CameraMovementController::CanMove());
}

TEST_P(DraggingInRoom, DroppedWhereItsNeedIsMetItBegins) {
    const std::pair<PetState, const char*> furniture[] = {{PetState::Drinking, "WaterBowl"},
                                                          {PetState::Eating, "FoodBowl"},
                                                          {PetState::Wc, "Toilet"},
                                                          {PetState::Bathing, "Tub"},
                                                          {PetState::Sleeping, "Bed"}};
    for (auto [need, name] : furniture) {
        SCOPED_TRACE(name);
        // All pieces are tried in one game, so the puppy is freed from the last one before it is
        // sent to the next.
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
        const engine::Vec3 place = play.Find(std::string("/Care/") + name).Position();
        StandAt(place.x, 0.7f);  // at the very front
        Puppy().Needs().AskSpecificNeed(need);
        Carry(OnScreen(place + engine::Vec3(0, 0.3f, 0)));
        play.Release();
        play.RunUntil([need = need] { return Puppy().GetCurrentState() == need; }, 5s);
        play.Run(9s);  // then no coins lie before it any more
    }
}

TEST_P(DraggingInRoom, AFingerOnItsBubbleAsItLandsChangesNothing) {
    const std::pair<PetState, const char*> furniture[] = {{PetState::Drinking, "WaterBowl"},
                                                          {PetState::Eating, "FoodBowl"},
                                                          {PetState::Wc, "Toilet"},
                                                          {PetState::Bathing, "Tub"}};
    for (auto [need, name] : furniture) {
        SCOPED_TRACE(name);
        const engine::Vec3 place = play.Find(std::string("/Care/") + name).Position();
        StandAt(place.x, 0.7f);
        Puppy().Needs().AskSpecificNeed(need);
        Carry(OnScreen(place + engine::Vec3(0, 2, 0)));  // let fall from above
        play.Release();
        // For 30 frames the bubble is tapped whenever it shows, so that some taps can fall into
        // the landing. They must not send the puppy off a second time.
        for (int frame = 0; frame < 30; ++frame) {
            play.Frame();
            if (play.Shows("Need")) play.Tap("Need");
        }
        EXPECT_EQ(Puppy().GetCurrentState(), need);
        // The activity runs to its end, so that the next line can tell whether it was given back
        // in spite of the taps.
        play.RunUntil([] { return !Puppy().IsBusy(); }, 60s);
        EXPECT_TRUE(ActionControllerBase::GetSpecificAction(need)->CanPetBeAssigned());
        TestRemoveNeeds();
    }
}

TEST_P(DraggingInRoom, DroppedOnAToyItPlays) {
    TestSetToAdult();
    play.Run(6s);
    for (engine::GameObject* toy : play.Find("/Toys").Children()) {
        ActionControllerBase* activity = toy->Get<ActionControllerBase>();
        // Not every child of the toys has an activity, and those without one are passed over.
        if (!activity) continue;
        SCOPED_TRACE(toy->name);
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
        TestRemoveNeeds();
        const engine::Vec3 place = toy->Position();
        // The start lies 2.5 to the side that faces the middle of the room: for a toy at x 4 that
        // is 1.5, for one at -4 it is -1.5.
        StandAt(place.x + (place.x > 0 ? -2.5f : 2.5f), 0.5f);
        Carry(OnScreen(place + engine::Vec3(0, 0.5f, 0)));
        play.Release();
        play.Run(500ms);
        const auto* plays = Puppy().GetCurrentActionController();
        // The pet may have no activity at all, so the message asks for the pointer before it reads
        // the name.
        EXPECT_EQ(plays, activity) << (plays ? plays->object().name : "nothing") << ToString(Puppy().GetCurrentState());
    }
}

TEST_P(DraggingInRoom, TakenOutOfWhatItUsesItComesIntoTheHand) {
    TestSetToAdult();
    play.Run(6s);
    for (PetState state : {PetState::Wc, PetState::SwingSausage, PetState::WaterToy, PetState::Box, PetState::Massager,
                           PetState::ScratcherJump, PetState::GrassBag, PetState::MiniTree}) {
        if (!ActionControllerBase::GetSpecificAction(state)) continue;  // in another room
        SCOPED_TRACE(ToString(state));
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
        TestRemoveNeeds();
        Puppy().DebugSetWalkToAction(state);
        play.RunUntil([state] { return Puppy().GetCurrentState() == state; });
        play.Run(1s);
        CameraMovementController::The().UpdateHorizontalPosition(Puppy().object().Position().x);
        // The press has to hit the pet itself, so this waits until no other object lies at the
        // point aimed at.
        play.RunUntil([] { return engine::HitTest(PuppyOnScreen()).object->GetInParents<PetBehaviour>(); });  // no leap
        engine::Vec2 before = PuppyOnScreen();
        play.Press(before);
        for (int i = 0; i < 45; ++i) {
            play.Frame();
            const bool isHeld = Puppy().GetCurrentState() == PetState::Dragged;
            // The limit of 30 pixels a frame holds only once the pet is in the hand. Until then
            // its activity may still move it.
            EXPECT_TRUE(!isHeld || engine::Distance(before, PuppyOnScreen()) < 30);
            before = PuppyOnScreen();
        }
        EXPECT_EQ(Puppy().GetCurrentState(), PetState::Dragged);
        // Exactly 0: a height that the activity gave it must be gone as soon as it is held.
        EXPECT_EQ(Puppy().object().Position().y, 0);
        play.Release();
    }
}

INSTANTIATE_TEST_SUITE_P(Rooms, DraggingInRoom, testing::Values("DogRoom", "CatRoom", "BunnyRoom"),
                         [](const auto& info) { return info.param; });

TEST_F(Dragging, NoToyCallsItOutOfTheHand) {
    Puppy().Movement().SetPosition({-5, 0, 1});
    CameraMovementController::Instance()->UpdateHorizontalPosition(-6);
    play.Run(300ms);
    engine::GameObject& machine = play.Find("/Toys/BallsMachine");
    Carry(OnScreen(machine.Position() + engine::Vec3(0, 0.5f, 0)));
    // Putting the toy down while the pet hangs over it must not draw the pet in. Only the release
    // may start the play.
    machine.Get<ObjectDragController>()->PlaceObject();
    play.Run(500ms);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Dragged);
    play.Release();
    play.Run(1s);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::BallsMachine);
}

class UnpackedToy : public testing::Test {
protected:
    UnpackedToy() {
        PressPlay(play);
        HatchAll(play);
        play.Run(5s);
        gift.ShowGiftBox();
    }

    // The order matters: the gift is looked up in the game, so the game has to be declared first.
    Game play{"DogRoom"};
    GiftItem& gift = *play.Find("/Gifts/BallsMachineGift").Get<GiftItem>();
};

TEST_F(UnpackedToy, CanBeMovedWhenAPetWasLiftedOffItAtOnce) {
    play.Run(500ms);
    gift.Unbox(true);
    auto& toy = *gift.GetItem()->GetInChildren<ObjectDragController>(true);
    Puppy().OnPetPickUp();
    // Dragging is switched off by hand here, so the lift at the end has something to restore,
    // although the box is still bursting.
    toy.DisableDrag();  // as a drop does
    Puppy().SnapToAction(*ActionControllerBase::GetSpecificAction(PetState::BallsMachine));
    play.Run(100ms);  // the box still bursts
    Puppy().OnPetPickUp();
    EXPECT_TRUE(toy.IsDragEnabled());
}

TEST_F(UnpackedToy, TakesNoPetOutOfTheHandThatHadSetOutForIt) {
    Puppy().Needs().AskSpecificNeed(PetState::Drinking);
    gift.Unbox(true);
    Puppy().Needs().PerformNeedTagAction();  // it waits for the box to burst
    play.Run(100ms);
    // The pet is lifted while its errand is still pending. When the box has burst, the waiting
    // errand must not pull it out of the hand.
    Puppy().OnPetPickUp();
    play.Run(500ms);
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Dragged);
}

TEST_F(Dragging, WithAnotherNeedItRefusesTheBowl) {
    Puppy().Needs().AskSpecificNeed(PetState::Eating);
    Carry(OnScreen(play.Find("/Care/WaterBowl").Position() + engine::Vec3(0, 0.5f, 0)));
    if (const char* folder = std::getenv("SHOTS")) play.SaveScreenshot(std::string(folder) + "/refused.png");
    play.Release();
    play.Run(300ms);
    // Idling means that it neither drinks nor sets out for the food it asked for.
    EXPECT_EQ(Puppy().GetCurrentState(), PetState::Idling);
}
