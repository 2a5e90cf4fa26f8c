// Wherever a toy is put, it has a place of its own, and pets can play with it in view.

#include <gtest/gtest.h>

#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/decor/decorcontroller.h"
#include "game/dressup/dressupcontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/room/cameramovementcontroller.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/triggercollisiondetector.h"
#include "tests/bench/room.h"

using namespace game;
using engine::Vec2;
using engine::Vec3;

namespace {

// Runs its tests once per room named at the end of the file. The puppy is hatched, grown up and
// without needs, so that it does not go off on its own account, and the children of /Toys that can
// be dragged are collected. The pointers in toys belong to the loaded room and would not outlast a
// restart.
class Places : public testing::TestWithParam<const char*> {
protected:
    Places() {
        Hatch(play);
        TestSetToAdult();
        TestRemoveNeeds();
        for (engine::GameObject* toy : play.Find("/Toys").Children())
            if (auto* movable = toy->Get<ObjectDragController>()) toys.push_back(movable);
    }

    // With the finger at the edge of the screen the view moves along, to the end of the room.
    void CarryToTheEnd(ObjectDragController& toy, float edge) {
        CameraMovementController::The().UpdateHorizontalPosition(toy.object().Position().x);
        Puppy().Movement().SetPosition(toy.object().Position() + Vec3(4, 0, 0));  // not before it
        play.Run(200ms);
        const Vec2 start = play.PlaceOf(toy.object().Path());
        play.Press(start);
        play.Run(250ms);
        // Moves in 30 small steps, as a finger does, instead of one jump. Afterwards the finger
        // rests at the edge for 8 s, in which the view travels to the end of the room with the
        // toy.
        for (int i = 1; i <= 30; ++i) play.MoveTo(engine::Lerp(start, Vec2(edge, start.y), static_cast<float>(i) / 30));
        play.Run(8s);
        play.Release();
        play.Run(500ms);
    }

    // Frees the puppy from whatever it does, so that the next walk starts from idling.
    void CallAway() {
        Puppy().CancelAllActions(false);
        Puppy().SetState(PetState::Idling);
    }

    // Goes through the pairs in both orders, so it does not matter whether IsOn() gives the same
    // answer from either side.
    void ExpectAllApart() {
        const auto areas = engine::World::FindAll<TriggerCollisionDetector>();
        for (const auto* toy : areas)
            for (const auto* other : areas)
                EXPECT_FALSE(toy != other && toy->IsOn(*other))
                    << toy->object().Path() << " in " << other->object().Path();
    }

    Game play{GetParam()};
    std::vector<ObjectDragController*> toys;
};

}  // namespace

TEST_P(Places, AtTheEndsOfTheRoomAreInReachAndInView) {
    for (ObjectDragController* toy : toys) {
        auto* activity = toy->Get<ActionControllerBase>();
        const Vec3 home = toy->object().Position();
        // Two points close to the edges of the screen, with 640 midway between them to tell left
        // from right.
        for (const float edge : {5.f, 1275.f}) {
            SCOPED_TRACE(toy->object().name + (edge < 640 ? " on the left" : " on the right"));
            CarryToTheEnd(*toy, edge);
            CallAway();  // it may have found something to do meanwhile
            // Puts the puppy on the inner side of the toy, to the right of it at the left end and
            // to the left at the right end, so that it has room to walk.
            Puppy().Movement().SetPosition(toy->object().Position() + Vec3(edge < 640 ? 4 : -4, 0, 0));
            play.Run(100ms);
            Puppy().SetWalkToAction(*activity);
            // Also ends when the walk is broken off; the next check tells whether the puppy really
            // arrived at this toy.
            play.RunUntil([] { return Puppy().GetCurrentState() != PetState::WalkingToAction; });
            EXPECT_EQ(Puppy().GetCurrentActionController(), activity);
            EXPECT_TRUE(IsOnScreen(Vec2(engine::Camera::Main()->WorldToScreen(Puppy().object().Position()))));
            CallAway();
            // Back home, so that the other edge and the other toys meet the room as it was.
            toy->object().SetPosition(home);
        }
    }
}

