#pragma once
// Decides which buttons of a room show. They appear one by one as the player gets on; some with an introduction that is
// played once. Also draws attention to the arcade while the pets need nothing.

#include "engine/core/event.h"
#include "game/shell/monosingleton.h"

namespace game {

class ButtonIntroductionPanel;
class HintHand;
class Pulsate;

class ButtonsController : public MonoSingleton<ButtonsController> {
public:
    void TryToEnableButtons();  // all of them anew; nothing while dress-up, decor, a birthday or the market is on
    void TryToEnableCatsButton();
    void TryToEnableBunniesButton();
    void EnableMapButton();
    void TryToEnableDressUpButton();
    void TryToEnableSanctuaryButton();
    void TryToEnableMarketButton();
    void TryToEnableDecorButton();
    void EnableMarketButton();  // introduces the market to a new player, once
    // Introductions come one at a time, and only when the player sees the room and has nothing else to look at: else
    // all buttons are looked at again as soon as that is so.
    bool MayIntroduce();
    bool IsIntroductionDue() const { return waitingIntroduction.IsRunning(); }

    void EnableArcadeHint();
    void DisableArcadeHint();
    void SetIgnoreArcadeHintHand(bool value) { ignoreArcadeHintHand = value; }
    void DisableDressupButtonSortingOverride();

    static inline engine::AppEvent<> OnDressUpKnown;  // its present may come

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool IntroduceMarket();  // false when it is known already
    engine::Routine EnableButtonsLater();

    // A room may lack any of what follows.
    engine::Ref<engine::GameObject> shopButton, dressUpButton, arcadeButton, sanctuaryButton, mapButtons, dogButtons,
        catsRoomButton, bunniesRoomButton, confettiButton, marketButton;
    engine::Ref<Pulsate> arcadePulsate;
    engine::Ref<HintHand> arcadeHintHand;
    engine::Ref<ButtonIntroductionPanel> dressupIntroductionPanel, sanctuaryIntroductionPanel, marketIntroductionPanel;
    bool ignoreArcadeHintHand = false;
    engine::RoutineSlot waitingIntroduction;
};

}  // namespace game
