/*
 * Fades the shadow of a toy out and in again on a small stage described in JSON, and reads the
 * alpha of its sprite on the way.
 */
#include "game/touch/customshadow.h"
#include "engine/render/spriterenderer.h"
#include "tests/bench/stage.h"

namespace game {

using Shadows = TestStage;

TEST_F(Shadows, ComeBackAsSoftlyAsTheyGo) {
    Load(R"({"name": "Toy"}, {"name": "Shadow", "components": [{"type": "SpriteRenderer"},
        {"type": "CustomShadow", "parentTransform": "/Toy"}]})");
    auto& shadow = Find<CustomShadow>("/Shadow");
    const float& alpha = Find<engine::SpriteRenderer>("/Shadow").color.a;
    shadow.FadeOut(0.5f);
    Seconds(0.6);
    EXPECT_EQ(alpha, 0);
    shadow.FadeIn(0.5f);
    // Half of the 0.5 s has passed, so alpha should be near 0.5; a shadow that jumped back would
    // already be at 1.
    Seconds(0.25);
    EXPECT_NEAR(alpha, 0.5f, 0.1f);
    Seconds(0.3);
    EXPECT_EQ(alpha, 1);
}

}  // namespace game
