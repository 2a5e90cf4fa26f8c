/*
 * Drives buttons, sliders, dropdowns, text fields, scroll views and scrollbars as a player would,
 * through touches, text and keys. Input is queued, a frame carries it to the widget, and the test
 * then reads the widget's state or what its listener heard. Widgets get a first frame after they
 * are built, before the first touch. The Scrolling cases share a fixture with one scroll view
 * nested in another.
 */
#include "engine/ui/button.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/label.h"
#include "engine/ui/scrollbar.h"
#include "engine/ui/scrollrect.h"
#include "engine/ui/slider.h"
#include "engine/ui/textfield.h"
#include "engine/ui/toggle.h"
#include "tests/engine/ui/stage.h"

using namespace engine;

namespace {

class Widgets : public Stage {
protected:
    void Type(const char* text) {
        Input::QueueText(text);
        Frame();
    }
    // The key goes down in one frame and up in the next, so that each press is a separate one.
    void Press(const char* key) {
        Input::QueueKey(key, true);
        Frame();
        Input::QueueKey(key, false);
        Frame();
    }
};

TEST_F(Widgets, ButtonsActOnlyWhileTheyCanBeUsed) {
    GameObject& panel = Box("panel", {-100, -100, 200, 200});
    auto& group = panel.Add<CanvasGroup>();
    auto& button = Box("button", {-50, -50, 100, 100}, &panel).Add<Button>();
    int clicks = 0;
    button.onClick.Add([&] { ++clicks; });
    Frame();
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    // Three locks are tried one at a time, the group, the button's own flag and the disabled
    // component; each is lifted before the next, so that a tap that slips through can be put down
    // to one of them.
    group.interactable = false;
    Tap({0, 0});
    group.interactable = true;
    button.SetInteractable(false);
    Tap({0, 0});
    button.SetInteractable(true);
    button.SetEnabled(false);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    button.SetEnabled(true);
    Tap({0, 0});
    EXPECT_EQ(clicks, 2);
}

TEST_F(Widgets, ACanvasThatMovesIntoAnotherForgetsWhatItHeld) {
    GameObject& popup = GameObject::Create("popup");
    popup.Add<Canvas>();
    auto& button = Box("button", {-50, -50, 100, 100}, &popup).Add<Button>();
    int clicks = 0;
    button.onClick.Add([&] { ++clicks; });
    Frame();
    // The popup has already run a frame as a canvas of its own. One tap must now give one click,
    // not one from each canvas.
    popup.SetParent(&canvas->object());
    Frame();
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    button.object().DestroyNow();
    Frame();
    Frame();  // the sanitizer tells whether the button is still used
}

TEST_F(Widgets, SliderFollowsTheFinger) {
    GameObject& bar = Box("bar", {-100, -10, 200, 20});
    GameObject& handle = Box("handle", {-10, 0, 20, 0}, &bar);
    auto& slider = bar.Add<Slider>();
    slider.handle = RectOf(handle);
    slider.SetRange(0, 10);
    float heard = -1;
    slider.onValueChanged.Add([&](float value) { heard = value; });
    Frame();
    Touch(TouchPhase::Began, {0, 0});
    EXPECT_FLOAT_EQ(heard, 5);
    // The bar runs from -100 to 100, so x = 3 is 103 / 200 of the range, or 5.15; the height of
    // the finger doesn't count.
    Touch(TouchPhase::Moved, {3, 200});  // from the first pixel on, also beside the bar
    EXPECT_NEAR(heard, 5.15f, 0.001f);
    Touch(TouchPhase::Moved, {500, 0});
    EXPECT_FLOAT_EQ(heard, 10);
    Touch(TouchPhase::Ended, {500, 0});
    // The handle must follow even though no listener is told: 2 of 10 lies 40 units from the left
    // end, at -60.
    slider.SetValueSilently(2);
    EXPECT_FLOAT_EQ(heard, 10);
    EXPECT_NEAR(handle.Position().x, 640 - 60, 0.01f);
    slider.wholeNumbers = true;
    slider.SetValue(6.6f);
    EXPECT_FLOAT_EQ(heard, 7);
}

TEST_F(Widgets, DropdownOffersItsOptions) {
    GameObject& box = Box("dropdown", {-50, -10, 100, 20});
    GameObject& list = Box("list", {-50, -100, 100, 90}, &box);
    GameObject& row = Box("row", {-50, 15, 100, 30}, &list);
    row.Add<Toggle>();
    GameObject::Create("text", &row).Add<Label>();
    // The list is only a pattern with one row and stays hidden; opening makes a list with a row
    // for each option.
    list.SetActive(false);
    auto& dropdown = box.Add<Dropdown>();
    dropdown.list = &list;
    dropdown.SetOptions({"10 FPS", "30 FPS", "60 FPS"});
    int heard = -1;
    dropdown.onValueChanged.Add([&](int index) { heard = index; });
    Frame();

    Tap({0, 0});
    ASSERT_TRUE(dropdown.IsOpen());
    // A tap elsewhere closes the list and chooses nothing, so heard keeps its -1.
    Tap({300, 300});
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(heard, -1);

    Tap({0, 0});
    // The opened list is the last child, behind the hidden pattern.
    GameObject* rows = box.Children().back();
    ASSERT_EQ(rows->Children().size(), 3u);
    // No layout group spreads the rows here, so the third is moved by hand to where only it is
    // hit: the list's middle is at -55, and 30 below that is -85.
    RectOf(*rows->Children()[2])->SetAnchoredPosition({0, -30});
    Frame();
    Tap({0, -85});
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(heard, 2);
    EXPECT_EQ(dropdown.SelectedText(), "60 FPS");
}

TEST_F(Widgets, TextFieldTakesWhatFits) {
    auto& field = Box("field", {-50, -10, 100, 20}).Add<TextField>();
    std::string ended;
    field.onEndEdit.Add([&](const std::string& text) { ended = text; });
    Frame();
    Type("lost");
    EXPECT_EQ(field.Text(), "");
    Tap({0, 0});
    Type("Zoë!");
    // Two presses take away the mark and the ë, which is one letter but two bytes in UTF-8. Left
    // then puts the caret between Z and o.
    Press("Backspace");
    Press("Backspace");
    Press("Left");
    Type("i");
    EXPECT_EQ(field.Text(), "Zio");
    EXPECT_EQ(ended, "");
    // Editing ends as soon as a finger goes down elsewhere, not when it is lifted.
    Touch(TouchPhase::Began, {300, 0});
    EXPECT_FALSE(field.IsEditing());
    EXPECT_EQ(ended, "Zio");
    Touch(TouchPhase::Ended, {300, 0});

    Tap({0, 0});  // selects it
    Type("Ada");
    EXPECT_EQ(field.Text(), "Ada");
    field.EndEditing();
    Tap({0, 0});
    Press("Backspace");
    EXPECT_EQ(field.Text(), "");
    Type("Mia");
    field.EndEditing();
    Tap({0, 0});
    Tap({0, 0});
    Type("!");
    EXPECT_EQ(field.Text(), "Mia!") << "the second tap selects nothing";
    field.EndEditing();

    field.content = TextContent::Decimal;
    field.characterLimit = 5;
    field.SetText("");
    field.StartEditing();
    // The a and the second point are dropped without using up the limit, so the fifth character is
    // the 2 and the last 5 finds no room.
    Type("-1a.5.25");
    Press("Return");
    EXPECT_EQ(ended, "-1.52");
}

// A column of 1000 units in a window of 400, and a row of pages around it.
class Scrolling : public Stage {
protected:
    // The list is the first page of a strip of 1800 in a frame of 600, so 1200 are hidden
    // sideways. The column's top starts level with the window's, and its hidden part is 1000 - 400
    // = 600 units, the divisor in the checks below.
    Scrolling() {
        GameObject& frame = Box("pages", {-300, -200, 600, 400});
        GameObject& strip = Box("strip", {-300, -200, 1800, 400}, &frame);
        pages = &frame.Add<ScrollRect>();
        pages->content = RectOf(strip);
        pages->vertical = false;
        GameObject& window = Box("list", {-900, -200, 600, 400}, &strip);
        GameObject& column = Box("column", {-300, -800, 600, 1000}, &window);
        list = &window.Add<ScrollRect>();
        list->content = RectOf(column);
        list->horizontal = false;
        Frame();
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame();
    }
    // Five even steps give the drag a steady speed, and the finger is lifted where the last step
    // ended, without a frame of rest.
    void Flick(Vec2 by) {
        Touch(TouchPhase::Began, {0, 0});
        for (int i = 1; i <= 5; ++i) Touch(TouchPhase::Moved, by * (static_cast<float>(i) / 5));
        Touch(TouchPhase::Ended, by);
    }
    float Top() const { return list->VerticalNormalizedPosition(); }

