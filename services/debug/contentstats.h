#pragma once
// The page that counts the ads shown since the start, and tells when the next one may come unasked.

#include "engine/core/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace services {

class ContentStats final : public engine::Component {
public:
    void Init();
    void Update() override;

private:
    void SetInterstitialTimer();

    engine::Ref<engine::Label> forcedAdsTimeout, interstitials, interstitialVideos, rewardedVideos, total;
    engine::Ref<engine::Button> shortenTimers;
    bool shortenedTimers = false;
};

}  // namespace services
