#pragma once
// On the panels at the end of a level: the coin swells, and with it appears how many there are.

#include "engine/core/component.h"

namespace engine {
class Label;
}

namespace game {

class CoinGainAnimation : public engine::Component {
public:
    void AnimateCoinGain(int coins);

    void Fields(engine::FieldList& f) override;

private:
    engine::Routine Gain(int coins);
    void SetText(int coins);

    engine::Ref<engine::Label> coinGainText;
    engine::Ref<engine::GameObject> coinVisual, coinParticles;  // the latter is copied each time
    float delay = 0.3f;                                         // seconds, until the panel is open
};

}  // namespace game