    ScrollRect *pages, *list;
};

TEST_F(Scrolling, GlidesOnAndComesToRest) {
    EXPECT_FLOAT_EQ(Top(), 1);
    Flick({0, 100});
    const float lifted = Top(), speed = list->velocity.y;
    EXPECT_GT(speed, 300);
    // Some of the way is lost before the drag takes hold: about 80 of the 100 units count, give or
    // take 24.
    EXPECT_NEAR(lifted, 1 - 80 / 600.0f, 0.04f);
    Frames(60);
    EXPECT_LT(Top(), lifted - 0.1f);
    EXPECT_NEAR(list->velocity.y, speed * 0.135f, speed * 0.02f);
    Frames(600);
    // The speed must reach zero itself; shrinking by a factor each second would leave a tiny rest,
    // and the list would creep on.
    EXPECT_EQ(list->velocity.y, 0);
    const float rest = Top();
    Frames(10);
    EXPECT_EQ(Top(), rest);
}

TEST_F(Scrolling, StretchesBeyondItsEndAndSpringsBack) {
    Touch(TouchPhase::Began, {0, 0});
    Touch(TouchPhase::Moved, {0, -20});
    Touch(TouchPhase::Moved, {0, -320});
    const float stretched = Top();
    // Undamped, 300 units past the end would show as 1 + 300 / 600 = 1.5, so less than that proves
    // the resistance.
    EXPECT_GT(stretched, 1.1f);
    EXPECT_LT(stretched, 1.5f);  // the finger went half of the hidden part
    Touch(TouchPhase::Ended, {0, -320});
    float highest = 0;
    for (int i = 0; i < 60; ++i) {
        Frame();
        highest = std::max(highest, Top());
    }
    // The speed of the finger must not throw the list further out after release; only 12 units are
    // allowed.
    EXPECT_LE(highest, stretched + 0.02f);
    EXPECT_NEAR(Top(), 1, 0.001f);

    list->ends = ScrollEnds::Clamped;
    Flick({0, -300});
    EXPECT_FLOAT_EQ(Top(), 1);
}

TEST_F(Scrolling, AFingerThatSlipsOnAButtonStillTapsItAndAShortWipeStillScrolls) {
    int taps = 0;
    auto& button = Box("button", {-50, -500, 100, 1000}, &list->content->object()).Add<Button>();
    button.onClick.Add(&button, [&taps] { ++taps; });
    list->SetVerticalNormalizedPosition(0.5f);
    Frame();
    // Slips of 30 units count as taps and must not add up to a scroll, while the 45 further down
    // scroll and no longer tap.
    for (int i = 0; i < 5; ++i) Flick({0, 30});
    Frames(60);
    EXPECT_EQ(taps, 5);
    EXPECT_NEAR(Top(), 0.5f, 0.001f) << "the list stays where it was";
    Flick({0, 45});
    EXPECT_EQ(taps, 5);
    EXPECT_LT(Top(), 0.5f - 25 / 600.0f) << "it follows the finger as it does beside the button";
    // This lies 120 units beyond the end, so the tap meets a list in motion and must not stop its
    // return.
    list->SetVerticalNormalizedPosition(1.2f);
    Flick({0, 30});
    Frames(20);
    EXPECT_EQ(taps, 6);
    EXPECT_NEAR(Top(), 1, 0.01f) << "it was springing back";
}

TEST_F(Scrolling, DoesNotJumpBetweenTwoFingers) {
    list->SetVerticalNormalizedPosition(0.5f);
    for (const int finger : {1, 2}) Touch(TouchPhase::Began, {0, 100.f * static_cast<float>(finger)}, finger);
    for (const float moved : {20.f, 30.f})
        for (const int finger : {2, 1}) {
            // The fingers are 100 units apart, so a list that mistook one for the other would jump
            // by about 100 / 600, over three times what is allowed.
            Touch(TouchPhase::Moved, {0, 100.f * static_cast<float>(finger) + moved}, finger);
            EXPECT_NEAR(Top(), 0.5f, 30 / 600.0f);
        }
    list->SetVerticalNormalizedPosition(0.2f);
    // Finger 1 was at 130, so it moves one unit. The drag must go on from the new position, not
    // from where it began.
    Touch(TouchPhase::Moved, {0, 131}, 1);
    EXPECT_NEAR(Top(), 0.2f, 2 / 600.0f) << "something else has moved it meanwhile";
}

TEST_F(Scrolling, SidewaysDragsGoToTheViewAround) {
    Flick({-100, 10});
    EXPECT_FLOAT_EQ(Top(), 1);
    EXPECT_GT(pages->HorizontalNormalizedPosition(), 0.05f);
    EXPECT_FALSE(pages->IsDragging());
    const float page = pages->HorizontalNormalizedPosition();
    // Without this the pages would glide on during the second flick and the comparison with page
    // would fail.
    pages->StopMovement();
    Flick({10, 100});
    EXPECT_LT(Top(), 1);
    EXPECT_FLOAT_EQ(pages->HorizontalNormalizedPosition(), page);
}

TEST_F(Scrolling, BarAndPositionMoveTheContent) {
    GameObject& track = Box("track", {300, -200, 20, 400});
    GameObject& handle = Box("handle", {0, 0, 20, 0}, &track);
    auto& bar = track.Add<Scrollbar>();
    bar.handle = RectOf(handle);
    bar.vertical = true;
    list->verticalBar = &bar;
    // The link runs both ways: the list sets the bar through verticalBar, and the bar moves the
    // list through this listener.
    bar.onValueChanged.Add(list, &ScrollRect::SetVerticalNormalizedPosition);
    list->SetVerticalNormalizedPosition(0.5f);
    Frame();
    EXPECT_FLOAT_EQ(bar.Size(), 0.4f);
    EXPECT_NEAR(bar.Value(), 0.5f, 0.001f);
    Touch(TouchPhase::Began, {310, 10});
    // The handle is 0.4 of 400 = 160 long and has 240 to travel, so 60 down takes 0.25 off. It is
    // held 10 above its middle and must not jump to the finger.
    Touch(TouchPhase::Moved, {310, -50});
    Touch(TouchPhase::Ended, {310, -50});
    EXPECT_NEAR(Top(), 0.25f, 0.001f);
}

}  // namespace
