/*
 * Measures growth on one curve from time to age: read forwards it tells when a birthday is due,
 * and read backwards how much growth an age stands for.
 */
#include "game/pets/birthdayprogressionso.h"

#include "engine/core/fields.h"

namespace game {

bool BirthdayProgressionSO::HasReachedNextBirthday(float ageAlpha, int age) const {
    // At age 1 the curve must have reached 2; at maxAge the answer is false however long the pet
    // has grown.
    return age < maxAge && birthdayProgressionCurve.At(ageAlpha / 60) >= static_cast<float>(age + 1);
}

float BirthdayProgressionSO::GetAlphaFromAge(float age) const {
    engine::Curve inverse;
    // Swapping time and value inverts the curve, which works only while the values rise from key
    // to key.
    for (const engine::CurveKey& key : birthdayProgressionCurve.keys)
        inverse.keys.push_back({key.value, key.time, 0, 0});
    return inverse.At(age);
}

void BirthdayProgressionSO::Fields(engine::FieldList& f) {
    f("birthdayProgressionCurve", birthdayProgressionCurve);
    f("scaleByAgeCurve", scaleByAgeCurve);
    f("ageAnimationAlphaByAgeCurve", ageAnimationAlphaByAgeCurve);
    f("maxAge", maxAge);
}

}  // namespace game
