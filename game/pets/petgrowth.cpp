/*
 * Counts the seconds a hatched pet grows and turns them into birthdays, adulthood and a matching
 * look. UpdateAgeAlpha is the frame's step: it adds time until birthdayProgressionSO reports the
 * next birthday, then leaves the frame to OfferBirthday. StartBirthday just raises OnBirthday; the
 * age itself rises in IncreaseAge, which also begins the pause that the pets share through
 * nextParty. SetAdultTransitionConfirmed records the growing up and a moment later lets
 * UpdateAgeAlpha reach BecomeAdult. Keep two numbers apart: ageAlpha holds seconds, the pet's age
 * counts birthdays.
 */
#include "game/pets/petgrowth.h"

#include <algorithm>
#include <cmath>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/activebranch.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {

// TestSetStage stops both tracks before it shows another stage.
constexpr int kAgingTrack = 6, kBabyThingsTrack = 7;
constexpr double kPartyPause = 180;  // seconds
// Part of the saved key of each breed. With another text here, announcements that are already
// saved would no longer be found.
constexpr const char* kAnnouncedBirthday = "announced_birthday";

// Shared by the pets, so that the party of one delays the announcement of the others.
engine::AppStatic<double> nextParty;  // none is announced before

void SendProgress(const std::string& stat) {
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Pets", stat);
}

}  // namespace

// Brings back a birthday that was announced in an earlier session, so the pet keeps its turn.
void PetGrowth::Started() {
    announcedBirthday = petBehaviour->GetStatByBreed(kAnnouncedBirthday);
}

// --- the frame's growth ----------------------------------------------------------------------------------------------

void PetGrowth::UpdateAgeAlpha(bool skipAgeCheck, bool skipBirthdayCheck) {
    const RoomPetBehaviour& pet = *petBehaviour;
    // Neither a pet held by the age changer nor an egg gathers time or is offered a party.
    if (ageChangerActive || pet.GetStage() == Stage::Baby) return;
    if (!skipBirthdayCheck) {
        if (birthdayProgressionSO->HasReachedNextBirthday(ageAlpha, pet.GetAge()) && pet.IsTutorialFinished()) {
            // Growth stands still from here on: no time is added until IncreaseAge has raised the
            // age and the next birthday lies ahead again.
            OfferBirthday();
            return;
        }
        pet.GetUiModule()->DisableTransitionButton();
    }
    // Hundredths of a second, taken before this frame's time is added: 12.34 seconds give step
    // 1234. In frames shorter than 10 ms the step can stay the same, and then the part below is
    // left out.
    int step = static_cast<int>(std::floor(double(ageAlpha) * AGE_STEPS));
    // A pet that nobody has looked after for two minutes stops growing, but keeps what it has
    // gathered.
    if (pet.GetTimeSinceLastAction() < STOP_GROWING_WITH_NO_ACTION_IN) ageAlpha += engine::Time::Delta();
    if (!skipAgeCheck && step <= previousAgeStep) return;
    previousAgeStep = step;
    if (adultTransitionConfirmed && !pet.IsAdult()) BecomeAdult();
}

void PetGrowth::OfferBirthday() {
    RoomPetBehaviour& pet = *petBehaviour;
    // A pet in the player's hand counts as busy, yet keeps its button. One with a reserved bed
    // place, another occupation or no turn loses it until a later frame finds it free.
    if (pet.Sleep().GetReservedBedPlace() >= 0 || (pet.IsBusy() && pet.GetCurrentState() != PetState::Dragged) ||
        ActiveBranch::Is(Branch::Dressup) || !IsItsTurn()) {
        pet.GetUiModule()->DisableTransitionButton();
        return;
    }
    // Unlike the refusals above, this one leaves the button as it was.
    if (const PetNeed* need = pet.Needs().GetOpenNeed(); need && need->IsNeedValueBelowThreshold())
        return;  // the need goes first
    pet.GetUiModule()->EnableTransitionButton();
    // Announced once per birthday. This also takes the turn, since IsItsTurn refuses the others
    // while one pet in the room is announced.
    if (!IsBirthdayAnnounced()) AnnounceBirthday();
    if (!pet.IsAdult()) pet.Needs().CloseNeed();
}

// One party at a time, and some minutes of everyday life before the next.
bool PetGrowth::IsItsTurn() const {
    // Whoever has been announced keeps its turn, or it would be stopped by its own announcement in
    // the search below.
    if (IsBirthdayAnnounced()) return true;
    const auto isAnnounced = [](const auto& pet) { return pet && pet->Growth().IsBirthdayAnnounced(); };
    return engine::Time::Now() >= *nextParty && std::ranges::none_of(RoomPetBehaviour::PetsInRoom(), isAnnounced);
}

