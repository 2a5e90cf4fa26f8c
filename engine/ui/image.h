#pragma once
// A picture that fills the rectangle. A sprite with borders keeps them unstretched. Without a sprite: plain colour.

#include <vector>

#include "engine/core/enum.h"
#include "engine/render/drawlist.h"
#include "engine/ui/graphic.h"

namespace engine {

class Sprite;

// How a picture with a fill amount below 1 is cut: along a line, or like a clock from the top.
ENGINE_ENUM(FillMethod, Horizontal, Vertical, Radial);

class Image final : public Graphic {
public:
    Ref<Sprite> GetSprite() const { return sprite; }
    void SetSprite(Ref<Sprite> value);
    // Shown instead of the sprite while it is set: button states.
    void SetOverrideSprite(Ref<Sprite> value);
    void SetNativeSize();                      // the picture's own size: a canvas unit is a pixel of the drawing

    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value);           // clamped to 0..1
    void SetFill(FillMethod method, bool reversed);  // reversed: from the right, from above, counter-clockwise

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);  // SetSprite, SetNativeSize, SetFillAmount
    void Draw(DrawList& list, const DrawState& state) override;
    Vec2 PreferredSize() const override;

private:
    void Build();
    Ref<Sprite> sprite, overrideSprite;
    bool preserveAspect = false;
    float fillAmount = 1;
    FillMethod fillMethod = FillMethod::Horizontal;
    bool fillReversed = false;

    bool built = false;
    Vec2 builtSize{0}, builtPivot{0};
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;
};

}  // namespace engine
