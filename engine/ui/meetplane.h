#pragma once
#include "engine/core/math.h"

namespace engine {

class Camera;
class GameObject;

// Through a place of the screen, as the camera sees it; without one: straight into the canvases that lie on the screen.
Ray PointerRay(Vec2 pixels, const Camera* camera);
// Where the ray meets the x-y plane of the object, in its coordinates. False if it does not.
bool MeetPlane(const GameObject& object, const Ray& ray, Vec3& at);

}  // namespace engine
