#pragma once
// Anything that a canvas draws: pictures, texts, skeletons, meshes.
//
// The canvas calls Draw whenever it is drawn, with the colour (own colour, fading groups), effects and masks already in
// `state`; the graphic adds its meshes in the coordinates of its object. Keep vertices between the calls and make them
// anew only when something about them changed.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class DrawList;
class RectTransform;
struct DrawState;

class Graphic : public Component {
public:
    Color color;               // may be changed at any time
    bool takesTouches = true;  // false: pointers see through it
    float gray = 0;            // 0..1, towards greyscale: locked things

    Color GetColor() const { return color; }
    void SetColor(Color value) { color = value; }
    float GetAlpha() const { return color.a; }
    void SetAlpha(float value) { color.a = value; }

    RectTransform& Rectangle() const;  // on the same object, made when there is none

    virtual void Draw(DrawList& list, const DrawState& state) = 0;
    // The size that layout groups and fitters give it; 0, 0 when it has none of its own.
    virtual Vec2 PreferredSize() const { return {0, 0}; }
    // Whether a touch within the rectangle is on the graphic.
    virtual bool IsHit(Vec2 /*localPoint*/) const { return true; }

    void Fields(FieldList& f) override;

protected:
    void LayoutChanged();  // the preferred size is another one

private:
    friend class CanvasTree;
    friend class Selectable;
    Color stateColor;  // of the button that it belongs to
    float stateGray = 0;
    mutable Ref<RectTransform> rectangle;
};

// Draws nothing but takes touches.
class HitArea final : public Graphic {
public:
    void Draw(DrawList&, const DrawState&) override {}
};

}  // namespace engine
