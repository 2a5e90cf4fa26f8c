/*
 * Looks at the two ends of a stay in bed: waking must not make the body jump, and lying down must
 * not change its size for good. Both tests snap the puppy to the bed instead of letting it walk,
 * then wait until it has really been taken in before they go on.
 */
#include "game/pets/bedcontroller.h"

#include <gtest/gtest.h>

#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petsleep.h"
#include "tests/bench/room.h"

using namespace game;

TEST(BedController, WhoIsWokenUpOnItsBackRollsOverFirst) {
    Game play("DogRoom");
    Hatch(play);
    Puppy().SnapToAction(BedController::The());
    play.RunUntil([] { return Puppy().Sleep().IsInBed(); });
    AnimationsController& animations = Puppy().Animations();
    // A looping sleep pose is set by hand, so that the waking starts from a known one.
    animations.SetAnimation("adult00sleep3", 0, 5.f).SetLoop(true);
    play.Run(500ms);
    Puppy().FinishNeedIncrease(true);
    engine::SkeletonAnimation& skeleton = animations.GetSkeletonAnimation();
    const int paw = skeleton.FindBone("fore-near-paw");
    // Each frame is compared with the one before, so a pose that switches without a transition
    // shows as one large step of the paw.
    for (int frame = 0; frame < 120; ++frame) {
        const engine::Vec3 before = skeleton.BonePosition(paw);
        play.Frame();
        EXPECT_LT(engine::Distance(before, skeleton.BonePosition(paw)), 0.1f) << frame;
    }
    EXPECT_TRUE(animations.GetCurrentAnimationName().starts_with("adult00sleepWakeUp"));
}

TEST(BedController, WhoLiesDownWhileItSwellsUnderAFingerGetsUpAsLargeAsBefore) {
    Game play("DogRoom");
    Hatch(play);
    Puppy().SetAttachedCompanion(CompanionBreed::Butterfly1);
    const engine::GameObject& companion = Puppy().GetAttachedCompanion()->object();
    // Both sizes are taken before the bed is enlarged, as the measure for the end.
    const engine::Vec3 size = Puppy().object().WorldScale(), companionSize = companion.WorldScale();
    engine::GameObject& bed = *BedController::The().GetTargetObject();
    bed.SetLocalScale(engine::Vec3(1.06f));
    Puppy().SnapToAction(BedController::The());
    // The bed must still be large when puppy and companion are attached. Something attached at
    // 1.06 with its world size kept would shrink to 1 / 1.06, about 0.94, once the bed is back at
    // 1.
    play.RunUntil([&] { return companion.IsChildOf(Puppy().object()); });
    bed.SetLocalScale(engine::Vec3(1));
    Puppy().OnPetPickUp();
    EXPECT_NEAR(Puppy().object().WorldScale().x, size.x, 0.001f);
    EXPECT_NEAR(companion.WorldScale().x, companionSize.x, 0.001f);
}
