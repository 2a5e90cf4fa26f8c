#pragma once
// A strip with puppies at an edge of the screen, over the game that goes on.

#include <functional>

#include "engine/core/gameobject.h"
#include "platform/ads/mediation.h"

namespace platform {

class Banner {
public:
    Banner(const BannerFormat& format, std::function<void()> clicked);
    ~Banner();
    Banner(const Banner&) = delete;
    Banner& operator=(const Banner&) = delete;

private:
    engine::Ref<engine::GameObject> object;
};

}  // namespace platform
