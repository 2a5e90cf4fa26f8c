#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/pets/bathsponge.h"
#include "game/pets/bedanimcontroller.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/birthdaysequencecontroller.h"
#include "game/pets/coin.h"
#include "game/pets/coincontroller.h"
#include "game/pets/companionflying.h"
#include "game/pets/companionspawner.h"
#include "game/pets/companionwalking.h"
#include "game/pets/flyingcontroller.h"
#include "game/pets/huskyruncontroller.h"
#include "game/pets/huskyspecialpower.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petsleepuiposcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/scenedraginfo.h"
#include "game/pets/teleportcontroller.h"
#include "game/pets/tutorialpets.h"

void game::AddPetTypes() {
    engine::Add<BathSponge>("BathSponge");
    engine::Add<BedAnimController>("BedAnimController");
    engine::Add<BedController>("BedController");
    engine::Add<BirthdaySequenceController>("BirthdaySequenceController");
    engine::Add<Coin>("Coin");
    engine::Add<CoinController>("CoinController");
    engine::Add<CompanionFlying>("CompanionFlying");
    engine::Add<CompanionSpawner>("CompanionSpawner");
    engine::Add<CompanionWalking>("CompanionWalking");
    engine::Add<FlyingController>("FlyingController");
    engine::Add<HuskyRunController>("HuskyRunController");
    engine::Add<HuskySpecialPower>("HuskySpecialPower");
    engine::Add<PetCompanionController>("PetCompanionController");
    engine::Add<PetDragController>("PetDragController");
    engine::Add<PetSleepUIPosController>("PetSleepUIPosController");
    engine::Add<PetUiModule>("PetUiModule");
    engine::Add<RoomPetBehaviour>("RoomPetBehaviour");
    engine::Add<TeleportController>("TeleportController");
    engine::Add<TutorialBunny>("TutorialBunny");
    engine::Add<TutorialCat>("TutorialCat");
    engine::Add<TutorialDog>("TutorialDog");
    engine::AddData<BirthdayProgressionSO>("BirthdayProgressionSO");
    engine::AddData<SceneDragInfoSO>("SceneDragInfoSO");
}
