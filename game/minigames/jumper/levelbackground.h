#pragma once
// The worlds behind a level, one above another. Each follows the camera at its own share of the camera's way, and comes
// into view just when the one below has left it.

#include <vector>

#include "game/minigames/jumper/parallaxlayer.h"

namespace game::jumper {

// What a level sees, in units.
struct LevelView {
    float screenHeight = 10;
    float leftBound = 0, rightBound = 0;  // edges of the screen
    float from = 0, to = 0;               // heights of the first and the last platform
};

class LevelBackground : public engine::Component {
public:
    void SpawnParallaxLayers(float globalParallax, float globalParallaxIncrement, const LevelView& view);
    Environment GetPlatformEnvironment(float y) const;  // at that height

    void Fields(engine::FieldList& f) override;

private:
    std::vector<BackgroundParams> backgroundLayers;  // from below
    bool spawnWithNoParallax = false;                // all of it stands still in the world
    bool overrideGlobalParallaxParams = false;       // by these two
    float parallaxMultiplier = 0.75f, parallaxIncrement = 0;
    std::vector<ParallaxPlace> places;  // of the layers, in the same order
};

}  // namespace game::jumper
