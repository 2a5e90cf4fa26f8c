/*
 * Dresses the pet cards from the shop's and the saved state. The controller passes its
 * PrepareVisuals on to the cards it finds, and each card chooses between cradle and pet and puts
 * on the skin for breed and age. A tap relies on that choice, so the cards must be prepared again
 * after a pet is bought, hatches or grows up.
 */
#include "game/economy/purchasedpetsvisualscontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/world.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationsounds.h"
#include "game/economy/shopcontroller.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulse.h"

namespace game {

using namespace engine;

namespace {
void Wear(SkeletonAnimation& figure, const std::string& skin) {
    figure.initialSkin = skin;
    // If the skin cannot be set, the figure is not reset to its setup either.
    if (figure.GetSkeleton().SetSkin(skin)) figure.GetSkeleton().SetToSetup();
}
}  // namespace

void PurchasedPetVisual::PrepareVisuals() {
    const bool bought = ShopController::The().IsPetBought(breed);
    if (hideIfNotBought) {
        // Set in both directions, so a card hidden earlier comes back at the next call after the
        // purchase.
        object().SetActive(bought);
        if (!bought) return;
    }
    const std::string name = ToString(breed);
    const bool hatched = SavedStats::GetStat(saved::OfPet(name, saved::kHatchConfirmed)) == 1;
    const bool adult = SavedStats::GetStat(saved::OfPet(name, saved::kGrownUp)) == 1;
    // Just one of the two is active at a time; OnPointerClick tells from the pet's object which
    // one to animate.
    cradle->SetActive(!hatched);
    pet->object().SetActive(hatched);
    // The pet's skin is the breed's name with Adult or Child added; the egg's skin is the name
    // alone.
    Wear(*pet, name + (adult ? "Adult" : "Child"));
    if (auto* egg = cradle->Get<SkeletonAnimation>()) Wear(*egg, name);
}

void PurchasedPetVisual::OnPointerClick(PointerEvent&) {
    if (!ShopController::The().IsPetBought(breed)) return;
    const bool hatched = pet->object().IsActive();
    // No sound is played when Pulse answers false, so voice and movement go together.
    if (!Pulse(hatched ? pet->object() : *cradle, 1.12f, 0.15f)) return;
    const std::string voice = hatched ? AnimationSounds::VoiceOf(*pet) + "-happy" : "SN-sanctuary-egg-wobble";
    SoundsController::The().PlayRandomOneShot(voice, nullptr);
}

void PurchasedPetVisual::Fields(FieldList& f) {
    Component::Fields(f);
    f("pet", pet);
    f("cradle", cradle);
    f("breed", breed);
    f("hideIfNotBought", hideIfNotBought);
}

void PurchasedPetsVisualsController::PrepareVisuals() {
    for (PurchasedPetVisual* card : World::FindAll<PurchasedPetVisual>(true)) card->PrepareVisuals();
}

void PurchasedPetsVisualsController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("PrepareVisuals", &PurchasedPetsVisualsController::PrepareVisuals);
}

}  // namespace game
