/*
 * Carries a coin from its throw to its flight. Started gives the impulse, touching the ground
 * hands the coin from physics to tweens that bob it, and a tap or the timer in Update calls
 * CollectCoin, which passes it to CoinController. Once isCollected is set, the coin neither lands
 * nor counts down. Force ranges have to be overridden before Started, where the force is drawn.
 */
#include "game/wallet/coin.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/spriterenderer.h"
#include "engine/render/trailrenderer.h"
#include "engine/tween/tween.h"
#include "game/shell/activebranch.h"
#include "game/touch/customshadow.h"
#include "game/wallet/coincontroller.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

namespace {
constexpr float kFlightTrail = 0.2f, kShadowFade = 0.4f;  // seconds
}

void Coin::Started() {
    AddForce();
}

void Coin::AddForce() {
    auto draw = [](Vec2 range) { return engine::Random::Range(range.x, range.y); };
    float x = draw(forceRangeX), y = draw(forceRangeY), z = draw(forceRangeZ);
    // A z inside the band moves to its upper end: with a band of -0.3 to 0.3, a draw of 0.1
    // becomes 0.3.
    if (shouldExcludeZRange && z > excludeRangeZ.x && z < excludeRangeZ.y) z = excludeRangeZ.y;
    rb->AddImpulse({x, y, z});
}

void Coin::CollisionEnter(const engine::Collision& collision) {
    if (collision.other.object().tag == "Ground" && !rb->IsKinematic() && !isCollected) Land();
}

void Coin::Land() {
    rb->SetVelocity(Vec3(0));
    rb->SetAngularVelocity(Vec3(0));
    rb->SetKinematic(true);
    currentY = object().LocalPosition().y;
    engine::tween::MoveLocalY(object(), currentY + floatAmplitude, floatDuration)
        .Ease(engine::Ease::OutQuad)
        .OnComplete([this] { Float(); });
    if (customShadow) customShadow->SetFollowParent(false);
    if (trailRenderer) trailRenderer->emitting = false;
}

void Coin::Float() {
    // Starts at the top that Land reached, so with the default amplitude the coin swings between
    // currentY + 0.15 and currentY.
    engine::tween::MoveLocalY(object(), currentY, floatDuration).Ease(engine::Ease::InOutQuad).PingPong();
}

void Coin::Update() {
    // The countdown stands still during Dressup; a tap still collects.
    if (isCollected || ActiveBranch::Is(Branch::Dressup)) return;
    if (autoCollectTimer <= 0) CollectCoin(true);
    autoCollectTimer -= engine::Time::Delta();
}

void Coin::OnPointerDown(engine::PointerEvent&) {
    if (collectOnClick) CollectCoin(false);
}

void Coin::CollectCoin(bool isAutoCollected) {
    bool isFirst = !std::exchange(isCollected, true);
    // The bob has to stop before OnCoinClick starts the flight, or both would set the coin's
    // height.
    engine::tween::Cancel(object());
    rb->SetKinematic(true);
    CoinController::The().OnCoinClick(*this, isAutoCollected);
    // A second tap in flight reaches the controller again, but the changes below happen once;
    // sortingOrder would otherwise grow with each tap.
    if (!isFirst) return;
    if (customShadow) {
        customShadow->FadeOut(kShadowFade);
        customShadow->SetFollowParent(true);
    }
    if (trailRenderer) {
        trailRenderer->time = kFlightTrail;
        trailRenderer->emitting = true;
        trailRenderer->sortingOrder += 1;
    }
    visualSp->sortingOrder += 2;  // above the coins that lie, and above all trails
    if (auto* group = Get<engine::SortingGroup>()) group->SetEnabled(false);
}

void Coin::OverrideForceRanges(Vec2 x, Vec2 y, Vec2 z, bool excludeZ, Vec2 excludedZ) {
    forceRangeX = x;
    forceRangeY = y;
    forceRangeZ = z;
    shouldExcludeZRange = excludeZ;
    excludeRangeZ = excludedZ;
}

void Coin::Fields(engine::FieldList& f) {
    f("autoCollectTimer", autoCollectTimer);
    f("forceRangeX", forceRangeX);
    f("forceRangeY", forceRangeY);
    f("forceRangeZ", forceRangeZ);
    f("floatAmplitude", floatAmplitude);
    f("floatDuration", floatDuration);
    f("collectOnClick", collectOnClick);
    f("rb", rb);
    f("visualSp", visualSp);
    f("customShadow", customShadow);
    f("trailRenderer", trailRenderer);
    f("rewardAmount", rewardAmount);
}

}  // namespace game
