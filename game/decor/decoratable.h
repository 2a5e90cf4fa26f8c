#pragma once
// A part of a decor item that can show its themes: a skeleton, a sprite, a group of objects.

#include "engine/core/component.h"
#include "game/decor/theme.h"

namespace game {

class Decoratable : public engine::Component {
public:
    virtual void ChangeItemTheme(Theme theme, bool useSelectionEffect, bool canBounce) = 0;
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
};

}  // namespace game
