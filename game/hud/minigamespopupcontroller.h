#pragma once
// The choice of minigames. Those of the cats and the bunnies are locked until their rooms are built.

#include "engine/core/component.h"

namespace game {

class MiniGamesPopUpController : public engine::Component {
public:
    void EnableMiniGames();
    void EnableMiniGamesTab();

    void Enabled() override { EnableMiniGames(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> catsLocks, catsPlayButtons, bunniesLocks, bunniesPlayButtons;
    engine::Ref<engine::GameObject> miniGamesTab, miniGamesText;
};

}  // namespace game
