/*
 * Keeps the enabled canvases in one list and brings them up to date together. UpdateCanvases fits
 * each outermost one to its screen or camera and refreshes its tree, hands its sorting layer down
 * to the canvases below it, then settles layout and states. Drawing and the search for what a
 * pointer meets both go through the tree of the root, where a nested canvas picks out only the
 * items that are assigned to it.
 */
#include "engine/ui/canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/render/flatbounds.h"
#include "engine/ui/canvashits.h"
#include "engine/ui/canvastree.h"
#include "engine/ui/graphic.h"
#include "engine/ui/meetplane.h"
#include "engine/ui/recttransform.h"

namespace engine {

namespace {
AppStatic<std::vector<Canvas*>> canvases;  // the enabled ones
}

// a sign above a pet is hidden by no toy
Canvas::Canvas() {
    standsInGroups = false;
}
Canvas::~Canvas() = default;

void Canvas::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("mode", mode);
    f("camera", camera);
    f("planeDistance", planeDistance);
    f("overrideSorting", overrideSorting);
    f("referenceSize", referenceSize);
}

// What lies below takes its place from this size before anything is created.
void Canvas::Loaded() {
    if (IsOutermost()) FillScreen();
}

void Canvas::Enabled() {
    Renderer::Enabled();
    canvases->push_back(this);
}

void Canvas::Disabled() {
    Renderer::Disabled();
    std::erase(*canvases, this);
    // The tree holds plain pointers to components; after enabling, the next UpdateCanvases makes a
    // new one.
    tree.reset();
}

// Climbs to the very top instead of stopping at the first canvas it meets. With A above B above C,
// all enabled, C gets A; with A disabled it gets B.
Canvas& Canvas::Root() {
    static const ComponentType& type = TypeOf<Canvas>();
    Canvas* root = this;
    for (const GameObject* above = object().Parent(); above; above = above->Parent())
        for (Component* component : above->Components())
            if (&component->Type() == &type && component->IsEnabled()) root = static_cast<Canvas*>(component);
    return *root;
}

Camera* Canvas::ViewCamera() const {
    if (mode == CanvasMode::Overlay) return nullptr;
    if (camera) return camera.Get();
    return mode == CanvasMode::World ? Camera::Main() : nullptr;
}

