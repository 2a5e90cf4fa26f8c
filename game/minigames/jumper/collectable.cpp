/*
 * Takes a coin from its platform to the money panel, once. A touch by the player leads to Collect
 * straight away; a magnet first flies the coin to the bunny, and Collect follows on contact or at
 * the end of that flight, whichever comes first. The flags collected and magnetUsed keep either
 * way from running twice.
 */
#include "game/minigames/jumper/collectable.h"

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"
#include "game/animation/animationscontroller.h"
#include "game/minigames/jumper/levelmanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::jumper {

namespace {
constexpr const char* kCollectorTag = "Player";
constexpr float kFlight = 1;  // seconds
}  // namespace

void Collectable::TriggerEnter2D(engine::Collider2D& other) {
    if (other.object().tag == kCollectorTag) Collect();
}

void Collectable::Collect() {
    if (collected) return;
    collected = true;
    // A coin touched on its way to the bunny is still moved by that flight; left running, it would
    // pull against the one to the panel.
    engine::tween::Cancel(this);
    Leave();
    SoundsController::The().PlayOneShot("SN-coins-click", 0.4f);
    Vibrate(HapticDuration::Medium);
    FlyToMoneyPanel();
}

void Collectable::FlyToMoneyPanel() {
    // The money is handed over before the coin sets off, together with the flight time;
    // ShowArrival follows only when the coin lands.
    LevelManager::The().AddMoney(rewardAmount, kFlight);
    FlyTo(&LevelManager::The().GetCollectableFlyTarget()).OnComplete([this] {
        LevelManager::The().ShowArrival(rewardAmount);
        object().Destroy();
    });
}

void Collectable::CollectWithMagnet(const engine::GameObject& bunny) {
    if (magnetUsed || collected) return;
    magnetUsed = true;
    Leave();
    FlyTo(&bunny).OnComplete([this] { Collect(); });
}

void Collectable::Leave() {
    object().SetParent(nullptr);
    animControl->SetAnimation("active", 0).SetLoop(true);  // without its shadow
}

// Both ends of its way may move.
engine::Tween Collectable::FlyTo(engine::Ref<const engine::GameObject> target) {
    return engine::tween::Value(this, 0, 1, kFlight, [this, target, start = object().Position()](float share) {
        object().SetPosition(engine::Lerp(start, target->Position(), engine::Clamp01(share)));
    });
}

void Collectable::Fields(engine::FieldList& f) {
    f("rewardAmount", rewardAmount);
    f("animControl", animControl);
}

}  // namespace game::jumper
