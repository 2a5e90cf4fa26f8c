/*
 * Plays touches on a small stage of boxes and checks which handlers hear of them and in what
 * order. The components below write each call into one shared text, so a single comparison covers
 * events, receivers and order. Places are counted from the middle of a window of 1280 by 720,
 * which is why tests that call HitTest themselves add (640, 360). The later tests leave the
 * gestures and ask which object is in front, first among canvases, then among colliders seen by a
 * camera.
 */
#include "engine/ui/pointers.h"

#include <functional>

#include "engine/physics/collider.h"
#include "engine/physics/collider2d.h"
#include "engine/render/camera.h"
#include "engine/render/sortinggroup.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/pointerraycaster.h"
#include "engine/ui/rectmask.h"
#include "tests/engine/ui/stage.h"

using namespace engine;

namespace {

// Outside the fixture because the components write to it without knowing the test; the constructor
// of Pointers empties it each time.
std::string story;

// Adds "name.what" with a space before it unless it is the first entry, so the story can be
// compared as one line.
void Tell(const Component& who, const std::string& what) {
    story += (story.empty() ? "" : " ") + who.object().name + "." + what;
}

// Hears presses but no drags, so a drag that begins on it goes to a parent that takes drags.
class Presses : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
public:
    std::function<void()> onDown;
    void OnPointerDown(PointerEvent&) override {
        Tell(*this, "down");
        // Runs after the telling because it may switch off or destroy the object this component
        // sits on.
        if (onDown) onDown();
    }
    void OnPointerUp(PointerEvent&) override { Tell(*this, "up"); }
    void OnPointerClick(PointerEvent&) override { Tell(*this, "click"); }
};

class Drags : public Component, public DragHandler {
public:
    void OnPotentialDrag(PointerEvent&) override { Tell(*this, "potential"); }
    void OnBeginDrag(PointerEvent&) override { Tell(*this, "begin"); }
    void OnDrag(PointerEvent&) override { Tell(*this, "drag"); }
    void OnEndDrag(PointerEvent&) override { Tell(*this, "end"); }
};

class Watches : public Component, public PointerEnterHandler, public PointerExitHandler {
public:
    void OnPointerEnter(PointerEvent&) override { Tell(*this, "enter"); }
    void OnPointerExit(PointerEvent&) override { Tell(*this, "exit"); }
};

class Pointers : public Stage {
protected:
    // A list with a button in its middle that bears an icon, a pet that is both pressed and dragged, and a shelf.
    Pointers() {
        story.clear();
        list = &Box("list", {-200, -200, 400, 400});
        list->Add<Drags>();
        button = &Box("button", {-50, -50, 100, 100}, list);
        button->Add<Presses>();
        // Has no handler of its own, so that touches on it have to find their way up to the
        // button.
        Box("icon", {-20, -20, 40, 40}, button);
        GameObject& pet = Box("pet", {300, -50, 100, 100});
        pet.Add<Presses>();
        pet.Add<Drags>();
        Box("shelf", {300, 200, 100, 100}).Add<Watches>();
        // Comes before the first touch; tests that add or change boxes call it again before they
        // touch or ask for hits.
        Frame();
    }

    GameObject *list, *button;
};

struct Gesture {
    const char* name;
    std::vector<Vec2> way;  // down at the first place, up at the last
    const char* story;
};

class Gestures : public Pointers, public testing::WithParamInterface<Gesture> {};

TEST_P(Gestures, AreToldInThisOrder) {
    const std::vector<Vec2>& way = GetParam().way;
    Touch(TouchPhase::Began, way.front());
    // Stops one short of the last place, which belongs to the lift, so a way of two points has no
    // move at all.
    for (std::size_t i = 1; i + 1 < way.size(); ++i) Touch(TouchPhase::Moved, way[i]);
    Touch(TouchPhase::Ended, way.back());
    EXPECT_EQ(story, GetParam().story);
}

