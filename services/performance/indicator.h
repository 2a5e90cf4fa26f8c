#pragma once
// One row of the performance pop-up: a figure, its colour and, when the row is expanded, its graph.

#include <string_view>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "services/performance/graph.h"

namespace services {

class Indicator : public engine::Component {
public:
    engine::Ref<engine::Label> text;
    engine::Ref<engine::Image> image;
    engine::Ref<Graph> graph;  // may be missing

    void SetValue(std::string_view characters, float value);
    void SetValue(engine::Color color, std::string_view characters);
    void Expand();
    void Collapse();

    void Fields(engine::FieldList& f) override;
    void Started() override;

private:
    engine::Vec2 size{0};  // without the graph
};

}  // namespace services
