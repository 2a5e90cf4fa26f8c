#pragma once
// What the things on the table and those in the bread box have in common.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"

namespace engine {
class Curve;
class Sprite;
}  // namespace engine

namespace game::findmissingobjects {

class IItem : public engine::Component {
public:
    engine::Ref<engine::Sprite> GetSprite() const;
    void SetSprite(engine::Ref<engine::Sprite> picture);
    bool IsTarget() const { return isTarget; }
    void SetTarget(bool value) { isTarget = value; }
    void SetShadowActive(bool active) { shadow->SetActive(active); }
    void Land();  // gives way a little and springs back
    // The curve says how high it leaps over the straight way.
    engine::Tween LeapTo(engine::Vec2 target, const engine::Curve& height, float seconds);

    void Fields(engine::FieldList& f) override;

protected:
    engine::Ref<engine::GameObject> shadow;

private:
    bool isTarget = false;  // is stolen, or was
};

}  // namespace game::findmissingobjects
