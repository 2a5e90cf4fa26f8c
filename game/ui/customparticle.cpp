/*
 * Gives a particle random looks once at its start, then lets tweens and Update carry it through
 * its life. It grows from nothing, turns at a steady speed, and after its lifetime fades out and
 * destroys its object.
 */
#include "game/ui/customparticle.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"

namespace game {

using namespace engine;

void CustomParticle::Started() {
    randomRotationDir = Random::Chance(0.5f) ? 1 : -1;
    rotationIntensity = Random::Range(rotationIntensityRange.x, rotationIntensityRange.y);
    const float size = Random::Range(sizeRange.x, sizeRange.y);
    const float lifetime = Random::Range(lifetimeRange.x, lifetimeRange.y);
    // Without sprites to choose from, the image keeps the one it has.
    if (!sprites.empty()) img->SetSprite(Random::Any(sprites));

    object().SetLocalScale(Vec3(0));
    tween::Scale(object(), size, scaleInTime);
    // The lifetime runs from the start and includes the growing: with 0.2 seconds of growth and a
    // lifetime of 1, the fade begins 0.8 seconds after full size.
    tween::Call(this, lifetime, [this] { DestroyParticle(); });
}

void CustomParticle::DestroyParticle() {
    // The object may go only when the fade is complete, or the particle would vanish at once.
    tween::Fade(*img, 0, fadeOutDuration).OnComplete([this] { object().Destroy(); });
}

void CustomParticle::Update() {
    Vec3 angles = object().LocalEuler();
    // At 90 degrees per second and direction -1, a frame of 0.02 seconds turns it by -1.8 degrees.
    angles.z += static_cast<float>(randomRotationDir) * rotationIntensity * Time::Delta();
    object().SetLocalEuler(angles);
}

void CustomParticle::Fields(FieldList& f) {
    Component::Fields(f);
    f("scaleInTime", scaleInTime);
    f("fadeOutDuration", fadeOutDuration);
    f("img", img);
    f("rotationIntensityRange", rotationIntensityRange);
    f("sizeRange", sizeRange);
    f("lifetimeRange", lifetimeRange);
    f("sprites", sprites);
}

}  // namespace game
