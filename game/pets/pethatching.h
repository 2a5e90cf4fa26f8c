#pragma once
// The egg of a room pet: its cradle, the time until it can hatch, and the hatch itself, which waits for the player's
// tap. The player watches it: until the newborn has smiled the pet is an egg to everybody else.

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/routine.h"

namespace engine {
class Prefab;
}

namespace game {

class AnimationsController;
class HatchCelebrationController;
class RoomPetBehaviour;

class PetHatching : public engine::Component {
public:
    static bool IsAnyPetHatched();
    static bool IsAnyPetGreeted();               // a newborn has all the attention
    static inline engine::AppEvent<> OnHatched;  // the player has seen and greeted it

    void EnterRoom();  // who has hatched before does not do it again
    void Hatch();      // the frame's step of an egg
    void StartOver();  // nobody sees it now: it comes out when the room is seen again
    void SetHatchConfirmed();
    bool IsPresent() const;  // from a calendar, and new in its room
    void SetUpNewEgg();      // just bought, or a present

    void SetHatchTime(float time, float timeSinceSave) { curHatchTime = time - timeSinceSave; }
    float GetHatchTime() const { return curHatchTime; }
    void SetTotalHatchTime(float time) { hatchTime = time; }
    float GetTotalHatchTime() const { return hatchTime; }
    float GetHatchProgress(float timeLeft) const;
    void ReduceHatchTimeBy(float seconds) { curHatchTime -= seconds; }
    void ReduceHatchTimeForAd(float reduceBy);

    void ShowBabyVisual(bool shown) { babyStageVisual->SetActive(shown); }
    bool IsBabyVisualShown() const { return babyStageVisual->IsActive(); }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ShowEgg();
    bool MayHatch() const;
    void BringIntoView() const;
    engine::Routine ComeOut();
    void OpenShell();
    void BreakEgg();
    void MovePetsFromHatchPos();

    engine::Ref<RoomPetBehaviour> petBehaviour;
    engine::Ref<engine::GameObject> babyStageVisual;
    engine::Ref<AnimationsController> cradleAnimationsController;
    engine::Ref<engine::Prefab> hatchParticlesPrefab;
    engine::Ref<HatchCelebrationController> hatchCelebrationController;
    engine::RoutineSlot comingOut;
    float hatchTime = 0, curHatchTime = 0;  // seconds: all, left
};

}  // namespace game
