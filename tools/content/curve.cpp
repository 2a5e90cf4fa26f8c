/*
 * Reads motion curves and evaluates them at a given time. At finds the two keys around the time
 * and blends them, either by the ease named at the later key or by a cubic whose slopes Slope
 * takes from the neighbouring keys.
 */
#include "tools/content/curve.h"

#include <cmath>
#include <stdexcept>

namespace content {
namespace {

double Eased(const std::string& kind, double u) {
    if (kind == "in") return u * u;
    if (kind == "out") return 1 - (1 - u) * (1 - u);
    if (kind == "hold") return 0;
    // Starts at 0 and ends at 1 but passes it on the way: u = 0.5 gives 1 - 0.3375 + 0.425 =
    // 1.0875.
    if (kind == "over") return 1 + 2.7 * std::pow(u - 1, 3) + 1.7 * std::pow(u - 1, 2);
    if (kind == "lin") return u;
    throw std::runtime_error("no ease " + kind);
}

// Of a curve that rests at its highest and lowest keys and runs smoothly through all others.
double Slope(const CurveKey& before, const CurveKey& here, const CurveKey& after) {
    const double a = (here.value - before.value) / (here.time - before.time);
    const double b = (after.value - here.value) / (after.time - here.time);
    // The harmonic mean leans to the flatter side: 1 and 3 give 1.5. Where the direction turns or
    // one side is level, the slope is 0.
    return a * b > 0 ? 2 * a * b / (a + b) : 0;
}

}  // namespace

Curve ReadCurve(const Json& source) {
    if (source.is_number()) return {{{0, source.get<double>(), ""}}, true};
    Curve curve;
    for (const Json& key : source)
        curve.keys.push_back({key[0], key[1], key.size() > 2 ? key[2].get<std::string>() : ""});
    return curve;
}

double At(const Curve& curve, double time, double period, std::optional<double> rest) {
    const auto& keys = curve.keys;
    if (curve.constant) return keys[0].value;
    if (time < keys[0].time) return rest.value_or(keys[0].value);
    for (std::size_t i = 0; i + 1 < keys.size(); ++i) {
        const CurveKey &a = keys[i], &b = keys[i + 1];
        if (time >= b.time) continue;
        const double span = b.time - a.time, u = (time - a.time) / span;
        if (!b.ease.empty()) return a.value + (b.value - a.value) * Eased(b.ease, u);
        // Wrapping needs keys at exactly 0 and `period` and one between. With period 2, a key at
        // 1.5 then also counts as one at -0.5 before the start.
        const bool wraps = period > 0 && keys[0].time == 0 && keys.back().time == period && keys.size() > 2;
        double m = 0, n = 0;
        if (i > 0)
            m = Slope(keys[i - 1], a, b);
        else if (wraps)
            m = Slope({keys[keys.size() - 2].time - period, keys[keys.size() - 2].value, ""}, a, b);
        if (i + 2 < keys.size())
            n = Slope(a, b, keys[i + 2]);
        else if (wraps)
            n = Slope(a, b, {keys[1].time + period, keys[1].value, ""});
        // Cubic Hermite blend; slopes are per unit of time, so `span` scales them to u.
        return (1 + 2 * u) * (1 - u) * (1 - u) * a.value + u * (1 - u) * (1 - u) * span * m +
               u * u * (3 - 2 * u) * b.value + u * u * (u - 1) * span * n;
    }
    return keys.back().value;
}

}  // namespace content
