/*
 * Converts between world, viewport and pixels for a camera that looks along its positive z axis. A
 * viewport position runs from 0 to 1 over the camera's pixel area. WorldToClip goes from world to
 * view and ViewportToRay goes back; both build on the same half height, aspect and lens shift, so
 * a change to one needs the matching change in the other. Enabled cameras are listed in the render
 * loop, where Main looks for them.
 */
#include "engine/render/camera.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/layers.h"
#include "engine/render/renderloop.h"
#include "engine/render/texture.h"

namespace engine {

void Camera::Enabled() {
    RenderLoop::Get().Add(*this);
}
void Camera::Disabled() {
    RenderLoop::Get().Remove(*this);
}

std::span<Camera* const> Camera::All() {
    return RenderLoop::Get().Cameras();
}

// A tagged camera wins even if it draws to a texture. Otherwise it is the first one without a
// target, or null.
Camera* Camera::Main() {
    Camera* first = nullptr;
    for (Camera* camera : All()) {
        if (camera->object().tag == "MainCamera") return camera;
        if (!first && !camera->target) first = camera;
    }
    return first;
}

Rect Camera::PixelRect() const {
    // A texture is filled whole; the viewport counts only on the screen.
    if (const Texture* texture = target.Get())
        return {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
    const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
    return {viewport.x * width, viewport.y * height, viewport.width * width, viewport.height * height};
}

float Camera::Aspect() const {
    const Rect pixels = PixelRect();
    // A window without height gives 1 instead of a division by 0.
    return pixels.height > 0 ? pixels.width / pixels.height : 1;
}

// Half of the view's height: in units for an orthographic camera, else for each unit of distance.
static float HalfHeight(const Camera& camera) {
    // 60 degrees give tan 30 = 0.577, so 5.77 units at distance 10.
    return camera.orthographic ? camera.orthographicSize : std::tan(glm::radians(camera.fieldOfView) / 2);
}

Mat4 Camera::ToWorld() const {
    // Leaves out the object's scale, which would distort the view.
    return glm::translate(Mat4(1), object().Position()) * glm::mat4_cast(object().Rotation());
}

Mat4 Camera::WorldToClip() const {
    const float height = HalfHeight(*this), width = height * Aspect();
    Mat4 lens(0);
    lens[0][0] = 1 / width;
    lens[1][1] = 1 / height;
    const Vec2 shift = lensShift * 2.0f;
    const float range = farPlane - nearPlane;
    if (orthographic) {
        lens[2][2] = 2 / range;
        lens[3] = {shift, -(farPlane + nearPlane) / range, 1};
    } else {
        // Indexed by column first. The last 1 puts the depth into w, and the shift sits in this
        // column so that it stays the same after the division by w. With planes at 1 and 3, depth
        // 1 gives -1 and depth 3 gives 1.
        lens[2] = {shift, (farPlane + nearPlane) / range, 1};
        lens[3][2] = -2 * farPlane * nearPlane / range;
    }
    // For a unit quaternion the conjugate is the inverse.
    const Mat4 toView = glm::mat4_cast(glm::conjugate(object().Rotation()));
    return lens * toView * glm::translate(Mat4(1), -object().Position());
}

Ray Camera::ViewportToRay(Vec2 position) const {
    const float height = HalfHeight(*this), width = height * Aspect();
    // Undoes the lens: 0..1 becomes -1..1, then the shift is taken off before scaling to units.
    const Vec2 onLens = (position * 2.0f - 1.0f - lensShift * 2.0f) * Vec2(width, height);
    const Quat rotation = object().Rotation();
    const Vec3 eye = object().Position();
    if (orthographic) return {eye + rotation * Vec3(onLens, 0), rotation * Vec3(0, 0, 1)};
    return {eye, glm::normalize(rotation * Vec3(onLens, 1))};
}

Ray Camera::ScreenToRay(Vec2 pixels) const {
    const Rect area = PixelRect();
    return ViewportToRay((pixels - Vec2(area.x, area.y)) / Vec2(area.width, area.height));
}

Vec3 Camera::WorldToViewport(Vec3 point) const {
    const Vec4 clip = WorldToClip() * Vec4(point, 1);
    // In perspective w is 0 level with the camera; such a point is put in the middle.
    const Vec2 place = clip.w != 0 ? Vec2(clip) / clip.w : Vec2(0);
    return {place * 0.5f + 0.5f, point.z - object().Position().z};
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
    const Rect area = PixelRect();
    const Vec3 place = WorldToViewport(point);
    return {area.x + place.x * area.width, area.y + place.y * area.height, place.z};
}

Vec3 Camera::ViewportToWorld(Vec3 positionAndDepth) const {
    const Ray ray = ViewportToRay(Vec2(positionAndDepth));
    const float z = object().Position().z + positionAndDepth.z;
    // A camera that looks sideways has no plane in z in front of it; there the depth is the distance.
    if (std::abs(ray.direction.z) < 1e-4f) return ray.At(positionAndDepth.z);
    // The depth is measured along world z, as in WorldToViewport. With a depth of 10 and a
    // direction of 0.8 in z, a ray from the eye has to go 12.5 units.
    Vec3 point = ray.At((z - ray.origin.z) / ray.direction.z);
    // Removes the rounding of the line above.
    point.z = z;
    return point;
}

Vec3 Camera::ScreenToWorld(Vec3 pixelsAndDepth) const {
    const Rect area = PixelRect();
    return ViewportToWorld(
        {(pixelsAndDepth.x - area.x) / area.width, (pixelsAndDepth.y - area.y) / area.height, pixelsAndDepth.z});
}

bool Camera::Sees(Vec3 point) const {
    const Vec3 place = WorldToViewport(point);
    return place.z > 0 && place.x >= 0 && place.x <= 1 && place.y >= 0 && place.y <= 1;
}

void Camera::Fields(FieldList& f) {
    Component::Fields(f);
    f("orthographic", orthographic);
    f("orthographicSize", orthographicSize);
    f("fieldOfView", fieldOfView);
    f("lensShift", lensShift);
    f("nearPlane", nearPlane);
    f("farPlane", farPlane);
    f("order", order);
    f("clears", clears);
    f("background", background);
    f("viewport", viewport);
    ListLayers(f, "layers", cullingMask);
}

}  // namespace engine
