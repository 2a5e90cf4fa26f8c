#pragma once
// Keys that help testers who have a keyboard: S saves, M drops a coin at each activity, Up starts a birthday and Down
// ends it, 7 of the keypad makes litter.

namespace game {

void UseTestKeys();  // every frame; nothing while the console is locked

}  // namespace game
