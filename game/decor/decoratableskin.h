#pragma once
// A part of a decor item that is a skeleton and shows each theme as a skin.

#include <optional>
#include <string>

#include "game/decor/decoratable.h"

namespace game {

class AnimationsController;

class DecoratableSkin : public Decoratable {
public:
    std::string GetCurrentSkinName() const;

    bool HasThemeSetup(Theme) const override { return true; }
    void SetColor(engine::Color tint) override;
    void OnExitDecor() override;
    void EnableLockedItemEffect() override;

    void Fields(engine::FieldList& f) override;

protected:
    void ChangeTheme(Theme theme) override;
    engine::GameObject& Shown() override;

private:
    engine::Ref<AnimationsController> animControl;
    std::string skinIdentifier;             // between "preset" and the theme in the skin's name; often empty
    std::optional<engine::Color> ownColor;  // while it is tinted
};

}  // namespace game
