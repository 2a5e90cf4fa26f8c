/*
 * Logs when an object is enabled or disabled, and keeps the names of listed objects numbered in
 * their order.
 */
#include "game/ui/objectmarkers.h"

#include "engine/core/fields.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"

namespace game {

void LogMsgOnEnable::Enabled() {
    Log::Message(object().name + " got enabled...", kGreen, this);
}

void LogMsgOnDisable::Disabled() {
    Log::Message(object().name + " got disabled...", kGreen, this);
}

void ContentRenamer::Update() {
    int number = 0;
    for (const auto& renamed : contentToRename) {
        // An empty entry uses up its number as well: with the second of three missing, the others
        // end in 1 and 3.
        ++number;
        if (renamed) renamed->name = renameTo + " " + std::to_string(number);
    }
}

void ContentRenamer::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("renameTo", renameTo);
    f("contentToRename", contentToRename);
}

}  // namespace game
