#pragma once
// A scrolling graph of the last seconds: a line over coloured bands.

#include <vector>

#include "engine/ui/meshgraphic.h"
#include "services/performance/backgroundrenderer.h"
#include "services/performance/uilinerenderer.h"

namespace services {

class Graph : public engine::MeshGraphic {
public:
    std::vector<GraphVerticalSection> sections;
    engine::Ref<BackgroundRenderer> backgroundRenderer;
    engine::Ref<UILineRenderer> lineRenderer;
    float secondsToSave = 60, bottomPadding = 30;
    bool useMaxValueForIndicator = false;  // else the lowest value gives the colour

    void Init();
    void AddValue(float value);
    engine::Color GetColorForIndicator() const;  // of the band in which the worst value lies

    void Fields(engine::FieldList& f) override;

protected:
    void BuildMesh(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices) override;
};

}  // namespace services
