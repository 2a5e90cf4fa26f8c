#pragma once
// A bunny behind something in the picture. Who finds it sees it clap and fly into the magician's hat.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class ParticleSystem;
class Prefab;
class SkeletonAnimation;
}  // namespace engine

namespace game::findbunnies {

class Bunny : public engine::Component, public engine::PointerClickHandler {
public:
    bool WasClicked() const { return wasClicked; }

    void EnableHint();  // sparkles, then a ring around it
    void DisableHint();
    void EnableTutorialHand();
    void DisableTutorialHand();
    bool TutorialHandActive() const;

    void Started() override;
    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    void ComeToTheFront();
    void LeaveTrail();
    engine::Routine ComeHome();
    engine::Tween FlyToUi();
    void Shrink();
    void Land();

    engine::Ref<engine::GameObject> hintParticles;
    engine::Ref<engine::GameObject> tutorialHand;  // may be missing
    engine::Ref<engine::Prefab> hintRingPrefab;

    bool wasClicked = false;
    engine::Ref<engine::SkeletonAnimation> skeletonAnimation;
    engine::Ref<engine::ParticleSystem> ps;  // the trail of its flight
};

}  // namespace game::findbunnies
