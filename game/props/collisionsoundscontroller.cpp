/*
 * Turns collisions into a sound and a light vibration, with a volume that falls by the number of
 * hits.
 */
#include "game/props/collisionsoundscontroller.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "game/decor/decoritem.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game {

void CollisionSoundsController::CollisionEnter(const engine::Collision&) {
    // The exchange comes first, so the first collision is used up even during a pause.
    if (!std::exchange(firstCollisionEntered, true) || GameManager::The().IsGamePaused()) return;
    if (decorItem && decorItem->ItemLockedByProgress()) return;
    // With 0.2 the hits sound at 1, 0.8, 0.6, 0.4 and 0.2; the sixth is silent.
    const float volume = 1 - hitVolumeReduce * static_cast<float>(consecutiveHits++);
    if (volume <= 0) return;
    SoundsController::The().PlayOneShot(soundName, source.Get(), volume);
    HapticFeedbackController::The().Vibrate(HapticDuration::Light, &object());
}

void CollisionSoundsController::Fields(engine::FieldList& f) {
    f("source", source);
    f("decorItem", decorItem);
    f("soundName", soundName);
    f("hitVolumeReduce", hitVolumeReduce);
}

}  // namespace game