// The ways mark the limits from both sides. A tremble of (6, 6), about 8.5 pixels, begins no drag,
// and 20 pixels do. A press outlives a slip of 30 and still clicks, also 10 pixels beside the
// button, but at 40 it is lifted without a click while the drag goes on. A lift at a new place
// gives one more drag before the end. A touch that begins on nothing stays without effect even
// when it moves over the button.
INSTANTIATE_TEST_SUITE_P(
    , Gestures,
    testing::Values(
        Gesture{"Tap", {{40, 40}, {40, 40}}, "button.down list.potential button.up button.click"},
        Gesture{"TapOnIcon", {{0, 0}, {0, 0}}, "button.down list.potential button.up button.click"},
        Gesture{"TrembledTap", {{0, 0}, {6, 6}, {0, 3}, {0, 3}}, "button.down list.potential button.up button.click"},
        Gesture{"ListDraggedByItsButton",
                {{0, 0}, {0, 20}, {0, 40}, {0, 40}},
                "button.down list.potential list.begin list.drag button.up list.drag list.end"},
        Gesture{"SlippedTap",
                {{0, 0}, {0, 20}, {0, 30}, {0, 30}},
                "button.down list.potential list.begin list.drag list.drag button.up button.click list.end"},
        Gesture{"SlippedOffTheButton",
                {{40, 0}, {60, 0}, {60, 0}},
                "button.down list.potential list.begin list.drag button.up button.click list.end"},
        Gesture{"LastStepOfADrag",
                {{0, 100}, {0, 150}, {0, 160}},
                "list.potential list.begin list.drag list.drag list.end"},
        Gesture{"DraggedAndPressed",
                {{350, 0}, {370, 0}, {370, 0}},
                "pet.down pet.potential pet.begin pet.drag pet.up pet.click pet.end"},
        Gesture{"DroppedElsewhere",
                {{350, 0}, {350, 250}, {350, 250}},
                "pet.down pet.potential shelf.enter pet.begin pet.drag pet.up pet.end shelf.exit"},
        Gesture{"OverTheShelfOnly", {{350, 250}, {350, 100}, {350, 100}}, "shelf.enter shelf.exit"},
        Gesture{"Nothing", {{-600, 0}, {0, 0}, {0, 0}}, ""}),
    [](const auto& info) { return info.param.name; });

TEST_F(Pointers, WipesInUprightWindowsBeginAsSoonAsInWideOnes) {
    Screen::Set(720, 1280, {0, 0, 720, 1280});
    Frame();
    // Touch counts from the middle of the wide window, so that middle is taken off again. What
    // remains is the screen point (360, 740), 100 above the middle of the upright window.
    const Vec2 aboveTheButton = Vec2(360, 640 + 100) - Vec2(640, 360);
    Touch(TouchPhase::Began, aboveTheButton);
    Touch(TouchPhase::Moved, aboveTheButton + Vec2(0, 20));
    EXPECT_EQ(story, "list.potential list.begin list.drag");
}

TEST_F(Pointers, FingersDoNotDisturbEachOther) {
    // Each finger has its own number and its own press. The two overlap in time, and lifting the
    // first must neither lift nor click what the second holds.
    Touch(TouchPhase::Began, {0, 0}, 1);
    Touch(TouchPhase::Began, {350, 0}, 2);
    Touch(TouchPhase::Ended, {0, 0}, 1);
    Touch(TouchPhase::Ended, {350, 0}, 2);
    EXPECT_EQ(story, "button.down list.potential pet.down pet.potential button.up button.click pet.up pet.click");
}

TEST_F(Pointers, TheSecondOfTwoQuickTapsMissesWhatHasJustCome) {
    const auto tap = [this] {
        Tap({0, 0});
        for (int frames = 0; frames < 12; ++frames) Frame();
    };
    tap();
    // Comes to lie over the button right after it was tapped. The next tap was meant for the
    // button, so neither of the two may hear it.
    Box("panel", {-100, -100, 200, 200}).Add<Presses>();
    Frame();
    story.clear();
    tap();
    EXPECT_EQ(story, "");
    tap();
    EXPECT_EQ(story, "panel.down panel.up panel.click") << "who drums on it gets through";
}

