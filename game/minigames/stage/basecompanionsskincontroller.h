#pragma once
// Brings along the companion of the pet that plays, at the places that a small game has for it. Stands on the object of
// the pets' skin controller, which knows that pet. Companions are made from the prefabs games/companions/<kind>.

#include <string>
#include <string_view>
#include <vector>

#include "game/companions/minigamecompanioncontroller.h"

namespace engine {
class Prefab;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class BaseCompanionsSkinController : public engine::Component {
public:
    void SpawnCompanions(CompanionBreed breed);

    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual void SetActiveCompanion(MinigameCompanionController& companion) = 0;  // the one that the game steers
    virtual void SetMinigameHat(MinigameCompanionController&) {}                  // dresses every one for the game

    // Parts that the game needs, over what it wears; hats come and go on top of that.
    static void Dress(MinigameCompanionController& companion, std::initializer_list<std::string_view> skins);

    std::vector<SpawnCompanionInfo> spawnCompanionsInfo;

private:
    void ShowOnPanel(CompanionBreed breed);
    static engine::Ref<engine::Prefab> GetCompanionPrefab(CompanionBreed breed);
    void Spawn(const engine::Prefab& prefab, CompanionBreed breed, const SpawnCompanionInfo& info);

    engine::Ref<engine::SkeletonAnimation> panelCompanion;  // celebrates a won level with its pet; may be missing
};

// Hands the companion to the one component that takes care of it.
template <class Owner>
class CompanionSkinController : public BaseCompanionsSkinController {
protected:
    void SetActiveCompanion(MinigameCompanionController& companion) override { Owner::The().SetCompanion(companion); }
};

}  // namespace game
