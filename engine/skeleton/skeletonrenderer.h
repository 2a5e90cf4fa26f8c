#pragma once
// Draws the skeleton of its object in the scene. Slots that a SkeletonPart has taken over are left out.

#include <span>
#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/render/drawlist.h"
#include "engine/render/renderer.h"

namespace engine {

class Skeleton;
class SkeletonAnimation;

ENGINE_ENUM(MaskInteraction, None, VisibleInsideMask, VisibleOutsideMask)

class SkeletonRenderer : public Renderer {
public:
    MaskInteraction maskInteraction = MaskInteraction::None;
    bool flipX = false;                         // mirrored in place
    float gray = 0, flat = 0;                   // 0..1: towards greyscale, towards the plain tint

    SkeletonAnimation& Source() const;
    void Draw(DrawList& list) override;
    bool WorldBounds(Bounds& bounds) const override;
    void Fields(FieldList& f) override;

private:
    friend class SkeletonPart;
    std::vector<std::uint16_t> takenSlots;
};

// Some slots of a skeleton as a renderer of its own, with its own sorting layer, order and group. They are drawn where the
// skeleton is, wherever this object is.
class SkeletonPart : public Renderer {
public:
    Ref<SkeletonRenderer> source;
    std::vector<std::string> slots;

    void Draw(DrawList& list) override;
    bool WorldBounds(Bounds& bounds) const override;
    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

private:
    std::vector<std::uint16_t> taken;
};

// For whoever draws a skeleton elsewhere: adds all slots, or all but `without`, or only `only`, back to front. The state's
// tint is multiplied with the skeleton's colour; its texture is set here.
struct SkeletonSlots {
    std::span<const std::uint16_t> without = {}, only = {};
};
void DrawSkeleton(DrawList& list, DrawState state, const Mat4& transform, const Skeleton& skeleton, SkeletonSlots slots = {});

}  // namespace engine
