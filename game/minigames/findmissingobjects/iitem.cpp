/*
 * Gives things a shared picture, a landing squash and a leap along a curve. Land animates the
 * scale and LeapTo the position, so one doesn't overwrite the other's values.
 */
#include "game/minigames/findmissingobjects/iitem.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/curve.h"

namespace game::findmissingobjects {

namespace {
constexpr float kGivesWay = 0.1f, kSpringsBack = 0.45f;  // seconds
const engine::Vec3 kFlattened(1.14f, 0.8f, 1);
}  // namespace

engine::Ref<engine::Sprite> IItem::GetSprite() const {
    return Need<engine::SpriteRenderer>().sprite;
}

void IItem::SetSprite(engine::Ref<engine::Sprite> picture) {
    Need<engine::SpriteRenderer>().sprite = picture;
}

void IItem::Land() {
    // The scale found now counts as the full size, so no other scaling should be running. A scale
    // of 1 becomes 1.14 wide and 0.8 high, then springs back.
    const engine::Vec3 size = object().LocalScale();
    engine::tween::Scale(object(), size * kFlattened, kGivesWay).OnComplete([this, size] {
        engine::tween::Scale(object(), size, kSpringsBack).Ease(engine::Ease::OutElastic);
    });
}

engine::Tween IItem::LeapTo(engine::Vec2 target, const engine::Curve& height, float seconds) {
    const engine::Vec2 start(object().Position());
    // The curve is captured by copy because the tween outlives this call. It must end at 0 for the
    // thing to arrive exactly at the target.
    return engine::tween::Value(this, 0, 1, seconds, [this, start, target, height](float way) {
        const engine::Vec2 place = engine::Lerp(start, target, way);
        object().SetPosition({place.x, place.y + height.At(way), 0});
    });
}

void IItem::Fields(engine::FieldList& f) {
    f("isTarget", isTarget);
    f("shadow", shadow);
}

}  // namespace game::findmissingobjects
