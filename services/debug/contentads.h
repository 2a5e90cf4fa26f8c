#pragma once
// The page of the ads: what each network has loaded. A loaded ad can be shown from here, a network be switched off.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "services/ads/adlocation.h"

namespace engine {
class Button;
class Label;
class ScrollRect;
}  // namespace engine

namespace services {

class ContentAds final : public engine::Component {
public:
    void Init();
    void UpdateLastAdInfo(const std::string& text);
    void Update() override;

    static AdLocation GenerateDebugAdLocation(std::shared_ptr<AdData> ad);  // for a show outside the game's places

private:
    struct Row {
        std::weak_ptr<AdData> ad;
        engine::Ref<engine::Label> title;
        engine::Ref<engine::Button> adState, service;
    };
    bool IsUpToDate() const;
    void GenerateAdServicesData();
    static void ShowRow(const Row& row);

    engine::Ref<engine::Label> status, consentAgeInfo, lastAdInfo;
    engine::Ref<engine::ScrollRect> scrollRect;
    std::vector<Row> rows;
};

}  // namespace services
