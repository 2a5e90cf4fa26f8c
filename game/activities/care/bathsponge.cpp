/*
 * Lets one finger drag the sponge. OnPointerDown remembers which pointer took it, and while it is
 * held Update cuts that pointer's screen ray with the plane through the resting place and puts the
 * sponge there. Lifting the finger, reaching too far and Disable all let go through
 * SetClicked(false), which starts the glide home and stops the sound. While Disable shrinks the
 * sponge, ignoreClicks turns presses and SetClicked away.
 */
#include "game/activities/care/bathsponge.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/spriterenderer.h"
#include "engine/ui/pointers.h"
#include "game/records/petstate.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/tutorialprogress.h"

namespace game {

using engine::Vec3;

namespace {
constexpr float kMoveTime = 0.5f;     // seconds
constexpr float kLongestArm = 4.35f;  // units from its place
constexpr double kWiggle = 14;        // degrees
const std::string kBrushing = "SN-bath-sponge-brushing";
}  // namespace

void BathSponge::Enabled() {
    // Disable leaves the scale at 0, so the sponge has to grow back to 1 when it is shown again.
    engine::tween::Cancel(object());
    engine::tween::Scale(object(), 1, kMoveTime).Ease(engine::Ease::OutCubic);
    rubbingHand->SetActive(!TutorialProgress::IsStageFinished(PetState::Bathing));
}

void BathSponge::Started() {
    initialPos = object().Position();
    planeNormal = object().DirectionToWorld({0, 0, 1});
    cam = engine::Camera::Main();
}

// --- the finger ------------------------------------------------------------------------------------------------------

void BathSponge::OnPointerDown(engine::PointerEvent& event) {
    // A second finger cannot take over a held sponge, so the id kept in finger stays that of the
    // holder.
    if (clicked || ignoreClicks) return;
    finger = event.id;
    CameraMovementController::HoldFor(finger);
    SetClicked(true);
}

void BathSponge::OnPointerUp(engine::PointerEvent& event) {
    if (event.id == finger) SetClicked(false);
}

void BathSponge::Update() {
    Wiggle();
    if (!clicked) return;
    // The reach is measured after the move: at 4.4 units from its place the sponge is let go, at
    // 4.3 it is still held.
    if (!FollowFinger() || engine::Distance(object().Position(), initialPos) > kLongestArm) {
        SetClicked(false);
        return;
    }
    SoundsController::The().PlayOnce(kBrushing, true, spongeAudioSource.Get());
}

// Until it is taken.
void BathSponge::Wiggle() {
    const double time = clicked ? 0 : engine::Time::Now();
    // The second factor is above zero for half of each 3.14 seconds, so the sponge swings twice in
    // about 1.57 seconds and then rests as long. A held sponge has time 0, which gives a turn of
    // 0.
    const double turn = kWiggle * std::sin(8 * time) * std::max(0., std::sin(2 * time));
    object().SetLocalEuler({0, 0, static_cast<float>(turn)});
}

bool BathSponge::FollowFinger() {
    engine::Ray ray = cam->ScreenToRay(engine::Pointer(finger).position);
    float steepness = glm::dot(ray.direction, planeNormal);
    // A ray almost parallel to the plane would make the division below blow up.
    if (std::abs(steepness) < 1e-6f) return false;
    // From 10 units in front of the plane with a steepness of -0.5 this is -10 / -0.5 = 20 units
    // along the ray. Zero or less means the plane is not ahead of the ray.
    float distance = glm::dot(initialPos - ray.origin, planeNormal) / steepness;
    if (distance <= 0) return false;
    object().SetPosition(ray.origin + ray.direction * distance);
    return true;
}

void BathSponge::SetClicked(bool state) {
    if (ignoreClicks) return;
    clicked = state;
    rubbingHand->SetActive(false);
    if (spongeBubble) {
        engine::tween::Cancel(spongeBubble);
        engine::tween::Fade(spongeBubble->Need<engine::SpriteRenderer>(), state ? 0.f : 1.f, kMoveTime)
            .Ease(engine::Ease::OutCubic);
    }
    // A glide still running would pull the sponge away from the finger that has just taken it.
    glideBack.Cancel();
    if (state) return;
    glideBack = engine::tween::Move(object(), initialPos, kMoveTime).Ease(engine::Ease::OutCubic);
    spongeAudioSource->Stop();
}

void BathSponge::Disable() {
    if (!object().IsActive() || ignoreClicks) return;
    // This has to come before ignoreClicks is set, or SetClicked would return at once and the
    // sponge would stay held.
    SetClicked(false);
    ignoreClicks = true;
    engine::tween::Cancel(object());
    engine::tween::Scale(object(), 0, kMoveTime).Ease(engine::Ease::OutCubic).OnComplete([this] {
        // Set outright, so that the next showing starts from the resting place however far the
        // glide got.
        object().SetPosition(initialPos);
        ignoreClicks = false;
        object().SetActive(false);
    });
}

void BathSponge::Fields(engine::FieldList& f) {
    f("spongeBubble", spongeBubble);
    f("spongeAudioSource", spongeAudioSource);
    f("rubbingHand", rubbingHand);
}

}  // namespace game
