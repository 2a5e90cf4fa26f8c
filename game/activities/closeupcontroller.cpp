/*
 * Leads one pet through a close-up, from standing up through the petting to its departure. The
 * coroutine Visit and the touch handlers meet in waitsForPetting: WaitForPetting sets it, and the
 * end of the interaction animation or a cancel clears it. The other shared state is visitor, set
 * together with the hearts and emptied by ResetObject. Leaving, a reset midway and a cancelled
 * walk all go through ResetObject, which also destroys this object.
 */
#include "game/activities/closeupcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "game/activities/closeupwrapper.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petmood.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/particlelifetimeevents.h"

namespace game {

using engine::Vec3;

namespace {

// About 11.4 units in a straight line, as 11.4 * 11.4 is about 130.
constexpr float MIN_DISTANCE_TO_CANCEL_CLOSE_UP = 130;  // squared
constexpr const char* HEART_PARTICLE_SOUND_EFFECT_NAME = "SN-heart-pop";
constexpr double HEART_PARTICLES_SOUND_EFFECT_COOLDOWN = 0.2;
constexpr double kHeard = 10;  // seconds; a pet that waits longer for a hand goes on silently

bool IsOutOfView(const PetBehaviour& pet) {
    const Vec3 way = engine::Camera::The().object().Position() - pet.object().Position();
    return glm::dot(way, way) >= MIN_DISTANCE_TO_CANCEL_CLOSE_UP;
}

}  // namespace

void CloseUpController::SetWrapper(CloseUpWrapper& value) {
    wrapper = &value;
}

// --- the pet comes ---------------------------------------------------------------------------------------------------

void CloseUpController::AssignPetToAction(PetBehaviour& pet) {
    SetUpHearts(pet);
}

void CloseUpController::OnSnapPetToAction(PetBehaviour& pet) {
    AssignPetToAction(pet);
    visitor->Mood().ResetCloseUpTimer();
}

Vec3 CloseUpController::GetActionStartPosition(PetBehaviour& pet) {
    return wrapper->GetActionStartPosition(pet);
}

// Runs when the pet is assigned and again when its action starts. The pet has to be a
// RoomPetBehaviour, since the result of the cast is used at once.
void CloseUpController::SetUpHearts(PetBehaviour& pet) {
    visitor = dynamic_cast<RoomPetBehaviour*>(&pet);
    hearts = visitor->Mood().GetHeartParticles();
    Vec3 place = hearts->object().LocalPosition();
    place.y = visitor->IsAdult() ? adultHeartsYPos : childHeartsYPos;
    hearts->object().SetLocalPosition(place);
    if (auto* events = hearts->Get<ParticleLifetimeEvents>())
        events->SubscribeToBornEvent(this, [this](const engine::Particle&) { PlayHeartSound(); });
    EmitHearts(initialHeartParticlesEmission);
}

void CloseUpController::EmitHearts(float perSecond) {
    if (!hearts) return;
    hearts->rateOverTime = perSecond;
    // Each change of rate starts the ten seconds of kHeard anew, so a touch makes the hearts heard
    // again after a long silent wait.
    heartsBegan = engine::Time::Now();
    if (perSecond > 0)
        hearts->Play();
    else
        hearts->Stop();
}

void CloseUpController::PlayHeartSound() {
    // At 12 hearts a second they are born about 0.083 seconds apart, so roughly every third one is
    // heard: 0.167 is still within the cooldown, 0.25 is past it.
    if (engine::Time::Now() - lastSoundEffectStartTime <= HEART_PARTICLES_SOUND_EFFECT_COOLDOWN) return;
    if (engine::Time::Now() - heartsBegan > kHeard) return;
    lastSoundEffectStartTime = engine::Time::Now();
    SoundsController::The().PlayRandom(HEART_PARTICLE_SOUND_EFFECT_NAME);
}

// --- petting ---------------------------------------------------------------------------------------------------------

void CloseUpController::ExecuteActionSequence(PetBehaviour& pet) {
    SetUpHearts(pet);
    Start(Visit(&pet));
}

engine::Routine CloseUpController::Visit(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().closeUp;
    bool stays = co_await Played(pet, names.stand);
    if (!stays) co_return;
    WaitForPetting();
    while (waitsForPetting && !IsOutOfView(*pet)) co_await engine::NextFrame();
    // A reset also clears waitsForPetting and so ends the loop above; the empty visitor tells that
    // case from a finished petting. This object is already being destroyed then, and nothing more
    // may be done for the pet.
    if (!visitor) co_return;
    if (waitsForPetting) {  // nobody looks at it any more
        Leave();
        co_return;
    }
    ShowJoy();
    stays = co_await Played(pet, names.idleReaction);
    if (!stays) co_return;
    EmitHearts(0);
    // From here on presses on the pet no longer reach OnPointerDown, which would still hold the
    // camera for them.
    closeUpCol->SetActive(false);
    stays = co_await Played(pet, names.down);
    if (stays) Leave();
}

void CloseUpController::WaitForPetting() {
    Vibrate(HapticDuration::Heavy);
    waitsForPetting = true;
    visitor->DisableUiModule();
    visitor->ActivatePettingTutorialHand();
    visitor->Animations().SetAnimation(visitor->Names().closeUp.idle1, 0).SetLoop(true);
    const Vec3 place = visitor->object().Position();
    closeUpCol->SetPosition({place.x, visitor->IsAdult() ? 0 : childColliderYPos, place.z});
    closeUpCol->SetActive(true);
}

void CloseUpController::OnPointerDown(engine::PointerEvent& event) {
    if (GameManager::InputShouldBeBlocked() || !visitor) return;
    // Comes before the test of waitsForPetting, so a finger that lands during the joy is held for
    // as well.
    CameraMovementController::HoldFor(event.id);
    if (!waitsForPetting) return;
    EmitHearts(actionHeartParticlesEmission);
    // OnPointerUp leaves this animation running, so one short press is enough to end the wait.
    // Pressing again before its end sets it anew.
    visitor->Animations().SetAnimation(visitor->Names().closeUp.idleInteraction, 0).SetOnComplete(this, [this] {
        waitsForPetting = false;
    });
}

void CloseUpController::OnPointerUp(engine::PointerEvent&) {
    if (!waitsForPetting || GameManager::InputShouldBeBlocked()) return;
    // The lower rate returns, though the wait goes on until the interaction animation completes.
    EmitHearts(initialHeartParticlesEmission);
    if (visitor) visitor->DisableTutorialHands();
}

void CloseUpController::ShowJoy() {
    visitor->EnableUiModule();
    visitor->DisableTutorialHands();
    EmitHearts(finalHeartParticlesEmission);
}

// --- the pet leaves --------------------------------------------------------------------------------------------------

void CloseUpController::Leave() {
    // Kept in a local because ResetObject empties visitor and destroys this object before the pet
    // is told.
    engine::Ref<RoomPetBehaviour> pet = visitor;
    ResetObject();
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void CloseUpController::CancelCloseUp() {
    waitsForPetting = false;
    closeUpCol->SetActive(false);
    EmitHearts(0);
    if (!visitor) return;
    visitor->EnableUiModule();
    visitor->DisableTutorialHands();
    if (auto* events = hearts->Get<ParticleLifetimeEvents>()) {
        // The particle system came from the pet and is not destroyed with this object, while the
        // born callback holds a pointer to it. It has to be gone before Destroy.
        events->RemoveBornEvents();
        events->RemoveDieEvents();
    }
}

void CloseUpController::ResetObject() {
    // An empty visitor means that the clean-up is already done or there was no pet, so a second
    // call does nothing.
    if (!visitor) return;
    CancelCloseUp();
    // Needs visitor for its breed, so it comes before visitor is emptied.
    wrapper->RemoveReference(*visitor, *this);
    visitor = nullptr;
    object().Destroy();
}

void CloseUpController::ResetObjectMidAction(PetBehaviour&) {
    ResetObject();
}

void CloseUpController::CancelPetGoingToAction(PetBehaviour*) {
    // Goes by assignedPet and not by the argument; without an assigned pet nothing happens.
    engine::Ref<PetBehaviour> pet = assignedPet;
    if (!pet) return;
    ResetObject();
    pet->CancelActionSequence();
}

void CloseUpController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("closeUpCol", closeUpCol);
    f("initialHeartParticlesEmission", initialHeartParticlesEmission);
    f("actionHeartParticlesEmission", actionHeartParticlesEmission);
    f("finalHeartParticlesEmission", finalHeartParticlesEmission);
    f("childColliderYPos", childColliderYPos);
    f("childHeartsYPos", childHeartsYPos);
    f("adultHeartsYPos", adultHeartsYPos);
}

}  // namespace game
