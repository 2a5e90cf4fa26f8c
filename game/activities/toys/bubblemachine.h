#pragma once
// Blows bubbles for cats to leap after. A cat that comes by itself sometimes asks the player to press the button; a tap
// also calls the nearest cat that needs nothing.

#include "engine/core/event.h"
#include "engine/tween/tween.h"
#include "game/activities/toys/toy.h"
#include "game/decor/themedlist.h"

namespace engine {
class Prefab;
}

namespace game {

class DecorItem;

class BubbleMachineController : public Toy {
public:
    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;
    void OnSnapPetToAction(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void OnShootButtonClicked();
    void TryToFinishSequence();  // unless a cat plays

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObject() override;

private:
    bool IsAsked() const;
    engine::Routine Ask(engine::Ref<PetBehaviour> cat);  // for a tap
    engine::Routine Play(engine::Ref<PetBehaviour> cat);
    void FollowBone(engine::Ref<PetBehaviour> cat, float seconds);
    void CallNearestCat();
    void Shoot();
    void StartSpawningBubbles(bool loop);
    void StopSpawningBubbles();
    void FinishSequence();

    engine::Ref<engine::GameObject> bubbleSpawnTransform;
    engine::Ref<engine::GameObject> placeholderBone;              // a leaping cat follows it
    engine::Ref<DecorItem> decorItem;                             // may be missing
    std::vector<ThemedList<engine::Prefab>> bubbleParticlesList;  // one of them for each shot
    bool isSpawningBubbles = false;
    PetState actionState = PetState::BubbleMachine;  // what the assigned cat came for: that or AskingBubbleMachine
    engine::Tween follow;
    engine::Subscription taps = 0;
};

}  // namespace game
