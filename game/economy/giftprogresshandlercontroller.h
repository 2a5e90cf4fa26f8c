#pragma once
// Ties a small game to the room that the player came from: its presents go there, and so do its buttons home.

#include "game/shell/monosingleton.h"
#include "game/shell/scenes.h"

namespace game {

class GiftBoxProgressHandler;

class GiftProgressHandlerController : public MonoSingleton<GiftProgressHandlerController> {
public:
    Scenes GetCorrespondingSceneName() const { return correspondingScene; }

    void Fields(engine::FieldList& f) override;

private:
    Scenes correspondingScene = Scenes::DogRoom;  // when the game was opened without a room
    engine::Ref<GiftBoxProgressHandler> dogsGiftProgressHandler, catsGiftProgressHandler, bunniesGiftProgressHandler;
};

}  // namespace game
