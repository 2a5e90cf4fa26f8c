/*
 * Runs a birthday from the event that announces it to the return of the normal room.
 * StartBirthdaySequence claims the Birthday branch and covers the screen; under the cover
 * SetUpParty places the guests and starts the Celebrate routine, which plays the jubilee's
 * animations one after the other and cues the guests by step number. Its end and the skip button
 * both lead through SetFinalBirthdayStep and FinishIn to FinishBirthdaySequence, which covers the
 * screen again so that RestoreRoom can undo the changes unseen. The active branch tells all of
 * these whether a party is running.
 */
#include "game/party/birthdaysequencecontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettihandler.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petmovement.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/startscreencontroller.h"
#include "game/ui/straytaps.h"
#include "game/wallet/moneypanel.h"

namespace game {

using engine::Vec3;

namespace {

constexpr int kMagicTrack = 8;                                                               // magic breeds shine there
constexpr float kCandlePause = 1.5f, kGrowthPause = 1, kGoodbye = 3, kConfettiPause = 0.1f;  // seconds
constexpr float kNarrowWindow = 4 / 3.f;  // width / height; narrower ones would cut off a pet that is so near

// A missing source is skipped, so each of the party's tracks can be left out.
void FadeMusic(engine::Ref<engine::AudioSource> source, bool in, float seconds) {
    if (!source) return;
    if (in)
        SoundsController::The().FadeInSourceIn(seconds, *source);
    else
        SoundsController::The().FadeOutSourceIn(seconds, *source);
}

// Changes the height alone and keeps x and z.
void SetHeight(engine::GameObject& object, float height) {
    Vec3 position = object.Position();
    object.SetPosition({position.x, height, position.z});
}

}  // namespace

Vec3 BirthdaySpot::GetPosition() const {
    return spot->Position();
}

// Steps beyond the authored list get the happy animation. A negative step does too, because the
// cast turns it into a huge index.
std::string BirthdaySpot::GetAnimationName(int stepIndex) const {
    auto index = static_cast<std::size_t>(stepIndex);
    return index < animationsSequence.size() ? animationsSequence[index] : "adult00birthdayHappy3";
}

void BirthdaySequenceController::Created() {
    MonoSingleton::Created();
    PetGrowth::OnBirthday().Add(this, &BirthdaySequenceController::StartBirthdaySequence);
}

// Hidden until SetUpParty shows it under the cover.
void BirthdaySequenceController::Started() {
    if (skipBirthdayButton) skipBirthdayButton->SetActive(false);
}

float BirthdaySequenceController::GetAnimationAlphaFromAge(int age) const {
    return birthdayProgressionSO->GetAnimationAlphaFromAge(age);
}

// --- the beginning -----------------------------------------------------------------------------------------------

void BirthdaySequenceController::StartBirthdaySequence(RoomPetBehaviour& pet) {
    // All the refusals come before the first change, so a birthday that cannot start now leaves
    // the age, the camera and the pause untouched.
    if (ActiveBranch::Is(Branch::Birthday) || GameManager::The().IsGamePaused()) return;
    if (StartScreenController::IsStartScreenActive()) return;
    if (ScenesManagement::The().IsMaskMoving()) return;  // the cover could not come
    engine::Camera& camera = engine::Camera::The();
    ActiveBranch::Begin(Branch::Birthday, *this);
    pet.SetBirthdayEnabled(true);
    pet.Growth().SetAdultTransitionConfirmed(false);
    pet.Growth().IncreaseAge();
    // Uses the age just raised: a pet that has now turned 1 asks with 1 * 10 + 10 = 20. The index
    // is kept until the box is placed, either after the cake or in RestoreRoom.
    giftBoxIndex = GiftBoxProgressHandler::The().PrepareBirthdayGiftBox(pet.GetAge() * 10 + 10);
    // Both the zoom in Grow and the reset in RestoreRoom start from this value, so it is taken
    // before anything moves the camera.
    initialCameraFieldOfView = camera.fieldOfView;
    jubilee = &pet;
    if (birthdayIdleParticles) birthdayIdleParticles->Play();
    GameManager::The().SetGamePaused(true, *this);
    CameraMovementController& movement = CameraMovementController::The();
    // The scroll is stopped and the controller switched off so that neither works against the move
    // to cameraPos. RestoreRoom switches the controller on again.
    movement.StopCameraScroll();
    engine::tween::MoveLocal(movement.object(), cameraPos, 0.5f);
    movement.SetEnabled(false);
    GameManager::PlaceAllObjects();
    ScenesManagement::The().FadeInScreen(fadeSprite, false, [this] { SetUpParty(); });
}

void BirthdaySequenceController::SetUpParty() {
    // Runs when the screen is covered, so the jumps in place, pose and clothing below are not
    // seen.
    skipBirthdayButton->SetActive(true);
    StrayTaps::Catch();  // the popper's button was there a moment ago
    MoneyPanel::The().SetupMoneyPanel(MoneyPanel::MoneyPanelType::NoButtons);
    FadeMusic(mainSoundtrackSource, false, 1);
    FadeMusic(birthdaySoundtrackSource, true, 1);
    FadeMusic(birthdaySongSource, true, 1);
    GameManager::PlaceAllObjects();
    // Gives the guests their spots, without which PlayAttendeeAnimations passes them over.
    PreparePets();
    SetObjectsTo(false);
    // Comes after SetObjectsTo(false), which switches off the confetti already in the room; the
    // party's own poppers would otherwise go with it.
    PrepareConfetti();
    // Must be read before BringCake, which plays the pacifier animation on the same track. The
    // name is empty if nothing runs there.
    jubileesMagic = jubilee->Animations().GetCurrentAnimationName(kMagicTrack);
    PlayAttendeeAnimations(0);
    ShootBirthdayConfetti();
    // Held in a slot so that the skip button can stop the routine at whichever wait it has
    // reached.
    party.Start(*this, Celebrate());
    ScenesManagement::The().FadeOut();
}

// --- the party: skipping it stops the routine ------------------------------------------------------------------------

engine::Routine BirthdaySequenceController::Celebrate() {
    // Each Played waits for the jubilee's animation and yields whether to go on; on false the
    // routine ends there and no later step is touched.
    const engine::Ref<PetBehaviour> pet = jubilee.Get();
    bool goesOn = co_await Played(pet, "adult00birthdaySurprised2");
    if (!goesOn) co_return;
    PlayAttendeeAnimations(1);
    goesOn = co_await Played(pet, "adult00birthdayHappy3");
    if (!goesOn) co_return;

    BringCake();
    goesOn = co_await Played(pet, "adult00birthdayAppear");
    if (!goesOn) co_return;
    PlayAttendeeAnimations(3);
    // Loops, because the candle pause is a fixed time and not the length of an animation.
    pet->Animations().SetAnimation("adult00birthdayJubilee", 0).SetLoop(true);
    cakeAnimationsController->SetAnimation("idle", 0).SetLoop(true);
    co_await engine::Seconds(kCandlePause);

    PlayAttendeeAnimations(4);
    // The cake's animation is started without waiting, so that it runs alongside the jubilee's;
    // the wait on the jubilee sets the pace.
    cakeAnimationsController->SetAnimation("blow", 0);
    goesOn = co_await Played(pet, "adult00birthdayBlow");
    if (!goesOn) co_return;
    cakeAnimationsController->SetAnimation("eat", 0);
    goesOn = co_await Played(pet, "adult00birthdayEat");
    if (!goesOn) co_return;

    // The exchange leaves -1 behind, so RestoreRoom does not hand over the same box a second time.
    // If the party is skipped before this line, RestoreRoom still finds the index and places the
    // box itself.
    GiftBoxProgressHandler::The().PlaceBirthdayGiftBox(std::exchange(giftBoxIndex, -1), true);
    // A pet that can still grow gets the closing scene in Grow, which also ends the party; one at
    // the maximum celebrates once more and ends it here.
    if (!jubilee->Growth().HasReachedMaxAnimationAlpha()) {
        pet->Animations().SetAnimation("adult00birthdayHappy3", 0);
        co_await engine::Seconds(kGrowthPause);
        co_await Grow(pet);
        co_return;
    }
    PlayAttendeeAnimations(5);
    goesOn = co_await Played(pet, "adult00birthdayHappy3");
    if (!goesOn) co_return;
    SetFinalBirthdayStep();
    FinishIn(kGoodbye);
}

void BirthdaySequenceController::BringCake() {
    // The skin follows the raised age: a pet that has turned 2 gets "cake2".
    cakeAnimationsController->object().SetActive(true);
    cakeAnimationsController->SetSkin("cake" + std::to_string(jubilee->GetAge()));
    cakeAnimationsController->SetAnimation("appear", 0, true);
    PlaySound("SN-cakeAppear");
    PlayAttendeeAnimations(2);
    // Takes over the track of the breed's shine; RestoreRoom clears it and puts the shine back.
    jubilee->Animations().SetAnimation("07agePacifierRemove", kMagicTrack);
}

engine::Routine BirthdaySequenceController::Grow(engine::Ref<PetBehaviour> pet) {
    // A smaller field of view brings the pet nearer. With a view of 60 and the default multiplier
    // 0.7, a 16:9 window gives 60 * 0.7 = 42. A square one has a narrowness of 1.33 and gives 56.
    // From an aspect of about 0.93 down, the cap of 1 keeps 60, so nothing zooms.
    const float narrowness = std::max(1.f, kNarrowWindow / engine::Camera::The().Aspect());
    const float near = initialCameraFieldOfView * std::min(1.f, growthSequenceCameraZoomMultiplier * narrowness);
    MoveCamera(growthSequenceCameraHeight, initialCameraFieldOfView, near);
    co_await engine::Seconds(growthSequenceCameraZoomDuration);
    bool goesOn = true;
    // The age was raised at the start, so 1 means the first birthday. The diaper is off before the
    // growth begins.
    if (jubilee->GetAge() == 1) goesOn = co_await Played(pet, "07ageDiaperRemove", 7);
    if (!goesOn) co_return;
    jubilee->Growth().AnimatePetGrowth();
    PlayAttendeeAnimations(5);
    goesOn = co_await Played(pet, "adult00birthdayGrow");
    if (!goesOn) co_return;
    goesOn = co_await Played(pet, "adult00birthdayGrowHappy");
    if (!goesOn) co_return;
    SetFinalBirthdayStep();
    // Runs the zoom backwards, from the near view to the one saved at the start, while the goodbye
    // time passes.
    MoveCamera(cameraPos.y, near, initialCameraFieldOfView);
    FinishIn(kGoodbye);
}

// Moves height and field of view together with the same duration and easing. Both tweens are kept
// so that RestoreRoom can cancel them.
void BirthdaySequenceController::MoveCamera(float height, float fromView, float toView) {
    engine::Ref<engine::Camera> camera = engine::Camera::Main();
    float seconds = growthSequenceCameraZoomDuration;
    cameraMoveTween = engine::tween::MoveY(camera->object(), height, seconds).Ease(engine::Ease::OutCubic);
    cameraZoomTween =
        engine::tween::Value(this, fromView, toView, seconds, [camera](float view) { camera->fieldOfView = view; });
    cameraZoomTween.Ease(engine::Ease::OutCubic);
}

// --- the end ---------------------------------------------------------------------------------------------------------

void BirthdaySequenceController::SetFinalBirthdayStep() {
    if (!jubilee->IsBirthdayEnabled()) return;  // it is at the front already, or on its way
    // Also marks the step as done: a skip during the goodbye calls this again and returns at the
    // check above.
    jubilee->SetBirthdayEnabled(false);
    jubilee->GetDragController()->SetEnabled(true);
    // The game stays paused until RestoreRoom, and the jubilee has to walk to the front before
    // that.
    jubilee->SetIgnoreGamePause(true);
    if (auto* closeUp = ActionControllerBase::GetSpecificAction(PetState::Closeup)) jubilee->SetWalkToAction(*closeUp);
}

void BirthdaySequenceController::FinishCurrentJubileeBirthday() {
    // Does nothing once RestoreRoom has ended the branch, so a late press is harmless to the room.
    if (!ActiveBranch::Is(Branch::Birthday) || !jubilee) return;
    // Stopped first, or the routine could go on to its next step and set the jubilee's animations
    // during the walk.
    party.Stop();
    SetFinalBirthdayStep();
    FinishIn(0);
}

void BirthdaySequenceController::FinishIn(float seconds) {
    // Keeps a single end pending: a skip during the three seconds of goodbye replaces that wait
    // with 0.
    finishTween.Cancel();
    finishTween = engine::tween::Call(this, seconds, [this] { FinishBirthdaySequence(); });
}

void BirthdaySequenceController::FinishBirthdaySequence() {
    // A repeated call may arrive after the room has been restored; the ended branch turns it away.
    if (!ActiveBranch::Is(Branch::Birthday)) return;
    if (!ScenesManagement::The().FadeInScreen(fadeSprite, false, [this] { RestoreRoom(); })) {
        // Tries again every tenth of a second until the cover is accepted. The music below fades
        // only then, so the tries do not restart its fade.
        FinishIn(0.1f);  // the cover still moves
        return;
    }
    FadeMusic(birthdaySoundtrackSource, false, 2);
    FadeMusic(birthdaySongSource, false, 2);
}

void BirthdaySequenceController::RestoreRoom() {
    party.Stop();
    // A zoom still under way would overwrite the field of view and height that are reset below.
    for (engine::Tween* tween : {&cameraMoveTween, &cameraZoomTween}) tween->Cancel();
    if (jubilee) {
        jubilee->WearOwnSkin(jubilee->GetSkinName());
        // Brings the size in line with the new age even if a skip cut off the growth or came
        // before it.
        jubilee->Growth().UpdatePetScale();
        // The track is cleared before the shine is set, since the other way round would wipe the
        // shine. Without a saved name it stays empty.
        jubilee->Animations().SetEmptyAnimation(kMagicTrack);
        engine::AnimationState& state = jubilee->Animations().GetSkeletonAnimation().State();
        if (!jubileesMagic.empty()) state.Set(kMagicTrack, jubileesMagic, true);
        TakeBabyThingsOff(state);
        jubilee->SetIgnoreGamePause(false);
    }
    // Passes -1 if Celebrate has already placed the box, and the prepared index if the party was
    // skipped before that.
    GiftBoxProgressHandler::The().PlaceBirthdayGiftBox(std::exchange(giftBoxIndex, -1), false);
    engine::Camera& camera = engine::Camera::The();
    camera.fieldOfView = initialCameraFieldOfView;
    SetHeight(camera.object(), cameraPos.y);

    // Ended before SetObjectsTo(true) raises OnRoomFree, so that its listeners find the birthday
    // over.
    ActiveBranch::End(Branch::Birthday);
    skipBirthdayButton->SetActive(false);
    MoneyPanel::The().SetupMoneyPanel(MoneyPanel::MoneyPanelType::Default);
    FadeMusic(mainSoundtrackSource, true, 1);
    if (birthdayIdleParticles) birthdayIdleParticles->Stop();
    GameManager::The().SetGamePaused(false, *this);
    CameraMovementController::The().SetEnabled(true);

    ReturnPets();
    SetObjectsTo(true);
    StrayTaps::Catch();  // the popper's button is back where the one to skip was
    cakeAnimationsController->object().SetActive(false);
    DestroyConfetti();
    ScenesManagement::The().FadeOut();
}

// --- the guests ------------------------------------------------------------------------------------------------------

void BirthdaySequenceController::PreparePets() {
    // Babies are only hidden: they get no spot, hat or birthday state. Each other pet leaves its
    // action, dresses up and takes its place.
    RoomPetBehaviour::ForEachPet([&](RoomPetBehaviour& pet) {
        pet.Hatching().StartOver();
        if (pet.GetStage() == Stage::Baby) {
            pet.Hatching().ShowBabyVisual(false);
            return;
        }
        bool isJubilee = jubilee.Get() == &pet;
        pet.RemoveFromAction(false);
        pet.SetBirthdayEnabled(true);
        auto& hat = isJubilee ? jubileeHat : attendeeHat;
        if (hat) {
            PlaySound("SN-dressup-item-on");
            pet.PutOnForAMoment(*hat);
        }
        if (isJubilee) {
            pet.Movement().SetPosition(jubileePos);
            pet.SetRotation(Facing::Left);
            pet.SetState(PetState::Idling);
        } else {
            BirthdaySpot& spot = GetFreeSpot();
            // Points into the spots vector, so that list must not change its size during a party.
            // ReturnPets clears the pointer.
            pet.assignedBirthdaySpot = &spot;
            pet.Movement().SetPosition(spot.GetPosition());
            pet.SetRotation(spot.rotation);
            pet.Animations()
                .SetAnimation("adult00birthdayHappy" + std::to_string(engine::Random::Range(1, 4)), 0)
                .SetLoop(true);
        }
        if (auto* companion = pet.GetAttachedCompanion()) {
            // The pet was just moved and posed, so its skeleton is brought up to date before the
            // companion is prepared.
            pet.Animations().UpdateSkeleton();
            companion->PrepareForBirthday();
        }
    });
}

void BirthdaySequenceController::ReturnPets() {
    FreeAllSpots();
    RoomPetBehaviour::ForEachPet([&](RoomPetBehaviour& pet) {
        if (pet.GetStage() == Stage::Baby) {
            pet.Hatching().ShowBabyVisual(true);
            return;
        }
        pet.SetBirthdayEnabled(false);
        pet.assignedBirthdaySpot = nullptr;
        // Both hats are taken off each pet, without asking which one it wore.
        for (auto& hat : {attendeeHat, jubileeHat})
            if (hat) pet.TakeOff(*hat);
        pet.ShowOriginAttachments();
        // The jubilee is not sent back to its old action, because SetFinalBirthdayStep has sent it
        // to the front; only its companion is reset.
        if (jubilee.Get() != &pet)
            pet.ReturnToAction(false);
        else if (auto* companion = pet.GetAttachedCompanion())
            companion->ResetAfterAction();
    });
}

void BirthdaySequenceController::PlayAttendeeAnimations(int stepIndex) {
    RoomPetBehaviour::ForEachPet([&](RoomPetBehaviour& pet) {
        // Leaves out the jubilee, whose animations Celebrate drives, and pets without a place at
        // the party.
        if (jubilee.Get() == &pet || pet.GetStage() == Stage::Baby || !pet.assignedBirthdaySpot) return;
        pet.Animations()
            .SetAnimation(pet.assignedBirthdaySpot->GetAnimationName(stepIndex), 0)
            .SetOnComplete(&pet, [&pet] { pet.Animations().SetAnimation("adult00birthdayHappy3", 0).SetLoop(true); });
    });
}

// Marks the spot as taken. Once all are taken, the first is shared: with 5 spots, a sixth and a
// seventh guest both stand at spot 0. At least one spot must be authored, since at(0) throws on an
// empty list.
BirthdaySpot& BirthdaySequenceController::GetFreeSpot() {
    auto found = std::find_if(spots.begin(), spots.end(), [](const BirthdaySpot& spot) { return !spot.occupied; });
    BirthdaySpot& spot = found == spots.end() ? spots.at(0) : *found;
    spot.occupied = true;
    return spot;
}

void BirthdaySequenceController::FreeAllSpots() {
    for (BirthdaySpot& spot : spots) spot.occupied = false;
}

// --- the room --------------------------------------------------------------------------------------------------------

void BirthdaySequenceController::SetObjectsTo(bool state) {
    // Called with false for the party and with true to give the room back. Missing objects in the
    // list are skipped.
    ConfettiController::The().SetSpawnedConfettiTo(state);
    GiftBoxProgressHandler::The().SetGiftsTo(state);
    for (auto& object : objectsToDisable)
        if (object) object->SetActive(state);
    // Raised only on the way back, when the objects are already on again.
    if (state) ActiveBranch::OnRoomFree().Raise();
    RoomPetBehaviour::ForEachPet(
        [state](RoomPetBehaviour& pet) { state ? pet.EnableUiModule() : pet.DisableUiModule(); });
}

void BirthdaySequenceController::PrepareConfetti() {
    int pets = static_cast<int>(RoomPetBehaviour::PetsInRoom().size());
    // One popper for every two pets, rounded up, within the authored limit and the number of
    // spots: 7 pets get 4, and 12 would get 6 but stop at the default limit of 5.
    int count = std::min({maxConfettiCount, (pets + 1) / 2, static_cast<int>(confettiSpots.size())});
    for (int i = 0; i < count; ++i) {
        Confetti item{ConfettiController::GetRandomConfetti(), confettiSpots[static_cast<std::size_t>(i)]->Position()};
        if (auto* popper = ConfettiController::The().SpawnConfetti(item, true)) spawnedConfetti.emplace_back(popper);
    }
}

void BirthdaySequenceController::ShootBirthdayConfetti() {
    // Spreads the shots over time: the first goes off after 0.1 seconds, the second after 0.2.
    // Poppers that are gone or used take up no turn.
    float delay = 0;
    for (auto& popper : spawnedConfetti) {
        if (!popper || popper->WasUsed()) continue;
        delay += kConfettiPause;
        engine::tween::Call(*popper, delay, [popper] { popper->ShootConfetti(); });
    }
}

// But for those that have gone off: their last flakes still fall.
void BirthdaySequenceController::DestroyConfetti() {
    // The list is emptied before anything is destroyed, so it keeps no popper of this party for
    // the next one.
    for (auto& popper : std::exchange(spawnedConfetti, {}))
        if (popper && ConfettiController::The().Remove(*popper)) popper->DestroyConfetti();
}

// --- authored values -------------------------------------------------------------------------------------------------

void BirthdaySpot::Fields(engine::FieldList& f) {
    f("spot", spot);
    f("rotation", rotation);
    f("animationsSequence", animationsSequence);
}

// Lists the authored values only. What a running party keeps, such as jubilee and giftBoxIndex, is
// left out.
void BirthdaySequenceController::Fields(engine::FieldList& f) {
    f("fadeSprite", fadeSprite);
    f("jubileePos", jubileePos);
    f("cameraPos", cameraPos);
    f("spots", spots);
    f("confettiSpots", confettiSpots);
    f("objectsToDisable", objectsToDisable);
    f("cakeAnimationsController", cakeAnimationsController);
    f("skipBirthdayButton", skipBirthdayButton);
    f("jubileeHat", jubileeHat);
    f("attendeeHat", attendeeHat);
    f("birthdayIdleParticles", birthdayIdleParticles);
    f("mainSoundtrackSource", mainSoundtrackSource);
    f("birthdaySoundtrackSource", birthdaySoundtrackSource);
    f("birthdaySongSource", birthdaySongSource);
    f("maxConfettiCount", maxConfettiCount);
    f("birthdayProgressionSO", birthdayProgressionSO);
    f("growthSequenceCameraHeight", growthSequenceCameraHeight);
    f("growthSequenceCameraZoomMultiplier", growthSequenceCameraZoomMultiplier);
    f("growthSequenceCameraZoomDuration", growthSequenceCameraZoomDuration);
}

void BirthdaySequenceController::Operations(engine::OperationList& o) {
    o("FinishCurrentJubileeBirthday", &BirthdaySequenceController::FinishCurrentJubileeBirthday);
}

}  // namespace game
