#pragma once

namespace inspect {

// Enters every scene, where all that stands in it is switched on; logs what goes wrong then, and buttons that do
// nothing.
void EnterEveryScene();

}  // namespace inspect
