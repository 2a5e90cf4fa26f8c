// Who walks about on the map.

#include <gmock/gmock.h>

#include <map>
#include <set>

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "engine/render/camera.h"
#include "game/animation/animationscontroller.h"
#include "game/economy/shopcontroller.h"
#include "game/map/racoonbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/pets/powers/multibunnyclone.h"
#include "game/pets/specialpowercontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "tests/game/map/map.h"

using namespace game;

namespace {

// Puts pets and scenery on the map and checks who shows up there and how they move, fade, zoom and
// answer taps. Pets and buildings are given first and GoToMap comes after, so the map loads with
// those records in place. A test then takes a pet from the active list, clears what it is doing
// with CancelAllActions, forces a state and lets game time pass before it looks at the result. The
// last test builds its own Game because it needs another screen size.
class Figures : public testing::Test {
protected:
    Figures() {
        play.Run(1s);
        play.Tap("Play");
        play.Run(1s);
    }
    // Members are built before the constructor body runs, so the game is already up when the
    // constructor taps its way past the start.
    Game play{"DogRoom"};
};

}  // namespace

// Three pets are owned, but two are held back for different reasons, so one is left on the map
// while the shop still counts all three.
TEST_F(Figures, ShowOnlyWhoIsHatchedAndAwake) {
    GivePet(Breed::retriever);
    GivePet(Breed::bernese);
    GivePet(Breed::blackCat);
    // Has to come after GivePet, which sets this same stat to 1.
    SavedStats::SetStat("bernese_previously_hatched", 0);
    PetData sleeper;
    sleeper.sleepTime = 600;
    // Replaces the whole record that GivePet saved, not only the sleep time, so the age written
    // there is gone as well.
    DataHandler::SavePetData(Breed::blackCat, sleeper);
    GoToMap(play);
    // An assertion that stops the test, because the next line reads element 0.
    ASSERT_EQ(MapManager::Instance()->GetActivePetsList().size(), 1u);
    EXPECT_EQ(MapManager::Instance()->GetActivePetsList()[0]->GetBreed(), Breed::retriever);
    EXPECT_EQ(ShopController::The().GetUnlockedPetsCount(), 3);
}

