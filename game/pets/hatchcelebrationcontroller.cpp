/*
 * Runs one celebration at a time round a newly hatched pet. InitializeCelebration gives each
 * invited pet a place in petActions and sends it walking there; the guest stored in the place is
 * how later calls find where it stands and which way it faces. The celebration ends by timer, or
 * early when the hatched pet or the last guest drops out. Either way EndCelebration empties the
 * places and hands back the pets that are still with this controller.
 */
#include "game/pets/hatchcelebrationcontroller.h"

#include <algorithm>
#include <utility>

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/log.h"

namespace game {

void HatchCelebrationController::InitializeCelebration(RoomPetBehaviour& hatchedPet) {
    // GuestsFor leaves the hatched pet itself out of this list, so with fewer than two there is
    // nobody to invite.
    if (RoomPetBehaviour::PetsInRoom().size() < 2) return;
    // Has to come before GuestsFor, which measures distances from this object.
    object().SetPosition(hatchedPet.object().Position());  // the places lie round the egg
    Log::Message(Log::FormatString("Initializing hatch celebration sequence for {0}!", {hatchedPet.GetBreed()}));
    // This also empties the places, which the search for free ones below relies on.
    if (hatched) EndCelebration();  // of the one that hatched just before
    for (RoomPetBehaviour* guest : GuestsFor(hatchedPet)) {
        CelebrateAction* place = PlaceOf(nullptr);
        if (!place) break;
        // Entered before the pet changes its activity, because GetActionStartPosition and
        // ExecuteActionSequence find the place through it.
        place->guest = guest;
        guest->ChangeActionSequence(*this);
        guest->Movement().WalkToTarget(place->standPos->Position());
    }
    // Reached without any guests too: the hatched pet then celebrates alone.
    hatched = &hatchedPet;
    hatchedPet.ChangeActionSequence(*this);
    hatchedPet.SetState(PetState::HatchCelebration);
    PlayRandomAnimation(hatchedPet);
    // A timer left from an earlier celebration would cut this one short.
    celebration.Cancel();
    celebration = engine::tween::Call(this, CELEBRATION_LENGTH, [this] { EndCelebration(); });
}

// Nearest first.
std::vector<RoomPetBehaviour*> HatchCelebrationController::GuestsFor(const RoomPetBehaviour& hatchedPet) const {
    auto distance = [this](const RoomPetBehaviour* pet) {
        return engine::Distance(pet->object().Position(), object().Position());
    };
    std::vector<RoomPetBehaviour*> guests;
    for (auto& pet : RoomPetBehaviour::PetsInRoom())
        if (pet && pet != engine::Ref(const_cast<RoomPetBehaviour*>(&hatchedPet)) && pet->GetStage() != Stage::Baby &&
            !pet->IsBusy() && pet->CanPerformAction(PetState::HatchCelebration, PetState::WalkingToAction) &&
            distance(pet.Get()) < MAX_PET_DISTANCE)
            guests.push_back(pet.Get());
    // Places are given out in this order, so when they run out the farthest pets go without. Pets
    // equally far away keep their order in the room's list.
    std::stable_sort(guests.begin(), guests.end(), [&](auto* a, auto* b) { return distance(a) < distance(b); });
    return guests;
}

// The first free place for null.
HatchCelebrationController::CelebrateAction* HatchCelebrationController::PlaceOf(const PetBehaviour* pet) {
    auto found = std::find_if(petActions.begin(), petActions.end(),
                              [pet](const CelebrateAction& a) { return a.guest.Get() == pet; });
    // Null for a pet without a place, such as the hatched one. The pointer leads into petActions
    // and holds only as long as that list isn't resized.
    return found == petActions.end() ? nullptr : &*found;
}

engine::Vec3 HatchCelebrationController::GetActionStartPosition(PetBehaviour& pet) {
    CelebrateAction* place = PlaceOf(&pet);
    return place ? place->standPos->Position() : engine::Vec3(0);
}

void HatchCelebrationController::ExecuteActionSequence(PetBehaviour& pet) {
    // A pet without a place keeps its facing and just plays the animation.
    if (CelebrateAction* place = PlaceOf(&pet)) pet.SetRotation(place->rotation);
    PlayRandomAnimation(pet);
}

void HatchCelebrationController::PlayRandomAnimation(PetBehaviour& pet) {
    // Each animation starts another random one when it completes, so the length of the celebration
    // depends on the timer and not on the animations.
    pet.Animations().SetAnimation(pet.Names().hatchCelebration.GetRandom(), 0).SetOnComplete(&pet, [&pet] {
        PlayRandomAnimation(pet);
    });
}

void HatchCelebrationController::EndCelebration() {
    celebration.Cancel();
    for (CelebrateAction& place : petActions) {
        PetBehaviour* guest = place.guest.Get();
        // Emptied before the guest is handed back: should that call lead to ResetActionController,
        // the guest no longer has a place and isn't handed back twice.
        place.guest = nullptr;
        // A guest that has since moved on to another activity is left alone.
        if (!guest || guest->GetCurrentActionController() != this) continue;
        // A guest still on its way has nothing to finish, so its walk is cancelled; one that has
        // arrived finishes and walks off.
        if (guest->GetCurrentState() == PetState::WalkingToAction)
            guest->CancelActionSequence();
        else
            guest->OnActionFinish(OnActionFinishState::RandomizeWalk);
    }
    // Cleared before the call for the same reason as the places.
    PetBehaviour* pet = std::exchange(hatched, nullptr).Get();
    if (pet && pet->GetCurrentActionController() == this) pet->OnActionFinish(OnActionFinishState::RandomizeWalk);
}

// One guest less; without the hatched pet, or without guests, it is over for all.
void HatchCelebrationController::ResetActionController(PetBehaviour& pet) {
    bool wasHatched = hatched.Get() == &pet;
    if (wasHatched) hatched = nullptr;
    if (CelebrateAction* place = PlaceOf(&pet)) place->guest = nullptr;
    bool isEmpty =
        std::none_of(petActions.begin(), petActions.end(), [](const CelebrateAction& a) { return bool(a.guest); });
    // With two guests, the first to leave only frees its place; when the second leaves, no guest
    // remains and the hatched pet is let go too.
    if (wasHatched || isEmpty) EndCelebration();
}

void HatchCelebrationController::CancelPetGoingToAction(PetBehaviour* pet) {
    if (!pet) return;
    // The place is freed even if the pet already follows another controller; only a pet still with
    // this one has its sequence cancelled.
    if (CelebrateAction* place = PlaceOf(pet)) place->guest = nullptr;
    if (pet->GetCurrentActionController() == this) pet->CancelActionSequence();
}

void HatchCelebrationController::CelebrateAction::Fields(engine::FieldList& f) {
    // guest isn't listed, as it is filled in anew for each celebration.
    f("standPos", standPos);
    f("rotation", rotation);
}

void HatchCelebrationController::Fields(engine::FieldList& f) {
    ActionControllerBase::Fields(f);
    f("petActions", petActions);
}

}  // namespace game
