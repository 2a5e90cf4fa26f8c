/*
 * Two components that fit objects of the world to the screen. ScaleWithAspect sets one scale for
 * all axes in proportion to the aspect, at the start and on each reported change.
 * ViewportPosAdjuster compares its camera's aspect in every Update and moves the object only when
 * it differs.
 */
#include "game/ui/scalewithaspect.h"

#include "engine/core/fields.h"
#include "engine/render/camera.h"
#include "game/ui/aspectratiolistener.h"

namespace game {

using engine::Camera;
using engine::Vec3;

void ScaleWithAspect::Started() {
    AdjustScaleToAspect(Camera::The().Aspect());
    AspectRatioListener::AddAspectChangeCallback(this, [this](float aspect) { AdjustScaleToAspect(aspect); });
}

void ScaleWithAspect::AdjustScaleToAspect(float aspect) {
    object().SetLocalScale(Vec3(scaleModifier * aspect));
}

void ScaleWithAspect::Fields(engine::FieldList& f) {
    f("scaleModifier", scaleModifier);
}

void ViewportPosAdjuster::Created() {
    if (!cam) cam = Camera::Main();
}

void ViewportPosAdjuster::Update() {
    // The stored aspect begins at 0, which no real screen has, so the first Update places the
    // object.
    if (currentAspect != cam->Aspect()) AdjustPosition();
}

void ViewportPosAdjuster::AdjustPosition() {
    currentAspect = cam->Aspect();
    const float z = object().Position().z;
    // The depth is given relative to the camera, and the object's own z is put back afterwards, so
    // only x and y change.
    const Vec3 place = cam->ViewportToWorld(Vec3(viewportPos, z - cam->object().Position().z));
    object().SetPosition({place.x, place.y, z});
}

void ViewportPosAdjuster::Fields(engine::FieldList& f) {
    f("viewportPos", viewportPos);
    f("cam", cam);
}

}  // namespace game
