#pragma once
// Spreads the signs of pets that sleep side by side, so that they do not cover one another.

#include <vector>

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace game {

class RoomPetBehaviour;

class PetSleepUIPosController : public MonoSingleton<PetSleepUIPosController> {
public:
    struct PosAdjustmentCorrelation {  // when both places are taken
        int bedIndex1 = 0, bedIndex2 = 1;
        engine::Vec2 posAdjustment1{0}, posAdjustment2{0};
        void Fields(engine::FieldList& f);
    };

    void AdjustSleepingUIPositions(const std::vector<engine::Ref<RoomPetBehaviour>>& pets);
    void Fields(engine::FieldList& f) override;

private:
    std::vector<PosAdjustmentCorrelation> posAdjustments;
};

}  // namespace game
