#pragma once
// Two adult pets meet in the middle between them, talk for a while and go on their ways.

#include "game/pets/actionwithoutobject.h"

namespace game {

class ActionMeetupController : public ActionWithoutObject {
public:
    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;
    void ResetActionController(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;  // never asked for: it sends its pets itself
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Fields(engine::FieldList& f) override;

private:
    struct PetMeetPair {
        engine::Ref<PetBehaviour> pet1, pet2;  // who had the idea, and whom it meets (none before he was sent)
        bool pet1ReachedTarget = false, pet2ReachedTarget = false;

        bool Holds(const PetBehaviour& pet) const;
        bool HasMet() const { return pet1ReachedTarget && pet2ReachedTarget; }
    };

    PetMeetPair Take(const PetBehaviour& pet);  // out of the list; an empty pair if it is in none
    void SendToMeetingPoints(PetMeetPair& pair);
    void TryToTalk(PetMeetPair& pair);
    void FindNewPlace(PetMeetPair& pair);
    bool MoveBeside(engine::Ref<PetBehaviour> pet, bool& reached, const PetBehaviour& other, float offset);
    engine::Routine Talk(engine::Ref<PetBehaviour> pet, int talkNumber);
    void StopTalking(PetBehaviour& pet);
    void ResetControllerMidAction(PetBehaviour& pet) override;

    float xOffset = 1;  // half the distance between the two
    std::vector<PetMeetPair> petMeetPairs;
};

}  // namespace game
