#pragma once
// The ads of the device's ad library, for every place of the game. Those that nobody asked for come seldom: not in the
// first half minute, and not soon after another ad.

#include "services/ads/adservices.h"

namespace services {

class DeviceAds final : public AdServices::Network {
public:
    static void Connect();

    bool CanShow(AdLocationKeyword location) const override;
    bool Show(AdLocationKeyword location, AdServices::OnAdFinished finished) override;

private:
    double quietUntil = 30;  // seconds of play
};

}  // namespace services
