#pragma once
// The line of a graph: the values of the last seconds, one point for each share of that time, whatever the frame rate.
// The bands say at which height a value lies, so that the interesting ones take the most room.

#include <vector>

#include "engine/ui/meshgraphic.h"
#include "services/performance/backgroundrenderer.h"

namespace services {

class UILineRenderer : public engine::MeshGraphic {
public:
    int dataLength = 120;  // points
    float lineWidth = 2;
    float startValue = 0;  // of the height

    void Init(float secondsToSave, std::vector<GraphVerticalSection> newSections);  // the highest first
    void AddValue(float value);                                                     // dropped when no point is due
    float RecalculateValue(float value) const;                                      // its height

    engine::Color MinValueColor() const { return minValueColor; }
    engine::Color MaxValueColor() const { return maxValueColor; }

    void Fields(engine::FieldList& f) override;

protected:
    void BuildMesh(std::vector<engine::Vertex>& vertices, std::vector<std::uint16_t>& indices) override;

private:
    float Height() const;
    engine::Color GetColorForGraphValue(float height) const;
    void UpdateLimits(float newest);

    std::vector<GraphVerticalSection> sections;
    std::vector<float> data;  // heights, the oldest first
    float maxVerticalValue = 1, totalSectionsSize = 0;
    double minTimeForElement = 1, lastUpdated = 0;  // seconds
    float minValue = 0, maxValue = 0;               // heights
    engine::Color minValueColor, maxValueColor;
};

}  // namespace services
