#pragma once
// Loads the world map with strolling pets until the frame rate drops, and sets them all in motion.

#include "engine/core/component.h"

namespace engine {
class Label;
}

namespace game {

class TestPetsPerformance : public engine::Component {
public:
    void AddControls(engine::GameObject& group);

    static void StartWalk();
    static void Animate();  // each pet plays something

private:
    void AddAgent();
    void RemoveAgent();
    void ShowCount();

    engine::Ref<engine::Label> petCountText;
};

}  // namespace game
