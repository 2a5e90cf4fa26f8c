#pragma once
// What pets need to know of the small balls that they carry about. Absent on pets that cannot carry one.

#include "engine/core/component.h"

namespace game {

class RoomPetBehaviour;

class MiniBall : public engine::Component {
public:
    virtual void ExecuteDropMiniBallSequence(bool returnToIdle) = 0;  // 0.668 s
};

class BallsMachineData : public engine::Component {
public:
    bool hasMiniBall = false;
    bool wantsToDropMiniBall = false;
    engine::Ref<MiniBall> assignedMiniBall;
};

}  // namespace game
