#pragma once
// Curves of motions: keys [time, value, ease]. Without an ease a curve rests at its highest and lowest keys and flows
// through the others; "in" falls, "out" leaps, "over" overshoots, "lin" goes straight, "hold" jumps at the key.

#include <optional>
#include <string>
#include <vector>

#include "tools/content/json.h"

namespace content {

struct CurveKey {
    double time = 0, value = 0;
    std::string ease;
};

struct Curve {
    std::vector<CurveKey> keys;  // a single one: a constant
    bool constant = false;
};

Curve ReadCurve(const Json& source);  // a number or a list of keys

// The curve at a time; `rest` before its first key. With a period it also runs smoothly over the seam.
double At(const Curve& curve, double time, double period, std::optional<double> rest = {});

}  // namespace content
