#include "game/ui/objectmarkers.h"

#include "engine/core/fields.h"
#include "engine/ui/button.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"

namespace game {

void DisableOnAwake::Created() {
    object().SetActive(false);
}

void LogMsgOnEnable::Enabled() {
    Log::Message(object().name + " got enabled...", kGreen, this);
}

void LogMsgOnDisable::Disabled() {
    Log::Message(object().name + " got disabled...", kGreen, this);
}

void UiHider::Fields(engine::FieldList& f) {
    f("hideButton", hideButton);
}

}  // namespace game
