// What the special breeds can do, and that they are whole again whenever the player lifts them.

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/navigation/navagent.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/activities/toys/miniball.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/ballsmachinedata.h"
#include "game/pets/pethatching.h"
#include "game/pets/petmood.h"
#include "game/pets/petneeds.h"
#include "game/pets/powers/chocegg.h"
#include "game/pets/powers/flyingcontroller.h"
#include "game/pets/powers/huskyruncontroller.h"
#include "game/pets/powers/invisibilitycontroller.h"
#include "game/pets/powers/moodcloudcontroller.h"
#include "game/pets/powers/multibunnyclone.h"
#include "game/pets/powers/teleportcontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/touch/objectdragcontroller.h"
#include "tests/bench/room.h"

using namespace game;
using engine::Vec3;
using engine::World;

namespace {

// Goes by the end of the name: "huskyDog" and "rainbowCorgi" live in the DogRoom, "moodiCat" in
// the CatRoom. A name with none of these endings lands in the BunnyRoom, so a new kind of pet
// needs its own case here.
const char* RoomOf(const std::string& pet) {
    return pet.ends_with("Dog") || pet.ends_with("Corgi") ? "DogRoom" : pet.ends_with("Cat") ? "CatRoom" : "BunnyRoom";
}

// A room with this pet alone, free and content.
class Special {
public:
    explicit Special(const std::string& name, bool isAdult = true) : play(RoomOf(name)), name(name) { Enter(isAdult); }

    // Can be called again after a restart, as the test of the eggs does: the pet is looked up anew
    // each time, because the one from the earlier run is gone. The needs are removed and the pet
    // is put to rest last, after the hatching and the jump to adult, so that the test starts with
    // an idle pet.
    void Enter(bool isAdult) {
        PressPlay(play);
        // Walks over a copy, so the loop stays valid even if switching a pet off takes it out of
        // the list.
        for (auto& other : std::vector(RoomPetBehaviour::PetsInRoom())) other->object().SetActive(false);
        engine::GameObject& object = *World::Find("/Pets/" + name + " holder/" + name);
        object.SetActive(true);
        pet = object.Get<RoomPetBehaviour>();
        play.Run(100ms);
        HatchAll(play);
        play.Run(6s);
        if (isAdult) TestSetToAdult();
        TestRemoveNeeds();
        Rest({0.5f, 0, 1.8f});
    }

    // Common starting point of nearly all rounds here. The old actions are cancelled before the
    // state and place are set, so that they don't carry on in the new place. Each call also lets
    // 200 ms of play time pass, which counts in tests that measure time.
    void Rest(Vec3 place) {
        pet->CancelAllActions(false);
        pet->SetState(PetState::Idling);
        pet->Movement().SetPosition(place);
        pet->Movement().SetToObstacle();
        play.Run(200ms);
    }

    template <class Power>
    Power& As() {
        // A cast to a reference throws std::bad_cast if the pet has another power, so a wrong name
        // or type ends the test at once.
        return dynamic_cast<Power&>(*pet->GetSpecialPowerController());
    }
    void StartSequence() {
        pet->CancelAllActions(false);  // it may have found something to do
        // The state is asked from the pet's own controller, so the same call starts the portal,
        // the multiplying or the vanishing.
        pet->SetState(pet->GetSpecialPowerController()->GetSpecialActionState());
    }
    bool IsIdle() const { return pet->GetCurrentState() == PetState::Idling; }

    Game play;
    std::string name;
    engine::Ref<RoomPetBehaviour> pet;
};

// With the bunny split in three, true gives the one real bunny and false the two others. The
// pointers hold only while the clones exist, and they are gone once the bunny is whole again, so
// the tests ask anew instead of keeping the list.
std::vector<MultiBunnyClone*> Clones(bool real) {
    std::vector<MultiBunnyClone*> clones = World::FindAll<MultiBunnyClone>();
    std::erase_if(clones, [&](MultiBunnyClone* clone) { return clone->IsReal() != real; });
    return clones;
}

// Goes straight to the clone's handler, past camera and screen, so it also works on a clone out of
// view. Whether a real finger hits the bunny is left to IsFoundByAFingerOnItsEars.
void Touch(MultiBunnyClone& clone) {
    engine::PointerEvent touch;
    clone.OnPointerDown(touch);
}

}  // namespace