TEST_F(Pointers, WhatHasJustComeIsDraggedAtOnce) {
    Tap({0, 0});
    GameObject& panel = Box("panel", {-100, -100, 200, 200});
    panel.Add<Drags>();
    // Would be pressed by the touch below if it had been there longer. The story holds no
    // "card.down", yet the drag reaches the panel behind it.
    Box("card", {-50, -50, 100, 100}, &panel).Add<Presses>();
    Frame();
    story.clear();
    for (const float y : {0.f, 20.f, 30.f}) Touch(y == 0 ? TouchPhase::Began : TouchPhase::Moved, {0, y});
    EXPECT_EQ(story, "panel.potential panel.begin panel.drag panel.drag");
}

TEST_F(Pointers, TwoSignsThatGoWhenTheyAreTouchedAreBothTappedQuickly) {
    // The signs overlap from 290 to 330, and the right one, made later, lies in front. The first
    // tap at 310 hits it and makes it go. The left one was there all the time, so the quick second
    // tap at 265 counts and is not held back as one on a newcomer.
    for (const auto& [name, x] : {std::pair("left", 250.f), std::pair("right", 290.f)}) {
        auto& sign = Box(name, {x, 200, 80, 80}).Add<Presses>();
        sign.onDown = [&sign] { sign.object().SetActive(false); };
    }
    Frame();
    Tap({310, 240});
    Tap({265, 240});
    EXPECT_EQ(story, "right.down left.down");
}

TEST_F(Pointers, CancelledTouchIsLiftedWithoutClick) {
    Touch(TouchPhase::Began, {350, 0});
    // Ends the touch on the system's behalf: the press has to be let go, but it is no tap.
    Touch(TouchPhase::Canceled, {350, 0});
    EXPECT_EQ(story, "pet.down pet.potential pet.up");
}

TEST_F(Pointers, FingersThatTheGameCannotSeeAreLifted) {
    Touch(TouchPhase::Began, {350, 0});
    Touch(TouchPhase::Moved, {370, 0});
    story.clear();
    Input::CancelTouches();
    // The touches are already cancelled, and this step tells the handlers: the press is lifted
    // without a click and the drag begun at 370 is ended.
    StepPointers();
    EXPECT_EQ(story, "pet.up pet.end");
    Touch(TouchPhase::Ended, {370, 0});  // comes later, from behind the ad
    EXPECT_EQ(story, "pet.up pet.end");
    // A new tap has to work as usual, with nothing left over from the cancelled finger.
    Tap({350, 0});
    EXPECT_EQ(story, "pet.up pet.end pet.down pet.potential pet.up pet.click");
}

TEST_F(Pointers, HandlersMaySwitchOffOrDestroyWhatIsPressed) {
    button->Get<Presses>()->onDown = [&] { button->SetActive(false); };
    Tap({0, 0});
    // The button that went inside its own "down" hears neither "up" nor "click", while the list,
    // still there, gets its potential drag.
    EXPECT_EQ(story, "button.down list.potential");
    story.clear();
    button->SetActive(true);
    // Takes away the button and the list around it in the middle of the press, so no one is left
    // to be told of a drag.
    button->Get<Presses>()->onDown = [&] { list->DestroyNow(); };
    Frame();
    Tap({0, 0});
    EXPECT_EQ(story, "button.down");
}

