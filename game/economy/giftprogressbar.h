#pragma once
// The present on the panel of a won level. It pops up over the bar and takes its place at the bar's end; the player
// taps it, or it is collected when the panel is left. It runs on real time, as games may stand still behind the panel.

#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/curve.h"
#include "game/records/buildings.h"

namespace engine {
class Button;
class Image;
class ParticleSystem;
}  // namespace engine

namespace game {

class GiftGainedTracker;

class GiftProgressBar : public engine::Component {
public:
    void OnGiftButtonPressed();
    void CollectGiftIfNotCollectedYet(std::function<void()> actionOnFinish);  // at once when it was collected
    void AddListenerToNextLevelButton(std::function<void()> action) { nextLevelBtnClickedAction = std::move(action); }
    void AddDelay(float seconds) { delay += seconds; }

    void Created() override;
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Routine ShowGift();
    engine::Routine FlyToTarget();
    engine::Routine ShowCheckmark();
    engine::Routine CollectAndLeave(std::function<void()> actionOnFinish);
    void SetButtonsInteractable(bool value);
    void SetWaitingEffects(bool shown);

    bool animateOnGiftGained = true;  // false: the panel shows no present
    float delay = 0.5f;               // seconds until the present appears
    engine::Ref<engine::Button> giftButton;
    engine::Ref<engine::GameObject> giftButtonMoveTarget;
    engine::Curve giftButtonMoveCurve;    // to the side of the way there
    engine::Ref<engine::Image> progress;  // fills up until the present appears
    engine::Ref<engine::ParticleSystem> giftGainedExplosionParticles;
    engine::Ref<engine::GameObject> flare, giftLoopParticles;  // while it waits for the tap
    engine::Ref<engine::GameObject> collectedGiftIconGO, giftCheckmark;
    engine::Ref<engine::Button> homeButton, nextLevelButton;
    std::vector<engine::Ref<engine::GameObject>> hideObjects;  // when the present appears
    std::vector<engine::Ref<GiftGainedTracker>> giftGainedTrackersToUpdate;

    MapObjectEnum room = MapObjectEnum::DogsRoom;  // whose present it is
    std::function<void()> nextLevelBtnClickedAction;
    engine::WiredEvent homeButtonOnClickEvent;  // what the button does once the present is collected
    engine::Vec3 giftPlace{0}, giftScale{1};    // at rest
    bool giftWasCollected = false;
    double popupOpenTime = 0;
};

}  // namespace game
