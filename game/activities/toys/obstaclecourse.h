#pragma once
// Bunnies run it, carried by a bone of the course.

#include "game/activities/toys/toy.h"

namespace engine {
class SkeletonAnimation;
}

namespace game {

class ObstacleCourseController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObject() override;

private:
    engine::Ref<engine::SkeletonAnimation> skeletonRenderer;
};

}  // namespace game
