#pragma once
// A star on a canvas that grows and glows in and out without end.

#include "engine/core/component.h"

namespace engine {
class Image;
}

namespace game {

class DarkStarAnimation : public engine::Component {
public:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Image> image;
    float scaleIncrease = 1.5f;
    float minimumOpacity = 0.5f;
    float duration = 0.5f;  // seconds each way
    float startScale = 1;
};

}  // namespace game
