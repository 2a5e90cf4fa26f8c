#pragma once
// A companion that has hatched in the sanctuary: it strolls about its part of the garden by itself. Of its kind the
// highest tier that has hatched is shown; before the first one it is hidden.

#include "game/companions/companioncontrollerbase.h"

namespace game {

class CompanionDragController;

class SanctuaryCompanionController : public CompanionControllerBase {
public:
    void Initialize();
    void ResetCompanionMovement();
    void StopMoving();
    void OnCompanionPickup();
    void OnCompanionPlace();
    void FollowMusic(bool plays);  // dances as long as it does
    CompanionDragController* GetDragController() const;
    CompanionBreed GetKind() const { return kind; }  // any tier of it

    bool IsPetWalking() override;
    Facing GetPetRotation() override;
    bool IsPetBusy() override { return true; }

    void Started() override { Initialize(); }
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    bool ShowHighestUnlockedTier();
    void SetRandomPosition();

    CompanionBreed kind = CompanionBreed::Frog1;                         // any tier of it
    engine::Ref<engine::GameObject> moveBoundBoxStart, moveBoundBoxEnd;  // opposite corners
    engine::Ref<CompanionDragController> companionDragController;
    PetState lastAction = PetState::None;  // to go on with when it is put down
    float timeSinceLastMoving = 0, timeSinceLastIdle = 0;
};

}  // namespace game
