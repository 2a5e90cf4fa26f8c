/*
 * Dresses a fruit as the goal with its index demands and handles its single hit. The first
 * collision raises the ball's combo, reports to the level and starts the effects; two timers then
 * take away first the collider and later the object.
 */
#include "game/minigames/bubbleshooter/target.h"

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"
#include "game/minigames/bubbleshooter/ball.h"
#include "game/minigames/bubbleshooter/levelmanager.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/tweenanimator.h"

namespace game::bubbleshooter {

namespace {
constexpr float kTimeToPass = 0.2f, kTimeToVanish = 0.5f;  // seconds after the hit
}

void Target::Started() {
    const Goal& goal = *LevelManager::The().GetGoalInfo(goalIndex).goal;
    targetType = goal.targetType;
    sprite->sprite = goal.thumbnail;
    splashSprite->sprite = goal.splash;
    shadowSprite->sprite = goal.shadow;
    shadowSprite->object().SetLocalPosition(engine::Vec3(goal.shadowPos, 0));
    shadowSprite->object().SetLocalScale(engine::Vec3(goal.shadowScale));
}

void Target::CollisionEnter2D(const engine::Collision2D& collision) {
    // The collider stays on for 0.2 seconds after the hit, so further touches can still arrive;
    // without this flag they would count towards the goal again.
    if (hit) return;
    hit = true;
    // Something other than a ball also counts as a hit, but raises no combo.
    if (Ball* ball = collision.other.object().Get<Ball>()) ball->IncreaseCombo();
    LevelManager::The().UpdateGoals(*this);
    tweenAnimator->PerformTween(0);
    SoundsController::The().PlayOneShot("SN-match2-tile-pop", 0.3f);
    engine::tween::Call(this, kTimeToPass, [this] { Need<engine::Collider2D>().SetEnabled(false); });
    engine::tween::Call(this, kTimeToVanish, [this] { object().Destroy(); });
}

void Target::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("goalIndex", goalIndex);
    f("sprite", sprite);
    f("shadowSprite", shadowSprite);
    f("splashSprite", splashSprite);
    f("tweenAnimator", tweenAnimator);
}

}  // namespace game::bubbleshooter
