/*
 * Ties a renderer to the render loop: enabling registers it, disabling takes it out, and a frame
 * number that the loop stamps on it tells whether it was in view.
 */
#include "engine/render/renderer.h"

#include "engine/core/fields.h"
#include "engine/render/renderloop.h"

namespace engine {

Stencil StencilFor(MaskInteraction interaction) {
    if (interaction == MaskInteraction::VisibleInsideMask) return Stencil::Inside;
    return interaction == MaskInteraction::VisibleOutsideMask ? Stencil::Outside : Stencil::Off;
}

void Renderer::Enabled() {
    RenderLoop::Get().Add(*this);
}
void Renderer::Disabled() {
    RenderLoop::Get().Remove(*this);
}

bool Renderer::IsVisible() const {
    // The stamp starts at -1, so a renderer that has not been in view yet is not visible, even
    // before the first frame.
    return seenInFrame >= 0 && seenInFrame == RenderLoop::Get().Frame();
}

void Renderer::Fields(FieldList& f) {
    Component::Fields(f);
    sortingLayer.Fields(f, "sortingLayer");
    f("sortingOrder", sortingOrder);
    f("screenSpace", screenSpace);
    f("standsInGroups", standsInGroups);
}

}  // namespace engine
