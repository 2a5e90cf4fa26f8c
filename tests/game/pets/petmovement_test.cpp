/*
 * Lets real pets walk through the dog room and judges them by where their bones and bodies are,
 * not by what the movement code reports. Before a walk, a test cancels what the pet is doing and
 * sets it on a known place, or its own plans would spoil the measurement. Two tests then set the
 * walking state, give a target and compare paw positions from frame to frame; the third looks at
 * where a stroll ends.
 */
#include "game/pets/petmovement.h"

#include <gtest/gtest.h>

#include <array>
#include <cmath>

#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "tests/bench/room.h"

using namespace game;
using engine::Vec3;

namespace {

// The snapshot in Slide takes its size from this list, so a bone can be added here alone.
constexpr std::array kPaws{"fore-near-paw", "fore-far-paw", "hind-near-paw", "hind-far-paw"};

// How far the paws that touch the ground slide while the pet walks there, as a part of its way.
float Slide(Bench& play, RoomPetBehaviour& pet, float targetX) {
    engine::SkeletonAnimation& skeleton = pet.Animations().GetSkeletonAnimation();
    float way = 0, slide = 0;
    // Measures a walk towards greater x, and targetX has to lie before the walk's own target. The
    // caller walks to 2.5 and measures to 1.5, which leaves the stop out.
    while (pet.object().Position().x < targetX) {
        const float place = pet.object().Position().x;
        std::array<Vec3, kPaws.size()> paws;
        for (std::size_t i = 0; i < paws.size(); ++i) paws[i] = skeleton.BonePosition(skeleton.FindBone(kPaws[i]));
        play.Frame();
        for (std::size_t i = 0; i < paws.size(); ++i) {
            const Vec3 moved = skeleton.BonePosition(skeleton.FindBone(kPaws[i])) - paws[i];
            const float step = pet.object().Position().x - place;
            // A paw on the ground hardly changes its height and does not overtake the body. With a
            // step of 0.02, a paw that moves 0.004 adds 0.02 to the way and 0.004 to the slide, a
            // ratio of 0.2; one that moves 0.03 is swinging and is left out.
            if (std::abs(moved.y) > 0.002f || moved.x > step) continue;  // it is in the air
            way += step;
            slide += std::abs(moved.x);
        }
    }
    // If no paw ever counted as standing this is 0 / 0, and since NaN is not less than the limit,
    // the test fails.
    return slide / way;
}

}  // namespace

TEST(PetMovement, PawsStayWhereTheyAreSetDownAtEveryAge) {
    Game play("DogRoom");
    Hatch(play);
    for (const float age : {0.0f, 0.5f, 1.0f}) {
        TestSetAgeAlpha(age);
        TestRemoveNeeds();
        Puppy().CancelAllActions(false);
        Puppy().Movement().SetPosition({-2, 0, 1.8f});
        Puppy().SetState(PetState::Walking);
        Puppy().Movement().WalkToTarget({2.5f, 0, 1.8f});
        EXPECT_LT(Slide(play, Puppy(), 1.5f), 0.25f) << age;
    }
}

TEST(PetMovement, WhoIsCalledWhileItLiesOnItsBackSpringsUp) {
    Game play("DogRoom");
    Hatch(play);
    TestSetAgeAlpha(1);
    TestRemoveNeeds();
    Puppy().CancelAllActions(false);
    Puppy().Movement().SetPosition({2, 0, 1.8f});
    Puppy().Animations().SetAnimation("adult00idleSpecialBernese", 0, 1.5f);
    play.Run(500ms);
    Puppy().SetState(PetState::Walking);
    Puppy().Movement().WalkToTarget({-2, 0, 1.8f});
    engine::SkeletonAnimation& skeleton = Puppy().Animations().GetSkeletonAnimation();
    const int paw = skeleton.FindBone("fore-near-paw");
    // A cut from the lying pose to the walking one would throw the paw across the body in a single
    // frame.
    for (int frame = 0; frame < 30; ++frame) {
        const Vec3 before = skeleton.BonePosition(paw);
        play.Frame();
        EXPECT_LT(engine::Distance(before, skeleton.BonePosition(paw)), 0.6f) << frame;
    }
}

TEST(PetMovement, AStrollNeverEndsInsideAnotherPet) {
    Game play("DogRoom");
    Hatch(play);
    RoomPetBehaviour& other = SecondPuppy(play);
    for (RoomPetBehaviour* pet : {&Puppy(), &other}) {
        pet->CancelAllActions(false);
        pet->SetState(PetState::Idling);
    }
    other.Movement().SetPosition({0.1f, 0, 1.8f});
    Puppy().Movement().SetPosition({-2, 0, 1.8f});
    Puppy().Movement().RandomizeWalkTarget({1, 1}, {1.8f, 1.8f});
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Idling; });
    play.Run(500ms);
    EXPECT_GT(engine::Distance(Puppy().object().Position(), other.object().Position()), 0.9f);
}
