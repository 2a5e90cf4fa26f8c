#pragma once
// How pets grow: when a birthday is due, and how large and how grown-up each age looks. One asset for all pets.

#include "engine/data/dataasset.h"
#include "engine/tween/curve.h"

namespace game {

class BirthdayProgressionSO : public engine::DataAsset {
public:
    engine::Curve birthdayProgressionCurve;     // minutes of growth -> age earned; rises steadily
    engine::Curve scaleByAgeCurve;              // age -> 0 smallest .. 1 largest
    engine::Curve ageAnimationAlphaByAgeCurve;  // age -> weight of the age animation; full-grown from 1 on
    int maxAge = 4;                             // no birthday after this one

    bool HasReachedNextBirthday(float ageAlpha, int age) const;
    bool HasReachedMaxAge(int age) const { return age < maxAge; }  // true while there are birthdays to come
    float GetScaleFromAge(int age) const { return scaleByAgeCurve.At(static_cast<float>(age)); }
    float GetAnimationAlphaFromAge(int age) const { return ageAnimationAlphaByAgeCurve.At(static_cast<float>(age)); }
    float GetAlphaFromAge(float age) const;  // minutes of growth
    bool HasReachedMaxAnimationAlpha(int age) const { return GetAnimationAlphaFromAge(age) >= 1; }

    void Fields(engine::FieldList& f) override;
};

}  // namespace game
