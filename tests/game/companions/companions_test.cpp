// The small creatures beside the pets, and those that live in the sanctuary.

#include <gtest/gtest.h>

#include <functional>

#include "engine/core/world.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/dressup/dressupcontroller.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petuimodule.h"
#include "game/records/datamanager.h"
#include "game/sanctuary/companiondragcontroller.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "tests/bench/room.h"

using namespace game;
using engine::Vec3;

// --- behind a pet ----------------------------------------------------------------------------------------------------

class AnyCompanion : public testing::TestWithParam<CompanionBreed> {};

// Runs once for each breed in the list below. The distance is measured over the floor, without
// height, so that flyers are judged like walkers.
TEST_P(AnyCompanion, GoesWhereItsPetGoes) {
    Game play("DogRoom");
    Hatch(play);
    TestRemoveNeeds();
    Puppy().SetAttachedCompanion(GetParam());
    auto distance = [] {
        Vec3 way = Puppy().GetAttachedCompanion()->MovementContainer().Position() - Puppy().object().Position();
        return glm::length(engine::Vec2(way.x, way.z));
    };
    // The pet is brought to rest and put back in the middle before each walk, so both directions
    // start alike and cover 4 units.
    for (float x : {-4.f, 4.f}) {
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
        Puppy().Movement().SetPosition({0, 0, 1.8f});
        Puppy().SetState(PetState::Walking);
        Puppy().Movement().WalkToTarget({x, 0, 1.8f});
        play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Idling; });
        // The pet arrives first; the companion gets three more seconds to catch up.
        play.Run(3s);
        EXPECT_LT(distance(), 3.2f);  // it may have strolled off a little by now
    }
    EXPECT_EQ(play.TakeErrors(), std::vector<std::string>());
}

TEST_P(AnyCompanion, LooksWhereItGoesWhoeverHasTurnedItMeanwhile) {
    Game play("DogRoom");
    Hatch(play);
    TestRemoveNeeds();
    Puppy().SetAttachedCompanion(GetParam());
    PetCompanionController& companion = *Puppy().GetAttachedCompanion();
    Puppy().Movement().SetPosition({6, 0, 1.8f});
    // The pet starts at 6 and walks left in three legs of 4 units. The companion's facing is read
    // while it is under way: on the leg to 2, as soon as it is below 4.5.
    for (const float x : {2.f, -2.f, -6.f}) {
        Puppy().SetState(PetState::Walking);
        Puppy().Movement().WalkToTarget({x, 0, 1.8f});
        play.RunUntil([&] { return companion.MovementContainer().Position().x < x + 2.5f; });
        EXPECT_EQ(companion.Animations().object().Euler().y, 0);
        play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Idling; });
        // Each leg leaves the companion turned the wrong way for the next one. Without this, one
        // that never turns by itself would pass as well.
        companion.SetRotation(Facing::Right);  // as for a talk
    }
}

// One breed stands for each kind, with tiers 1 to 3 mixed. The names become part of the test
// names, so they must be unique and consist of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Kinds, AnyCompanion,
                         testing::Values(CompanionBreed::Frog1, CompanionBreed::Butterfly2, CompanionBreed::Alpaca3,
                                         CompanionBreed::Hamsters1, CompanionBreed::Gecko2, CompanionBreed::Duck3,
                                         CompanionBreed::Unicorn1, CompanionBreed::Bird2, CompanionBreed::Mog3,
                                         CompanionBreed::Pangolin1, CompanionBreed::Seal2),
                         [](const auto& info) { return ToString(info.param); });

class WithCompanion : public testing::Test {
protected:
    WithCompanion() {
        Hatch(play);
        TestRemoveNeeds();
        Puppy().SetAttachedCompanion(CompanionBreed::Frog1);
        play.Run(2s);
    }
    // The companion is asked from the pet each time, because a test may replace it. After such a
    // change this returns the new one, whatever its breed.
    PetCompanionController& Frog() { return *Puppy().GetAttachedCompanion(); }

    Game play{"DogRoom"};
};

