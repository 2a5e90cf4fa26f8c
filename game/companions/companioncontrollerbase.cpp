/*
 * Drives a companion that keeps to a pet: it idles, roams, talks, sleeps and dances, and shows a
 * mood meanwhile. currentState is what it does now, stateAfterWalking what it shall do on arrival;
 * OnTargetReached first returns to idling, then lets SetAction turn the wish into the state. The
 * animations lie on separate tracks, so that mood, accessory and special moves run beside the
 * body. CancelAllActions brings it back to plain idling from whatever it was doing, which a dance
 * needs before it starts. Enabled companions share one list, through which a tap on one takes the
 * hint away from the others.
 */
#include "game/companions/companioncontrollerbase.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sortinggroup.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/companionmovement.h"
#include "game/records/savedstats.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/facing.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr float SPECIAL_IDLE_COOLDOWN = 20, SOLO_ACTION_COOLDOWN = 5;  // seconds
// A track is replaced or emptied without touching the others: a dance on kSpecial leaves the
// idling on kBody running below it.
constexpr int kBody = 0, kMovement = 1, kAccessory = 2, EMOTION_TRACK = 3, kSpecial = 4;
constexpr float kBesidePet = 1;  // units
constexpr const char* kDanceClicked = "companion_dance_clicked";

engine::AppStatic<std::vector<engine::Ref<CompanionControllerBase>>> companionsInRoom;

}  // namespace

std::vector<engine::Ref<CompanionControllerBase>>& CompanionControllerBase::CompanionsInRoom() {
    return *companionsInRoom;
}

void CompanionControllerBase::Created() {
    OnTargetReached();
    animControl->SetAnimation("02accessory", kAccessory).SetLoop(true);
    // The timers start nearly full and at random: the first roaming comes after at most one second
    // of idling, the first special idle after at most four, and companions made together do not
    // move in step.
    timeSinceLastSoloAction = Random::Range(4.f, 5.f);
    timeSinceLastSpecialIdle = Random::Range(16.f, 20.f);
}

void CompanionControllerBase::Enabled() {
    auto& all = CompanionsInRoom();
    // Adds itself only if it is not listed yet, so that each companion stands in the list once.
    if (std::find(all.begin(), all.end(), engine::Ref(this)) == all.end()) all.emplace_back(this);
}

void CompanionControllerBase::Disabled() {
    std::erase(CompanionsInRoom(), engine::Ref(this));
}

// --- who it is -------------------------------------------------------------------------------------------------------

AnimationsController& CompanionControllerBase::Animations() const {
    return *animControl;
}

bool CompanionControllerBase::IsTierThree() const {
    // The test rests on the numbers of the enum: values 3, 6 and 9 pass, 4 does not. A breed put
    // in between would shift the tiers of those after it.
    return breed != CompanionBreed::None && static_cast<int>(breed) % 3 == 0;
}

bool CompanionControllerBase::IsState(std::initializer_list<PetState> states) const {
    return std::find(states.begin(), states.end(), currentState) != states.end();
}

bool CompanionControllerBase::IsEmotion(std::initializer_list<CompanionEmotion> emotions) const {
    return std::find(emotions.begin(), emotions.end(), emotion) != emotions.end();
}

void CompanionControllerBase::SetBreedAndSkin(CompanionBreed newBreed) {
    animControl->SetSkin(ToLowerFirst(ToString(newBreed)));
    // Set before SetParticlesState, which asks the breed whether there are sparkles to show.
    breed = newBreed;
    SetParticlesState(true);
}

void CompanionControllerBase::Say(const std::string& mood) const {
    const std::string& rig = animControl->GetSkeletonAnimation().rig->name;
    // Takes what follows the last slash. Without a slash rfind gives npos, and npos + 1 is 0, so
    // the whole name is kept. A rig "a/b" with the mood "sad" asks for "SN-companion-b-sad".
    const std::string kind = rig.substr(rig.rfind('/') + 1);
    SoundsController::The().PlayRandomOneShot("SN-companion-" + kind + "-" + mood, animControl->GetAudioSource());
}

// --- what it does by itself ------------------------------------------------------------------------------------------

