#pragma once
// Loads the world map with strolling pets until the frame rate drops, sets them all in motion, and tunes the camera's
// flights to a house.

#include "engine/core/component.h"

namespace engine {
class Label;
}

namespace game {

class TestPetsPerformance : public engine::Component {
public:
    void AddControls(engine::GameObject& group);

    void StartWalk() const;
    static void Animate();  // each pet plays something

private:
    void AddAgent();
    void RemoveAgent();
    void ShowCount();

    engine::Ref<engine::Label> petCountText;
    bool leavesRides = false;  // when all are to walk
};

}  // namespace game
