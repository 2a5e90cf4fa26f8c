#pragma once
// The table with the player's confetti, which comes up in the market when some is bought: it shows what there is now,
// lets the new one jump, sells more, and goes away by itself.

#include <deque>
#include <vector>

#include "engine/core/wiredevent.h"
#include "game/records/confetti.h"
#include "game/shell/monosingleton.h"

namespace game {

class ConfettiPurchasable;
class RaccoonMarketController;
class TweenAnimator;

class ConfettiMarketController : public MonoSingleton<ConfettiMarketController> {
public:
    engine::WiredEvent OnTableOpen;

    void OnConfettiMarketPurchase(ConfettiType type);
    void UpdateInterfaces();
    void CloseTable();
    bool IsTableOpened() const { return table.IsRunning(); }

    void Created() override;
    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine ShowTable();
    bool ShowAddition();

    std::vector<engine::Ref<ConfettiPurchasable>> confettiPurchasablesInMarketView, confettiPurchasables;
    engine::Ref<TweenAnimator> tableAnimator;  // step 1 opens, 0 closes
    float confettiTableStayOpenDuration = 3;   // seconds after the last addition
    engine::Ref<RaccoonMarketController> raccoonMarketController;
    engine::Ref<engine::GameObject> confettiUI;
    float defaultTweenDuration = 0.25f;
    float confettiAdditionScaleMultiplier = 1.3f;

    std::deque<ConfettiType> lastPurchasedConfettiTypes;  // that wait for their jump
    engine::RoutineSlot table;
};

}  // namespace game