// --- lifted out of it ------------------------------------------------------------------------------------------------

class AnyPower : public testing::TestWithParam<std::tuple<const char*, bool>> {};

// Starts the power seven times and lifts the pet at a different point of it each time, from 0.1 s,
// when it has barely begun, to 6.5 s. Within 300 ms of the lift nothing of the power may be left
// on the pet or in the room, and a second after it is put down it can be dragged again.
TEST_P(AnyPower, LetsGoOfALiftedPetAtAnyMoment) {
    auto [name, isAdult] = GetParam();
    Special room(name, isAdult);
    RoomPetBehaviour& pet = *room.pet;
    // Taken before the first sequence and compared after every lift, so a small loss of size in
    // each round would add up and show.
    const Vec3 scale = pet.object().LocalScale();
    // Throws away what was reported while the room was entered; the check at the end then sees
    // only errors from the lifts.
    room.play.TakeErrors();
    for (double after : {0.1, 0.8, 1.9, 2.3, 3.1, 4.2, 6.5}) {
        SCOPED_TRACE(after);
        room.Rest({0.5f, 0, 1.8f});
        room.StartSequence();
        room.play.Run(Bench::Seconds(after));
        pet.OnPetPickUp();
        room.play.Run(300ms);
        EXPECT_EQ(pet.GetCurrentState(), PetState::Dragged);
        EXPECT_EQ(pet.Animations().GetAlpha(), 1);
        EXPECT_NEAR(pet.object().LocalScale().x, scale.x, 0.001);
        EXPECT_TRUE(World::FindAll<MultiBunnyClone>().empty());
        pet.OnPetDown(false);
        EXPECT_EQ(pet.GetCurrentState(), PetState::Idling);
        room.play.Run(1s);
        EXPECT_TRUE(pet.CanDrag());
        EXPECT_TRUE(pet.IsDefaultParent());
    }
    EXPECT_EQ(room.play.TakeErrors(), std::vector<std::string>());
}

// Four pets, each as child and as adult, make eight runs with names such as "portoDogChild" and
// "portoDogAdult".
INSTANTIATE_TEST_SUITE_P(Sequences, AnyPower,
                         testing::Combine(testing::Values("portoDog", "glitterBunny", "multiBunny", "easterBunny"),
                                          testing::Bool()),
                         [](const auto& info) {
                             // GoogleTest wants these names to be unique and made of letters,
                             // digits and underscores, so a pet's name with a blank or a dash
                             // would not do here.
                             return std::string(std::get<0>(info.param)) +
                                    (std::get<1>(info.param) ? "Adult" : "Child");
                         });

// --- portal ----------------------------------------------------------------------------------------------------------

TEST(Portal, TreatsAndBallsTakeTurnsForAGrownDog) {
    Special room("portoDog");
    World::Find("/Ball")->SetActive(false);  // only mini balls are left
    std::string outcomes;
    for (int i = 0; i < 4; ++i) {
        room.Rest({0.5f, 0, 1.8f});
        room.StartSequence();
        room.play.RunUntil([&] { return room.pet->GetCurrentState() != PetState::Portal; });
        // The state that follows the portal tells the outcome: after a treat the dog is idle at
        // once, with a ball it is busy. Idle, busy, idle, busy gives "TBTB".
        outcomes += room.IsIdle() ? 'T' : 'B';
        if (room.IsIdle()) continue;
        MiniBall& ball = *World::FindFirst<MiniBall>();
        EXPECT_NEAR(ball.object().WorldScale().x, 0.13f, 0.001f);
        // A round with a ball is played to its end, first until the dog has it and then until it
        // is idle, or the next round would start in the middle of this one.
        room.play.RunUntil([&] { return room.pet->HasMiniBall(); });
        room.play.RunUntil([&] { return room.IsIdle(); });
    }
    // Which of the two comes first is left open, but they have to alternate: "TTBB" fails.
    EXPECT_TRUE(outcomes == "TBTB" || outcomes == "BTBT") << outcomes;
}

