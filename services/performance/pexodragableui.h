#pragma once
// A panel that a finger can move about and that unfolds by a button.

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/pointerevent.h"

namespace services {

class PexoDragableUI : public engine::Component, public engine::DragHandler {
public:
    engine::Ref<engine::Button> expandCollapseButton;
    engine::Ref<engine::Label> expandCollapseButtonText;

    void ExpandCollapse();

    void Fields(engine::FieldList& f) override;
    void Created() override;
    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;

protected:
    virtual void OnExpand() {}
    virtual void OnCollapse() {}

private:
    void Resize();
    engine::Vec3 offset{0};  // from the finger to the panel
    bool expanded = false;
};

}  // namespace services
