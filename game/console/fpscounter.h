#pragma once
// A plain frame-rate label: the rate of this moment, the average since it was made, and that of the last seconds.

#include "engine/core/component.h"

namespace engine {
class Label;
}

namespace game {

class FpsCounter : public engine::Component {
public:
    engine::Ref<engine::Label> currentText, averageText, averageTimedText;

    void Update() override;

private:
    static constexpr float hudRefreshRate = 0.1f;  // seconds
    static constexpr int averageRefreshRate = 5;   // seconds

    struct Average {
        double sum = 0;
        int counter = 0;
        int Value() const { return static_cast<int>(sum / counter); }
    };
    Average sinceStart, timed;
    double timer = 0, averageTimer = 0;  // when they are due
};

}  // namespace game
