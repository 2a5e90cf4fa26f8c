#include "game/ui/objectmarkers.h"

#include "game/shell/customcolors.h"
#include "game/shell/log.h"

namespace game {

void LogMsgOnEnable::Enabled() {
    Log::Message(object().name + " got enabled...", kGreen, this);
}

void LogMsgOnDisable::Disabled() {
    Log::Message(object().name + " got disabled...", kGreen, this);
}

}  // namespace game