void CompanionControllerBase::ChooseIdleAction() {
    // The timers at the end are reached only past these two checks, so they stand still while the
    // pet is busy, while the companion does something else or has a wish, and while it is sad or
    // sleepy. It adds the time of one frame and thus counts on being called once in each.
    if (!IsPetIdling() || currentState != PetState::Idling) return;
    if (stateAfterWalking != PetState::None || !IsEmotion({CompanionEmotion::None, CompanionEmotion::Happy})) return;
    // If both are due, the special idle goes first and the roaming waits for a later call.
    if (timeSinceLastSpecialIdle >= SPECIAL_IDLE_COOLDOWN) {
        PlaySpecialAnimation();
        timeSinceLastSpecialIdle = 0;
    } else if (timeSinceLastSoloAction >= SOLO_ACTION_COOLDOWN) {
        StartRoaming();
        timeSinceLastSoloAction = 0;
    }
    timeSinceLastSpecialIdle += engine::Time::Delta();
    timeSinceLastSoloAction += engine::Time::Delta();
}

void CompanionControllerBase::PlaySpecialAnimation() {
    animControl->SetEmptyAnimation(kSpecial);
    SetAnimation("04specialIdle", kSpecial);
    Say("talk");
}

void CompanionControllerBase::SetAnimation(const std::string& name, int track) {
    // At the end the special track is emptied so that the idling shows again, and OnTargetReached
    // takes up a wish that has come in the meantime.
    animControl->SetAnimation(name, track).SetOnComplete(this, [this] {
        animControl->SetEmptyAnimation(kSpecial);
        OnTargetReached();
    });
}

void CompanionControllerBase::StartRoaming() {
    currentState = PetState::Roaming;
    // A random point around the followed one, not around the companion, so that repeated walks do
    // not lead it further and further away. Distance 2 and angle 90 give a goal 2 units along z,
    // at the same height.
    float distance = Random::Range(0.f, maxRoamDistance);
    float angle = static_cast<float>(Random::Range(0, 360)) * engine::kPi / 180;
    moveController->MoveTo(GetFollowTransform()->Position() +
                           Vec3(distance * std::cos(angle), 0, distance * std::sin(angle)));
}

void CompanionControllerBase::OnTargetReached() {
    // Must come first: SetAction does nothing while the state is still Roaming.
    SetToIdle();
    if (stateAfterWalking != PetState::None) SetAction();
}

// Resets the state, the body and the movement track. The wish, the mood and the special track stay
// as they are.
void CompanionControllerBase::SetToIdle() {
    currentState = PetState::Idling;
    animControl->SetAnimation("01secondaryMovement", kMovement).SetLoop(true);
    animControl->SetAnimation("00idle", kBody).SetLoop(true);
    animControl->SetCurrentTrackTimeScale(1);
}

void CompanionControllerBase::SetAction() {
    if (!IsState({PetState::DressUp, PetState::Idling})) return;  // it is done on arrival
    if (stateAfterWalking == PetState::InteractingWithPets) {
        currentState = PetState::InteractingWithPets;
        animControl->SetAnimation("00talk" + std::to_string(Random::Range(1, 5)), kBody).SetLoop(true);
        Say("talk");
        SetRotation(GetPetRotation());
    } else if (stateAfterWalking == PetState::Sleeping) {
        // Returns without clearing the wish, so that the next arrival tries again.
        if (IsLeftBehind()) return;  // it flies to its pet first
        SetToSleeping();
    }
    stateAfterWalking = PetState::None;
}

// A flyer sleeps where it is; a walker jumps to its pet.
bool CompanionControllerBase::IsLeftBehind() {
    // The followed point is brought up to date before it is measured. Exactly one unit still
    // counts as beside the pet.
    UpdateBoneFollower();
    return !IsWalker() &&
           engine::Distance(companionMovementContainer->Position(), GetFollowTransform()->Position()) > kBesidePet;
}

void CompanionControllerBase::FinishAction() {
    // Unlike OnTargetReached, this drops the wish instead of acting on it.
    stateAfterWalking = PetState::None;
    SetToIdle();
}

void CompanionControllerBase::CancelAllActions() {
    jump.Stop();
    // Ends the simulated movements, whose tweens belong to this companion.
    engine::tween::Cancel(this);
    stateAfterWalking = PetState::None;
    if (!animControl->GetCurrentAnimationName(kSpecial).empty()) animControl->SetEmptyAnimation(kSpecial);
    // Asked before SetToIdle, which overwrites the state and with it the knowledge that there is a
    // bed to leave.
    if (currentState == PetState::Sleeping) LeaveBed();
    if (moveController) moveController->CancelMoving();
    SetToIdle();
}

