/*
 * Records where an object has been as aging points and draws a ribbon through them. LateUpdate
 * ages, drops and adds points; Draw only reads them.
 */
#include "engine/render/trailrenderer.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"

namespace engine {

void TrailRenderer::Enabled() {
    Renderer::Enabled();
    Clear();
}

void TrailRenderer::LateUpdate() {
    for (Point& point : points) point.age += Time::Delta();
    std::erase_if(points, [this](const Point& point) { return point.age > time; });
    const Vec3 here = object().Position();
    // Standing still, an object adds no more until its points have aged away.
    if (emitting && (points.empty() || Distance(points.back().position, here) >= minDistance))
        points.push_back({here, 0});
}

void TrailRenderer::Draw(DrawList& list) {
    if (points.empty() || time <= 0) return;
    // Room for the object's own place, which is added last while emitting.
    ribbon.Begin(points.size() + 1);
    const auto add = [&](Vec3 position, float age) {
        // With a time of 0.5, an age of 0.25 gives 0.5: a width of 0.1 between 0.2 and 0.
        const float along = Clamp01(age / time);
        ribbon.Add(position, Lerp(startWidth, endWidth, along), Lerp(startColor, endColor, along), along);
    };
    for (const Point& point : points) add(point.position, point.age);
    if (emitting) add(object().Position(), 0);
    ribbon.Draw(list, {.glow = glow}, sprite.Get());
}

void TrailRenderer::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("time", time);
    f("minDistance", minDistance);
    f("startWidth", startWidth);
    f("endWidth", endWidth);
    f("startColor", startColor);
    f("endColor", endColor);
    f("sprite", sprite);
    f("glow", glow);
    f("emitting", emitting);
}

}  // namespace engine
