/*
 * Shows and hides the signs around one pet and fills the panels that shorten its waiting time.
 * Timer updates come in through UpdateTimer, which picks the sleep or hatch display by the pet's
 * state and remembers the pet; the button listeners then make that pet the selected one. This
 * selection is shared by all modules, so that only the selected pet's updates reach the panels.
 * Need bubble, talk and transition button keep out of each other's way through CanShowNeedsBubble
 * and EnableTransitionButton. Movements start from the position that Created stores.
 */
#include "game/pets/petuimodule.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/eventtrigger.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/skeletongraphic.h"
#include "game/animation/growth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petneed.h"
#include "game/pets/petsleep.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/tutorialprogress.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float UI_ADJUSTMENT_SPEED = 0.5f;  // seconds
// A talk bubble at full size has a scale of 0.24, while the other signs grow to 1.
constexpr float kBubbleScale = 0.24f, kBubbleTime = 0.3f, kEmojiDelay = 0.5f;
constexpr float kSignScale = 0.3f, kSignTime = 0.25f;  // when a sign begins to spring up

// The pet whose panel is open.
engine::AppStatic<engine::Ref<RoomPetBehaviour>> selectedPet;

// Signs may be left unset; a missing one is passed over here and counts as hidden in IsShown.
void Show(const engine::Ref<engine::GameObject>& element, bool visible) {
    if (element) element->SetActive(visible);
}

bool IsShown(const engine::Ref<engine::GameObject>& element) {
    return element && element->IsActive();
}

void SpringUp(const engine::Ref<engine::GameObject>& sign) {
    // Callers may repeat this while the sign is visible without restarting its growth.
    if (!sign || sign->IsActive()) return;
    // Hiding a sign does not stop its tween, so one that was hidden while growing could still have
    // the old one running.
    engine::tween::Cancel(sign);
    sign->SetLocalScale(Vec3(kSignScale));
    sign->SetActive(true);
    engine::tween::Scale(*sign, Vec3(1), kSignTime).Ease(engine::Ease::OutBack);
}

void SetBar(const engine::Ref<engine::Image>& bar, float share) {
    if (bar) bar->SetFillAmount(share);
}

void SetText(const engine::Ref<engine::Label>& label, const std::string& text) {
    if (label) label->SetText(text);
}

void PlayClick() {
    PlaySound("Click");
}

}  // namespace

void PetUiModule::Created() {
    // The base for later moves, so it has to be read before anything shifts the signs.
    initialLocalPos = object().LocalPosition();
}

// --- where it floats -------------------------------------------------------------------------------------------------

void PetUiModule::AdjustPosition(engine::Vec2 adjustment) {
    // An earlier move that still runs would pull towards its own target at the same time.
    repositionX.Cancel();
    repositionY.Cancel();
    // The target counts from the start position, not the current one, so repeated calls do not add
    // up: with a start x of 0 and an adjustment of 0.3, a second call still ends at 0.3. Moving x
    // and y separately leaves the depth from OffsetZPosition alone.
    repositionX = engine::tween::MoveLocalX(object(), initialLocalPos.x + adjustment.x, UI_ADJUSTMENT_SPEED);
    repositionY = engine::tween::MoveLocalY(object(), initialLocalPos.y + adjustment.y, UI_ADJUSTMENT_SPEED);
}

void PetUiModule::ResetPosition() {
    repositionX.Cancel();
    repositionY.Cancel();
    // Jumps at once and also drops a depth offset, since z is set back too.
    object().SetLocalPosition(initialLocalPos);
}

void PetUiModule::SetStage(Stage stage) {
    // Sorting reads the stage from the pet itself, not from the argument, so the pet should
    // already have its new stage.
    Sort();
    // Only the height changes; x and z stay as Created read them. Every stage but Child uses
    // adultHeight.
    initialLocalPos.y = stage == Stage::Child ? childHeight : adultHeight;
    ResetPosition();
}

// What happens once lies before what comes every minute, and eggs can wait.
void PetUiModule::Sort() {
    // Read from what is visible, so the methods that switch these two buttons call Sort after the
    // change, not before.
    const bool isGreatDay = IsShown(hatchButton) || IsShown(transitionButton);
    if (auto* canvas = Get<engine::Canvas>())
        canvas->sortingOrder = isGreatDay ? 2 : petBehaviour->GetStage() == Stage::Baby ? 0 : 1;
}

void PetUiModule::OffsetZPosition(float zOffset) {
    // Keeps the current x and y, which a running move may be changing, and counts z from the start
    // position, so that offsets replace one another.
    Vec3 position = object().LocalPosition();
    object().SetLocalPosition({position.x, position.y, initialLocalPos.z + zOffset});
}

