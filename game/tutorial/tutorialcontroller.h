#pragma once
// How far the player has got in the first-pet tutorial of the dog room. All other scenes count as finished.

#include <vector>

#include "engine/core/component.h"
#include "game/pets/identities.h"

namespace game {

class GiftItem;

class TutorialController : public engine::Component {
public:
    // Also answered where a scene has no tutorial: finished.
    static bool IsTutorialFinished();
    static bool IsTutorialStageFinished(PetState step);
    static TutorialController* Instance();
    static TutorialController& The() { return Existing(Instance()); }

    // The gift boxes that belong to a step appear in the room.
    void UnlockGiftBoxByState(PetState step);

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    struct StepGiftBoxes {
        PetState tutorialState = PetState::None;
        std::vector<engine::Ref<GiftItem>> tutorialItemGiftBoxes;
        void Fields(engine::FieldList& f);
    };

    void LoadTutorialProgress();
    int StepIndex(PetState step) const;  // -1 for one that the tutorial does not have

    std::vector<PetState> tutorialStatesOrder;
    std::vector<StepGiftBoxes> tutorialStateGiftBoxes;
    int tutorialProgress = 0;            // index of the current step
};

}  // namespace game
