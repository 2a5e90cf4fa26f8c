#pragma once
// The console's page of the maker's own ads: which of them may come, how often, and those that the library has stored.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class Button;
class Label;
class TextField;
}  // namespace engine

namespace services {

class AdData;

class ContentPexoAds final : public engine::Component {
public:
    static void AddTab();  // nothing without a console

    void Created() override;  // when the page is opened for the first time
    void Update() override;

private:
    struct CachedAd {
        const char* type;
        engine::Ref<engine::Button> button;
    };

    void AddCapping(engine::GameObject& row, const std::string& what, bool enabled, void (*set)(bool));
    void AddCachedAd(engine::GameObject& row, const char* title, const char* type, void (*show)());
    void ChangeFilters(void (*change)(const std::string&), const char* success);
    void SetTargetCampaign();
    void ClearTargetCampaign();
    void ShowFilters();
    void ShowTargetCampaign();
    bool ValidateInput(const std::string& input, const char* success, const char* failure);
    void ShowMessage(const char* text, bool success);

    engine::Ref<engine::TextField> inputAdFilter, inputTargetCampaign;
    engine::Ref<engine::Label> adFiltersList, targetCampaign, actionMessage;
    std::vector<CachedAd> cachedAds;
    std::vector<std::shared_ptr<AdData>> ads;
    bool adServicesInitialized = false;
};

}  // namespace services
