/*
 * Tries the interface widgets on scenes built from JSON, by touches, direct calls and switching
 * objects on and off. The fixture feeds input and time, and the tests read back scale, alpha,
 * position or the lock on the room's camera. Many checks come straight after a switch with no
 * frame between, because the widget has to react at once there. Elsewhere the waits follow from
 * the delays and durations in the JSON, so the two must be changed together. The list tests add a
 * fixture of their own that builds a row of equal items, where each stop is a simple fraction.
 */
#include <cmath>
#include <utility>

#include "engine/core/input.h"
#include "engine/ui/button.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/image.h"
#include "engine/ui/recttransform.h"
#include "game/room/cameramovementcontroller.h"
#include "game/ui/buttononclick.h"
#include "game/ui/canvasgroupmodify.h"
#include "game/ui/guidinghand.h"
#include "game/ui/popup.h"
#include "game/ui/popuppanel.h"
#include "game/ui/pulsate.h"
#include "game/ui/pulse.h"
#include "game/ui/scrollbarcontroller.h"
#include "game/ui/scrollrectextended.h"
#include "game/ui/tweenanimator.h"
#include "tests/bench/stage.h"

namespace game {
namespace {

using namespace engine;

class Widgets : public TestStage {
protected:
    // Reads x alone, which is enough for the evenly scaled objects here.
    static float Scale(const std::string& path) { return World::Find(path)->LocalScale().x; }
    static void SetActive(const std::string& path, bool value) { World::Find(path)->SetActive(value); }
    // Runs a frame after each phase, so that a press, a move and a release arrive one after the
    // other and not all at once.
    void Touch(TouchPhase phase, Vec2 at) {
        Input::QueueTouch(0, at, phase);
        Frames(1);
    }
};

TEST_F(Widgets, AButtonShrinksUnderTheFingerAndKeepsItsHitArea) {
    Load(R"({"name": "Canvas", "components": [{"type": "RectTransform"}, {"type": "Canvas", "mode": "Overlay"}],
        "children": [
                {"name": "Button", "components": [{"type": "RectTransform", "sizeDelta": [200, 100]}, {"type": "Image"},
                    {"type": "Button"}, {"type": "ButtonOnClick"},
                    {"type": "Pulsate", "autoStart": true, "delay": 0.2}]}]})");
    const std::string button = "/Canvas/Button";
    int clicks = 0;
    Find<Button>(button).onClick.Add([&] { ++clicks; });

    Touch(TouchPhase::Began, {640, 360});
    // Longer than the pulse's delay of 0.2, so a pulse that ignored the finger would have changed
    // the scale by now.
    Seconds(0.3);
    EXPECT_NEAR(Scale(button), 0.8f, 0.001f);  // the pulse, due by now, is held
    // The bounds are a child and shrink with the button, so they must grow by the inverse: 0.8
    // times 1.25 is 1.
    EXPECT_NEAR(Scale(button) * Scale(button + "/Generated Click Bounds"), 1, 0.12f);
    EXPECT_FALSE(Pulse(*World::Find(button), 1.3f, 0.2f)) << "it would end as small as it is now";
    // The button is 200 wide around x = 640. At 0.8 its picture ends at 720, while the full hit
    // area reaches 740, so 730 lies between the two.
    Touch(TouchPhase::Ended, {730, 360});  // beside the picture, within the hit area
    EXPECT_EQ(clicks, 1);
    Seconds(0.25);
    EXPECT_NEAR(Scale(button), 1, 0.02f);
    Seconds(0.3);
    EXPECT_GT(Scale(button), 1.05f);  // and goes on

