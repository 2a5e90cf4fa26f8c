/*
 * Registers sorting groups with the render loop and tells which of two objects is drawn over the
 * other. For that, Above gives the chain of groups of each object, and IsDrawnOver compares the
 * chains by the same keys and the same exception that the loop uses.
 */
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
    // Collected from the inside out, but IsDrawnOver needs the outermost first.
    std::ranges::reverse(groups);
    return groups;
}

bool IsDrawnOver(const std::vector<const SortingGroup*>& groups, const std::vector<const SortingGroup*>& others,
                 const Camera& camera) {
    // Groups that both share decide nothing; the first pair that differs does.
    const auto [own, other] = std::ranges::mismatch(groups, others);
    // One chain is the beginning of the other: {A, B} is over {A}, but not the reverse, and equal
    // chains give false.
    if (own == groups.end() || other == others.end()) return own != groups.end();
    const auto key = [toWorld = camera.ToWorld()](const SortingGroup& group) {
        return SortKey(group.sortingLayer, group.sortingOrder, toWorld, group.object().Position());
    };
    const std::uint64_t ownKey = key(**own), otherKey = key(**other);
    // While the loop holds on to an order, the places last drawn count, not the keys.
    if (KeepTheirOrder(**own, ownKey, **other, otherKey)) return (*own)->drawn > (*other)->drawn;
    return std::pair(ownKey, (*own)->StepKey()) > std::pair(otherKey, (*other)->StepKey());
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
