#include "game/minigames/stage/basepetsskincontroller.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/skeletongraphic.h"

namespace game {

void BasePetsSkinController::Created() {}
bool BasePetsSkinController::SkinExists(const std::string&, engine::SkeletonAnimation*) const {
    return false;
}
void BasePetsSkinController::SetPetSkins(const std::string&) {}

void BasePetsSkinController::Fields(engine::FieldList& f) {
    f("skeletonAnimationList", skeletonAnimationList);
    f("skeletonGraphicList", skeletonGraphicList);
    f("defaultPetSkin", defaultPetSkin);
    f("petSkin", petSkin);
}

}  // namespace game
