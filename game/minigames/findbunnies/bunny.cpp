/*
 * Lets a hidden bunny be found once and then takes it to the magician's hat. A click sets
 * wasClicked, tells the level and starts the routine ComeHome, which claps, flies, shrinks and
 * lands by waiting between tweens. The level hears of the bunny at the click and again when it has
 * landed. Hints and the tutorial hand stand apart from this sequence.
 */
#include "game/minigames/findbunnies/bunny.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/minigames/findbunnies/cameramovementcontroller.h"
#include "game/minigames/findbunnies/levelmanager.h"
#include "game/minigames/findbunnies/magicianbunnycontroller.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::findbunnies {

using engine::Ease;
using engine::Seconds;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr int kFlyingOrder = 500;  // over the picture, its mask and the magician, behind the front of the hat
constexpr int kBody = 0;
constexpr float kSizeInHat = 0.17f;
constexpr float kBounceTime = 1, kFlightTime = 1.5f, kShrinkTime = 1;  // seconds
// kMagicDelay counts from the start of the clap, kCollectDelay and kShrinkDelay from the start of
// the flight, kRingDelay from the start of the hint.
constexpr float kMagicDelay = 0.2f, kCollectDelay = 0.1f, kShrinkDelay = 0.5f, kRingDelay = 1;

}  // namespace

void Bunny::Started() {
    skeletonAnimation = &Need<engine::SkeletonAnimation>();
    skeletonAnimation->State().Set(kBody, engine::Random::Chance(0.5f) ? "idle1" : "idle2", true);
}

// --- found -----------------------------------------------------------------------------------------------------------

void Bunny::OnPointerClick(engine::PointerEvent&) {
    LevelManager& level = LevelManager::The();
    if (wasClicked || engine::Input::TouchCount() > 2) return;
    // Such a click is dropped before wasClicked is set, so the bunny can still be found
    // afterwards.
    if (level.IsGamePaused() || CameraMovementController::The().GetBlockInput()) return;
    wasClicked = true;
    level.OnBunnyFound();
    HapticFeedbackController::The().Vibrate(HapticDuration::Medium);
    SoundsController::The().PlayOneShot("SN-findBunnies-bunny-found");
    ComeToTheFront();
    LeaveTrail();
    Start(ComeHome());
}

// What it hid behind can be touched where the bunny was, or is now.
void Bunny::ComeToTheFront() {
    Need<engine::SkeletonRenderer>().sortingOrder = kFlyingOrder;
    Need<engine::Collider2D>().SetEnabled(false);
}

void Bunny::LeaveTrail() {
    ps = LevelManager::The().GetBunniesFlyParticles()->Instantiate(&object()).Get<engine::ParticleSystem>();
    ps->shape = engine::EmitterShape::Outline;
    ps->outline = Need<engine::PolygonCollider2D>().Outline();
}

// Times from the click: magic at 0.2 seconds, flight from 1 to 2.5, shrinking from 1.5 to 2.5, so
// that it has its size for the hat just as it arrives.
engine::Routine Bunny::ComeHome() {
    skeletonAnimation->State().Set(kBody, "clap", false);
    tween::Scale(object(), object().LocalScale() * 1.1f, kBounceTime).Ease(Ease::OutElastic);
    co_await Seconds(kMagicDelay);
    MagicianBunnyController::The().PlayAnimation("Magic", false);
    co_await Seconds(kBounceTime - kMagicDelay);

    engine::Tween flight = FlyToUi();
    co_await Seconds(kCollectDelay);
    SoundsController::The().PlayOneShot("SN-findBunnies-bunny-collect");
    co_await Seconds(kShrinkDelay - kCollectDelay);
    Shrink();
    while (flight) co_await engine::NextFrame();
    Land();
}

// The hat goes along with the view, so its place is asked for all the way.
engine::Tween Bunny::FlyToUi() {
    const Vec3 from = object().Position();
    // A third of the distance scales the arc: 9 units away means 3 times the curve's value. It is
    // fixed at the start, while the way is measured anew in each step.
    const float height = glm::distance(from, LevelManager::The().GetBunnyTarget().Position()) / 3;
    return tween::Value(this, 0, 1, kFlightTime, [this, from, height](float progress) {
        const LevelManager& level = LevelManager::The();
        const Vec3 way = level.GetBunnyTarget().Position() - from;
        object().SetPosition(from + way * progress + Vec3(0, level.GetFlightHeight(progress) * height, 0));
    });
}

void Bunny::Shrink() {
    MagicianBunnyController::The().PerformHatAnimation(MagicianBunnyController::HatStep::Open);
    // A mirrored bunny has a negative x scale. Keeping the sign takes -0.5 to -0.17, where a plain
    // 0.17 would turn it over on the way.
    const float mirrored = std::copysign(kSizeInHat, object().LocalScale().x);
    tween::Scale(object(), Vec3(mirrored, kSizeInHat, kSizeInHat), kShrinkTime);
}

void Bunny::Land() {
    // The shrinking is due to end at the same moment as the flight, so whatever is left of it is
    // stopped before the bunny gets its place in the hat.
    tween::Cancel(object());
    MagicianBunnyController& magician = MagicianBunnyController::The();
    skeletonAnimation->State().Set(kBody, "found", true);
    SoundsController::The().PlayOneShot("SN-findMissing-click-item-correct", 0.5f);
    magician.PerformHatAnimation(MagicianBunnyController::HatStep::Catch);
    magician.PlayAnimation("Happy1", false);
    object().SetParent(&magician.GetBunnyHatPosTransform(), false);
    object().SetLocalPosition(Vec3(0));
    object().SetEuler(Vec3(0));
    // Without this the trail would go on while the hat carries the bunny along with the view.
    ps->rateOverDistance = 0;
    LevelManager::The().RemoveBunny(*this);
    LevelManager::The().EnableHintButton();
}

// --- hints -----------------------------------------------------------------------------------------------------------

void Bunny::EnableHint() {
    hintParticles->SetActive(true);
    // The ring gets no parent; it takes over the bunny's position once, a second after the
    // sparkles.
    tween::Call(this, kRingDelay, [this] { hintRingPrefab->Instantiate().SetPosition(object().Position()); });
}

void Bunny::DisableHint() {
    hintParticles->SetActive(false);
}

void Bunny::EnableTutorialHand() {
    if (tutorialHand) tutorialHand->SetActive(true);
}

void Bunny::DisableTutorialHand() {
    if (tutorialHand) tutorialHand->SetActive(false);
}

bool Bunny::TutorialHandActive() const {
    return tutorialHand && tutorialHand->IsActive();
}

void Bunny::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("hintParticles", hintParticles);
    f("tutorialHand", tutorialHand);
    f("hintRingPrefab", hintRingPrefab);
}

}  // namespace game::findbunnies