TEST(Portal, OpensProperlyAlsoWhenTheDogWasShowingOffWithIt) {
    Special room("portoDog");
    room.pet->Mood().PlaySpecialIdleAnimation();
    // Stops in the middle of the special idle animation, so the sequence has to start over it.
    // Half a second later the dog must still be in the portal state and not thrown out by the end
    // of the old animation.
    room.play.Run(1500ms);
    room.StartSequence();
    room.play.Run(500ms);
    EXPECT_EQ(room.pet->GetCurrentState(), PetState::Portal);
}

TEST(Portal, TheRoomsBallComesOutToo) {
    Special room("portoDog", false);
    engine::GameObject& ball = *World::Find("/Ball");
    // Parks the ball at x = 6, far from the dog at 0.5, and runs one portal. If the ball lies
    // below x = 3 afterwards, it was brought over.
    auto comes = [&] {
        ball.SetPosition({6, 0, 1});
        room.Rest({0.5f, 0, 1.8f});
        room.StartSequence();
        room.play.RunUntil([&] { return room.pet->GetCurrentState() != PetState::Portal; });
        return ball.Position().x < 3;
    };
    // The portal may bring something else, so it gets several tries. The first eleven misses pass
    // the check; the twelfth makes tries 12 and fails the test.
    int tries = 0;
    while (!comes()) ASSERT_LT(++tries, 12);
    room.play.RunUntil([&] { return room.pet->GetCurrentState() == PetState::InteractingWithBall; });
    room.play.RunUntil([&] { return room.IsIdle(); });
    EXPECT_EQ(ball.LocalScale(), Vec3(1));
}

TEST(Portal, AChildKicksEveryBallAndTheBallsGoAway) {
    Special room("portoDog", false);
    World::Find("/Ball")->SetActive(false);
    for (int i = 0; i < 3; ++i) {
        room.Rest({0.5f, 0, 1.8f});
        room.StartSequence();
        // No outcome other than a ball is accepted in these three rounds, unlike with the grown
        // dog, whose portal may also give a treat.
        room.play.RunUntil([&] { return room.pet->GetCurrentState() == PetState::PlayingWithMiniBall; });
        room.play.RunUntil([&] { return room.IsIdle(); });
        EXPECT_FALSE(room.pet->HasMiniBall());
    }
    // With the dog out of the room nobody plays with the balls or brings new ones, so they have to
    // disappear by themselves in the 32 s.
    room.pet->object().SetActive(false);
    room.play.Run(32s);
    EXPECT_TRUE(World::FindAll<MiniBall>().empty());
}

TEST(Portal, ADogHasNoBallInItsMouthAfterAPause) {
    Special room("portoDog");
    World::Find("/Ball")->SetActive(false);
    do {
        room.Rest({0.5f, 0, 1.8f});
        room.StartSequence();
        room.play.RunUntil([&] { return room.pet->GetCurrentState() != PetState::Portal; });
    } while (room.IsIdle());  // that was a treat
    // Having the ball and being idle at the same time means that the dog has settled down with it,
    // which is the moment to pause.
    room.play.RunUntil([&] { return room.pet->HasMiniBall() && room.IsIdle(); });
    room.play.Tap("/Interface/Pause");
    room.play.Run(1s);
    EXPECT_FALSE(room.pet->HasMiniBall());
    EXPECT_TRUE(World::FindAll<MiniBall>().empty());
}