// --- the need's bubble -----------------------------------------------------------------------------------------------

void PetUiModule::UpdateNeedTag(PetNeed& need, std::function<void()> onTap) {
    // A busy pet keeps its bubble as it is, except while it is dragged.
    if (petBehaviour->IsBusy() && petBehaviour->GetCurrentState() != PetState::Dragged) return;
    engine::Sprite* tag = need.GetTag();
    // With the same picture already showing, the present tap action stays. If only the picture
    // differs, the bubble changes it without springing up again.
    if (!tag || (NeedTagIsActive() && needTagIcon->GetSprite() == engine::Ref(tag))) return;
    needTagIcon->SetSprite(tag);
    SpringUp(needTagHolder);
    // Without this, a tap would also run the action of the need shown before.
    actionButton->Clear();
    actionButton->onDown.Add(this, [onTap = std::move(onTap)] {
        // Asked at the moment of the tap, as input may have been blocked since the bubble
        // appeared.
        if (GameManager::InputShouldBeBlocked()) return;
        PlayClick();
        Vibrate(HapticDuration::Medium);
        onTap();
    });
}

bool PetUiModule::NeedTagIsActive() const {
    return IsShown(needTagHolder);
}
void PetUiModule::DisableNeedTagHolder() {
    Show(needTagHolder, false);
}
// UpdateNeedTag does not ask this itself, so it is up to the caller. The talk flag counts from the
// start of a conversation, even before its bubble has grown.
bool PetUiModule::CanShowNeedsBubble() const {
    return !IsTransitionButtonActive() && !conversationHappening;
}

// --- timers ----------------------------------------------------------------------------------------------------------

void PetUiModule::UpdateTimer(float remainingStateTime, RoomPetBehaviour& pet) {
    // Remembered for the button listeners, which take their pet from here.
    correspondingPet = &pet;
    if (remainingStateTime <= 0) {
        // Has to be read before the timer is hidden below. It is true only in the first update
        // after the countdown ran out, so the wake-up button is not brought up again by each later
        // update.
        const bool hasJustSleptEnough = IsSleepTimerActive();
        Show(hatchTimerObject, false);
        Show(sleepTimerObject, false);
        if (*selectedPet == engine::Ref(&pet)) Show(skipHatchTimePanel, false);  // there is nothing left to skip
        if (hasJustSleptEnough && pet.GetCurrentState() == PetState::Sleeping) EnableWakeUpButton();
    } else if (pet.GetCurrentState() == PetState::Sleeping) {
        // Once the tutorial is finished, sleeping shows no countdown.
        if (!TutorialProgress::IsFinished()) ShowSleepTimer(remainingStateTime, pet);
    } else if (pet.GetCurrentState() == PetState::Hatching) {
        ShowHatchTimer(remainingStateTime, pet);
    }
}

void PetUiModule::ShowSleepTimer(float remaining, RoomPetBehaviour& pet) {
    // Countdown and wake-up button exclude each other; EnableWakeUpButton hides the timer in turn.
    DisableWakeUpButton();
    Show(sleepTimerAdIcon, false);
    if (sleepTimerAdButton) sleepTimerAdButton->SetInteractable(false);
    Show(sleepTimerObject, true);
    SetBar(sleepTimerBar, pet.Sleep().GetSleepProgress());
    SetText(sleepTimer, TimerText(remaining));
    // The small timer above belongs to each pet, but the panel shows the selected one, and other
    // pets' updates must not write into it.
    if (*selectedPet != engine::Ref(&pet)) return;
    SetBar(sleepPanelTimerBar, pet.Sleep().GetSleepProgress());
    SetText(sleepPanelTimer, TimerText(remaining));
}

void PetUiModule::ShowHatchTimer(float remaining, RoomPetBehaviour& pet) {
    Show(hatchTimerAdIcon, true);
    Show(hatchTimerObject, true);
    SetBar(hatchTimerBar, pet.Hatching().GetHatchProgress(remaining));
    SetText(hatchTimer, TimerText(remaining));
    if (*selectedPet != engine::Ref(&pet)) return;
    SetBar(hatchPanelTimerBar, pet.Hatching().GetHatchProgress(remaining));
    SetText(hatchPanelTimer, TimerText(remaining));
    // Previews the result of the panel's button. With 5000 seconds left and a reduction of 1800,
    // the cradle shows 3200; with 1200 left the result is -600, so the puppy appears instead and
    // the second timer is not filled. Until AddHatchTimeButtonListener has run, the reduction is
    // 0.
    float after = remaining - hatchTimeReduceValue;
    Show(hatchPuppy, after <= 0);
    Show(hatchCradleAfter, after > 0);
    if (after <= 0) return;
    SetText(hatchPanelTimerAfter, TimerText(after));
    SetBar(hatchPanelTimerAfterBar, pet.Hatching().GetHatchProgress(after));
}