    Touch(TouchPhase::Began, {640, 360});
    // Switched off while pressed: the size must be back at once, as no frame runs before the
    // check.
    SetActive(button, false);
    EXPECT_EQ(Scale(button), 1);
}

// Uses a wide and a tall window on the same scene, so scale and place must be worked out anew
// after the change and not just once at the start.
TEST_F(Widgets, ThingsOfTheScreenKeepTheirSizeAndPlaceInEveryWindow) {
    Load(R"({"name": "Camera", "position": [1, 0, -10],
                "components": [{"type": "Camera", "orthographic": true, "orthographicSize": 5}]},
            {"name": "Thing", "position": [0, 0, 3], "components": [
                {"type": "ScaleWithAspect", "scaleModifier": 0.5}, {"type": "ViewportPosAdjuster", "viewportPos": [1, 0.2]}]})");
    for (const auto& [width, height] : {std::pair(1200, 600), {600, 1200}}) {
        Screen::Set(width, height, {0, 0, static_cast<float>(width), static_cast<float>(height)});
        Frames(2);
        const float aspect = static_cast<float>(width) / static_cast<float>(height);
        // Aspect times the modifier of 0.5: the wide window gives 2 and so a scale of 1, the tall
        // one 0.5 and so 0.25.
        EXPECT_EQ(Scale("/Thing"), aspect / 2);
        // The camera sees 5 units up and down and 5 * aspect to each side. Viewport x = 1 is the
        // right edge, at 1 + 10 = 11 or 1 + 2.5 = 3.5; y = 0.2 lies 0.3 of the height of 10 below
        // the middle, at -3. The depth of 3 is kept.
        EXPECT_NEAR(Distance(World::Find("/Thing")->Position(), {1 + 5 * aspect, -3, 3}), 0, 0.001f);
    }
}

TEST_F(Widgets, AButtonThatPopsUpGrowsFromNothingToItsSize) {
    Load(R"({"name": "Canvas", "components": [{"type": "RectTransform"}, {"type": "Canvas", "mode": "Overlay"}],
        "children": [
                {"name": "Button", "scale": [2, 2, 2], "components": [{"type": "RectTransform"}, {"type": "Image"},
                    {"type": "Button"}, {"type": "ButtonOnClick"}, {"type": "Popup", "delay": 0.5}]}]})");
    const std::string button = "/Canvas/Button";
    int finished = 0;
    Find<Popup>(button).AddOnCompleteListener(&Find<Popup>(button), [&] { ++finished; });
    // Already nothing before the first frame, so the full size isn't seen for a moment during the
    // delay.
    EXPECT_EQ(Scale(button), 0);
    // A press stores or changes sizes while the scale is 0. That 0 must not become the size to
    // return to, nor spoil the inverse scale of the click bounds; both are checked below.
    Find<ButtonOnClick>(button).PointerDown();  // while it is nothing yet
    Find<ButtonOnClick>(button).PointerUp();
    Seconds(2);
    // The size from the scene, 2, is the goal and not a plain 1.
    EXPECT_EQ(Scale(button), 2);
    EXPECT_EQ(Scale(button + "/Generated Click Bounds"), 1);
    EXPECT_EQ(finished, 1);
    Find<Popup>(button).ScaleDown();
    Seconds(1.2);
    EXPECT_EQ(Scale(button), 0);
}

TEST_F(Widgets, AHandComesAndGoesSoftly) {
    Load(R"({"name": "Canvas", "components": [{"type": "RectTransform"}, {"type": "Canvas", "mode": "Overlay"}],
        "children": [{"name": "Hand", "active": false, "components": [{"type": "RectTransform"}, {"type": "GuidingHand"},
            {"type": "Image"}]}]})");
    // A reference to the live list of children, so objects that come and go later show up in it.
    const auto& shown = World::Find("/Canvas")->Children();
    SetActive("/Canvas/Hand", true);
    EXPECT_EQ(shown[0]->Get<Image>()->color.a, 0);
    Seconds(0.3);
    EXPECT_EQ(shown[0]->Get<Image>()->color.a, 1);
    // A switched off object can't be seen fading, so a second child appears in its place and fades
    // out.
    SetActive("/Canvas/Hand", false);
    Seconds(0.1);
    // Must stop the test on failure, since the next line reads the second child.
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_NEAR(shown[1]->Get<Image>()->color.a, 0.5f, 0.2f);
    // The fading picture doesn't count as a hand that is seen.
    EXPECT_FALSE(GuidingHand::IsAnySeen());
    Seconds(0.2);
    EXPECT_EQ(shown.size(), 1u);
}

