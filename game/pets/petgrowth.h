#pragma once
// A hatched room pet grows while it is looked after. What it has gathered becomes birthdays, and the first birthday
// turns the child into an adult.

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/skeleton/trackentry.h"
#include "game/records/identities.h"

namespace game {

class BirthdayProgressionSO;
class RoomPetBehaviour;

class PetGrowth : public engine::Component {
public:
    void UpdateAgeAlpha(bool skipAgeCheck, bool skipBirthdayCheck);  // the frame's step
    void SetAge(float newAgeAlpha, int newAge);                      // only once its hatch was confirmed
    float GetAgeAlpha(bool ignoreAgeChanger) const;                  // seconds of growth
    void IncreaseAgeAlpha(float seconds) { ageAlpha += seconds; }

    void StartBirthday();
    static inline engine::AppEvent<RoomPetBehaviour&> OnBirthday;  // it is to be celebrated
    void IncreaseAge();
    void SetAdultTransitionConfirmed(bool skipMaxAgeCheck);
    void LoadAdultTransition();
    bool HadAdultTransition() const { return adultTransitionConfirmed; }
    bool HasReachedMaxAnimationAlpha() const;

    void UpdatePetScale();
    void AnimatePetGrowth();
    void SetPetScale(float share);  // 0 smallest, 1 largest

    // The testers' age changer: a pet that it holds no longer grows by itself.
    void TestHoldAge() { ageChangerActive = true; }
    void TestSetAge(float alpha);
    void TestSetStage(Stage stage);

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr int AGE_STEPS = 100;  // per second of growth
    static constexpr float STOP_GROWING_WITH_NO_ACTION_IN = 120;

    void SetAgeAlpha(float savedAgeAlpha);
    void HandleAgeDataUpdate(int savedAge);
    void OfferBirthday();
    bool IsItsTurn() const;
    bool IsBirthdayAnnounced() const;
    void AnnounceBirthday();
    void BecomeAdult();
    void ShowAge(float weight);

    engine::Ref<RoomPetBehaviour> petBehaviour;
    engine::Ref<BirthdayProgressionSO> birthdayProgressionSO;
    float minScale = 0.8f, maxScale = 1;

    float ageAlpha = 0;  // seconds of growth
    int previousAgeStep = 0;
    bool adultTransitionConfirmed = false;
    int announcedBirthday = 0;  // its sign stays with the pet until the party, also while busy or on the next day
    engine::EntryRef agingTrackEntry;
    bool ageChangerActive = false;
    float ageChangerAlpha = 0;
};

}  // namespace game
