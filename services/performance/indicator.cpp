/*
 * Writes a figure into the row and gives its image either a fixed colour or the one the graph
 * picks after taking in the value. Started has to run before Expand or Collapse, because both work
 * out the row's height from the size it measures.
 */
#include "services/performance/indicator.h"

#include "engine/core/fields.h"
#include "engine/ui/recttransform.h"

namespace services {

void Indicator::Fields(engine::FieldList& f) {
    f("text", text);
    f("image", image);
    f("graph", graph);
}

void Indicator::Started() {
    size = engine::MakeRect(object()).Size();
    if (graph) graph->Init();
}

void Indicator::SetValue(std::string_view characters, float value) {
    text->SetText(characters);
    if (!graph) return;
    graph->AddValue(value);
    // Asked for only after AddValue, so that the newest value can count.
    image->color = graph->GetColorForIndicator();
}

void Indicator::SetValue(engine::Color color, std::string_view characters) {
    text->SetText(characters);
    image->color = color;
}

void Indicator::Expand() {
    if (!graph) return;
    graph->object().SetActive(true);
    engine::MakeRect(object()).SetHeight(size.y + graph->Rectangle().Size().y);
}
void Indicator::Collapse() {
    if (!graph) return;
    graph->object().SetActive(false);
    engine::MakeRect(object()).SetHeight(size.y);
}

}  // namespace services
