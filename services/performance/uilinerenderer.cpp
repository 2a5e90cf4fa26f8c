/*
 * Keeps a fixed number of heights and draws them as a line of separate quads. Init sets the bands,
 * the point spacing in time and the starting line, and must come before values are added. AddValue
 * turns a value into a height, shifts the older points to the left, refreshes the lowest and
 * highest with their colours and asks for a new mesh. Since heights and not raw values are stored,
 * the colours are found from shares of the height.
 */
#include "services/performance/uilinerenderer.h"

#include <algorithm>
#include <ranges>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/ui/recttransform.h"

namespace services {

void UILineRenderer::Fields(engine::FieldList& f) {
    MeshGraphic::Fields(f);
    f("dataLength", dataLength);
    f("lineWidth", lineWidth);
    f("startValue", startValue);
}

float UILineRenderer::Height() const {
    return Rectangle().Size().y;
}

void UILineRenderer::Init(float secondsToSave, std::vector<GraphVerticalSection> newSections) {
    sections = std::move(newSections);
    for (const GraphVerticalSection& section : sections) {
        totalSectionsSize += static_cast<float>(section.size);
        maxVerticalValue = std::max(maxVerticalValue, static_cast<float>(section.value));
    }
    data.assign(static_cast<std::size_t>(std::max(dataLength, 0)), Height() * startValue);
    // With 120 points over 60 seconds a point stands for half a second.
    minTimeForElement = secondsToSave / static_cast<float>(std::max(dataLength, 1));
    minValue = Height();
}

float UILineRenderer::RecalculateValue(float value) const {
    if (value >= maxVerticalValue) return Height();
    // Written as a negation so that a value that is not a number also ends at the bottom.
    if (!(value > 0)) return 0;
    if (sections.size() < 2) return value / maxVerticalValue * Height();
    float base = 0, below = 0;
    // Runs from the lowest band up, each taking room by its size and not by its range of values.
    // With bands up to 60 (size 1) and up to 30 (size 3), 45 fills 3 + 15/30 = 3.5 of 4 parts, or
    // 175 of a height of 200. The value is above base here, so the division never meets a zero
    // range.
    for (const GraphVerticalSection& section : std::views::reverse(sections)) {
        const float top = static_cast<float>(section.value), size = static_cast<float>(section.size);
        if (value <= top) return Height() * (below + (value - base) / (top - base) * size) / totalSectionsSize;
        below += size;
        base = top;
    }
    return Height() * below / totalSectionsSize;
}

engine::Color UILineRenderer::GetColorForGraphValue(float height) const {
    float share = 0;
    for (const GraphVerticalSection& section : std::views::reverse(sections)) {
        share += static_cast<float>(section.size) / totalSectionsSize;
        // Bands of size 0 at the bottom take no room and are passed over.
        if (share > 0 && height / Height() <= share) return section.indicatorColor;
    }
    return {1, 1, 1, 1};
}

void UILineRenderer::AddValue(float value) {
    if (data.empty()) return;
    const double now = engine::Time::UnscaledNow();
    // Limited before the cast, because a very long gap would not fit into an int.
    const int due = static_cast<int>(std::min((now - lastUpdated) / minTimeForElement, 1e6));
    const int steps = std::clamp(due, 0, static_cast<int>(data.size()) - 1);
    if (steps < 1) return;
    const float height = RecalculateValue(value);
    std::shift_left(data.begin(), data.end(), steps);
    // A late value fills all points that fell due: after 1.6 seconds at half a second each, three
    // points get the same height. At least one older point remains.
    std::fill(data.end() - steps, data.end(), height);
    UpdateLimits(height);
    lastUpdated = now;
    MeshChanged();
}

// Looks at all points only when the lowest or highest one may just have left.
void UILineRenderer::UpdateLimits(float newest) {
    constexpr float kNear = 0.001f;
    if (newest < minValue) {
        minValue = newest;
        minValueColor = GetColorForGraphValue(newest);
    }
    if (minValue - data.front() < kNear) {
        minValue = std::ranges::min(data);
        if (!sections.empty()) minValue = std::min(minValue, static_cast<float>(sections.front().value));
        minValueColor = GetColorForGraphValue(minValue);
    }
    if (newest > maxValue) {
        maxValue = newest;
        maxValueColor = GetColorForGraphValue(newest);
    }
    if (maxValue - data.front() < kNear) {
        maxValue = std::max(std::ranges::max(data), 0.0f);
        maxValueColor = GetColorForGraphValue(maxValue);
    }
}

void UILineRenderer::BuildMesh(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices) {
    if (data.size() < 2) return;
    const float space = Rectangle().Size().x / static_cast<float>(data.size() - 1);
    for (std::size_t i = 1; i < data.size(); ++i) {
        const engine::Vec2 from(space * static_cast<float>(i - 1), data[i - 1]);
        const engine::Vec2 to(space * static_cast<float>(i), data[i]);
        const engine::Vec2 along = glm::normalize(to - from);
        // At right angles to the segment and half the line's width long: for a step of (3, 4) and
        // width 2 it is (-0.8, 0.6).
        const engine::Vec2 aside = engine::Vec2(-along.y, along.x) * (lineWidth / 2);
        AddQuad(vertices, indices, {{from - aside, from + aside, to + aside, to - aside}}, {1, 1, 1, 1});
    }
}

}  // namespace services
