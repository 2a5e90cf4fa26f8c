#pragma once
// What a room pet wants, one thing at a time. At most one need is open; all others are locked at 1. The open need
// falls, becomes the current need when it is low, and shows its bubble; answering it fills it and opens another one.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/tween/tween.h"
#include "game/pets/petneed.h"

namespace game {

class RoomPetBehaviour;
struct PetNeedData;

class PetNeeds : public engine::Component {
public:
    // --- the list, in the order of the saved record ------------------------------------------------------------------
    const std::vector<PetNeed>& All() const { return needs; }
    PetNeed* GetNeed(PetState need);
    int GetNeedIndex(PetState need) const;  // -1 without one
    int GetCurrentNeedIndex() const;        // of the open need
    PetNeed* GetOpenNeed() const { return unlockedNeed; }
    PetNeed* GetCurrentNeed() const { return currentNeed; }
    bool HasActiveNeed() const;
    std::vector<PetNeedData> Saved() const;
    void Restore(const std::vector<PetNeedData>& saved);

    // --- opening one -------------------------------------------------------------------------------------------------
    void SetNextNeedStats(int needIndex);  // -1 chooses one
    void LockAllStats(const PetNeed* spared);
    void ChangeNeed();
    void CloseNeed();  // content until another one is opened
    void AskSpecificNeed(PetState need);
    void OpenOneIfAllAreLocked();
    void RandomizeUnlockedNeedValue();

    // --- the frame's steps, in this order ----------------------------------------------------------------------------
    void SetCurrentNeed();
    void AnswerAutonomously();  // adults do
    void ShowCurrentNeed();
    void DecreaseNeedsValues();

    // --- answering it ------------------------------------------------------------------------------------------------
    void PerformNeedTagAction();  // the tap on its bubble
    bool CanPerformAction(PetState state, PetState beforeAction);
    void Answered();  // its bubble is gone
    bool IsPerformingNeedAutonomously() const { return performingNeedAutonomously; }
    void LeaveItToThePlayer();  // who has lifted it

    static inline engine::AppEvent<bool> OnContentChanged;  // no pet needs anything, or one does

    void Fields(engine::FieldList& f) override;

private:
    static constexpr int MAX_NEEDS_FOR_MANDATORY_SLEEP = 8;

    PetState GetNextNeed() const;
    PetState SelectNeedRandomly() const;
    void PrepareNeed(PetNeed& need, float passedTime, bool restoring);
    void Open(PetNeed& need);
    bool CanPerformActionAutonomously();

    engine::Ref<RoomPetBehaviour> petBehaviour;
    std::vector<PetNeed> needs;
    PetNeed* unlockedNeed = nullptr;  // the open one; the list never changes after it was read
    PetNeed* currentNeed = nullptr;   // the open one while its bubble may show
    bool performingNeedAutonomously = false;
    engine::Tween needTapRetry;  // a tap that waits for a gift box that has just been opened
};

}  // namespace game