// --- buttons ---------------------------------------------------------------------------------------------------------

void PetUiModule::EnableWakeUpButton() {
    // Hides the signs that would compete with waking up; hiding the hatch button also sorts the
    // canvas anew.
    Show(sleepTimerObject, false);
    DisableHatchButton();
    SpringUp(wakeUpButton);
    if (wakeUpButtonIcon) wakeUpButtonIcon->SetEnabled(true);
}

void PetUiModule::DisableWakeUpButton() {
    Show(wakeUpButton, false);
    if (wakeUpButtonIcon) wakeUpButtonIcon->SetEnabled(false);
}

bool PetUiModule::WakeUpButtonEnabled() const {
    return IsShown(wakeUpButton);
}
bool PetUiModule::IsSleepTimerActive() const {
    return IsShown(sleepTimerObject);
}
void PetUiModule::EnableHatchButton() {
    SpringUp(hatchButton);
    Sort();
}
void PetUiModule::DisableHatchButton() {
    Show(hatchButton, false);
    Sort();
}
void PetUiModule::EnableTransitionButton() {
    // The need bubble goes first: while it shows, the transition button stays hidden, and a later
    // call has to bring it up.
    if (NeedTagIsActive())
        Show(transitionButton, false);
    else
        SpringUp(transitionButton);
    Sort();
}
void PetUiModule::DisableTransitionButton() {
    Show(transitionButton, false);
    Sort();
}
bool PetUiModule::IsTransitionButtonActive() const {
    return IsShown(transitionButton);
}

// --- the panels that shorten a wait ----------------------------------------------------------------------------------

void PetUiModule::OpenSkipHatchPanel() {
    Show(skipHatchTimePanel, true);
    // Cradles wear the plain breed skin, while the puppy below wears the breed's name with "Child"
    // appended. Which of them is visible is decided by ShowHatchTimer.
    for (auto& cradle : cradles) {
        cradle->object().SetActive(true);
        cradle->Source().GetSkeleton().SetSkin(ToString(petBehaviour->GetBreed()));
    }
    if (!hatchPuppy) return;
    if (auto* puppy = hatchPuppy->Get<engine::SkeletonGraphic>())
        puppy->Source().GetSkeleton().SetSkin(ToString(petBehaviour->GetBreed()) + "Child");
}

void PetUiModule::OpenSkipSleepPanel() {
    Show(skipSleepTimePanel, true);
    // Both pictures get the same breed, stage and growth, so that the pet looks like itself asleep
    // and awake.
    for (auto& graphic : {skipSleepSleepingPet, skipSleepAwakePet}) {
        if (!graphic) continue;
        SetSkin(*graphic, ToString(petBehaviour->GetBreed()) + ToString(petBehaviour->GetStage()));
        SetAgeAlpha(*graphic, *petBehaviour);
        graphic->Source().Step(0);
    }
}

void PetUiModule::SetSkin(engine::SkeletonGraphic& graphic, const std::string& skin) {
    graphic.object().SetActive(true);
    engine::Skeleton& skeleton = graphic.Source().GetSkeleton();
    skeleton.SetToSetup();
    skeleton.SetSkin(skin);
}

void PetUiModule::SetAgeAlpha(engine::SkeletonGraphic& graphic, PetBehaviour& pet) {
    ShowGrowth(graphic.Source().State(), pet.GetAgeAnimationAlpha());
}

// UpdateTimer must have run before, as the pet comes from its last call. The value is also kept
// for the preview in ShowHatchTimer.
void PetUiModule::AddHatchTimeButtonListener(float reduceValue) {
    hatchTimeReduceValue = reduceValue;
    *selectedPet = correspondingPet;
    // The button keeps its listeners between openings; without this, one click would take off time
    // several times.
    hatchSkipTimeButton->onClick.RemoveAll();
    hatchSkipTimeButton->onClick.Add(this, [this, reduceValue] {
        PlayClick();
        (*selectedPet)->Hatching().ReduceHatchTimeForAd(reduceValue);
        Show(skipHatchTimePanel, false);
    });
}

// Works like the hatch listener, but the value is not stored, since the sleep panel has no
// preview.
void PetUiModule::AddSleepTimeButtonListener(float reduceValue) {
    *selectedPet = correspondingPet;
    sleepSkipTimeButton->onClick.RemoveAll();
    sleepSkipTimeButton->onClick.Add(this, [this, reduceValue] {
        PlayClick();
        (*selectedPet)->Sleep().ReduceSleepTimeForAd(reduceValue);
        Show(skipSleepTimePanel, false);
    });
}

