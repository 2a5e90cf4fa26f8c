/*
 * Draws a stack of coloured bands as one mesh and places the labels that go with it. SetSections
 * is the way in: it stores the bands, makes the rectangle as high as their sum, sets the value
 * labels and asks for a new mesh, which BuildMesh then fills from the same stored bands. The bands
 * come highest first, so both walks over them go backwards, from the bottom up. SetSecondsToSave
 * works on the time labels alone and needs the rectangle's final width.
 */
#include "services/performance/backgroundrenderer.h"

#include <ranges>

#include "engine/core/fields_visit.h"
#include "engine/core/gameobject.h"
#include "engine/ui/recttransform.h"

namespace services {

void AddQuad(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices,
             const std::array<engine::Vec2, 4>& corners, engine::Color color) {
    // The indices go in before the corners, while the number of vertices is still the new quad's
    // first index. With one quad present an index of 2 becomes 6. They have 16 bits, so a mesh
    // must stay within 65536 vertices.
    for (const std::uint16_t index : engine::kQuadIndices)
        indices.push_back(static_cast<std::uint16_t>(vertices.size() + index));
    for (const engine::Vec2 corner : corners) vertices.push_back({corner, {}, engine::ToRgba8(color)});
}

void GraphVerticalSection::Fields(engine::FieldList& f) {
    f("color", color);
    f("indicatorColor", indicatorColor);
    f("size", size);
    f("value", value);
}

void BackgroundRenderer::Fields(engine::FieldList& f) {
    MeshGraphic::Fields(f);
    f("horizontalSection", horizontalSection);
    f("legend", legend);
}

void BackgroundRenderer::BuildMesh(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices) {
    const float width = Rectangle().Size().x;
    float y = 0;
    for (const GraphVerticalSection& section : std::views::reverse(sections)) {
        // Each band begins where the one below ended: sizes 30 and 20, highest first, give 0 to 20
        // for the lower band and 20 to 50 for the upper.
        const float top = y + static_cast<float>(section.size);
        AddQuad(vertices, indices, {{{0, y}, {0, top}, {width, top}, {width, y}}}, section.color);
        y = top;
    }
}

void BackgroundRenderer::SetSections(std::vector<GraphVerticalSection> newSections) {
    sections = std::move(newSections);
    int height = 0;
    for (const GraphVerticalSection& section : sections) height += section.size;
    // The height has to equal the sum of the sizes for the top band to end at the rectangle's
    // upper edge.
    Rectangle().SetHeight(static_cast<float>(height));
    UpdateVerticalLegend();
    MeshChanged();
}

void BackgroundRenderer::UpdateVerticalLegend() {
    float y = 0;
    for (GraphVerticalSection& section : std::views::reverse(sections)) {
        y += static_cast<float>(section.size);
        // A band without a text gets a copy of the template. With no template either, it is
        // skipped below, but its size still counts for the bands above.
        if (!section.textElement && legend) {
            engine::GameObject& copy = legend->object().Clone(&object());
            copy.SetActive(true);
            section.textElement = copy.Get<engine::Label>();
        }
        if (!section.textElement) continue;
        engine::GameObject& text = section.textElement->object();
        const float height = section.textElement->Rectangle().Size().y;
        // Half the text's height is taken off so that a text centred on its position ends at the
        // band's upper edge: edge 50 and height 10 give 45.
        text.SetLocalPosition({text.LocalPosition().x, y - height / 2, text.LocalPosition().z});
        section.textElement->SetNumber(section.value);
    }
}

void BackgroundRenderer::SetSecondsToSave(float seconds) {
    // There is one gap fewer than labels, and at least one, so that a single label does not divide
    // by zero.
    const float steps = static_cast<float>(std::max<std::size_t>(horizontalSection.size(), 2) - 1);
    float step = 0;
    for (const engine::Ref<engine::Label>& label : horizontalSection) {
        if (!label) continue;
        const engine::Vec3 place = label->object().LocalPosition();
        label->object().SetLocalPosition({Rectangle().Size().x * step / steps, place.y, place.z});
        // Three labels for 60 seconds and a width of 200 stand at 0, 100 and 200 and read "-60s",
        // "-30s" and "-0s". Fractions are cut off.
        label->SetText("-" + std::to_string(static_cast<int>(seconds - seconds * step / steps)) + "s");
        ++step;
    }
}

}  // namespace services