// --- the multiplying bunny -------------------------------------------------------------------------------------------

class Multiplied : public testing::Test {
protected:
    // Runs before each test, on a room of its own. The room is a member and therefore complete
    // before this body starts. It waits for exactly three clones and then one second more, so a
    // test finds the bunny fully split.
    Multiplied() {
        room.StartSequence();
        room.play.RunUntil([] { return World::FindAll<MultiBunnyClone>().size() == 3; });
        room.play.Run(1s);
    }
    bool IsWhole() const { return World::FindAll<MultiBunnyClone>().empty(); }

    Special room{"multiBunny"};
};

TEST_F(Multiplied, IsWholeAtOnceWhereItIsFound) {
    MultiBunnyClone& real = *Clones(true).at(0);
    // Copied before the touch, because the touch makes the bunny whole and removes the clone with
    // its position.
    const Vec3 place = real.object().Position();
    Touch(real);
    room.play.Frame();
    EXPECT_TRUE(IsWhole());
    // The pet itself has to stand where its real clone was found, not where the sequence began.
    EXPECT_EQ(room.pet->object().Position(), place);
    room.play.RunUntil([&] { return room.IsIdle(); });
    EXPECT_EQ(room.pet->Animations().GetAlpha(), 1);
}

TEST_F(Multiplied, IsFoundByAFingerOnItsEars) {
    const engine::GameObject& real = Clones(true).at(0)->object();
    // The tap below goes through the screen, so the bunny has to be in view first. The camera
    // moves before the bounds are turned into a screen point, or the finger would miss.
    CameraMovementController::The().UpdateHorizontalPosition(real.Position().x);
    engine::Bounds seen;
    real.GetInChildren<engine::SkeletonRenderer>()->WorldBounds(seen);
    const Vec3 ears = seen.min + seen.Size() * Vec3(0.5f, 0.95f, 0.95f);
    room.play.Tap(engine::Vec2(engine::Camera::Main()->WorldToScreen(ears)));
    EXPECT_TRUE(IsWhole());
}

TEST_F(Multiplied, GivesUpAWhileAfterBothOthersAreFound) {
    Touch(*Clones(false).at(0));
    // A clone that was found stays in the world with its children switched off. That is why the
    // list still gives it as number 0 and it can be touched a second time.
    EXPECT_TRUE(std::ranges::none_of(Clones(false).at(0)->object().Children(), &engine::GameObject::IsActive))
        << "its shadow stays, or it still takes touches";
    EXPECT_GT(World::Find("/Smoke")->Position().y, 0.5f) << "the puff is at its feet";
    Touch(*Clones(false).at(0));  // again the same one: counts once
    // Longer than the bunny waits before it gives up, so a repeated touch that counted as the
    // second find would show here.
    room.play.Run(5s);
    EXPECT_FALSE(IsWhole());
    // Only now does the time run: the bunny is still split after 3.5 s and whole by 4.5 s. Number
    // 1 is the other clone as long as the list keeps its order between calls.
    Touch(*Clones(false).at(1));
    room.play.Run(3500ms);
    EXPECT_FALSE(IsWhole());
    room.play.Run(1s);
    EXPECT_TRUE(IsWhole());
}

// --- invisible -------------------------------------------------------------------------------------------------------

