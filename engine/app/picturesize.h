#pragma once
// Where pictures come late for a second they are drawn a step smaller, and a step larger again when there is room. A
// step up that was too much is tried later and later, so that nobody sees the sizes change to and fro.

namespace engine {

class PictureSize {
public:
    // After each frame: how long it has worked. Returns the scale of the next picture.
    float After(double seconds);

private:
    int step = 0;
    int frames = 0, quick = 0;  // of this second
    double work = 0;            // seconds in it
    int secondsWithRoom = 0, patience = 4;
    bool hasGrown = false;  // last
};

}  // namespace engine
