#pragma once
// A film that makes a pet's waiting time shorter.

#include <functional>

namespace services {
struct AdLocationKeyword;
}

namespace game {

// Skips at once where films are switched off, else when the film was seen to its end; without a film the player is
// told so. The seconds of the film reach all pets, whether it was seen to its end or not.
void SkipTimeForAd(services::AdLocationKeyword location, std::function<void()> skip);

}  // namespace game
