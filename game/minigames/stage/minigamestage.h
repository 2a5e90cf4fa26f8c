#pragma once
// The panels of a small game, and what happens whenever one of them opens. On the prefab games/Stage, which every small
// game has; its component for the levels says when.
//
//   kGame.Win(level, coins, playTime);    // minigame.h: whatever the player does now, nothing is lost
//   MiniGameStage::The().ShowWin(coins);  // panel, fanfare; also later
//   MiniGameStage::The().OfferContinue(); // ends with CloseOffer, or with onLost

#include <vector>

#include "engine/core/event.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Label;
}

namespace game {

class CoinGainAnimation;
class DoubleCoinsController;

class MiniGameStage : public MonoSingleton<MiniGameStage> {
public:
    engine::Event<> onLost;  // the offer to go on has ended: the level is lost for good

    void ShowLevel(int number);  // on every plate
    void Reward(int coins);      // wait as a present in the room that the player came from
    void ShowWin(int coins);
    void AnnounceLoss();  // a round: sound and buzz
    void OfferContinue();
    void CloseOffer();
    void PrepareLifeButton();  // for an offer without a film: no countdown either
    void Lose(int coins);      // paid at once
    void ShowLoss(int coins);  // the same for coins that were paid already
    void EndOffer();           // its time is up, or it was declined
    void PlayAgain();          // the level from its beginning
    void ClosePanels();        // where the next level begins in the same scene

    void AppPaused(bool paused) override;  // who looks away finds the game paused
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Routine HoldCountdown();

    engine::Ref<engine::GameObject> pausePanel, winPanel, continuePanel, lossPanel;
    engine::Ref<engine::GameObject> adIcon, timer;  // of the offer to go on
    std::vector<engine::Ref<engine::Label>> levelTexts;
    engine::Ref<DoubleCoinsController> doubleCoins;
    engine::Ref<CoinGainAnimation> winCoins, lossCoins;  // the former only where nothing else counts them
    engine::RoutineSlot holdCountdown;
};

}  // namespace game
