/*
 * Compares the name of the previous room with the dogs', cats' and bunnies' scenes. The queue that
 * matches is activated, and the room buttons and trackers are pointed at its room; the other calls
 * of ActivateQueue return without effect.
 */
#include "game/economy/giftprogresshandlercontroller.h"

#include "engine/core/fields.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/giftgainedtracker.h"
#include "game/shell/scenesmanagement.h"
#include "game/ui/buttononclick.h"

namespace game {

void GiftProgressHandlerController::Started() {
    // Has to come before the ActivateQueue calls, which compare with this name; left empty, it
    // would match no queue.
    if (ScenesManagement::GetPreviousRoomName().empty())
        ScenesManagement::SetPreviousRoomName(engine::ToString(correspondingScene));
    ActivateQueue(*dogsGiftProgressHandler, Scenes::DogRoom);
    ActivateQueue(*catsGiftProgressHandler, Scenes::CatRoom);
    ActivateQueue(*bunniesGiftProgressHandler, Scenes::BunnyRoom);
}

void GiftProgressHandlerController::ActivateQueue(GiftBoxProgressHandler& queue, Scenes scene) {
    if (ScenesManagement::GetPreviousRoomName() != engine::ToString(scene)) return;
    queue.object().SetActive(true);
    for (const auto& button : roomButtons) button->scene = scene;
    // The room is taken from the queue itself, so the trackers count for the same room as the
    // queue.
    for (const auto& tracker : giftGainedTrackers) tracker->SetRoom(queue.GetRoomsEnum());
}

void GiftProgressHandlerController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("correspondingScene", correspondingScene);
    f("dogsGiftProgressHandler", dogsGiftProgressHandler);
    f("catsGiftProgressHandler", catsGiftProgressHandler);
    f("bunniesGiftProgressHandler", bunniesGiftProgressHandler);
    f("roomButtons", roomButtons);
    f("giftGainedTrackers", giftGainedTrackers);
}

}  // namespace game
