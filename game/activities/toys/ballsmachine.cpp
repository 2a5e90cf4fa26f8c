/*
 * Shoots mini balls, either for a tap or at the end of a pet's animation, and keeps track of those
 * it has made. Both ways go through ShootBall, which calls SpawnBall, plays the shot and gives the
 * impulse; the caller then tells the ball whom it is for. The delay between shots applies to taps
 * alone. spawnedBalls is kept in order of age, so the limit is enforced from its front, and the
 * same list lets the balls hide and return with the machine.
 */
#include "game/activities/toys/ballsmachine.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/physics/rigidbody.h"
#include "engine/tween/tween.h"
#include "game/activities/toys/miniball.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/decor/decoritem.h"
#include "game/pets/petbehaviour.h"
#include "game/shell/extensionmethods.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

namespace {
constexpr std::size_t MAX_BALL_COUNT = 23;
constexpr float SHOOT_DELAY = 0.5f;  // seconds
constexpr int kPressTrack = 3;
}  // namespace

void BallsMachineController::Created() {
    Toy::Created();
    // The animation names are put together from the species: one that prints as "dog" gives
    // "idleDog" and "shootDog". SetToIdle needs them, so this must come before Started.
    const std::string species = ToUpperFirst(ToString(petSpecies));
    idleAnim = "idle" + species;
    shootAnim = "shoot" + species;
}

void BallsMachineController::Started() {
    SetToIdle();
}

void BallsMachineController::Enabled() {
    taps = objectDragController->onClick.Add(this, [this] { OnShootButtonClicked(); });
    // A ball can be gone while its entry is still in the list; dead entries are cleared out only
    // at the next shot.
    for (auto& ball : spawnedBalls)
        if (ball) ball->RevealBall();
}

// Its balls would be in the way of the party that puts it away.
void BallsMachineController::Disabled() {
    if (objectDragController) objectDragController->onClick.Remove(taps);
    for (auto& ball : spawnedBalls)
        if (ball) ball->HideBall();
}

void BallsMachineController::SetToIdle() {
    animationsController->SetAnimation(idleAnim, 0).SetLoop(true);
}

// --- balls -----------------------------------------------------------------------------------------------------------

void BallsMachineController::OnShootButtonClicked() {
    const float now = static_cast<float>(engine::Time::Now());
    // An assigned pet blocks the tap only while its state is the machine's own action, so one in
    // another state does not.
    const bool isWorked = assignedPet && assignedPet->GetCurrentState() == actionType;
    if (now < nextShotAvailableTime || isWorked) return;
    // After a shot at 10.0 a tap at 10.3 does nothing and one at 10.5 shoots again.
    nextShotAvailableTime = now + SHOOT_DELAY;
    animationsController->SetAnimation("button", kPressTrack);
    ShootBall().InitializeForRandomPet();
}

const engine::Ref<SkeletonSlotAttachment>& BallsMachineController::GetRandomAttachment() const {
    return engine::Random::Any(ItemsOf(miniBallAttachments, ThemeOf(decorItem)));
}

MiniBall& BallsMachineController::ShootBall() {
    MiniBall& ball = SpawnBall();
    // A second shot can come while the first is still animated; the track is emptied so that the
    // animation starts anew.
    if (animationsController->IsAnimationPlaying(shootTrack, shootAnim))
        animationsController->SetEmptyAnimation(shootTrack);
    animationsController->SetAnimation(shootAnim, shootTrack).SetOnComplete(this, [this] {
        // On a track of its own the finished shot would stay over the idle animation. On track 0
        // SetToIdle replaces it anyway.
        if (shootTrack != 0) animationsController->SetEmptyAnimation(shootTrack);
        SetToIdle();
    });
    // The force is turned with the muzzle, so rotating ballSpawnPos changes where the balls go.
    ball.Need<engine::Rigidbody>().AddImpulse(ballSpawnPos->Rotation() * engine::Vec3(shootPower, 0, 0));
    return ball;
}

MiniBall& BallsMachineController::SpawnBall() {
    engine::GameObject& made = ballPrefab->Instantiate(ballSpawnPos->Position(), engine::Vec3(0));
    made.SetLocalScale(made.LocalScale() * miniballScaleMult);
    MiniBall& ball = Existing(made.GetInChildren<MiniBall>(true));
    // With the default power of 6 this is 0.12 seconds, used both for growing and for how long the
    // ball keeps its sorting order at the cannon.
    const float seconds = shootPower * 0.02f;
    ball.AnimateScaleIn(seconds);
    ball.SetCorrectSortingOrderForCannon();
    engine::tween::Call(&ball, seconds, [&ball] { ball.ResetSortingOrder(); });
    // Has to come before the count, so that dead entries don't use up the limit, and before
    // DestroyOldestBall, which reads the entries without checking them.
    std::erase_if(spawnedBalls, [](const auto& old) { return !old; });
    spawnedBalls.emplace_back(&ball);
    if (spawnedBalls.size() > MAX_BALL_COUNT) DestroyOldestBall();
    return ball;
}

void BallsMachineController::DestroyOldestBall() {
    // Balls that are not free are passed over, so a younger one may go instead. If none is free
    // nothing is removed, and the list grows past MAX_BALL_COUNT.
    auto oldest =
        std::find_if(spawnedBalls.begin(), spawnedBalls.end(), [](const auto& ball) { return ball->IsFree(); });
    if (oldest == spawnedBalls.end()) return;
    (*oldest)->DisappearAndDestroySelf();
    // Taken out at once, so that a ball already disappearing is neither counted nor picked again.
    spawnedBalls.erase(oldest);
}

// --- a pet works it --------------------------------------------------------------------------------------------------

void BallsMachineController::ExecuteActionSequence(PetBehaviour& pet) {
    Begin(pet);
    pet.SetRotationToLookAt(object().Position());
    pet.Animations()
        .SetAnimation(pet.Names().toys.ballsMachine.toy0, 0)
        .SetOnComplete(this, [this, player = engine::Ref(&pet)] {
            // The pet may have left the machine during its animation; then there are no coins and
            // no ball.
            if (!IsUsedBy(*player)) return;
            Unlock();
            DropCoins(false);
            ShootBall().InitializeForSpecificPet(*player);  // which takes the pet over
        });
}

void BallsMachineController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("petSpecies", petSpecies);
    f("shootPower", shootPower);
    f("miniballScaleMult", miniballScaleMult);
    f("shootTrack", shootTrack);
    f("ballPrefab", ballPrefab);
    f("ballSpawnPos", ballSpawnPos);
    f("decorItem", decorItem);
    f("miniBallAttachments", miniBallAttachments);
}

}  // namespace game
