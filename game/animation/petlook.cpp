/*
 * Splits a skin name into breed and stage, then uses both to set up a skeleton: Wear picks the rig
 * and starts it, and Dress adds the clothes from the pet's saved record.
 */
#include "game/animation/petlook.h"

#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/growth.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/records/petdata.h"
#include "game/shell/datahandler.h"
#include "game/shell/extensionmethods.h"

namespace game {

namespace {

constexpr float kChildGrowth = 0.5f;
constexpr std::string_view kChild = "Child", kAdult = "Adult";

}  // namespace

// Relies on skin being declared before breed and child, as both are computed from it:
// "retrieverChild" gives "retriever" and true.
PetLook::PetLook(std::string skinName)
    : skin(std::move(skinName)), breed(Without(Without(skin, kChild), kAdult)), child(skin.ends_with(kChild)) {}

std::string PetLook::RigName() const {
    const Species species = breed.ends_with("Cat")     ? Species::cat
                            : breed.ends_with("Bunny") ? Species::bunny
                                                       : Species::dog;
    return "pets/" + ToString(species);
}

void PetLook::Wear(engine::SkeletonAnimation& skeleton) const {
    if (!skeleton.rig || !skeleton.rig->FindSkin(skin)) skeleton.rig = engine::Assets::Load<engine::Rig>(RigName());
    skeleton.initialSkin = skin;
    if (child && skeleton.initialAnimation.starts_with("adult")) skeleton.initialAnimation.replace(0, 5, "child");
    // Has to follow the changes to rig, skin and animation, which it starts from, and precede
    // Dress and ShowGrowth, which work on the running skeleton.
    skeleton.Initialize(true);
    Dress(skeleton, skin);
    if (child) ShowGrowth(skeleton.State(), kChildGrowth);
}

void PetLook::Dress(engine::SkeletonAnimation& skeleton, const std::string& skinName) const {
    // An unknown breed or a missing record leaves the skeleton's skin as it is.
    const std::optional<Breed> known = engine::FromString<Breed>(breed);
    const std::optional<PetData> record = known ? DataHandler::LoadPetData(*known) : std::nullopt;
    if (record) SkeletonSlotAttachment::Dress(skeleton, skeleton.rig->FindSkin(skinName), record->attachments);
}

}  // namespace game
