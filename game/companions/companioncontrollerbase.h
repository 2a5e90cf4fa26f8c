#pragma once
// The small creature beside a pet: what it feels, what it does, and its place. How it moves is its movement's business.
//
// Tracks: 0 body, 1 secondary movement, 2 accessory, 3 emotion, 4 special idle and dance, 6 shadow.

#include <initializer_list>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/records/companionbreed.h"
#include "game/records/identities.h"
#include "game/records/petstate.h"

namespace engine {
class BoneFollower;
class ParticleSystem;
class SkeletonAnimation;
class SortingGroup;
}  // namespace engine

namespace game {

class AnimationsController;
class ICompanionMovement;

class CompanionControllerBase : public engine::Component {
public:
    static std::vector<engine::Ref<CompanionControllerBase>>& CompanionsInRoom();

    // --- what it knows of its pet ------------------------------------------------------------------------------------
    virtual bool IsPetWalking() = 0;
    virtual Facing GetPetRotation() = 0;
    virtual bool IsPetIdling() { return false; }
    virtual bool IsPetBusy() = 0;

    // --- who it is and what it does ----------------------------------------------------------------------------------
    void SetBreedAndSkin(CompanionBreed newBreed);
    CompanionBreed GetCompanionBreed() const { return breed; }
    void Say(const std::string& mood) const;  // "talk", "happy" or "sad", in the voice of its kind
    bool IsTierThree() const;
    bool IsWalker() const { return movementType == CompanionMovementType::Walking; }
    PetState GetCurrentState() const { return currentState; }
    bool IsState(std::initializer_list<PetState> states) const;
    void SetState(PetState state) { currentState = state; }
    bool IsEmotion(std::initializer_list<CompanionEmotion> emotions) const;
    AnimationsController& Animations() const;

    void SetToHappy();
    void SetToSad();
    void SetToSleepy();
    void SetToIdle();
    void SetAction();  // starts what is pending, when it is free
    void FinishAction();
    void CancelAllActions();
    void OnTargetReached();
    void StartRoaming();
    void PlaySpecialAnimation();
    void SetAnimation(const std::string& name, int track);

    void StartDancing();
    void EndDancing();
    void TryChangeDanceAnimn();
    void DisableTapHint();

    // --- place -------------------------------------------------------------------------------------------------------
    virtual void SetRotation(Facing direction);
    void SetRotationToLookAt(engine::Vec3 position);
    virtual void UpdateBoneFollower();
    engine::Ref<engine::GameObject> GetFollowTransform() const;
    engine::GameObject& MovementContainer() const { return *companionMovementContainer; }
    void SetWalkToPos(engine::Vec3 position);
    void TeleportToPet(bool ignoreAgent);
    void TeleportToPos(engine::Vec3 position);
    void SimulateMovementInFixedDuration(float duration, engine::Vec3 target);
    void SimulateMovementInFixedDuration(float duration, engine::GameObject& target);
    void EnableMovement();
    void EnableBoneFollower(engine::SkeletonAnimation& skeleton, const std::string& bone);
    void DisableBoneFollower();
    void SetSortingOrder(int order);
    void SetSortingLayer(const std::string& layer);
    void SetParticlesState(bool state);
    void ResetParticles();
    void SetParticlesRateOverDistance(float rate);
    void RemoveAudioSource();  // before it is destroyed

    void SetMoveController(ICompanionMovement* movement) { moveController = movement; }

    bool useTeleport = false;  // following means jumping to the follow point
    bool useUnscaledTime = false;

    void Created() override;  // overrides call these
    void Enabled() override;
    void Disabled() override;
    void Update() override { ChooseIdleAction(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    virtual void SetToSleeping() {}  // beside its pet
    virtual void LeaveBed() {}       // at once
    void ShowEmotion(CompanionEmotion newEmotion, const std::string& animation);
    void ChooseIdleAction();
    void SetPendingAction(PetState action) { stateAfterWalking = action; }

    CompanionEmotion emotion = CompanionEmotion::None;
    PetState currentState = PetState::Idling;
    PetState stateAfterWalking = PetState::None;   // to do on arrival
    ICompanionMovement* moveController = nullptr;  // on the same object; lives as long as this

    engine::RoutineSlot jump;  // into its pet's bed, or out of it
    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::BoneFollower> boneFollower;  // its object is the follow point
    engine::Ref<engine::GameObject> companionMovementContainer;
    engine::Ref<engine::SortingGroup> sortingGroup;
    CompanionMovementType movementType = CompanionMovementType::Walking;

private:
    bool IsLeftBehind();
    void ChangeDanceAnim();
    void TryEnableTapHint();
    void TryDisableTapHint();

    CompanionBreed breed = CompanionBreed::None;
    engine::Ref<engine::GameObject> particles, tapHintHand;  // may be missing
    std::vector<engine::Ref<engine::ParticleSystem>> particlesSystems;
    float maxRoamDistance = 1.5f;
    float timeSinceLastSpecialIdle = 0, timeSinceLastSoloAction = 0;
};

}  // namespace game
