/*
 * Declares the runner's two skin controllers, which build on the base classes' steps: the pet's
 * one extends Created, the companion's one fills in the hook that the base calls for the companion
 * under control.
 */
#pragma once
// The player's dog on the board, and its companion behind it.

#include "game/minigames/stage/basecompanionsskincontroller.h"
#include "game/minigames/stage/basepetsskincontroller.h"

namespace game::runner {

class RunnerPetsSkinController : public BasePetsSkinController {
public:
    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::SkeletonAnimation> gameAreaPet, board;
};

class RunnerCompanionSkinController : public BaseCompanionsSkinController {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void SetActiveCompanion(MinigameCompanionController& companion) override;

private:
    engine::Ref<engine::SkeletonAnimation> activePet;
};

}  // namespace game::runner
