#pragma once
// A line through keys, authored in scene files or built by code. Between two keys it is a cubic Hermite curve with the
// keys' tangents (units of value per unit of time); outside it keeps the value of the first or last key.

#include <initializer_list>
#include <vector>

namespace engine {

class FieldList;

struct CurveKey {
    float time = 0, value = 0;
    float inTangent = 0, outTangent = 0;
    void Fields(FieldList& f);
};

class Curve {
public:
    Curve() = default;
    Curve(std::initializer_list<CurveKey> list) : keys(list) {}
    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);

    std::vector<CurveKey> keys;  // by time

    float At(float time) const;  // 0 without keys
    void Fields(FieldList& f);
};

}  // namespace engine
