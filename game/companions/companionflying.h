/*
 * Declares the flying kind of ICompanionMovement, which hands itself to its controller when
 * created. Distances are turned into a share of maxDistance, and that share drives both the speed
 * and the pace of the animation.
 */
#pragma once
// Flies straight through the air behind its pet.

#include "engine/core/component.h"
#include "engine/tween/curve.h"
#include "game/companions/companionmovement.h"

namespace engine {
class BoxCollider;
}

namespace game {

class CompanionControllerBase;

class CompanionFlying : public engine::Component, public ICompanionMovement {
public:
    void EnableMovement() override { SetEnabled(true); }
    void Teleport(engine::GameObject* to) override;
    void CancelMoving() override;
    void MoveTo(engine::Vec3 position) override;
    void SetFollowState(bool follow) override { followPet = follow; }
    bool IsFollowing() const override { return followPet; }
    void PlaceToAvailableSpot() override;
    // Nothing to do: the flight goes straight to its target and uses no navigation mesh.
    void SetObstacleState(bool) override {}

    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine Fly(engine::Vec3 target);
    bool FlyOn(engine::Vec3 target);  // one frame's way; false when it is over
    engine::Vec3 FollowPoint() const;
    float Behind(engine::Vec3 target) const;  // 0..1

    engine::Ref<CompanionControllerBase> companionController;
    engine::Ref<engine::BoxCollider> areaCollider;  // its own space; may be missing
    engine::Vec3 posOffset{0};
    float maxDistance = 10, maxFollowSpeed = 10;
    // Read at the share from Behind; its value times maxFollowSpeed is the speed in units per
    // second.
    engine::Curve speedCurve;
    // The threshold is compared with the share from Behind, so it is not a distance.
    float moveAnimThreshold = 0.15f, moveAnimSpeedMult = 0.5f;
    bool followPet = true;
    engine::RoutineSlot flyCoroutine;
};

}  // namespace game
