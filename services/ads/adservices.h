#pragma once
// Whom the game asks for an ad. Ads come from the networks registered here; without one there are none, and every offer
// that is paid by an ad says so.
//
// An ad's end is always told in a later frame than the one that asked for it, once.

#include <functional>

#include "services/ads/adlocation.h"

namespace services {

class AdServices {
public:
    using OnAdFinished = std::function<void(bool completed)>;

    // A source of ads. Show answers whether it took the request; it then calls `finished` once.
    class Network {
    public:
        virtual ~Network() = default;
        virtual bool CanShow(AdLocationKeyword location) const = 0;
        virtual bool Show(AdLocationKeyword location, OnAdFinished finished) = 0;
    };
    static void SetNetwork(Network* network);  // null: none; must outlive its registration

    static bool CanShowAd(AdLocationKeyword location, bool skipNoFill = false);
    static bool ShowAd(AdLocationKeyword location, OnAdFinished finished = {});
    static bool IsShowing();

    static void Update();  // every frame: hands over the ends of ads
};

}  // namespace services
