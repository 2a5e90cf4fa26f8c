/*
 * A walker that takes taps and is steered from outside by its MultiBunnyController. Clone has to
 * be called first, since it hands over the look, the role and the controller that is told when the
 * clone is found; StartCloneExitTimer and DestroyClone make sense only after it.
 */
#pragma once
// One of the three bunnies into which the multiplying bunny splits. It runs about the room and taunts the player until
// it is tapped.

#include "engine/ui/pointerevent.h"
#include "game/animation/animationsnames.h"
#include "game/companions/navmeshmovable.h"

namespace game {

class MultiBunnyController;
class PetBehaviour;
class SoundsPlayerSpatial;
class SpriteSheetAnimation;

class MultiBunnyClone : public NavmeshMovable, public engine::PointerDownHandler {
public:
    void Clone(PetBehaviour& pet, bool real, MultiBunnyController& controller);
    void StartCloneExitTimer(float seconds);
    void DestroyClone();
    bool IsReal() const { return isReal; }

    void OnPointerDown(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

protected:
    void OnMoveTargetReached() override;

private:
    void SetSkin(PetBehaviour& pet);
    void SetAge(PetBehaviour& pet);
    void SetColliders(PetBehaviour& pet);
    void PlayAppearSequence();
    void RunToRandomPosition();
    void ExecuteCloneDisappearActions();
    void PlaySmokeEffect();

    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::GameObject> childColliderGO, adultColliderGO;
    engine::Ref<SpriteSheetAnimation> smokeAnimation;
    engine::Ref<SoundsPlayerSpatial> soundsPlayer;

    // canClick stays false until the clone has fully appeared. Neither it nor wasClicked is ever
    // set back, so a clone serves for one round.
    bool isReal = false, canClick = false, wasClicked = false;
    double runStartTime = 0;
    // Set by Clone, before canClick can turn true, so a tap does not come before there is someone
    // to tell.
    engine::Ref<MultiBunnyController> multiBunnyController;
    SpecialAnimations::MultiplyAnimations multiplyAnimations;
};

}  // namespace game