// --- moods -----------------------------------------------------------------------------------------------------------

void CompanionControllerBase::SetToHappy() {
    ShowEmotion(CompanionEmotion::Happy, "03happy" + std::to_string(Random::Range(1, 3)));
}
void CompanionControllerBase::SetToSad() {
    ShowEmotion(CompanionEmotion::Sad, "03sad");
}
void CompanionControllerBase::SetToSleepy() {
    ShowEmotion(CompanionEmotion::Sleepy, "03sleepy");
}

void CompanionControllerBase::ShowEmotion(CompanionEmotion newEmotion, const std::string& animation) {
    // The same mood does not start again while its animation runs, so repeated calls keep the
    // variant chosen first. If the track was emptied, it is shown anew.
    bool isShown = emotion == newEmotion && !animControl->GetCurrentAnimationName(EMOTION_TRACK).empty();
    const CompanionEmotion before = std::exchange(emotion, newEmotion);
    if (isShown) return;
    animControl->SetAnimation(animation, EMOTION_TRACK).SetLoop(true);
    if (newEmotion == CompanionEmotion::Sad) Say("sad");
    // The first mood after None stays silent if it is happy: from Sad to Happy is heard, from None
    // to Happy is not. Sad is heard in either case.
    if (newEmotion == CompanionEmotion::Happy && before != CompanionEmotion::None) Say("happy");
}

// --- dancing ---------------------------------------------------------------------------------------------------------

void CompanionControllerBase::StartDancing() {
    // Has to precede the new state, as it ends in SetToIdle and would turn Dancing back into
    // Idling.
    CancelAllActions();
    currentState = PetState::Dancing;
    animControl->SetAnimation(Random::Chance(0.5f) ? "04dance" : "04specialIdle", kSpecial).SetLoop(true);
    TryEnableTapHint();
}

void CompanionControllerBase::EndDancing() {
    currentState = PetState::Idling;
    // The idling on the lower tracks has run on since StartDancing, so emptying this one is enough
    // to show it.
    animControl->SetEmptyAnimation(kSpecial);
    DisableTapHint();
}

void CompanionControllerBase::TryChangeDanceAnimn() {
    if (currentState != PetState::Dancing) return;
    ChangeDanceAnim();
    TryDisableTapHint();
}

void CompanionControllerBase::ChangeDanceAnim() {
    bool dances = animControl->GetCurrentAnimationName(kSpecial) == "04dance";
    animControl->SetAnimation(dances ? "04specialIdle" : "04dance", kSpecial).SetLoop(true);
}

void CompanionControllerBase::TryEnableTapHint() {
    if (tapHintHand && SavedStats::GetStat(kDanceClicked) == 0) tapHintHand->SetActive(true);
}

void CompanionControllerBase::TryDisableTapHint() {
    // The click is saved once for all companions, so the first one takes the hint from everyone in
    // the room. A companion without a hand leaves before the click is marked.
    if (!tapHintHand || !SavedStats::MarkFirst(kDanceClicked)) return;
    for (auto& companion : CompanionsInRoom())
        if (companion) companion->DisableTapHint();
}

void CompanionControllerBase::DisableTapHint() {
    if (tapHintHand) tapHintHand->SetActive(false);
}

// --- place -----------------------------------------------------------------------------------------------------------

void CompanionControllerBase::SetRotation(Facing direction) {
    if (direction != Facing::None) animControl->object().SetEuler(PictureEuler(direction));
}

void CompanionControllerBase::SetRotationToLookAt(Vec3 position) {
    // Rounded to four decimals, so that a tiny difference does not turn the companion: from x 1 to
    // 1.00004 the distance becomes 0 and it faces left, from 1 to 3 it is -2 and it faces right.
    double distance = std::nearbyint((double(companionMovementContainer->Position().x) - position.x) * 10000) / 10000;
    SetRotation(distance >= 0 ? Facing::Left : Facing::Right);
}

void CompanionControllerBase::UpdateBoneFollower() {
    if (boneFollower) boneFollower->Follow();
}

engine::Ref<engine::GameObject> CompanionControllerBase::GetFollowTransform() const {
    // Null without a bone follower; whoever takes the position from it, as StartRoaming does,
    // needs a companion that has one.
    return boneFollower ? &boneFollower->object() : nullptr;
}

void CompanionControllerBase::SetWalkToPos(Vec3 position) {
    // Moves the point that is followed, not the companion itself.
    GetFollowTransform()->SetPosition(position);
}

