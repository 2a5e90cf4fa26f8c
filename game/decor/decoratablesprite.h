#pragma once
// A part of a decor item that is a picture, another one for each theme.

#include <vector>

#include "game/decor/decoratable.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct DecoratableSpriteData {
    Theme theme = Theme::Default;
    engine::Ref<engine::Sprite> sprite;
    void Fields(engine::FieldList& f);
};

class DecoratableSprite : public Decoratable {
public:
    void ChangeOutThemeSprites(std::vector<DecoratableSpriteData> replacements);  // for a holiday

    bool HasThemeSetup(Theme theme) const override;
    void SetColor(engine::Color color) override;

    void Fields(engine::FieldList& f) override;

protected:
    void ChangeTheme(Theme theme) override;
    engine::GameObject& Shown() override;

private:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    std::vector<DecoratableSpriteData> sprites;
};

}  // namespace game
