/*
 * Marks the shape of a picture in the stencil and unmarks it later. Switch does both by adding the
 * picture to the draw list, and marked remembers which came last; Covers tells which places the
 * mask works on.
 */
#include "engine/render/spritemask.h"

#include "engine/core/fields.h"
#include "engine/render/drawlist.h"
#include "engine/render/flatbounds.h"
#include "engine/render/sprite.h"

namespace engine {

bool SpriteMask::Covers(std::uint32_t place) const {
    // Both ends count; a back above the front covers nothing.
    return !hasRange || (place >= backLayer.Place(backOrder) && place <= frontLayer.Place(frontOrder));
}

void SpriteMask::Switch(DrawList& list, bool on) {
    const Sprite* picture = sprite.Get();
    // Asking twice adds nothing, so marks and unmarks alternate.
    if (on == marked || !picture) return;
    marked = on;
    list.Add({.stencil = on ? Stencil::Mark : Stencil::Unmark}, object().LocalToWorld(), *picture);
}

bool SpriteMask::WorldBounds(Bounds& bounds) const {
    const Sprite* picture = sprite.Get();
    bounds = FlatBounds(object().LocalToWorld(), picture ? picture->full : Rect{});
    return true;
}

void SpriteMask::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("sprite", sprite);
    f("hasRange", hasRange);
    backLayer.Fields(f, "backLayer");
    f("backOrder", backOrder);
    frontLayer.Fields(f, "frontLayer");
    f("frontOrder", frontOrder);
}

}  // namespace engine