TEST_F(WithCompanion, ItStaysInTheWardrobeAlsoWhenItWasBusy) {
    // The animation begins right before the wardrobe opens, so the companion is still busy when
    // its pet is taken there.
    Frog().PlaySpecialAnimation();
    DressupController::The().PrepareDressUp();
    play.Run(6s);
    EXPECT_LT(engine::Distance(Frog().MovementContainer().Position(), Puppy().object().Position()), 4);
}

TEST_F(WithCompanion, ItWakesUpAlsoWhenItsPetIsCalledAwayWhileItDoes) {
    // Two ways to interrupt the waking. The pet is picked up and set down without a frame between,
    // or the game is paused and resumed through its buttons. Both run in the same game, so the
    // second starts from what the first left behind.
    const std::pair<const char*, std::function<void()>> calls[] = {{"into the hand",
                                                                    [] {
                                                                        Puppy().OnPetPickUp();
                                                                        Puppy().OnPetDown(false);
                                                                    }},
                                                                   {"by a pause", [this] {
                                                                        play.Tap("/Interface/Pause");
                                                                        play.Run(1s);
                                                                        play.Tap("Play");
                                                                    }}};
    for (const auto& [name, call] : calls) {
        SCOPED_TRACE(name);
        Puppy().SetWalkToAction(*BedController::Instance());
        // The wake-up button tells that the pet is in bed; the two seconds after it are for the
        // companion to fall asleep too.
        play.RunUntil([] { return Puppy().GetUiModule()->WakeUpButtonEnabled(); });
        play.Run(2s);
        EXPECT_EQ(Frog().GetCurrentState(), PetState::Sleeping);
        Puppy().FinishNeedIncrease(true);
        // The wait is kept short so that the call falls into the waking itself. A longer one would
        // let the companion finish and the test would prove nothing.
        play.Run(200ms);
        call();
        play.Run(2s);
        EXPECT_NE(Frog().GetCurrentState(), PetState::Sleeping);
        // Being awake is not enough: the companion must also hang under its pet's container again.
        EXPECT_EQ(Frog().object().Parent(), Puppy().GetPetContainer());
    }
}

// The path runs at depth 0.7 instead of the 1.8 used elsewhere. The distance is taken in every
// frame and the largest kept, since a companion that fell behind and caught up would look fine at
// the end.
TEST_F(WithCompanion, ItKeepsUpAlsoAlongTheEdgeOfTheFloor) {
    float farthest = 0;
    for (float x : {-8.f, 8.f, -8.f, 8.f}) {
        Puppy().SetState(PetState::Walking);
        Puppy().Movement().WalkToTarget({x, 0, 0.7f});
        // Each leg lasts 400 frames, and then the pet is sent the other way whether it has arrived
        // or not.
        for (int frame = 0; frame < 400; ++frame) {
            play.Frame();
            farthest = std::max(farthest,
                                engine::Distance(Frog().MovementContainer().Position(), Puppy().object().Position()));
        }
    }
    EXPECT_LT(farthest, 5);
}

TEST_F(WithCompanion, AFlyerSleepsBesideItsPetHoweverFarItWas) {
    Puppy().RemoveAttachedCompanion();
    Puppy().SetAttachedCompanion(CompanionBreed::Butterfly1);
    Puppy().SetWalkToAction(*BedController::Instance());
    // The pet must be on its way before the loop begins, which then ends only when it sleeps.
    play.RunUntil([] { return Puppy().Movement().IsPetWalkingOrFlying(); });
    PetCompanionController& butterfly = *Puppy().GetAttachedCompanion();
    while (Puppy().GetCurrentState() != PetState::Sleeping) {
        // Being put back to the same far spot in every frame, the butterfly cannot come along. It
        // has to make the whole way after its pet has fallen asleep, and has 8 seconds for it.
        butterfly.TeleportToPos({4, 1, 2});
        play.Frame();
    }
    play.Run(8s);
    EXPECT_EQ(butterfly.GetCurrentState(), PetState::Sleeping);
    EXPECT_LT(engine::Distance(butterfly.MovementContainer().Position(), Puppy().object().Position()), 2.5f);
}

// --- in the sanctuary ------------------------------------------------------------------------------------------------

