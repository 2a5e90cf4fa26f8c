#pragma once
// Something that a level asks for, and how many of it; ticked off when there are enough.

#include <vector>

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
    void Show(engine::Ref<engine::Sprite> sprite, int amount);  // counts there; 0 or less: enough
    void DisableOutline();
    engine::Ref<engine::Sprite> GetGoalSprite() const;
    bool IsCompleted() const { return goalCompleted; }

    void Loaded() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr float kScoreChangeDuration = 0.5f, kAnimDuration = 0.4f;  // seconds

    void SetAmountText(int amount);
    void GoalCompleted();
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

struct WantedThing {
    engine::Ref<engine::Sprite> sprite;
    int amount = 0;  // 0 or less: enough
};

// Beside the offer to go on: what there is not enough of yet.
void ShowMissing(const std::vector<WantedThing>& things, const std::vector<engine::Ref<GoalUIContainer>>& places);

}  // namespace game
