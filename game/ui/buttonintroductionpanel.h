#pragma once
// Introduces a button that the player has not had before: a copy of it pops up, flies to its place with a trail, and
// the button appears there with stars.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Button;
class ParticleSystem;
}  // namespace engine

namespace game {

class ButtonIntroductionPanel : public engine::Component {
public:
    void StartIntroductionSequence();

    void Started() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Routine Introduce();
    void ShowStars(engine::GameObject& parent);  // where the flying copy is now
    void ShowFinalButton();

    engine::Ref<engine::Button> finalUIButton;           // with a canvas of its own
    engine::Ref<engine::GameObject> introductionButton;  // the flying copy, with a trail
    engine::Ref<engine::Button> closeButton;
    engine::Ref<engine::ParticleSystem> starsParticles;  // copied for every burst
    bool isIntroducing = false;
};

}  // namespace game