// Two panels with a fade each are opened over one another. The fade of the first one serves both,
// so it has to outlast its own panel and go with the last one that is open.
TEST_F(Widgets, DialogsShareOneDimmer) {
    Load(R"({"name": "FadeA", "components": [{"type": "CanvasGroup", "alpha": 0, "blocksTouches": false}]},
            {"name": "FadeB", "components": [{"type": "CanvasGroup", "alpha": 0, "blocksTouches": false}]},
            {"name": "Inner", "components": [{"type": "CanvasGroup"}]},
            {"name": "A", "active": false, "components": [{"type": "PopupPanel", "fade": "/FadeA",
                "removeFadeOnDisable": true, "fadeInCanvasGroups": ["/Inner"]}]},
            {"name": "B", "active": false, "components": [{"type": "PopupPanel", "fade": "/FadeB",
                "removeFadeOnDisable": true}]},
            {"name": "Panels", "components": [{"type": "PanelsController", "panels": ["/A", "/B"]}]})");
    const auto& a = Find<CanvasGroup>("/FadeA");
    const auto& b = Find<CanvasGroup>("/FadeB");
    const auto& inner = Find<CanvasGroup>("/Inner");

    SetActive("/A", true);
    EXPECT_TRUE(a.blocksTouches);
    // The contents can't be used while the panel is still opening, though touches behind it are
    // blocked from the start.
    EXPECT_FALSE(inner.interactable);
    Seconds(0.7);
    EXPECT_TRUE(inner.interactable);
    EXPECT_EQ(a.alpha, 1);
    SetActive("/B", true);
    Seconds(1);
    EXPECT_EQ(inner.alpha, 1);
    EXPECT_EQ(b.alpha, 0);  // covered already
    SetActive("/A", false);
    // Panel A has removeFadeOnDisable set, yet its fade stays while B is open.
    EXPECT_EQ(a.alpha, 1);  // B still needs it
    Find<PopupPanel>("/B").CloseWithScale();
    Seconds(0.3);
    EXPECT_FALSE(World::Find("/B")->IsActive());
    // B removes the fade that is in use, which is A's and not the one named in its own settings.
    EXPECT_EQ(a.alpha, 0);
    EXPECT_FALSE(a.blocksTouches);
}

TEST_F(Widgets, TweenStepsMoveFadeAndTellWhenTheyEnd) {
    Load(R"({"name": "Target", "active": false},
            {"name": "Thing", "components": [{"type": "SpriteRenderer"}, {"type": "TweenAnimator", "data": [
                {"move": true, "position": [2, 0, 0], "changeAlpha": true, "alpha": 0, "duration": 0.5,
                    "easeType": "Linear",
                 "performCompleteEvent": true},
                {"changeScale": true, "scale": [3, 3, 3], "duration": 0.5, "loopCount": 2,
                    "doNotWaitForComplete": true},
                {"move": true, "position": [0, 0, 0], "duration": 0.1}],
                "customCompleteEvents": [[{"target": "/Target", "call": "SetActive", "value": true}]]}]})");
    auto& animator = Find<TweenAnimator>("/Thing");
    const auto x = [] { return World::Find("/Thing")->LocalPosition().x; };
    // Step 0 moves x from 0 to 2 in 0.5 s at an even speed, so after 0.25 s it is near 1.
    animator.PerformTween(0);
    Seconds(0.25);
    animator.PerformTween(2);  // refused: the other one still runs
    EXPECT_NEAR(x(), 1, 0.1f);
    Seconds(0.3);
    EXPECT_EQ(x(), 2);
    // Switched on by the complete event of step 0.
    EXPECT_TRUE(World::Find("/Target")->IsActive());
    // Position and alpha are at their goals since the first run, so no tween is started.
    animator.PerformTween(0);
    EXPECT_FALSE(animator.IsObjectTweening());  // everything is there already

    animator.PerformTween(2);
    // Step 1 has doNotWaitForComplete and is therefore taken while step 2 is under way, where the
    // plain step was refused above. It takes the place of step 2.
    animator.PerformTween(1);
    // Two loops of 0.5 s last 1 s in all: still running at 0.9, over at 1.1.
    Seconds(0.9);
    EXPECT_TRUE(animator.IsObjectTweening());
    Seconds(0.2);
    EXPECT_FALSE(animator.IsObjectTweening());
    EXPECT_EQ(Scale("/Thing"), 3);
    EXPECT_EQ(x(), 2);  // interrupted before its first step

    SetActive("/Thing", false);
    // Position and scale return to those of the scene without a frame in between.
    SetActive("/Thing", true);
    EXPECT_EQ(x(), 0);  // back to the start
    EXPECT_EQ(Scale("/Thing"), 1);
}

