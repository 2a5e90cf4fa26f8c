#pragma once
// The base of the one component that runs a small game's levels.
//
// A new small game needs:
// - its scene's name in shell/scenes.h, and a card in content/prefabs/ui/screens/Arcade.json that leads there;
// - a folder beside this one, with the names under which it counts and reports (minigame.h), a component that derives
//   from this class, and types.cpp, which startup.cpp calls;
// - a scene with the prefab games/Stage: panels, pause and presents. content/scenes/FindBunnies/stage.json shows how;
// - how many coins it pays, by balance version: shell/gamesettings.h.

#include "engine/core/fields.h"
#include "game/economy/giftprogressbar.h"
#include "game/minigames/stage/minigamestage.h"
#include "game/shell/monosingleton.h"

namespace game {

template <class T>
class MiniGameBaseManager : public MonoSingleton<T> {
public:
    virtual void OnNextLevelClicked() = 0;  // the player leaves the panel of a won level for the next one
    virtual void OnLost() {}                // did not go on after a loss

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
