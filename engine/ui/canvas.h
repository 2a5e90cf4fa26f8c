#pragma once
// Draws the graphics below it, later siblings over earlier ones and children over parents.
//
// An outermost canvas on the screen gives its object the place and scale that make it fill the screen; its rectangle is
// then the screen in canvas units. A canvas in the world keeps the place and size that it has.
// A canvas below another one is part of it, but with `overrideSorting` it is drawn in its own sorting order.

#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/render/renderer.h"

namespace engine {

class Camera;

// Overlay  directly on the screen over all cameras; a world unit is a pixel
// Camera   in front of a camera, sorted among the sprites and particles that it sees
// World    like any other thing in the world
ENGINE_ENUM(CanvasMode, Overlay, Camera, World);

// The sorting layer and order (see Renderer) may be changed at any time.
class Canvas final : public Renderer {
public:
    CanvasMode Mode() const { return mode; }
    void SetMode(CanvasMode value);
    Ref<Camera> camera;                 // for Camera mode; for World mode the one that pointers look through
    float planeDistance = 10;           // from the camera, for Camera mode

    bool overrideSorting = false;       // below another canvas: use the own layer and order

    // Canvas units on the screen: the reference size is fitted to the screen's, by width at match 0, by height at 1.
    // A reference of 0, 0 makes a canvas unit a pixel.
    void SetReferenceSize(Vec2 size, float match);
    float ScaleFactor() const;          // pixels per canvas unit
    Canvas& Root();                     // the outermost canvas

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Disabled() override;
    void Draw(DrawList& list) override;

private:
    friend class Canvases;
    CanvasMode mode = CanvasMode::Camera;
    Vec2 referenceSize{1280, 720};
    float match = 0.5f;
};

// Brings places, layout and pictures of all canvases up to date. The app calls it before it draws and before the first
// Started of a scene; code calls it to measure what it has just changed. Costs nothing when nothing changed.
void UpdateCanvases();

}  // namespace engine
