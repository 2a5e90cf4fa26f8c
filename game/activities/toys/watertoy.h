#pragma once
// A whale that blows a fountain for dogs to leap over.

#include "engine/tween/tween.h"
#include "game/activities/toys/toy.h"

namespace game {

class WaterToyController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObject() override;

private:
    engine::Ref<engine::GameObject> placeholderBone;  // the pet keeps above it
    engine::Tween boneFollower;
};

}  // namespace game