TEST(Invisibility, LastsUntilTheBunnyIsNeededOrDoesSomethingElseAfterItsTime) {
    Special room("glitterBunny");
    auto& power = room.As<InvisibilityController>();
    // Waits first for the fading and then for the end of the sequence, so the checks start with a
    // bunny that is both invisible and idle.
    auto vanish = [&] {
        room.Rest({0.5f, 0, 1.8f});
        room.StartSequence();
        room.play.RunUntil([&] { return power.IsInvisible(); });
        room.play.RunUntil([&] { return room.IsIdle(); });
    };
    vanish();
    // Walking is no reason to show itself, while a closeup, where the player wants to see the pet,
    // ends the power at once.
    room.pet->SetState(PetState::Walking);
    EXPECT_TRUE(power.IsInvisible());
    room.pet->SetState(PetState::Closeup);
    EXPECT_FALSE(power.IsInvisible());

    vanish();
    for (int i = 0; i < 260; ++i) {  // 26 s, standing still
        // Set again every 100 ms so that the bunny doesn't choose something else in between. The
        // time alone must not end the power; the change to Idling after the loop does, now that
        // the time is over.
        room.pet->SetOnlyState(PetState::Dancing);
        room.play.Run(100ms);
    }
    EXPECT_TRUE(power.IsInvisible());
    room.pet->SetState(PetState::Idling);
    EXPECT_FALSE(power.IsInvisible());
}

// --- chocolate eggs --------------------------------------------------------------------------------------------------

TEST(ChocolateEggs, GrowUpToTenAndLieThereTheNextDay) {
    Special room("easterBunny");
    auto eggs = [] { return World::FindAll<ChocEggAction>(); };
    // Each round lays up to four eggs as long as there is room: 0 + 4, 4 + 4, then only 2 to make
    // ten, then none.
    for (std::size_t expected : {4u, 8u, 10u, 10u}) {
        room.Rest({0.5f, 0, 1.8f});
        room.pet->Mood().PlaySpecialIdleAnimation();
        room.play.RunUntil([&] { return room.IsIdle(); });
        for (int i = 0; i < 20; ++i) room.Rest({0.5f, 0, 1.8f});  // 4 s in which it eats none
        EXPECT_EQ(eggs().size(), expected);
    }
    EXPECT_FALSE(room.pet->GetSpecialPowerController()->HasExecuteSequence());
    for (const ChocEggAction* egg : eggs())
        for (const ChocEggAction* other : eggs())
            EXPECT_TRUE(egg == other || engine::Distance(egg->object().Position(), other->object().Position()) > 0.3f);

    ChocEggAction& moved = *eggs().at(3);
    moved.object().SetPosition({2, 0, 2});
    // Moving the object alone is not enough for the next day: this call takes the new place over
    // into the egg's data.
    moved.UpdatePositionData();
    // A copy, because the restart takes the egg and its data away.
    const std::string colour = moved.GetChocEggData().color;
    room.play.Restart();
    room.Enter(true);
    const std::vector<ChocEggAction*> found = eggs();
    EXPECT_EQ(found.size(), 10u);
    // Looks for the egg by place and colour together, as the order of the eggs may differ after
    // the restart.
    EXPECT_TRUE(std::any_of(found.begin(), found.end(), [&](ChocEggAction* egg) {
        return engine::Distance(egg->object().Position(), {2, 0, 2}) < 0.01f && egg->GetChocEggData().color == colour;
    }));
}

TEST(ChocolateEggs, AreNeverMoreThanTenAlsoWhenTheBunnyIsInterrupted) {
    Special room("easterBunny");
    // Cuts the sequence off a little later each time, from 300 ms in the first round to 1700 ms in
    // the eighth, and has the bunny lay eggs right after. An egg that was begun and one that is
    // laid must not both slip in under the limit.
    for (int i = 0; i < 8; ++i) {
        room.Rest({0.5f, 0, 1.8f});
        room.StartSequence();
        room.play.Run(std::chrono::milliseconds(300 + 200 * i));  // its egg is still in the tuft
        room.Rest({0.5f, 0, 1.8f});
        room.pet->Mood().PlaySpecialIdleAnimation();
        room.play.Run(7s);
        EXPECT_LE(World::FindAll<ChocEggAction>().size(), 10u);
    }
}

