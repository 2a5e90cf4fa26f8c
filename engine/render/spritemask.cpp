#include "engine/render/spritemask.h"

#include "engine/core/fields.h"
#include "engine/render/drawlist.h"
#include "engine/render/flatbounds.h"
#include "engine/render/sprite.h"

namespace engine {

namespace {
std::uint32_t Place(const SortingLayer& layer, int order) {
    return static_cast<std::uint32_t>(layer.Index()) << 16 | static_cast<std::uint32_t>(order + 32768);
}
}  // namespace

bool SpriteMask::Covers(std::uint32_t layerAndOrder) const {
    return !hasRange ||
           (layerAndOrder >= Place(backLayer, backOrder) && layerAndOrder <= Place(frontLayer, frontOrder));
}

void SpriteMask::Switch(DrawList& list, bool on) {
    const Sprite* picture = sprite.Get();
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
