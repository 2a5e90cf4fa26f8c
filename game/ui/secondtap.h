#pragma once

namespace game {

// Children tap twice, and mean what the first tap met. The second one must not undo it, nor meet what has come there
// since: whoever acts on a tap asks first. Taps that nobody asked about had no effect, and don't count.
bool IsSecondTap();

}  // namespace game