TEST_F(Pointers, OnlyWhatIsInFrontIsHit) {
    const auto hit = [](Vec2 at) {
        const PointerHit found = HitTest(at + Vec2(640, 360));
        return found ? found.object->name : "";
    };
    GameObject& panel = Box("panel", {-100, -100, 600, 200});
    Frame();
    EXPECT_EQ(hit({0, 0}), "panel");
    auto& group = panel.Add<CanvasGroup>();
    // Lets touches through the whole panel, so the icon behind it is hit though it is still
    // covered.
    group.blocksTouches = false;
    Frame();
    EXPECT_EQ(hit({0, 0}), "icon");
    group.blocksTouches = true;

    // The button comes to the front with a canvas of its own.
    auto& raised = button->Add<Canvas>();
    raised.overrideSorting = true;
    raised.sortingOrder = 1;
    Frame();
    EXPECT_EQ(hit({0, 0}), "icon");
    // 80 lies outside the button, whose edge is at 50. The raised canvas carries the button and
    // its icon forward, not the list they belong to.
    EXPECT_EQ(hit({80, 0}), "panel");
    panel.SetActive(false);

    list->Add<RectMask>().padding = {190, 0, 0, 0};  // cuts off all below the list left of -10
    Frame();
    // The left edge moves from -200 to -200 + 190 = -10. At -15 the icon is cut off, but the list
    // that bears the mask can still be hit there.
    EXPECT_EQ(hit({-15, 0}), "list");
    EXPECT_EQ(hit({0, 0}), "icon");
}

TEST_F(Pointers, CollidersLieBehindTheCanvasAndObeyMasks) {
    GameObject& eye = GameObject::Create("camera");
    auto& camera = eye.Add<Camera>();
    auto& raycaster = eye.Add<PointerRaycaster>();
    const auto put = [](const char* name, float z, const char* layer) -> GameObject& {
        GameObject& object = GameObject::Create(name);
        object.SetPosition({0, 0, z});
        object.layer = LayerIndex(layer);
        return object;
    };
    put("bed", 20, "Default").Add<BoxCollider>().SetSize({100, 100, 1});
    put("ball", 10, "Toys").Add<SphereCollider>();
    const auto hit = [](Vec2 at) { return HitTest(at + Vec2(640, 360)); };

    EXPECT_EQ(hit({0, 0}).object->name, "icon");
    // A hit on the canvas brings no camera; one on a collider names the camera it was seen
    // through.
    EXPECT_FALSE(hit({0, 0}).camera);
    list->SetActive(false);
    Frame();
    EXPECT_EQ(hit({0, 0}).object->name, "ball");
    EXPECT_EQ(hit({0, 0}).camera, Ref<Camera>(&camera));
    // The point lies on the ball's surface: its centre at 10 less its radius of 0.5.
    EXPECT_NEAR(hit({0, 0}).position.z, 9.5f, 0.01f);
    raycaster.layerMask = LayerMask("Default");
    EXPECT_EQ(hit({0, 0}).object->name, "bed");
    // A layer has to be in both masks. The raycaster now asks for "Default" and the camera shows
    // "Toys", so nothing is left to hit.
    camera.cullingMask = LayerMask("Toys");
    EXPECT_FALSE(hit({0, 0}));
    raycaster.layerMask = kAllLayers;
    camera.cullingMask = kAllLayers;
    // Colliders of both kinds compete by depth: the flat tile at 5 lies before the ball at 10.
    put("tile", 5, "Default").Add<BoxCollider2D>();
    EXPECT_EQ(hit({0, 0}).object->name, "tile");
}

