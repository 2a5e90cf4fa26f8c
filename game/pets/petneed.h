#pragma once
// One need of a room pet: its value falls from 1 to 0 while it is the open one. Its place in the pet's list is its
// identity in the saved record.

#include "engine/core/object.h"
#include "game/records/petstate.h"

namespace engine {
class FieldList;
class Sprite;
}  // namespace engine

namespace game {

class GiftItem;

class PetNeed {
public:
    static constexpr float NEED_ACTIVATION_THRESHOLD = 0.1f;
    static constexpr int MIN_NEEDS_FULFILLED_REQUIRED = 2;

    PetState GetNeedType() const { return state; }
    engine::Sprite* GetTag() const;
    float GetValue() const { return value; }
    void SetValue(float v);
    bool GetLocked() const { return locked; }
    void SetLock(bool value) { locked = value; }

    // Draws how long a full need lasts: longer the more pets are in the room, shorter by the time away when restored.
    void SetDecreaseRate(float passedTime, bool initial);
    void Decrease();  // the frame's step

    float GetTotalRefillTime() const { return refillTime; }
    void SetTotalRefillTime(float seconds) { refillTime = seconds; }
    float GetRemainingRefillTime() const { return (1 - value) * refillTime; }
    void ReduceRefillTimeBy(float seconds);
    void SetSleepValueByTime(float remaining);

    bool ShouldBeActivated() const { return value <= NEED_ACTIVATION_THRESHOLD && !locked; }
    bool IsNeedValueBelowThreshold() const { return value < NEED_ACTIVATION_THRESHOLD; }
    bool CanPerform();  // opens its gift box first
    void UnboxGift();
    bool WasGiftUnboxed() const;
    bool WasGiftSpawned() const;
    bool IsGiftWaiting() const { return WasGiftSpawned() && !WasGiftUnboxed(); }

    int GetNeedsFulfilledSinceSelected() const { return needsFulfilledSinceSelected; }
    void SetNeedsFulfilledSinceSelected(int count) { needsFulfilledSinceSelected = count; }
    void IncreaseNeedsFulfilledSinceSelected() { ++needsFulfilledSinceSelected; }
    bool CanAssign() const { return needsFulfilledSinceSelected > MIN_NEEDS_FULFILLED_REQUIRED; }

    void Fields(engine::FieldList& f);

private:
    static float NeedDecreaseTime();  // seconds, another one each time

    PetState state = PetState::None;
    float value = 1;
    engine::Ref<engine::Sprite> tag;             // in the pet's bubble
    engine::Ref<GiftItem> correspondingGiftBox;  // the thing that answers it, or its present; a must
    float refillTime = 10;
    int needsFulfilledSinceSelected = 3;
    bool locked = false;
    float decreaseRate = 0;  // value per second
};

}  // namespace game
