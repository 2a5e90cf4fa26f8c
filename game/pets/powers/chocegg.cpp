/*
 * Keeps a room's chocolate eggs and their saved record together, and passes hungry pets on to
 * single eggs. The wrapper takes the pet, finds a free egg and changes the pet's action to it;
 * from then on the egg runs the eating itself. An egg reports its position and its end back to the
 * wrapper, so SetReferences, called through AddEgg, must come before either.
 */
#include "game/pets/powers/chocegg.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/shell/datahandler.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using engine::Vec3;

// --- all eggs --------------------------------------------------------------------------------------------------------

void ChocEggWrapper::LoadRecord() {
    chocEggData = DataHandler::LoadChocEggData();
    auto& onSave = DataHandler::OnSave(SaveStep::ChocEggs);
    // Loading again would otherwise save the eggs twice.
    onSave.Remove(this);
    onSave.Add(this, [this] { DataHandler::SaveChocEggData(chocEggData); });
}

int ChocEggWrapper::GetAmountThatCanBeSpawned() const {
    // With 7 eggs lying there, 3 more fit. AddEgg does not check the limit, so it has to be asked
    // for beforehand.
    return SPAWNED_EGG_LIMIT - static_cast<int>(spawnedChocEggs.size());
}

void ChocEggWrapper::AddEgg(ChocEggAction& egg, const ChocEgg& record) {
    spawnedChocEggs.emplace_back(&egg);
    // This writes the position into the record but adds no entry; that is the task of AddToRecord.
    egg.SetReferences(*this, record);
}

void ChocEggWrapper::RemoveEgg(ChocEggAction& egg) {
    std::erase(spawnedChocEggs, engine::Ref(&egg));
    chocEggData.RemoveChocData(egg.GetChocEggData());
}

ChocEggAction* ChocEggWrapper::FindFreeEgg() const {
    auto found = std::find_if(spawnedChocEggs.begin(), spawnedChocEggs.end(),
                              [](const engine::Ref<ChocEggAction>& egg) { return egg && egg->CanPetBeAssigned(); });
    return found == spawnedChocEggs.end() ? nullptr : found->Get();
}

bool ChocEggWrapper::CanPetBeAssigned() {
    return FindFreeEgg();
}

void ChocEggWrapper::AssignPetToAction(PetBehaviour& pet) {
    // Searched anew, since the egg that CanPetBeAssigned found may have been bitten or picked up
    // meanwhile.
    ChocEggAction* egg = FindFreeEgg();
    if (!egg) {
        pet.CancelActionSequence();
        return;
    }
    // The pet's action moves from the wrapper to the egg, which is why the wrapper's own
    // ExecuteActionSequence is empty.
    pet.ChangeActionSequence(*egg);
    egg->AssignPetToAction(pet);
}

// --- one egg ---------------------------------------------------------------------------------------------------------

// Pets find it through the wrapper: it is not registered by itself.
void ChocEggAction::Created() {
    // The authored size is read before the shadow is set to zero, so that it can grow back to it.
    Vec3 size = shadow->LocalScale();
    shadow->SetLocalScale(Vec3(0));
    engine::tween::Scale(*shadow, size, 0.15f);
    dragController->DisableDrag();
}

void ChocEggAction::SetReferences(ChocEggWrapper& wrapper, const ChocEgg& record) {
    chocEggWrapper = &wrapper;
    dataRef = record;
    eggAnimController->SetSkin("egg" + record.color);
    // Overwrites the record's position with the object's, so the egg must already lie in its
    // place.
    UpdatePositionData();
}

void ChocEggAction::EnableAreaCollider() {
    areaCollider->SetActive(true);
}
void ChocEggAction::EnableDrag() {
    if (!isBitten) dragController->EnableDrag();
}

bool ChocEggAction::CanPetBeAssigned() {
    return !isBitten && !dragController->IsDragging() && ActionWithObject::CanPetBeAssigned();
}

void ChocEggAction::UpdatePositionData() {
    dataRef.position = object().Position();
    chocEggWrapper->UpdateRecord(dataRef);
}

void ChocEggAction::ExecuteActionSequence(PetBehaviour& pet) {
    // Set first, so that from the first bite no other pet is assigned and the egg cannot be
    // dragged again.
    isBitten = true;
    dragController->DisableDrag();
    eggAnimController->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "shadow") shadow->SetActive(false);
    });
    eggAnimController->SetAnimation("eat", 0);
    pet.SetRotationToLookAt(object().Position());
    // Egg and pet play their animations side by side; the end of the pet's one decides when the
    // egg goes.
    pet.Animations().SetAnimation(pet.Names().special.chocEgg.chocEggEat, 0).SetOnComplete(this, [this] {
        // The pet is released while the egg still exists.
        if (assignedPet) assignedPet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
        DestroyEgg();
    });
}

// A bitten egg that its pet has to leave fades away.
void ChocEggAction::ResetObjectMidAction(PetBehaviour&) {
    if (!isBitten) return ResetObject();
    colliders->SetActive(false);
    eggAnimController->StopAnimationOnTrack(0);
    // After half a second ResetObject finds the egg still marked as bitten and destroys it.
    engine::tween::Value(this, 1, 0, 0.5f, [this](float value) {
        eggAnimController->SetAlpha(value);
        object().SetLocalScale(object().LocalScale() * value);
    }).OnComplete([this] { ResetObject(); });
}

void ChocEggAction::ResetObject() {
    if (isBitten)
        DestroyEgg();
    else if (areaCollider->IsActive())  // a pet that was put onto it has locked it
        EnableDrag();
}

void ChocEggAction::DestroyEgg() {
    // Has to come first, as the wrapper reads the egg's data to find its entry in the record.
    chocEggWrapper->RemoveEgg(*this);
    object().Destroy();
}

// The wrapper, the record and the bite mark are left out: they are set in play.
void ChocEggAction::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("eggAnimController", eggAnimController);
    f("shadow", shadow);
    f("dragController", dragController);
    f("areaCollider", areaCollider);
    f("colliders", colliders);
}

void ChocEggAction::Operations(engine::OperationList& o) {
    o("UpdatePositionData", &ChocEggAction::UpdatePositionData);
}

}  // namespace game