TEST_F(Widgets, WhatAnEventChangedIsBackWhenThePanelOpensAgain) {
    Load(R"({"name": "Canvas", "components": [{"type": "RectTransform"}, {"type": "Canvas", "mode": "Overlay"}],
        "children": [{"name": "Offer", "components": [{"type": "RectTransform"}, {"type": "CanvasGroup", "alpha": 0.7},
            {"type": "CanvasGroupModify", "resetValuesOnDisable": true}]}]})");
    auto& group = Find<CanvasGroup>("/Canvas/Offer");
    auto& modify = Find<CanvasGroupModify>("/Canvas/Offer");
    // Values outside 0 to 1 are clamped: 1.5 becomes 1, and -0.2 becomes 0.
    modify.ChangeAlpha(1.5f);
    EXPECT_EQ(group.alpha, 1);
    modify.ChangeAlpha(-0.2f);
    modify.ChangeInteractible(false);
    EXPECT_TRUE(group.alpha == 0 && !group.interactable);
    SetActive("/Canvas/Offer", false);
    // Restored as soon as the object is switched off, to the loaded 0.7 and not to a default of 1.
    EXPECT_TRUE(group.alpha == 0.7f && group.interactable);
}

TEST_F(Widgets, AnUprightListHoldsTheRoomUntilItRests) {
    Load(R"({"name": "Canvas", "components": [{"type": "RectTransform"}, {"type": "Canvas", "mode": "Overlay"}],
        "children": [{"name": "List", "components": [{"type": "RectTransform", "sizeDelta": [400, 200]},
            {"type": "Image"}, {"type": "ScrollRectExtended", "content": "List/Content", "horizontal": false},
            {"type": "ScrollRectScreenLockController", "scrollRect": "List"}],
            "children": [{"name": "Content", "components": [{"type": "RectTransform", "sizeDelta": [400, 2000]}]}]}]})");
    auto& list = Find<ScrollRectExtended>("/Canvas/List");
    // Goes six steps and leaves the finger down, so each drag needs its own Ended before the next
    // one. The release points are the ends of the paths: six times {1, 12} from the middle gives
    // {646, 432}.
    const auto drag = [this](Vec2 step) {
        Touch(TouchPhase::Began, {640, 360});
        for (float i = 1; i <= 6; ++i) Touch(TouchPhase::Moved, Vec2(640, 360) + step * i);
    };
    // Halfway, so that the content has room to move either way.
    list.SetVerticalNormalizedPosition(0.5f);
    drag({1, 12});
    EXPECT_FALSE(CameraMovementController::CanMove());
    EXPECT_GT(std::abs(list.VerticalNormalizedPosition() - 0.5f), 0.01f);
    Touch(TouchPhase::Ended, {646, 432});
    // The lock outlasts the finger while the list still glides, hence the long wait.
    Seconds(4);
    EXPECT_TRUE(CameraMovementController::CanMove());

    const float before = list.VerticalNormalizedPosition();
    drag({12, 1});  // sideways is the room's
    EXPECT_TRUE(CameraMovementController::CanMove());
    EXPECT_NEAR(list.VerticalNormalizedPosition(), before, 0.001f);
    Touch(TouchPhase::Ended, {712, 366});

    drag({0, 12});
    EXPECT_FALSE(CameraMovementController::CanMove());
    SetActive("/Canvas/List", false);
    // A list closed in the middle of a drag has to give the room back itself, at once, for it
    // won't come to rest any more.
    EXPECT_TRUE(CameraMovementController::CanMove());
    Touch(TouchPhase::Ended, {640, 432});

    SetActive("/Canvas/List", true);
    drag({12, 1});
    SetActive("/Canvas/List", false);  // closed while the room had the finger
    // The release comes while the list is off, so a decision that this finger belongs to the room
    // must be forgotten in another way. Otherwise the upright drag below would not move the list.
    Touch(TouchPhase::Ended, {712, 366});
    SetActive("/Canvas/List", true);
    const float left = list.VerticalNormalizedPosition();
    drag({0, 12});
    EXPECT_GT(std::abs(list.VerticalNormalizedPosition() - left), 0.01f);
    Touch(TouchPhase::Ended, {640, 432});
}

