/*
 * Plays the pet chef and its companion in two places: figures at the table, and UI figures that
 * slide in and out of the bread box. A one-shot reaction takes the body track and hands over to
 * the looping idle when it completes. isInsideBox says whether the pair belongs in the box; a
 * pause slides them out without touching it, so that resuming knows whether to bring them back.
 * Leaving the box also puts the table figures back to idle.
 */
#include "game/minigames/findmissingobjects/catcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/stage/basepetsskincontroller.h"
#include "game/shell/gamemanager.h"

namespace game::findmissingobjects {

using engine::Ease;
using engine::Ref;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr int kBody = 0, kEmotion = 3, kSpecial = 4;
constexpr float kPauseFade = 0.1f;  // seconds
constexpr const char* kDefaultAnim = "00minigameChefIdle";

// The motion must be a stem whose numbered variants exist, since the number is simply appended, as
// in 00minigameChefAngry1.
std::string OneOfTwo(const std::string& motion) {
    return motion + std::to_string(engine::Random::Range(1, 3));
}

}  // namespace

void CatController::Started() {
    catUI->SetActive(false);
    companionUI->SetActive(false);
}

void CatController::SetCompanion(MinigameCompanionController& newCompanion) {
    companion = &newCompanion;
}
void CatController::SetBoxCompanion(MinigameCompanionController& newCompanion) {
    boxCompanion = &newCompanion;
}

// The age is read from the skin of the table figure, also when the name is meant for the figure in
// the box. Both therefore have to wear skins of the same age.
std::string CatController::OwnAnimation(const std::string& motion) const {
    return AnimationOfAge(animControl->GetSkeletonAnimation().initialSkin, motion);
}

void CatController::PlayIdle() {
    animControl->SetAnimation(OwnAnimation(kDefaultAnim), kBody).SetLoop(true);
}

// --- at the table ----------------------------------------------------------------------------------------------------

void CatController::ReactToStolenItems() {
    // Several things can be stolen in quick succession. While the angry animation runs, further
    // calls are dropped, so it isn't started over each time.
    if (reactingToSteal) return;
    reactingToSteal = true;
    if (companion) companion->Animations().SetAnimation("03sad", kEmotion);
    animControl->SetAnimation(OwnAnimation(OneOfTwo("00minigameChefAngry")), kBody).SetOnComplete(this, [this] {
        reactingToSteal = false;
        PlayIdle();
    });
}

void CatController::PlayJuicerAnimation() {
    animControl->SetAnimation(OwnAnimation("00minigameChefStartMix"), kBody).SetOnComplete(this, [this] {
        PlayIdle();
    });
}

void CatController::PlayGameWonAnimation() {
    // Loops without a completion handler, so nothing returns to idle by itself after a win.
    animControl->SetAnimation(OwnAnimation("00minigameChefHappy3"), kBody).SetLoop(true);
    if (companion) companion->Animations().SetAnimation("04specialIdle", kSpecial).SetLoop(true);
}

void CatController::ResetGameAreaPetParams() {
    // The idle below replaces an angry animation that may still be running, so the flag is cleared
    // here and doesn't depend on that animation completing. Left set, it would silence the next
    // theft.
    reactingToSteal = false;
    animControl->SetAnimation(OwnAnimation(kDefaultAnim), kBody, true).SetLoop(true);
    if (companion) companion->Animations().SetEmptyAnimation(kEmotion);
}

// --- inside the box --------------------------------------------------------------------------------------------------

void CatController::ShowInsideBox() {
    isInsideBox = true;
    // During a pause only the flag is set; Resume then sees it and calls Enter.
    if (!GameManager::The().IsGamePaused()) Enter();
}

void CatController::HideFromBox(float duration) {
    // Cleared before leaving, so that a Resume in the meantime doesn't bring the pair back.
    isInsideBox = false;
    Leave(duration);
}

