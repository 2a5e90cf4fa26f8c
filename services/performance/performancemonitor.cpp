/*
 * Draws the frame rate as text and the length of each frame as a bar in an endlessly scrolling
 * strip. The component placed in a scene only sets up a canvas with a working copy and then
 * removes itself. In the copy, Update counts the frame for the label, writes one column into a
 * texture and then moves both pictures one unit to the left. Writing and scrolling must advance in
 * step, one column for one unit, or the bars would no longer join up where one picture follows the
 * other.
 */
#include "services/performance/performancemonitor.h"

#include <algorithm>
#include <cstdio>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rawimage.h"
#include "engine/ui/rectmask.h"
#include "engine/ui/recttransform.h"
#include "services/analytics/numbertext.h"
#include "services/base/timeutils.h"

namespace services {

namespace {
constexpr engine::Rgba8 kBackground{0, 0, 0, 51}, kBar{0, 255, 0, 255};
constexpr engine::Color kTextColor{0, 0, 0.5f, 1};
constexpr float kStripHeight = 0.15f;  // of the pictures' own
}  // namespace

void PerformanceMonitor::Fields(engine::FieldList& f) {
    f("maxDeltaTime", maxDeltaTime);
    f("fpsUpdateRate", fpsUpdateRate);
    f("maxMsCount", maxMsCount);
}

// The count includes this component, so less than two means that no other exists yet. In the copy
// AddComponents has set created, which keeps it from making a further canvas or removing itself.
void PerformanceMonitor::Started() {
    if (created) return;
    if (engine::World::FindAll<PerformanceMonitor>().size() < 2) {
        engine::GameObject& canvasObject = engine::GameObject::Create("PerformanceMonitorCanvas");
        engine::Canvas& newCanvas = canvasObject.Add<engine::Canvas>();
        newCanvas.mode = engine::CanvasMode::Overlay;
        newCanvas.sortingLayer = "Interface";
        newCanvas.sortingOrder = 3000;  // over all else
        newCanvas.referenceSize = {0, 0};
        canvasObject.Persist();
        canvasObject.Add<PerformanceMonitor>().AddComponents(canvasObject);
    }
    object().Remove(*this);
}

void PerformanceMonitor::AddComponents(engine::GameObject& canvasObject) {
    canvas = &canvasObject;
    created = true;
    BuildImages();
}

// Two pictures of the same size lie side by side under one mask, so that one can leave the window
// while the other enters it. The label hangs on the canvas and not on the mask, and so stays
// visible when a tap hides the strip.
void PerformanceMonitor::BuildImages() {
    const engine::Vec2 screen(engine::Screen::Width(), engine::Screen::Height());
    const engine::Vec2 size(maxMsCount, 2 * maxMsCount);
    mask = &engine::GameObject::Create("Mask", canvas.Get());
    engine::RectTransform& window = engine::MakeRect(*mask);
    window.SetAnchors({0, 0}, {0, 0});
    window.SetSizeDelta(size);
    window.SetAnchoredPosition(screen * 0.025f + engine::Vec2(maxMsCount / 2, maxMsCount / 4));
    // The scale also shrinks the pictures inside: 600 units of height become 90.
    mask->SetLocalScale({1, kStripHeight, 1});
    mask->Add<engine::RectMask>();
    for (Picture& picture : pictures) {
        picture.texture = std::make_unique<engine::Texture>(maxMsCount, 2 * maxMsCount, false);
        picture.texture->Fill(kBackground);
        picture.object = &engine::GameObject::Create("Strip", mask.Get());
        engine::RawImage& image = picture.object->Add<engine::RawImage>();
        image.takesTouches = false;
        // The picture keeps ownership of the texture and the image is only handed a pointer, so
        // the texture must outlive its use there.
        image.texture = picture.texture.get();
        image.Rectangle().SetSizeDelta(size);
    }
    pictures[1].object->SetLocalPosition({static_cast<float>(maxMsCount), 0, 0});

    label = &engine::GameObject::Create("Label", canvas.Get()).Add<engine::Label>();
    label->takesTouches = false;
    label->style = {.font = engine::Assets::Load<engine::Font>("plain"), .size = screen.y * 2 / 30, .wrap = false};
    label->color = kTextColor;
    label->Rectangle().SetAnchors({0, 0}, {1, 1});
    label->Rectangle().SetOffsets({0, 0}, {0, 0});
}

void PerformanceMonitor::Update() {
    if (!created) return;
    UpdateLabel();
    AddBar();
    const auto touches = engine::Input::Touches();
    // Only the frame in which the first touch begins counts, otherwise a resting finger would
    // switch the strip on every frame. Bars are added and scrolled even while it is hidden.
    if (!touches.empty() && touches.front().phase == engine::TouchPhase::Began &&
        touches.front().position.x <= 0.12f * static_cast<float>(engine::Screen::Width()) &&
        touches.front().position.y >= 0.935f * static_cast<float>(engine::Screen::Height()))
        mask->SetActive(!mask->IsActive());
    Scroll();
}

void PerformanceMonitor::UpdateLabel() {
    ++frameCount;
    deltaTime += TimeUtils::CappedUnscaledDeltaTime();
    // Averages over more than one full interval: 61 frames in 1.01 seconds show as 60.4 fps.
    if (deltaTime <= 1 / fpsUpdateRate) return;
    char text[32];
    std::snprintf(text, sizeof text, "%.1f fps", static_cast<double>(static_cast<float>(frameCount) / deltaTime));
    label->SetText(text);
    deltaTime = 0;
    frameCount = 0;
}

void PerformanceMonitor::AddBar() {
    const int height = 2 * maxMsCount;
    // With the default values a frame of 0.05 seconds reaches about 300 of 600 pixels. The upper
    // limit keeps the fill below within the column, and a bar of 0 still paints one pixel.
    const int bar = std::clamp(WholeNumber(engine::Time::UnscaledDelta() * static_cast<float>(height) / maxDeltaTime),
                               0, height - 1);
    // The whole column is written, background included, which wipes the bar left from the last
    // time round.
    std::vector<engine::Rgba8> column(static_cast<std::size_t>(height), kBackground);
    std::fill(column.end() - bar - 1, column.end(), kBar);
    pictures[current].texture->SetColumn(msCount, column);
    if (++msCount < maxMsCount) return;
    msCount = 0;
    current = 1 - current;
}

// The pictures start at 0 and 300 and the second is filled first. After 300 frames it stands at 0,
// while the other has reached -300 and jumped to 300, just when AddBar turns to it.
void PerformanceMonitor::Scroll() {
    for (Picture& picture : pictures) {
        const float x = picture.object->LocalPosition().x - 1, width = static_cast<float>(maxMsCount);
        picture.object->SetLocalPosition({x <= -width ? width : x, 0, 0});
    }
}

}  // namespace services