class InTheSanctuary : public testing::Test {
protected:
    InTheSanctuary() {
        PressPlay(play);
        play.Find("Ball").SetActive(false);  // it lies in front
    }

    // Hatches the given breeds one after another in basket 0 and only then makes the walker, which
    // chooses what to show from the garden's record. It also sets the fixture's companion, so it
    // has to be called before Body, BodyOnScreen or Plays.
    SanctuaryCompanionController& Meet(const std::vector<CompanionBreed>& hatched) {
        SanctuaryDataController& garden = SanctuaryDataController::The();
        for (CompanionBreed breed : hatched) {
            garden.GetUnlockedBasketInfo(0).companion = breed;
            garden.HatchedEgg(0);
        }
        engine::GameObject& object =
            engine::Assets::Load<engine::Prefab>("companions/GardenWalker")->Instantiate({1.5f, 0, 1.8f}, Vec3(0));
        companion = object.Get<SanctuaryCompanionController>();
        play.Run(200ms);
        return *companion;
    }
    engine::GameObject& Body() { return companion->MovementContainer(); }
    // Aims 0.4 above the companion's position, at the body and not at the floor under it. It moves
    // about, so the point is worked out afresh for each touch.
    engine::Vec2 BodyOnScreen() {
        Vec3 place = engine::Camera::Main()->WorldToScreen(Body().Position() + Vec3(0, 0.4f, 0));
        return {place.x, place.y};
    }
    std::string Plays(int track) { return companion->Animations().GetCurrentAnimationName(track); }

    Game play{"DogRoom"};
    engine::Ref<SanctuaryCompanionController> companion;
};

// Of Frog1 and Frog3 the higher tier is shown, and the gecko makes no difference to this walker.
TEST_F(InTheSanctuary, TheHighestTierThatHasHatchedIsShown) {
    EXPECT_EQ(Meet({CompanionBreed::Frog1, CompanionBreed::Frog3, CompanionBreed::Gecko2}).GetCompanionBreed(),
              CompanionBreed::Frog3);
}

TEST_F(InTheSanctuary, AKindThatHasNotHatchedIsHidden) {
    EXPECT_FALSE(Meet({CompanionBreed::Gecko2}).object().IsActive());
}

TEST_F(InTheSanctuary, AQuickTapIsAnswered) {
    Meet({CompanionBreed::Frog2});
    // The tap is made from idling, and the animation is checked with no further wait: the answer
    // must come with the tap itself.
    play.RunUntil([this] { return companion->GetCurrentState() == PetState::Idling; });
    play.Tap(BodyOnScreen());
    EXPECT_EQ(Plays(4), "04specialIdle");
}

TEST_F(InTheSanctuary, ATapChangesTheDanceAndADragCarries) {
    Meet({CompanionBreed::Frog2}).StartDancing();
    play.Run(100ms);
    const std::string dance = Plays(4);
    // Released after 50 ms, the touch counts as a tap: the dance changes and the state stays
    // Dancing. The press further down is held for 400 ms and becomes a drag.
    play.Press(BodyOnScreen());
    play.Run(50ms);
    play.Release();
    play.Run(200ms);
    EXPECT_EQ(companion->GetCurrentState(), PetState::Dancing);
    EXPECT_NE(Plays(4), dance);

    const float x = Body().Position().x;
    engine::Vec2 finger = BodyOnScreen();
    play.Press(finger);
    play.Run(400ms);
    EXPECT_EQ(companion->GetCurrentState(), PetState::Dragged);
    EXPECT_EQ(Plays(0), "00drag");
    // The finger goes 30 times 6 pixels, 180 in all, one step a frame. The body may lag behind, so
    // it gets half a second before it has to be within 8 pixels of the finger.
    for (int i = 0; i < 30; ++i) {
        play.MoveTo(finger += engine::Vec2(6, 0));
        play.Frame();
    }
    play.Run(500ms);
    EXPECT_NEAR(BodyOnScreen().x, finger.x, 8);
    play.Release();
    play.Run(200ms);
    EXPECT_GT(Body().Position().x, x + 1);
    EXPECT_EQ(companion->GetCurrentState(), PetState::Dancing);  // it goes on
}