void CatController::Enter() {
    catUI->SetActive(true);
    catUI->SetPosition(initialBoxPos->Position());
    // A Leave may still be under way, and its completion would switch the cat off again after it
    // has come in.
    tween::Cancel(catUI);
    // Despite its name, moveSpeedInBox is used as a duration: a larger value makes the entry
    // slower.
    tween::Move(*catUI, targetBoxPos->Position(), moveSpeedInBox).Unscaled().Ease(Ease::OutBack);
    companionUI->SetActive(true);
    companionUI->SetPosition(initialCompanionPos->Position());
    SendBoxCompanion(targetCompanionPos, moveSpeedInBox, false);
}

void CatController::Leave(float duration) {
    tween::Cancel(catUI);
    // The figure is switched off only on arrival, after its idle is set, so that it doesn't
    // reappear in the middle of an old reaction.
    tween::Move(*catUI, initialBoxPos->Position(), duration).Unscaled().OnComplete([this] {
        PlayIdleInBox();
        catUI->SetActive(false);
        ResetGameAreaPetParams();
    });
    SendBoxCompanion(initialCompanionPos, duration, true);
}

// Moves the companion to a place with its travelling animation and the idle on arrival. One method
// serves both ways: `leaves` decides which way it faces and whether it is hidden at the end.
void CatController::SendBoxCompanion(Ref<engine::GameObject> place, float duration, bool leaves) {
    if (!boxCompanion) return;
    AnimationsController& animations = boxCompanion->Animations();
    animations.SetAnimation(boxCompanion->IsWalker() ? "00run" : "00move", kBody).SetLoop(true);
    boxCompanion->SetRotation(leaves ? Facing::Left : Facing::Right);
    // Drops the completion of the previous move as well, which could otherwise hide a companion
    // that has just been sent back in.
    tween::Cancel(companionUI);
    tween::Move(*companionUI, place->Position(), duration).Unscaled().OnComplete([this, leaves] {
        boxCompanion->Animations().SetAnimation("00idle", kBody).SetLoop(true);
        companionUI->SetActive(!leaves);
    });
}

void CatController::PlayIdleInBox() {
    animControlUI->SetAnimation(OwnAnimation(kDefaultAnim), kBody).SetLoop(true);
    if (boxCompanion) boxCompanion->Animations().SetEmptyAnimation(kEmotion);
}

// The companion's emotion has no end of its own here: PlayIdleInBox clears it when the cat's
// animation completes, so both reactions last equally long.
void CatController::React(const std::string& motion, const std::string& companionMotion) {
    if (boxCompanion) boxCompanion->Animations().SetAnimation(companionMotion, kEmotion);
    animControlUI->SetAnimation(OwnAnimation(OneOfTwo(motion)), kBody).SetOnComplete(this, [this] { PlayIdleInBox(); });
}

void CatController::ReactToCorrectClick() {
    // React draws the cat's variant separately, so the two numbers may differ.
    React("00minigameChefHappy", OneOfTwo("03happy"));
}
void CatController::ReactToWrongClick() {
    React("00minigameChefConfused", "03sleepy");
}

// --- pause -----------------------------------------------------------------------------------------------------------

void CatController::Pause() {
    Fade(false);
    if (isInsideBox) Leave(kPauseFade);
}

void CatController::Resume() {
    Fade(true);
    if (isInsideBox) Enter();
}

// Only the table figures fade. Those in the box are moved out of sight by Leave instead.
void CatController::Fade(bool in) {
    tween::Fade(*animControl, in ? 1 : 0, kPauseFade).Unscaled();
    if (companion) tween::Fade(companion->Animations(), in ? 1 : 0, kPauseFade).Unscaled();
}

// --- authored values -------------------------------------------------------------------------------------------------

void CatController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("animControl", animControl);
    f("animControlUI", animControlUI);
    f("catUI", catUI);
    f("initialBoxPos", initialBoxPos);
    f("targetBoxPos", targetBoxPos);
    f("companionUI", companionUI);
    f("initialCompanionPos", initialCompanionPos);
    f("targetCompanionPos", targetCompanionPos);
    f("moveSpeedInBox", moveSpeedInBox);
}

}  // namespace game::findmissingobjects
