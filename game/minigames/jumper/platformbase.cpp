/*
 * Runs a platform's life: it swings between the level's bounds, stops at the first touch, answers
 * the first landing and is hidden in the end. Initialize decides whether it moves, Started picks
 * the first side, and Update calls Move while shouldMove holds. The flags wasTouched and wasJumped
 * let each event count once, and wasTouched also ends a shake. Subclasses replace single steps,
 * such as Move or ShowLanding, and keep the rest.
 */
#include "game/minigames/jumper/platformbase.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/minigames/jumper/collectable.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::jumper {

namespace {
// With a width of 2 a landing less than 0.3 from the centre counts as the middle.
constexpr float kMiddle = 0.15f;  // of the width, to both sides
constexpr float kIsThere = 0.001f;
constexpr float kShakeWay = 0.023f, kShakeTime = 0.125f;
}  // namespace

void PlatformBase::Created() {
    particleGO->SetActive(false);
    width = col->WorldBounds().width;
}

void PlatformBase::Started() {
    // Initialize has to come first: shouldMove starts as false, and without a first target the
    // platform would head for x = 0.
    if (shouldMove) SetFirstMoveTarget();
}

void PlatformBase::Initialize(bool base, Environment newEnvironment) {
    isBase = base;
    shouldMove = !base;
    environment = newEnvironment;
    animControl->SetSkin(ToLowerFirst(engine::ToString(environment)) + SkinSuffix());
}

bool PlatformBase::IsVisible() const {
    return engine::Camera::The().Sees(object().Position());
}

// --- moving ----------------------------------------------------------------------------------------------------------

void PlatformBase::SetFirstMoveTarget() {
    const LevelGenerator& level = LevelGenerator::The();
    currentMoveTargetX = engine::Random::Chance(0.5f) ? level.GetLeftBound() : level.GetRightBound();
}

void PlatformBase::Update() {
    if (shouldMove) Move();
}

void PlatformBase::Move() {
    const LevelGenerator& level = LevelGenerator::The();
    if (!MoveTowards(currentMoveTargetX, level.GetPlatformSpeed() * speedMult)) return;
    // The exact comparison works because the target was copied from the same getter. Should the
    // bounds have changed meanwhile, the platform turns to the left one.
    const bool wasLeft = currentMoveTargetX == level.GetLeftBound();
    currentMoveTargetX = wasLeft ? level.GetRightBound() : level.GetLeftBound();
}

bool PlatformBase::MoveTowards(float x, float speed) {
    engine::Vec3 place = object().Position();
    // Only x changes, so whatever else moves the platform up or down is kept.
    place.x = engine::MoveTowards(place.x, x, speed * engine::Time::Delta());
    object().SetPosition(place);
    return std::abs(place.x - x) < kIsThere;
}

void PlatformBase::StartShake() {
    shouldMove = false;
    // A second chain of tweens on the same object would fight with the first.
    if (isShaking) return;
    isShaking = true;
    Shake(1);
}

void PlatformBase::Shake(float side) {
    // Asked again at each swing, so a touch or a new start of the movement ends the shake: the
    // last tween goes back to 0 and has no follower. Until then the sides alternate, 0.023 and
    // -0.023. The picture alone is shifted, not the platform's own position.
    isShaking = !shouldMove && !wasTouched;
    const float to = isShaking ? side * kShakeWay : 0;
    engine::Tween step = engine::tween::MoveLocalX(animControl->object(), to, kShakeTime);
    if (isShaking) step.OnComplete([this, side] { Shake(-side); });
}

// --- the bunny -------------------------------------------------------------------------------------------------------

void PlatformBase::OnPlatformTouched() {
    if (wasTouched) return;
    shouldMove = false;
    wasTouched = true;
    // The flag is set before the row hears of it, so a touch reported again meanwhile does
    // nothing.
    LevelGenerator::The().UpdateRow(*this);
}

void PlatformBase::OnPlatformJumped(engine::Vec2 jumpPoint) {
    if (wasJumped) return;
    wasJumped = true;
    // A base is marked as jumped on, but gets no landing animation, stars or sound.
    if (isBase) return;
    ShowLanding();
    // GetWidth is virtual, so subclasses with a fixed width are measured by that and not by the
    // collider.
    if (std::abs(jumpPoint.x - object().Position().x) >= kMiddle * GetWidth()) return;
    particleGO->SetActive(true);
    SoundsController::The().PlayOneShot("FX-star-pop");
    Vibrate(HapticDuration::Medium);
}

void PlatformBase::ShowLanding() {
    // The idle loop starts when the landing has played to its end.
    animControl->SetAnimation("land", 0).SetOnComplete(this,
                                                       [this] { animControl->SetAnimation("idle", 0).SetLoop(true); });
}

void PlatformBase::DestroySelf() {
    object().SetActive(false);
}

// --- what lies on it -------------------------------------------------------------------------------------------------

void PlatformBase::SpawnCoin() {
    // One coin at most, and none once a magnet has been placed, whichever call comes first.
    if (collectable || powerupSpawned) return;
    collectable = coinCollectable->Instantiate(collectableSpawnPoint.Get()).Get<Collectable>();
}

void PlatformBase::SpawnMagnetPowerup() {
    if (powerupSpawned) return;
    powerupSpawned = true;
    // A magnet takes the place of a coin that was spawned earlier.
    if (collectable) collectable->object().Destroy();
    magnetPowerup->Instantiate(collectableSpawnPoint.Get());
}

void PlatformBase::Fields(engine::FieldList& f) {
    f("animControl", animControl);
    f("col", col);
    f("particleGO", particleGO);
    f("collectableSpawnPoint", collectableSpawnPoint);
    f("coinCollectable", coinCollectable);
    f("magnetPowerup", magnetPowerup);
}

}  // namespace game::jumper