void CompanionControllerBase::TeleportToPet(bool ignoreAgent) {
    UpdateBoneFollower();
    // The sparkles are off during the jump, as those given off by distance would otherwise draw a
    // trail across the room. TeleportToPos does the same.
    SetParticlesState(false);
    // Only a walker whose agent is not to be ignored passes on the followed object; otherwise the
    // controller gets null.
    if (moveController)
        moveController->Teleport(IsWalker() && !ignoreAgent ? GetFollowTransform().Get() : nullptr);
    else
        companionMovementContainer->SetPosition(GetFollowTransform()->Position());
    SetParticlesState(true);
}

void CompanionControllerBase::TeleportToPos(Vec3 position) {
    SetParticlesState(false);
    companionMovementContainer->SetPosition(position);
    SetParticlesState(true);
}

void CompanionControllerBase::SimulateMovementInFixedDuration(float duration, Vec3 target) {
    SetRotationToLookAt(target);
    Vec3 start = companionMovementContainer->Position();
    // Goes in a straight line to a fixed point: from x 2 to 6, a share of 0.25 gives 3. The facing
    // is chosen once at the start. CancelAllActions can end it early.
    engine::tween::Value(this, 0, 1, duration, [this, start, target](float share) {
        companionMovementContainer->SetPosition(start + engine::Clamp01(share) * (target - start));
    });
}

void CompanionControllerBase::SimulateMovementInFixedDuration(float duration, engine::GameObject& target) {
    SetRotationToLookAt(target.Position());
    Vec3 start = companionMovementContainer->Position();
    // Here the goal is read again at each step, so the companion ends where the target is by then,
    // even if it has moved.
    engine::Ref<engine::GameObject> goal = &target;
    engine::tween::Value(this, 0, 1, duration, [this, start, goal](float share) {
        companionMovementContainer->SetPosition(start + engine::Clamp01(share) * (goal->Position() - start));
    });
}

void CompanionControllerBase::EnableMovement() {
    moveController->EnableMovement();
}

void CompanionControllerBase::EnableBoneFollower(engine::SkeletonAnimation& skeleton, const std::string& bone) {
    // Bound before it is switched on, so that it does not run with an earlier bone.
    boneFollower->Bind(&skeleton, bone);
    boneFollower->SetEnabled(true);
}

void CompanionControllerBase::DisableBoneFollower() {
    boneFollower->SetEnabled(false);
}
void CompanionControllerBase::SetSortingOrder(int order) {
    sortingGroup->sortingOrder = order;
}
void CompanionControllerBase::SetSortingLayer(const std::string& layer) {
    sortingGroup->sortingLayer = engine::SortingLayer(layer);
}

// --- sparkles and sounds ---------------------------------------------------------------------------------------------

void CompanionControllerBase::SetParticlesState(bool state) {
    // Other tiers pass through without effect, so callers need not ask for the tier themselves.
    if (!IsTierThree() || !particles) return;
    particles->SetActive(state);
    for (auto& system : particlesSystems) state ? system->Play() : system->Stop();
}

void CompanionControllerBase::ResetParticles() {
    if (!IsTierThree()) return;
    for (auto& system : particlesSystems) system->Clear();
}

void CompanionControllerBase::SetParticlesRateOverDistance(float rate) {
    for (auto& system : particlesSystems) system->rateOverDistance = rate;
}

void CompanionControllerBase::RemoveAudioSource() {
    for (engine::AudioSource* source : object().GetAllInChildren<engine::AudioSource>(true))
        SoundsController::The().RemoveEffectAudioSource(*source);
}

// --- authored values -------------------------------------------------------------------------------------------------

void CompanionControllerBase::Fields(engine::FieldList& f) {
    f("movementType", movementType);
    f("animControl", animControl);
    f("boneFollower", boneFollower);
    f("companionMovementContainer", companionMovementContainer);
    f("sortingGroup", sortingGroup);
    f("particles", particles);
    f("particlesSystems", particlesSystems);
    f("tapHintHand", tapHintHand);
    f("maxRoamDistance", maxRoamDistance);
}

void CompanionControllerBase::Operations(engine::OperationList& o) {
    // The string has to keep this spelling for as long as something calls the operation by it.
    o("TryChangeDanceAnimn", &CompanionControllerBase::TryChangeDanceAnimn);
}

}  // namespace game
