/*
 * Shows a mood cloud that trails after the cat, and matches the cat's own mood animation to it.
 * MoodCloud holds what both places share: moods, height, hearts and following; its subclasses
 * supply the cat through Cat() and decide when to change. In a room the mood comes from the cat's
 * current need and the height from the need bubble or the action under way. On the map both follow
 * from the cat's state, and the cloud can fade out. Animation events on the cat can set the mood
 * as well.
 */
#include "game/pets/powers/moodcloudcontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/pethatching.h"
#include "game/pets/petneed.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Vec3;

namespace {

// The first four are tracks of the cloud and play together, so that mood, height and pink change
// without disturbing the floating. kCatsMood is a track of the cat's own controller.
constexpr int kFloating = 0, kCloudMood = 1, kHeight = 2, kPink = 3, kCatsMood = 8;
constexpr const char *FLOAT_ANIM = "00float", *PINK_ANIM = "03pink", *MOVE_UP_ANIM = "02up", *MOVE_DOWN_ANIM = "02down";
constexpr float HEART_PARTICLES_SPAWN_CHANCE = 0.22f;

struct Mood {
    const char *cloud, *cat, *sound;
};
// The rows must stand in the order of CloudState: ShowMood uses the state's number as the index,
// and a state without a row would read past the end.
constexpr Mood kMoods[] = {{"01happy", "08moodiHappy", "SN-cat-adult00idleSpecialMoodi-rainbow"},
                           {"01sad", "08moodiSad", "SN-cat-adult00idleSpecialMoodi-raincloud"},
                           {"01sleepy", "08moodiSleepy", "SN-cat-adult00idleSpecialMoodi-sleep"}};

}  // namespace

// --- the cloud -------------------------------------------------------------------------------------------------------

void MoodCloud::Started() {
    // Begins happy, then lets the cat's animations change the mood through their events. Cat()
    // must already be able to give its controller here.
    animControl->SetAnimation(FLOAT_ANIM, kFloating).SetLoop(true);
    SetToHappy();
    Cat().AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "moodiHappy") SetToHappy();
        if (event == "moodiSad") SetToSad();
        if (event == "moodiSleepy") SetToSleepy();
    });
}

void MoodCloud::SetToHappy() {
    ShowMood(CloudState::Happy);
}
// Sad and sleepy both end the hearts and the pink; happy leaves them running, since hearts belong
// to that mood.
void MoodCloud::SetToSad() {
    ShowMood(CloudState::Sad);
    ResetHeartParticles();
}
void MoodCloud::SetToSleepy() {
    ShowMood(CloudState::Sleepy);
    ResetHeartParticles();
}

// Does not ask whether the mood is new: each call starts both loops again and plays the sound.
void MoodCloud::ShowMood(CloudState state) {
    currentState = state;
    const Mood& mood = kMoods[static_cast<int>(state)];
    animControl->SetAnimation(mood.cloud, kCloudMood).SetLoop(true);
    Cat().SetAnimation(mood.cat, kCatsMood).SetLoop(true);
    rainParticles->SetActive(state == CloudState::Sad);
    SoundsController::The().PlayOneShot(mood.sound, audioSource.Get(), 1);
}

void MoodCloud::ApplyNeedOffset() {
    animControl->SetAnimation(MOVE_UP_ANIM, kHeight);
}
void MoodCloud::RemoveNeedOffset() {
    animControl->SetAnimation(MOVE_DOWN_ANIM, kHeight);
}

void MoodCloud::PlayHeartParticleSequence() {
    heartParticles->Play();
    animControl->SetAnimation(PINK_ANIM, kPink);
    // Without this, the timer of an earlier start would cut the new pink short. With a duration of
    // 4 seconds and a second start at 3, the pink ends at 7 and not at 4.
    pinkCloudEnd.Cancel();
    pinkCloudEnd = engine::tween::Call(this, pinkCloudDuration, [this] { animControl->StopAnimationOnTrack(kPink); });
}

void MoodCloud::ResetHeartParticles() {
    pinkCloudEnd.Cancel();
    animControl->StopAnimationOnTrack(kPink);
    heartParticles->Stop();
}

