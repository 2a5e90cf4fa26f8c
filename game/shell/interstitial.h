#pragma once
// A film between two places or things to do.

#include <functional>
#include <string>

#include "services/ads/adlocation.h"

namespace game {

// False while films are hidden, and without one to show. `where` names the place in the statistics: "after_market".
bool ShowInterstitial(services::AdLocationKeyword location, const std::string& where, std::function<void()> then = {});

}  // namespace game
