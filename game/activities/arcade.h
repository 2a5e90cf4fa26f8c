#pragma once
// The arcade machine. A pet that comes here is the one that the player takes into a small game; it waits at the machine
// until the choice of games closes.

#include "game/pets/actionwithobject.h"

namespace game {

class RoomPetBehaviour;

class ArcadeController : public ActionWithObject {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Loaded() override;  // also while it is still wrapped
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override {}
    void ResetObject() override {}

private:
    void SendPetAlong();
    void LetPetGo();
    void BringBack(RoomPetBehaviour& pet);

    float cameraX = 0;                     // where the player sees who comes back
    engine::Ref<RoomPetBehaviour> player;  // who goes into the small game
};

}  // namespace game
