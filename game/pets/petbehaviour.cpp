/*
 * Keeps a pet's identity, state and facing, and leaves showing them to its components: animations
 * controller, UI module, sorting group, bone follower and movement. Stage and breed feed the table
 * of animation names, so a change of stage rebuilds that table. The state is a pair, current and
 * previous, which the queries compare with lists of states. Facing is not stored: it is written
 * into the picture's rotation and read back from there, while the colliders are kept in step.
 * Started has to run before a turn can mirror the colliders, because it records the two scales.
 */
#include "game/pets/petbehaviour.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sortinggroup.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skin.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/companionspawner.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petuimodule.h"
#include "game/pets/specialpowercontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/facing.h"
#include "game/shell/tutorialprogress.h"

namespace game {

namespace {

// Both lie above track 0, where idle and walk play, so the sparkle and the turn run along with
// those instead of replacing them.
constexpr int kMagicTrack = 8, kTurnTrack = 10;

}  // namespace

// --- set-up ----------------------------------------------------------------------------------------------------------

void PetBehaviour::Created() {
    auto skin = std::make_shared<engine::Skin>();
    skin->name = "Default Skin";
    defaultSkin = skin;
}

// The authored collider scale is taken as the one for Left, and Right gets the same with x
// negated: {1, 1, 1} becomes {-1, 1, 1}. Until this has run the map is empty, and SetRotation
// leaves the colliders' scale alone.
void PetBehaviour::Started() {
    engine::Vec3 scale = collidersHolder->LocalScale();
    collidersScales[Facing::Left] = scale;
    collidersScales[Facing::Right] = {-scale.x, scale.y, scale.z};
    UpdateAnimationNames();
}

void PetBehaviour::UpdateAnimationNames() {
    petUiModule->SetStage(stage);
    // Starts from an empty table, so a name that the new stage does not set cannot survive from
    // the old one. The callback below lets the table ask which animations the skeleton really has.
    animNames = {};
    animNames.UpdateNames(
        {stage, breed, [this](const std::string& name) { return petAnimationsController->AnimationExists(name); }});
}

// The member is stored first because UpdateAnimationNames reads it, for the UI module as well as
// for the names. Age is independent of this and has to be set separately.
void PetBehaviour::SetStage(Stage newStage) {
    stage = newStage;
    UpdateAnimationNames();
}

// --- who it is -------------------------------------------------------------------------------------------------------

bool PetBehaviour::IsExtraSmallDog() const {
    return breed == Breed::pomeranian || breed == Breed::rainbowCorgi || breed == Breed::portoDog;
}

engine::Ref<AnimationsController> PetBehaviour::GetAnimControl() {
    return petAnimationsController;
}
AnimationsController& PetBehaviour::Animations() const {
    return *petAnimationsController;
}
SpecialPowerController* PetBehaviour::GetSpecialPowerController() {
    return specialPower.Get();
}
engine::Ref<PetUiModule> PetBehaviour::GetUiModule() const {
    return petUiModule;
}
engine::Ref<PetDragController> PetBehaviour::GetDragController() const {
    return petDragController;
}
PetMovement& PetBehaviour::Movement() const {
    return *movement;
}
ActionControllerBase* PetBehaviour::GetCurrentActionController() const {
    return currentActionController.Get();
}

// Goes by age, not by stage as IsAdult does: 0 and 1 birthdays give "Child", 2 and more give
// "Adult".
std::string PetBehaviour::GetSkinName() const {
    return ToString(breed) + (age < 2 ? "Child" : "Adult");
}

float PetBehaviour::GetAgeAnimationAlpha() const {
    return birthdayProgressionSO->GetAnimationAlphaFromAge(age);
}

// The pet's own value, saved under its object's name, wins over that of its breed. For an object
// "Rex" and the stat "baths" it tries "Rex_baths" and then, for a retriever, "retriever_baths". An
// own value of 0 counts as none and falls through to the breed.
int PetBehaviour::GetStatByBreed(const std::string& stat) const {
    if (int own = SavedStats::GetStat(object().name + "_" + stat)) return own;
    return SavedStats::GetStat(ToString(breed) + "_" + stat);
}

bool PetBehaviour::IsTutorialFinished() const {
    // The bathing stage is enough here, whereas CanDrag asks whether the whole tutorial is
    // finished.
    return TutorialProgress::IsStageFinished(PetState::Bathing);
}

engine::GameObject* PetBehaviour::GetSortingGroupTransform() const {
    return sortingGroup ? &sortingGroup->object() : nullptr;
}

// --- state -----------------------------------------------------------------------------------------------------------

bool PetBehaviour::IsState(std::initializer_list<PetState> states) const {
    return std::find(states.begin(), states.end(), currentState) != states.end();
}

bool PetBehaviour::WasState(std::initializer_list<PetState> states) const {
    return std::find(states.begin(), states.end(), prevState) != states.end();
}

// Whatever is not listed counts as busy, including WalkingToAction. SetWalkToAction relies on that
// to recognise a pet that is already on its way.
bool PetBehaviour::IsBusy() const {
    return !IsState({PetState::Idling, PetState::Roaming, PetState::Zoomies, PetState::Walking,
                     PetState::AskingBubbleMachine, PetState::InvisibilityTransition});
}

void PetBehaviour::SetOnlyState(PetState state) {
    // The old state has to be saved before it is overwritten. Storing the same state twice loses
    // the one before: after Idling, Walking, Walking the previous state is Walking.
    prevState = currentState;
    currentState = state;
}

// --- facing ----------------------------------------------------------------------------------------------------------

void PetBehaviour::SetRotation(Facing rotation) {
    if (rotation == Facing::None) return;
    // Compares with the facing still shown, so it must come before the picture's angle is written.
    // A hidden picture turns without the animation.
    if (rotation != GetRotationEnum() && kidAdultStageVisual->IsActiveInHierarchy()) ShowTurn();
    kidAdultStageVisual->SetLocalEuler(PictureEuler(rotation));
    collidersHolder->SetLocalEuler(PictureEuler(rotation));
    if (auto scale = collidersScales.find(rotation); scale != collidersScales.end())
        collidersHolder->SetLocalScale(scale->second);
    // Listeners are told even when the facing is the same as before, and by then picture and
    // colliders have already turned.
    onPetRotation(rotation);
}

// The animation begins with the picture that was seen, which from now on is the mirrored one. Who turns back on the way
// goes back from there.
void PetBehaviour::ShowTurn() {
    // Taken before PlayOnTop puts a new entry on this track. It is empty when no turn is under
    // way, and the new turn then plays from its beginning.
    const engine::EntryRef before = petAnimationsController->GetSkeletonAnimation().State().Current(kTurnTrack);
    petAnimationsController->PlayOnTop("10turn", kTurnTrack, [&before](engine::TrackEntry& turn) {
        // A turn of 0.4 s that is reversed after 0.1 s starts at 0.3 s, which is the mirrored
        // counterpart of the pose just seen.
        if (before) turn.SetTrackTime(turn.AnimationEnd() - before->AnimationTime());
    });
}

engine::Vec3 PetBehaviour::GetRotation() const {
    return kidAdultStageVisual->LocalEuler();
}

Facing PetBehaviour::GetRotationEnum() const {
    // An x angle of 180 or more reads as Right and anything below as Left, so None never comes
    // back from here.
    return GetRotation().x >= 180 ? Facing::Right : Facing::Left;
}

void PetBehaviour::SetRotationToLookAt(engine::Vec3 position) {
    // Rounding to four decimals keeps float noise from turning the pet: a difference of -0.00002
    // becomes zero and counts as straight ahead.
    double distance = std::nearbyint((double(object().Position().x) - position.x) * 10000) / 10000;
    SetRotation(distance >= 0 ? Facing::Left : Facing::Right);
}

// --- how it is shown -------------------------------------------------------------------------------------------------

void PetBehaviour::EnableUiModule() {
    petUiModule->object().SetActive(true);
}
void PetBehaviour::DisableUiModule() {
    petUiModule->object().SetActive(false);
}
void PetBehaviour::StartShining() {
    if (breed == Breed::galaxyCat || breed == Breed::portoDog || breed == Breed::huskyDog)
        petAnimationsController->SetAnimation("08sparkle", kMagicTrack).SetLoop(true);
}
void PetBehaviour::EnableSortingGroup() {
    sortingGroup->SetEnabled(true);
}
void PetBehaviour::DisableSortingGroup() {
    sortingGroup->SetEnabled(false);
}
void PetBehaviour::SetSortingGroupSortingOrder(int order) {
    sortingGroup->sortingOrder = order;
}

// Undoes the order that OnPetPickUp gives a pet in the hand, together with the depth of its UI.
void PetBehaviour::ResetSortingOrder() {
    petUiModule->ResetZPosition();
    SetSortingGroupSortingOrder(0);
}

void PetBehaviour::EnableBoneFollower(engine::SkeletonAnimation& skeleton, const std::string& bone) {
    boneFollower->Bind(&skeleton, bone);
    boneFollower->SetEnabled(true);
}

void PetBehaviour::DisableBoneFollower() {
    boneFollower->SetEnabled(false);
    object().SetEuler({0, 0, 0});  // a swing may have left it slanting
}

void PetBehaviour::SetParent(engine::GameObject& parent) {
    engine::Existing(object().Parent()).SetParent(&parent);
}

bool PetBehaviour::IsDefaultParent() const {
    // Two levels up, because the direct parent is the holder, which must exist here.
    return object().Parent()->Parent() == petsContainer.Get();
}

// What it was on may have leant, or swollen under a finger, when it came or when it goes.
void PetBehaviour::ReturnToContainer() {
    if (IsDefaultParent()) return;
    // The world position is saved because the new parent and the reset of the holder's angle and
    // scale would all shift the pet. It is put back last.
    const engine::Vec3 position = object().Position();
    SetParent(*petsContainer);
    object().Parent()->SetLocalEuler(engine::Vec3(0));
    object().Parent()->SetLocalScale(engine::Vec3(1));
    object().SetPosition(position);
}

// --- dress-up, companion, modes that take pets away ------------------------------------------------------------------

void PetBehaviour::SetAttachedCompanion(CompanionBreed companionBreed) {
    if (companionBreed == CompanionBreed::None) return;
    companion = CompanionSpawner::The().SpawnCompanion(companionBreed, *petsContainer, this);
}

// Tweens are cancelled and the bone follower is switched off before the place is remembered, so
// nothing pulls the pet back afterwards. The place is overwritten at each call, so a second call
// before ReturnPetToScene would remember the place away from the scene.
void PetBehaviour::MovePetFromScene(engine::Vec3 newPosition) {
    SetState(PetState::Disabled);
    movement->LeaveFloor();
    engine::tween::Cancel(object());
    DisableBoneFollower();
    posBeforeBranchChange = object().Position();
    movement->SetPosition(newPosition);
    if (companion) companion->MoveFromScene();
}

void PetBehaviour::ReturnPetToScene() {
    DisableBoneFollower();
    engine::tween::Cancel(object());
    movement->SetPosition(posBeforeBranchChange);
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetBehaviour::Fields(engine::FieldList& f) {
    // Age, the states and the collider scales are absent because they come about at run time.
    f("species", species);
    f("breed", breed);
    f("stage", stage);
    f("kidAdultStageVisual", kidAdultStageVisual);
    f("collidersHolder", collidersHolder);
    f("adultCol", adultCol);
    f("childCol", childCol);
    f("petsContainer", petsContainer);
    f("petAnimationsController", petAnimationsController);
    f("petAudioSource", petAudioSource);
    f("petDragController", petDragController);
    f("sortingGroup", sortingGroup);
    f("boneFollower", boneFollower);
    f("movement", movement);
    f("specialPower", specialPower);
    f("petUiModule", petUiModule);
    f("birthdayProgressionSO", birthdayProgressionSO);
}

void PetBehaviour::Operations(engine::OperationList& o) {
    o("PlayRefuseAnimation", &PetBehaviour::PlayRefuseAnimation);
}

}  // namespace game
