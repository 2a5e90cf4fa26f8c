/*
 * Draws a line as a ribbon by going over its points twice: once for the whole length, once to hand
 * each point to the ribbon. Width, colour and place in the picture thus follow the distance
 * walked, not the point's number.
 */
#include "engine/render/linerenderer.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"

namespace engine {

void LineRenderer::SetPoint(std::size_t index, Vec3 point) {
    // Points skipped by a far index start out at the new point's place, not at the origin.
    if (index >= points.size()) points.resize(index + 1, point);
    points[index] = point;
}

void LineRenderer::Draw(DrawList& list) {
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1], points[i]);
    // No points, one, or all in one spot: this also keeps the division below from zero.
    if (length <= 0) return;
    ribbon.Begin(points.size());
    float walked = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        if (i) walked += Distance(points[i - 1], points[i]);
        const float along = walked / length;
        ribbon.Add(worldSpace ? points[i] : object().ToWorld(points[i]), Lerp(startWidth, endWidth, along),
                   Lerp(startColor, endColor, along), along);
    }
    ribbon.Draw(list, {.glow = glow}, sprite.Get());
}

void LineRenderer::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("points", points);
    f("worldSpace", worldSpace);
    f("startWidth", startWidth);
    f("endWidth", endWidth);
    f("startColor", startColor);
    f("endColor", endColor);
    f("sprite", sprite);
    f("glow", glow);
}

}  // namespace engine