TEST(ChocolateEggs, AreEatenButStayWhenTheBunnyIsLiftedOnItsWay) {
    Special room("easterBunny");
    room.pet->Mood().PlaySpecialIdleAnimation();
    room.play.Run(7s);
    auto& all = *World::FindFirst<ChocEggWrapper>();
    // Measured after the laying, as the number to compare with. A bunny lifted on its way must
    // leave it as it is, and one that finishes eating must raise it by one, from 6 to 7 for
    // example.
    const int free = all.GetAmountThatCanBeSpawned();
    room.Rest({0.5f, 0, 1.8f});
    room.pet->SetWalkToAction(all);
    room.play.Run(300ms);
    room.pet->OnPetPickUp();
    room.play.Run(1s);
    EXPECT_EQ(all.GetAmountThatCanBeSpawned(), free);

    room.pet->OnPetDown(false);
    room.Rest({0.5f, 0, 1.8f});
    room.pet->SetWalkToAction(all);
    room.play.RunUntil([&] { return room.pet->GetCurrentState() == PetState::ChocEggEating; });
    room.play.RunUntil([&] { return room.IsIdle(); });
    EXPECT_EQ(all.GetAmountThatCanBeSpawned(), free + 1);
}

TEST(ChocolateEggs, AreForThePlayerToMoveWhileNoPetEatsThem) {
    Special room("easterBunny");
    room.pet->Mood().PlaySpecialIdleAnimation();
    room.play.Run(9s);
    room.Rest({0.5f, 0, 1.8f});
    ChocEggAction& egg = *World::FindFirst<ChocEggAction>();
    const Vec3 view = engine::Camera::The().object().Position();
    // Only x changes, so the view keeps its height and distance while the egg comes into the
    // picture.
    CameraMovementController::The().UpdatePosition({egg.object().Position().x, view.y, view.z});
    room.play.Run(500ms);
    // Gives the screen point a little above an object's foot, so that the finger touches the body
    // and not the floor.
    const auto seen = [](const engine::GameObject& object, float height) {
        return engine::Vec2(engine::Camera::The().WorldToScreen(object.Position() + Vec3(0, height, 0)));
    };

    // One unbroken gesture: holding for 400 ms lifts the bunny, the move carries it over the egg,
    // and letting go there makes it snap to the egg. The single frame after the release catches
    // that state before the eating starts.
    room.play.Press(seen(room.pet->object(), 0.6f));
    room.play.Run(400ms);
    room.play.MoveTo(seen(egg.object(), 0.3f));
    room.play.Run(700ms);
    room.play.Release();
    room.play.Frame();
    ASSERT_EQ(room.pet->GetCurrentState(), PetState::SnappingToAction);
    // The egg has to survive this part, since the same object is picked up below.
    room.pet->OnPetPickUp();  // before it has bitten
    room.play.Run(100ms);
    room.Rest({0.5f, 0, 1.8f});

    room.play.Press(seen(egg.object(), 0.3f));
    room.play.Run(400ms);
    EXPECT_TRUE(egg.Need<ObjectDragController>().IsDragging());
    // While the player holds the egg, it has to refuse every pet.
    EXPECT_FALSE(egg.CanPetBeAssigned()) << "a pet eats it out of the hand";
}

// --- the mood cloud --------------------------------------------------------------------------------------------------

TEST(MoodCloud, ShowsWhatTheCatNeeds) {
    using Cloud = MoodCloud::CloudState;
    Special room("moodiCat", false);
    auto& cloud = room.As<MoodCloudController>();
    const std::vector<PetNeed>& needs = room.pet->Needs().All();
    for (std::size_t i = 0; i < needs.size(); ++i) {
        // Goes through the cat's needs one at a time. The need for sleep must give the sleepy
        // cloud, any other the sad one, and with no need left the cloud must be happy again. Half
        // a second lets the cloud follow each change.
        TestAskSpecificNeed(static_cast<int>(i));
        room.play.Run(500ms);
        EXPECT_EQ(cloud.GetCloudState(), needs[i].GetNeedType() == PetState::Sleeping ? Cloud::Sleepy : Cloud::Sad);
        TestRemoveNeeds();
        room.play.Run(500ms);
        EXPECT_EQ(cloud.GetCloudState(), Cloud::Happy);
    }
}

