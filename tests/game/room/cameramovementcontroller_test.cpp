/*
 * Drives the room camera and the hint arrows with scripted touches in a small scene and checks
 * where the camera ends up. The fixture builds one stage with a camera 10 units in front of the
 * origin, a panel and two sets of arrows, and the tests reach the controllers through their static
 * instances. Touches are queued and take effect in a later frame, so an expectation makes sense
 * only after frames have run. Position, glide and locks carry over from one step of a test to the
 * next, so helpers wait for rest or reset the position.
 */
#include "game/room/cameramovementcontroller.h"

#include "engine/core/input.h"
#include "engine/physics/collider.h"
#include "engine/ui/pointerevent.h"
#include "game/room/camerapositionhints.h"
#include "game/room/giftpositionhints.h"
#include "game/room/perspectiveraycaster.h"
#include "tests/bench/stage.h"

namespace game {
namespace {

using namespace engine;

class Taps : public Component, public PointerClickHandler {
public:
    // The receiver itself has to ask whether the camera claims the touch; only clicks that it
    // doesn't claim are counted.
    void OnPointerClick(PointerEvent&) override { count += !CameraMovementController::CameraListening(); }
    int count = 0;
};

class RoomCamera : public TestStage {
protected:
    RoomCamera() {
        // With a field of view of 90 degrees half the height of the view equals the distance, so
        // 10 units from the camera it is 20 units high.
        Load(R"(
            {"name": "Camera", "tag": "MainCamera", "position": [0, 0, -10], "components": [
                {"type": "Camera", "fieldOfView": 90}, {"type": "PointerRaycaster"}, {"type": "PerspectiveRaycaster"},
                {"type": "CameraMovementController", "initMinX": -30, "initMaxX": 30, "defaultMaxX": 30,
                 "tutorialMaxX": 20, "minZ": 9, "cameraSensitivity": 0.025}]},
            {"name": "Panel", "active": false},
            {"name": "Panels", "components": [{"type": "PanelsController", "panels": ["/Panel"]}]},
            {"name": "Left", "active": false}, {"name": "Right", "active": false},
            {"name": "Hints", "components": [
                {"type": "CameraPositionHints", "leftArrow": "/Left", "rightArrow": "/Right", "proximityArea": 1,
                 "cameraMoveDuration": 0.5}]},
            {"name": "GiftLeft", "active": false}, {"name": "GiftRight", "active": false},
            {"name": "Gifts", "components": [
                {"type": "GiftPositionHints", "leftArrow": "/GiftLeft", "rightArrow": "/GiftRight", "proximityArea": 5,
                 "cameraMoveDuration": 0.5}]})");
        camera = CameraMovementController::Instance();
    }
    float X() const { return camera->GetCurrentPosition().x; }
    // Runs a frame for each event, so two phases of one finger don't fall into the same frame.
    void Touch(TouchPhase phase, float x) {
        Input::QueueTouch(0, {x, 300}, phase);
        Frames(1);
    }
    // Gives "<", ">", "<>" or an empty string, so one comparison covers both arrows.
    static std::string Arrows(const char* left, const char* right) {
        return std::string(World::Find(left)->IsActive() ? "<" : "") + (World::Find(right)->IsActive() ? ">" : "");
    }

