/*
 * Runs one leap: a random variant is drawn, toy and pet play their animations for it together, and
 * a tween keeps the pet level with a bone of the toy. When the pet's animation completes, the
 * tween is cancelled and Finish is called; ResetObject brings the toy back to rest and unlocks it.
 */
#include "game/activities/toys/watertoy.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void WaterToyController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> player = &pet;
    const auto& names = pet.Names().toys.dogs.waterToy;
    const int drawn = names.GetRandomIndex();
    // Indexes start at 0, the toy's animations at 1: index 0 plays "waterToy1".
    const std::string animation = "waterToy" + std::to_string(drawn + 1);
    Begin(pet);
    PlayFromStart(animation, *placeholderBone);
    const float seconds = animationsController->GetAnimationDuration(animation);
    boneFollower = engine::tween::Value(this, 0.f, 1.f, seconds, [this, player](float) {
        if (!player || !IsUsedBy(*player)) return;
        // Just x comes from the bone; the pet keeps its own height and depth.
        engine::Vec3 place = player->object().Position();
        place.x = placeholderBone->Position().x;
        player->object().SetPosition(place);
    });
    pet.Animations().SetAnimation(names.GetByIndex(drawn), 0).SetOnComplete(this, [this, player] {
        boneFollower.Cancel();
        Finish(player);
    });
}

void WaterToyController::ResetObject() {
    boneFollower.Cancel();
    animationsController->SetEmptyAnimation(0);
    animationsController->SetToSetupPose();
    Unlock();
}

void WaterToyController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("placeholderBone", placeholderBone);
}

}  // namespace game
