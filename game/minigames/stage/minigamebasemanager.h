#pragma once
// The base of the one component that runs a small game's levels.
//
//   a level begins     kGame.CountPlay(); kGame.ShowStartFilm();
//                      MiniGameStage::The().ShowLevel(level);  // kGame.LevelsWon() + 1
//   it is won          kGame.Win(level, coins, seconds); MiniGameStage::The().ShowWin(coins);
//   it is lost         MiniGameStage::The().AnnounceLoss(); MiniGameStage::The().OfferContinue();
//   "watch a film"     kGame.OfferContinue(level, [] { The().GoOn(); });  // or else OnLost is called
//
// A new small game needs:
// - its scene's name in game/records/scenes.h, there also among kMiniGames;
// - a folder beside this one, with the names under which it counts and reports (minigame.h), a component that derives
//   from this class, and types.cpp, whose function stands in game/types.h and is called in startup.cpp;
// - a scene with a camera and the prefabs games/Stage (panels, pause, presents), games/PauseButton, room/UiCamera and
//   room/InputModule, as content/scenes/Jumper. The stage's Sounds/Music names the clip that it plays, its levelTexts
//   the level's number on the screen. The new component's giftGainController is /Game/Panels/Win/GiftBar; an operation
//   of it, called by the stage's button Panels/Continue/Watch, offers the film;
// - the player's pet and its companion: the stage's Pet names the skeletons that show the pet, and has beside it a
//   CompanionSkinController for the component that takes the companion (basecompanionsskincontroller.h);
// - a card in content/prefabs/ui/screens/Arcade.json; its LevelPlate reads the stat of kGame.levelsWon;
// - how many coins it pays, by balance version: shell/gamesettings.h;
// - for testers, who go to any level: MiniGame::AddLevelCommand.

#include "engine/core/fields.h"
#include "game/economy/giftprogressbar.h"
#include "game/minigames/stage/minigamestage.h"
#include "game/shell/monosingleton.h"

namespace game {

template <class T>
class MiniGameBaseManager : public MonoSingleton<T> {
public:
    // The player leaves the panel of a won level: the scene begins anew, with the next one.
    virtual void OnNextLevelClicked() { MiniGameStage::The().PlayAgain(); }
    virtual void OnLost() {}  // did not go on after a loss: pays, and opens the last panel (Lose)

    void Started() override {  // overrides call it first
        giftGainController->AddListenerToNextLevelButton(
            [self = engine::Ref<MiniGameBaseManager>(this)] { self->OnNextLevelClicked(); });
        MiniGameStage::The().onLost.Add(this, [this] { OnLost(); });
    }
    void Fields(engine::FieldList& f) override {
        MonoSingleton<T>::Fields(f);
        f("giftGainController", giftGainController);
    }

protected:
    engine::Ref<GiftProgressBar> giftGainController;
};

}  // namespace game
