#pragma once
// The device's ad library. An ad covers the whole screen: it starts when the frame that asked for it is complete, and
// no frame of the game runs until it is over.
//
// Linux has no such library. Here an ad is a short film of playing puppies, there is always one, and it ends by itself;
// whoever closes it earlier has not completed it.

#include <functional>

namespace platform {

class Ads {
public:
    static bool IsReady();  // false while one is shown
    // `finished` is called once, before the next frame of the game.
    static void Show(std::function<void(bool completed)> finished);
    static void End(bool completed);  // at once, as tests do
};

}  // namespace platform