TEST_F(Pointers, OfThingsInTheRoomTheOneDrawnInFrontIsHit) {
    list->SetActive(false);
    GameObject& eye = GameObject::Create("camera");
    eye.Add<Camera>();
    auto& raycaster = eye.Add<PointerRaycaster>();
    const auto put = [](const char* name, float z, float thickness, GameObject* parent = nullptr) -> SortingGroup& {
        GameObject& object = GameObject::Create(name, parent);
        object.SetPosition({0, 0, z});
        object.Add<BoxCollider>().SetSize({1, 1, thickness});
        return object.Add<SortingGroup>();
    };
    const auto hit = [] { return HitTest({640, 360}).object->name; };

    SortingGroup& tree = put("tree", 12, 8);  // its touch area reaches out to 8
    EXPECT_EQ(hit(), "tree");
    // Its box begins at 10.5, behind the 8 where the tree's begins, but its own place at 11 is
    // nearer than the tree's 12. The places decide, not the surfaces.
    put("bunny", 11, 1);
    EXPECT_EQ(hit(), "bunny");
    tree.sortingOrder = 1;
    EXPECT_EQ(hit(), "tree");
    // Stands at 13, behind both others, and is still hit: as a child it takes part in the tree's
    // order of 1 and lies before the tree itself.
    put("guest", 13, 1, &tree.object());
    EXPECT_EQ(hit(), "guest") << "it sits in the tree";

    GameObject& hoop = put("hoop", 6, 1).object();
    hoop.layer = LayerIndex("Open");
    tree.sortingOrder = 0;
    EXPECT_EQ(hit(), "hoop");
    // The hoop at 6 no longer stops the touch, which goes on to the bunny at 11 behind it.
    raycaster.openLayers = LayerMask("Open");
    EXPECT_EQ(hit(), "bunny");
    put("frog", 6.2f, 2);  // sits in it
    EXPECT_EQ(hit(), "frog");

    // Has no SortingGroup. Its collider is set to 3, nearer than the frog at 6.2, and so it covers
    // all that was put before.
    GameObject::Create("wall").Add<BoxCollider>().SetCenter({0, 0, 3});
    EXPECT_EQ(hit(), "wall");
}

TEST_F(Pointers, WhatIsLiftedIsInFrontWhereTheCameraLooksDown) {
    list->SetActive(false);
    GameObject& eye = GameObject::Create("camera");
    eye.SetEuler({25, 0, 0});
    eye.Add<Camera>();
    eye.Add<PointerRaycaster>();
    // Along a view tilted by 25 degrees the depth is z * 0.906 - y * 0.423: about 4.53 for the
    // lying one and 4.29 for the lifted one. By z alone the lying one would be in front, 5 against
    // 5.2. Both boxes are 8 high, so that the middle of the screen meets both.
    for (const auto& [name, place] : {std::pair("lying", Vec3(0, 0, 5)), {"lifted", Vec3(0, 1, 5.2f)}}) {
        GameObject& object = GameObject::Create(name);
        object.SetPosition(place);
        object.Add<BoxCollider>().SetSize({1, 8, 0.1f});
        object.Add<SortingGroup>();
    }
    EXPECT_EQ(HitTest({640, 360}).object->name, "lifted");
}

TEST_F(Pointers, ASlipThatMovesTheViewStillTaps) {
    list->SetActive(false);
    GameObject& eye = GameObject::Create("camera");
    auto& camera = eye.Add<Camera>();
    camera.orthographic = true;
    camera.orthographicSize = 3.6f;  // 100 pixels to a unit
    eye.Add<PointerRaycaster>();
    GameObject& bunny = GameObject::Create("bunny");
    bunny.SetPosition({0, 0, 5});
    // 0.2 units are 20 pixels, so the bunny reaches 10 to each side of the middle.
    bunny.Add<BoxCollider>().SetSize({0.2f, 0.2f, 0.1f});
    bunny.Add<Presses>();
    Touch(TouchPhase::Began, {0, 0});
    Touch(TouchPhase::Moved, {20, 15});
    // Shows the bunny 20 pixels further right, but the finger, now 15 above its middle, is still
    // beside it. The slip of 25 pixels is short enough to count as a tap all the same.
    eye.SetPosition({-0.2f, 0, 0});
    Touch(TouchPhase::Ended, {20, 15});
    EXPECT_EQ(story, "bunny.down bunny.up bunny.click");
    story.clear();
    eye.SetPosition({0, 0, 0});
    Touch(TouchPhase::Began, {0, 0});
    // Moves the view by 200 pixels under a finger that rests. The bunny is far from it when it is
    // lifted, so there is an "up" but no click.
    eye.SetPosition({2, 0, 0});
    Touch(TouchPhase::Ended, {0, 0});
    EXPECT_EQ(story, "bunny.down bunny.up") << "another finger has moved the view";
}

}  // namespace
