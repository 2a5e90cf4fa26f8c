#pragma once

namespace game {

// Makes all types known and asks for the first scene. Called once after the App was made.
void StartUp();

}  // namespace game
