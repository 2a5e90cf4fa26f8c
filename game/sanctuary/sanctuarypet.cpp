/*
 * Brings a pet into the sanctuary's dress-up with the look of its stored record, and hands that
 * record back with the changes made there. PrepareForDressUp has to run before GetData, because it
 * loads the record that GetData copies. It builds the look in layers: skin and age, then
 * attachments, then the companion.
 */
#include "game/sanctuary/sanctuarypet.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skin.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/economy/shopcontroller.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/companionspawner.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/sanctuary/sanctuarypetcontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/facing.h"

namespace game {

using engine::Vec3;

namespace {
bool GetStat(Breed breed, const char* stat) {
    return SavedStats::GetStat(saved::OfPet(engine::ToString(breed), stat)) == 1;
}
}  // namespace

// More than a question: a pet that is not bought, or whose hatching is not confirmed, is also
// hidden.
bool SanctuaryPet::IsAvailableForDressup() {
    const bool available = ShopController::The().IsPetBought(breed) && GetStat(breed, saved::kHatchConfirmed);
    if (!available) object().SetActive(false);
    return available;
}

void SanctuaryPet::PrepareForDressUp(Vec3 startPosition, Facing rotation) {
    object().SetPosition(startPosition);
    SetRotation(rotation);
    TakeDefaultSkin();
    const auto record = DataHandler::LoadPetData(breed);
    if (record) SanctuaryPetController::The().AddPet(*this);  // or its room would find one that it never wrote
    petData = record.value_or(PetData());
    // Comes before the attachments, as it changes the skin and copies it anew as the default one.
    SetAgeAlpha(birthdayProgressionSO->GetAnimationAlphaFromAge(petData.age));
    SetAttachments(petData.attachments);
    SetAttachedCompanion(petData.attachedCompanion);
    if (companion) companion->PrepareForDressup();
    ShowOriginAttachments();
}

PetData SanctuaryPet::GetData() const {
    // Starting from the loaded record keeps what is not changed here, such as the age. Without a
    // companion, None is written.
    PetData record = petData;
    record.attachments = originAttachments;
    record.attachedCompanion = companion ? companion->GetCompanionBreed() : CompanionBreed::None;
    return record;
}

engine::Ref<AnimationsController> SanctuaryPet::GetAnimControl() {
    return animControl;
}

// --- look ------------------------------------------------------------------------------------------------------------

void SanctuaryPet::SetRotation(Facing rotation) {
    if (rotation != Facing::None) animControl->object().SetLocalEuler(PictureEuler(rotation));
}

Facing SanctuaryPet::GetRotationEnum() const {
    const Vec3 difference = animControl->object().LocalEuler() - PictureEuler(Facing::Left);
    // Compares the squared distance, so angles within 0.00001 of the left picture count as left
    // and everything else as right.
    return glm::dot(difference, difference) < 1e-10f ? Facing::Left : Facing::Right;
}

void SanctuaryPet::TakeDefaultSkin() {
    // A copy, so that later changes to the worn skin leave the default one as it was.
    auto skin = std::make_shared<engine::Skin>(
        engine::Existing(animControl->GetSkeletonAnimation().GetSkeleton().WornSkin().get()));
    skin->name = "Default Skin";
    defaultSkin = skin;
}

void SanctuaryPet::SetAgeAlpha(float ageAlpha) {
    animControl->SetSkin(engine::ToString(breed) + "Child");
    TakeDefaultSkin();
    engine::AnimationState& state = animControl->GetSkeletonAnimation().State();
    // Only for a pet whose grown-up stat is exactly 1. The skeleton is updated last, to take in
    // skin and growth together.
    if (GetStat(breed, saved::kGrownUp)) TakeBabyThingsOff(state);
    ShowGrowth(state, ageAlpha);
    animControl->UpdateSkeleton();
}

// --- the companion ---------------------------------------------------------------------------------------------------

void SanctuaryPet::SetAttachedCompanion(CompanionBreed companionBreed) {
    if (companionBreed == CompanionBreed::None) return;
    // The companion is hung two levels above the pet, which must exist, and not under the pet
    // itself; so it does not move along and is put at the pet's position once.
    engine::GameObject& place = *object().Parent()->Parent();
    companion = CompanionSpawner::The().SpawnCompanion(companionBreed, place, nullptr);
    if (companion) companion->object().SetPosition(object().Position());
}

void SanctuaryPet::Fields(engine::FieldList& f) {
    f("breed", breed);
    f("animControl", animControl);
    f("birthdayProgressionSO", birthdayProgressionSO);
}

}  // namespace game
