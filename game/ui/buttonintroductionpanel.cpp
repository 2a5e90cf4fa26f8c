/*
 * Plays the introduction of a new button as one timed routine: the veil darkens, a copy grows,
 * flies to the real button and is replaced by it. The real button is active but transparent
 * meanwhile. The flag isIntroducing tells the click handler and Disabled whether the swap is still
 * to come, so that closing the panel early still leaves a visible button. The swap comes after
 * 0.35 + 0.3 + 1.4 = 2.05 seconds.
 */
#include "game/ui/buttonintroductionpanel.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/particlesystem.h"
#include "engine/render/trailrenderer.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/graphic.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulsate.h"
#include "game/ui/pulse.h"

namespace game {

using namespace engine;

namespace {

constexpr float kInitialDelay = 0.35f, kScaleInDuration = 0.3f, kFlyDuration = 1.4f;  // seconds
constexpr float kPulsateDuration = 0.3f, kPulsateScale = 1.3f;
constexpr int kStarsSortingOrder = 20;  // over the interface

void Play(const char* sound) {
    if (SoundsController* sounds = SoundsController::Instance()) sounds->PlayOnce(sound);
}

// The present scale is taken as the goal, so the object must have its full size when this is
// called. It is shrunk before it is switched on, or it would flash up at full size.
void GrowFromNothing(GameObject& object) {
    const Vec3 size = object.LocalScale();
    object.SetLocalScale(Vec3(0));
    object.SetActive(true);
    tween::Scale(object, size, kScaleInDuration);
}

void SetAlpha(GameObject& button, float alpha) {
    // The group is added on first use, so a button needs none in the scene.
    auto* group = button.Get<CanvasGroup>();
    (group ? *group : button.Add<CanvasGroup>()).alpha = alpha;
}

void OverrideSorting(GameObject& button, bool value) {
    if (auto* canvas = button.Get<Canvas>()) canvas->overrideSorting = value;
}

}  // namespace

// Whoever presses the new button at once has understood: the panel must not stay over what it opens.
void ButtonIntroductionPanel::Started() {
    finalUIButton->onClick.Add(this, [this] { object().SetActive(false); });
}

void ButtonIntroductionPanel::StartIntroductionSequence() {
    Play("SN-findBunnies-bunny-found");
    object().SetActive(true);
    finalUIButton->object().SetActive(true);
    // Invisible until ShowFinalButton sets the alpha back to 1.
    SetAlpha(finalUIButton->object(), 0);
    introductionButton->SetActive(false);
    closeButton->object().SetActive(false);
    isIntroducing = true;
    Start(Introduce());
}

void ButtonIntroductionPanel::OnPointerClick(PointerEvent&) {
    // Touches during the first 0.35 seconds, before the copy appears, are ignored, so that a stray
    // tap doesn't skip the whole introduction.
    if (introductionButton->IsActive() || !isIntroducing) object().SetActive(false);
}

Routine ButtonIntroductionPanel::Introduce() {
    auto& veil = Need<Graphic>();
    // The veil's own alpha is kept as the goal and set to 0 in one go: one of 0.6 fades from 0 to
    // 0.6.
    const float depth = std::exchange(veil.color.a, 0.f);
    tween::Fade(veil, depth, kInitialDelay);
    co_await Seconds(kInitialDelay);
    GrowFromNothing(*introductionButton);
    co_await Seconds(kScaleInDuration);

    // Hung on the copy's parent, not on the copy, or the burst would fly along with it.
    ShowStars(*introductionButton->Parent());
    if (auto* trail = introductionButton->GetInChildren<TrailRenderer>(true)) trail->object().SetActive(true);
    Play("SN-ui-new-room-button-fly");
    // The goal is read once at take-off, so the real button should stand still during the flight.
    // Both tweens share duration and easing, so place and size are reached together.
    tween::Move(*introductionButton, finalUIButton->object().Position(), kFlyDuration).Ease(Ease::InOutSine);
    tween::Scale(*introductionButton, finalUIButton->object().LocalScale(), kFlyDuration).Ease(Ease::InOutSine);
    co_await Seconds(kFlyDuration);

    // The copy has arrived with the same place and size, so the swap is not noticed.
    ShowFinalButton();
    // Lasts until the panel is disabled, which takes the sorting back.
    OverrideSorting(finalUIButton->object(), true);
    ShowStars(finalUIButton->object());
    Play("SN-ui-new-room-button-in-place");
    GrowFromNothing(closeButton->object());
    Pulse(finalUIButton->object(), kPulsateScale, kPulsateDuration / 2);
    co_await Seconds(kPulsateDuration);
    if (auto* pulsate = finalUIButton->Get<Pulsate>()) pulsate->StartPulsate(false);
}

void ButtonIntroductionPanel::ShowStars(GameObject& parent) {
    GameObject& stars = starsParticles->object().Clone(&parent);
    // For the second burst the copy is already switched off, but it still stands where it landed,
    // on the real button.
    stars.SetPosition(introductionButton->Position());
    stars.Need<ParticleSystem>().sortingOrder = kStarsSortingOrder;
    stars.SetActive(true);
}

void ButtonIntroductionPanel::ShowFinalButton() {
    // Cleared first of all, so that Disabled doesn't make the swap a second time.
    isIntroducing = false;
    introductionButton->SetActive(false);
    SetAlpha(finalUIButton->object(), 1);
}

void ButtonIntroductionPanel::Disabled() {
    if (isIntroducing) ShowFinalButton();  // taken away in mid-flight: the button must not stay invisible
    OverrideSorting(finalUIButton->object(), false);
}

void ButtonIntroductionPanel::Fields(FieldList& f) {
    Component::Fields(f);
    f("finalUIButton", finalUIButton);
    f("introductionButton", introductionButton);
    f("closeButton", closeButton);
    f("starsParticles", starsParticles);
}

void ButtonIntroductionPanel::Operations(OperationList& o) {
    Component::Operations(o);
    o("StartIntroductionSequence", &ButtonIntroductionPanel::StartIntroductionSequence);
}

}  // namespace game
