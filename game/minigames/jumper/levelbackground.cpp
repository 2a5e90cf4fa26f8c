/*
 * Stacks the worlds of a level from the bottom up and tells to which one a height belongs.
 * SpawnParallaxLayers works out a place for each layer from the one below, then creates objects
 * only for those near the level's platforms. GetPlatformEnvironment searches the same places, so
 * it needs that call first.
 */
#include "game/minigames/jumper/levelbackground.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/render/sortinggroup.h"

namespace game::jumper {

namespace {
constexpr float kStrongestParallax = 0.999f;
constexpr float kAround = 3;  // screens above and below the platforms, for tall windows and the bunny's hops
}  // namespace

void LevelBackground::SpawnParallaxLayers(float globalParallax, float globalParallaxIncrement, const LevelView& view) {
    float parallax = overrideGlobalParallaxParams ? parallaxMultiplier : globalParallax;
    float increment = overrideGlobalParallaxParams ? parallaxIncrement : globalParallaxIncrement;
    if (spawnWithNoParallax) parallax = increment = 0;
    // Keeps the topmost multiplier under 1 as long as the first one is: with 0.75 and five layers
    // the increment is at most 0.05, which makes 0.95 for the last.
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
        // For example, multiplier 0.75, a top below of 40, height 20 and half 5 give 0.25 * 40 +
        // 10 - 5 = 15.
        if (i > 0) place.y = (1 - place.multiplier) * places.back().TopPosition() + params.height / 2 - half;
        // Stored even if the layer is skipped below: the next one builds on it, and the lookup
        // pairs places with backgroundLayers by index.
        places.push_back(place);

        if (place.TopPosition() < view.from - kAround * view.screenHeight) continue;
        if (place.BottomPosition() > view.to + kAround * view.screenHeight) continue;
        engine::GameObject& world = engine::GameObject::Create(engine::ToString(params.environment), &object());
        auto& group = world.Add<engine::SortingGroup>();
        group.sortingLayer = "Background";
        group.sortingOrder = -static_cast<int>(i);  // what hangs down from the world above is hidden
        engine::GameObject& layer = engine::GameObject::Create("Layer", &world);
        layer.Add<ParallaxLayer>().Initialize(params, place, view.leftBound, view.rightBound);
    }
}

// The first world from below whose top, with its extension, reaches y wins, so a height right on
// the border belongs to the lower one. Above them all it is Dirt.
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
