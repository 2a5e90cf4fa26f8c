/*
 * Lets the player's collider take a power-up once, then hands over to the subclass.
 */
#include "game/minigames/jumper/powerup.h"

#include "engine/physics/collider2d.h"
#include "game/minigames/jumper/bunny.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::jumper {

namespace {
constexpr const char *kPlayerTag = "Player", *kPowerupTakeSound = "SN-jumper-magnet-pickup";
}

void Powerup::TriggerEnter2D(engine::Collider2D& other) {
    if (collected || other.object().tag != kPlayerTag) return;
    collected = true;
    // Set before PowerupTaken, so that the subclass can already use it. The flag above keeps a
    // second collider from taking it again.
    bunny = other.object().GetInParents<Bunny>();
    SoundsController::The().PlayOneShot(kPowerupTakeSound);
    Vibrate(HapticDuration::Heavy);
    PowerupTaken();
}

}  // namespace game::jumper
