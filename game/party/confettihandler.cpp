#include "game/party/confettihandler.h"

#include "engine/core/fields.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/party/confetticontroller.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/soundscontroller.h"

namespace game {

using namespace engine;

namespace {
constexpr float kFadeTime = 0.5f, kTimeForTheLastFlakes = 4;  // seconds
}

void ConfettiHandler::Started() {
    animationsController->SetAnimation("idle", 0).SetLoop(true);
    animationsController->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "explode") confettiParticles->Play();
    });
}

void ConfettiHandler::ShootConfetti() {
    if (wasUsed) return;
    wasUsed = true;
    if (SoundsController* sounds = SoundsController::Instance())
        sounds->PlayOneShot("SN-confetti-" + ToLowerFirst(ToString(data.type)) + "-explosion",
                            animationsController->GetAudioSource(), 1);
    animationsController->SetAnimation("activate", 0).SetOnComplete(this, [this] {
        if (auto* controller = ConfettiController::Instance()) controller->Remove(*this);
        tween::Fade(animationsController->GetSkeletonAnimation(), 0, kFadeTime);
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

Confetti ConfettiHandler::GetData() const { return {data.type, object().Position()}; }

void ConfettiHandler::Fields(FieldList& f) {
    Component::Fields(f);
    f("confettiType", data.type);
    f("animationsController", animationsController);
    f("confettiParticles", confettiParticles);
    f("colliders", colliders);
}

}  // namespace game
