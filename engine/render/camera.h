#pragma once
// A view of the scene. Cameras draw in the order of `order`, each over what is there already unless it clears.
//
// Conversions take and give a depth in z: how far the point's z lies beyond the camera's. A point at depth
// (object z - camera z) has exactly the object's z, also under a camera that looks down. Screen positions are pixels
// and viewport positions 0..1, both from the lower left corner.

#include <cstdint>
#include <span>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class Texture;

class Camera : public Component {
public:
    bool orthographic = false;
    float orthographicSize = 5;  // half of the view's height in units
    float fieldOfView = 47;      // vertical, in degrees
    Vec2 lensShift{0, 0};        // where the axis meets the picture: from its middle, in widths and heights
    float nearPlane = 0.1f, farPlane = 200;
    std::uint32_t cullingMask = 0xffffffff;  // by GameObject::layer; in files a list `layers` of names
    int order = 0;
    bool clears = true;
    Color background{0, 0, 0, 1};
    Rect viewport{0, 0, 1, 1};  // the part of the screen
    Ref<Texture> target;        // draws into it instead of the screen; see Texture

    // The enabled camera with the tag "MainCamera", else the enabled one of lowest order that draws to the screen.
    static Camera* Main();
    static Camera& The() { return Existing(Main()); }  // throws MissingReference if there is none
    static std::span<Camera* const> All();             // the enabled ones, in the order of drawing

    float Aspect() const;                  // width / height of the view
    Vec3 WorldToScreen(Vec3 point) const;  // x, y in pixels, z the depth
    Vec3 WorldToViewport(Vec3 point) const;
    Vec3 ScreenToWorld(Vec3 pixelsAndDepth) const;
    Vec3 ViewportToWorld(Vec3 positionAndDepth) const;
    Ray ScreenToRay(Vec2 pixels) const;
    Ray ViewportToRay(Vec2 position) const;
    bool Sees(Vec3 point) const;  // within the picture and in front

    Mat4 WorldToClip() const;
    Mat4 ToWorld() const;    // where it stands and looks, whatever its scale
    Rect PixelRect() const;  // on the screen, or of the target

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;
};

}  // namespace engine
