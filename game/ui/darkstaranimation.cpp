/*
 * Swings an image's size and opacity back and forth with the same duration and easing, so that it
 * is largest when it is most opaque.
 */
#include "game/ui/darkstaranimation.h"

#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"

namespace game {

using namespace engine;

void DarkStarAnimation::Created() {
    // Only x is kept and later written to all axes, so the image has to be scaled evenly.
    startScale = image->object().LocalScale().x;
}

void DarkStarAnimation::Enabled() {
    // The fade starts from the present opacity, which makes this the lower end of the swing.
    image->color.a = minimumOpacity;
    tween::Scale(image->object(), startScale * scaleIncrease, duration).Ease(Ease::InOutSine).PingPong();
    tween::Fade(*image, 1, duration).Ease(Ease::InOutSine).PingPong();
}

void DarkStarAnimation::Disabled() {
    tween::Cancel(image);
    // The next run grows from the size it finds, so an interrupted swing must not leave its own
    // behind.
    image->object().SetLocalScale(Vec3(startScale));
}

void DarkStarAnimation::Fields(FieldList& f) {
    Component::Fields(f);
    f("image", image);
    f("scaleIncrease", scaleIncrease);
    f("minimumOpacity", minimumOpacity);
    f("duration", duration);
}

}  // namespace game