// --- the flight ------------------------------------------------------------------------------------------------------

TEST(Flight, StarsFollowTheCatWhichCanBeTakenOutOfTheAirByItsFace) {
    Special room("galaxyCat");
    const Vec3 view = engine::Camera::The().object().Position();
    CameraMovementController::The().UpdatePosition({0, view.y, view.z});
    room.play.Run(500ms);
    room.Rest({-3, 0, 1.8f});
    room.pet->Mood().PlaySpecialIdleAnimation();  // it floats already when it sets off
    room.pet->SetState(PetState::Walking);
    room.pet->Movement().WalkToTarget({4, 0, 1.8f});
    // The walk of seven units from -3 to 4 is long enough for the cat to take off. Stars and touch
    // are checked only once it really flies.
    room.play.RunUntil([&] { return room.pet->Animations().GetCurrentAnimationName(0) == "adult00fly"; });
    room.play.Run(800ms);
    EXPECT_TRUE(FlyingController::The().GetInChildren<engine::ParticleSystem>(true)->IsPlaying());
    engine::SkeletonAnimation& cat = room.pet->Animations().GetSkeletonAnimation();
    // In the air the body is away from the object's own position on the floor, so the finger goes
    // where the face bone is at this moment.
    const Vec3 face = cat.BonePosition(cat.FindBone("face"));
    room.play.Press(engine::Vec2(engine::Camera::The().WorldToScreen(face)));
    room.play.Run(400ms);
    EXPECT_EQ(room.pet->GetCurrentState(), PetState::Dragged);
}

// --- the teleport ----------------------------------------------------------------------------------------------------

TEST(Teleport, LeavesNoStarDustOnADogThatIsDressedMeanwhile) {
    Special room("rainbowCorgi");
    auto& dust = *TeleportController::Instance()->GetInChildren<engine::ParticleSystem>(true);
    // Once shortly after the teleport begins and once well into it, as the dust has to stop from
    // either point.
    for (auto moment : {200ms, 1500ms}) {
        room.Rest({0.5f, 0, 1.8f});
        room.pet->Movement().PerformTeleport(1.8f);
        room.play.Run(moment);
        EXPECT_TRUE(dust.IsPlaying());
        room.pet->PrepareForDressUp({60, 0, 0}, Facing::Left);
        // No frame passes since the dressing began, so the dust has to be stopped by that very
        // call and not by a later update.
        EXPECT_FALSE(dust.IsPlaying());
        // Brings the dog back into the room, which the second round needs for its start.
        room.pet->ReturnFromDressUp();
    }
}

TEST(Teleport, LeavesTheDogInTheHandThatTookItMeanwhile) {
    Special room("rainbowCorgi");
    const Vec3 view = engine::Camera::The().object().Position();
    CameraMovementController::The().UpdatePosition({room.pet->object().Position().x, view.y, view.z});
    room.play.Run(500ms);
    room.pet->Get<BallsMachineData>()->hasMiniBall = true;  // which it drops first
    room.pet->Movement().PerformTeleport(1.8f);
    room.play.Run(100ms);
    const Vec3 chest = room.pet->object().Position() + Vec3(0, 0.6f, 0);
    room.play.Press(engine::Vec2(engine::Camera::The().WorldToScreen(chest)));
    room.play.Run(400ms);
    ASSERT_EQ(room.pet->GetCurrentState(), PetState::Dragged);
    // Time enough for the rest of the teleport to run out. Nothing left over from it may take the
    // dog out of the hand.
    room.play.Run(2s);
    EXPECT_EQ(room.pet->GetCurrentState(), PetState::Dragged);
}

// --- the snowball ----------------------------------------------------------------------------------------------------

