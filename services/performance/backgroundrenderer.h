#pragma once
// The coloured bands behind a graph, with the values at their upper edges and the seconds below.

#include <vector>

#include "engine/ui/label.h"
#include "engine/ui/meshgraphic.h"

namespace services {

struct GraphVerticalSection {
    engine::Color color, indicatorColor;
    int size = 0;   // height
    int value = 0;  // at the upper edge
    engine::Ref<engine::Label> textElement;
    void Fields(engine::FieldList& f);
};

class BackgroundRenderer : public engine::MeshGraphic {
public:
    std::vector<engine::Ref<engine::Label>> horizontalSection;  // from the oldest moment to now
    engine::Ref<engine::Label> legend;                          // the template of the values' texts

    void SetSections(std::vector<GraphVerticalSection> newSections);  // the highest first
    void SetSecondsToSave(float seconds);

    void Fields(engine::FieldList& f) override;

protected:
    void BuildMesh(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices) override;

private:
    void UpdateVerticalLegend();
    std::vector<GraphVerticalSection> sections;
};

// Corners from the lower left on, in either direction.
void AddQuad(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices,
             const std::array<engine::Vec2, 4>& corners, engine::Color color);

}  // namespace services
