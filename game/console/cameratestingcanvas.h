#pragma once
// Tunes how the room's camera follows the finger and glides on. Nothing is saved.

#include <array>

#include "engine/core/component.h"

namespace engine {
class TextField;
}

namespace game {

class CameraTestingCanvas : public engine::Component {
public:
    void Created() override;

private:
    static constexpr int kValues = 4;

    void OnSetButton();
    void OnResetButton();
    void ResetCanvasValues();

    std::array<engine::Ref<engine::TextField>, kValues> fields;
    std::array<float, kValues> original{};
};

}  // namespace game
