#include "engine/render/sortinggroup.h"

#include <algorithm>
#include <utility>

#include "engine/core/fields.h"
#include "engine/render/camera.h"
#include "engine/render/renderloop.h"

namespace engine {

std::vector<const SortingGroup*> SortingGroup::Above(const GameObject& object) {
    std::vector<const SortingGroup*> groups;
    for (const GameObject* above = &object; above; above = above->Parent())
        if (const auto* group = above->Get<SortingGroup>(); group && group->IsEnabled()) groups.push_back(group);
    std::ranges::reverse(groups);
    return groups;
}

bool IsDrawnOver(const std::vector<const SortingGroup*>& groups, const std::vector<const SortingGroup*>& others,
                 const Camera& camera) {
    const auto [own, other] = std::ranges::mismatch(groups, others);
    if (own == groups.end() || other == others.end()) return own != groups.end();
    const auto place = [toWorld = camera.ToWorld()](const SortingGroup& group) {
        return std::pair(SortKey(group.sortingLayer, group.sortingOrder, toWorld, group.object().Position()),
                         group.StepKey());
    };
    return place(**own) > place(**other);
}

void SortingGroup::Enabled() {
    RenderLoop::Get().Add(*this);
}
void SortingGroup::Disabled() {
    RenderLoop::Get().Remove(*this);
}

void SortingGroup::Fields(FieldList& f) {
    Component::Fields(f);
    sortingLayer.Fields(f, "sortingLayer");
    f("sortingOrder", sortingOrder);
}

}  // namespace engine
