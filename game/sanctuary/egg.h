#pragma once
// The egg of a companion: on the machine's cushion, then in a basket.

#include "engine/core/component.h"
#include "game/records/companionbreed.h"

namespace game {

class AnimationsController;

class Egg : public engine::Component {
public:
    AnimationsController& Animations() const;
    void SetBreed(CompanionBreed breed);  // paints it

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<AnimationsController> animController;
};

}  // namespace game
