#pragma once
// Lets the pictures of a magnet's line run along it.

#include <vector>

#include "engine/core/component.h"

namespace engine {
class LineRenderer;
class Sprite;
}  // namespace engine

namespace game::jumper {

class MagnetLineController : public engine::Component {
public:
    void LateUpdate() override;  // in each frame the magnet hides all lines, and shows them anew
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::LineRenderer> lineRend;
    float durationForTextureChange = 0.08f;  // seconds
    std::vector<engine::Ref<engine::Sprite>> lineTextures;
};

}  // namespace game::jumper
