#pragma once
// Draws the skeleton of its object (skeletonanimation.h) in the scene.

#include <span>
#include <string>
#include <vector>

#include "engine/render/drawlist.h"
#include "engine/render/renderer.h"

namespace engine {

class Skeleton;
class SkeletonAnimation;

// For whoever draws a skeleton: adds all slots, or all but `without`, or only `only`, back to front. The state's tint
// is multiplied with the skeleton's colour; its texture is set here.
struct SkeletonSlots {
    std::span<const std::uint16_t> without = {}, only = {};
};
void DrawSkeleton(DrawList& list, DrawState state, const Mat4& transform, const Skeleton& skeleton,
                  SkeletonSlots which = {});

class SkeletonRenderer : public Renderer {
public:
    MaskInteraction mask = MaskInteraction::None;
    bool flipX = false;        // mirrored in place
    float gray = 0, flat = 0;  // see DrawState
    Color outlineColor;
    float outlineWidth = 0;  // in units

    SkeletonAnimation& Source() const;  // on the same object; added if it is missing
    Mat4 Transform() const;             // of the skeleton's space

    void Draw(DrawList& list) override;
    bool WorldBounds(Bounds& bounds) const override;
    void Fields(FieldList& f) override;

private:
    friend class SkeletonPart;
    void Draw(DrawList& list, SkeletonSlots which);
    std::vector<std::uint16_t> taken;  // by parts
};

// Some slots of a skeleton as a renderer of their own, with its own sorting layer, order and group. While it is enabled
// the skeleton's renderer leaves them out. They are drawn where the skeleton is, wherever this object is.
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
    std::vector<std::uint16_t> own;
};

}  // namespace engine
