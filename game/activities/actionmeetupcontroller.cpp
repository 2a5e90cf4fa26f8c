/*
 * Pairs up pets, sends them to two points beside each other and lets them talk. The first pet
 * opens a pair in petMeetPairs and calls a partner to this same action; when the partner is
 * assigned it fills the open place and both walk. ExecuteActionSequence notes each arrival, and
 * after the second one TryToTalk either starts a Talk routine for each pet or has one of them move
 * closer. A pair leaves the list through Take, whether the talk ends or is given up.
 */
#include "game/activities/actionmeetupcontroller.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petuimodule.h"
#include "game/room/navmeshcontroller.h"
#include "game/room/walkboundsmanager.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

namespace {
constexpr int kHeadTrack = 1;
constexpr float kTalkTime = 3;  // seconds of each of the two things that a pet says
constexpr float kMaxDepthBetween = 0.55f, kMaxExtraDistance = 0.45f;
}  // namespace

// --- the two find each other -----------------------------------------------------------------------------------------

void ActionMeetupController::AssignPetToAction(PetBehaviour& pet) {
    if (!pet.IsAdult()) {
        pet.CancelActionSequence();
        return;
    }
    bool isPartner = false;
    for (PetMeetPair& pair : petMeetPairs) {
        if (pair.pet2 || pair.Holds(pet)) continue;
        pair.pet2 = &pet;
        SendToMeetingPoints(pair);
        isPartner = true;
    }
    if (isPartner) return;
    PetBehaviour* partner = pet.FindPetToInteractWith();
    if (!partner) {
        pet.CancelActionSequence();
        return;
    }
    // The open pair has to be in the list before the partner is called, because the partner's own
    // assignment looks for it there.
    petMeetPairs.push_back({&pet, {}});
    partner->SetWalkToAction(*this);
}

// The middle is kept xOffset away from the side bounds so that both points, one on each side of
// it, stay inside. With pets at x 0 and 4, an xOffset of 1 and wide bounds, the middle is 2 and
// they go to 1 and 3. The bounds must be at least 2 * xOffset wide, since std::clamp needs its
// lower limit not above the upper one.
void ActionMeetupController::SendToMeetingPoints(PetMeetPair& pair) {
    const Vec3 a = pair.pet1->object().Position(), b = pair.pet2->object().Position();
    const WalkBoundsManager& bounds = WalkBoundsManager::The();
    const Vec2 width = bounds.GetXClamp(), depth = bounds.GetZClamp();
    const Vec3 middle{std::clamp((a.x + b.x) / 2, width.x + xOffset, width.y - xOffset), (a.y + b.y) / 2,
                      std::clamp((a.z + b.z) / 2, depth.x, depth.y)};
    const Vec3 aside{a.x > middle.x ? xOffset : -xOffset, 0, 0};  // each keeps its side
    pair.pet1->Movement().WalkToTarget(middle + aside);
    pair.pet2->Movement().WalkToTarget(middle - aside);
}

Vec3 ActionMeetupController::GetActionStartPosition(PetBehaviour&) {
    throw std::logic_error("A meeting of pets has no start position");
}

void ActionMeetupController::ExecuteActionSequence(PetBehaviour& pet) {
    PetMeetPair* complete = nullptr;
    for (PetMeetPair& pair : petMeetPairs) {
        if (!pair.Holds(pet)) continue;
        (pair.pet1.Get() == &pet ? pair.pet1ReachedTarget : pair.pet2ReachedTarget) = true;
        pet.SetToIdle(false);
        if (pair.HasMet()) complete = &pair;
    }
    // Done after the loop, since TryToTalk may end in cancelling the meeting, which erases from
    // the list being walked through.
    if (complete) TryToTalk(*complete);
}

void ActionMeetupController::TryToTalk(PetMeetPair& pair) {
    const Vec3 between = pair.pet1->object().Position() - pair.pet2->object().Position();
    // They may have stopped short of their points. With an xOffset of 1, up to 2.45 apart in x and
    // 0.55 in z is close enough to talk.
    if (std::abs(between.z) > kMaxDepthBetween || std::abs(between.x) > 2 * xOffset + kMaxExtraDistance) {
        FindNewPlace(pair);
        return;
    }
    pair.pet1->SetRotationToLookAt(pair.pet2->object().Position());
    pair.pet2->SetRotationToLookAt(pair.pet1->object().Position());
    Start(Talk(pair.pet1, 0));
    Start(Talk(pair.pet2, 1));
}

