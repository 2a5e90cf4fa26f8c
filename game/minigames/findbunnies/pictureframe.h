#pragma once
// The frame and the curtain around the part of the picture that the mask leaves free.

#include "engine/core/component.h"

namespace engine {
class SpriteRenderer;
}

namespace game::findbunnies {

class PictureFrame : public engine::Component {
public:
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> mask;
    engine::Ref<engine::SpriteRenderer> border;
    engine::Ref<engine::GameObject> left, right;  // the curtain beside it
    std::uint32_t shownPose = 0;
};

}  // namespace game::findbunnies