// Keeps the cloud within maxDistance and returns true if it was pulled noticeably. With a
// maxDistance of 1, a gap of 2 or more jumps to the target; a gap of 1.25 gives a share of 0.25 /
// 1.25 = 0.2, which moves the cloud 0.25 and leaves exactly 1; a smaller gap than 1 changes
// nothing. A share under 0.005 still moves the cloud but returns false, so that the room's cloud
// drifts as well.
bool MoodCloud::CatchUp() {
    Vec3 cloud = cloudTransform->Position(), target = followTransform->Position();
    float behind = engine::Distance(cloud, target);
    if (behind >= 2 * maxDistance) {
        cloudTransform->SetPosition(target);
        return false;
    }
    if (behind <= maxDistance) return false;
    float share = (behind - maxDistance) / behind;
    cloudTransform->SetPosition(cloud + share * (target - cloud));
    return share >= 0.005f;
}

void MoodCloud::Drift() {
    cloudTransform->SetPosition(engine::MoveTowards(cloudTransform->Position(), followTransform->Position(),
                                                    followSpeed * engine::Time::Delta()));
}

void MoodCloud::Fields(engine::FieldList& f) {
    SpecialPowerController::Fields(f);
    f("followSpeed", followSpeed);
    f("maxDistance", maxDistance);
    f("pinkCloudDuration", pinkCloudDuration);
    f("heartParticles", heartParticles);
    f("rainParticles", rainParticles);
    f("cloudTransform", cloudTransform);
    f("followTransform", followTransform);
    f("animControl", animControl);
    f("audioSource", audioSource);
}

// --- in a room -------------------------------------------------------------------------------------------------------

AnimationsController& MoodCloudController::Cat() const {
    return pet->Animations();
}

// Dressing up counts as happy whatever the need. A need for sleep gives sleepy, and other needs
// give sad. The height is chosen separately: up while the bubble is shown or the cat is busy in a
// way that needs room.
void MoodCloudController::ChooseCorrectEmotion() {
    const PetNeed* need = pet->Needs().GetCurrentNeed();
    if (!need || pet->GetCurrentState() == PetState::DressUp)
        SetToHappy();
    else if (need->GetNeedType() == PetState::Sleeping)
        SetToSleepy();
    else
        SetToSad();
    if (needBubble->IsActiveInHierarchy() || IsPerformingActionWithOffset())
        ApplyNeedOffset();
    else
        RemoveNeedOffset();
}

// The state alone is not enough: the flag is set when the cat handles the action and cleared on
// reset, so the cloud is not raised for these states before then.
bool MoodCloudController::IsPerformingActionWithOffset() const {
    return petStartedSequence && pet->IsState({PetState::Wc, PetState::Sleeping});
}

void MoodCloudController::OnNeedBubbleAppear() {
    ChooseCorrectEmotion();
}

// For a sleeping cat the bubble's end only lowers the cloud; choosing anew could replace the
// sleepy mood.
void MoodCloudController::OnNeedBubbleDisappear() {
    if (pet->GetCurrentState() == PetState::Sleeping) {
        RemoveNeedOffset();
        return;
    }
    ResetHeartParticles();
    ChooseCorrectEmotion();
}

void MoodCloudController::OnPetHandleAction(PetBehaviour& cat) {
    // Set before the tests below, because IsPerformingActionWithOffset reads it.
    petStartedSequence = true;
    if (cat.GetCurrentState() == PetState::Sleeping) SetToSleepy();
    if (IsPerformingActionWithOffset()) ApplyNeedOffset();
    if (cat.GetCurrentState() == PetState::Closeup) PlayHeartParticleSequence();
}

void MoodCloudController::OnPetStateChanged(PetBehaviour& cat) {
    if (cat.IsState({PetState::Idling, PetState::Dragged})) TryToPlayHeartParticles();
    if (cat.GetCurrentState() == PetState::Wc) ResetHeartParticles();
}

