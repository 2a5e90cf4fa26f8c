#include "game/minigames/stage/doublecoinscontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"

namespace game {

void DoubleCoinsController::Initialize() {}
void DoubleCoinsController::OnWatchAdClicked() {}

void DoubleCoinsController::Fields(engine::FieldList& f) {
    f("sceneNameEventPrefix", sceneNameEventPrefix);
}

void DoubleCoinsController::Operations(engine::OperationList& o) {
    o("OnWatchAdClicked", &DoubleCoinsController::OnWatchAdClicked);
}

}  // namespace game
