#pragma once
// Introduces a button that the player has not had before: a copy of it pops up, flies to its place with a trail, and
// the button appears there with stars. A touch anywhere ends it once the copy is there.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class Button;
class ParticleSystem;
}  // namespace engine

namespace game {

class ButtonIntroductionPanel : public engine::Component, public engine::PointerClickHandler {
public:
    void StartIntroductionSequence();

    void Started() override;
    void Disabled() override;
    void OnPointerClick(engine::PointerEvent& event) override;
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
