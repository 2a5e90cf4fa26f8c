#pragma once
// The raccoon that lives in the map's trash can. At each visit it either stays in there, or plays one of four short
// scenes that end with a jump into the can: out from behind a tree, a peek from the tree's top, a tour along the front
// with a face pulled on the way, or the jump alone. It stands still while the game is paused.

#include <string>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "game/map/mapwalkable.h"

namespace engine {
class AudioSource;
class BoneFollower;
class NavAgent;
class NavObstacle;
}  // namespace engine

namespace game {

class AnimationsController;
class TrashcanController;

class RacoonBehaviour : public engine::Component, public IMapWalkable {
public:
    // Names are parts of the walk animations: "sideCrawl".
    ENGINE_NESTED_ENUM(WalkTypeEnum, Crawl, Walk, Run)
    ENGINE_NESTED_ENUM(WalkDirection, none, side, back, front)

    bool IsInTrashcan() const { return isInTrashcan; }

    void SetPetAlpha(float alpha) override;
    engine::GameObject& GetTransform() override { return object(); }

    void Created() override;
    void Started() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    // --- the scenes
    void ChooseScene();
    engine::Routine ComeFromBehindTheTree();
    engine::Routine PeekFromTheTreeTop();
    engine::Routine TourTheFront();
    engine::Routine GoToTrashcan(WalkTypeEnum type);
    void JumpIn();
    engine::Routine PullAFace();
    engine::Routine Rise(float height, float tilt, float seconds);
    engine::Routine Rest(float seconds);
    void PlaceAt(const engine::Ref<engine::GameObject>& place);

    // --- walking
    engine::Routine WalkTo(engine::Vec3 target, WalkTypeEnum type, bool idleAfterwards);
    void BeginWalk(engine::Vec3 target);
    void WalkStep();
    void FaceWhereItWalks();
    void CheckIfStuck();
    void UpdateWalkAnimation();
    void PushPetsAside();
    void StopWalking();
    void ResetAgent();
    void SetToIdle();
    void FollowPause();

    engine::Ref<engine::GameObject> behindTreePos, treeTopPos, rightHouseWallPos, rightFrontPos, middleFrontPos,
        leftFrontPos;
    engine::Ref<TrashcanController> trashcanController;
    engine::Ref<engine::GameObject> visualContainerTransform, visualTransform;  // turned; moved by the peeks
    engine::Ref<engine::BoneFollower> boneFollower;                             // on while it jumps in
    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::AudioSource> petAudioSource;
    float crawlSpeed = 0.8f, walkingSpeed = 1.2f, runningSpeed = 2.4f;  // units per second

    engine::Ref<engine::NavAgent> agent;
    engine::Ref<engine::NavObstacle> obstacle;  // on while it stands
    bool isPaused = false, isInTrashcan = false, isWalking = false, isStuck = false;
    WalkTypeEnum currentWalkType = WalkTypeEnum::Walk;
    WalkDirection currentWalkSide = WalkDirection::none;
    engine::Vec3 lastPos{0};
    int stuckCount = 0;
    float currentStuckTime = 0, timeSinceLastFlip = 0;
};

}  // namespace game
