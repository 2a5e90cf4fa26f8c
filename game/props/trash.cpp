/*
 * A piece of litter holds its record, sprite and coin amount, handed over once it has been
 * spawned, until a tap ends it. The tap pays the coins, has TrashController drop the record,
 * leaves a particle burst that wears the piece's own sprite, and destroys the object.
 */
#include "game/props/trash.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/props/trashcontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/wallet/coincontroller.h"

namespace game {

void Trash::SetTrashInformation(const TrashData& record, engine::Ref<engine::Sprite> look, int coins) {
    data = record;
    spriteRenderer->sprite = look;
    giveCoinsAmount = coins;
}

void Trash::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked()) return;
    // A further tap on a piece already destroyed must not pay the coins again.
    if (object().IsDestroyed()) return;
    const engine::Vec3 place = object().Position();
    Vibrate(HapticDuration::Light);
    SoundsController::The().PlayRandom("SN-bubbleShooter-hit-bush");
    CoinController::The().SpawnCoinsFromBox(giveCoinsAmount, giveCoinsAmount, place);
    TrashController::The().RemoveTrash(data);
    // The burst becomes a child of the piece's parent, since the piece itself is destroyed two
    // lines on.
    engine::GameObject& burst = destroyParticle->Instantiate(place, engine::Vec3(0), object().Parent());
    burst.Need<engine::ParticleSystem>().sprites.assign(1, spriteRenderer->sprite);
    object().Destroy();
}

void Trash::Fields(engine::FieldList& f) {
    f("spriteRenderer", spriteRenderer);
    f("destroyParticle", destroyParticle);
}

}  // namespace game