// Tries the first pet on either side of the second, then the second on either side of the first,
// and takes the first place that works. If none of the four does, the meeting is cancelled.
void ActionMeetupController::FindNewPlace(PetMeetPair& pair) {
    const float beside = 2 * xOffset;
    for (float offset : {beside, -beside})
        if (MoveBeside(pair.pet1, pair.pet1ReachedTarget, *pair.pet2, offset)) return;
    for (float offset : {beside, -beside})
        if (MoveBeside(pair.pet2, pair.pet2ReachedTarget, *pair.pet1, offset)) return;
    CancelPetGoingToAction(pair.pet1.Get());
}

bool ActionMeetupController::MoveBeside(engine::Ref<PetBehaviour> pet, bool& reached, const PetBehaviour& other,
                                        float offset) {
    const Vec3 place = other.object().Position() + Vec3(offset, 0, 0);
    const auto [found, point] = NavMeshController::The().FindPositionWithinNavmesh(place, 1);
    // The spot counts only if the mesh returns exactly the x and z asked for; a point moved onto
    // the mesh would change the distance between the two. Height is ignored.
    if (!found || point.x != place.x || point.z != place.z) return false;
    // Only the pet that walks again loses its mark, so its arrival alone completes the pair and
    // leads to TryToTalk once more.
    reached = false;
    pet->SetOnlyState(PetState::WalkingToAction);
    pet->Movement().WalkToTarget(place);
    return true;
}

// --- talking ---------------------------------------------------------------------------------------------------------

// The first one tells something, the other one feels with it.
engine::Routine ActionMeetupController::Talk(engine::Ref<PetBehaviour> pet, int talkNumber) {
    pet->timeSinceLastInteractionWithPets = 0;
    if (talkNumber == 0)
        pet->GetUiModule()->EnableConversation();
    else
        pet->GetUiModule()->EnableEmojis();
    // The four talk animations are shared out by parity: number 0 plays entries 0 and 2, number 1
    // plays 1 and 3, while both routines run side by side.
    for (int entry = talkNumber; entry < 4; entry += 2) {
        const std::string talk = pet->Names().talk.GetByIndex(entry);
        pet->Animations().SetAnimation(talk, kHeadTrack).SetDuration(kTalkTime);
        const bool stays = co_await Played(pet);
        // If the animation didn't play through, the routine stops here and doesn't finish the
        // action for the pet.
        if (!stays) co_return;
    }
    StopTalking(*pet);
    // The routine that ends first removes the pair; for the other one Take finds nothing and
    // returns an empty pair, which is harmless.
    Take(*pet);
    pet->OnActionFinish(OnActionFinishState::RandomizeWalk);
}

void ActionMeetupController::StopTalking(PetBehaviour& pet) {
    pet.GetUiModule()->DisableConversation();
    pet.Animations().StopAnimationOnTrack(kHeadTrack);
    pet.Animations().SetToSetupPose();
    if (auto* companion = pet.GetAttachedCompanion()) companion->ResetAfterAction();
}

bool ActionMeetupController::PetMeetPair::Holds(const PetBehaviour& pet) const {
    return pet1.Get() == &pet || pet2.Get() == &pet;
}

// --- giving up -------------------------------------------------------------------------------------------------------

ActionMeetupController::PetMeetPair ActionMeetupController::Take(const PetBehaviour& pet) {
    const auto found = std::ranges::find_if(petMeetPairs, [&pet](const PetMeetPair& pair) { return pair.Holds(pet); });
    if (found == petMeetPairs.end()) return {};
    // Copied before the erase, which destroys the element that found points to.
    const PetMeetPair pair = *found;
    petMeetPairs.erase(found);
    return pair;
}

// The pair leaves the list first: letting a pet go may come back here.
void ActionMeetupController::CancelPetGoingToAction(PetBehaviour* pet) {
    if (!pet) return;
    const PetMeetPair pair = Take(*pet);
    // The second place may still be empty, and a member may have gone over to another action
    // meanwhile, which must not be cancelled from here.
    for (const auto& member : {pair.pet1, pair.pet2})
        if (member && member->GetCurrentActionController() == this) member->CancelActionSequence();
}

// Like CancelPetGoingToAction, but for pets that may already be talking: speech, head track and
// companion are put back before the action is cancelled.
void ActionMeetupController::ResetActionController(PetBehaviour& pet) {
    const PetMeetPair pair = Take(pet);
    for (const auto& member : {pair.pet1, pair.pet2}) {
        if (!member || member->GetCurrentActionController() != this) continue;
        StopTalking(*member);
        member->CancelActionSequence();
    }
}

void ActionMeetupController::ResetControllerMidAction(PetBehaviour& pet) {
    ResetActionController(pet);
}

void ActionMeetupController::Fields(engine::FieldList& f) {
    ActionWithoutObject::Fields(f);
    f("xOffset", xOffset);
}

}  // namespace game
