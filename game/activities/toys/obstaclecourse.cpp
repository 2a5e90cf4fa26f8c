/*
 * Sends a pet through a randomly drawn course, carried by the placeholder bone of the toy's
 * skeleton while the animations of course and pet run side by side.
 */
#include "game/activities/toys/obstaclecourse.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void ObstacleCourseController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> bunny = &pet;
    const auto& names = pet.Names().toys.bunnies.obstacleCourse;
    const int drawn = names.GetRandomIndex();
    Begin(pet);
    pet.EnableBoneFollower(*skeletonRenderer, "placeholder");
    // The second course, drawn as 1, is course2 for an adult and course2child for others.
    const std::string course = "course" + std::to_string(drawn + 1) + (pet.IsAdult() ? "" : "child");
    animationsController->SetAnimationWithPlaceholder(course, 0);
    pet.Animations().SetAnimation(names.GetByIndex(drawn), 0).SetOnComplete(this, [this, bunny] {
        // If the pet has left the course, this end must neither clear it nor finish a visit that
        // is over.
        if (!IsUsedBy(*bunny)) return;
        animationsController->SetEmptyAnimation(0);
        Finish(bunny);
    });
}

void ObstacleCourseController::ResetObject() {
    animationsController->SetEmptyAnimation(0);
    Unlock();
}

void ObstacleCourseController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("skeletonRenderer", skeletonRenderer);
}

}  // namespace game
