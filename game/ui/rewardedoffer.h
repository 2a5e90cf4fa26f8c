#pragma once
// An offer that is paid by watching a film.
//
//   OfferFilm(AdLocation::KEYWORD_TIMED_GIFT, *this, [this](bool completed, float) { ... });

#include <functional>

#include "engine/core/object.h"
#include "services/ads/adlocation.h"

namespace game {

// Answers after the film, unless the owner is gone by then: whether it was seen to its end, and for how many seconds
// the game stood still. The room's pets have been given these already. While rewarded ads are hidden the offer is
// granted at once. False: there is no film, and the player has been told.
bool OfferFilm(services::AdLocationKeyword location, engine::Object& owner,
               std::function<void(bool completed, float seconds)> answer);

}  // namespace game
