#pragma once
// The slide that winds through a tree, for one pet at a time. It climbs a ladder, vanishes among the leaves and comes
// out of the hollow trunk.

#include <string>

#include "engine/tween/tween.h"
#include "game/pets/actionwithobject.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class AnimationsController;

class TreeSlideController : public ActionWithObject {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override;

private:
    engine::Routine Slide();
    void FadeCallBack(const std::string& event);
    void ChangeArrow();

    engine::Ref<engine::GameObject> exitPos, placeholder;  // where it walks afterwards; its place on the way down
    engine::Ref<AnimationsController> animationController;
    Facing petRotation = Facing::Right;
    engine::Ref<engine::SpriteRenderer> arrowRenderer;  // blinks
    engine::Ref<engine::Sprite> arrowOnSprite, arrowOffSprite;
    float arrowSwitchTimer = 0.5f, currentArrowTime = 0;  // seconds

    engine::RoutineSlot slide;
    engine::Tween fade;
};

}  // namespace game
