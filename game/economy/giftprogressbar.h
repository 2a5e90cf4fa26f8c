#pragma once
// The present on the panel of a won level. The player taps it, or it is collected when the panel is left.

#include <functional>

#include "engine/core/component.h"
#include "game/shell/scenes.h"

namespace engine {
class Button;
}

namespace game {

class GiftProgressBar : public engine::Component {
public:
    void OnGiftButtonPressed();
    void CollectGiftIfNotCollectedYet(std::function<void()> actionOnFinish);  // at once when it was collected
    void AddListenerToNextLevelButton(std::function<void()> action) { nextLevelBtnClickedAction = std::move(action); }
    void AddDelay(float seconds) { delay += seconds; }

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool animateOnGiftGained = true;
    float delay = 0.5f;  // seconds until the present appears
    engine::Ref<engine::Button> homeButton, nextLevelButton;
    MapObjectEnum room = MapObjectEnum::DogsRoom;  // whose present it is
    std::function<void()> nextLevelBtnClickedAction;
};

}  // namespace game
