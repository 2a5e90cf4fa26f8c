#pragma once
// The table with the player's confetti, which comes up in the market when some is bought: it shows what there is now,
// lets the new one jump, and goes away by itself.

#include <deque>
#include <vector>

#include "game/shell/confetti.h"
#include "game/shell/monosingleton.h"

namespace game {

class ConfettiPurchasable;
class RaccoonMarketController;
class TweenAnimator;

class ConfettiMarketController : public MonoSingleton<ConfettiMarketController> {
public:
    void OnConfettiMarketPurchase(ConfettiType type);
    void UpdateInterfaces();
    void CloseTable();
    bool IsTableOpened() const { return tableOpened; }

    void Created() override;
    void Enabled() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void OpenTable();
    void OnTableOpenTweeningCompletion();  // wired to the table's way up
    void ShowAddition();

    std::vector<engine::Ref<ConfettiPurchasable>> confettiPurchasablesInMarketView, confettiPurchasables;
    engine::Ref<TweenAnimator> tableAnimator;  // step 1 opens, 0 closes
    float confettiTableStayOpenDuration = 3;   // seconds after the last addition
    engine::Ref<RaccoonMarketController> raccoonMarketController;
    engine::Ref<engine::GameObject> confettiUI;
    float defaultTweenDuration = 0.25f;
    float confettiAdditionScaleMultiplier = 1.3f;

    std::deque<ConfettiType> lastPurchasedConfettiTypes;  // that wait for their jump
    bool tableOpened = false, isTableTweeningInProgress = false;
    float confettiTableCloseTimer = 0;  // seconds; 0: stays as it is
};

}  // namespace game
