#pragma once
// One world behind the level, and what drifts about in it, a little nearer to the player.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/minigames/jumper/environment.h"

namespace engine {
class Prefab;
}

namespace game::jumper {

// Where a layer stands and when it is seen. Heights are those of the camera.
struct ParallaxPlace {
    float multiplier = 0;  // share of the camera's way that it follows: 0 stands in the world, 1 on the screen
    float y = 0;           // of its middle, for a camera at 0
    float height = 0;
    float screenOffset = 0;  // half of the screen's height

    float TopPosition() const { return (y + height / 2 + screenOffset) / (1 - multiplier); }     // it leaves the screen
    float BottomPosition() const { return (y - height / 2 - screenOffset) / (1 - multiplier); }  // it comes in
    float PlatformTopPosition() const { return (y + height / 2) / (1 - multiplier); }  // its edge is in the middle
};

// Something in a layer, placed at random, or in a column from its lower to its upper end.
struct AdditionalObject {
    engine::Ref<engine::Prefab> prefab;
    int amount = 0;  // of particles: how many are born in 5 seconds
    bool spawnFullRow = false;
    void Fields(engine::FieldList& f);
};

struct BackgroundParams {
    engine::Ref<engine::Prefab> picture;
    float height = 17.5f;
    Environment environment = Environment::Dirt;
    float environmentExtendHeight = 0;  // it begins above the platforms' change
    bool connectWithPreviousLayer = false;
    float additionalLayerMultDiff = 0.1f;  // its objects follow the camera by so much less
    float topPadding = 0, botPadding = 0;  // without objects
    std::vector<AdditionalObject> objects;
    void Fields(engine::FieldList& f);
};

// Follows the camera with its share of the way.
class ParallaxFollower : public engine::Component {
public:
    void SetMultiplier(float value);  // from where the object stands now, for a camera at 0
    void LateUpdate() override;

private:
    float multiplier = 0;
    engine::Vec3 startPos{0};
};

class ParallaxLayer : public ParallaxFollower {
public:
    void Initialize(const BackgroundParams& params, const ParallaxPlace& place, float leftBound, float rightBound);

private:
    void SpawnAdditionalLayer(const BackgroundParams& params, const ParallaxPlace& place, float left,
                              float right) const;
};

}  // namespace game::jumper
