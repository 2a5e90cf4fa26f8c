#pragma once
// Shows pictures one after the other, once, and then hides its object: puffs of smoke and the like. Hidden until
// played.

#include <vector>

#include "engine/core/component.h"

namespace engine {
class Image;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class SpriteSheetAnimation : public engine::Component {
public:
    void PlayAnimation();
    void StopAnimation();
    bool IsAnimating() const { return isAnimating; }
    void SetDestroyAfterFinish(bool value) { destroyAfterFinish = value; }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void LoopSprites();
    void IncrementIndex();
    void OnAnimationFinish();

    float framesPerSecond = 30;
    bool fpsDependant = true;  // skips pictures when the game is slower than the animation
    std::vector<engine::Ref<engine::Sprite>> sprites;
    engine::Ref<engine::SpriteRenderer> spriteRend;
    engine::Ref<engine::Image> image;  // where there is no sprite renderer
    bool destroyAfterFinish = false, isAnimating = false, lastSpriteShown = false;
    std::size_t index = 0;  // the picture shown next
    float delay = 0;        // seconds per picture
};

}  // namespace game
