#pragma once
// A companion on its own little skateboard, towed by the dog: it passes every place as high as the dog did, so it jumps
// where the dog has jumped.

#include <deque>

#include "engine/core/component.h"

namespace engine {
class LineRenderer;
}

namespace game {
class MinigameCompanionController;
}

namespace game::runner {

class CompanionRope : public engine::Component {
public:
    void Tow(MinigameCompanionController& newCompanion);

    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    struct Place {
        float x, y;
        float climb;  // units per second
        bool rides;   // on the ground or on a platform
    };

    void FollowDog();
    Place Land(float x) const;
    float HeightAt(float x);
    void ShowMove(const Place& place);
    void ShowRope();

    engine::Ref<engine::GameObject> dog, enginePos;  // the rope's end on the dog's board
    float distance = 2.3f;                           // behind the dog
    engine::Ref<engine::LineRenderer> line;
    engine::Ref<MinigameCompanionController> companion;
    std::deque<Place> way;  // of the dog, from where the companion is
};

}  // namespace game::runner