TEST_F(Figures, AllPetsKeepFindingSomethingToDo) {
    GiveAllPets();
    for (auto ride : {MapObjectEnum::TreeSlide, MapObjectEnum::Seesaw, MapObjectEnum::FerrisWheel}) GiveBuilding(ride);
    GoToMap(play);
    const std::vector<MapPetBehaviour*> pets = MapManager::Instance()->GetActivePetsList();
    ASSERT_EQ(pets.size(), 26u);
    // Collects the distinct states seen for each pet by object name; a set that stays at one entry
    // means the pet was stuck.
    std::map<std::string, std::set<PetState>> done;
    play.Run(30s, 100ms);
    // Samples every half second over 240 seconds of game time, about 480 looks at each pet. A
    // state that comes and goes between two looks is not recorded.
    for (double end = engine::Time::Now() + 240; engine::Time::Now() < end; play.Run(500ms, 100ms))
        for (MapPetBehaviour* pet : pets) done[pet->object().name].insert(pet->GetCurrentState());
    done.erase("multiBunny");  // waits to be found
    for (const auto& [name, states] : done) EXPECT_GT(states.size(), 1u) << name << " " << ToString(*states.begin());
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST_F(Figures, PetsStopForWhatTheirBreedCanDo) {
    GivePet(Breed::easterBunny);
    GoToMap(play);
    MapPetBehaviour& bunny = *MapManager::The().GetActivePetsList().at(0);
    bunny.CancelAllActions(false);
    // The bunny roams for a moment first, so the sniffing has to interrupt a pet that is already
    // under way.
    bunny.SetState(PetState::Roaming);
    play.Run(500ms);
    bunny.SetState(PetState::ChocEggSniffingOut);
    play.Run(500ms);
    // Compared with the bunny's own name table, so a renamed animation does not break the test.
    EXPECT_EQ(bunny.Animations().GetCurrentAnimationName(), bunny.Names().special.chocEgg.chocEggSniff);
}

TEST_F(Figures, TheMultiplyingBunnySplitsAlsoInTheMiddleOfAnIdle) {
    GivePet(Breed::multiBunny);
    GoToMap(play);
    MapPetBehaviour& bunny = *MapManager::The().GetActivePetsList().at(0);
    bunny.CancelAllActions(false);
    bunny.SetState(PetState::Idling);
    // No time passes between the two states, so the split has to cope with an idle that has only
    // just begun.
    bunny.SetState(PetState::Multiplied);
    // Three clones in the world are the whole expectation; the test has no other check.
    play.RunUntil([] { return engine::World::FindAll<MultiBunnyClone>().size() == 3; });
}

TEST_F(Figures, TheMoodCloudComesBackAfterASlideAlsoWhenItsCatWalksOn) {
    GivePet(Breed::moodiCat);
    GiveBuilding(MapObjectEnum::TreeSlide);
    GoToMap(play);
    MapPetBehaviour& cat = *MapManager::The().GetActivePetsList().at(0);
    // Kept as a reference, so the later alpha checks read the cloud as it is at that moment.
    auto& cloud = *cat.GetSpecialPowerController()->GetInChildren<AnimationsController>();
    cat.CancelAllActions(false);
    cat.SetState(PetState::TreeSlide);
    play.Run(300ms);
    EXPECT_EQ(cloud.GetAlpha(), 0);
    cat.SetState(PetState::Idling);
    play.Run(300ms);
    // Picks the side opposite to the cat, which makes the walk at least 8 units long. From x = 3
    // the target is -8, 11 units off, so the cat should still be walking when it is checked 1.5
    // seconds later.
    const float far = cat.object().Position().x > 0 ? -8.f : 8.f;
    cat.Movement().RandomizeWalkTarget({far, far});
    play.Run(1500ms);
    EXPECT_EQ(cat.GetCurrentState(), PetState::Walking);
    EXPECT_EQ(cloud.GetAlpha(), 1);
}

TEST_F(Figures, TheRaccoonEndsInItsCan) {
    GivePet(Breed::retriever);
    GoToMap(play);
    EXPECT_FALSE(play.Find("/Raccoon/Figure").IsActive()) << "it comes once the dogs' room has been entered";
    SavedStats::SetStat("dogs_room_enter_times", 1);
    int seen = 0;
    for (int visit = 0; visit < 12; ++visit) {
        // The visit number is the seed, so the same visits show the raccoon on every run of the
        // test.
        engine::Random::Seed(static_cast<unsigned>(visit));
        // Leaves the map first, so that GoToMap loads it afresh and the raccoon gets a new chance
        // to appear.
        ScenesManagement::Instance()->LoadScene(Scenes::DogRoom, false);
        play.Frame();
        GoToMap(play);
        // Fetched again on each visit because the scene has been loaded anew.
        auto* raccoon = engine::World::FindAll<RacoonBehaviour>(true).at(0);
        if (raccoon->object().IsActive()) ++seen;
        // Waits on every visit, also when the raccoon was not active, so a hidden one has to count
        // as being in its can too.
        play.RunUntil([&] { return raccoon->IsInTrashcan(); }, 120s);
    }
    // Together the two bounds say that it comes on some visits but not on all; 0 and 12 both fail.
    EXPECT_GT(seen, 0);
    EXPECT_LT(seen, 12);
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST_F(Figures, AreFasterInTheirZoomies) {
    GivePet(Breed::retriever);
    GoToMap(play);
    MapPetBehaviour& dog = *MapManager::The().GetActivePetsList().at(0);
    const engine::NavAgent& agent = dog.Need<engine::NavAgent>();
    dog.CancelAllActions(false);
    dog.SetToRoaming();
    play.Run(500ms);
    // A copy, since the agent is held by reference and its speed changes once the zoomies begin.
    const float strolling = agent.speed;
    dog.CancelAllActions(false);
    dog.SetToZoomies();
    play.Run(500ms);
    EXPECT_EQ(dog.GetCurrentState(), PetState::Zoomies);
    EXPECT_FLOAT_EQ(agent.acceleration, 12);
    EXPECT_GT(agent.speed, strolling);
}

TEST_F(Figures, FadeBackInFromWhereTheyAre) {
    GivePet(Breed::retriever);
    GoToMap(play);
    MapPetBehaviour& dog = *MapManager::The().GetActivePetsList().at(0);
    dog.SetPetAlpha(0.5f);
    MapManager::The().FadeInPets(1);
    play.Run(500ms);
    // Halfway through a one-second fade from 0.5 the alpha is 0.5 + 0.5 * 0.5 = 0.75. A fade that
    // started over from 0 would be near 0.5 here, well outside the tolerance.
    EXPECT_NEAR(dog.GetPetAlpha(), 0.75f, 0.05f);
    play.Run(1s);
    EXPECT_EQ(dog.GetPetAlpha(), 1);
}

TEST_F(Figures, StayHiddenWhenAHouseIsEntered) {
    GivePet(Breed::multiBunny);
    GoToMap(play);
    MapPetBehaviour& bunny = *MapManager::The().GetActivePetsList().at(0);
    bunny.CancelAllActions(false);
    const engine::GameObject& house = play.Find("/Houses/DogsRoom");
    bunny.Movement().SetPosition(house.Position() - engine::Vec3(0, 0, 2));
    bunny.SetState(PetState::Multiplied);
    // The bunny itself has to be invisible before the fade starts, or the last check would prove
    // nothing.
    play.RunUntil([&] { return bunny.GetPetAlpha() == 0; });
    MapManager::The().FadeOutPets(1, house);
    // Early in a one-second fade on purpose: had it begun at full alpha, the bunny would now show
    // at about 0.9.
    play.Run(100ms);
    EXPECT_EQ(bunny.GetPetAlpha(), 0) << "its look-alikes run about";
}

TEST_F(Figures, AreSeenFromNearerAfterAZoom) {
    GivePet(Breed::retriever);
    GoToMap(play);
    MapManager& map = MapManager::The();
    const engine::GameObject& camera = engine::Camera::Main()->object();
    // Both are copies, while the camera is a reference that moves.
    const engine::Vec3 start = camera.Position(), target = start + engine::Vec3(0, -2, 4);
    map.ChangeZoomDuration(0.5f);
    // The camera covers this share of the way to the target: a quarter of (0, -2, 4) is (0, -0.5,
    // 1), which gives the two expected positions below.
    map.ChangeZoomStrength(0.25f);
    map.ZoomIn(target);
    // Twice the zoom's duration, so the camera has come to rest.
    play.Run(1s);
    EXPECT_NEAR(camera.Position().y, start.y - 0.5f, 1e-3f);
    EXPECT_NEAR(camera.Position().z, start.z + 1, 1e-3f);
    map.ZoomOut();
    play.Run(1s);
    EXPECT_NEAR(engine::Distance(camera.Position(), start), 0, 1e-3f);
}

TEST_F(Figures, SkyAndPondAnswerATap) {
    GoToMap(play);
    engine::GameObject& cloud = play.Find("/Ambience/Clouds/Cloud 4");  // drifts, from anywhere
    // Only x is changed; the cloud keeps its height and depth and lands where the camera at x = 0
    // looks.
    cloud.SetPosition({0, cloud.Position().y, cloud.Position().z});
    struct Thing {
        const char* name;
        float cameraX;
    };
    // The first entry names its type so that the list's element type can be deduced; the others
    // may then be plain braces.
    for (const auto& [name, cameraX] :
         {Thing{"/Ambience/Sun", -7}, {"/Ambience/Clouds/Cloud 4", 0}, {"/Corner/Pond", 11.7f}}) {
        CameraMovementController::The().UpdateHorizontalPosition(cameraX);
        play.Run(100ms);
        play.Tap(name);
        // Short enough to catch the figure while it is still out of shape.
        play.Run(80ms);
        const engine::Vec3 scale = play.Find(name).LocalScale();
        // An even scale gives a ratio of 1 whatever its size, so only a squash or stretch counts:
        // 1.05 by 0.95 gives about 1.11.
        EXPECT_GT(std::abs(scale.x / scale.y - 1), 0.01f) << name;
    }
}

TEST(Sky, CloudsLeaveTheViewBeforeTheyComeBack) {
    Game play("DogRoom", false, {1024, 768});
    play.Run(1s);
    PlayerController::The().PerformMoneyAddition(1000);
    for (Breed breed : {Breed::retriever, Breed::dalmatian}) GivePet(breed);
    GoToMap(play);  // begins on the left, where the slide can be bought
    CameraMovementController::The().UpdateHorizontalPosition(100);
    play.Frame();
    const engine::Camera& camera = engine::Camera::The();
    engine::GameObject& cloud = play.Find("/Ambience/Clouds/Cloud 6");
    // Taken for its height and depth, which the new place keeps; only x is replaced.
    const engine::Vec3 atTheEdge = camera.WorldToViewport(cloud.Position());
    // The view ends at x = 1, so the cloud's centre is just outside on the right while part of its
    // picture still reaches in. A cloud sent back to the left at this point would drop below 1.
    cloud.SetPosition(camera.ViewportToWorld({1.03f, atTheEdge.y, atTheEdge.z}));
    play.Run(100ms);
    EXPECT_GT(camera.WorldToViewport(cloud.Position()).x, 1) << "half of it is still seen";
}
