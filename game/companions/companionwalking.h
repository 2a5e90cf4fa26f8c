/*
 * Declares the walking kind of ICompanionMovement, built on NavmeshMovable, which does the moving.
 * This class chooses the targets, speeds and animations, and passes each arrival on to the
 * controller.
 */
#pragma once
// Walks over the navigation mesh behind its pet.

#include "engine/tween/curve.h"
#include "game/companions/companionmovement.h"
#include "game/companions/navmeshmovable.h"

namespace game {

class CompanionControllerBase;

class CompanionWalking : public NavmeshMovable, public ICompanionMovement {
public:
    // How it changes between walking and running.
    ENGINE_NESTED_ENUM(WalkType, Default = 1, SeparateRunAnim = 2, ChangeAnimOnlyOnFinish = 3)

    void EnableMovement() override { SetEnabled(true); }
    void Teleport(engine::GameObject* to) override;
    void CancelMoving() override;
    void MoveTo(engine::Vec3 position) override;
    void SetFollowState(bool follow) override { followPet = follow; }
    bool IsFollowing() const override { return followPet; }
    void PlaceToAvailableSpot() override;
    void SetObstacleState(bool obstacle) override;

    void Created() override;
    // Calls the base's Update between choosing a target and setting the speed, so a new target is
    // known before the base moves.
    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    void OnMoveTargetReached() override;

private:
    engine::Vec3 FollowTarget() const;
    void FollowPet();
    void UpdateSpeedAndAnimation();
    void ChangeRun(bool run);
    void PlayCycle(const std::string& cycle, bool dontBlend);

    engine::Ref<CompanionControllerBase> companionController;
    WalkType walkType = WalkType::Default;
    bool useAnimationTimeScaling = true;
    engine::Vec3 posOffset{0};
    float maxDistance = 10, moveThreshold = 0.15f, maxFollowSpeed = 10, runAnimThreshold = 0.15f;
    // The first gives a share of maxFollowSpeed from the way left; the second gives what is added
    // to the normal animation pace of 1.
    engine::Curve speedCurve, animScaleCurve;
    engine::Vec3 lastWalkPos{0};  // (0, 0, 0): none
    // The cycle to play after the present one; used only with ChangeAnimOnlyOnFinish.
    std::string nextAnim;
    bool followPet = true;
};

}  // namespace game
