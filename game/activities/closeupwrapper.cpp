/*
 * Makes a CloseUpController for each pet that comes to the front and hands the pet's action
 * sequence over to it. It also shares out the places there, kept as one x position for each breed.
 * A pet that walks up reserves its place through GetActionStartPosition, while one that starts the
 * action directly takes the x where it already is. When a close-up ends, its controller calls
 * RemoveReference, which frees the place and drops the controller from the list.
 */
#include "game/activities/closeupwrapper.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "game/activities/closeupcontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/records/savedstats.h"
#include "game/shell/vanteleventsmanager.h"

namespace game {

using engine::Vec3;

namespace {
constexpr float kRoomForAPet = 1.5f;
constexpr int kStepsToEachSide = 5;
constexpr const char* kDiscovered = "close_up_snap_action_discovered";
}  // namespace

void CloseUpWrapper::Update() {
    if (!closeUpSnapAreaCollider) return;
    const Vec3 position = closeUpSnapAreaCollider->Position();
    // Just x follows the camera; height and depth stay as they were.
    closeUpSnapAreaCollider->SetPosition({engine::Camera::The().object().Position().x, position.y, position.z});
}

int CloseUpWrapper::GetAmountThatCanBeSpawned() const {
    return CLOSE_UP_LIMIT - static_cast<int>(spawnedCloseUpControllers.size());
}

// Does not look at the limit itself, so GetAmountThatCanBeSpawned has to be asked beforehand.
CloseUpController& CloseUpWrapper::Spawn() {
    auto& closeUp = *closeUpControllerPrefab->Instantiate(&object()).Get<CloseUpController>();
    closeUp.SetWrapper(*this);
    spawnedCloseUpControllers.push_back(&closeUp);
    return closeUp;
}

void CloseUpWrapper::RemovePet(CloseUpController& closeUp) {
    std::erase(spawnedCloseUpControllers, engine::Ref(&closeUp));
}

void CloseUpWrapper::RemoveReference(PetBehaviour& pet, CloseUpController& closeUp) {
    // The key is the breed, so two pets of one breed at the front would share a single entry.
    takenCloseUpPositions.erase(pet.GetBreed());
    RemovePet(closeUp);
}

void CloseUpWrapper::AssignPetToAction(PetBehaviour& pet) {
    CloseUpController& closeUp = Spawn();
    closeUp.AssignPetToAction(pet);
    pet.ChangeActionSequence(closeUp);
    // Asking for the position also reserves it, so the new controller gets the same answer when it
    // asks later.
    pet.Movement().WalkToTarget(GetActionStartPosition(pet));
}

void CloseUpWrapper::OnSnapPetToAction(PetBehaviour&) {
    if (SavedStats::MarkFirst(kDiscovered))
        VantelEventsManager::SendCustomEvent("Player Behavior", "Actions", "Close Up", kDiscovered,
                                             VantelEventsManager::kNoValue);
}

void CloseUpWrapper::ExecuteActionSequence(PetBehaviour& pet) {
    CloseUpController& closeUp = Spawn();
    closeUp.OnSnapPetToAction(pet);
    pet.ChangeActionSequence(closeUp);
    // Replaces a place reserved earlier and is not checked with IsFree. It is recorded before the
    // visit starts, so that FindPlace keeps other pets away from it.
    takenCloseUpPositions[pet.GetBreed()] = pet.object().Position().x;
    pet.SetOnlyState(PetState::Closeup);
    closeUp.ExecuteActionSequence(pet);
}

void CloseUpWrapper::ResetActionController(PetBehaviour& pet) {
    // Frees the place alone; the controller stays in the list until RemoveReference.
    takenCloseUpPositions.erase(pet.GetBreed());
}

// --- places along the edge -------------------------------------------------------------------------------------------

Vec3 CloseUpWrapper::GetActionStartPosition(PetBehaviour& pet) {
    auto place = takenCloseUpPositions.find(pet.GetBreed());
    // The first question settles the place. Later ones return the same x even if the camera has
    // moved, until the entry is erased.
    if (place == takenCloseUpPositions.end())
        place = takenCloseUpPositions.emplace(pet.GetBreed(), FindPlace(pet)).first;
    return {place->second, 0, pet.IsAdult() ? adultZPos : childZPos};
}

// The middle of the view, then further and further to both sides, the pet's own side first.
float CloseUpWrapper::FindPlace(const PetBehaviour& pet) const {
    const float middle = engine::Camera::The().ViewportToWorld({0.5f, 0, 0}).x;
    // The sign carries the pet's side. With the middle at 0, a gap of 2 and a pet on the right,
    // the order is 0, 2, -2, 4, -4 and so on to 10 and -10; for a pet on the left it is 0, -2, 2.
    const float step = pet.object().Position().x > middle ? minGapBetweenPets : -minGapBetweenPets;
    if (IsFree(middle)) return middle;
    for (int i = 1; i <= kStepsToEachSide; ++i)
        for (float x : {middle + static_cast<float>(i) * step, middle - static_cast<float>(i) * step})
            if (IsFree(x)) return x;
    // With all eleven places taken, the pet goes one step beyond the last on its own side, 12 in
    // that example, without a check.
    return middle + (kStepsToEachSide + 1) * step;
}

bool CloseUpWrapper::IsFree(float x) const {
    // Exactly 1.5 units apart still counts as taken, so minGapBetweenPets has to be larger than
    // that for neighbouring steps to be free together.
    return std::ranges::none_of(takenCloseUpPositions,
                                [x](const auto& taken) { return std::abs(taken.second - x) <= kRoomForAPet; });
}

void CloseUpWrapper::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("closeUpSnapAreaCollider", closeUpSnapAreaCollider);
    f("closeUpControllerPrefab", closeUpControllerPrefab);
    f("childZPos", childZPos);
    f("adultZPos", adultZPos);
    f("minGapBetweenPets", minGapBetweenPets);
}

}  // namespace game
