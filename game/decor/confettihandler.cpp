/*
 * Runs one confetti piece from its idle loop through a single shot to its removal. The end of the
 * activation animation drives the rest: the piece leaves the controller's list, fades and is
 * destroyed later.
 */
#include "game/decor/confettihandler.h"

#include "engine/core/fields.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/decor/confetticontroller.h"
#include "game/presentation/animationscontroller.h"

namespace game {

using namespace engine;

namespace {
constexpr float kFadeTime = 0.5f, kTimeForTheLastFlakes = 4;  // seconds
}

void ConfettiHandler::Started() { animationsController->SetAnimation("idle", 0).SetLoop(true); }

void ConfettiHandler::ShootConfetti() {
    // The flag is set before anything plays, so a second call during the animation can't start
    // another shot.
    if (wasUsed) return;
    wasUsed = true;
    animationsController->PlaySound(false, "SN-confetti-explode");
    if (confettiParticles) confettiParticles->Play();
    animationsController->SetAnimation("activate", 0).SetOnComplete(this, [this] {
        if (auto* controller = ConfettiController::Instance()) controller->Remove(*this);
        tween::Fade(animationsController->GetSkeletonAnimation(), 0, kFadeTime);
        // Counted from the end of the animation, like the fade: the skeleton is invisible after
        // 0.5 seconds, and the particles have 3.5 more before the object goes with them.
        tween::Call(this, kTimeForTheLastFlakes, [this] { DestroyConfetti(); });
    });
}

void ConfettiHandler::PauseShooting() {
    if (confettiParticles) confettiParticles->Stop();
}

void ConfettiHandler::DestroyConfetti() { object().Destroy(); }

void ConfettiHandler::DisableEnableColliders(bool enabled) {
    if (colliders) colliders->SetActive(enabled);
}

// The position is read from the object at the call, so a piece that was moved reports its present
// place.
Confetti ConfettiHandler::GetData() const { return {data.type, object().Position()}; }

void ConfettiHandler::Fields(FieldList& f) {
    Component::Fields(f);
    f("type", data.type);
    f("animationsController", animationsController);
    f("confettiParticles", confettiParticles);
    f("colliders", colliders);
}

}  // namespace game
