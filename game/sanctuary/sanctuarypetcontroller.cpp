/*
 * Collects the pets that register through AddPet and, when the save step for pets elsewhere is
 * raised, asks each one for its current record and stores it.
 */
#include "game/sanctuary/sanctuarypetcontroller.h"

#include "game/sanctuary/sanctuarypet.h"
#include "game/shell/datahandler.h"

namespace game {

void SanctuaryPetController::Created() {
    MonoSingleton::Created();
    DataHandler::OnSave(SaveStep::PetsElsewhere).Add(this, [this] {
        // The key is made from the breed alone, so of two pets of one breed the one added later
        // would be kept.
        for (const PetDataContainer& pet : GetPetDataContainers()) DataHandler::SavePetData(pet.petBreed, pet.petData);
    });
}

void SanctuaryPetController::AddPet(SanctuaryPet& pet) {
    pets.emplace_back(&pet);
}

std::vector<SanctuaryPetController::PetDataContainer> SanctuaryPetController::GetPetDataContainers() {
    std::vector<PetDataContainer> records;
    for (const auto& pet : pets) records.push_back({pet->GetData(), pet->GetBreed()});
    return records;
}

}  // namespace game