// --- talk ------------------------------------------------------------------------------------------------------------

void PetUiModule::EnableConversation() {
    conversationHappening = true;
    for (auto& list : conversationImagesBySpecies) {
        // Empty lists are passed over, so there is always something to draw from. Without a match
        // the bubble still grows, with its former picture.
        if (list.species != petBehaviour->GetSpecies() || list.conversationImages.empty()) continue;
        conversationTag->SetSprite(engine::Random::Any(list.conversationImages));
        break;
    }
    GrowBubble(kBubbleScale);
}

void PetUiModule::EnableEmojis() {
    // Set before the delay, so that no need bubble is offered in the half second until the emoji
    // appears.
    conversationHappening = true;
    engine::tween::Cancel(conversationBubble);
    // Bound to the bubble, so that DisableConversation, which cancels the bubble's tweens, also
    // drops an emoji still waiting.
    engine::tween::Call(conversationBubble, kEmojiDelay, [this] {
        if (!emojis.empty()) conversationTag->SetSprite(engine::Random::Any(emojis));
        GrowBubble(kBubbleScale);
    });
}

void PetUiModule::DisableConversation() {
    conversationHappening = false;
    GrowBubble(0);
}

void PetUiModule::GrowBubble(float scale) {
    engine::tween::Cancel(conversationBubble);
    // Starts from the present size, so a bubble closed halfway, at 0.12, shrinks from there to 0
    // without a jump.
    engine::tween::Value(conversationBubble, conversationBubble->LocalScale().x, scale, kBubbleTime,
                         [this](float value) { conversationBubble->SetLocalScale(Vec3(value)); });
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetUiModule::SpeciesConversationImageList::Fields(engine::FieldList& f) {
    f("species", species);
    f("conversationImages", conversationImages);
}

// Lists what is authored. The start position, the running moves, the talk flag, the reduction and
// the remembered pet are left out, as code sets them during play.
void PetUiModule::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
    f("hatchTimer", hatchTimer);
    f("sleepTimer", sleepTimer);
    f("hatchPanelTimer", hatchPanelTimer);
    f("hatchPanelTimerAfter", hatchPanelTimerAfter);
    f("sleepPanelTimer", sleepPanelTimer);
    f("conversationImagesBySpecies", conversationImagesBySpecies);
    f("emojis", emojis);
    f("needTagHolder", needTagHolder);
    f("conversationBubble", conversationBubble);
    f("conversationTag", conversationTag);
    f("hatchTimerObject", hatchTimerObject);
    f("sleepTimerObject", sleepTimerObject);
    f("sleepTimerAdIcon", sleepTimerAdIcon);
    f("skipSleepTimePanel", skipSleepTimePanel);
    f("skipHatchTimePanel", skipHatchTimePanel);
    f("hatchTimerAdIcon", hatchTimerAdIcon);
    f("hatchPuppy", hatchPuppy);
    f("hatchCradleAfter", hatchCradleAfter);
    f("hatchButton", hatchButton);
    f("transitionButton", transitionButton);
    f("wakeUpButton", wakeUpButton);
    f("cradles", cradles);
    f("skipSleepSleepingPet", skipSleepSleepingPet);
    f("skipSleepAwakePet", skipSleepAwakePet);
    f("hatchTimerBar", hatchTimerBar);
    f("sleepTimerBar", sleepTimerBar);
    f("hatchPanelTimerBar", hatchPanelTimerBar);
    f("hatchPanelTimerAfterBar", hatchPanelTimerAfterBar);
    f("sleepPanelTimerBar", sleepPanelTimerBar);
    f("needTagIcon", needTagIcon);
    f("wakeUpButtonIcon", wakeUpButtonIcon);
    f("sleepTimerAdButton", sleepTimerAdButton);
    f("hatchSkipTimeButton", hatchSkipTimeButton);
    f("sleepSkipTimeButton", sleepSkipTimeButton);
    f("actionButton", actionButton);
    f("adultHeight", adultHeight);
    f("childHeight", childHeight);
}

// Makes the panel methods callable by name; both listener methods expect the reduction in seconds.
void PetUiModule::Operations(engine::OperationList& o) {
    o("OpenSkipHatchPanel", &PetUiModule::OpenSkipHatchPanel);
    o("OpenSkipSleepPanel", &PetUiModule::OpenSkipSleepPanel);
    o("AddHatchTimeButtonListener", &PetUiModule::AddHatchTimeButtonListener);
    o("AddSleepTimeButtonListener", &PetUiModule::AddSleepTimeButtonListener);
}

}  // namespace game
