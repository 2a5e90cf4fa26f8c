#pragma once
// Asks whether a companion shall go from the pet that has it to the one on the podium.

#include <vector>

#include "engine/core/component.h"
#include "game/records/companionbreed.h"
#include "game/records/identities.h"

namespace engine {
class Prefab;
}

namespace game {

class AnimationsControllerUI;

class CompanionSwitchPanel : public engine::Component {
public:
    void EnableSwitchPanel(Breed from, bool fromIsAdult, Breed to, bool toIsAdult, CompanionBreed companion);
    void OnConfirmButton();
    void OnCancelButton();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    using Pictures = std::vector<engine::Ref<AnimationsControllerUI>>;
    void EnablePet(Breed breed, bool isAdult, engine::GameObject& container);
    static void EnableCompanions(const Pictures& kinds, const std::string& skin);
    void Close();

    Pictures leftSideCompanions, rightSideCompanions;  // one of each kind
    engine::Ref<engine::GameObject> petContainerLeft, petContainerRight;
    std::vector<engine::Ref<engine::Prefab>> skeletonGraphicPrefabs;  // a pet of each species
    std::vector<engine::Ref<engine::GameObject>> spawnedSkeletonGraphicObjects;
};

}  // namespace game