class Husky : public testing::Test {
protected:
    // Keeps to z = 1.8, the line on which the tests put the dog down, so the length of the way is
    // simply the difference in x.
    void WalkTo(float x) {
        room.pet->SetState(PetState::Walking);
        room.pet->Movement().WalkToTarget({x, 0, 1.8f});
    }
    bool RollsUntilItStops() {
        bool rolled = false;
        // The left side of the comma notes on each check whether the dog rolls, the right side
        // decides when to stop. One moment of rolling is enough for true. It has to follow WalkTo,
        // which leaves the idle state at once; on an idle dog it would end on the first check.
        room.play.RunUntil([&] { return (rolled |= run->IsRolling()), room.IsIdle(); });
        return rolled;
    }

    Special room{"huskyDog"};
    // Declared after the room, because members are set up in this order and the controller is
    // looked up in a room that is already running.
    engine::Ref<HuskyRunController> run = HuskyRunController::Instance();
};

// A way of 3.5 is too short for a snowball and one of 10 is long enough. The next test also
// expects one at 7, so the limit lies somewhere from 3.5 to 7.
TEST_F(Husky, RollsOnlyOnALongWay) {
    room.Rest({0, 0, 1.8f});
    WalkTo(3.5f);
    EXPECT_FALSE(RollsUntilItStops());
    room.Rest({6, 0, 1.8f});
    WalkTo(-4);
    EXPECT_TRUE(RollsUntilItStops());
    EXPECT_FALSE(run->IsRolling());
}

TEST_F(Husky, EverySnowballBurstsAlsoOneThatHasJustBegun) {
    // From x = 6 the targets are -1, -2 and -4. On the shortest way the dog has little room left
    // after it starts to roll, and the snow must still appear within 5 s and be gone when the dog
    // is idle.
    for (float way : {7.f, 8.f, 10.f}) {
        SCOPED_TRACE(way);
        room.Rest({6, 0, 1.8f});
        WalkTo(6 - way);
        room.play.RunUntil([&] { return run->IsRolling(); });
        room.play.RunUntil([&] { return World::Find("/SnowAhead"); }, 5s);
        room.play.RunUntil([&] { return room.IsIdle() && !World::Find("/SnowAhead"); });
    }
}

TEST_F(Husky, LiftedOutOfItsSnowballItShakesTheSnowOffAndRunsAsBefore) {
    for (int i = 0; i < 2; ++i) {
        room.Rest({6, 0, 1.8f});
        WalkTo(-4);
        room.play.RunUntil([&] { return run->IsRolling(); });
        // The first round lifts the dog as soon as it rolls, the second after a full second in the
        // snowball.
        room.play.Run(i * 1s);
        room.pet->OnPetPickUp();
        EXPECT_FALSE(run->IsRolling());
        // The rolling ends with the lift itself, but the snow is still there at that moment.
        EXPECT_TRUE(World::Find("/SnowAhead"));
        room.play.Run(300ms);
        room.pet->OnPetDown(false);
        room.play.Run(500ms);
    }
    room.Rest({-4, 0, 1.8f});
    WalkTo(0);
    room.play.Run(500ms);
    // A short walk after both lifts must be at normal speed: nothing of the faster run may stay
    // behind in the agent.
    EXPECT_LE(room.pet->object().Need<engine::NavAgent>().speed, 4);
}

TEST_F(Husky, RollsNoLongerWhenAPauseEndsALongRun) {
    room.Rest({11, 0, 1.8f});
    WalkTo(-11);
    room.play.RunUntil([&] { return run->IsRolling(); });
    room.play.Run(2s);
    // The way is 22 long, so the dog must still be rolling after 2 s. Otherwise it would have
    // stopped by itself and the pause would prove nothing.
    ASSERT_TRUE(run->IsRolling());
    room.play.Tap("Pause");
    room.play.Run(500ms);
    EXPECT_FALSE(run->IsRolling());
}
