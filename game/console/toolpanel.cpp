/*
 * Makes the painted column in which a tool stacks its controls. Anchors and pivot all lie at the
 * upper left corner, so the panel keeps its fixed width on any screen and a position further down
 * has a negative y.
 */
#include "game/console/toolpanel.h"

#include "engine/ui/layoutgroup.h"
#include "engine/ui/recttransform.h"
#include "services/debug/pagelayout.h"

namespace game {

engine::GameObject& MakeToolPanel(engine::GameObject& tool) {
    constexpr float kWidth = 510, kFromLeft = 300;
    engine::GameObject& panel = services::layout::Column(tool, "Panel");
    services::layout::Paint(panel, services::layout::kPageColor);
    panel.Need<engine::VerticalLayoutGroup>().padding = {6, 6, 6, 6};
    auto& rect = engine::MakeRect(panel);
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetPivot({0, 1});
    rect.SetWidth(kWidth);
    rect.SetAnchoredPosition({kFromLeft, -100});  // below the console's buttons
    return panel;
}

}  // namespace game
