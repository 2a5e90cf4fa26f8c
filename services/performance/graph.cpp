/*
 * Joins the bands and the line of a graph into one. Init hands the same sorted sections to both
 * and must run again if they change. After that new values go straight to the line, which also
 * supplies the indicator's colour. Either part may be absent.
 */
#include "services/performance/graph.h"

#include <algorithm>

#include "engine/core/fields_visit.h"
#include "engine/ui/recttransform.h"

namespace services {

void Graph::Fields(engine::FieldList& f) {
    MeshGraphic::Fields(f);
    f("sections", sections);
    f("backgroundRenderer", backgroundRenderer);
    f("lineRenderer", lineRenderer);
    f("secondsToSave", secondsToSave);
    f("bottomPadding", bottomPadding);
    f("useMaxValueForIndicator", useMaxValueForIndicator);
}

void Graph::Init() {
    // The bands are stacked with the first on top, so the highest value must lead before the
    // sections are handed on.
    std::ranges::stable_sort(sections, std::ranges::greater(), &GraphVerticalSection::value);
    if (backgroundRenderer) {
        backgroundRenderer->SetSections(sections);
        backgroundRenderer->SetSecondsToSave(secondsToSave);
        // Read only after SetSections, which sets that height: bands of 150 and a padding of 20
        // give 170.
        Rectangle().SetHeight(backgroundRenderer->Rectangle().Size().y + bottomPadding);
    }
    if (lineRenderer) lineRenderer->Init(secondsToSave, sections);
}

void Graph::AddValue(float value) {
    if (lineRenderer) lineRenderer->AddValue(value);
}

engine::Color Graph::GetColorForIndicator() const {
    // White stands in when there is no line to ask.
    if (!lineRenderer) return {1, 1, 1, 1};
    return useMaxValueForIndicator ? lineRenderer->MaxValueColor() : lineRenderer->MinValueColor();
}

void Graph::BuildMesh(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices) {
    const engine::Vec2 size = Rectangle().Size();
    // The graph's own mesh is a single white quad over its whole rectangle, padding included.
    AddQuad(vertices, indices, {{{0, 0}, {0, size.y}, size, {size.x, 0}}}, {1, 1, 1, 1});
}

}  // namespace services
