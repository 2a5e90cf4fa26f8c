#include "game/economy/giftprogresshandlercontroller.h"

#include "engine/core/fields.h"
#include "game/economy/giftboxprogresshandler.h"

namespace game {

void GiftProgressHandlerController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("correspondingScene", correspondingScene);
    f("dogsGiftProgressHandler", dogsGiftProgressHandler);
    f("catsGiftProgressHandler", catsGiftProgressHandler);
    f("bunniesGiftProgressHandler", bunniesGiftProgressHandler);
}

}  // namespace game
