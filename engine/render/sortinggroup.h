#pragma once
// Lets everything below an object count as one thing in the order of drawing: it stands at the place of the group's
// object, with the group's layer and order, and nothing from outside comes between its parts. Groups nest. Switched
// off, the parts belong to the next group above. Canvases stand in no group: a sign above a pet keeps the layer that it
// names.

#include <cstdint>
#include <vector>

#include "engine/core/component.h"
#include "engine/render/sortinglayer.h"

namespace engine {

class Camera;

class SortingGroup : public Component {
public:
    SortingLayer sortingLayer;
    int sortingOrder = 0;

    // Kept by the render loop, so that two that go side by side don't flicker through each other.
    std::int64_t drawn = 0;      // last: the frame, then the place among all
    std::int64_t passed = -100;  // the frame in which it came before or behind another one

    static std::vector<const SortingGroup*> Above(const GameObject& object);  // its own one, too; outermost first

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;
};

// Whether what stands in the first groups is drawn over what stands in the others. A guest is in front of its host.
bool IsDrawnOver(const std::vector<const SortingGroup*>& groups, const std::vector<const SortingGroup*>& others,
                 const Camera& camera);

}  // namespace engine
