/*
 * Sets up one background layer and moves backgrounds by a share of the camera's way. Initialize
 * places the layer, fixes that place as its start, hangs the picture under it and, if there are
 * objects to spawn, builds a second follower beside it with its own share. After that LateUpdate
 * alone moves both, each from its own start.
 */
#include "game/minigames/jumper/parallaxlayer.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "game/minigames/jumper/backgroundobjects.h"

namespace game::jumper {

using engine::Random;
using engine::Vec3;

void ParallaxFollower::SetMultiplier(float value) {
    multiplier = value;
    // The start is read here, so the object has to be in place before this call; moving it later
    // has no effect, as LateUpdate sets the position anew from startPos.
    startPos = object().Position();
}

void ParallaxFollower::LateUpdate() {
    const Vec3 camera = engine::Camera::The().object().Position();
    object().SetPosition(startPos + Vec3(camera.x, camera.y, 0) * multiplier);
}

void ParallaxLayer::Initialize(const BackgroundParams& params, const ParallaxPlace& place, float leftBound,
                               float rightBound) {
    object().SetPosition({0, place.y, 0});
    SetMultiplier(place.multiplier);
    params.picture->Instantiate(&object());
    if (!params.objects.empty()) SpawnAdditionalLayer(params, place, leftBound, rightBound);
}

// From the height at which the screen's lower edge meets it when the layer comes in, to that of the upper edge when the
// layer leaves.
void ParallaxLayer::SpawnAdditionalLayer(const BackgroundParams& params, const ParallaxPlace& place, float left,
                                         float right) const {
    const float multiplier = place.multiplier - params.additionalLayerMultDiff;
    engine::GameObject& objects = engine::GameObject::Create(object().name + " Objects", object().Parent());
    // The objects hang beside the layer, not under it, or the layer's movement would be added to
    // their own.
    objects.Add<ParallaxFollower>().SetMultiplier(multiplier);
    // A point p shows at p + multiplier * camera, so the screen's lower edge meets (1 -
    // multiplier) * camera - screenOffset. For y 0, height 17.5, offset 5, a layer share of 0.5
    // and a difference of 0.1, the layer leaves at 27.5 and upper is 0.6 * 27.5 - 5 = 11.5; lower
    // is -11.5.
    const float upper = (1 - multiplier) * place.TopPosition() - place.screenOffset - params.topPadding;
    const float lower = (1 - multiplier) * place.BottomPosition() + place.screenOffset + params.botPadding;

    for (const AdditionalObject& wanted : params.objects) {
        // JoinRow returns the step to the next copy; it has to be positive, or y never reaches the
        // upper end.
        for (float y = lower; wanted.spawnFullRow && y < upper;)
            y += wanted.prefab->Instantiate({0, y, 0}, Vec3(0), &objects).Need<BackgroundObject>().JoinRow();
        for (int i = 0; i < wanted.amount; ++i) {
            const Vec3 somewhere(Random::Range(left, right), Random::Range(lower, upper), 0);
            const engine::GameObject& copy = wanted.prefab->Instantiate(somewhere, Vec3(0), &objects);
            ParticleBackgroundObject* particles = copy.Get<ParticleBackgroundObject>();
            if (!particles) continue;
            // One emitter covers the whole height and takes the amount as its own, so no second
            // copy is made.
            particles->Initialize(left, upper, lower, wanted.amount);
            break;
        }
    }
}

// --- authored values -------------------------------------------------------------------------------------------------

void AdditionalObject::Fields(engine::FieldList& f) {
    f("prefab", prefab);
    f("amount", amount);
    f("spawnFullRow", spawnFullRow);
}

void BackgroundParams::Fields(engine::FieldList& f) {
    f("picture", picture);
    f("height", height);
    f("environment", environment);
    f("environmentExtendHeight", environmentExtendHeight);
    f("connectWithPreviousLayer", connectWithPreviousLayer);
    f("additionalLayerMultDiff", additionalLayerMultDiff);
    f("topPadding", topPadding);
    f("botPadding", botPadding);
    f("objects", objects);
}

}  // namespace game::jumper
