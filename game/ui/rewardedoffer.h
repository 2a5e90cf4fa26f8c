#pragma once
// An offer that is paid by watching a film.
//
//   OfferFilm(AdLocation::KEYWORD_TIMED_GIFT, *this, [this](bool completed, float seconds) { ... });

#include <functional>

#include "engine/core/object.h"
#include "services/ads/adlocation.h"

namespace game {

// Answers after the film: whether it was seen to its end, and how long the game stood still. Not when
// the owner is gone by then, nor when there is no film: then the player is told. While rewarded ads are hidden the
// offer is granted at once.
void OfferFilm(services::AdLocationKeyword location, engine::Object& owner,
               std::function<void(bool completed, float seconds)> answer);

}  // namespace game
