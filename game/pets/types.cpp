#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/activities/care/bathsponge.h"
#include "game/activities/care/bedanimcontroller.h"
#include "game/activities/care/bedcontroller.h"
#include "game/companions/companiondragcontroller.h"
#include "game/companions/companionflying.h"
#include "game/companions/companionspawner.h"
#include "game/companions/companionwalking.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/companions/petcompanioncontroller.h"
#include "game/economy/coin.h"
#include "game/economy/coincontroller.h"
#include "game/party/birthdaysequencecontroller.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petsleepuiposcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/powers/bunnytexturerendercontroller.h"
#include "game/pets/powers/choceggspawnspecialaction.h"
#include "game/pets/powers/flyingcontroller.h"
#include "game/pets/powers/huskyruncontroller.h"
#include "game/pets/powers/huskyspecialpower.h"
#include "game/pets/powers/invisibilitycontroller.h"
#include "game/pets/powers/moodcloudcontroller.h"
#include "game/pets/powers/multibunnyclone.h"
#include "game/pets/powers/multibunnycontroller.h"
#include "game/pets/powers/portalcontroller.h"
#include "game/pets/powers/teleportcontroller.h"
#include "game/pets/tutorialpets.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "game/touch/scenedraginfo.h"
#include "game/types.h"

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
