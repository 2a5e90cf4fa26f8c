#pragma once
// How far a new player has got in the first pet's day. The tutorial keeps it, all others ask here.
//
// All scenes but the dog room count as finished, and so does a scene without a tutorial.

#include <vector>

#include "engine/core/component.h"

namespace game {

enum class PetState : int;

struct TutorialProgress {
    static bool IsFinished();
    static bool IsStageFinished(PetState step);
    static bool WasStepPassed(PetState step);  // false for what is no step, and without a tutorial
    // In any scene, small games too. Nothing pops up by itself before: no film, calendar or introduction.
    static bool KnowsTheGame();

    // --- for the tutorial --------------------------------------------------------------------------------------------
    static TutorialProgress& Now();
    static bool WasFinishReported();
    static void SetFinishReported();
    void Load();                         // where the player stopped
    void SetStep(int index);             // and saves it
    int StepIndex(PetState step) const;  // -1 for one that the tutorial does not have
    int LastStep() const { return static_cast<int>(steps.size()) - 1; }

    engine::Ref<engine::Component> tutorial;     // of this scene
    engine::Ref<engine::Component> runningStep;  // while it leads the player
    std::vector<PetState> steps;                 // in their order
    int step = 0;                                // index of the current one
};

}  // namespace game
