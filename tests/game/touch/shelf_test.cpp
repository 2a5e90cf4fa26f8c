// Toys are carried onto the shelf and off it again.

#include <gmock/gmock.h>

#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/decorcontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/room/cameramovementcontroller.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/shelf.h"
#include "tests/bench/room.h"

using namespace game;
using engine::Vec2;
using engine::Vec3;

namespace {

// Starts in the dog room with the gifts unboxed and the shelf in view. Restart() undoes the
// preparation, so a test that restarts must call Enter() again before it carries anything.
class OnTheShelf : public testing::Test {
protected:
    OnTheShelf() { Enter(); }

    void Enter() {
        PressPlay(play);
        GiftBoxController::The().UnboxAllGifts();
        Look();
    }

    // Changes x alone and keeps the height and depth of the view. Screen positions are computed
    // from the camera, so this has to come before Place() and Carry().
    void Look() {
        Vec3 view = CameraMovementController::Instance()->GetCurrentPosition();
        view.x = -19;
        CameraMovementController::Instance()->UpdatePosition(view);
        play.Run(100ms);
    }

    // Looks the toy up at every call, so it can be used on both sides of a restart, unlike a
    // reference that was kept.
    ObjectDragController& Toy(const char* name = "/Toys/WaterToy") {
        return *play.Find(name).Get<ObjectDragController>();
    }

    // The point on the screen for one of the places 0 to 5, taken 0.4 above the place itself.
    Vec2 Place(int index) {
        const auto& place = play.Find("/Toys/Shelf/Visual/Place" + std::to_string(index));
        const Vec3 screen = engine::Camera::Main()->WorldToScreen(place.Position() + Vec3(0, 0.4f, 0));
        return {screen.x, screen.y};
    }

    // Holds the toy for 200 ms before moving, goes there in 20 steps, and rests before letting go
    // so that the toy has caught up with the finger. The last half second lets it settle.
    void Carry(const std::string& toy, Vec2 to) {
        const Vec2 from = play.PlaceOf(toy);
        play.Press(from);
        play.Run(200ms);
        for (int i = 1; i <= 20; ++i) play.MoveTo(engine::Lerp(from, to, static_cast<float>(i) / 20));
        play.Run(300ms);
        play.Release();
        play.Run(500ms);
    }

    Game play{"DogRoom"};
};

}  // namespace

TEST_F(OnTheShelf, ToysStayUntilTheyAreCarriedAway) {
    ActionControllerBase& whale = *ActionControllerBase::GetSpecificAction(PetState::WaterToy);
    Carry("/Toys/WaterToy", Place(1));
    EXPECT_TRUE(Toy().IsInShelf());
    EXPECT_FALSE(whale.CanPetBeAssigned());
    EXPECT_FALSE(whale.CanPetBeSnappedOn());
    const Vec3 stands = Toy().object().Position();

    // Aims at the place the whale already has. The rope must still get onto the shelf, but more
    // than 1 unit away.
    Carry("/Toys/TugRope", Place(1));  // next to it
    EXPECT_TRUE(Toy("/Toys/TugRope").IsInShelf());
    EXPECT_GT(engine::Distance(Toy("/Toys/TugRope").object().Position(), stands), 1);

    play.Restart();
    Enter();
    EXPECT_TRUE(Toy().IsInShelf());
    EXPECT_NEAR(engine::Distance(Toy().object().Position(), stands), 0, 0.01f);

    Carry("/Toys/WaterToy", {640, 120});
    EXPECT_FALSE(Toy().IsInShelf());
    // On the floor again the toy must have its height of 0 and its full size back.
    EXPECT_NEAR(Toy().object().Position().y, 0, 0.001f);
    EXPECT_EQ(Toy().object().LocalScale().x, 1);
    // Asked for anew, as whale was fetched before the restart.
    EXPECT_TRUE(ActionControllerBase::GetSpecificAction(PetState::WaterToy)->CanPetBeAssigned());
}

TEST_F(OnTheShelf, TakenDownAToyComesToTheFinger) {
    const Vec2 floor(900, 230);
    // The first and the last place, where an offset that depends on the place would show most.
    for (int place : {0, 5}) {
        Carry("/Toys/WaterToy", Place(place));
        EXPECT_TRUE(Toy().IsInShelf());
        Carry("/Toys/WaterToy", floor);
        const Vec3 lies = engine::Camera::Main()->WorldToScreen(Toy().object().Position());
        EXPECT_LT(engine::Distance(Vec2(lies), floor), 60) << "from place " << place;
    }
}

