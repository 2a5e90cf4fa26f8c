/*
 * Looks up which companion belongs to the pet that plays and sets it up wherever the game has a
 * place for it. Started reads the pet's record by breed, SpawnCompanions finds one prefab, and
 * Spawn makes an instance for each entry of spawnCompanionsInfo. The game's own class joins in
 * through SetActiveCompanion and SetMinigameHat.
 */
#include "game/minigames/stage/basecompanionsskincontroller.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/data/prefab.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/petlook.h"
#include "game/minigames/stage/basepetsskincontroller.h"
#include "game/records/petdata.h"
#include "game/shell/datahandler.h"
#include "game/shell/extensionmethods.h"

namespace game {

using engine::Prefab;
using engine::Vec3;

// Relies on the pet's controller having chosen its skin in Created. A skin without a known breed,
// a missing record or None brings no companion.
void BaseCompanionsSkinController::Started() {
    const auto breed = engine::FromString<Breed>(PetLook(Need<BasePetsSkinController>().GetPetSkin()).BreedName());
    const std::optional<PetData> record = breed ? DataHandler::LoadPetData(*breed) : std::nullopt;
    if (record && record->attachedCompanion != CompanionBreed::None) SpawnCompanions(record->attachedCompanion);
}

engine::Ref<Prefab> BaseCompanionsSkinController::GetCompanionPrefab(CompanionBreed breed) {
    std::string kind = ToString(breed);
    // Only the last character goes: a breed called Fox2 would lead to games/companions/Fox.
    kind.pop_back();  // its tier
    const std::string name = "games/companions/" + kind;
    return engine::Assets::Exists<Prefab>(name) ? engine::Assets::Load<Prefab>(name) : engine::Ref<Prefab>();
}

void BaseCompanionsSkinController::SpawnCompanions(CompanionBreed breed) {
    const engine::Ref<Prefab> prefab = GetCompanionPrefab(breed);
    if (!prefab)
        return engine::LogError(engine::Format("Could not find a prefab of {} in {} minigame!", ToString(breed),
                                               engine::World::ActiveScene()));
    for (const SpawnCompanionInfo& info : spawnCompanionsInfo) Spawn(*prefab, breed, info);
    if (panelCompanion) ShowOnPanel(breed);
}

// The skin keeps the tier while the rig's path drops it: a breed called Fox2 would wear fox2 from
// companions/fox. Rig and skin are both set before Initialize.
void BaseCompanionsSkinController::ShowOnPanel(CompanionBreed breed) {
    const std::string skin = ToLowerFirst(ToString(breed));
    panelCompanion->rig = engine::Assets::Load<engine::Rig>("companions/" + skin.substr(0, skin.size() - 1));
    panelCompanion->initialSkin = skin;
    panelCompanion->Initialize(true);
    panelCompanion->object().SetActive(true);
}

void BaseCompanionsSkinController::Spawn(const Prefab& prefab, CompanionBreed breed, const SpawnCompanionInfo& info) {
    engine::GameObject& object = prefab.Instantiate();
    auto& companion = object.Need<MinigameCompanionController>();
    // The parent depends on the companion itself, so the instance has to exist before its place
    // can be picked.
    object.SetParent((companion.IsWalker() ? info.sitPos : info.flyPos).Get(), false);  // with the size of that place
    object.SetLocalPosition(Vec3(0));
    companion.Initialize(breed, info);
    // Both hooks get a companion that is already initialized and in its place.
    if (info.shouldBeControlled) SetActiveCompanion(companion);
    SetMinigameHat(companion);
}

void BaseCompanionsSkinController::Dress(MinigameCompanionController& companion,
                                         std::initializer_list<std::string_view> skins) {
    engine::SkeletonAnimation& skeleton = companion.Animations().GetSkeletonAnimation();
    // A part that the rig lacks is passed over without a message.
    for (std::string_view name : skins)
        if (const engine::SkinRef part = skeleton.rig->FindSkin(name)) skeleton.GetSkeleton().AddSkin(*part);
    skeleton.GetSkeleton().SetToSetup();
    skeleton.Step(0);
    companion.SetDefaultSkin();
}

void BaseCompanionsSkinController::Fields(engine::FieldList& f) {
    f("spawnCompanionsInfo", spawnCompanionsInfo);
    f("panelCompanion", panelCompanion);
}

}  // namespace game
