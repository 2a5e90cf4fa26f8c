#pragma once
// One day of the daily bonus. The next one counts down by itself, also while the panel is closed.

#include "engine/core/component.h"

namespace engine {
class Button;
class ParticleSystem;
}  // namespace engine

namespace game {

class DailyBonusCard : public engine::Component {
public:
    void Reset();
    void SetAvailable();
    void SetClaimed();
    void SetLocked();
    void SetTomorrow(float seconds);  // locked until then
    void Claim();

    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> lockedImage, claimedImage, availableOutline, tomorrowText, contentImage;
    engine::Ref<engine::Button> collectButton;
    int coinsToGive = 0;
    engine::Ref<engine::ParticleSystem> collectParticles;
    double availableAt = 0;  // on the clock that never stops; 0: does not wait
};

}  // namespace game