bool PetGrowth::IsBirthdayAnnounced() const {
    // Needs no clearing: at age 2 the announced birthday is 3, and as soon as IncreaseAge makes
    // the age 3, the comparison asks for 4 and fails.
    return announcedBirthday == petBehaviour->GetAge() + 1;
}

void PetGrowth::AnnounceBirthday() {
    announcedBirthday = petBehaviour->GetAge() + 1;
    SavedStats::SetStat(saved::OfPet(ToString(petBehaviour->GetBreed()), kAnnouncedBirthday), announcedBirthday);
}

void PetGrowth::BecomeAdult() {
    RoomPetBehaviour& pet = *petBehaviour;
    pet.SetStage(Stage::Adult);  // first: recording the transition comes back here
    SetAdultTransitionConfirmed(false);
    pet.GetUiModule()->DisableTransitionButton();
    // With birthdays enabled the baby things stay on at this point.
    if (!pet.IsBirthdayEnabled()) TakeBabyThingsOff(pet.Animations().GetSkeletonAnimation().State());
    if (PetNeed* need = pet.Needs().GetOpenNeed();
        need && (need->GetNeedType() == PetState::Sleeping || need->GetLocked()))
        pet.Needs().ChangeNeed();  // adults never sleep, and the party closed the need
    Log::Message(Log::FormatString("{0} became adult!", {pet.GetBreed()}), kYellow, LogArea::Aging);
}

// --- age and size ----------------------------------------------------------------------------------------------------

void PetGrowth::SetAge(float newAgeAlpha, int newAge) {
    // SetHatchConfirmed stores this stat before it calls here; in the other order the call would
    // do nothing.
    if (petBehaviour->GetStatByBreed(saved::kHatchConfirmed) != 1) return;
    SetAgeAlpha(newAgeAlpha);
    // Before UpdatePetScale, which reads the pet's age for both look and size.
    HandleAgeDataUpdate(newAge);
    UpdatePetScale();
}

void PetGrowth::SetAgeAlpha(float savedAgeAlpha) {
    // The most that time away can add. If the last age stood at an alpha of 50, that would be 50 *
    // 60 * 0.1 = 300 seconds, however long the player was gone.
    float mostForTimeAway =
        birthdayProgressionSO->GetAlphaFromAge(static_cast<float>(birthdayProgressionSO->maxAge)) * 60 * 0.1f;
    // A clock that was set back gives a negative time, which counts as 0. The inner max keeps the
    // upper bound from falling below the lower one, as std::clamp demands.
    ageAlpha = savedAgeAlpha + std::clamp(static_cast<float>(PlayerController::SecondsSinceLastSave()), 0.f,
                                          std::max(mostForTimeAway, 0.f));
}

void PetGrowth::HandleAgeDataUpdate(int savedAge) {
    petBehaviour->SetAge(savedAge);
    // Age 0 together with the grown-up stat marks such an old record; other ages are taken as
    // saved.
    if (savedAge != 0 || petBehaviour->GetStatByBreed(saved::kGrownUp) != 1) return;
    petBehaviour->SetAge(birthdayProgressionSO->maxAge);  // grown up before ages were counted
    SetAdultTransitionConfirmed(false);
}

float PetGrowth::GetAgeAlpha(bool ignoreAgeChanger) const {
    return ageChangerActive && !ignoreAgeChanger ? ageChangerAlpha : ageAlpha;
}

bool PetGrowth::HasReachedMaxAnimationAlpha() const {
    return birthdayProgressionSO->HasReachedMaxAnimationAlpha(petBehaviour->GetAge() - 1);
}

void PetGrowth::ShowAge(float weight) {
    // The entry is kept because AnimatePetGrowth reads from it the weight that is showing now.
    agingTrackEntry = ShowGrowth(petBehaviour->Animations().GetSkeletonAnimation().State(), weight);
}

void PetGrowth::SetPetScale(float share) {
    // With the default limits 0.8 and 1, a share of 0.5 gives a scale of 0.9.
    petBehaviour->Animations().object().SetLocalScale(engine::Vec3(minScale + share * (maxScale - minScale)));
}

void PetGrowth::UpdatePetScale() {
    ShowAge(petBehaviour->GetAgeAnimationAlpha());
    SetPetScale(birthdayProgressionSO->GetScaleFromAge(petBehaviour->GetAge()));
}

