#include "engine/render/sortinggroup.h"

#include "engine/core/fields.h"
#include "engine/render/renderloop.h"

namespace engine {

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
