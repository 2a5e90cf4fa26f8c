#pragma once
// A part of a decor item that is a skeleton and shows each theme as a skin.

#include <string>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/decor/theme.h"

namespace game {

class AnimationsController;

class DecoratableSkin : public engine::Component {
public:
    void ChangeItemTheme(Theme theme);
    std::string GetCurrentSkinName() const;

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<AnimationsController> animControl;
    std::string skinIdentifier;  // between "preset" and the theme in the skin's name; often empty
    Theme currentTheme = Theme::Default;
};

}  // namespace game
