#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/pets/bathsponge.h"
#include "game/pets/bedanimcontroller.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/birthdaysequencecontroller.h"
#include "game/pets/bunnytexturerendercontroller.h"
#include "game/pets/choceggspawnspecialaction.h"
#include "game/pets/coin.h"
#include "game/pets/coincontroller.h"
#include "game/pets/companiondragcontroller.h"
#include "game/pets/companionflying.h"
#include "game/pets/companionspawner.h"
#include "game/pets/companionwalking.h"
#include "game/pets/flyingcontroller.h"
#include "game/pets/huskyruncontroller.h"
#include "game/pets/huskyspecialpower.h"
#include "game/pets/invisibilitycontroller.h"
#include "game/pets/minigamecompanioncontroller.h"
#include "game/pets/moodcloudcontroller.h"
#include "game/pets/multibunnyclone.h"
#include "game/pets/multibunnycontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petsleepuiposcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/portalcontroller.h"
#include "game/pets/sanctuarycompanioncontroller.h"
#include "game/pets/scenedraginfo.h"
#include "game/pets/teleportcontroller.h"
#include "game/pets/tutorialpets.h"

void game::AddPetTypes() {
    engine::Add<BathSponge>("BathSponge");
    engine::Add<BedAnimController>("BedAnimController");
    engine::Add<BedController>("BedController");
    engine::Add<BirthdaySequenceController>("BirthdaySequenceController");
    engine::Add<BunnyTextureRenderController>("BunnyTextureRenderController");
    engine::Add<ChocEggSpawnSpecialAction>("ChocEggSpawnSpecialAction");
    engine::Add<Coin>("Coin");
    engine::Add<CoinController>("CoinController");
    engine::Add<CompanionDragController>("CompanionDragController");
    engine::Add<CompanionFlying>("CompanionFlying");
    engine::Add<CompanionSpawner>("CompanionSpawner");
    engine::Add<CompanionWalking>("CompanionWalking");
    engine::Add<FlyingController>("FlyingController");
    engine::Add<HuskyRunController>("HuskyRunController");
    engine::Add<HuskySpecialPower>("HuskySpecialPower");
    engine::Add<InvisibilityController>("InvisibilityController");
    engine::Add<MapMoodCloudController>("MapMoodCloudController");
    engine::Add<MapPortalController>("MapPortalController");
    engine::Add<MinigameCompanionController>("MinigameCompanionController");
    engine::Add<MoodCloudController>("MoodCloudController");
    engine::Add<MoodCloudNeedBubbleEvents>("MoodCloudNeedBubbleEvents");
    engine::Add<MultiBunnyClone>("MultiBunnyClone");
    engine::Add<MultiBunnyController>("MultiBunnyController");
    engine::Add<PetCompanionController>("PetCompanionController");
    engine::Add<PetDragController>("PetDragController");
    engine::Add<PetSleepUIPosController>("PetSleepUIPosController");
    engine::Add<PetUiModule>("PetUiModule");
    engine::Add<PortalController>("PortalController");
    engine::Add<RoomPetBehaviour>("RoomPetBehaviour");
    engine::Add<SanctuaryCompanionController>("SanctuaryCompanionController");
    engine::Add<TeleportController>("TeleportController");
    engine::Add<TutorialBunny>("TutorialBunny");
    engine::Add<TutorialCat>("TutorialCat");
    engine::Add<TutorialDog>("TutorialDog");
    engine::AddData<BirthdayProgressionSO>("BirthdayProgressionSO");
    engine::AddData<SceneDragInfoSO>("SceneDragInfoSO");
}
