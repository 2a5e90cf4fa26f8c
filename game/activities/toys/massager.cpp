/*
 * Massages a pet at one of several entry points, with the machine's animation running beside the
 * pet's. GetActionStartPosition draws the entry and keeps it in indexUsed; ExecuteActionSequence
 * takes facing, parent and both animations from it, so the position has to be asked for first.
 */
#include "game/activities/toys/massager.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/shell/soundscontroller.h"

namespace game {

engine::Vec3 MassagerController::GetActionStartPosition(PetBehaviour& pet) {
    // The upper end must stay out of the draw, as the index goes straight to at().
    indexUsed = engine::Random::Range(0, static_cast<int>(enterPositions.size()));
    engine::GameObject& entry = *enterPositions.at(indexUsed);
    if (pet.GetStage() != Stage::Child) return entry.Position();
    if (indexUsed == 1) return entry.Position() - engine::Vec3(0.3f, 0, 0);
    // Added in the parent's space, the offset follows when the parent is turned; without a parent,
    // local and world position are the same.
    const engine::Vec3 local = entry.LocalPosition() + childOffset;
    return entry.Parent() ? entry.Parent()->ToWorld(local) : local;
}

void MassagerController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> cat = &pet;
    Lock();
    pet.DisableUiModule();
    pet.SetRotation(indexUsed == 0 ? Facing::Right : Facing::Left);
    if (indexUsed != 0) pet.SetParent(*parent);
    SwitchSound();
    // This end only silences the machine; the visit lasts until the pet's own animation completes.
    animationsController->SetAnimation("massager" + std::to_string(indexUsed + 1), 0).SetOnComplete(this, [this] {
        StopSound();
        SwitchSound();
    });
    pet.Animations()
        .SetAnimation(pet.Names().toys.cats.massager.GetByIndex(indexUsed), 0)
        .SetOnComplete(this, [this, cat] { Finish(cat); });
}

void MassagerController::SwitchSound() const {
    SoundsController::The().PlayOneShot("SN-massager-on-off", animationsController->GetAudioSource(), 1);
}

void MassagerController::StopSound() const {
    auto& source = engine::Existing(animationsController->GetAudioSource());
    source.Stop();
    source.clip = nullptr;
}

void MassagerController::ResetObject() {
    StopSound();
    animationsController->StopAnimationOnTrack(0);
    animationsController->SetToSetupPose();
    Unlock();
}

void MassagerController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("enterPositions", enterPositions);
    f("childOffset", childOffset);
}

}  // namespace game
