#pragma once

namespace inspect {

// Enters every scene, where all that stands in it is switched on; logs what goes wrong then, buttons that do nothing,
// and lists that were not told of a new toy, need or small game.
void EnterEveryScene();

}  // namespace inspect
