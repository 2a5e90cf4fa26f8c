/*
 * Lets the dog pick things up and turns the bones through their pictures. Collectable handles the
 * touch: it checks the tag and CanBeCollected, calls the subclass's Collect, then shows the effect
 * and vanishes. The subclasses only pass the gain on to the movement or stats controller and play
 * a sound.
 */
#include "game/minigames/runner/collectables.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/minigames/runner/playerstatscontroller.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::runner {

void Collectable::TriggerEnter2D(engine::Collider2D& other) {
    if (collected || other.object().tag != "Dog" || !CanBeCollected()) return;
    // Set before anything else, because the object stays around during its collect animation and
    // another touch must not pay twice.
    collected = true;
    Collect();
    if (effect) effect->Instantiate(object().Position(), engine::Vec3(0));
    Vanish();
}

bool Collectable::CanBeCollected() const {
    return !MovementController::The().GetGameOver();
}

// Without an animation controller the object goes at once, otherwise when the animation has ended.
void Collectable::Vanish() {
    AnimationsController* animations = Get<AnimationsController>();
    if (!animations) return object().Destroy();
    animations->SetAnimation("collect", 0).SetOnComplete(this, [this] { object().Destroy(); });
}

void Collectable::Sound(const char* name, float volume) {
    SoundsController::The().PlayOneShot(name, MovementController::The().GetEffectsAudioSource(), volume);
}

void Collectable::Fields(engine::FieldList& f) {
    f("effect", effect);
}

void BoostCollectable::Collect() {
    Sound("SN-powerup-speed-pickup");
    MovementController::The().SetBoost();
}

void ShieldBoost::Collect() {
    Sound("SN-powerup-shield");
    MovementController::The().SetShield();
}

void LifeCollectable::Collect() {
    Sound("SN-powerup-life");
    PlayerStatsController::The().AddLife();
}

void CoinsCollectable::Collect() {
    PlayerStatsController::The().AddMoney(amount);
    PlayerStatsController::The().PlayBoneSound(isExtra ? "SN-collect-extra-bone" : "SN-collect-bone",
                                               isExtra ? 0.5f : 0.3f);
    if (isExtra) Vibrate(HapticDuration::Light);
}

void CoinsCollectable::Fields(engine::FieldList& f) {
    Collectable::Fields(f);
    f("amount", amount);
    f("isExtra", isExtra);
}

// Neighbours turn one after another, like a wave.
void CoinRotation::Started() {
    // With 8 pictures a bone at x 13.7 starts at picture 5 and one at 14.7 at picture 6. The
    // absolute value is needed because a negative float must not be cast to an unsigned type, and
    // the maximum avoids a remainder by zero.
    currentIndex = static_cast<std::size_t>(std::abs(object().Position().x)) % std::max<std::size_t>(coins.size(), 1);
}

void CoinRotation::Update() {
    timeSinceSpriteChange += engine::Time::Delta();
    if (timeSinceSpriteChange < spriteChangeFrequency) return;
    // Starts again from zero, so there is at most one change per frame: at 0.04 seconds a frame
    // and 0.1 a picture, every third frame.
    timeSinceSpriteChange = 0;
    currentIndex = (currentIndex + 1) % std::max<std::size_t>(coins.size(), 1);
    // Needs at least one picture by now, since at throws on an empty list.
    Need<engine::SpriteRenderer>().sprite = coins.at(currentIndex);
}

void CoinRotation::Fields(engine::FieldList& f) {
    f("coins", coins);
    f("spriteChangeFrequency", spriteChangeFrequency);
}

}  // namespace game::runner