void MoodCloudController::TryToPlayHeartParticles() {
    if (currentState == CloudState::Happy && engine::Random::Chance(HEART_PARTICLES_SPAWN_CHANCE))
        PlayHeartParticleSequence();
}

// The flag is cleared first, so that ChooseCorrectEmotion keeps the cloud up only for a visible
// bubble.
void MoodCloudController::ResetSpecialActionController(PetBehaviour&) {
    petStartedSequence = false;
    ResetHeartParticles();
    ChooseCorrectEmotion();
}

// The hearts are switched off for any alpha below 1 and come back at full alpha.
void MoodCloudController::SetAlpha(float alpha) {
    animControl->SetAlpha(alpha);
    heartParticles->object().SetActive(alpha >= 1);
}

// A baby has no cloud until hatching shows it. Drift runs only in frames where CatchUp did not
// pull noticeably, whereas the map's Update runs both each time.
void MoodCloudController::LateUpdate() {
    bool isShown = pet->GetStage() != Stage::Baby || pet->Hatching().IsBabyVisualShown();
    cloudTransform->SetActive(isShown);
    if (isShown && !CatchUp()) Drift();
}

void MoodCloudController::Fields(engine::FieldList& f) {
    MoodCloud::Fields(f);
    f("needBubble", needBubble);
    f("pet", pet);
}

void MoodCloudController::Operations(engine::OperationList& o) {
    o("OnNeedBubbleAppear", &MoodCloudController::OnNeedBubbleAppear);
    o("OnNeedBubbleDisappear", &MoodCloudController::OnNeedBubbleDisappear);
}

// --- on the map ------------------------------------------------------------------------------------------------------

AnimationsController& MapMoodCloudController::Cat() const {
    return *petAnimControl;
}

// Cats of another breed are ignored, so their states neither move nor fade this cloud.
void MapMoodCloudController::OnPetStateChanged(PetBehaviour& cat) {
    if (cat.GetBreed() != Breed::moodiCat) return;
    PetState state = cat.GetCurrentState();
    if (std::find(actionsThatNeedOffset.begin(), actionsThatNeedOffset.end(), state) != actionsThatNeedOffset.end())
        ApplyNeedOffset();
    else
        RemoveNeedOffset();
    if (state == PetState::TreeSlide) {  // no room for a cloud in there
        ResetMoodCloud();
        FadeOut();
    } else {
        FadeIn();
    }
}

// Switches the cloud's object on again, lowers it and makes it happy, but leaves the fade as it
// is.
void MapMoodCloudController::ResetSpecialActionController(PetBehaviour&) {
    cloudTransform->SetActive(true);
    RemoveNeedOffset();
    ResetMoodCloud();
}

void MapMoodCloudController::ResetMoodCloud() {
    ResetHeartParticles();
    SetToHappy();
}

void MapMoodCloudController::FadeOut() {
    fade.Cancel();
    fade = engine::tween::Value(this, 1, 0, 0.1f, [this](float alpha) { SetAlpha(alpha); });
}

// Starts from the present alpha, so a fade out broken off at 0.4 rises from 0.4 without a jump. It
// takes 1 second, against 0.1 for the way out.
void MapMoodCloudController::FadeIn() {
    float alpha = animControl->GetAlpha();
    if (alpha == 1) return;
    fade.Cancel();
    fade = engine::tween::Value(this, alpha, 1, 1, [this](float value) { SetAlpha(value); });
}

void MapMoodCloudController::SetAlpha(float alpha) {
    animControl->SetAlpha(alpha);
}

void MapMoodCloudController::Update() {
    CatchUp();
    Drift();
}

// actionsThatNeedOffset alone decides which states lift the cloud on the map; with an empty list
// it stays low.
void MapMoodCloudController::Fields(engine::FieldList& f) {
    MoodCloud::Fields(f);
    f("petAnimControl", petAnimControl);
    f("actionsThatNeedOffset", actionsThatNeedOffset);
}

void MoodCloudNeedBubbleEvents::Fields(engine::FieldList& f) {
    f("onEnable", onEnable);
    f("onDisable", onDisable);
}

}  // namespace game
