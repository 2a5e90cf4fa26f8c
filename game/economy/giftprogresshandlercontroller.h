#pragma once
// Ties a small game to the room that the player came from: its presents go there, and so do its buttons home.

#include <vector>

#include "game/records/scenes.h"
#include "game/shell/monosingleton.h"

namespace game {

class ButtonOnClick;
class GiftBoxProgressHandler;
class GiftGainedTracker;

class GiftProgressHandlerController : public MonoSingleton<GiftProgressHandlerController> {
public:
    Scenes GetCorrespondingSceneName() const { return correspondingScene; }

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void ActivateQueue(GiftBoxProgressHandler& queue, Scenes scene);

    Scenes correspondingScene = Scenes::DogRoom;  // when the game was opened without a room
    engine::Ref<GiftBoxProgressHandler> dogsGiftProgressHandler, catsGiftProgressHandler, bunniesGiftProgressHandler;
    std::vector<engine::Ref<ButtonOnClick>> roomButtons;
    std::vector<engine::Ref<GiftGainedTracker>> giftGainedTrackers;
};

}  // namespace game
