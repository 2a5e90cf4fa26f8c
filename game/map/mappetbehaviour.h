#pragma once
// A pet on the world map: it strolls, idles, goes for rides and shows what its breed can do. It has no needs and does
// not grow; who it is comes from its room's record. One that sleeps in its room stays away.
//
// Every few seconds it chooses what to do next, unless it is busy or plays one of its idle animations just now.

#include <optional>
#include <string>

#include "engine/core/math.h"
#include "game/map/mapwalkable.h"
#include "game/pets/petbehaviour.h"
#include "game/records/petdata.h"

namespace game {

class MapPetBehaviour : public PetBehaviour, public IMapWalkable {
public:
    static void ResetMapPetActions();  // all of them, when the game is paused

    bool IsHatchedStage();  // all three are false without a record
    bool IsCradleStage();
    std::string GetBreedString() const { return ToString(breed); }

    void SetState(PetState state) override;
    void SetToIdle(bool resetState) override;
    void SetToSpecificIdle(const std::string& animation);
    void SetToZoomies() { SetState(PetState::Zoomies); }
    void SetToRoaming() { SetState(PetState::Roaming); }
    void ResetActions(bool resetState);
    void StartWalk(engine::Vec3 from, engine::Vec3 to);  // somewhere between the two corners
    void StartWalk(engine::Vec3 target);                 // leaves what it does, and strolls

    void SetPetAlpha(float alpha) override;
    float GetPetAlpha() override;
    engine::GameObject& GetTransform() override { return object(); }

    void WalkTargetReached() override;
    PetBehaviour* FindPetToInteractWith() override;  // a free adult
    void ExecuteMidSnapActions(ActionControllerBase&) override {}
    void FinishSnapping(ActionControllerBase& activity) override;
    void ResetParent() override;
    void MovePetFromScene(engine::Vec3 newPosition) override;
    void ReturnPetToScene() override;
    void SetAttachedCompanion(CompanionBreed breed) override;
    bool HasNeed() override { return false; }
    bool NeedShouldBeActivated(PetState) override { return true; }

    void Enabled() override;
    void Disabled() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    bool SetPetData();  // reads the record once
    bool SleepsInItsRoom() const;
    void Initialize();
    void ShowAge();
    void ChooseNextState();
    void ExecuteRandomState();
    void GoForARide();
    void EnterState(PetState state);
    void SetToRandomIdle();
    std::string DrawIdle();
    void StartZoomies();
    void HandleAction();
    void LeaveRide();
    void MakeRoomOnTheWay();
    void HearOnlyWhenSeen();

    engine::Vec2 stateChangeTimerRange{4, 9};  // seconds between two choices
    float actionCooldown = 20;                 // seconds after it set out for a ride until it may choose one again

    std::optional<PetData> petData;
    bool idleAnimFinishedPlaying = true;
    float timerToNextState = 0, currentActionCooldown = 0;
};

}  // namespace game
