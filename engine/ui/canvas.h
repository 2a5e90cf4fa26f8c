#pragma once
// Draws the graphics below it, later siblings over earlier ones and children over parents.
//
// An outermost canvas on the screen gives its object the place and scale that make it fill the screen; its rectangle is
// then the screen in canvas units. A canvas in the world keeps the place and size that it has.
// A canvas below another one is part of it, but with `overrideSorting` it has a sorting order of its own (in the same
// sorting layer). Orders may be changed at any time.

#include <memory>

#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/render/renderer.h"

namespace engine {

class Camera;
class CanvasTree;

// Overlay  directly on the screen over all cameras; a world unit is a pixel
// Camera   in front of a camera, sorted among the sprites and particles that it sees; without a camera like Overlay
// World    like any other thing in the world
ENGINE_ENUM(CanvasMode, Overlay, Camera, World)

class Canvas final : public Renderer {
public:
    Canvas();
    ~Canvas() override;

    CanvasMode mode = CanvasMode::Camera;
    Ref<Camera> camera;        // for World: the one that pointers look through, or the main camera
    float planeDistance = 10;  // from the camera, for Camera
    bool overrideSorting = false;

    // A screen of this size shows a canvas unit as a pixel; on others it is as large as still fits. 0, 0: always a
    // pixel.
    Vec2 referenceSize{1280, 720};
    float ScaleFactor() const;  // pixels per canvas unit
    Canvas& Root();             // the outermost canvas

    void Fields(FieldList& f) override;
    void Loaded() override;
    void Enabled() override;
    void Disabled() override;
    void Draw(DrawList& list) override;
    bool WorldBounds(Bounds& bounds) const override;

private:
    friend void UpdateCanvases();
    friend struct CanvasHits;
    bool IsOutermost() { return &Root() == this; }
    Camera* ViewCamera() const;
    void FillScreen();

    std::unique_ptr<CanvasTree> tree;  // of an outermost one
};

// Brings places, layout and states of all canvases up to date. The app calls it before it draws and before the first
// Started of a scene; code calls it to measure what it has just changed. Next to nothing is done when nothing changed.
void UpdateCanvases();

}  // namespace engine