TEST_F(Widgets, APulseBeginsAnewAfterAPause) {
    Load(R"({"name": "Star", "components": [{"type": "Pulsate", "delay": 0.5}]})");
    auto& pulse = Find<Pulsate>("/Star");
    pulse.StartPulsate(true);
    // Just short of the delay of 0.5, so the scale must be untouched.
    Seconds(0.45);
    EXPECT_EQ(Scale("/Star"), 1);
    Seconds(0.4);  // a quarter of a period later it is largest
    EXPECT_NEAR(Scale("/Star"), 1.1f, 0.01f);
    pulse.PausePulsate();
    const float held = Scale("/Star");
    Seconds(0.3);
    EXPECT_EQ(Scale("/Star"), held);
    pulse.UnpausePulsate();
    Frames(1);
    // The wave starts over at 1 and doesn't go on from the 1.1 that was held.
    EXPECT_NEAR(Scale("/Star"), 1, 0.01f);
    pulse.StopPulsate();
    EXPECT_EQ(Scale("/Star"), 1);
}

// Adds a sideways list with arrows to the widget helpers. LoadList must come first in a test,
// since it sets bar and list. With n items n - 4 are hidden, so one item is 1 / (n - 4) of the
// normalized position: a sixth for ten items.
class Lists : public Widgets {
protected:
    // A window of 400 x 100 onto items of 100 x 100.
    void LoadList(int items) {
        std::string children;
        for (int i = 0; i < items; ++i)
            children += std::string(i ? "," : "") + R"({"name": "Item",
            "components": [{"type": "RectTransform"}]})";
        Load(R"({"name": "Canvas", "components": [{"type": "RectTransform"}, {"type": "Canvas", "mode": "Overlay"}],
            "children": [
                {"name": "List", "components": [{"type": "RectTransform", "sizeDelta": [400, 100]}, {"type": "Image"},
                    {"type": "ScrollRectExtended", "content": "List/Content", "vertical": false},
                    {"type": "ScrollbarController", "scrollRect": "List", "buttonsShowAmount": 4, "time": [0.1, 0.2]}],
                 "children": [{"name": "Content", "components": [{"type": "RectTransform", "sizeDelta": [)" +
             std::to_string(items * 100) + R"(, 100]}], "children": [)" + children + "]}]}]}");
        bar = &Find<ScrollbarController>("/Canvas/List");
        list = &Find<ScrollRectExtended>("/Canvas/List");
        list->SetHorizontalNormalizedPosition(0);
    }
    float Position() const { return list->HorizontalNormalizedPosition(); }

    Ref<ScrollbarController> bar;
    Ref<ScrollRectExtended> list;
};

TEST_F(Lists, ArrowsGoByWholeItemsAndDragsSnap) {
    LoadList(10);  // 6 of them are hidden
    // One press more than there are hidden items; the last must stop at the end and not run past
    // it.
    for (int i = 0; i < 7; ++i) {
        bar->ScrollRight();
        // Longer than both values of time in the scene, so that each scroll is over before the
        // next press.
        Seconds(0.3);
    }
    EXPECT_NEAR(Position(), 1, 0.001f);
    bar->ScrollLeft();
    Seconds(0.3);
    EXPECT_NEAR(Position(), 5 / 6.f, 0.001f);

    struct Case {
        float position, speed, snap;
    };
    // With a sixth per item, 0.4 is 2.4 items: a positive speed goes down to 2, a negative one up
    // to 3. In the same way 0.9 is 5.4 and goes up to 6, the end. Without speed the position stays
    // as it is.
    for (const Case& c : {Case{0.4f, 100, 2 / 6.f}, {0.4f, -100, 3 / 6.f}, {0.9f, -100, 1}, {0.4f, 0, 0.4f}}) {
        list->SetHorizontalNormalizedPosition(c.position);
        list->velocity = {c.speed, 0};
        EXPECT_NEAR(bar->FindClosestNormalizedSnapPosition(), c.snap, 0.001f) << c.position << " at " << c.speed;
    }
    // The last case left the list at 2.4 items, so one press to the right goes to 3 and not to
    // 3.4.
    bar->ScrollRight();
    Seconds(0.3);
    EXPECT_NEAR(Position(), 3 / 6.f, 0.001f) << "goes on from where the list rests";

    bar->ScrollRight();
    Seconds(0.05);
    list->onBeginDrag();
    list->onEndDrag();
    Seconds(0.3);
    EXPECT_NEAR(Position(), 4 / 6.f, 0.001f) << "a touch on the way doesn't leave it between two items";

    // Moved past the bar without its knowing. Counted from the last stop, 4/6, the arrow would
    // lead to 3/6 instead of 5/6.
    list->SetHorizontalNormalizedPosition(1);
    bar->ScrollLeft();
    Seconds(0.3);
    EXPECT_NEAR(Position(), 5 / 6.f, 0.001f) << "it was opened at its far end";

    PointerEvent first{.id = 1}, second{.id = 2};
    for (PointerEvent* finger : {&first, &second}) list->OnBeginDrag(*finger);
    list->SetHorizontalNormalizedPosition(0.4f);
    // Two fingers began the drag, so the first to leave must not start the snap; that waits for
    // the second.
    list->OnEndDrag(first);
    Seconds(0.3);
    EXPECT_NEAR(Position(), 0.4f, 0.001f) << "another finger still holds it";
    list->OnEndDrag(second);
    Seconds(0.3);
    EXPECT_NEAR(Position(), 2 / 6.f, 0.001f);

    // A hidden item doesn't count: nine are left, five of them out of the window, so a step is now
    // a fifth.
    list->content->object().Children()[0]->SetActive(false);
    list->SetHorizontalNormalizedPosition(0);
    bar->ScrollRight();
    Seconds(0.3);
    EXPECT_NEAR(Position(), 1 / 5.f, 0.001f) << "one of the items has its season in another month";
}

TEST_F(Lists, AListThatShowsEverythingStaysWhereItIs) {
    // Four items of 100 fill the window of 400 exactly, so nothing is hidden and a step measured
    // as a share of the hidden part would divide by zero.
    LoadList(4);
    bar->ScrollRight();
    bar->ScrollToSpecificSpot(1);
    Seconds(0.5);
    // NaN is not equal to itself, so this fails if such a division got through.
    EXPECT_TRUE(Position() == Position());  // a number
    EXPECT_EQ(bar->FindClosestNormalizedSnapPosition(), Position());
}

}  // namespace
}  // namespace game
