#pragma once
// A companion that a minigame places beside the player's pet, with a hat and a fixed pose.

#include <memory>
#include <string>
#include <vector>

#include "game/companions/companioncontrollerbase.h"

namespace engine {
class Skin;
}

namespace game {

class SkeletonSlotAttachment;

// Where and how a minigame wants a companion.
struct SpawnCompanionInfo {
    engine::Ref<engine::GameObject> flyPos, sitPos;
    CompanionEmotion startingEmotion = CompanionEmotion::None;
    Facing startingRotation = Facing::Left;
    float scale = 1;
    std::string gameObjectLayer = "Default";
    std::string sortingLayer;  // "": that of the same name
    int sortingOrder = 0;
    bool shouldBeControlled = false;
    void Fields(engine::FieldList& f);
};

class MinigameCompanionController : public CompanionControllerBase {
public:
    void Initialize(CompanionBreed newBreed, const SpawnCompanionInfo& info);
    void SetEmotion(CompanionEmotion newEmotion);
    void SetRotation(Facing direction) override;
    void SetDefaultSkin();  // what it wears now, before any hat
    void EnableHat(const std::string& hat);
    void DisableHat();
    void EnableMovement(engine::SkeletonAnimation& pet);  // goes along with it from now on
    CompanionMovementType GetMovementType() const { return movementType; }
    engine::Ref<engine::GameObject> GetSkateboardStickPos() const { return skateboardStickPos; }

    bool IsPetWalking() override { return false; }
    Facing GetPetRotation() override;
    bool IsPetBusy() override;

    void Fields(engine::FieldList& f) override;

private:
    std::vector<engine::Ref<SkeletonSlotAttachment>> minigamesHatsList;
    engine::Ref<engine::GameObject> skateboardStickPos;
    std::shared_ptr<const engine::Skin> defaultSkin;
};

}  // namespace game
