/*
 * Declares the tutorial variants of the room pet. They share the growing up they inherit and
 * differ in how FinishTutorial goes on; the dog also overrides the hooks for the guiding hands.
 */
#pragma once
// The first pet of each room, through which its player learns the game.

#include "engine/tween/tween.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

class TutorialDog : public RoomPetBehaviour {
public:
    void FinishTutorial();

    void SetTappingLearned() override;
    void ActivatePettingTutorialHand() override;
    void DisableTutorialHands() override;

    void Fields(engine::FieldList& f) override;
    // Static, so it does not override the base's list and has to call it.
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> dragTutorialHand, tapTutorialHand, petTutorialHand;
    // Kept so that a hint still waiting can be cancelled.
    engine::Tween pettingHandCall;
};

class TutorialCat : public RoomPetBehaviour {
public:
    void FinishTutorial();
    static void Operations(engine::OperationList& o);
};

class TutorialBunny : public RoomPetBehaviour {
public:
    void FinishTutorial();
    static void Operations(engine::OperationList& o);
};

}  // namespace game
