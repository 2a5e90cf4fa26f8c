#pragma once
// Tells wipes from taps where the whole screen is played on. Each finger counts for itself, so a hand that rests beside
// the one that plays neither gets in the way nor does anything when it is lifted. A hand alone may take its time. What
// comes down on a button is the button's.
//
//   fingers.Follow();                              // once in every frame
//   if (fingers.IsWiping()) aim += fingers.WipedBy().x;
//   if (fingers.HasTapped()) Throw();

#include <map>

#include "engine/core/math.h"

namespace engine {
struct Touch;
}

namespace game {

class Fingers {
public:
    void Follow();
    void Ignore() { *this = {}; }  // what is down now will mean nothing

    bool IsWiping() const { return wiping >= 0; }
    engine::Vec2 WipedBy() const { return way; }  // pixels in this frame; a wipe begins with its whole way
    bool HasTapped() const { return tapped; }     // in this frame

private:
    struct Finger {
        float seconds = 0;  // on the screen
        bool wipes = false;
        bool alone = true;  // all the time
    };

    void Move(Finger& finger, const engine::Touch& touch);
    void Lift(const Finger& finger, const engine::Touch& touch);

    std::map<int, Finger> down;
    int wiping = -1;  // the finger that is followed
    engine::Vec2 way{0};
    bool tapped = false;
};

}  // namespace game