TEST_P(Places, AreFoundBesideAHeapOfOtherToys) {
    for (ObjectDragController* toy : toys) {
        // Each toy is sent to the same spot, so from the second one on PlaceObject() has to find a
        // free place beside those already there.
        toy->object().SetPosition({3, 0, 1.5f});
        toy->PlaceObject();
        play.Run(200ms);
    }
    ExpectAllApart();
}

TEST_P(Places, AreTakenBeforeTheNextPicture) {
    const ObjectDragController &toy = *toys.at(0), &other = *toys.at(1);
    CameraMovementController::The().UpdateHorizontalPosition(other.object().Position().x);
    toys.at(0)->object().SetPosition(other.object().Position() + Vec3(3, 0, 0));
    Puppy().Movement().SetPosition(other.object().Position() + Vec3(-4, 0, 0));
    play.Run(200ms);
    const Vec2 start = play.PlaceOf(toy.object().Path()),
               end(engine::Camera::The().WorldToScreen(other.object().Position()));
    play.Press(start);
    play.Run(400ms);
    for (int i = 1; i <= 60; ++i) play.MoveTo(engine::Lerp(start, end, static_cast<float>(i) / 60));
    ASSERT_TRUE(toy.IsDragging());
    // The release is queued, sampled and handled by hand, without a whole frame in between. That
    // gives the toy's position right after the pointers were handled and before the next frame.
    // The frame that follows may not move it any more: its free place must have been found during
    // the release itself.
    engine::Input::QueueTouch(0, end, engine::TouchPhase::Ended);
    engine::Input::Sample();
    engine::StepPointers();
    const Vec3 drawn = toy.object().Position();
    play.Frame();
    EXPECT_LT(engine::Distance(toy.object().Position(), drawn), 0.01f) << "it would be hidden for a moment";
}

TEST_P(Places, AreKeptWhenSomebodyElseComesBeforeTheHand) {
    ObjectDragController& toy = *toys.at(0);
    CameraMovementController::The().UpdateHorizontalPosition(toy.object().Position().x);
    Puppy().Movement().SetPosition(toy.object().Position() + Vec3(4, 0, 0));
    play.Run(200ms);
    // Typed as std::function because two different lambdas could not share one list in the loop
    // below.
    const std::function<void()> aPetPlays = [&toy] { toy.DisableDrag(); },
                                theWardrobeOpens = [] { DressupController::The().PrepareDressUp(); };
    for (const auto& somethingBegins : {aPetPlays, theWardrobeOpens}) {
        // The round before may have left dragging disabled.
        toy.EnableDrag();
        play.Press(play.PlaceOf(toy.object().Path()));
        play.Run(100ms);
        // Begins while the finger is still down. Holding on for another 500 ms must not turn into
        // a drag.
        somethingBegins();
        play.Run(500ms);
        EXPECT_FALSE(toy.IsDragging());
        play.Release();
    }
}

TEST_P(Places, AreFreeForThoseWhoAreSentHome) {
    std::vector<Vec3> homes;
    for (const ObjectDragController* toy : toys) homes.push_back(toy->object().Position());
    for (std::size_t i = 0; i < toys.size(); ++i) {
        // Moves each toy to the home of the next one. With three toys the first stands at the
        // second's home, the second at the third's and the third at the first's, so every home is
        // taken when decorating begins.
        toys[i]->object().SetPosition(homes[(i + 1) % homes.size()]);
        // Makes the foreign place count as a proper one, so the toys do not go back before
        // decorating starts.
        toys[i]->SetProperlyPlaced();
    }
    DecorController::The().EnterDecor();
    play.Run(2s);
    ExpectAllApart();
}

// The room names serve as test names; GoogleTest accepts only letters, digits and underscores
// there.
INSTANTIATE_TEST_SUITE_P(Rooms, Places, testing::Values("DogRoom", "CatRoom", "BunnyRoom"),
                         [](const auto& info) { return info.param; });
