/*
 * Builds a tween that moves a rectangle's anchored position and its local z together, packed into
 * one Vec4 whose last part is unused.
 */
#include "engine/ui/uitweens.h"

#include "engine/ui/recttransform.h"

namespace engine::tween {

Tween MoveAnchored(RectTransform& rect, Vec3 to, float seconds) {
    const Ref<RectTransform> moved(&rect);
    const auto get = [moved] { return Vec4(moved->AnchoredPosition(), moved->object().LocalPosition().z, 0); };
    const auto set = [moved](Vec4 place) {
        GameObject& object = moved->object();
        moved->SetAnchoredPosition(place);
        // Reads x and y back after the anchored position was set, so that only z changes here.
        object.SetLocalPosition({Vec2(object.LocalPosition()), place.z});
    };
    return FromCurrent(rect, get, Vec4(to, 0), seconds, set);
}

}  // namespace engine::tween
