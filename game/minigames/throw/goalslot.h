#pragma once
// A fruit that is asked for and how many of it; ticked off when there are enough.

#include "engine/core/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {
class TweenAnimator;
}

namespace game::throwing {

class Goal;

class GoalSlot : public engine::Component {
public:
    void Show(const Goal& goal, int amount);  // bounces when there are fewer than before

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Image> thumbnail;
    engine::Ref<engine::Label> amountText;
    engine::Ref<engine::GameObject> checkMark;
    engine::Ref<TweenAnimator> animator;
    int shownAmount = 0;  // 0: none yet, or ticked off
};

}  // namespace game::throwing