    Ref<CameraMovementController> camera;
    // Half the width is 9 * 1280 / 720 = 16, so the centre of the view has to stop at 30 - 16 =
    // 14.
    const float maxX = 30 - 9 * 1280.f / 720;  // the view is 18 units high and 32 wide at minZ
};

TEST_F(RoomCamera, FollowsTheFingerAndGlidesOn) {
    Touch(TouchPhase::Began, 600);
    Touch(TouchPhase::Moved, 604);  // trembles: no pan yet
    EXPECT_FALSE(CameraMovementController::CameraListening());
    EXPECT_EQ(X(), 0);
    // The pan is measured from the last position, 604. From the first touch at 600 it would be 36
    // pixels and only 0.9 units.
    Touch(TouchPhase::Moved, 564);
    EXPECT_FLOAT_EQ(X(), 1);  // 40 pixels of 0.025 units, against the finger
    Touch(TouchPhase::Ended, 564);
    EXPECT_TRUE(CameraMovementController::CameraListening());  // the click of this frame is still a pan
    Frames(1);
    EXPECT_FALSE(CameraMovementController::CameraListening());
    const float released = X();
    Frames(10);
    EXPECT_GT(X(), released + 0.5f);
    Seconds(2);
    const float atRest = X();
    // Exact equality shows that the glide has really ended and no tiny remainder creeps on.
    Frames(10);
    EXPECT_EQ(X(), atRest);
}

TEST_F(RoomCamera, FollowsTheFingerAlsoWhileAnotherRestsOnTheScreen) {
    // The resting finger comes first and has another id, so the pan can't simply follow whichever
    // touch landed first.
    Input::QueueTouch(1, {20, 300}, TouchPhase::Began);
    Frames(1);
    Touch(TouchPhase::Began, 600);
    Touch(TouchPhase::Moved, 560);
    EXPECT_FLOAT_EQ(X(), 1);
    Touch(TouchPhase::Ended, 560);
    Frames(1);
    EXPECT_FALSE(CameraMovementController::CameraListening()) << "taps count again";
}

TEST_F(RoomCamera, GlidesAsFarOnASlowMachine) {
    const auto glide = [this](int framesPerSecond) {
        const auto touch = [&](TouchPhase phase, float x) {
            Input::QueueTouch(0, {x, 300}, phase);
            app.Frame(1.0 / framesPerSecond);
        };
        // Both runs start at the same place. At 20 frames a second the finger pans 180 pixels or
        // 4.5 units before the release, which leaves room to glide before the limit of 14.
        camera->UpdatePosition({0, 0, -10});
        // The finger moves 1200 pixels a second at either rate: 20 pixels a frame at 60 frames, 60
        // pixels at 20.
        const float pixels = 1200.f / static_cast<float>(framesPerSecond);
        touch(TouchPhase::Began, 600);
        for (int i = 1; i <= 3; ++i) touch(TouchPhase::Moved, 600 - pixels * static_cast<float>(i));
        touch(TouchPhase::Ended, 600 - pixels * 3);
        const float released = X();
        for (int i = 0; i < 2 * framesPerSecond; ++i) app.Frame(1.0 / framesPerSecond);
        return X() - released;
    };
    const float usual = glide(60);
    EXPECT_GT(usual, 0.5f);
    EXPECT_NEAR(glide(20), usual, usual * 0.3f);
}

TEST_F(RoomCamera, ALongPressPansFromTheFirstPixels) {
    Touch(TouchPhase::Began, 600);
    // After half a second of holding 2 pixels are enough, while a quick touch may tremble by 4
    // without a pan.
    Seconds(0.5);
    Touch(TouchPhase::Moved, 602);
    EXPECT_NE(X(), 0);
}

TEST_F(RoomCamera, AFingerThatSlipsStillTapsAndOneThatWipesDoesNot) {
    GameObject& house = GameObject::Create("House");
    house.Add<BoxCollider>().SetSize({20, 20, 1});
    auto& taps = house.Add<Taps>();
    // The way needs at least one position, because the release is placed 10 pixels beyond its last
    // one.
    const auto answers = [&](std::initializer_list<float> way) {
        taps.count = 0;
        Touch(TouchPhase::Began, 600);
        for (const float x : way) Touch(TouchPhase::Moved, x);
        Input::QueueTouch(0, {*(way.end() - 1) + 10, 300}, TouchPhase::Ended);  // it rolls off
        Frames(2);
        return taps.count > 0;
    };
    // Steps of 10 pixels end at 630 and still tap; the next way takes steps of 15, ends at 640 and
    // doesn't.
    EXPECT_TRUE(answers({610, 620}));
    EXPECT_FALSE(answers({615, 630})) << "a quick wipe";
    // The finger leaves at 610, only 10 pixels from its start, so the way between has to count and
    // not just the two ends.
    EXPECT_FALSE(answers({640, 600})) << "there and back";
}

TEST_F(RoomCamera, StandsStillWhileOthersHaveTheFinger) {
    const auto panBy = [&](float pixels) {
        const float before = X();
        Touch(TouchPhase::Began, 600);
        Touch(TouchPhase::Moved, 600 - pixels);
        // Taken before the release, so the glide isn't part of it; the three seconds below let the
        // glide run out before the next try.
        const float moved = X() - before;
        Touch(TouchPhase::Ended, 600 - pixels);
        Seconds(3);
        return moved;
    };
    World::Find("/Panel")->SetActive(true);
    EXPECT_EQ(panBy(40), 0);
    World::Find("/Panel")->SetActive(false);
    CameraMovementController::ChangeCanMoveState(false);
    EXPECT_EQ(panBy(40), 0);
    // While the block is set, the request to allow moves has no effect and the camera stays
    // locked.
    CameraMovementController::SetBlockCanMoveChanges(true);
    CameraMovementController::ChangeCanMoveState(true);
    EXPECT_EQ(panBy(40), 0);
    CameraMovementController::SetBlockCanMoveChanges(false);
    CameraMovementController::ChangeCanMoveState(true);
    EXPECT_FLOAT_EQ(panBy(40), 1);
}

TEST_F(RoomCamera, NeverShowsWhatLiesBeyondTheRoom) {
    camera->UpdateHorizontalPosition(100);
    EXPECT_NEAR(X(), maxX, 0.01);
    camera->ScrollToTheLeftSideIn(0.5f);
    Seconds(0.6);
    EXPECT_NEAR(X(), -maxX, 0.01);
    camera->SetTutorialClamp();
    Frames(1);
    camera->UpdateHorizontalPosition(100);
    // The tutorial's edge lies at 20 instead of 30, so the limit is 20 - 16 = 4.
    EXPECT_NEAR(X(), maxX - 10, 0.01);
    // The last argument locks the camera for the length of the journey and frees it on arrival.
    camera->UpdateHorizontalPosition(0, 0.2f, Ease::Linear, true);
    EXPECT_FALSE(CameraMovementController::CanMove());
    Seconds(0.3);
    EXPECT_TRUE(CameraMovementController::CanMove());
    EXPECT_EQ(X(), 0);
}

TEST_F(RoomCamera, GoesWhereItWasSentLast) {
    camera->UpdateHorizontalPosition(10, 0.8f);
    Seconds(0.1);
    // The second journey would end at 0.5 seconds, the first at 0.8. If the first lived on, it
    // would have the last word and leave the camera at 10.
    camera->UpdateHorizontalPosition(-8, 0.4f);
    Seconds(1);
    EXPECT_EQ(X(), -8);
}

TEST_F(RoomCamera, DraggedThingsKeepTheirDepth) {
    const auto* raycaster = PerspectiveRaycaster::Instance();
    EXPECT_LT(Distance(raycaster->ScreenToWorldPosition({640, 360}, 10), Vec3(0, 0, 0)), 1e-4f);
    EXPECT_LT(Distance(raycaster->ScreenToWorldPosition({640, 720}, 10), Vec3(0, 10, 0)), 1e-4f);
    // A negative depth gives the origin, not a point behind the camera.
    EXPECT_EQ(raycaster->ScreenToWorldPosition({640, 360}, -10), Vec3(0));
}

TEST_F(RoomCamera, AnArrowPointsToWhatThePlayerShouldSee) {
    auto* hints = CameraPositionHints::Instance();
    const auto arrows = [] { return Arrows("/Left", "/Right"); };
    // The proximity area is 1 unit around the camera: 0.9 needs no arrow, 1.1 to the left does.
    hints->ShowArrowHint({0.9f, 0, 0}, false);
    Frames(1);
    EXPECT_EQ(arrows(), "");
    hints->ShowArrowHint({-1.1f, 0, 0}, false);
    Frames(1);
    EXPECT_EQ(arrows(), "<");
    hints->HideHints();
    Frames(1);
    EXPECT_EQ(arrows(), "");
    hints->UnhideHints();
    hints->MoveCameraToTarget({8, 0, 0});
    Frames(1);
    EXPECT_EQ(arrows(), "");
    Seconds(0.6);
    EXPECT_NEAR(X(), 8, 0.01);
}

TEST_F(RoomCamera, AnArrowPointsToTheNearestHiddenGift) {
    auto* hints = GiftPositionHints::Instance();
    const auto arrows = [&] {
        Frames(1);
        return Arrows("/GiftLeft", "/GiftRight");
    };
    // 5.9 lies outside the proximity area of 5, so a height of 2 has to make up for at least 0.9.
    hints->AssignToArrowHint({5.9f, 2, 0});  // higher things are seen from farther away
    EXPECT_EQ(arrows(), "");
    hints->RemoveFromArrowHint({5.9f, 2, 0});
    hints->AssignToArrowHint({12, 0, 0});
    hints->AssignToArrowHint({-10, 0, 0});
    EXPECT_EQ(arrows(), "<");
    // Seen from 5, the right gift is 7 units away and the left one 15, so the arrow changes sides.
    camera->UpdateHorizontalPosition(5);
    EXPECT_EQ(arrows(), ">");
    hints->SetDressupState(true);
    EXPECT_EQ(arrows(), "");
    hints->SetDressupState(false);
    hints->RemoveFromArrowHint({12, 0, 0});
    EXPECT_EQ(arrows(), "<");
    hints->RemoveFromArrowHint({-10, 0, 0});
    EXPECT_EQ(arrows(), "");
    Screen::Set(720, 1280, {0, 0, 720, 1280});  // shows less, also of what is far back
    // The gift is only 3 units to the right of the camera, which would be near enough on the wide
    // screen.
    hints->AssignToArrowHint({8, 0, 4});
    EXPECT_EQ(arrows(), ">");
}

}  // namespace
}  // namespace game
