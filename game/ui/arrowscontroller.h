#pragma once
// The two arrows beside a sideways list, lit while there is more to see towards them.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Image;
class ScrollRect;
class Sprite;
}  // namespace engine

namespace game {

class ArrowsController : public engine::Component {
public:
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::ScrollRect> scrollRect;
    engine::Vec2 bounds{0.01f, 0.99f};  // normalised positions from which on an end counts as reached
    engine::Ref<engine::Image> leftArrow, rightArrow;
    engine::Ref<engine::Sprite> offSprite, onSprite;
};

}  // namespace game
