/*
 * Evaluates a line through keys sorted by time and names its fields for a FieldList.
 */
#include "engine/tween/curve.h"

#include <algorithm>

#include "engine/core/fields.h"

namespace engine {

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    // Without a positive span the slope is 0, which avoids a division by zero.
    float slope = toTime > fromTime ? (toValue - fromValue) / (toTime - fromTime) : 0;
    return {{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}};
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    // The returns above leave a key on either side. Of keys at one time `a` is the last, so `span`
    // is above 0 and such a pair makes a jump.
    auto after =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const CurveKey& key) { return t < key.time; });
    const CurveKey &a = after[-1], &b = *after;
    float span = b.time - a.time, u = (time - a.time) / span, v = 1 - u;
    return v * v * ((1 + 2 * u) * a.value + u * span * a.outTangent) +
           u * u * ((3 - 2 * u) * b.value - v * span * b.inTangent);
}

void CurveKey::Fields(FieldList& f) {
    f("time", time);
    f("value", value);
    f("inTangent", inTangent);
    f("outTangent", outTangent);
}

void Curve::Fields(FieldList& f) {
    f("keys", keys);
}

}  // namespace engine