float Canvas::ScaleFactor() const {
    if (referenceSize.x <= 0 || referenceSize.y <= 0) return 1;
    const Camera* view = ViewCamera();
    const Rect pixels = view ? view->PixelRect()
                             : Rect{0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
    // The smaller ratio wins, so the reference size fits whole. For 1280 x 720 on 1920 x 1200
    // pixels that is min(1.5, 1.67) = 1.5, and the canvas becomes 1280 x 800 units.
    return std::min(pixels.width / referenceSize.x, pixels.height / referenceSize.y);
}

void Canvas::FillScreen() {
    if (mode == CanvasMode::World) return;
    GameObject& o = object();
    RectTransform& rect = MakeRect(o);

    const Camera* view = ViewCamera();
    screenSpace = !view;
    Vec2 pixels{Screen::Width(), Screen::Height()};
    Vec3 position{pixels / 2.0f, 0};
    float unitsPerPixel = 1;
    Quat rotation{1, 0, 0, 0};
    if (view) {
        const Rect area = view->PixelRect();
        pixels = {area.width, area.height};
        // World height that the camera sees at the canvas. An orthographicSize of 5 gives 10,
        // which over 1000 pixels is 0.01 units each; kPi / 360 turns degrees into half the angle
        // in radians.
        const float height = view->orthographic ? 2 * view->orthographicSize
                                                : 2 * planeDistance * std::tan(view->fieldOfView * kPi / 360);
        unitsPerPixel = height / pixels.y;
        rotation = view->object().Rotation();
        const Vec2 middle = -view->lensShift * pixels * unitsPerPixel;
        position = view->object().Position() + rotation * Vec3(middle, planeDistance);
    }
    // A size of 0 would make the factor 0 too, and the division by it below would spoil the
    // rectangle.
    if (pixels.x <= 0 || pixels.y <= 0) return;  // the window has no size yet
    const float factor = ScaleFactor();
    const Vec3 scale{factor * unitsPerPixel};
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSize(pixels / factor);
    if (o.Position() != position) o.SetPosition(position);
    if (o.Rotation() != rotation) o.SetRotation(rotation);
    if (o.LocalScale() != scale) o.SetLocalScale(scale);
}

// A canvas in front of a camera is as large as what that one sees: another, which looks elsewhere, need not draw it.
bool Canvas::WorldBounds(Bounds& bounds) const {
    const Canvas& root = Get<Canvas>()->Root();
    const RectTransform* rect = RectOf(root.object());
    if (root.mode != CanvasMode::Camera || !root.camera || !rect) return false;
    bounds = FlatBounds(root.object().LocalToWorld(), rect->LocalRect());
    return true;
}

void Canvas::Draw(DrawList& list) {
    if (const Canvas& root = Root(); root.tree) root.tree->Draw(*this, list);
}

void UpdateCanvases() {
    for (Canvas* canvas : *canvases) {
        if (!canvas->IsOutermost()) {
            canvas->tree.reset();  // moved below another one: that draws it now
            continue;
        }
        canvas->FillScreen();
        if (!canvas->tree) canvas->tree = std::make_unique<CanvasTree>();
        canvas->tree->Refresh(*canvas);
    }
    // A loop of its own, since a nested canvas may come before its root in the list and would copy
    // values that FillScreen has not set yet.
    for (Canvas* canvas : *canvases) {
        const Canvas& root = canvas->Root();
        canvas->screenSpace = root.screenSpace;
        canvas->sortingLayer = root.sortingLayer;
    }
    // Taken once for all trees: asking clears the flag, so asking per canvas would let only the
    // first run its layout.
    const bool layoutChanged = CanvasTree::TakeLayoutChange();
    for (Canvas* canvas : *canvases) {
        if (!canvas->tree) continue;
        if (layoutChanged) canvas->tree->RunLayout();
        // Runs every time, because the fields of a CanvasGroup can change without a new tree
        // version.
        canvas->tree->RefreshStates();
    }
}

namespace {

// The front one first, as the renderer draws them.
bool IsInFront(const Canvas& a, const Camera* seesA, float distanceA, const Canvas& b, const Camera* seesB,
               float distanceB) {
    // Each test decides only where the two differ, otherwise the next one is asked. Without a
    // camera means over all cameras.
    if (!seesA != !seesB) return !seesA;
    if (seesA && seesA->order != seesB->order) return seesA->order > seesB->order;
    if (a.sortingLayer.Index() != b.sortingLayer.Index()) return a.sortingLayer.Index() > b.sortingLayer.Index();
    if (a.sortingOrder != b.sortingOrder) return a.sortingOrder > b.sortingOrder;
    if (distanceA != distanceB) return distanceA < distanceB;
    return a.StepKey() > b.StepKey();
}

}  // namespace

PointerHit CanvasHits::Find(Vec2 pixels) {
    PointerHit hit;
    const Canvas* front = nullptr;
    const Camera* frontCamera = nullptr;
    float frontDistance = 0;
    for (Canvas* canvas : *canvases) {
        Canvas& root = canvas->Root();
        if (!root.tree || (canvas != &root && !canvas->overrideSorting)) continue;
        // Objects may have changed since the last update, and the tree must not be searched with
        // outdated pointers.
        root.tree->Refresh(root);
        Camera* camera = root.ViewCamera();
        if (!camera && !root.screenSpace) continue;
        if (camera && !(camera->cullingMask >> canvas->object().layer & 1)) continue;
        const Ray ray = PointerRay(pixels, camera);
        const float distance = camera ? camera->WorldToScreen(canvas->object().Position()).z : 0;
        // What lies behind the best hit so far cannot win, so its graphics need no test.
        if (front && !IsInFront(*canvas, camera, distance, *front, frontCamera, frontDistance)) continue;
        Vec3 at;
        const Graphic* graphic = root.tree->Hit(*canvas, ray, at);
        // Only a real hit makes a canvas the front one; an empty spot lets the pointer through to
        // those behind.
        if (!graphic) continue;
        hit = {Ref<GameObject>(&graphic->object()), Ref<Camera>(camera), at, true};
        front = canvas, frontCamera = camera, frontDistance = distance;
    }
    return hit;
}

}  // namespace engine
