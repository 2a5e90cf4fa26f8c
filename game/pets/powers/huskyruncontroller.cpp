/*
 * Runs the husky's snowball roll as a chain of animations on track 0: curling up, a looping roll,
 * then uncurling or a switch to being dragged. isRolling spans the roll and isEnding marks its
 * planned end, so that an interruption can be told from EndRoll's own change of animation.
 * AbortRoll is the common way out and resets both flags. Apart from that, the class switches one
 * eye by the way the pet faces and throws snow when a roll ends or is picked up.
 */
#include "game/pets/powers/huskyruncontroller.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/render/particlesystem.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {
constexpr const char* AUDIO_SNOWBALL_ROLL = "SN-dog-HuskyDog-snowballRoll";
// The eye has a track to itself, so that the animations set on track 0 do not replace it.
constexpr int kEyeTrack = 9;
}  // namespace

void HuskyRunController::Started() {
    petBehaviour->onPetRotation.Add(this, [this](Facing rotation) { OnPetRotated(rotation); });
}

// The eye on the far side has another colour.
void HuskyRunController::OnPetRotated(Facing rotation) {
    AnimationsController& animations = petBehaviour->Animations();
    if (rotation == Facing::Right)
        animations.SetAnimation(petBehaviour->Names().special.husky.switchEye, kEyeTrack).SetLoop(true);
    else
        animations.SetEmptyAnimation(kEyeTrack, 0);
}

// --- the roll ----------------------------------------------------------------------------------------------------

void HuskyRunController::SetToRoll() {
    // Sets the flag and tests its former value in one go: a second call during a roll changes
    // nothing.
    if (std::exchange(isRolling, true)) return;
    AnimationsController& animations = petBehaviour->Animations();
    const auto& husky = petBehaviour->Names().special.husky;
    // Shared by the curling up and the roll. Once EndRoll has set isEnding it does nothing, since
    // the interruption is then the planned change to snowballEnd.
    const auto giveUp = [this] {
        if (!isEnding) AbortRoll();
    };
    animations.SetAnimation(husky.snowballStart, 0).SetOnInterrupt(this, giveUp).SetOnComplete(this, [this, giveUp] {
        AnimationsController& rolling = petBehaviour->Animations();
        rolling.SetAnimation(petBehaviour->Names().special.husky.snowballRoll, 0)
            .SetLoop(true)
            .PlaySound(true, AUDIO_SNOWBALL_ROLL);
        // SetOnInterrupt would end with the first turn.
        rolling.GetCurrentTrackEntry()->onInterrupt.Add(this, [giveUp](engine::TrackEntry&) { giveUp(); });
    });
}

void HuskyRunController::EndRoll() {
    if (!isRolling || isEnding) return;
    // Must come before SetAnimation below: that call replaces the roll, and giveUp would otherwise
    // reset the flags and remove the event callback just added.
    isEnding = true;
    AnimationsController& animations = petBehaviour->Animations();
    animations.StopSounds();
    animations.AddEventHandleCallback(this, [this](const std::string& event) { HandleEvent(event); });
    animations.SetAnimation(petBehaviour->Names().special.husky.snowballEnd, 0)
        .SetOnInterrupt(this, [this] { AbortRoll(); })
        .SetOnComplete(this, [this] { AbortRoll(); });
}

// The roll counts as over when the snow flies, while snowballEnd is still playing.
void HuskyRunController::HandleEvent(const std::string& event) {
    if (event != "snowParticles") return;
    PlaySnowParticles();
    AbortRoll();
}

// One roll can come here twice, by the snow event and again when snowballEnd completes. It resets
// flags, callback and sounds but sets no animation, so the caller chooses what plays next.
void HuskyRunController::AbortRoll() {
    isRolling = isEnding = false;
    petBehaviour->Animations().RemoveEventHandleCallback(this);
    petBehaviour->Animations().StopSounds();
}

// Needs no event for the snow, as snowballEnd is not played: the spray is thrown at once, and the
// usual dragging loop follows the short interaction.
void HuskyRunController::ConvertToDrag() {
    AbortRoll();
    PlaySnowParticles();
    AnimationsController& animations = petBehaviour->Animations();
    animations.SetAnimation(petBehaviour->Names().special.husky.snowballUserInteraction, 0).SetOnComplete(this, [this] {
        petBehaviour->Animations().SetAnimation(petBehaviour->Names().care.userInteraction, 0).SetLoop(true);
    });
}

// --- the snow ------------------------------------------------------------------------------------------------------

void HuskyRunController::PlaySnowParticles() {
    Throw(frontSnowParticlesPrefab, frontSnowParticlesPos);
    Throw(backSnowParticlesPrefab, backSnowParticlesPos);
}

// A missing prefab or place means no snow on that side, without touching the other. For a pet
// facing left the sideways speed of each particle system is mirrored, so 3 becomes -3.
void HuskyRunController::Throw(engine::Ref<engine::Prefab> snow, engine::Ref<engine::GameObject> place) {
    if (!snow || !place) return;
    engine::GameObject& spray = snow->Instantiate(place->Position(), place->Euler());
    for (auto* particles : spray.GetAllInChildren<engine::ParticleSystem>(true)) {
        if (snowCollider) particles->collisionPlanes.push_back(snowCollider);
        if (petBehaviour->GetRotationEnum() == Facing::Left) particles->extraVelocity.x *= -1;  // it flies ahead
    }
}

// The three roll values are only handed out through the getters; this class does not move the pet
// itself.
void HuskyRunController::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
    f("frontSnowParticlesPrefab", frontSnowParticlesPrefab);
    f("backSnowParticlesPrefab", backSnowParticlesPrefab);
    f("frontSnowParticlesPos", frontSnowParticlesPos);
    f("backSnowParticlesPos", backSnowParticlesPos);
    f("snowCollider", snowCollider);
    f("rollSpeedMultiplier", rollSpeedMultiplier);
    f("rollAccelerationMultiplier", rollAccelerationMultiplier);
    f("rollStopDistance", rollStopDistance);
}

}  // namespace game
