#pragma once
// The pets on the garden's podium, for saving.

#include <vector>

#include "game/records/identities.h"
#include "game/records/petdata.h"
#include "game/shell/monosingleton.h"

namespace game {

class SanctuaryPet;

class SanctuaryPetController : public MonoSingleton<SanctuaryPetController> {
public:
    struct PetDataContainer {
        PetData petData;
        Breed petBreed;
    };

    void AddPet(SanctuaryPet& pet);
    std::vector<PetDataContainer> GetPetDataContainers();  // with what they wear now

    void Created() override;

private:
    std::vector<engine::Ref<SanctuaryPet>> pets;
};

}  // namespace game
