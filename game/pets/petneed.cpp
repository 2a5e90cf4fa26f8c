/*
 * Lowers a need's value over time, raises it by shares of its refill time and opens the present
 * tied to it. The rate starts at 0, so SetDecreaseRate has to run before Decrease can lower
 * anything. Refills by seconds go through SetValue, whose cap stops them at 1.
 */
#include "game/pets/petneed.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "game/decor/giftitem.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"

namespace game {

engine::Sprite* PetNeed::GetTag() const {
    return tag.Get();
}

void PetNeed::SetValue(float v) {
    value = std::min(v, 1.f);
}

float PetNeed::NeedDecreaseTime() {
    return engine::Random::Range(60.f, 75.f);
}

void PetNeed::SetDecreaseRate(float passedTime, bool initial) {
    auto others = static_cast<float>(RoomPetBehaviour::PetsInRoom().size()) - 1;
    // Three pets in the room give a factor of 1.8, so a draw of 60 s lasts 108 s.
    float duration = NeedDecreaseTime() * (1 + 0.4f * others);
    if (initial) duration = std::max(duration - passedTime, 0.f);
    decreaseRate = 1 / duration;  // unbounded when the time is over: empty after the next step
}

void PetNeed::Decrease() {
    if (locked) return;
    // An infinite rate times a frame time of 0 would be NaN, so that case sets 0 without
    // multiplying.
    value = std::isinf(decreaseRate) ? 0 : std::max(value - engine::Time::Delta() * decreaseRate, 0.f);
}

void PetNeed::ReduceRefillTimeBy(float seconds) {
    SetValue(value + seconds / refillTime);
}
void PetNeed::SetSleepValueByTime(float remaining) {
    // With 3 s left of a refill time of 10 s the value becomes 0.7.
    SetValue(1 - remaining / refillTime);
}

bool PetNeed::CanPerform() {
    UnboxGift();
    return ShouldBeActivated();
}

void PetNeed::UnboxGift() {
    if (!correspondingGiftBox || correspondingGiftBox->WasUnboxed()) return;
    correspondingGiftBox->Unbox(true);
    CameraMovementController::The().UpdateHorizontalPosition(correspondingGiftBox->object().Position().x, 0.4f);
}

bool PetNeed::WasGiftUnboxed() const {
    return correspondingGiftBox && correspondingGiftBox->WasUnboxed();
}
bool PetNeed::WasGiftSpawned() const {
    return correspondingGiftBox && correspondingGiftBox->WasGiftSpawned();
}

void PetNeed::Fields(engine::FieldList& f) {
    f("state", state);
    f("value", value);
    f("tag", tag);
    f("correspondingGiftBox", correspondingGiftBox);
    f("refillTime", refillTime);
    f("needsFulfilledSinceSelected", needsFulfilledSinceSelected);
    f("locked", locked);
}

}  // namespace game
