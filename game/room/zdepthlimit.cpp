/*
 * Turns the positions of an object's children into spline samples and answers depth queries with
 * the z of the closest one. The children are compared on enabling and on each update, but the
 * samples are rebuilt only after a change. The controller picks the near or the far curve for
 * static callers.
 */
#include "game/room/zdepthlimit.h"

#include <limits>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/tween/spline.h"

namespace game {

using engine::Vec3;

void ZDepthLimit::Enabled() {
    CreateSpline();
}

void ZDepthLimit::CreateSpline() {
    const auto& children = object().Children();
    // With too few children the earlier points and samples stay as they are; a curve that was
    // never built remains unusable.
    if (children.size() < 4) {
        engine::LogOnce(engine::LogLevel::Error,
                        engine::Format("{} has less than 4 child objects. {} object should at least have four empty "
                                       "objects. Each empty object represents point in spline. Spline starts drawing "
                                       "from second object and finish with second object to last",
                                       object().name, object().name));
        return;
    }
    bool hasMoved = points.size() != children.size();
    points.resize(children.size());
    for (std::size_t i = 0; i < children.size(); ++i) {
        Vec3 position = children[i]->Position();
        // The old point has to be compared before it is overwritten. Slots added by the resize
        // don't matter, since a changed count has already set the flag.
        hasMoved |= position != points[i];
        points[i] = position;
    }
    if (hasMoved) samples = engine::Spline(points).Samples();
}

// Gives 0 without samples, so callers ask IsUsable first.
float ZDepthLimit::GetDepthAt(Vec3 point) const {
    float shortest = std::numeric_limits<float>::infinity(), depth = 0;
    for (Vec3 sample : samples) {
        Vec3 way = sample - point;
        // The squared distance is enough for comparing. It spans all three axes, so the point's
        // own height and depth also sway which sample wins.
        float distance = glm::dot(way, way);
        if (distance >= shortest) continue;
        shortest = distance;
        depth = sample.z;
    }
    return depth;
}

float ZDepthLimitController::GetMinDepthAt(Vec3 point) {
    auto* limits = Instance();
    // For a float, min() would be the smallest positive value; lowest() is the most negative one.
    return limits && limits->minZSpline && limits->minZSpline->IsUsable() ? limits->minZSpline->GetDepthAt(point)
                                                                          : std::numeric_limits<float>::lowest();
}

float ZDepthLimitController::GetMaxDepthAt(Vec3 point) {
    auto* limits = Instance();
    return limits && limits->maxZSpline && limits->maxZSpline->IsUsable() ? limits->maxZSpline->GetDepthAt(point)
                                                                          : std::numeric_limits<float>::max();
}

void ZDepthLimitController::Fields(engine::FieldList& f) {
    f("minZSpline", minZSpline);
    f("maxZSpline", maxZSpline);
}

}  // namespace game
