/*
 * Registers the animation classes with the engine, each under a string equal to its class name.
 * SkeletonSlotAttachment goes through AddData, the others through Add. The strings are written out
 * by hand, so renaming a class does not change the name it is registered under.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/animation/animationplayers.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/animation/spritesheetanimation.h"

void game::AddAnimationTypes() {
    engine::Add<AnimationPlayerOnStart>("AnimationPlayerOnStart");
    engine::Add<AnimationsController>("AnimationsController");
    engine::Add<AnimationsControllerUI>("AnimationsControllerUI");
    engine::Add<AnimationsLooper>("AnimationsLooper");
    engine::Add<ClickAnimationPlayer>("ClickAnimationPlayer");
    engine::Add<CradleSpecialAnimationPlayer>("CradleSpecialAnimationPlayer");
    engine::Add<PeriodicAnimationPlayer>("PeriodicAnimationPlayer");
    engine::Add<SpriteSheetAnimation>("SpriteSheetAnimation");
    engine::AddData<SkeletonSlotAttachment>("SkeletonSlotAttachment");
}
