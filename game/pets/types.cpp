/*
 * Tells the engine which pet classes exist and under what names, components through Add and one
 * data asset through AddData. AddPetTypes has no logic beyond these calls, so a class is taken in
 * by including its header and adding one line.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/pets/actioncollidertrigger.h"
#include "game/pets/ballsmachinedata.h"
#include "game/pets/bedanimcontroller.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/companionspawner.h"
#include "game/pets/hatchcelebrationcontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petmood.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/petsleepuiposcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/tutorialpets.h"

// Defined under its qualified name, which needs an earlier declaration in namespace game. Class
// names in the body are therefore looked up in game without a prefix, while engine:: has to be
// written out.
void game::AddPetTypes() {
    engine::Add<ActionColliderTrigger>("ActionColliderTrigger");
    // Goes through Add like the components around it, whatever its name suggests.
    engine::Add<BallsMachineData>("BallsMachineData");
    engine::Add<BedAnimController>("BedAnimController");
    engine::Add<BedController>("BedController");
    engine::Add<CompanionSpawner>("CompanionSpawner");
    engine::Add<HatchCelebrationController>("HatchCelebrationController");
    engine::Add<PetCompanionController>("PetCompanionController");
    engine::Add<PetDragController>("PetDragController");
    engine::Add<PetGrowth>("PetGrowth");
    engine::Add<PetHatching>("PetHatching");
    engine::Add<PetMood>("PetMood");
    engine::Add<PetMovement>("PetMovement");
    engine::Add<PetNeeds>("PetNeeds");
    engine::Add<PetSleep>("PetSleep");
    engine::Add<PetSleepUIPosController>("PetSleepUIPosController");
    engine::Add<PetUiModule>("PetUiModule");
    // The base has an entry of its own beside the three tutorial pets derived from it.
    engine::Add<RoomPetBehaviour>("RoomPetBehaviour");
    engine::Add<TutorialBunny>("TutorialBunny");
    engine::Add<TutorialCat>("TutorialCat");
    engine::Add<TutorialDog>("TutorialDog");

    engine::AddData<BirthdayProgressionSO>("BirthdayProgressionSO");
}
