#pragma once
// The choice of minigames, each with the level that comes next. Those of the cats and the bunnies are locked until
// their rooms are built.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class Label;
}

namespace game {

class MiniGamesPopUpController : public engine::Component {
public:
    void EnableMiniGames();
    void EnableMiniGamesTab();

    void Enabled() override { EnableMiniGames(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    struct LevelPlate {
        std::string stat;  // levels won so far
        engine::Ref<engine::Label> text;
        void Fields(engine::FieldList& f);
    };

    engine::Ref<engine::GameObject> catsLocks, catsPlayButtons, bunniesLocks, bunniesPlayButtons;
    engine::Ref<engine::GameObject> miniGamesTab, miniGamesText;
    std::vector<LevelPlate> levels;
};

}  // namespace game
