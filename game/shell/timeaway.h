#pragma once
// Time that passed for the pets while the player could not play: the app in the background, the pause screen, an ad,
// the decor mode, the market. These overlap, and each of them hands over its time when it ends, or when the game is
// saved meanwhile; every second reaches the pets once.
//
//   TimeAway::Begin(*this);      ... the market is open ...      TimeAway::End(*this);

#include "engine/core/event.h"

namespace game {

class TimeAway {
public:
    static void Begin(const engine::Object& reason);
    static void End(const engine::Object& reason);
    static void HandOver();  // what has passed so far, before it is saved as seen

    static double Now();  // seconds of the clock that never goes back
    // Tells what nobody has handed over yet of the time since then.
    static void Credit(double since);
    static inline engine::AppEvent<float> OnCredit;  // seconds
};

}  // namespace game
