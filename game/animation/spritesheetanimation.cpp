/*
 * Runs through a list of sprites once by a chain of delayed tween calls. PlayAnimation resets the
 * state and enters LoopSprites, which shows one picture, moves the index on and schedules either
 * itself or OnAnimationFinish. The calls belong to this component, so Cancel(this) breaks the
 * chain. Created must have set the delay before the first step.
 */
#include "game/animation/spritesheetanimation.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"

namespace game {

void SpriteSheetAnimation::Created() {
    delay = 1 / framesPerSecond;
    if (!isAnimating) object().SetActive(false);
}

void SpriteSheetAnimation::PlayAnimation() {
    if (sprites.empty()) return engine::LogWarning(object().Path() + " cannot play animation with 0 sprites");
    isAnimating = true;
    object().SetActive(true);
    index = 0;
    lastSpriteShown = false;
    engine::tween::Cancel(this);
    LoopSprites();
}

void SpriteSheetAnimation::StopAnimation() {
    engine::tween::Cancel(this);
    object().SetActive(false);
}

void SpriteSheetAnimation::LoopSprites() {
    // Would wrap around on an empty list; PlayAnimation turns that case away.
    const std::size_t last = sprites.size() - 1;
    lastSpriteShown = index >= last;
    // Skipping can overshoot, but the final picture is still shown: with 5 sprites an index of 6
    // becomes 4.
    index = std::min(index, last);
    if (spriteRend)
        spriteRend->sprite = sprites[index];
    else if (image)
        image->SetSprite(sprites[index]);
    IncrementIndex();
    engine::tween::Call(this, delay, [this] { lastSpriteShown ? OnAnimationFinish() : LoopSprites(); });
}

void SpriteSheetAnimation::IncrementIndex() {
    const auto passed = static_cast<std::size_t>(engine::Time::Delta() / delay);
    // At 30 pictures per second a frame of 0.12 s gives 3 steps. At least one is taken, so the
    // chain moves on in short frames too.
    index += fpsDependant ? std::max<std::size_t>(passed, 1) : 1;
}

void SpriteSheetAnimation::OnAnimationFinish() {
    isAnimating = false;
    if (destroyAfterFinish) object().Destroy();
    object().SetActive(false);
}

void SpriteSheetAnimation::Fields(engine::FieldList& f) {
    f("framesPerSecond", framesPerSecond);
    f("fpsDependant", fpsDependant);
    f("sprites", sprites);
    f("spriteRend", spriteRend);
    f("image", image);
    f("destroyAfterFinish", destroyAfterFinish);
}

void SpriteSheetAnimation::Operations(engine::OperationList& o) {
    o("PlayAnimation", &SpriteSheetAnimation::PlayAnimation);
    o("StopAnimation", &SpriteSheetAnimation::StopAnimation);
}

}  // namespace game