TEST_F(OnTheShelf, ADamagedRecordPutsNothingBeyondIt) {
    Shelf& shelf = *Shelf::Instance();
    // Six records take the indices 0 to 5, so there is no place left to find, although no such
    // toys stand in the room.
    for (int i = 0; i < 6; ++i) shelf.SetShelfItem({"Toy" + std::to_string(i), Vec3(0), true, i, {}});
    EXPECT_FALSE(shelf.FindShelfIndex(Vec3(0), Toy()));
    // Index 77 is beyond the six places. After the restart the toy must still be on the shelf,
    // with an index that exists.
    shelf.SetShelfItem({"WaterToy", {-22, 2, 3.6f}, true, 77, {}});
    play.Restart();
    Enter();
    EXPECT_TRUE(Toy().IsInShelf());
    EXPECT_LT(Shelf::Instance()->GetShelfItem("WaterToy")->shelfIndex, 6);
}

TEST_F(OnTheShelf, NorDoToysStandInsideEachOther) {
    const Vec3 other = Toy("/Toys/TugRope").object().Position();
    Carry("/Toys/WaterToy", play.PlaceOf("/Toys/TugRope") + Vec2(40, 10));
    const Vec3 place = Toy().object().Position();
    // Distance to the side counts half as much as depth: toys side by side must be more than 0.8
    // apart, toys behind each other more than 0.4.
    EXPECT_GT(std::abs(place.x - other.x) / 2 + std::abs(place.z - other.z), 0.4f) << place.x << " " << place.z;
    EXPECT_TRUE(Toy().WasObjectProperlyPlaced());
}

TEST_F(OnTheShelf, TheBallLiesThereTheNextDay) {
    // Brings the ball near the shelf first, so that it can be pressed in the view set by Look().
    Toy("/Ball").object().SetPosition({-17, 0, 1});
    Carry("/Ball", Place(2));
    play.Restart();
    Enter();
    EXPECT_TRUE(Toy("/Ball").IsInShelf());
    Carry("/Ball", {640, 120});
    EXPECT_FALSE(Toy("/Ball").IsInShelf());
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

TEST_F(OnTheShelf, TheRopeStaysFoldedWhereverItIsPut) {
    for (int place : {0, 4}) {
        Carry("/Toys/TugRope", Place(place));
        EXPECT_EQ(play.Find("/Toys/TugRope/Visual").Get<AnimationsController>()->GetCurrentAnimationName(0), "folded");
    }
}

TEST_F(OnTheShelf, TheRopeLeavesItsNeighboursToTheFinger) {
    Toy("/Toys/HowlMeter").object().SetPosition({-17, 0, 1.5f});  // in sight
    Carry("/Toys/HowlMeter", Place(0));
    Carry("/Toys/TugRope", Place(1));
    // Turns a point given in the toy's own space into a place on the screen and asks whether the
    // foremost thing there belongs to that toy.
    const auto touched = [this](const char* toy, Vec3 place) {
        const Vec2 finger(engine::Camera::Main()->WorldToScreen(Toy(toy).object().ToWorld(place)));
        return engine::HitTest(finger).object->IsChildOf(play.Find(toy));
    };
    // Off the middle of the toy, where the touch area of the rope on the next place could cover
    // it.
    EXPECT_TRUE(touched("/Toys/HowlMeter", {0.4f, 0.3f, 0}));
    EXPECT_TRUE(touched("/Toys/TugRope", {0, 1, 0})) << "its knot";
}

TEST_F(OnTheShelf, RedecoratingTakesToysOffIt) {
    Carry("/Toys/WaterToy", Place(1));
    DecorController::The().EnterDecor();
    play.Run(2s);
    EXPECT_FALSE(Toy().IsInShelf());
    EXPECT_EQ(Toy().object().LocalScale().x, 1);
    // The record has to change along with the toy, or the next start could put it back on the
    // shelf.
    EXPECT_FALSE(Shelf::The().GetShelfItem("WaterToy")->isInShelf);
    EXPECT_TRUE(Toy().IsObstacleEnabled()) << "pets would walk through it";
}

TEST_F(OnTheShelf, AToyMakesRoomForANewCradle) {
    engine::GameObject& pet = play.Find("/Pets/dalmatian holder/dalmatian");
    // The pet is not active yet, so a toy may stand 0.2 beside its place. Once the pet appears,
    // the toy must move more than 0.4 away.
    Toy().object().SetPosition(pet.Position() + Vec3(0.2f, 0, 0));
    Toy().SetProperlyPlaced();
    play.Run(1s);
    EXPECT_LT(engine::Distance(Toy().object().Position(), pet.Position()), 0.3f);
    pet.SetActive(true);
    play.Run(1s);
    EXPECT_GT(engine::Distance(Toy().object().Position(), pet.Position()), 0.4f);
}
