#include "game/minigames/jumper/levelbackground.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"

namespace game::jumper {

namespace {
constexpr float kStrongestParallax = 0.999f;
}

void LevelBackground::SpawnParallaxLayers(float globalParallax, float globalParallaxIncrement, const LevelView& view) {
    float parallax = overrideGlobalParallaxParams ? parallaxMultiplier : globalParallax;
    float increment = overrideGlobalParallaxParams ? parallaxIncrement : globalParallaxIncrement;
    if (spawnWithNoParallax) parallax = increment = 0;
    increment = std::min(increment, (1 - parallax) / static_cast<float>(backgroundLayers.size()));

    const float half = view.screenHeight / 2;
    for (std::size_t i = 0; i < backgroundLayers.size(); ++i) {
        const BackgroundParams& params = backgroundLayers[i];
        ParallaxPlace place{parallax + static_cast<float>(i) * increment, 0, params.height, half};
        if (i > 0 && params.connectWithPreviousLayer) place.multiplier = places.back().multiplier;
        if (place.multiplier >= 1) {
            engine::LogError(
                "Parallax multiplier cannot be >= 1, as the layer will 'run away' from the camera. "
                "Resetting to 0.999 ...");
            place.multiplier = kStrongestParallax;
        }
        if (i > 0) place.y = (1 - place.multiplier) * places.back().TopPosition() + params.height / 2 - half;
        places.push_back(place);

        // The bunny's hops show a little more than its platforms.
        if (place.TopPosition() < view.from - view.screenHeight) continue;
        if (place.BottomPosition() > view.to + view.screenHeight) continue;
        engine::GameObject& layer =
            engine::GameObject::Create("Layer " + engine::ToString(params.environment), &object());
        layer.Add<ParallaxLayer>().Initialize(params, place, view.leftBound, view.rightBound);
    }
}

Environment LevelBackground::GetPlatformEnvironment(float y) const {
    for (std::size_t i = 0; i < places.size(); ++i)
        if (y <= places[i].PlatformTopPosition() + backgroundLayers[i].environmentExtendHeight)
            return backgroundLayers[i].environment;
    return Environment::Dirt;
}

void LevelBackground::Fields(engine::FieldList& f) {
    f("backgroundLayers", backgroundLayers);
    f("spawnWithNoParallax", spawnWithNoParallax);
    f("overrideGlobalParallaxParams", overrideGlobalParallaxParams);
    f("parallaxMultiplier", parallaxMultiplier);
    f("parallaxIncrement", parallaxIncrement);
}

}  // namespace game::jumper
