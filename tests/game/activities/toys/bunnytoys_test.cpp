// What only the bunnies' toys do: the mat that dances with the player, the tree that hands out fruit.

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/audio/audio.h"
#include "engine/audio/audioclip.h"
#include "engine/audio/audiosource.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/soundscontroller.h"
#include "tests/bench/room.h"

using namespace game;

// A tap starts a dance, and CanPetBeAssigned turning true again marks its end. A dance that the
// player answers must be able to outlast one that is ignored.
TEST(DanceMat, DancesWithThePlayerUntilSixAreMissed) {
    Game play("BunnyRoom");
    Hatch(play);
    ActionControllerBase& mat = *ActionControllerBase::GetSpecificAction(PetState::DDR);
    CameraMovementController::Instance()->UpdateHorizontalPosition(18);
    const engine::Vec2 place = play.PlaceOf("/Toys/DanceMat"), robot = play.PlaceOf("/Toys/DanceMat/Robot");
    // Returns the length of one dance in simulated seconds, counted in steps of 0.5. A dance that
    // does not end comes back as 60, which fails the limit of 60 as well as that of 14.
    const auto dance = [&](bool answers) {
        double seconds = 0;
        play.Tap(answers ? place : robot);
        EXPECT_FALSE(mat.CanPetBeSnappedOn());
        for (; !mat.CanPetBeAssigned() && seconds < 60; seconds += 0.5) {
            if (answers) play.Tap(place);
            play.Run(500ms);
        }
        return seconds;
    };
    double longest = 0;
    for (int i = 0; i < 4; ++i) longest = std::max(longest, dance(true));
    // Only the longest of the four has to pass 10 s, so a single dance that ends early does not
    // fail the test.
    EXPECT_GT(longest, 10);
    EXPECT_LT(longest, 60);
    for (int i = 0; i < 4; ++i) EXPECT_LT(dance(false), 14);
}

TEST(DanceMat, FallsSilentWithTheMusicNotWithTheSoundsAndInAPause) {
    Game play("BunnyRoom");
    Hatch(play);
    CameraMovementController::Instance()->UpdateHorizontalPosition(18);
    play.Tap("/Toys/DanceMat");
    play.Run(1s);
    const auto playing = engine::Audio::AllPlaying();
    // The result is an iterator into "playing", so that list has to live as long as "music" is
    // used.
    const auto music = std::ranges::find(playing, "SN-bunny-ddr-music", [](const auto& one) { return one.clip->name; });
    ASSERT_NE(music, playing.end());
    // Sounds are muted first: were the music muted already, the next check could not tell whether
    // MuteSounds had touched it.
    SoundsController::The().MuteSounds();
    EXPECT_FALSE(music->source->mute);
    SoundsController::The().MuteMusic();
    EXPECT_TRUE(music->source->mute);
    play.Tap("/Interface/Pause");
    play.Run(5s);
    EXPECT_FALSE(music->source->IsPlaying());
}

TEST(DanceMat, StaysWithTheBunnyThatIsDroppedOnIt) {
    Game play("BunnyRoom");
    Hatch(play);
    CameraMovementController::Instance()->UpdateHorizontalPosition(18);
    Puppy().Movement().SetPosition({18, 0, 1});
    // The pet is lifted before it is snapped to the mat, in the order of a real drop. After the
    // tap it has to reach the dancing state, and then be let go within 40 s.
    Puppy().OnPetPickUp();
    Puppy().SnapToAction(*ActionControllerBase::GetSpecificAction(PetState::DDR));
    play.Tap("/Toys/DanceMat");
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::DDR; });
    play.RunUntil([] { return !Puppy().GetCurrentActionController(); }, 40s);
}

TEST(GrassBag, HasLostItsLidBeforeTheBunnyJumpsIn) {
    Game play("BunnyRoom");
    Hatch(play);
    Puppy().DebugSetWalkToAction(PetState::GrassBag);
    auto& bag = *play.Find("/Toys/GrassBag/Visual").Get<AnimationsController>();
    play.RunUntil([&] { return bag.GetCurrentAnimationName() == "open"; });
    const engine::Skeleton& skeleton = bag.GetSkeletonAnimation().GetSkeleton();
    const auto lid = static_cast<std::size_t>(skeleton.FindSlot("flap"));
    EXPECT_TRUE(skeleton.Slots()[lid].picture);
    bool wasClosed = true;
    // The name is checked after each new frame and before the slot is read, so the value left at
    // the end belongs to the last frame in which "open" still played.
    for (; bag.GetCurrentAnimationName() == "open"; play.Frame()) wasClosed = bool(skeleton.Slots()[lid].picture);
    EXPECT_FALSE(wasClosed);
}

TEST(MiniTree, GivesAFruitAtEveryVisit) {
    Game play("BunnyRoom");
    Hatch(play);
    for (int visit = 0; visit < 3; ++visit) {
        Puppy().DebugSetWalkToAction(PetState::MiniTree);
        play.RunUntil([] { return Puppy().Animations().GetCurrentAnimationName().ends_with("MiniTreeEat1"); }, 40s);
        // Exactly one: none would mean a visit without fruit, two that the fruit of an earlier
        // visit is still attached.
        EXPECT_EQ(std::ranges::count(Puppy().GetPreviewAttachments(), "Fruit-1"), 1);
        play.RunUntil([] { return !Puppy().GetCurrentActionController(); });
    }
}
