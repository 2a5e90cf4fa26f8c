#pragma once
// Lets the outlines of the room's objects breathe while the player holds a pet or a toy: those of pictures fade, those
// of skeletons grow and shrink together.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class SkeletonRenderer;
class SpriteRenderer;
}  // namespace engine

namespace game {

class ActionObjectsHighlighter : public MonoSingleton<ActionObjectsHighlighter> {
public:
    void SetOutlineColor(engine::Color good) { outlineColorGood = good; }

    void EnableActionOutline(engine::SpriteRenderer& sprite, bool canPerform);
    void DisableActionOutline(engine::SpriteRenderer& sprite);
    void AnimateSkeletonActionOutline(engine::SkeletonRenderer& skeleton, bool canPerform);
    void StopAnimatingSkeletonActionOutline(engine::SkeletonRenderer& skeleton);

    void Fields(engine::FieldList& f) override;

private:
    static constexpr float FADE_SPEED = 0.5f;  // seconds of half a pulse
    static constexpr float MIN_FADE_ALPHA_VALUE = 0.2f;

    struct Pulse {
        std::vector<engine::Ref<engine::SkeletonRenderer>> skeletons;
        engine::Tween width;
    };
    void Start(Pulse& pulse, engine::Color color);

    engine::Color outlineColorGood{0.52f, 0.78f, 0.4f, 1}, outlineColorBad{0.89f, 0.38f, 0.31f, 1};
    float outlineWidth = 0.14f;  // units, at its widest
    Pulse good, bad;
};

}  // namespace game
