/*
 * Checks where rectangles lie on the screen after their anchors, parents, sizes, screen or layout
 * groups change. Each case builds boxes with the Stage fixture, makes a change and compares the
 * result with numbers worked out by hand. Changes to anchors, sizes and parents are read back at
 * once, while layout groups and new screen sizes first get UpdateCanvases or RebuildNow.
 */
#include "engine/ui/layoutgroup.h"
#include "engine/ui/safearea.h"
#include "tests/engine/ui/stage.h"

using namespace engine;

namespace {

// Lower left and upper right corner on the screen, from its middle.
Rect Shown(const GameObject& object) {
    const auto corners = RectOf(object)->WorldCorners();
    // Half of 1280 x 720 is taken off, so this holds only on the Stage's first screen;
    // CanvasFitsEveryScreen reads raw corners instead.
    return {corners[0].x - 640, corners[0].y - 360, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
}

// The braces of the expected rectangle don't keep the preprocessor from splitting at its commas,
// hence the variadic arguments.
#define EXPECT_RECT(object, ...)                           \
    do {                                                   \
        const Rect is = Shown(object), should __VA_ARGS__; \
        EXPECT_NEAR(is.x, should.x, 0.01f);                \
        EXPECT_NEAR(is.y, should.y, 0.01f);                \
        EXPECT_NEAR(is.width, should.width, 0.01f);        \
        EXPECT_NEAR(is.height, should.height, 0.01f);      \
    } while (false)

class Rects : public Stage {};

TEST_F(Rects, FollowTheirParent) {
    GameObject& panel = Box("panel", {-100, -50, 200, 100});
    GameObject& corner = Box("corner", {0, 0, 10, 10}, &panel);
    // The centre stays 5, 5 from its anchor, which is now the panel's corner at 100, 50, so the
    // box begins exactly there.
    RectOf(corner)->SetAnchors({1, 1}, {1, 1});
    GameObject& bar = Box("bar", {0, 0, 0, 0}, &panel);
    RectOf(bar)->SetAnchors({0, 0}, {1, 0.5f});
    // Each offset counts from its own anchor: left -100 + 5, right 100 - 5, bottom -50 + 5, top 0,
    // which makes 190 x 45.
    RectOf(bar)->SetOffsets({5, 5}, {-5, 0});
    EXPECT_RECT(corner, {100, 50, 10, 10});
    EXPECT_RECT(bar, {-95, -45, 190, 45});

    RectOf(panel)->SetSize({400, 100});
    EXPECT_RECT(corner, {200, 50, 10, 10});
    EXPECT_RECT(bar, {-195, -45, 390, 45});
    // The local position is up to date without any question to the rectangle.
    EXPECT_EQ(corner.LocalPosition(), Vec3(205, 55, 0));
}

TEST_F(Rects, MayBeMovedLikeAnyObject) {
    GameObject& panel = Box("panel", {-100, -50, 200, 100});
    GameObject& icon = Box("icon", {0, 0, 10, 10}, &panel);
    RectOf(icon)->SetAnchors({0, 0}, {0, 0});
    icon.SetPosition({640, 360, 0});
    EXPECT_EQ(RectOf(icon)->AnchoredPosition(), Vec2(100, 50));

    // The new parent keeps the place on the screen, so the anchored position is what changes: the
    // canvas has its lower left corner at pixel 0, 0.
    icon.SetParent(&canvas->object());
    EXPECT_EQ(RectOf(icon)->AnchoredPosition(), Vec2(640, 360));
    EXPECT_RECT(icon, {-5, -5, 10, 10});
}

TEST_F(Rects, StayWhereTheyAreWhenTheyMoveIntoThePanelAfterTheirOwn) {
    GameObject *panel = &Box("panel", {-100, -50, 200, 100}), &icon = Box("icon", {0, 0, 10, 10}, panel);
    RectOf(icon)->SetAnchors({1, 1}, {1, 1});
    icon.SetParent(nullptr);
    panel->DestroyNow();
    World::RunDestructions();
    panel = &Box("panel", {-200, -150, 400, 300});  // perhaps at the same place in memory
    // The offset must be worked out anew, 105 - 200 = -95 across; with the old 5, 5 the icon would
    // jump to 200, 150.
    icon.SetParent(panel);
    EXPECT_RECT(icon, {100, 50, 10, 10});
}

TEST_F(Rects, CopiesKeepTheirAnchors) {
    GameObject& panel = Box("panel", {-100, -50, 200, 100});
    GameObject& badge = Box("badge", {0, 0, 10, 10}, &panel);
    RectOf(badge)->SetAnchors({1, 1}, {1, 1});
    GameObject& large = Box("large", {-300, -300, 600, 600});
    // Unlike a move to another parent, a copy keeps its offset from the anchor and so lands at the
    // corner of the larger box.
    EXPECT_RECT(badge.Clone(&large), {300, 300, 10, 10});
}

TEST_F(Rects, AreMadeWhereTheyAreMissing) {
    GameObject& row = GameObject::Create("row", &canvas->object());
    row.Add<HorizontalLayoutGroup>();
    UpdateCanvases();
    EXPECT_TRUE(RectOf(row));
}

TEST_F(Rects, CanvasFitsEveryScreen) {
    GameObject& corner = Box("corner", {0, 0, 100, 100});
    RectOf(corner)->SetAnchors({1, 1}, {1, 1});
    struct Case {
        int width, height;
        Vec2 canvas;
    };
    for (const auto& [width, height, size] :
         {Case{2560, 1440, {1280, 720}}, Case{1024, 768, {1280, 960}}, Case{2520, 1080, {1680, 720}}}) {
        // The smaller ratio to 1280 x 720 sets the scale: 1024 / 1280 = 0.8 beats 768 / 720, so
        // the canvas is 768 / 0.8 = 960 high.
        Screen::Set(width, height, {100, 0, static_cast<float>(width) - 100, static_cast<float>(height)});
        UpdateCanvases();
        EXPECT_EQ(RectOf(canvas->object())->Size(), size);
        EXPECT_NEAR(corner.Position().x, width + 50 * canvas->ScaleFactor(), 0.01f);
    }
    GameObject& safe = Box("safe", {0, 0, 0, 0});
    safe.Add<SafeArea>();
    EXPECT_NEAR(RectOf(safe)->WorldCorners()[0].x, 100, 0.01f);
    EXPECT_NEAR(RectOf(safe)->WorldCorners()[2].x, 2520, 0.01f);
}

TEST_F(Rects, RowsColumnsAndGridsPlaceTheirChildren) {
    GameObject& panel = Box("panel", {-150, -50, 300, 100});
    std::vector<GameObject*> cards;
    for (int i = 0; i < 3; ++i) cards.push_back(&Box("card", {0, 0, 40.0f + 10 * static_cast<float>(i), 20}, &panel));

    auto& row = panel.Add<HorizontalLayoutGroup>();
    row.padding = {10, 0, 0, 0};
    row.spacing = 5;
    UpdateCanvases();
    EXPECT_RECT(*cards[0], {-140, 30, 40, 20});
    EXPECT_RECT(*cards[2], {-140 + 40 + 5 + 50 + 5, 30, 60, 20});
    cards[0]->SetLocalScale(Vec3(1.5f));  // a pulse moves no neighbour
    // Forces a layout, so that the neighbour's place is not just left over from the last one.
    row.RebuildNow();
    EXPECT_RECT(*cards[1], {-140 + 40 + 5, 30, 50, 20});
    cards[0]->SetLocalScale(Vec3(1));
    cards[1]->SetActive(false);
    UpdateCanvases();
    EXPECT_RECT(*cards[2], {-140 + 40 + 5, 30, 60, 20});
    cards[1]->SetActive(true);
    // The 300 less 10 padding and two gaps of 5 leave 280 for three cards.
    row.controlWidth = row.expandWidth = row.controlHeight = row.expandHeight = true;
    row.RebuildNow();
    EXPECT_RECT(*cards[1], {-140 + 280 / 3.0f + 5, -50, 280 / 3.0f, 100});

    panel.Remove(row);
    World::RunDestructions();
    auto& column = panel.Add<VerticalLayoutGroup>();
    column.spacing = 10;
    // Three cards of 30 and two gaps of 10 make 110, and the panel grows around its middle.
    panel.Add<ContentSizeFitter>().fitHeight = true;
    for (GameObject* card : cards) RectOf(*card)->SetSize({50, 30});
    UpdateCanvases();
    EXPECT_RECT(panel, {-150, -55, 300, 110});
    EXPECT_RECT(*cards[2], {-150, -55, 50, 30});

    panel.Remove(column);
    World::RunDestructions();
    auto& grid = panel.Add<GridLayoutGroup>();
    // Two cells and a gap take 220 of the 300, a third would need 340, so the third card starts a
    // second row.
    grid.cellSize = {100, 40};
    grid.spacing = {20, 10};
    UpdateCanvases();
    EXPECT_RECT(panel, {-150, -45, 300, 90});
    EXPECT_RECT(*cards[1], {-30, 5, 100, 40});
    EXPECT_RECT(*cards[2], {-150, -45, 100, 40});
}

}  // namespace