// Belongs to nobody's object: the game is paused meanwhile, and that holds the pet's own tweens.
void PetGrowth::AnimatePetGrowth() {
    // The tweens have no owner that would end them with the pet, so each step asks the reference
    // whether the component still exists.
    engine::Ref growth = this;
    const int age = petBehaviour->GetAge();
    // Starts from the weight on show, or from 0 if no age has been shown yet, so that the pet
    // doesn't jump.
    float weight = agingTrackEntry ? agingTrackEntry->Weight() : 0;
    engine::tween::Value(nullptr, weight, petBehaviour->GetAgeAnimationAlpha(), 2, [growth](float value) {
        if (growth) growth->ShowAge(value);
    });
    // Runs from the size of the previous age to that of the current one, so the age has to be
    // raised before this is called.
    engine::tween::Value(nullptr, birthdayProgressionSO->GetScaleFromAge(age - 1),
                         birthdayProgressionSO->GetScaleFromAge(age), 2, [growth](float value) {
                             if (growth) growth->SetPetScale(value);
                         });
}

// --- birthdays -------------------------------------------------------------------------------------------------------

void PetGrowth::StartBirthday() {
    if (petBehaviour->GetStage() == Stage::Baby) return;  // an egg has none
    if (ActiveBranch::IsAnyBranchActive()) {
        engine::LogInfo("Cannot enter birth day sequence, since other branch is active!");
        return;
    }
    Log::Message(object().name + " is starting birthday sequence!");
    // Listeners hold the party. Neither age nor stage changes here.
    OnBirthday().Raise(*petBehaviour);
}

void PetGrowth::IncreaseAge() {
    const int age = petBehaviour->GetAge() + 1;
    petBehaviour->SetAge(age);
    *nextParty = engine::Time::Now() + kPartyPause;
    SendProgress(ToString(petBehaviour->GetBreed()) + "_age_reached_" + std::to_string(age));
}

void PetGrowth::LoadAdultTransition() {
    adultTransitionConfirmed = petBehaviour->GetStatByBreed(saved::kGrownUp) == 1;
}

void PetGrowth::SetAdultTransitionConfirmed(bool skipMaxAgeCheck) {
    // Without the skip, a pet below the last age leaves at once and nothing is recorded.
    if (!skipMaxAgeCheck && !birthdayProgressionSO->HasReachedMaxAge(petBehaviour->GetAge())) return;
    const std::string breed = ToString(petBehaviour->GetBreed());
    // The stat is written at once, while the flag follows 0.3 seconds later. LoadAdultTransition
    // can therefore restore the flag even if the session ends in between.
    if (SavedStats::MarkFirst(saved::OfPet(breed, saved::kGrownUp))) SendProgress(breed + "_adult_reached");
    engine::Ref growth = this;  // the party's pause would hold a call of the pet's own
    engine::tween::Call(nullptr, 0.3f, [growth] {
        if (!growth) return;
        growth->adultTransitionConfirmed = true;
        // Skips the birthday check, which could return early, and the step check, which could find
        // no new step. That leads straight to BecomeAdult if the pet isn't adult yet.
        growth->UpdateAgeAlpha(true, true);
        RoomPetBehaviour& pet = *growth->petBehaviour;
        if (!pet.IsBirthdayEnabled()) pet.WearOwnSkin(pet.GetSkinName());  // the party lets it be seen growing first
    });
}

// --- the testers' age changer ----------------------------------------------------------------------------------------

void PetGrowth::TestSetAge(float alpha) {
    if (petBehaviour->IsAdult()) petBehaviour->WearOwnSkin(ToString(petBehaviour->GetBreed()) + "Child");
    // GetAgeAlpha hands this value out once TestHoldAge was called; the real ageAlpha stays
    // untouched.
    ageChangerAlpha = alpha;
    ShowAge(alpha);
    petBehaviour->Animations().UpdateSkeleton();
}

void PetGrowth::TestSetStage(Stage stage) {
    AnimationsController& animations = petBehaviour->Animations();
    petBehaviour->SetStage(stage);
    petBehaviour->WearOwnSkin(ToString(petBehaviour->GetBreed()) + ToString(stage));
    // What the former stage left on these tracks would otherwise stay over the new skin.
    animations.StopAnimationOnTrack(kAgingTrack);
    animations.StopAnimationOnTrack(kBabyThingsTrack);
    animations.UpdateSkeleton();
    TestSetAge(stage == Stage::Adult ? 1 : 0);
    // After TestSetAge, so that the baby things come off the growth pose it has just set.
    if (stage == Stage::Adult) TakeBabyThingsOff(animations.GetSkeletonAnimation().State());
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetGrowth::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
    f("birthdayProgressionSO", birthdayProgressionSO);
    f("minScale", minScale);
    f("maxScale", maxScale);
}

void PetGrowth::Operations(engine::OperationList& o) {
    o("StartBirthday", &PetGrowth::StartBirthday);
}

}  // namespace game
