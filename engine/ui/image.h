#pragma once
// A picture that fills the rectangle. A sprite with borders keeps them unstretched. Without a sprite: plain colour.

#include <vector>

#include "engine/core/enum.h"
#include "engine/render/drawlist.h"
#include "engine/ui/graphic.h"

namespace engine {

class Sprite;

// How a picture with a fill amount below 1 is cut: along a line, or like a clock from the top.
ENGINE_ENUM(FillMethod, Horizontal, Vertical, Radial)

class Image final : public Graphic {
public:
    Ref<Sprite> GetSprite() const { return sprite; }
    void SetSprite(Ref<Sprite> value);
    // Shown instead of the sprite while it is set: button states.
    void SetOverrideSprite(Ref<Sprite> value);
    void SetNativeSize();  // the size in which the picture was drawn

    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value);                 // clamped to 0..1
    void SetFill(FillMethod method, bool reversed);  // reversed: from the right, from above, counter-clockwise

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);  // SetSprite, SetNativeSize, SetFillAmount
    void Draw(DrawList& list, const DrawState& state) override;
    Vec2 PreferredSize() const override;

private:
    friend class Cover;
    const Sprite* Shown() const;
    void Build(const Sprite* shown, const Rect& rect);
    Rect Place(const Sprite* shown) const;  // its rectangle, or the part of it that keeps the picture's shape

    Ref<Sprite> sprite, overrideSprite;
    bool preserveAspect = false;
    float fillAmount = 1;
    FillMethod fillMethod = FillMethod::Horizontal;
    bool fillReversed = false;

    bool built = false;
    const Sprite* builtOf = nullptr;  // compared only
    Rect builtFor;
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;
};

}  // namespace engine
