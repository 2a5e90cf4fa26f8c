#pragma once
// Sleeping, from a room pet's side: its place in the bed, and the timer of the tutorial's nap.

#include "engine/core/component.h"

namespace game {

class RoomPetBehaviour;

class PetSleep : public engine::Component {
public:
    // its place in the bed
    bool SetToSleepIfNeeded();  // lies down again where it lay; false without a place
    void LieDown();             // in the place that it reserved
    void LeaveBed() { isInBed = false; }
    void FreeBed();
    bool IsInBed() const { return isInBed; }
    void SetBedPositionIndex(int index);
    int GetBedPositionIndex() const { return isInBed ? bedPositionIndex : -1; }
    int GetReservedBedPlace() const { return bedPositionIndex; }  // also on its way to the bed
    void ReserveBedPlace(int index);                              // frees the one before

    // the timer, in seconds
    void SetSleepTime(float sleepTime, float timeSinceSave);
    float GetSleepTime() const;
    float GetSleepProgress() const;
    void UpdateStatesTimers();  // the frame's step
    void UpdateUITimers();
    void StopTimer() { remainingStateTime = 0; }
    void ReduceSleepTimeBy(float seconds);
    void ReduceSleepTimeForAd(float reduceBy);
    void ReduceSleepTime(float seconds);  // paid with a film

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void RepositionSleepingUI();

    engine::Ref<RoomPetBehaviour> petBehaviour;
    int bedPositionIndex = -1;
    bool isInBed = false;
    float curSleepTime = 0, remainingStateTime = 0;  // as saved, and while it runs
};

}  // namespace game
