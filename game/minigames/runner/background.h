#pragma once
// The evening that falls over the sky when the last life is gone, until the run goes on.

#include "game/shell/monosingleton.h"

namespace engine {
class SpriteRenderer;
}

namespace game::runner {

class Background : public MonoSingleton<Background> {
public:
    void SetGameBg();
    void SetGameOverBg();

    void Fields(engine::FieldList& f) override;

private:
    void Fade(float alpha);

    engine::Ref<engine::SpriteRenderer> evening;  // over the sky of the theme
};

}  // namespace game::runner
