/*
 * Spares the scene its depths, colliders and tap handlers. Two setters do their work once, in
 * Created, and share PutAtStep, which turns a whole number into a depth: one counts through the
 * tree, the other takes the sorting order of each sprite. The third sets its colour again on every
 * update.
 */
#include "game/minigames/findbunnies/picturesetters.h"

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/minigames/findbunnies/clickable.h"

namespace game::findbunnies {

using engine::GameObject;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float kStep = 0.00001f;  // units from one to the next

void PutAtStep(GameObject& part, int step) {
    const Vec3 place = part.Position(), scale = part.LocalScale();
    part.SetPosition({place.x, place.y, -kStep * static_cast<float>(step)});
    part.SetLocalScale({scale.x, scale.y, 1});
}

std::vector<Vec2> OutlineOf(const engine::Sprite& sprite) {
    if (!sprite.outline.empty()) return sprite.outline;
    const engine::Rect area = sprite.area;
    const Vec2 low(area.x, area.y), high = low + Vec2(area.width, area.height);
    return {low, {high.x, low.y}, high, {low.x, high.y}};
}

}  // namespace

int ChildPositionSetter::Arrange(GameObject& parent, int before) {
    for (GameObject* child : parent.Children()) {
        // The part goes first, since moving it moves all below it. A with a child A1, then B, get
        // the steps 1, 2 and 3.
        PutAtStep(*child, ++before);
        before = Arrange(*child, before);
    }
    return before;
}

void SpritePositionSetter::Created() {
    for (engine::SpriteRenderer* picture : object().GetAllInChildren<engine::SpriteRenderer>(true)) {
        GameObject& part = picture->object();
        if (&part == &object() || !picture->sprite) continue;
        // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name stays.
        part.name = picture->sprite->name.substr(picture->sprite->name.rfind('/') + 1);
        PutAtStep(part, picture->sortingOrder);
        // A collider or Clickable that is already there stays as it was authored.
        if (!part.Get<engine::PolygonCollider2D>())
            part.Add<engine::PolygonCollider2D>().SetOutline(OutlineOf(*picture->sprite));
        if (!part.Get<Clickable>()) part.Add<Clickable>();
    }
}

void SkeletonColorSetter::Enabled() {
    skeletonAnim = Get<engine::SkeletonAnimation>();
}

void SkeletonColorSetter::Update() {
    if (skeletonAnim) skeletonAnim->SetColor(color);
}

void SkeletonColorSetter::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("color", color);
}

}  // namespace game::findbunnies
