/*
 * Moves a panel with the finger and switches it between folded and unfolded. A press on the button
 * flips the state and the button's text, lets the derived class change its rows, and then fits the
 * panel's height to its children.
 */
#include "services/performance/pexodragableui.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/recttransform.h"

namespace services {

namespace {
constexpr const char* EXPAND_TEXT = "Expand";
constexpr const char* COLLAPSE_TEXT = "Collapse";
constexpr float kBorder = 50;  // above, between and below the rows
}  // namespace

void PexoDragableUI::Fields(engine::FieldList& f) {
    f("expandCollapseButton", expandCollapseButton);
    f("expandCollapseButtonText", expandCollapseButtonText);
}

void PexoDragableUI::Created() {
    expandCollapseButton->onClick.Add(this, &PexoDragableUI::ExpandCollapse);
    expandCollapseButtonText->SetText(EXPAND_TEXT);
}

void PexoDragableUI::ExpandCollapse() {
    expanded = !expanded;
    expandCollapseButtonText->SetText(expanded ? COLLAPSE_TEXT : EXPAND_TEXT);
    // Must come before Resize, which adds up the heights that these calls change.
    expanded ? OnExpand() : OnCollapse();
    Resize();
}

void PexoDragableUI::Resize() {
    // Two rows of 100 each give 250.
    float height = kBorder;
    for (const engine::GameObject* child : object().Children())
        if (const engine::RectTransform* rect = engine::RectOf(*child)) height += rect->Size().y;
    engine::MakeRect(object()).SetHeight(height);
    if (auto* layout = Get<engine::LayoutGroup>()) layout->RebuildNow();
}

void PexoDragableUI::OnBeginDrag(engine::PointerEvent& event) {
    // Keeps the grip where the finger took hold, so that the panel does not jump. As the finger
    // counts as z 0, offset.z is the panel's own depth, which OnDrag puts back unchanged.
    offset = object().Position() - engine::Vec3(event.position, 0);
}
void PexoDragableUI::OnDrag(engine::PointerEvent& event) {
    object().SetPosition({event.position.x + offset.x, event.position.y + offset.y, offset.z});
}

}  // namespace services
