#pragma once
// A companion on its own little skateboard, towed by the dog: it passes every place as high as the dog did, so it jumps
// where the dog has jumped.

#include <deque>

#include "engine/core/component.h"
#include "engine/core/math.h"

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
    float HeightAt(float x);
    void ShowMove(float climb);
    void ShowRope();

    engine::Ref<engine::GameObject> dog, enginePos;  // the rope's end on the dog's board
    float distance = 2.3f;                           // behind the dog
    engine::Ref<engine::LineRenderer> line;
    engine::Ref<MinigameCompanionController> companion;
    std::deque<engine::Vec2> way;  // of the dog, for as long as the companion is behind
};

}  // namespace game::runner
