/*
 * Fits the frame, its border and both curtains to the mask, but only when PoseVersion differs from
 * the one shown last.
 */
#include "game/minigames/findbunnies/pictureframe.h"

#include "engine/core/fields.h"
#include "engine/render/spriterenderer.h"

namespace game::findbunnies {

using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float kBorderWidth = 0.44f, kCurtainBehindBorder = 0.14f;  // units

void PutAt(engine::GameObject& curtain, float x) {
    const Vec3 place = curtain.LocalPosition();
    curtain.SetLocalPosition({x, place.y, place.z});
}

}  // namespace

void PictureFrame::LateUpdate() {
    if (mask->PoseVersion() == shownPose) return;
    shownPose = mask->PoseVersion();
    const Vec2 half(mask->LocalScale());
    object().SetPosition(mask->Position());
    // The scale of the mask is half its size: at x scale 3 the border is 2 * (3 + 0.44) = 6.88
    // wide, and the curtains stand at -3.14 and 3.14.
    border->size = 2.f * (half + Vec2(kBorderWidth));
    PutAt(*left, -half.x - kCurtainBehindBorder);
    PutAt(*right, half.x + kCurtainBehindBorder);
}

void PictureFrame::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("mask", mask);
    f("border", border);
    f("left", left);
    f("right", right);
}

}  // namespace game::findbunnies
