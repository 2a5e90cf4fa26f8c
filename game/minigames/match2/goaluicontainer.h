#pragma once
// A treat that is wished for, and how many of them; ticked off when there are enough.

#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace engine {
class Image;
class Label;
class Outline;
class Prefab;
class Sprite;
}  // namespace engine

namespace game {

class Popup;

class GoalUIContainer : public engine::Component {
public:
    void PrepareForLevel();
    void SetThumbnailSprite(engine::Ref<engine::Sprite> sprite);
    void SetAmountText(int amount);  // counts there
    void GoalCompleted();
    void DisableOutline();
    engine::Ref<engine::Sprite> GetGoalSprite() const;
    bool IsCompleted() const { return goalCompleted; }

    void Loaded() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr float SCORE_CHANGE_DURATION = 0.5f, ANIM_DURATION = 0.4f;  // seconds

    engine::Tween PulsateThumbnailOnce();

    engine::Ref<engine::Image> thumbnail;
    engine::Ref<engine::GameObject> checkmark;
    engine::Ref<engine::Label> goalAmountText;
    engine::Ref<engine::Prefab> particles;
    engine::Ref<Popup> popup;
    engine::Ref<engine::Outline> outline;
    engine::Tween count;
    int previousGoalAmount = 0;
    bool goalCompleted = false;
};

}  // namespace game
